#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Setting.h"
#include "game/data/Item.h"
#include "game/gacha/GradePool.h"

namespace kestrune {

// A jewel or a rune, as a box gives it.
struct BoxRow {
  int ID = 0, Grade = 0;
  std::string_view Icon;
  // The name in the tables, and the one on the result cell.
  int NameKey = 0, CellNameKey = 0;
};

// One way to open a box.
struct BoxOffer {
  Item Currency;
  int Amount, Count;

  std::int64_t Balance() const;
  bool IsAffordable() const { return Balance() >= Amount; }
};

// Every box has two offers. Those of the lower boxes give one and ten; both of the top box give ten, the second for
// rubies.
enum class BoxButton { First, Second };

// The rules of the three jewel boxes, or of the three rune boxes.
class BoxKind {
 public:
  static constexpr int Boxes = 3, TopBox = 2, TopBoxRubies = 3000;

  struct Traits {
    int FirstNameText;
    // 1 when the player skips the reveal.
    Setting<int> SkipSetting;
    std::string_view AnalyticsPrefix, AdLabel;
  };

  static const BoxKind& Jewels();
  static const BoxKind& Runes();
  virtual ~BoxKind() = default;

  virtual Traits GetTraits() const = 0;
  BoxOffer Offer(int box, BoxButton button) const;
  // False, and nothing changes, when the balance is too small.
  virtual bool Pay(const BoxOffer& offer) const = 0;
  // What analytics calls the currency of a box, other than rubies.
  virtual std::string_view CurrencyLabel(int box) const = 0;

  // How many advertisements can still open the box today. The top box has none.
  int AdsLeft(int box) const;
  void UseAd(int box) const;

  static GradeWeights Weights(int row);
  // False when the tables hold nothing that the box could give; the player is told so.
  bool CheckCanOpen(int box) const;
  // Draws the contents and grants them. In a tutorial, an opening that gives one item gives the first of the table.
  std::vector<BoxRow> Open(int box, int count) const;

 protected:
  // The offer in the box's own currency.
  virtual BoxOffer OwnOffer(int box, int count) const = 0;
  virtual int& AdCounter(int box) const = 0;
  virtual std::vector<BoxRow> Rows() const = 0;
  // Advances the pity counters.
  virtual int RollGrade(int box) const = 0;
  virtual void Grant(int id) const = 0;
  virtual void AddQuestProgress() const {}

 private:
  GradePool<BoxRow> Candidates(int box) const;
};

}  // namespace kestrune
