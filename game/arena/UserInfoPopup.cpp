#include "game/arena/UserInfoPopup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/Grades.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/PromotionData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/ForeignData.h"
#include "game/net/requests/Profile.h"
#include "game/shop/PackRewardItem.h"
#include "game/social/chat/ChatPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/RankWidgets.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(UserInfoPopup);

namespace {

constexpr int BlockQuestionText = 103003;
constexpr std::size_t CombatPowerStat = 16, DragonPreview = 3;

template <class Row>
const Row* RowOf(int id) {
  return Root::Instance()->GameData->GetTableDataByID<Row>(id);
}

int IdAt(const std::vector<int>& ids, std::size_t slot) {
  return slot < ids.size() ? ids[slot] : -1;
}

// An empty cell has no icon.
void ShowCell(PackRewardItem& cell, std::string_view icon, std::string_view frame, std::string_view text = {}) {
  cell.ItemImage->object->SetShown(!icon.empty());
  if (!icon.empty()) cell.ItemImage->Sprite = Sprite::Find(icon);
  cell.BGIcon->Sprite = Sprite::Find(frame);
  cell.ItemCount->SetText(text);
}

template <class Row>
void ShowArtifact(PackRewardItem& cell, const Row* row) {
  row ? ShowCell(cell, row->Icon, FormatText("ui_artifact_box_{0}", row->Grade))
      : ShowCell(cell, {}, "ui_artifact_box");
}

}  // namespace

void UserInfoPopup::Initialize(Ref<ContentUI> content, std::string accountID, int type) {
  contentUI = content;
  BindUIEventListener();
  InfoPanel->Hide();
  const std::optional<int> account = ServerNumber<int>(accountID);
  userData = {};
  userData.AccountID = account.value_or(0);
  CheckBlockButton();
  if (!account) return Refresh();
  Root::Instance()->HttpRequest->GetOtherPlayerData(
      {*account}, [self = Ref<UserInfoPopup>(this), type](const Json& entries) {
        if (!self) return;
        const Profile profile(entries.Items().empty() ? Json() : entries.Items().front());
        if (!profile.HasDocument) return self->Refresh();
        self->Read(profile, ProfileDeck(type));
        self->UpdateUserInfo();
      });
}

void UserInfoPopup::BindButtons() {
  UserBlockButton->OnClick.Add(this, &UserInfoPopup::AskToBlock);
  ShowStatPopupButton->OnClick.Add(
      this, [this] { contentUI->ActivateOtherHeroStat(userData.Stat, DragonStats::TrainedBy(userData)); });
}

void UserInfoPopup::Read(const Profile& profile, ProfileDeck deck) {
  using enum ProfileDeck;
  userData.ReadProfile(profile);
  const auto readIds = [&](std::string_view key, std::vector<int>& ids) {
    if (!profile.Read(key, ids)) ids.clear();
  };
  readIds(deck == PVP     ? "PVPSkillList"
          : deck == GUILD ? "GuildSkillList"
          : deck == TOWER ? "TowerSkillList"
                          : "HeroSkillList",
          userData.HeroSkillList);
  readIds(deck == PVP ? "PVPCoworkerList" : "CoworkerList", userData.CoworkerList);
  int dragon = -1;
  profile.Read(deck == PVP ? "PVPDragonIdx" : deck == GUILD ? "GuildDragonIdx" : "CurrDragonIdx", dragon);
  userData.DragonIdx = ForeignData::DragonIdx(dragon);
  userData.DragonLevel = ForeignData::Level(userData.DragonLevel);

  profile.Read("Nickname", userData.Nickname);
  userData.Nickname = ForeignData::Name(userData.Nickname);
  userData.PlayerLevel = ForeignData::Level(userData.PlayerLevel);
  profile.Read("Promotion", userData.Promotion);
  profile.Read("EquipmentSlotDatas", userData.EquipmentSlotDatas);
  profile.Read("Stat", userData.Stat);
  for (double& stat : userData.Stat)
    if (!std::isfinite(stat)) stat = 0;
  userData.CombatPower = userData.Stat.size() > CombatPowerStat ? ToInt(userData.Stat[CombatPowerStat]) : 0;
}

void UserInfoPopup::Refresh() {
  InfoPanel->Show();
  Unknown->Show();
  Character->object->Hide();
  HeroClassIcon->object->Hide();
  ShowStatPopupButton->object->Hide();
  Nickname->SetText("");
  Power->object->Hide();
}

void UserInfoPopup::UpdateUserInfo() {
  InfoPanel->Show();
  Nickname->SetText(userData.Nickname);
  SetLevelText(*PlayerLevel, userData.PlayerLevel);
  HeroClassIcon->Sprite = ClassPicture(int(userData.HeroClass));
  Character->SetCustomAttachment(CostumesOf(userData.CostumeDic));
  if (const auto* promotion = RowOf<PromotionData>(userData.Promotion)) {
    PromotionIcon->Sprite = Sprite::Find(promotion->IconSprite);
    PromotionClass->SetText(LocalizedText(promotion->NameKey));
  }
  Power->SetText(FormatText("{0:N0}", userData.CombatPower));
  ShowMembership(MembershipMedal, userData.MembershipStar);
  ShowEquipment();
  ShowCards();
  ShowCompanions();
}

