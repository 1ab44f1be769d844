#include "game/social/options/CheatSetting.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerValue.h"
#include "game/social/account/Leaving.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(CheatSetting);

namespace {

using Topic = UserData::DataType;

constexpr int LastStage = 99;

void MarkAccount() {
  SaveManager::SetValue(Root::Instance()->UserData->Cheat, true, Topic::UserInfo);
}

void RaiseLevel(Root& root, UserData& user) {
  SaveManager::SetValue(user.PlayerLevel, std::max(user.PlayerLevel, 60), Topic::Property);
  SaveManager::SetValue(user.Tutorial, Tutorial::EquipmentSlot, Topic::Quest);
  root.HUD->Initialize();
}

void GiveCoworkers(Root& root, UserData&) {
  for (const CoworkerData& row : root.GameData->TableDataDic<CoworkerData>()) root.AddCoworkerCard(row.ID);
}

void GiveSkills(Root& root, UserData&) {
  for (const HeroSkillData& row : root.GameData->TableDataDic<HeroSkillData>()) root.AddHeroSkillCard(row.ID);
}

void SetSwordLevel(Root&, UserData& user) {
  SaveManager::SetValue(user.DragonSwordLevel, 120, Topic::Property);
}

void SetDragonLevel(Root&, UserData& user) {
  SaveManager::SetValue(user.DragonLevel, 60, Topic::Property);
}

void SetTickets(Root&, UserData& user) {
  SaveManager::SetAssetEncrypted(user.WorldBossTicket, 2, Item::WorldBossTicket);
  SaveManager::SetAssetEncrypted(user.PVPTicket, 3, Item::PVPTicket);
  SaveManager::SetAssetEncrypted(user.LumberyTicket, 2, Item::LumberyTicket);
  SaveManager::SetValue(user.FishingTicket, 3, Topic::Fishing);
  SaveManager::SetValue(user.CookTicket, 3, Topic::Cook);
  SaveManager::SetAssetEncrypted(user.DungeonTicket1, 2, Item::DungeonTicket1);
  SaveManager::SetAssetEncrypted(user.DungeonTicket2, 2, Item::DungeonTicket2);
  SaveManager::SetAssetEncrypted(user.DungeonTicket3, 2, Item::DungeonTicket3);
  SaveManager::SetAssetEncrypted(user.DungeonTicket4, 2, Item::DungeonTicket4);
  SaveManager::SetAssetEncrypted(user.DungeonTicket5, 2, Item::DungeonTicket5);
}

void SetGold(Root& root, UserData& user) {
  SaveManager::SetAssetEncrypted(user.Gold, 1'000'000, Item::Gold);
  root.OnChangeGold(user.Gold);
}

void SetDia(Root& root, UserData& user) {
  SaveManager::SetAssetEncrypted(user.Dia, 10'000, Item::Dia);
  root.OnChangeDia(user.Dia);
}

void MoveTo(int stage, int section) {
  Root& root = *Root::Instance();
  MarkAccount();
  root.SetCurrentSection(section);
  root.SetCurrentStage(stage);
  root.UpdateMaxStage(stage * 10 + section);
  ContentUI::Instance().DeactivateOptionSetting();
  ContentUI::Instance().DeactivateSideMenu();
  LeaveAccount();
}

}  // namespace

void CheatSetting::Initialize() {
  if (!Root::Instance()->RemoteData->IsTestVersion()) return;
  object->Show();
  StageInput->SetTyped("100");
}

void CheatSetting::OnCreate() {
  const auto bind = [this](Button& button, void (*cheat)(Root&, UserData&), const char* name) {
    button.OnClick.Add(this, [cheat, name] {
      MarkAccount();
      cheat(*Root::Instance(), *Root::Instance()->UserData);
      Toast(std::string("Cheat On - ") + name);
    });
  };
  bind(*Level, RaiseLevel, "Level");
  bind(*Coworker, GiveCoworkers, "Merchant");
  bind(*Skill, GiveSkills, "Skill");
  bind(*DragonSword, SetSwordLevel, "Dragon Sword");
  bind(*DragonLevel, SetDragonLevel, "Dragon");
  bind(*Ticket, SetTickets, "Content Ticket");
  bind(*Gold, SetGold, "Gold");
  bind(*Ruby, SetDia, "Dia");
  Stage->OnClick.Add(this, &CheatSetting::AskToMove);
  Close->OnClick.Add(this, [this] { object->Hide(); });
}

void CheatSetting::AskToMove() {
  const int number = ServerNumber<int>(Json(StageInput->Typed()), 0);
  if (number < 1) return Toast("Input Stage Error!");
  Confirm("Cheat - Moving Stage", [number] { MoveTo(std::min((number - 1) / 10, LastStage), (number - 1) % 10); });
}

}  // namespace kestrune
