#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "harness/BootedGame.h"
#include "tours/Tour.h"

namespace kestrune {

WALK(TownMap) {
  BootedGame game;
  co_await game.Play("ready-month");
  Root::Instance()->LoadVillage(false);
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await Seconds{2};
  tour.Picture("arrival");
  for (const auto& [name, position] :
       {std::pair{"north", Vec2{0, 13}}, {"south", {0, -12}}, {"farm door", {-3.8f, -5.2f}}}) {
    Village::Instance()->player->WarpPos(position);
    co_await Seconds{1.3f};
    tour.Picture(name);
  }
  co_await Seconds{1.5f};
  tour.Picture("entered");
}

}  // namespace kestrune
