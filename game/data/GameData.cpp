/*
 * Loads the design tables in tasks and answers lookups by key, item type, dragon or text number.
 * Each load reads a file through DataFiles, builds a Table from it and stores that in the shared
 * Tables; the item table also gets an index by type. Lookups take no lock, so they must wait until
 * LoadAllData has finished. Faults then tells which tables are missing, damaged or too short, and
 * absent tables answer like empty ones.
 */
#include "game/data/GameData.h"

#include <fmt/format.h>

#include <span>

#include "engine/base/Log.h"
#include "game/data/DataFiles.h"
#include "game/data/DesignTable.h"
#include "game/data/RecordInfo.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/LocalizeData.h"

namespace kestrune {

namespace {

// The platform's number of each language that has a column; all others read English.
std::string_view TextIn(int language, const LocalizeData& row) {
  switch (language) {
    case 9: return row.NL;
    case 14: return row.FR;
    case 15: return row.DE;
    case 20: return row.IDN;
    case 21: return row.IT;
    case 22: return row.JP;
    case 23: return row.KR;
    case 28: return row.PT;
    case 34: return row.ES;
    case 36: return row.TH;
    case 37: return row.TR;
    case 39: return row.VI;
    case 40: return row.ZH_CN;
    case 41: return row.ZH_TW;
    case 43: return row.MY;
    case 44: return row.HI;
    default: return row.EN;
  }
}

// Null for an empty file too, so that Faults calls it missing.
std::unique_ptr<const Table> ReadTable(std::string_view file, const RecordInfo& record) {
  std::optional<std::string> text = DataFiles::Read(file);
  if (!text || text->empty()) return nullptr;
  return std::make_unique<Table>(record, std::move(*text));
}

// Gold, 300001, gets place 0 and Wood, 300020, place 19. A code below Gold wraps round to a huge
// number, so one comparison with the size rejects both ends.
std::size_t PlaceOf(Item item) {
  return std::size_t(int(item) - int(Item::Gold));
}

// The index points into the table's rows, so both live in the same Tables. The first row of a type
// wins.
void IndexItems(const Table& table, std::span<const ItemTableData*> items) {
  std::ranges::fill(items, nullptr);
  for (const ItemTableData& row : TableView<ItemTableData>(table))
    if (const std::size_t place = PlaceOf(row.ItemType); place < items.size() && !items[place]) items[place] = &row;
}

std::string FileName(std::string_view path, std::string_view fileName) {
  return path.empty() ? std::string(fileName) : fmt::format("{}/{}", path, fileName);
}

// Files count from 1: dragon 0 reads DragonTrainingData1.
std::string DragonTrainingFile(int dragon) {
  return fmt::format("DragonTrainingData{}", dragon + 1);
}

}  // namespace

// Only the reference is kept, so the setting must outlive this object.
GameData::GameData(const int& deviceLanguage) : deviceLanguage(deviceLanguage) {}

#define TABLE(Loader, Record, File) \
  Task<bool> GameData::Loader() {   \
    return Load(File);              \
  }
DESIGN_TABLES(TABLE)
#undef TABLE

Task<bool> GameData::Load(std::string_view file) {
  // The task holds its own pointer to the tables and does not touch this object, which may be gone
  // before it ends.
  return Tasks::Run([file, tables = tables] {
    // Find gives null for an unknown file, so each file named in DESIGN_TABLES must be known to
    // DesignTable.
    const DesignTable& design = *DesignTable::Find(file);
    TablePointer& table = tables->byType[int(design.type)];
    table = ReadTable(file, *design.record);
    if (design.type == TableType::ItemTable) IndexItems(Present(table), tables->items);
    return table != nullptr;
  });
}

Task<bool> GameData::LoadDragonTrainingDatas(int dragonCount) {
  // Resized before the task starts: on a first load the slots after a missing file stay null, and
  // Faults names each of them.
  tables->dragonTraining.resize(dragonCount);
  return Tasks::Run([tables = tables] {
    for (int dragon = 0; TablePointer & table : tables->dragonTraining) {
      table = ReadTable(DragonTrainingFile(dragon++), InfoOf<DragonTrainingData>());
      if (!table) return false;
    }
    return true;
  });
}

Task<> GameData::LoadAllData(int dragonCount) {
  const std::vector<Task<bool>> loads = {
#define TABLE(Loader, Record, File) Loader(),
      DESIGN_TABLES(TABLE)
#undef TABLE
          LoadDragonTrainingDatas(dragonCount),
      Tasks::Run([tables = tables] {
        tables->manifest = TableManifest::Read();
        return true;
      })};
  return Tasks::WhenAll(loads);
}

std::optional<std::string> GameData::LoadTextFileSync(std::string_view path, std::string_view fileName) {
  return DataFiles::Read(FileName(path, fileName));
}

std::vector<std::string> GameData::Faults() const {
  std::vector<std::string> faults;
  // The manifest's count is a minimum: 90 rows where 100 were written are a fault, 110 are not.
  const auto check = [&](std::string_view file, const TablePointer& table) {
    if (!table)
      faults.push_back(fmt::format("{} is missing", file));
    else if (!table->Fault().empty())
      faults.push_back(fmt::format("{}, {}", file, table->Fault()));
    else if (const int rows = int(table->Rows().size()), written = tables->manifest.RowsOf(file); rows < written)
      faults.push_back(fmt::format("{} has {} of its {} rows", file, rows, written));
  };
  for (const DesignTable& design : DesignTable::All()) check(design.file, tables->byType[int(design.type)]);
  for (int dragon = 0; const TablePointer& table : tables->dragonTraining) check(DragonTrainingFile(dragon++), table);
  return faults;
}

const Table& GameData::Absent() {
  // It stands in for tables of other records too, as it has no rows whose type could matter.
  static const Table table(InfoOf<LocalizeData>(), "");
  return table;
}

TableView<DragonTrainingData> GameData::DragonTrainingDataDic(int dragon) const {
  const bool exists = dragon >= 0 && dragon < int(tables->dragonTraining.size());
  return TableView<DragonTrainingData>(exists ? Present(tables->dragonTraining[dragon]) : Absent());
}

const ItemTableData* GameData::GetItemTableData(Item itemType) const {
  const std::size_t place = PlaceOf(itemType);
  return place < tables->items.size() ? tables->items[place] : nullptr;
}

const LocalizeData* GameData::TextRow(int index) const {
  const auto* row = GetTableDataByID<LocalizeData>(index);
  if (!row) Log::Warning("There is no text {}", index);
  return row;
}

std::string_view GameData::LocalizedText(int index) const {
  const LocalizeData* row = TextRow(index);
  return row ? TextIn(deviceLanguage, *row) : std::string_view();
}

std::string_view GameData::GetEnText(int index) const {
  const LocalizeData* row = TextRow(index);
  return row ? row->EN : std::string_view();
}

}  // namespace kestrune
