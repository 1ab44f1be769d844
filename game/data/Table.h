#pragma once

#include <cstdint>
#include <memory_resource>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/TableData.h"

namespace kestrune {

struct RecordInfo;

// The rows of one table. A bad line ends the table: what stood above it stays.
class Table {
 public:
  // ';' separates the cells of a line, the first line is a header.
  Table(const RecordInfo& record, std::string text);
  Table(const Table&) = delete;
  Table& operator=(const Table&) = delete;

  // Null for an unknown key.
  const TableData* Find(int key) const { return slots[PlaceOf(key)].row; }
  // In the order of their lines.
  const std::vector<const TableData*>& Rows() const { return rows; }
  // Says what is wrong with the line that ended the table; empty for a sound one.
  const std::string& Fault() const { return fault; }

 private:
  struct Slot {
    int key = 0;
    const TableData* row = nullptr;
  };

  // The place of the key in `slots`, or the free one where it would stand.
  std::uint32_t PlaceOf(int key) const {
    std::uint32_t place = std::uint32_t(key) * 0x9E3779B9u >> shift;
    while (slots[place].row && slots[place].key != key) place = (place + 1) & (slots.size() - 1);
    return place;
  }
  // Gives what is wrong with the line, or nothing.
  std::string ReadRow(const RecordInfo& record, const std::vector<std::string_view>& cells);
  bool Add(Slot entry);

  std::string text;
  std::string fault;
  std::pmr::monotonic_buffer_resource memory;
  std::vector<const TableData*> rows;
  // Always half empty, a power of two in number.
  std::vector<Slot> slots;
  int shift;
};

}  // namespace kestrune