void UserInfoPopup::ShowEquipment() {
  for (std::size_t index = 0; index < HeroEquipmentSlot.size(); ++index) {
    auto& slot = *HeroEquipmentSlot[index];
    const int id = IdAt(userData.EquippedList, index);
    const auto piece = std::ranges::find(userData.Equipments, id, &Equipment::ID);
    if (const auto* row = id < 0 || piece == userData.Equipments.end() ? nullptr : RowOf<EquipmentData>(piece->EID)) {
      slot.Empty->Hide();
      slot.ItemObj->Show();
      SetLevelText(*slot.Level, ForeignData::Level(piece->Lv));
      slot.ItemImage->Sprite = Sprite::Find(row->Icon);
      slot.ItemBG->Sprite = GradeFrame(row->Grade);
    }
    if (index >= userData.EquipmentSlotDatas.size()) continue;
    const EquipmentSlotData& sockets = userData.EquipmentSlotDatas[index];
    slot.SlotLevel->SetText(NumberText(ForeignData::Level(sockets.Level)));
    for (std::size_t socket = 0; socket < sockets.Jewels.size(); ++socket)
      if (const auto* jewel = RowOf<JewelData>(sockets.Jewels[socket]))
        slot.JewelImages.at(socket)->Sprite = Sprite::Find(jewel->Icon);
  }
}

void UserInfoPopup::ShowCards() {
  const CardCollection skills(CardKind::Skill);
  for (std::size_t slot = 0; slot < Skills.size(); ++slot) {
    const std::optional<CardRow> row = skills.Row(IdAt(userData.HeroSkillList, slot));
    if (!row) continue;
    const auto card = userData.HeroSkillDic.find(row->ID);
    ShowCell(*Skills[slot], row->Icon, GradeBox(row->Grade),
             card == userData.HeroSkillDic.end() ? "" : FormatText("Lv.{0}", ForeignData::Level(card->second.Level)));
  }
  for (std::size_t slot = 0; slot < Runes.size(); ++slot) {
    const int id = IdAt(userData.DragonSwordRuneList, slot);
    if (const auto* fusion = RowOf<FusionRuneData>(id))
      ShowCell(*Runes[slot], fusion->Icon, "ui_artifact_box_7");
    else
      ShowArtifact(*Runes[slot], RowOf<DragonSwordRuneData>(id));
  }
  for (std::size_t slot = 0; slot < Relics.size(); ++slot)
    ShowArtifact(*Relics[slot], RowOf<DragonRelicData>(IdAt(userData.DragonRelicList, slot)));
}

void UserInfoPopup::ShowCompanions() {
  for (std::size_t slot = 0; slot < DragonPreview; ++slot) {
    const std::optional<CardRow> row = CardCollection(CardKind::Coworker).Row(IdAt(userData.CoworkerList, slot));
    if (!row) continue;
    Skeleton& figure = *petAni.at(slot);
    figure.object->Show();
    figure.SetData(CharacterFigure(row->CharacterKey));
    figure.Set("idle", true);
    if (const auto card = userData.CoworkerDic.find(row->ID); card != userData.CoworkerDic.end())
      SetLevelText(*petLevelText.at(slot), ForeignData::Level(card->second.Level));
  }
  ShowDragonFigure(*petAni.at(DragonPreview), userData.DragonIdx);
  if (userData.DragonIdx >= 0 && std::ranges::count(userData.Dragons, userData.DragonIdx, &Dragon::ID) > 0)
    SetLevelText(*petLevelText.at(DragonPreview), userData.DragonLevel);
}

void UserInfoPopup::CheckBlockButton() {
  const UserData& user = *Root::Instance()->UserData;
  const int account = userData.AccountID;
  const bool isMe = std::to_string(account) == user.GetAccountInfo(UserData::AccountInfoType::AccountID);
  UserBlockButton->object->SetShown(account != 0 && !isMe && !user.IsUserBlocked(account));
}

void UserInfoPopup::AskToBlock() {
  const UserData::BlockChatUserList blocked{userData.AccountID, userData.Nickname, userData.PlayerLevel,
                                            int(userData.HeroClass)};
  Confirm(Localized(BlockQuestionText), [self = Ref<UserInfoPopup>(this), blocked] {
    const Root& root = *Root::Instance();
    if (root.UserData->IsUserBlocked(blocked.accountID)) return;
    root.UserData->AddBlockedUser(blocked);
    root.SaveManger->Save();
    if (const auto chat = ContentUI::Instance().ChatPopup) chat->Hush(blocked.accountID);
    if (self) self->CheckBlockButton();
  });
}

void UserInfoPopup::Close() {
  contentUI->DeactivateUserInfoPopup();
}

}  // namespace kestrune
