#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int BagFullText = 90309, StopText = 90311, StartText = 90312;
// With fewer boxes the chest sleeps.
constexpr int ManyBoxes = 11;

}  // namespace

void EquipmentFrame::BindBoxButtons() {
  CreateAutoBtn->OnClick.Add(this, &EquipmentFrame::ToggleAutoCreate);
  InfoBtn->OnClick.Add(this, [this] {
    BoxInfoPopup->Open();
    BoxInfoPopup->Initialize();
  });
}

void EquipmentFrame::UpdateEquipmentBoxButton() {
  const bool isOn = Root::Instance()->UserData->AutoCreateOpt;
  SetButtonSprite(*CreateAutoBtn, isOn ? "ui_cha_purple_btn" : RedButton);
  CreateAutoText->SetText(LocalizedText(isOn ? StopText : StartText));
}

void EquipmentFrame::ToggleAutoCreate() {
  const Root& root = *Root::Instance();
  if (root.IsInvenEquipmentFull()) return Toast(BagFullText);
  if (!root.UserData->AutoCreateOpt) {
    CreateOptionPopup->Open();
    return CreateOptionPopup->Initialize(this);
  }
  // The same button now opens the options, which a quick second tap must not do.
  Touches::AwaitPause();
  SaveManager::SetValue(root.UserData->AutoCreateOpt, false, UserData::DataType::UserInfo);
  root.HUD->StopAutoCreateEquipment();
  root.HUD->SetEquipmentBoxButtonAnim();
  SetInitialBoxAnim();
  RefreshAutoCreate();
}

void EquipmentFrame::RefreshAutoCreate() {
  UpdateEquipmentBoxButton();
  CheckNewNotice(false);
  CheckHeroNotices();
  CheckNotices({Notice::EquipmentBox});
}

void EquipmentFrame::InitEquipmentItems(float time) {
  CallLaterInRealTime(time, [this] {
    if (object->IsShownInTree()) UpdateItems();
    if (!std::exchange(OnTutorial, false)) return;
    Root::Instance()->TutorialUI->ActivateHand("animation", EquipBtn->object, [] {
      Root::Instance()->IsOnTutorial = false;
      if (StageManager* stage = StageManager::Instance()) stage->StartAIForTutorialEnd();
    });
  });
}

// --- The chest

void EquipmentFrame::SetInitialBoxAnim() {
  const UserData& user = *Root::Instance()->UserData;
  BoxAnim->Set(user.AutoCreateOpt ? "idle" : user.ItemBox < ManyBoxes ? "sleep" : "auto", true);
}

void EquipmentFrame::SetBoxAnim(bool isHighGrade) {
  PlayedAnimation opening = BoxAnim->Set(isHighGrade ? "open2" : "open1");
  if (isHighGrade) opening.OnEvent(this, [this] { RevealHighGrade(); });
  if (Root::Instance()->UserData->AutoCreateOpt)
    BoxAnim->Queue("idle", true);
  else
    SetInitialBoxAnim();
}

void EquipmentFrame::SetHighGradeAnim(const EquipmentData& data) {
  HighgradeEquipmentIcon->Sprite = Sprite::Find(data.Icon);
  HighgradeEquipment->Get<Image>()->Sprite = GradeFrame(data.Grade);
}

void EquipmentFrame::RevealHighGrade() {
  const Ref<Rect> rect = HighgradeEquipment->Get<Rect>();
  Tween::KillOn(rect);
  rect->object->Show();
  rect->SetAnchoredPosition({0, 90});
  HighgradeEquipment->Opacity = 0;
  Tween::Fade(HighgradeEquipment, 1, 0.5f).RealTime();
  Tween::MoveAnchored(rect, {0, 105}, 0.8f).RealTime().OnDone(this, [rect] { rect->object->Hide(); });
}

void EquipmentFrame::AddGetCoin(double amount) {
  PersistentPool& pool = *PersistentPool::Instance();
  const Ref<Object> coin = pool.GetObject(GetCoinPrefab, BoxAnim->object);
  coin->SetLocalScale(2);
  coin->SetWorldPosition(BoxAnim->object->WorldPosition());
  coin->GetInChildren<Label>()->SetText("+" + GameUtilities::Number::Convert(amount));
  Tween::KillOn(coin);
  Tween::MoveLocalY(coin, coin->LocalPosition().y + 90, 1).RealTime();
  pool.RestoreAfterRealTime(coin, 1.2f);
}

}  // namespace kestrune
