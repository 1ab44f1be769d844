#include "game/growth/cards/CoworkerPopup.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/growth/cards/CoworkerSlot.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(CoworkerPopup);

namespace {

void RemoveFollower(StageManager& stage, int coworkerId) {
  const auto found = std::ranges::find_if(
      stage.myTeamList, [=](const Ref<Player>& unit) { return unit && unit->CoworkerID == coworkerId; });
  if (found == stage.myTeamList.end()) return;
  const Ref<Player> follower = *found;
  stage.myTeamList.erase(found);
  PoolManager::Instance()->Restore(follower->object);
}

void AddFollower(StageManager& stage, int coworkerId, int level) {
  if (coworkerId >= std::ssize(stage.FollowerPrefab) || !stage.FollowerPrefab.at(coworkerId))
    return Log::Warning("Coworker {} has no follower template", coworkerId);
  // Once the dragon has joined, it takes the first position behind the hero.
  int followerIdx = Root::Instance()->UserData->Tutorial > Tutorial::Stat ? 1 : 0;
  while (stage.GetFollower(followerIdx, stage.Hero)) ++followerIdx;
  const Ref<Player> follower = stage.AddFollower(coworkerId, followerIdx, level, followerIdx);
  if (follower->DissolveController) follower->DissolveController->Appear();
}

}  // namespace

void CoworkerPopup::OnCreate() {
  CardTab::OnCreate();
  InfoBtn->OnClick.Add(this, [this] {
    for (const Ref<CardSlot>& slot : Slots) slot->Get<CoworkerSlot>()->UpdateCoworkerBonusInfo(true);
  });
}

void CoworkerPopup::Initialize(Ref<HeroPopup> popup) {
  Popup = popup;
  Open();
  EquippedList->SetLocalScale({1, 0, 1});
  Tween::Scale(EquippedList, 1, 0.2f).RealTime();
}

void CoworkerPopup::CheckTabNotice() {
  ContentUI::Instance().HeroPopup->CheckCoworkerNotice();
}

float CoworkerPopup::BonusPercent() const {
  return Root::Instance()->GetCoworkerHeroStatPercent();
}

// A stage that has no hero yet makes its followers from the saved slots at its start. Other modes have their own decks.
void CoworkerPopup::OnSlotChanged(int, int formerId, int id) {
  StageManager* stage = StageManager::Instance();
  if (!stage || !stage->Hero || !stage->UsesStageDeck()) return;
  if (formerId != -1) RemoveFollower(*stage, formerId);
  if (const Card* card = Cards().Owned(id)) AddFollower(*stage, id, card->LV);
}

void CoworkerPopup::GoToSummon() {
  ContentUI::Instance().DeactivateHero();
  Root::Instance()->HUD->SummonButton->Press();
}

}  // namespace kestrune
