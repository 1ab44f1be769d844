#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/draw/Screen.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/hud/main/Presentation.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

int MaxLevel() {
  return Root::Instance()->GameData->TableDataDic<HeroExpData>().size();
}

void LevelUp(HUD& hud) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  SaveManager::SetEncrypted(user.Exp, user.Exp - hud.GetMaxExp(), UserData::DataType::Property);
  SaveManager::SetEncrypted(user.PlayerLevel, user.PlayerLevel + 1, UserData::DataType::Property);
  root.HttpRequest->SendLog("PlayerLevelUp", user.PlayerLevel, root.TimeManager->NowTime, GameLog::PlayerLevelUp);
  root.SetWeeklyQuestProgress(WeeklyQuestType::CharacterLevel, user.PlayerLevel);
  if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero)
    stage->Hero->UpdatePlayerData(user.PlayerLevel);

  hud.UpdatePlayerLevel();
  hud.ActivateLevelUpEffect();
  if (const Ref<HeroPopup> window = hud.ContentUI->HeroPopup) window->UpdateLevel(user.PlayerLevel);
  RefreshHeroStats();
  hud.UpdateSkillSocket(user.HeroSkillList);
  hud.CheckLevelContentOpen();
  hud.CheckTutorialQuestNotice();
  hud.CheckNewProfileIconOpen();
  hud.CheckPassNotice();
}

Routine Celebrate(Ref<HUD> hud) {
  while (IsPresenting()) co_await NextFrame{};
  hud->SetLevelUpEffectSize();
  SFXManager::Instance()->PlaySFX("LevelUp", 0.7f, true);
  PlayOnce(hud->LevelUpUIFx, "back");
  PlayOnce(hud->LevelUpTextFx, "level_up");
}

}  // namespace

int HUD::GetMaxExp() {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<HeroExpData>(std::min(root.UserData->PlayerLevel, MaxLevel()));
  return row ? row->Exp : 0;
}

void HUD::SetExp() {
  const UserData& user = *Root::Instance()->UserData;
  const bool isMax = user.PlayerLevel >= MaxLevel();
  ExpText->SetText(isMax ? "MAX" : FormatText("{0} / {1}", user.Exp, GetMaxExp()));
  ExpGauge->Fill = isMax ? 1 : Share(user.Exp, GetMaxExp());
}

void HUD::UpdateExp(double add) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  if (user.PlayerLevel >= MaxLevel()) return;
  SaveManager::SetEncrypted(user.Exp, user.Exp + add, UserData::DataType::Property);
  if (user.Exp >= GetMaxExp()) LevelUp(*this);
  root.UpdatePlayerStat();
  SetExp();
  if (const Ref<HeroPopup> window = ContentUI->HeroPopup; IsOpen(window)) window->UpdateExp();
}

void HUD::UpdatePlayerLevel() {
  SetLevelText(*PlayerLevelText, Root::Instance()->UserData->PlayerLevel);
  GuildPlayerLevel->SetText(PlayerLevelText->Text());
  UISavingMode->UpdatePlayerLevel();
}

void HUD::ActivateLevelUpEffect() {
  // Levels that rise meanwhile are celebrated together.
  static RoutineHandle celebration;
  if (celebration.IsDone()) celebration = StartRoutine(Celebrate(this));
}

// The effect is drawn for a screen of 9 by 16.
void HUD::SetLevelUpEffectSize() {
  const float height = Screen::Size().y / Screen::Size().x * 9;
  LevelUpUIFx->object->SetLocalScale({1, height > 16 ? height / 16 : 16 / height, 1});
}

}  // namespace kestrune
