#include "game/growth/items/Hammer.h"

#include <memory>

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/SFXManager.h"
#include "game/ui/Figures.h"

namespace kestrune {

Routine StrikeWithHammer(Ref<Skeleton> hammer, std::vector<Ref<Object>> targets) {
  constexpr float ShakeSeconds = 0.64f;
  const auto struck = std::make_shared<bool>(false);
  const PlayedAnimation swing = PlayOnce(hammer, "on").OnEvent([struck] { *struck = true; });
  co_await Until{[struck, swing] { return *struck || swing.IsDone(); }};

  SFXManager::Instance()->PlaySFX("GachaRare", 1, true);
  for (const Ref<Object>& target : targets) {
    if (!target) continue;
    Tween::ShakeTurn(target, 0.2f, 5).RealTime();
    Tween::ShakePlace(target, ShakeSeconds, {1, 5}).RealTime();
  }
  co_await RealSeconds{ShakeSeconds};
}

}  // namespace kestrune
