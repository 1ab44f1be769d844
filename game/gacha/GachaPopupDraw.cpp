#include "engine/draw/Sprite.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/pools/PersistentPool.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/GameData.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonAftermath.h"
#include "game/gacha/SummonCategory.h"
#include "game/net/UserInfo.h"
#include "game/social/chat/ChatManager.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

constexpr std::array TutorialCards = {0, 1, 1, 2, 2, 1, 0, 0, 2, 3};
constexpr int RareGrade = 3, EternalGrade = 7;
constexpr Setting<int> CanSetNewWorldBossSkill{"CanSetNewWorldBossSkill"};

// Lets the deck editors know of a card that the player did not have.
void FlagNewCard(CardKind kind) {
  UserData& user = *Root::Instance()->UserData;
  if (kind == CardKind::Coworker)
    SaveManager::SetValue(user.CanSetNewArenaCoworker, true, UserData::DataType::UserInfo);
  if (kind != CardKind::Skill) return;
  SaveManager::SetValue(user.CanSetNewArenaSkill, true, UserData::DataType::UserInfo);
  CanSetNewWorldBossSkill.Set(1);
}

}  // namespace

void GachaPopup::TrackGacha(int dia, int ticket, std::string id) {
  eventProperties =
      Json::MakeObject({{"summon_id", std::move(id)},
                        {"used_resource", Json::MakeList({Json::MakeObject({{"dia", dia}, {"ticket", ticket}})})},
                        {"is_multi_summon", isBuyCompletely},
                        {"ad_summon_count", 0}});
}

void GachaPopup::ActivateGacha(int itemCount, bool directAnim) {
  StopRoutine(animRoutine);
  ClearItemList();
  AddItems(itemCount, directAnim);
}

void GachaPopup::AddItems(int count, bool directAnim) {
  const SummonCategory& category = Shown();
  category.AddQuestProgress(count);
  const SummonProgress before = category.Progress();
  // First, so that the whole batch is drawn at the level that it reaches.
  category.AddExp(count);
  IsTutorialTicket() ? AddTutorialCards() : AddDrawnCards(count);
  Root::Instance()->SaveManger->Save();
  SendAnalytics();
  RefreshAfterSummon(category.Cards.Kind);
  AnimateItemList(before.Level, before.Exp, directAnim);
}

void GachaPopup::AddTutorialCards() {
  const CardCollection& cards = Shown().Cards;
  for (const int id : TutorialCards)
    if (const std::optional<CardRow> row = cards.Row(id)) AddCard(*row, !cards.Owned(id));
}

void GachaPopup::AddDrawnCards(int count) {
  const Root& root = *Root::Instance();
  const SummonCategory& category = Shown();
  const GradePool<CardRow> candidates = category.Candidates(category.Progress().Level);
  const bool presentsTheBest = !isSkipAnim || categoryIdx == SummonCategory::Coworker;
  int highest = category.Cards.HighestOwnedGrade();

  for (int i = 0; i < count; ++i) {
    const CardRow& row = category.Draw(candidates);
    const bool isFirstCopy = !category.Cards.Owned(row.ID);
    if (isFirstCopy) FlagNewCard(category.Cards.Kind);
    AddCard(row, isFirstCopy || (presentsTheBest && row.Grade >= std::max(highest, RareGrade)));
    highest = std::max(highest, row.Grade);
    if (row.Grade == EternalGrade)
      root.ChatManager->SendBroadCastMessage(Texts::HasDrawn, root.UserInfo->Nickname, row.NameKey, -1);
  }
}

// The cells are in the pool that no stage load empties: the battle goes on behind the window.
void GachaPopup::AddCard(const CardRow& row, bool isNew) {
  Shown().Cards.Grant(row.ID);
  const Ref<GachaItem> cell = PersistentPool::Instance()->GetObject<GachaItem>(GachaItemPrefab, ItemContainer.Get());
  cell->object->SetLocalScale({1, categoryIdx == SummonCategory::Coworker ? 1.06f : 1, 1});
  cell->Initialize(row.Grade, Sprite::Find(row.Icon), row.NameKey);
  cell->IsNew = isNew;
  cell->CardID = row.ID;
  cell->CharacterKey = row.CharacterKey;
  itemList.push_back(cell);
}

void GachaPopup::SendAnalytics() {
  const Root& root = *Root::Instance();
  Json cards = Json::MakeList(), names = Json::MakeList();
  for (const Ref<GachaItem>& cell : itemList) {
    cards.Add(Json::MakeObject({{"id", cell->CardID}, {"grade", cell->Grade()}}));
    names.Add(Json::MakeObject({{"name", root.GameData->GetEnText(cell->NameKey)}}));
  }
  eventProperties.Set("acquired_info", std::move(cards));
  eventProperties.Set("acquired_info_name", std::move(names));
  root.TD->TrackEvent("summon", eventProperties);
}

}  // namespace kestrune
