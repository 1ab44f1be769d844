#include "game/modes/TopRank.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/ui/Figures.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(TopRank);

namespace {

constexpr float LoadSeconds = 1.5f;

}  // namespace

void TopRank::Refresh() {
  StopRoutine(load);
  for (const Ref<Object>& part : {PlayerInfoIcon, Loading}) part->Hide();
  Dragon->object->Hide();
  Character->object->Hide();
  HeroClassIcon->object->Hide();
  ShowMembership(MembershipMedal, 0);
  Nickname->SetText("");
  Score->SetText("");
  ShowPlayerInfoButton->OnClick.Remove(this);
  ShowPlayerInfoButton->Interactable = false;
}

Routine TopRank::LoadInfoDelay(std::function<const PlayerRankData&()> record) {
  Loading->Show();
  co_await RealSeconds{LoadSeconds};
  const PlayerRankData& player = record();
  Loading->Hide();
  Nickname->SetText(player.Nickname);
  Score->SetText(FormatText("{0:N0}", player.Score));
  HeroClassIcon->object->Show();
  HeroClassIcon->Sprite = ClassPicture(int(player.HeroClass));
  ShowDragonFigure(*Dragon, player.DragonIdx);
  PlayerInfoIcon->Show();
  ShowPlayerInfoButton->Interactable = true;
  ShowPlayerInfoButton->OnClick.Add(this, [id = player.AccountID] { OpenProfile(id, ProfileDeck::NORMAL); });
  ShowMembership(MembershipMedal, player.MembershipStar);
  Character->object->Show();
  Character->SetCustomAttachment(CostumesOf(player.Look()));
}

}  // namespace kestrune
