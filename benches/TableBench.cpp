#include <fmt/format.h>

#include <cstring>
#include <random>
#include <string>
#include <unordered_map>
#include <vector>

#include "benches/Bench.h"
#include "game/data/RecordInfo.h"
#include "game/data/Table.h"
#include "game/data/TableView.h"
#include "game/data/records/LocalizeData.h"

namespace kestrune {
namespace {

constexpr int Rows = 3000;

// As many texts as the game has, in 17 languages.
std::string MakeTexts() {
  std::string text = "header\n";
  for (int row = 0; row < Rows; ++row) {
    text += std::to_string(row * 3);
    for (int language = 0; language < 17; ++language) text += ";Some words for the player";
    text += '\n';
  }
  return text;
}

BENCH(Tables) {
  const std::string text = MakeTexts();
  const auto load = [&] { benchmark::DoNotOptimize(Table(InfoOf<LocalizeData>(), text).Rows().size()); };
  const auto search = [&] {
    int count = 0;
    const char* const end = text.data() + text.size();
    for (const char* place = text.data(); (place = static_cast<const char*>(std::memchr(place, ';', end - place)));
         ++place)
      ++count;
    benchmark::DoNotOptimize(count);
  };
  Bench::Compare("loading a table of 3,000 texts, against finding its ';'", {load}, {search}, 3.2);

  const Table table(InfoOf<LocalizeData>(), text);
  std::unordered_map<int, const TableData*> map;
  for (const LocalizeData& row : TableView<LocalizeData>(table)) map[row.ID] = &row;
  std::vector<int> keys;
  std::mt19937 random(1);
  for (int i = 0; i < 1000; ++i) keys.push_back(int(random() % Rows) * 3);
  const auto find = [&] {
    for (const int key : keys) benchmark::DoNotOptimize(table.Find(key));
  };
  const auto findInMap = [&] {
    for (const int key : keys) benchmark::DoNotOptimize(map.find(key)->second);
  };
  Bench::Compare("finding a table row by key, against std::unordered_map", {find, 1000}, {findInMap, 1000}, 1);
}

}  // namespace
}  // namespace kestrune
