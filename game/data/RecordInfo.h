#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <memory_resource>
#include <new>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "game/data/Cell.h"
#include "game/data/TableData.h"

namespace kestrune {

struct Column {
  int number;
  std::string_view name;
  std::size_t offset;
  // Fills the field from its cell, or from its cell and those behind it.
  bool (*read)(const std::string_view* cell, void* field, std::pmr::memory_resource& memory);
};

// What reading a table needs to know about its row record.
struct RecordInfo {
  std::vector<Column> columns;
  // A line with fewer cells is bad.
  int neededCells = 0;
  // The first column is the key; without one, every row has the key 0.
  bool hasKey = false;
  bool skipsBlankLines = false, hasLineBreaks = false;
  TableData* (*make)(std::pmr::memory_resource& memory);
  // Completes the fields that no column fills; false when the row makes no sense.
  bool (*complete)(TableData* row);

  // Kept out of the header: inlined for each of the some thousand columns it would take half a minute to compile.
  void Add(const Column& column, int cells);
};

namespace detail {

template <class T>
struct CellsOf {
  static constexpr int Count = 1;
  static bool Read(const std::string_view* cell, void* field, std::pmr::memory_resource& memory) {
    T& value = *static_cast<T*>(field);
    if constexpr (requires { ReadCell(*cell, value, memory); })
      return ReadCell(*cell, value, memory);
    else
      return ReadCell(*cell, value);
  }
};

template <class T, std::size_t N>
struct CellsOf<std::array<T, N>> {
  static constexpr int Count = N;
  static bool Read(const std::string_view* cell, void* field, std::pmr::memory_resource&) {
    for (T& value : *static_cast<std::array<T, N>*>(field))
      if (!ReadCell(*cell++, value)) return false;
    return true;
  }
};

}  // namespace detail

template <class T>
const RecordInfo& InfoOf() {
  static_assert(std::is_trivially_destructible_v<T>, "rows are freed without a destructor");
  static const RecordInfo info = [] {
    constexpr int MaxColumns = 24;
    RecordInfo info;
    T sample;
    auto add = [&]<class Field>(int number, std::string_view name, Field& field) {
      using Cells = detail::CellsOf<Field>;
      info.Add(
          {number, name, std::size_t(reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(&sample)), &Cells::Read},
          Cells::Count);
      if (number == 0) info.hasKey = std::is_same_v<Field, int>;
    };
    [&]<int... Number>(std::integer_sequence<int, Number...>) {
      const auto visit = [&]<int N>(ColumnNumber<N> number) {
        if constexpr (requires { T::VisitColumn(number, sample, add); }) T::VisitColumn(number, sample, add);
      };
      (visit(ColumnNumber<Number>{}), ...);
    }(std::make_integer_sequence<int, MaxColumns>{});
    if constexpr (requires { T::NeededCells; }) info.neededCells = T::NeededCells;
    if constexpr (requires { T::SkipsBlankLines; }) info.skipsBlankLines = T::SkipsBlankLines;
    if constexpr (requires { T::HasLineBreaks; }) info.hasLineBreaks = T::HasLineBreaks;
    info.make = [](std::pmr::memory_resource& memory) -> TableData* {
      return new (memory.allocate(sizeof(T), alignof(T))) T;
    };
    info.complete = [](TableData* row) {
      if constexpr (requires(T& record) {
                      { record.Complete() } -> std::same_as<bool>;
                    })
        return static_cast<T*>(row)->Complete();
      else if constexpr (requires(T& record) { record.Complete(); })
        static_cast<T*>(row)->Complete();
      return true;
    };
    return info;
  }();
  return info;
}

}  // namespace kestrune
