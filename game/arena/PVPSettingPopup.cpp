#include "game/arena/PVPSettingPopup.h"

#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(PVPSettingPopup);

namespace {

bool& NewFlag(DeckPart part) {
  constexpr bool UserData::* flags[] = {&UserData::CanSetNewArenaSkill, &UserData::CanSetNewArenaCoworker,
                                        &UserData::CanSetNewArenaDragon};
  return (*Root::Instance()->UserData).*flags[int(part)];
}

}  // namespace

const ModeDeck& ArenaDeck() {
  static constexpr ModeDeck deck{.Skills = &UserData::PVPSkillList,
                                 .Coworkers = &UserData::PVPCoworkerList,
                                 .Dragon = &UserData::PVPDragonIdx,
                                 .SkillKey = {"PVPSkillSetting"},
                                 .CoworkerKey = {"PVPCoworkerSetting"},
                                 .DragonKey = {"PVPDragonSetting"},
                                 .NewFlag = 0};
  return deck;
}

bool HasNewForArena(DeckPart part) {
  return NewFlag(part);
}

void PVPSettingPopup::Initialize(DeckPart tab) {
  for (int part = 0; const Ref<Object>& dot : TabDots) dot->SetShown(NewFlag(DeckPart(part++)));
  DeckEditor::Initialize(ArenaDeck(), int(tab));
}

void PVPSettingPopup::OnTabShown(DeckPart part) {
  TabDots.at(int(part))->Hide();
  SaveManager::SetValue(NewFlag(part), false, UserData::DataType::UserInfo);
  CheckFieldSettingDot(part);
  OnTabSeen();
}

void PVPSettingPopup::OnEdited(DeckPart part) {
  IsSettingChanged = true;
  CheckFieldSettingDot(part);
}

void PVPSettingPopup::CheckFieldSettingDot(DeckPart part) {
  FieldSettingDot->SetShown(deck.DiffersFromMain(part));
}

// The upload is not left to the close button, because a tutorial guide closes all windows without it.
void PVPSettingPopup::OnHide() {
  DeckEditor::OnHide();
  const Root* root = Root::Instance();
  if (std::exchange(IsSettingChanged, false) && root && root->HttpRequest) root->HttpRequest->UpdateMyPVPDeck();
}

}  // namespace kestrune
