#include "game/arena/PVPEnemyItem.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/arena/PVPUI.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(PVPEnemyItem);

namespace {

constexpr int WaitText = 103005;
constexpr std::int64_t RematchSeconds = 1800;

}  // namespace

void PVPEnemyItem::OnCreate() {
  PVPRankItem::OnCreate();
  BattleBtn->OnClick.Add(this, &PVPEnemyItem::StartBattle);
  CanNotBattleBtn->OnClick.Add(this, &PVPEnemyItem::CheckWait);
}

void PVPEnemyItem::Initialize(Held<PVPPlayerData> opponent) {
  playerData = opponent;
  RankRow::Initialize(*opponent);
  BattleBtn->Interactable = opponent->IsDummyData;
  ShowBattleButton(opponent->IsDummyData || Root::Instance()->UserData->CanPVPBattle(opponent->AccountID));
}

void PVPEnemyItem::AllowBattle() {
  BattleBtn->Interactable = true;
}

void PVPEnemyItem::ShowBattleButton(bool mayFight) {
  BattleBtn->object->SetShown(mayFight);
  CanNotBattleBtn->object->SetShown(!mayFight);
}

void PVPEnemyItem::CheckWait() {
  const Root& root = *Root::Instance();
  const PVPRecord* record = root.UserData->GetPVPRecord(playerData->AccountID);
  if (!record) return;
  const std::int64_t remaining = record->Time + RematchSeconds - root.TimeManager->NowTime;
  remaining <= 0 ? ShowBattleButton(true) : Inform(Localized(WaitText, (remaining + 59) / 60));
}

void PVPEnemyItem::StartBattle() {
  Root& root = *Root::Instance();
  if (!BattleBtn->Interactable || !ContentUI::Instance().PVPUI->MayFight()) return;
  if (!root.AddPVPTicket(-1, Contents::PVP_BATTLE)) return ShowItemInfo(Item::PVPTicket);
  root.AddDailyQuestProgress(DailyQuestType::ArenaPlay, 1);
  root.AddWeeklyQuestProgress(WeeklyQuestType::ArenaPlay, 1);
  root.AddRouletteQuestProgress(RouletteQuestType::ArenaPlay, 1);
  root.HUD->CheckPVPTimer();
  root.PVPEnemyData = playerData;
  root.HttpRequest->UpdateMyPVPDeck();
  root.LoadPVPStage();
}

}  // namespace kestrune
