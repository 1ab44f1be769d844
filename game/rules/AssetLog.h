#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Routine.h"
#include "game/data/Item.h"

namespace kestrune {

enum class Contents : int;

// Tells the server where the player's goods come from and go to. Changes with the same source that follow one another
// closely go out as one report.
class AssetLog {
 public:
  void SendAssetLog(Json after, Json before, Contents contents, Item asset, std::string_view subContents);

  // Picked-up gold and boxes, and opened boxes, come in such numbers that only their sums are reported, now and then.
  // These are true for a change that was taken over in that way.
  bool SumGold(double after, double add, Contents contents);
  bool SumBoxes(int after, int add, Contents contents);

 private:
  struct Change {
    Json after, before;
    int item = 0;
    std::string subContents;
  };
  template <class Number>
  struct Sum {
    // Unix seconds; 0 until the first change of the run.
    std::int64_t since = 0;
    Number pending = 0;
  };

  template <class Number>
  void Add(Sum<Number>& sum, const char* title, Number after, Number add, Contents contents);
  Routine FlushWhenQuiet();
  void Flush();

  std::vector<Change> changes;
  Contents source{};
  double quietUntil = 0;
  RoutineHandle flushing;

  Sum<double> fieldGold;
  Sum<std::int64_t> fieldBoxes, openedBoxes;
};

}  // namespace kestrune
