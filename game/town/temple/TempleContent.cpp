/*
 * Runs the temple screen. A reroll pays for one meal in crops, lets the dragon eat it, adds it to
 * the temple's experience and then draws anew the cards that are neither locked nor chained.
 * Level, experience and cards live in the shared UserData and are written through SaveManager,
 * while the labels are redrawn by UpdateProperty. What a draw changed waits in pendingLog until
 * OnFrame, or the next draw, finds that enough time has passed to send it.
 */
#include "game/town/temple/TempleContent.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/data/GameData.h"
#include "game/data/records/TempleLevelData.h"
#include "game/growth/StatChange.h"
#include "game/hud/effects/CropItem.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/town/TownClock.h"
#include "game/town/TownContent.h"
#include "game/town/temple/TempleBuffItem.h"
#include "game/town/temple/TempleProbabilityPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(TempleContent);

namespace {

constexpr auto Topic = UserData::DataType::Temple;
constexpr int Meal = TownTasks::CropsForABlessing;
constexpr int AllChainedText = 102035, NoCropsText = 100024;
constexpr double LogDelay = 60;

// Experience needed to leave a level: level 3 needs 3 * 10000 = 30000.
int GetTempleFullExp(int level) {
  return level * 10000;
}

bool IsMaxLevel() {
  const Root& root = *Root::Instance();
  return root.UserData->TempleLevel >= root.GameData->TableDataDic<TempleLevelData>().size();
}

// A pair of category and grade for each slot.
Json CardsAsJson() {
  // Cards 4 and 7 with grades 1 and 2 give [[4,1],[7,2]]. The grade list must be at least as long
  // as the card list, because at() throws past its end.
  const UserData& user = *Root::Instance()->UserData;
  Json cards = Json::MakeList();
  for (std::size_t slot = 0; slot < user.TempleCard.size(); ++slot)
    cards.Add(Json::MakeList({user.TempleCard[slot], user.TempleCardGrade.at(slot)}));
  return cards;
}

}  // namespace

void TempleContent::Initialize() {
  BindUIEventListener();
  ProbabilityPopup->object->Hide();
  for (int slot = 0; slot < std::ssize(Cards); ++slot) Cards[slot]->Initialize(slot);
  ChangeCrops(Root::Instance()->UserData->DragonCrops);
  UpdateProperty();
}

void TempleContent::BindButtons() {
  Root::Instance()->OnChangeDragonCrops.Add(this, &TempleContent::ChangeCrops);
  ChangeStatBtn->OnClick.Add(this, &TempleContent::Reroll);
  ProbabilityBtn->OnClick.Add(this, [this] { ProbabilityPopup->Initialize(); });
  GetCropBtn->OnClick.Add(this, [this] {
    Close();
    TownContent::Open().ActivateFarm();
  });
}

void TempleContent::Close() {
  TownScreen::Close();
  // The exchange empties the list before the crops go back to the pool, so an arrival after
  // closing would find nothing to erase.
  for (const Ref<CropItem>& crop : std::exchange(CropList, {}))
    if (crop) PersistentPool::Instance()->Restore(crop->object);
}

void TempleContent::OnFrame() {
  SendLogWhenDue();
}

void TempleContent::ChangeCrops(int crops) {
  Crops->SetText(NumberText(crops));
}

void TempleContent::UpdateProperty() {
  const UserData& user = *Root::Instance()->UserData;
  // At level 0 the full amount would be 0 and the gauge would divide by it, so level 1's 10000
  // stands in.
  const int fullExp = GetTempleFullExp(std::max(user.TempleLevel, 1));
  TempleLevel->SetText(FormatText("Lv.<color=#FBE815>{0}</color>", user.TempleLevel));
  TempleExp->SetText(FormatText("{0}/{1}", user.TempleExp, fullExp));
  TempleExpGauge->Fill = float(user.TempleExp) / float(fullExp);
  MaxLevel->SetShown(IsMaxLevel());
  ExpObj->SetShown(!IsMaxLevel());
}

bool TempleContent::AreCardsTurning() const {
  return std::ranges::any_of(Cards, [](const Ref<TempleBuffItem>& card) { return card->IsTurning(); });
}

void TempleContent::Reroll() {
  // A further meal would replace blessings that the player has not seen yet.
  if (AreCardsTurning()) return Touches::AwaitPause();
  // Checked before the crops are taken, so that a player with no card to change does not pay.
  if (std::ranges::none_of(Cards, [](const Ref<TempleBuffItem>& card) { return card->MayChange(); }))
    return Toast(AllChainedText);
  // A false result ends the reroll before experience or cards are touched.
  if (!Root::Instance()->AddDragonCrops(-Meal, Contents::TEMPLE)) return Toast(NoCropsText);
  // First, so that a slot which this meal opens is drawn too.
  AddCropToDragon();
  ChangeUnlockedCards();
  RefreshTown();
}

void TempleContent::AddCropToDragon() {
  const Root& root = *Root::Instance();
  const Action eat(this, [this] {
    // All crops fly for the same time, so the first in the list is the one that has arrived.
    if (!CropList.empty()) CropList.erase(CropList.begin());
    DragonAnim->Set("eat");
    DragonAnim->Queue("idle_empty", true);
  });
  CropList.push_back(CropItem::Fly(root.UIAtlas->Find("icon_crops"), ChangeStatBtn->object, CropsEndPos, eat, 8, 4));
  // At the last level the dragon still eats, but the meal brings no experience.
  if (IsMaxLevel()) return;
  UserData& user = *root.UserData;
  SaveManager::SetValue(user.TempleExp, user.TempleExp + Meal, Topic);
  // Reaching the exact amount is enough. At level 2 with 20005 after the meal, rest is 5 and level
  // 3 starts from 5.
  if (const int rest = user.TempleExp - GetTempleFullExp(user.TempleLevel); rest >= 0) {
    SaveManager::SetValue(user.TempleLevel, user.TempleLevel + 1, Topic);
    // IsMaxLevel must be asked after the level has been raised: on reaching the last level, the
    // rest is dropped.
    SaveManager::SetValue(user.TempleExp, IsMaxLevel() ? 0 : rest, Topic);
    for (const Ref<TempleBuffItem>& card : Cards) card->SetCard();
  }
  UpdateProperty();
}

void TempleContent::ChangeUnlockedCards() {
  // Taken before the loop, which overwrites the old cards in UserData.
  const Json before = CardsAsJson();
  const StatChange change;
  for (const Ref<TempleBuffItem>& card : Cards)
    if (card->MayChange()) card->ChangeProperty();
  // Replaces a log still waiting, so of several draws within the delay only the last is sent, with
  // the cards just before and after it.
  pendingLog = Json::MakeObject();
  pendingLog->Set("After", CardsAsJson());
  pendingLog->Set("Before", before);
  SendLogWhenDue();
  change.AnnounceAlways();
  Root::Instance()->SaveManger->Save();
}

void TempleContent::SendLogWhenDue() {
  // lastLogTime starts at 0, so even the first log waits until 60 seconds after the start.
  if (!pendingLog || Time::RealNow() - lastLogTime < LogDelay) return;
  Root::Instance()->HttpRequest->SendLog("Card", *pendingLog, TownClock::Now(), GameLog::TempleCard);
  lastLogTime = Time::RealNow();
  pendingLog.reset();
}

}  // namespace kestrune
