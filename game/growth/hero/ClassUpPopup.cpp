#include "game/growth/hero/ClassUpPopup.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/PromotionPopup.h"
#include "game/growth/hero/classes/ClassInfoPopup.h"
#include "game/growth/hero/classes/ClassUpCostume.h"
#include "game/growth/hero/classes/ClassUpItem.h"
#include "game/hud/Notices.h"
#include "game/state/SaveManager.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ClassUpPopup);

namespace {

constexpr int ConfirmText = 100038, ChooseFirstText = 100135;

// Where the classes to choose from stand, when there are one, two or three.
constexpr Vec2 ItemPositions[3][3] = {
    {{0, -212.5f}}, {{-174, -212.5f}, {174, -212.5f}}, {{-194, -212.5f}, {0, -137.5f}, {194, -212.5f}}};

}  // namespace

void ClassUpPopup::Initialize() {
  ActivateUI(true);
  SetClassUpItem();
  BindUIEventListener();
  for (Object* part : {CharacterUpEffect->object, CharacterUpOrbEffect->object, DissappearEffect->object,
                       PrevAnim->object, NextAnim->object, NoticePopup.Get()})
    part->Hide();
  okAction = {};
  CheckSelectCharacter();
}

void ClassUpPopup::BindButtons() {
  for (const auto& item : ClassUpItems) item->Button->OnClick.Add(this, [this, item] { Select(*item); });
  ClassTreeBtn->OnClick.Add(this, [this] { contentUI->ActivateClassTree(); });
  ClassChangeBtn->OnClick.Add(this, &ClassUpPopup::AskToChange);
  ClassChangeNoticeBtn->OnClick.Add(this, [this] { okAction.Run(); });
  ClassChangeNoticeCloseBtn->OnClick.Add(this, [this] { NoticePopup->Hide(); });
}

void ClassUpPopup::Close() {
  contentUI->DeactivateClassUp();
}

void ClassUpPopup::OnBackButtonPressed() {
  if (!classUpAnim) CloseBtn->Press();
}

void ClassUpPopup::ActivateUI(bool shouldActivate) {
  for (Object* part : {Title.Get(), ClassTreeBtn->object, ClassChangeBtn->object, classInfo->object, CloseBtn->object})
    part->SetShown(shouldActivate);
}

void ClassUpPopup::SetClassUpItem() {
  const auto& choices = CurrentClassRow().NextClassList;
  const int count = std::min(choices.size(), int(std::size(ItemPositions)));
  for (int i = 0; i < int(ClassUpItems.size()); ++i) {
    ClassUpItem& item = *ClassUpItems[i];
    item.object->SetShown(i < count);
    if (i >= count) continue;
    item.object->GetRect()->SetAnchoredPosition(ItemPositions[count - 1][i]);
    item.Initialize(choices[i]);
  }
}

void ClassUpPopup::CheckSelectCharacter() {
  upData = nullptr;
  NoticeSelect->Show();
  classInfo->object->Hide();
  const int choices = CurrentClassRow().NextClassList.size();
  if (choices == 1 || (choices > 1 && Root::Instance()->IsOnTutorial)) ClassUpItems.at(0)->Button->Press();
}

void ClassUpPopup::Select(ClassUpItem& item) {
  for (const auto& other : ClassUpItems) other->SelectedFx->SetShown(other.Get() == &item);
  upData = &ClassRow(item.Id());
  NoticeSelect->Hide();
  classInfo->object->Show();
  classInfo->Initialize(item.Id());
}

void ClassUpPopup::AskToChange() {
  if (!upData) return Toast(ChooseFirstText);
  okAction = Action(this, [this, next = upData] { ChangeClass(*next); });
  ClassUpNotice->SetText(Localized(ConfirmText, LocalizedText(upData->NameKey)));
  NoticePopup->Show();
}

void ClassUpPopup::ChangeClass(const HeroClassData& next) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  PrevAnim->SetToCurrentCostume();
  NextAnim->ChangeHeroClassCostume(int(next.HeroClass));
  SaveManager::SetValue(user.HeroClass, next.HeroClass, UserData::DataType::Property);
  if (std::ranges::count(user.CustomizeSet, next.CustomizeSetID) == 0)
    SaveManager::AddToList(user.CustomizeSet, next.CustomizeSetID, UserData::DataType::Property);
  root.SaveHeroCostume();
  if (const Village* village = Village::Instance(); village && village->player) village->player->SetPlayerAttachment();

  HeroPopup& window = *contentUI->HeroPopup;
  window.CheckPromoteNotice();
  window.ChangeHeroClassCostume(int(next.HeroClass), false);
  window.CharacterFrame->CheckClassUpLimit();
  window.CharacterFrame->UpdateClassSkillItems();
  window.PromotionInfo->Initialize(&window);
  if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero) {
    stage->Hero->DissolveController->ChangeHeroClassCostume(next.HeroClass);
    stage->Hero->DissolveController->RepackAtlas();
    stage->Hero->SetHeroNormalSkill(int(next.HeroClass));
  }
  // The costumes of the class bring their bonuses.
  RefreshHeroStats();
  window.PromotionFrame->InitInfo();
  window.PromotionFrame->UpdateCombatPower();

  NoticePopup->Hide();
  StartRoutine(ClassUpAnim());
}

void ClassUpPopup::ActivateNextAnim(bool isNext) {
  NextAnim->object->SetShown(isNext);
  PrevAnim->object->SetShown(!isNext);
}

Routine ClassUpPopup::ClassUpAnim() {
  classUpAnim = true;
  ActivateUI(false);
  for (const auto& item : ClassUpItems) item->object->Hide();
  PlayOnce(DissappearEffect, "on_off");
  ActivateNextAnim(false);
  co_await RealSeconds{0.6f};

  CharacterUpEffect->object->Show();
  CharacterUpEffect->Set("on_bg");
  CharacterUpEffect->Queue("idle", true);
  // The two looks flicker, ever faster.
  for (int step = 0; step < 35; ++step) {
    ActivateNextAnim(step % 2 == 1);
    co_await RealSeconds{step < 10 ? 0.1f : 0.05f};
    if (step == 1) PlayOnce(CharacterUpOrbEffect, "on_cha");
  }
  ActivateNextAnim(true);
  co_await RealSeconds{1};

  contentUI->ActivateClassUpGetEffect({this, [this] { Close(); }});
  co_await RealSeconds{1.5f};
  classUpAnim = false;
}

}  // namespace kestrune
