#include "game/growth/equipment/box/BoxOptions.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/base/TextFormat.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxGradeOpenData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/BoxOpenData.h"

namespace kestrune {

namespace {

template <class Row>
std::vector<int> UnlockLevelsOf() {
  const TableView<Row> table = Root::Instance()->GameData->TableDataDic<Row>();
  std::vector<int> levels;
  while (const Row* row = table.Find(int(levels.size()))) levels.push_back(row->BoxLevel);
  return levels;
}

std::string FlagOf(const BoxOptions& options, int row) {
  return std::string(options.newFlagPrefix) + NumberText(row);
}

}  // namespace

const BoxOptions CountOptions{"AutoCreateDot", UnlockLevelsOf<BoxOpenData>};
const BoxOptions GradeOptions{"AutoCreateGradeDot", UnlockLevelsOf<BoxGradeOpenData>};

bool BoxOptions::IsNew(int row) const {
  return row > 0 && Settings::GetInt(FlagOf(*this, row), 0) == 1;
}

bool BoxOptions::HasNew() const {
  for (int row = int(UnlockLevels().size()) - 1; row > 0; --row)
    if (IsNew(row)) return true;
  return false;
}

void BoxOptions::MarkUnlockedAt(int boxLevel) const {
  for (int row = 0; const int level : UnlockLevels()) {
    if (level == boxLevel) Settings::SetInt(FlagOf(*this, row), 1);
    ++row;
  }
}

void BoxOptions::ClearNew() const {
  for (int row = int(UnlockLevels().size()) - 1; row > 0; --row)
    if (IsNew(row)) Settings::SetInt(FlagOf(*this, row), 0);
}

int MaxBoxLevel() {
  return Root::Instance()->GameData->TableDataDic<BoxLevelData>().size();
}

double GetPercentByGrade(int grade, const BoxLevelData& data) {
  const auto weights = data.Weights();
  if (std::size_t(grade) < weights.size()) return weights[grade] / 100;
  return std::size_t(grade) == weights.size() ? data.Transcenedent / 100 : 0;
}

std::string GradeChanceText(int grade, int boxLevel) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<BoxLevelData>(std::min(boxLevel, MaxBoxLevel()));
  return FormatText("{0:F4}%", row ? GetPercentByGrade(grade, *row) : 0.0);
}

}  // namespace kestrune
