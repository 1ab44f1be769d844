#include "game/battle/stage/StageClose.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/battle/stage/FinalStageRewardPopup.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/data/GameData.h"
#include "game/data/Sections.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/shop/InAppReviewManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

void LoadNextStage() {
  Root::Instance()->LoadNextStageAfterTime();
}

void PayFinalStage() {
  Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->MaxStageRewardGet, true, Topic::UserInfo);
  ShowRewards({root.AddRewardByID(Item::Dia, root.RemoteData->FinalStageDia, Contents::FINAL_STAGE_REWARD)},
              LoadNextStage);
}

bool IsAtFinalStage() {
  const Root& root = *Root::Instance();
  const auto& channels = root.RemoteData->ChannelDatas;
  const auto channel = std::ranges::find(channels, root.UserData->GetChannel(), &ChannelData::ID);
  return channel != channels.end() && root.UserData->MaxStage == channel->FinalStage;
}

// Beyond the channel's last stage the maps take turns.
void Rotate() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  SaveManager::SetValue(user.RotateStage, user.IsRotatingStage ? (user.RotateStage + 1) % (root.GetMaxMapIdx() + 1) : 0,
                        Topic::UserInfo);
  SaveManager::SetValue(user.IsRotatingStage, true, Topic::UserInfo);
  SaveManager::SetValue(user.IsChallenging, true, Topic::UserInfo);
  SaveManager::SetValue(user.ChallengingStage, StageBossSection, Topic::UserInfo);
}

// Marks the chapters up to that progress as done, and returns the one that has ended just now.
const NewMapQuestData* FinishChapters(int progress) {
  const Root& root = *Root::Instance();
  std::vector<int>& done = root.UserData->NewMapQuestDone;
  for (const NewMapQuestData& row : root.GameData->TableDataDic<NewMapQuestData>()) {
    if (row.Destination > progress || std::size_t(row.ID) >= done.size()) continue;
    const bool wasDone = done[row.ID] == 1;
    SaveManager::SetListIdx(done, row.ID, 1, Topic::UserInfo);
    if (row.Destination == progress) return wasDone ? nullptr : &row;
  }
  return nullptr;
}

// The banner loads the next stage. When another window's closing takes it off the screen, the hero must not wait for
// ever.
Routine GoOnWithoutBanner() {
  ContentUI& windows = ContentUI::Instance();
  const Ref<NewMapEffectPopup>& banner = windows.NewMapEffectPopup;
  while (windows.IsMakingWindows() || (banner && banner->object->IsShownInTree())) co_await NextFrame{};
  if (banner) windows.DeactiateNewMapEffectPopup();
  LoadNextStage();
}

// Loads the next stage without an answer when the player is away. The offer comes again later.
Routine GoOnWithoutPlayer() {
  co_await Root::Instance()->HUD->UntilUnattended();
  ContentUI& windows = ContentUI::Instance();
  if (windows.FinalStageRewardPopup) windows.DeactivateFinalStageReward();
  ClearScreenForGuide();
  LoadNextStage();
}

}  // namespace

void SettleStage() {
  Root& root = *Root::Instance();
  const int progress = root.UserData->CurrentStage * 10 + 10;
  root.UpdateMaxStage(progress);
  root.SetCurrentSection(0);
  if (IsAtFinalStage()) {
    Rotate();
  } else {
    // The server may have raised the last stage while the maps took turns.
    SaveManager::SetValue(root.UserData->IsRotatingStage, false, Topic::UserInfo);
    SaveManager::SetValue(root.UserData->RotateStage, 0, Topic::UserInfo);
    SaveManager::SetValue(root.UserData->MaxStageRewardGet, false, Topic::UserInfo);
    root.SetCurrentStage(root.UserData->CurrentStage + 1);
    StageManager::Instance()->FinishedChapter = FinishChapters(progress);
  }
  root.SaveManger->Save();
}

void LeaveSettledStage() {
  const Root& root = *Root::Instance();
  // Neither the offer nor the banner may call back a player who is on the way to another place.
  if (root.IsLoadingStage) return;
  StageManager& stage = *StageManager::Instance();
  // The offer comes after every boss of the rotation, until it has been taken.
  if (IsAtFinalStage() && !root.UserData->MaxStageRewardGet && !root.HUD->IsUnattended()) {
    ShownContentUI().ActivateFinalStageReward(PayFinalStage);
    stage.StartRoutine(GoOnWithoutPlayer());
    return;
  }
  if (!stage.FinishedChapter) return LoadNextStage();
  ShownContentUI().ActivateNewMapEffectPopup(*stage.FinishedChapter);
  stage.StartRoutine(GoOnWithoutBanner());
}

void LeaveDefaultChannel() {
  Root& root = *Root::Instance();
  root.PlayfromDefaultChannel = true;
  const auto onMoved = [](bool ok, int channel) {
    if (!ok) return;
    const Root& root = *Root::Instance();
    root.UserData->SetAccountInfo(UserData::AccountInfoType::Channel, std::to_string(channel));
    root.UserData->SaveAccountData();
    root.ReviewManager->RequestReview();
    // The start of the next stage checks the channel too, but this answer may come after it.
    if (const StageManager* stage = StageManager::Instance(); !stage || stage->Result != StageManager::Outcome::Won)
      root.HUD->CheckDefaultChannel(true);
  };
  root.HttpRequest->ChangeChannel(onMoved, root.RemoteData->ChangeChannelFromDefault);
}

}  // namespace kestrune
