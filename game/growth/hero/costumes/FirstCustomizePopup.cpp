#include "game/growth/hero/costumes/FirstCustomizePopup.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/hero/HeroLook.h"
#include "game/growth/hero/costumes/Nickname.h"
#include "game/hud/NicknameLabels.h"
#include "game/net/HttpRequest.h"
#include "game/net/UserInfo.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(FirstCustomizePopup);

namespace {

constexpr int ShortNameText = 100115;
// The server's limit.
constexpr std::size_t MostNicknameBytes = 64;
constexpr float AboveKeyboard = 220;

}  // namespace

void FirstCustomizePopup::OnStart() {
  if (!Root::Instance()) return;
  previews = {Dresser(SkeletonAnim), Dresser(SkeletonAnim2)};
  // The large preview leaves out the hat, so that all of the hair is seen. The small one, in the confirmation, has it.
  previews.front().ShowsHat = false;
  originNicknameAnchorPos = NickName->object->GetRect()->AnchoredPosition();
  NickName->SetTyped(Root::Instance()->UserInfo->Nickname);
  LoadInitialCustomizeDatas();
  BindUIEventListener();
  UpdateToInitialSetting();
  WearPicks();
}

void FirstCustomizePopup::LoadInitialCustomizeDatas() {
  Root& root = *Root::Instance();
  root.AddInitialCustom();
  for (const CustomizeData& row : root.GameData->TableDataDic<CustomizeData>())
    if (row.InitialProvide && row.Type != CustomizeType::Shield) choices[row.Type].rows.push_back(&row);
}

void FirstCustomizePopup::BindUIEventListener() {
  BindChoice(CustomizeType::Hair, *PrevHair, *NextHair, HairNum, HairName);
  BindChoice(CustomizeType::Face, *PrevFace, *NextFace, FaceNum, FaceName);
  BindChoice(CustomizeType::Armor, *PrevArmor, *NextArmor, ArmorNum, ArmorName);
  ResetBtn->OnClick.Add(this, &FirstCustomizePopup::UpdateToInitialSetting);
  RandomCustomBtn->OnClick.Add(this, &FirstCustomizePopup::PickAtRandom);
  SaveBtn->OnClick.Add(this, &FirstCustomizePopup::AskToCreate);
  ConfirmBtn->OnClick.Add(this, &FirstCustomizePopup::Create);
  CancelConfirmBtn->OnClick.Add(this, [this] { ConfirmPopup->SetShown(isCreating); });
  // The field begins with the guest's name. A tap clears it, and it comes back when nothing is typed.
  const std::string given = NickName->Typed();
  NickName->OnSelect.Add(this, [this, given] {
    if (NickName->Typed() == given) NickName->Clear();
    Root::Instance()->TD->TrackEvent("nickname_input_display");
    RaiseNickname(!Device::HasKeyboard());
  });
  NickName->OnEndEdit.Add(this, [this, given](const std::string& name) {
    if (name.empty()) NickName->SetTyped(given);
    RaiseNickname(false);
  });
}

void FirstCustomizePopup::BindChoice(CustomizeType type, Button& previous, Button& next, Ref<Label> number,
                                     Ref<Label> name) {
  choices[type].number = number;
  choices[type].name = name;
  previous.OnClick.Add(this, [this, type] { Pick(type, choices[type].index - 1); });
  next.OnClick.Add(this, [this, type] { Pick(type, choices[type].index + 1); });
}

void FirstCustomizePopup::UpdateToInitialSetting() {
  for (const auto& [type, choice] : choices) Pick(type, 0);
}

void FirstCustomizePopup::Pick(CustomizeType type, int index) {
  Choice& choice = choices.at(type);
  if (choice.rows.empty()) return;
  choice.index = std::clamp(index, 0, int(choice.rows.size()) - 1);
  const CustomizeData& row = *choice.rows[choice.index];
  TryOn(row.ID);
  if (!choice.number) return;
  choice.number->SetText(FormatText("{0}/{1}", choice.index + 1, choice.rows.size()));
  choice.name->SetText(LocalizedText(row.NameKey));
}

