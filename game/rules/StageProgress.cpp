#include <algorithm>
#include <vector>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/StageData.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {
using Topic = UserData::DataType;
}

void Root::SetCurrentStage(int stage) {
  const int last = GameData->TableDataDic<StageData>().size() - 1;
  // With newer tables on another device, the player may have come further than these go.
  const int most = std::max({last, UserData->CurrentStage, 0});
  SaveManager::SetValue(UserData->CurrentStage, std::min(stage, most), Topic::Property);
}
void Root::SetCurrentSection(int section) {
  SaveManager::SetValue(UserData->CurrentSection, section, Topic::Property);
}

void Root::UpdateMaxStage(int progress) {
  if (progress <= UserData->MaxStage) return;
  SaveManager::SetValue(UserData->MaxStage, progress, Topic::UserInfo);
  HUD->CheckPassNotice();
  SetNewMapQuestProgress(NewMapQuestType::Stage, progress);
}

int Root::GetMaxMapIdx() const {
  const auto& channels = RemoteData->ChannelDatas;
  const auto channel = std::ranges::find(channels, UserData->GetChannel(), &ChannelData::ID);

  std::vector<const StageData*> stages;
  for (const StageData& row : GameData->TableDataDic<StageData>()) stages.push_back(&row);
  std::ranges::sort(stages, {}, [](const StageData* row) { return std::pair(row->MapIdx, row->StageID); });
  int most = 0;
  for (const StageData* stage : stages) {
    if (channel != channels.end() && stage->StageID * 10 >= channel->FinalStage) break;
    most = std::max(most, stage->MapIdx);
  }
  return most;
}

}  // namespace kestrune
