#include "game/growth/dragons/DragonInfo.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Transformation.h"
#include "game/growth/StatChange.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonAbilityInfo.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonTraining.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonInfo);

namespace {

constexpr int SkillRunsText = 100023, ChangedText = 100099;
// A player who uses dragon n, from 0 to 2, is offered the product 54 + n, which sells the dragon 5 + n.
constexpr int FirstOffer = 54, FirstOfferedDragon = 5, LastDragonWithOffer = 2, DragonOfferKind = 1;

Ref<Player> DragonInBattle() {
  const StageManager* stage = StageManager::Instance();
  if (!stage) return {};
  const auto found =
      std::ranges::find_if(stage->myTeamList, [](const Ref<Player>& unit) { return unit && unit->IsDragon; });
  return found == stage->myTeamList.end() ? Ref<Player>() : *found;
}

// Without a hero there is nobody to follow; the next stage brings the chosen dragon. Raids have dragons of their own.
void SwapDragonInBattle() {
  StageManager* stage = StageManager::Instance();
  if (!stage || !stage->Hero || !(stage->UsesStageDeck() || stage->IsTower)) return;
  if (const auto transformation = stage->Hero->Get<Transformation>())
    transformation->UpdateTransformationData(&CurrentDragon());
  const Ref<Player> former = DragonInBattle();
  if (!former || former->IsDead()) return;
  const double health = former->HP / former->EntireHP;
  std::erase(stage->myTeamList, former);
  PoolManager::Instance()->Restore(former->object);
  stage->SpawnDragon();
  // In the tower dragons can be hurt; a change must not heal.
  if (const Ref<Player> dragon = health < 1 ? DragonInBattle() : nullptr) {
    dragon->HP = dragon->EntireHP * health;
    if (dragon->HealthBar) dragon->HealthBar->UpdateHealthBar(dragon->HP);
  }
}

}  // namespace

void DragonInfo::OnCreate() {
  FirstBuyBtn->OnClick.Add(this, [] {
    ContentUI::Instance().ActivateFirstBuyPopup(DragonOfferKind,
                                                FirstOffer + Root::Instance()->UserData->CurrDragonIdx);
  });
}

void DragonInfo::Initialize(Ref<DragonPopup> window) {
  popup = window;
  InitDragon();
  InitializeDragonItems();
  DragonSelectFx->object->Hide();
  CheckFirstBuyBtn();
}

void DragonInfo::InitDragon() {
  const TransformationDataContainer& dragon = CurrentDragon();
  DragonAnim->SetData(dragon.SkeletonData);
  DragonAnim->Set("idle", true);
  DragonAnim->object->SetLocalScale(dragon.DragonIdx == 0 ? 0.5f : 0.37f);
  DragonName->SetText(LocalizedText(dragon.NameKey));
  CharacterObj->SetAnchoredPosition({popup->DragonAbilityFrame->object->IsShown() ? -120.0f : 0.0f, -80});
  UpdateDragonLevel();
}

void DragonInfo::UpdateDragonLevel() {
  SetLevelText(*DragonLevel, Root::Instance()->UserData->DragonLevel);
}

void DragonInfo::InitializeDragonItems() {
  const Root& root = *Root::Instance();
  std::vector<const TransformationDataContainer*> dragons;
  for (const TransformationDataContainer& dragon : root.TransformationData->DataList)
    if (IsDragonListed(dragon) && (dragon.SpecialDragonIdx < 0 || OwnsDragon(dragon))) dragons.push_back(&dragon);
  std::ranges::sort(dragons, {},
                    [](const auto* dragon) { return std::pair(dragon->SpecialDragonIdx < 0, dragon->DragonIdx); });
  DragonItems = ShowEntries<DragonItem>(*DragonScroll->Content->object, *DragonItemPrefab, dragons.size());
  for (std::size_t i = 0; i < dragons.size(); ++i) DragonItems[i]->Initialize(*dragons[i]);

  const auto newEventDragon = std::ranges::find_if(dragons, [&](const auto* dragon) {
    return dragon->SpecialDragonIdx >= 0 && root.UserData->DragonList.at(dragon->DragonIdx).IsNewDragon;
  });
  Reveal(newEventDragon != dragons.end() ? (*newEventDragon)->DragonIdx : root.UserData->CurrDragonIdx);
}

Ref<DragonItem> DragonInfo::Reveal(int dragonIdx) {
  const auto found = std::ranges::find(DragonItems, dragonIdx, [](const auto& item) { return item->GetDragonIdx(); });
  if (found == DragonItems.end()) return {};
  DragonScroll->SetHorizontalPosition(float(found - DragonItems.begin()) /
                                      float(std::max(int(DragonItems.size()) - 1, 1)));
  return *found;
}

void DragonInfo::SelectDragon(int idx) {
  Root& root = *Root::Instance();
  if (idx == root.UserData->CurrDragonIdx) return;
  if (const Ref<Player> dragon = DragonInBattle(); dragon && dragon->ActionState == ActionState::Skill)
    return Toast(SkillRunsText);
  const StatChange change;
  SaveManager::SetValue(root.UserData->CurrDragonIdx, idx, UserData::DataType::Property);
  SwapDragonInBattle();

  Toast(ChangedText);
  change.Announce();
  root.HUD->UpdateDragonButtonIcon();
  root.HUD->SetDragonSkillButton();
  popup->UpdateDragonButtonIcon();
  InitDragon();
  InitializeDragonItems();
  PlayOnce(DragonSelectFx, "animation");
  if (IsOpen(popup->DragonFrame)) {
    popup->DragonFrame->Initialize(popup, false);
    popup->DragonFrame->ActivateStatChagneFx();
  }
  if (const auto frame = popup->DragonAbilityFrame; IsOpen(frame)) {
    frame->DragonTraining->Initialize(frame);
    frame->DragonTraining->ActivateStatChangeFx();
    popup->DragonAbilityInfo->Initialize();
  }
  popup->CheckAbilityNotice();
  CheckFirstBuyBtn();
}

bool DragonInfo::HasBoughtEventDragon() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const auto bought = user.IAPBuyCountDic.find(FirstOffer + user.CurrDragonIdx);
  // Events give these dragons too.
  return (bought != user.IAPBuyCountDic.end() && bought->second > 0) ||
         root.HasDragon(FirstOfferedDragon + user.CurrDragonIdx);
}

void DragonInfo::CheckFirstBuyBtn() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  FirstBuyBtn->object->SetShown(!root.HttpRequest->IsDefaultChannel() && user.CurrDragonIdx <= LastDragonWithOffer &&
                                !HasBoughtEventDragon());
  FirstBuyNotice->SetShown(user.FirstDragonFree < 1);
  FirstBuyBtnImage->Sprite = Sprite::Find(FormatText("icon_dragonpack_{0}", user.CurrDragonIdx + 1));
}

}  // namespace kestrune
