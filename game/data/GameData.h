#pragma once

#include <algorithm>
#include <array>
#include <iterator>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Tasks.h"
#include "game/data/DesignTables.h"
#include "game/data/Item.h"
#include "game/data/TableManifest.h"
#include "game/data/TableType.h"
#include "game/data/TableView.h"

namespace kestrune {

struct DragonTrainingData;
struct ItemTableData;
struct LocalizeData;

// The design tables and texts of the game: filled once, then only read. A new set is filled before it takes the place
// of an old one, which stays alive for those who still hold its rows.
class GameData {
 public:
  // The texts follow this setting whenever it changes.
  explicit GameData(const int& deviceLanguage);

  // Starts all loaders; their files are read side by side.
  Task<> LoadAllData(int dragonCount);

  // Each fills one table and gives false when its file is missing, empty or damaged.
#define TABLE(Loader, Record, File) Task<bool> Loader();
  DESIGN_TABLES(TABLE)
#undef TABLE
  // One file for each dragon; the first missing one ends the reading.
  Task<bool> LoadDragonTrainingDatas(int dragonCount);

  // The tables that are absent or were cut short. The player's state is capped by their rows, so the game must not go
  // on with any of these.
  std::vector<std::string> Faults() const;

  // The text of a table that its reader takes apart itself. The folder may be empty.
  static std::optional<std::string> LoadTextFileSync(std::string_view path, std::string_view fileName);

  // Null for an unknown key.
  template <class T>
  const T* GetTableDataByID(int ID) const {
    return TableDataDic<T>().Find(ID);
  }
  // For the records that several tables share, such as PassData.
  template <class T>
  const T* GetTableDataByID(TableType type, int ID) const {
    return TableDataDic<T>(type).Find(ID);
  }

  // An absent table reads as one without rows.
  template <class T>
  TableView<T> TableDataDic() const {
    return TableView<T>(Present(tables->byType[int(T::Table)]));
  }
  template <class T>
  TableView<T> TableDataDic(TableType type) const {
    const bool fits = std::ranges::find(T::Tables, type) != std::end(T::Tables);
    return TableView<T>(fits ? Present(tables->byType[int(type)]) : Absent());
  }
  TableView<DragonTrainingData> DragonTrainingDataDic(int dragon) const;

  // The first row of that type, or null.
  const ItemTableData* GetItemTableData(Item itemType) const;

  // In the player's language; empty for an unknown id.
  std::string_view LocalizedText(int index) const;
  std::string_view GetEnText(int index) const;

 private:
  using TablePointer = std::unique_ptr<const Table>;
  struct Tables {
    std::array<TablePointer, int(TableType::BossSkill) + 1> byType;
    std::vector<TablePointer> dragonTraining;
    // The first row of each item type, counted from Gold.
    std::array<const ItemTableData*, int(LastItem) - int(Item::Gold) + 1> items{};
    TableManifest manifest;
  };

  Task<bool> Load(std::string_view file);
  static const Table& Absent();
  static const Table& Present(const TablePointer& table) { return table ? *table : Absent(); }
  const LocalizeData* TextRow(int index) const;

  const int& deviceLanguage;
  // Shared with the loaders, which may run on when the game ends early.
  std::shared_ptr<Tables> tables = std::make_shared<Tables>();
};

}  // namespace kestrune
