#include "engine/ui/Button.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/notices/QuestRewards.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr int PointsPerReward = 20, MostPoints = 100;

bool HasDailyPointReward(const Root& root, const UserData& user) {
  int points = 0;
  for (const auto& [id, quest] : user.DailyQuestDic)
    if (const auto* row = root.GameData->GetTableDataByID<DailyQuestData>(quest.ID); row && quest.GetReward)
      points = std::min(points + row->ClearPoint, MostPoints);
  for (int i = 0; i < std::ssize(user.DailyQuestPointRewardGet); ++i)
    if (!user.DailyQuestPointRewardGet[i] && points >= PointsPerReward * (i + 1)) return true;
  return false;
}

}  // namespace

void HUD::CheckDailyQuestNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    hud.DailyQuestNotice->SetShown(HasDailyPointReward(root, user) ||
                                   HasFinishedQuest<DailyQuestData>(user.DailyQuestDic));
  });
}

void HUD::CheckWeeklyQuestNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    hud.WeeklyQuestNotice->SetShown(root.CanGetWeeklyMissionCustom() ||
                                    HasFinishedQuest<WeeklyQuestData>(root.UserData->WeeklyQuestDic));
  });
}

void HUD::CheckNewMapQuestNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    hud.NewMapQuestNotice->SetShown(root.UserData->NewMapFree < 1 || root.CanGetNewMapQuestCustom() ||
                                    HasFinishedQuest(root.UserData->NewMapQuest, &NewMapQuestData::Destination));
  });
}

void HUD::CheckTutorialQuestNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    const auto rows = root.GameData->TableDataDic<TutorialQuestData>();
    int rewarded = 0;
    bool isDue = false;
    for (const auto& [id, quest] : user.TutorialQuestDic) {
      rewarded += quest.GetReward;
      if (const TutorialQuestData* row = rows.Find(quest.ID); row && !quest.GetReward)
        isDue |= row->IsStageTutorial() ? user.Tutorial >= row->Tutorial : user.PlayerLevel >= row->PlayerLevel;
    }
    hud.TutorialQuestButton->object->SetShown(rewarded < rows.size());
    hud.TutorialQuestNotice->SetShown(isDue && rewarded < rows.size());
  });
}

}  // namespace kestrune
