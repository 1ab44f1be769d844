#include "game/gacha/GetEffectPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/HeroClassData.h"
#include "game/growth/hero/Dresser.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(GetEffectPopup);

namespace {

constexpr int NewDragonText = 100078, NewSwordText = 100079, NewClassText = 100080;
constexpr float CloseDelay = 1.5f;
constexpr Vec2 DragonPosition{0, -125};

}  // namespace

bool GetEffectPopup::InitializeWithClassUp() {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<HeroClassData>(int(root.UserData->HeroClass));
  if (!row) return false;
  ClassUpText->SetText(LocalizedText(row->NameKey));
  Present(ClassUp, NewClassText);
  CharacterAnim->Set("idle_3", true);
  ChangeHeroClassCostume(root.UserData->HeroClass);
  return true;
}

bool GetEffectPopup::InitializeWithDragonSword(int swordIdx) {
  const DragonSwordDataContainer* sword = Root::Instance()->DragonSwordData->GetData(swordIdx);
  if (!sword) return false;
  DragonSwordText->SetText(LocalizedText(sword->Namekey));
  Present(DragonSword, NewSwordText);
  CharacterAnim->Set("get_weapon", true);
  LoadAttachment(sword->CustomizeKey);
  return true;
}

bool GetEffectPopup::InitializeWithDragon(int dragonIdx) {
  const TransformationDataContainer* dragon = Root::Instance()->TransformationData->GetData(dragonIdx);
  if (!dragon) return false;
  DragonText->SetText(LocalizedText(dragon->NameKey));
  Present(Dragon, NewDragonText);
  Rect::Of(*DragonAnim->object).SetAnchoredPosition(DragonPosition);
  DragonAnim->SetData(dragon->SkeletonData);
  DragonAttackAnim->SetData(dragon->SkillSkeletonData);
  for (const Ref<Skeleton>& figure : {DragonAnim, DragonAttackAnim}) {
    figure->Set("get");
    figure->Queue("idle", true);
  }
  return true;
}

// The class's own weapon, whatever sword the player has; the player's own face and hair.
void GetEffectPopup::ChangeHeroClassCostume(HeroClass heroClass) {
  const Root& root = *Root::Instance();
  const auto table = root.GameData->TableDataDic<ClassCostumeData>();
  const auto row = std::ranges::find(table, heroClass, &ClassCostumeData::HeroClass);
  if (row == table.end()) return;
  Dresser dresser(CharacterAnim);
  for (const int id : {row->Weapon, row->Shield, row->Head, row->Neck, row->Armor}) dresser.Put(id);
  for (const auto& [type, id] : root.UserData->CustomizeDic)
    if (type == CustomizeType::Face || type == CustomizeType::Hair) dresser.Put(id);
  dresser.Show();
}

void GetEffectPopup::LoadAttachment(int swordKey) {
  Dresser dresser(CharacterAnim);
  dresser.Put(swordKey);
  for (const auto& [type, id] : Root::Instance()->UserData->CustomizeDic)
    if (type != CustomizeType::Weapon) dresser.Put(id);
  dresser.Show();
}

void GetEffectPopup::Present(Ref<Object> variant, int titleText) {
  TitleText->SetText(LocalizedText(titleText));
  for (const Ref<Object>& each : {DragonSword, Dragon, ClassUp}) each->SetShown(each == variant);
  CharacterAnim->object->SetShown(variant != Dragon);
  SFXManager::Instance()->PlaySFX("LevelUp", 1, true);
  BindUIEventListener();
  StartRoutine(DelayClose());
}

Routine GetEffectPopup::DelayClose() {
  NoticeClose->Hide();
  CloseBtn->Interactable = false;
  co_await RealSeconds{CloseDelay};
  NoticeClose->Show();
  CloseBtn->Interactable = true;
}

// When something else has hidden the window, it closes without the delay, because its caller waits for CloseAction.
void GetEffectPopup::OnBackButtonPressed() {
  if (CloseBtn->Interactable || !object->IsShownInTree()) CloseBtn->Press();
}

void GetEffectPopup::Close() {
  Dismiss();
  CloseAction.Run();
}

}  // namespace kestrune
