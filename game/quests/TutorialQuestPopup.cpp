#include "game/quests/TutorialQuestPopup.h"

#include <tuple>

#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/hud/Notices.h"
#include "game/quests/lists/QuestEntry.h"
#include "game/quests/lists/TutorialQuestItem.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(TutorialQuestPopup);

void TutorialQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  InitTutorialQuestItem();
  BindUIEventListener();
}

void TutorialQuestPopup::InitTutorialQuestItem() {
  const Root& root = *Root::Instance();
  const auto& quests = root.UserData->TutorialQuestDic;
  std::vector<const TutorialQuestData*> rows;
  for (const auto& [id, quest] : quests)
    if (const auto* row = root.GameData->GetTableDataByID<TutorialQuestData>(id)) rows.push_back(row);
  std::ranges::sort(rows, {}, [&quests](const TutorialQuestData* row) {
    return std::tuple(quests.at(row->ID).GetReward, !TutorialQuestItem::IsReached(*row), row->Stage, row->PlayerLevel,
                      -row->ID);
  });

  while (Items.size() < rows.size()) Items.push_back(ItemPrefab->Make<TutorialQuestItem>(Scroll->Content->object));
  for (std::size_t i = 0; i < rows.size(); ++i) Items[i]->Initialize(this, *rows[i]);
  Scroll->SetVerticalPosition(1);
}

void TutorialQuestPopup::GetAllItem() {
  const Root& root = *Root::Instance();
  RewardSum sum;
  for (auto& [id, quest] : root.UserData->TutorialQuestDic) {
    const auto* row = root.GameData->GetTableDataByID<TutorialQuestData>(id);
    if (!row || quest.GetReward || !TutorialQuestItem::IsReached(*row)) continue;
    AddItemReward(sum, row->RewardKey, row->RewardCount);
    SaveManager::SetValue(quest.GetReward, true, UserData::DataType::Quest);
  }
  ShowRewards(sum.Grant(Contents::TUTORIAL_QUEST_GET_ALL_ITEM));
  InitTutorialQuestItem();
  CheckNotices({Notice::TutorialQuest});
}

void TutorialQuestPopup::Close() {
  contentUI->DeactivateTutorialQuest();
}

}  // namespace kestrune
