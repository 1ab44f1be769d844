#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/app/services/AdManager.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/Opening.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/TimedUpgrade.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int GaugeSteps = 4, TicketSeconds = 300;
constexpr auto Topic = UserData::DataType::UserInfo;

TimedUpgrade BoxTimer() {
  return TimedUpgrade(AccerateTimeType::BoxLevel);
}

bool IsGaugeFull() {
  return Root::Instance()->UserData->BoxLevelExp >= GaugeSteps;
}

bool IsMaxLevel() {
  return Root::Instance()->UserData->BoxLevel >= MaxBoxLevel();
}

float GaugeFill() {
  return float(Root::Instance()->UserData->BoxLevelExp) / GaugeSteps;
}

std::string KoreanTimeText(std::int64_t time) {
  const TimeManager::Date date = TimeManager::GetKoreanDateTimeFromUnixTime(time);
  const auto midnight = std::chrono::floor<std::chrono::days>(date);
  const std::chrono::year_month_day day(midnight);
  const std::int64_t seconds = (date - midnight).count();
  return FormatText("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}.000", int(day.year()), int(unsigned(day.month())),
                    int(unsigned(day.day())), seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void Track(std::string_view key, int value) {
  const Root& root = *Root::Instance();
  Json event;
  event.Set("equip_box_level", root.UserData->BoxLevel);
  event.Set(std::string(key), value);
  if (IsGaugeFull()) event.Set("equip_box_level_up_remaining_time", KoreanTimeText(BoxTimer().End()));
  root.TD->TrackEvent("equip_box_level_up", event);
}

}  // namespace

void EquipmentFrame::BindLevelButtons() {
  LevelUpBtn->OnClick.Add(this, &EquipmentFrame::AddBoxExp);
  GaugeLock->OnClick.Add(this, [] { Toast(Opening{Tutorial::UpgradeBox}.Message()); });
  AccelerateBtn->OnClick.Add(this, [] { BoxTimer().OfferTickets(Contents::BOX_LEVELUP); });
  AddAccelrateBtn->OnClick.Add(this, [this] {
    BoxTimer().OfferAd(Action(this, [this] {
      UpdateAdButton();
      Track("ad_accelerate_count", AdManager::AdsPerDay - Root::Instance()->UserData->BoxLevelUpAd);
    }));
  });
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &EquipmentFrame::UpdateAdButton);
}

void EquipmentFrame::UpdateBoxLevelInfo() {
  const Root& root = *Root::Instance();
  SetLevelText(*BoxLevel, root.UserData->BoxLevel);
  LevelUpGold->SetText(GameUtilities::Number::Convert(root.GetBoxLevelUpGoldAmount()));
  Tween::KillOn(LevelUpStepGauge);
  LevelUpStepGauge->Fill = GaugeFill();
}

void EquipmentFrame::CheckBoxLevelTimer() {
  const bool isLocked = Root::Instance()->UserData->Tutorial < Tutorial::UpgradeBox;
  const bool isTimed = IsGaugeFull() && !IsMaxLevel();
  MaxLevel->SetShown(IsMaxLevel());
  GaugeLock->object->SetShown(isLocked && !IsMaxLevel());
  GaugeUnlock->SetShown(!isLocked && !IsMaxLevel());
  LevelUpTimerGroup->SetShown(isTimed);
  LevelGaugeGruop->SetShown(!isTimed);
}

void EquipmentFrame::UpdateAdButton() {
  BoxTimer().ShowAdsLeft(*AddAccelrateBtn, *RewardAdCount);
}

std::int64_t EquipmentFrame::GetBoxLevelUpTimeSecond() const {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<BoxLevelData>(root.UserData->BoxLevel);
  return row ? std::int64_t(row->LevelUpMinute) * 60 : 0;
}

void EquipmentFrame::AddBoxExp() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const double price = root.GetBoxLevelUpGoldAmount();
  if (IsGaugeFull() || IsMaxLevel() || price < 0) return;
  if (!root.AddGold(-price, Contents::ADD_BOX_EXP)) return ShowItemInfo(Item::Gold);

  const bool isGuided = root.IsOnTutorial && user.Tutorial == Tutorial::UpgradeBox;
  SaveManager::SetEncrypted(user.BoxLevelExp, isGuided ? GaugeSteps : user.BoxLevelExp + 1, Topic);
  Tween::KillOn(LevelUpStepGauge);
  Tween::Fill(LevelUpStepGauge, GaugeFill(), 0.2f).RealTime();
  if (IsGaugeFull()) {
    BoxTimer().Start(GetBoxLevelUpTimeSecond());
    root.HUD->BoxLevelUpEffect->Show();
    UpdateBoxLevelTimer();
    CheckBoxLevelTimer();
  }
  Track("equip_box_enhancement_step", user.BoxLevelExp);
  ChangeGold(user.Gold);
}

void EquipmentFrame::UpdateBoxLevelTimer() {
  if (!IsGaugeFull()) return;
  const Root& root = *Root::Instance();
  const TimedUpgrade timer = BoxTimer();
  if (IsMaxLevel()) return root.HUD->BoxLevelUpEffect->Hide();
  if (timer.HasPassed()) {
    timer.Clear();
    UpgradeBoxLevel();
    CheckBoxLevelTimer();
    root.HUD->BoxLevelUpEffect->Hide();
  } else if (object->IsShownInTree()) {
    AccelerateBtnDot->SetShown(timer.IsRunning() &&
                               root.UserData->AccelerateTicket > timer.Remaining() / TicketSeconds);
    LevelUpTimer->SetText(GameUtilities::DateTime::Clock(timer.Remaining()));
  }
}

void EquipmentFrame::UpgradeBoxLevel() {
  if (IsMaxLevel()) return;
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const int level = user.BoxLevel + 1;
  SaveManager::SetEncrypted(user.BoxLevel, level, Topic);
  SaveManager::SetEncrypted(user.BoxLevelExp, 0, Topic);
  root.HttpRequest->SendLog("BoxLevelUp", level, root.TimeManager->NowTime, GameLog::BoxLevelUp);
  CheckBoxCountOptionOpened();
  CheckBoxGradeOptionOpened();
  root.SetWeeklyQuestProgress(WeeklyQuestType::BoxLevel, level);
  root.SetNewMapQuestProgress(NewMapQuestType::BoxLevel, level);

  if (BoxInfoPopup->object->IsShownInTree()) {
    BoxInfoPopup->Initialize();
    BoxInfoPopup->ActivateLevelUpFx();
  }
  UpdateBoxLevelInfo();
  ChangeGold(user.Gold);
  root.HUD->ActivateLevelUpEffect();
  root.HUD->SetBoxLevel();
  CheckNotices({Notice::Hero, Notice::EquipmentBox, Notice::Pass});
}

void EquipmentFrame::CheckBoxCountOptionOpened() {
  CountOptions.MarkUnlockedAt(Root::Instance()->UserData->BoxLevel);
  CheckNewNotice(true);
}

void EquipmentFrame::CheckBoxGradeOptionOpened() {
  GradeOptions.MarkUnlockedAt(Root::Instance()->UserData->BoxLevel);
  CheckNewNotice(true);
}

}  // namespace kestrune
