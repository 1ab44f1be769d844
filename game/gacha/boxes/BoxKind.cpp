#include "game/gacha/boxes/BoxKind.h"

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/JewelGachaData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/rules/PayRubies.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

UserData& User() {
  return *Root::Instance()->UserData;
}

class JewelBoxes : public BoxKind {
  Traits GetTraits() const override { return {62505, {"SkipAniJewel"}, "jewel_gacha_", "JewelAD"}; }
  BoxOffer OwnOffer(int box, int count) const override { return {Item(int(Item::JewelKey1) + box), count, count}; }
  bool Pay(const BoxOffer& offer) const override {
    Root& root = *Root::Instance();
    switch (offer.Currency) {
      case Item::JewelKey1: return root.AddJewelKey1(-offer.Amount);
      case Item::JewelKey2: return root.AddJewelKey2(-offer.Amount);
      case Item::JewelKey3: return root.AddJewelKey3(-offer.Amount);
      default: return PayRubies(offer.Amount, Contents::JEWEL_GACHA);
    }
  }
  std::string_view CurrencyLabel(int box) const override {
    return std::array{"key_normal", "key_elite", "key_legend"}.at(box);
  }
  int& AdCounter(int box) const override { return box == 0 ? User().JewelAd1 : User().JewelAd2; }
  std::vector<BoxRow> Rows() const override {
    std::vector<BoxRow> rows;
    for (const JewelData& row : Root::Instance()->GameData->TableDataDic<JewelData>())
      rows.push_back({row.ID, row.Grade, row.Icon, row.NameKey, row.GachaNameKey});
    return rows;
  }
  int RollGrade(int box) const override { return Root::Instance()->GetRandomJewelGrade(box); }
  void Grant(int id) const override { Root::Instance()->AddJewel(id); }
};

class RuneBoxes : public BoxKind {
  Traits GetTraits() const override { return {62516, {"SkipAniRune"}, "rune_gacha_", "RuneAd"}; }
  BoxOffer OwnOffer(int box, int count) const override { return {Item::DragonTear, 100 * (box + 1) * count, count}; }
  bool Pay(const BoxOffer& offer) const override {
    if (offer.Currency == Item::Dia) return PayRubies(offer.Amount, Contents::RUNE_GACHA);
    return Root::Instance()->AddDragonTear(-offer.Amount, Contents::RUNE_GACHA);
  }
  std::string_view CurrencyLabel(int) const override { return "dragon_tear"; }
  int& AdCounter(int box) const override { return box == 0 ? User().RuneAd1 : User().RuneAd2; }
  std::vector<BoxRow> Rows() const override {
    std::vector<BoxRow> rows;
    for (const DragonSwordRuneData& row : Root::Instance()->GameData->TableDataDic<DragonSwordRuneData>())
      rows.push_back({row.ID, row.Grade, row.Icon, row.NameKey, row.NameKey});
    return rows;
  }
  int RollGrade(int box) const override { return Root::Instance()->GetRandomRuneGrade(box); }
  void Grant(int id) const override { Root::Instance()->AddDragonSwordRune(id); }
  // Once for an opening of any size.
  void AddQuestProgress() const override {
    Root& root = *Root::Instance();
    root.HUD->Quest->AddProgress(QuestType::GachaRune, 1);
    root.AddDailyQuestProgress(DailyQuestType::GachaRune, 1);
  }
};

}  // namespace

std::int64_t BoxOffer::Balance() const {
  return User().GetAsset(Currency);
}

const BoxKind& BoxKind::Jewels() {
  static const JewelBoxes boxes;
  return boxes;
}

const BoxKind& BoxKind::Runes() {
  static const RuneBoxes boxes;
  return boxes;
}

BoxOffer BoxKind::Offer(int box, BoxButton button) const {
  if (box != TopBox) return OwnOffer(box, button == BoxButton::First ? 1 : 10);
  return button == BoxButton::First ? OwnOffer(box, 10) : BoxOffer{Item::Dia, TopBoxRubies, 10};
}

int BoxKind::AdsLeft(int box) const {
  return box == TopBox ? 0 : AdCounter(box);
}

void BoxKind::UseAd(int box) const {
  SaveManager::SetEncrypted(AdCounter(box), AdCounter(box) - 1, UserData::DataType::AD);
}

GradeWeights BoxKind::Weights(int row) {
  const auto* found = Root::Instance()->GameData->GetTableDataByID<JewelGachaData>(row);
  return found ? found->Weights() : GradeWeights{};
}

GradePool<BoxRow> BoxKind::Candidates(int box) const {
  GradePool<BoxRow> pool(Weights(box));
  for (const BoxRow& row : Rows()) pool.Add(row);
  return pool;
}

bool BoxKind::CheckCanOpen(int box) const {
  if (Candidates(box).CanDraw()) return true;
  Log::Error("The box {}{} has nothing to draw", GetTraits().AnalyticsPrefix, box);
  Toast(Texts::NotOpenYet);
  return false;
}

std::vector<BoxRow> BoxKind::Open(int box, int count) const {
  AddQuestProgress();
  std::vector<BoxRow> drawn;
  if (count == 1 && Root::Instance()->IsOnTutorial)
    std::ranges::copy_if(Rows(), std::back_inserter(drawn), [](const BoxRow& row) { return row.ID == 0; });
  const GradePool<BoxRow> candidates = Candidates(box);
  while (std::ssize(drawn) < count) drawn.push_back(candidates.Pick(RollGrade(box)));
  for (const BoxRow& row : drawn) Grant(row.ID);
  return drawn;
}

}  // namespace kestrune
