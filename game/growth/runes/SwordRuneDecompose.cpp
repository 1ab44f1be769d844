#include "game/growth/runes/SwordRuneDecompose.h"

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/runes/RuneRules.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"

namespace kestrune {

REGISTER(SwordRuneDecompose);

namespace {

int TearsOf(const std::vector<GridItem>& runes) {
  std::int64_t sum = 0;
  for (const GridItem& rune : runes)
    if (const RuneUpgradeData* row = FindRuneUpgrade(rune.grade)) sum += row->DecomposAmount;
  return ToInt(sum);
}

}  // namespace

void SwordRuneDecompose::Initialize(Ref<DragonPopup> dragonPopup) {
  popup = dragonPopup;
  Reset();
}

std::vector<GridItem> SwordRuneDecompose::HeldItems() const {
  return ReserveRuneCopies();
}

void SwordRuneDecompose::ShowTotal(const std::vector<GridItem>& chosen) {
  DecomposeTear->SetText(NumberText(TearsOf(chosen)));
}

bool SwordRuneDecompose::Take(const GridItem& item) {
  return TakeReserveRune(item.id);
}

std::vector<ItemData> SwordRuneDecompose::Pay(const std::vector<GridItem>& taken) {
  Root& root = *Root::Instance();
  root.HUD->Quest->AddProgress(QuestType::RuneDecompose, 1);
  root.AddDailyQuestProgress(DailyQuestType::RuneDecompose, 1);
  popup->CheckRuneNotice();
  return {root.AddRewardByID(Item::DragonTear, TearsOf(taken), Contents::DRAGON_SWORD_RUNE_DECOMPOSE)};
}

void SwordRuneDecompose::Leave() {
  PressTab(popup->CategoryBtns, DragonPopup::RuneTab);
}

}  // namespace kestrune