void FirstCustomizePopup::PickAtRandom() {
  for (const CustomizeType type : {CustomizeType::Hair, CustomizeType::Face, CustomizeType::Armor})
    Pick(type, Random::Range(0, int(choices[type].rows.size())));
  Root::Instance()->CleanAtlases();
}

void FirstCustomizePopup::UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slotProperty, std::string_view) {
  for (Dresser& preview : previews) {
    preview.Put(slotProperty, sprite);
    preview.Show();
  }
}

void FirstCustomizePopup::SaveToCustomizingDic(CustomizeType type, const CustomizeData& data) {
  customizingDic[type] = data.ID;
}

void FirstCustomizePopup::WearPicks() {
  for (const auto& [type, id] : customizingDic) Root::Instance()->SaveCustomizeAttachment(type, id);
  ShowHeroLook();
}

void FirstCustomizePopup::RaiseNickname(bool raised) {
  NickNameInput->SetShown(raised);
  NickName->object->GetRect()->SetAnchoredPosition(raised ? Vec2{originNicknameAnchorPos.x, AboveKeyboard}
                                                          : originNicknameAnchorPos);
}

bool FirstCustomizePopup::CanCreateCharacter() {
  const std::string& name = NickName->Typed();
  const int fault = HasSpecialText(name) || name.size() > MostNicknameBytes ? Texts::BadName
                    : NicknameLength(name) <= 1                             ? ShortNameText
                                                                            : 0;
  if (fault) ActivateWarning(LocalizedText(fault));
  return !fault;
}

void FirstCustomizePopup::ActivateWarning(std::string_view text) {
  Warning->object->GetInChildren<Label>()->SetText(text);
  warningSec.Kill();
  Warning->object->Show();
  Warning->Opacity = 0;
  warningSec = Tween::Sequence()
                   .Append(Tween::Fade(Warning, 1, 0.5f))
                   .Wait(1)
                   .Append(Tween::Fade(Warning, 0, 0.8f))
                   .Then(this, [this] { Warning->object->Hide(); });
}

void FirstCustomizePopup::AskToCreate() {
  AnalyticsManager& analytics = *Root::Instance()->TD;
  analytics.TrackEvent("char_create_button_click");
  if (!CanCreateCharacter()) return;
  analytics.TrackEvent("final_char_confirm_popup_display");
  NickNameConfirm->SetText(NickName->Typed());
  ConfirmPopup->Show();
  const Ref<Object> dialog = ConfirmPopup->Child(0);
  dialog->SetLocalScale(0);
  Tween::Scale(dialog, 1, 0.3f).Ease(Ease::InOutElastic);
}

void FirstCustomizePopup::Create() {
  if (isCreating || !CanCreateCharacter()) return;
  isCreating = true;
  Root& root = *Root::Instance();
  const std::string name = NickName->Typed();
  if (name == root.UserInfo->Nickname || !root.serverData) {
    root.UserInfo->Nickname = name;
    root.UserData->SetAccountInfo(UserData::AccountInfoType::NickName, name);
    return Finish();
  }
  // This does not use up the one free change of the name.
  const Ref<FirstCustomizePopup> self = this;
  const auto finish = [self] {
    if (self) self->Finish();
  };
  const auto answer = [self, finish](bool ok, const std::string& message) {
    if (ok || !self) return finish();
    self->isCreating = false;
    self->ConfirmPopup->Hide();
    self->ActivateWarning(LocalizedText(message.find("already") != message.npos ? Texts::NameTaken : Texts::BadName));
  };
  // Nobody is kept out of the game for the sake of a name: without an answer, the one that the server gave stands.
  root.HttpRequest->ChangeNickname(name, answer, finish);
}

void FirstCustomizePopup::Finish() {
  WearPicks();
  ShowNickname();
  const Root& root = *Root::Instance();
  root.UserData->SaveAccountData();
  root.TD->TrackEvent("create_role");
  root.TD->UserSet("nick_name", root.UserInfo->Nickname);
  root.TD->UserSet("register_time", root.TimeManager->NowTime);
  OnCreated.Run();
}

}  // namespace kestrune
