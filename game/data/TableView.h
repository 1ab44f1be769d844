#pragma once

#include <cstddef>

#include "game/data/Table.h"

namespace kestrune {

// A table whose rows are records of one type. Walking it follows the order of the file.
template <class T>
class TableView {
 public:
  class Iterator {
   public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const TableData* const* place) : place(place) {}
    const T& operator*() const { return static_cast<const T&>(**place); }
    const T* operator->() const { return &**this; }
    Iterator& operator++() {
      ++place;
      return *this;
    }
    Iterator operator++(int) { return Iterator(place++); }
    bool operator==(const Iterator&) const = default;

   private:
    const TableData* const* place = nullptr;
  };

  explicit TableView(const Table& table) : table(&table) {}

  // Null for an unknown key.
  const T* Find(int key) const { return static_cast<const T*>(table->Find(key)); }
  Iterator begin() const { return Iterator(table->Rows().data()); }
  Iterator end() const { return Iterator(table->Rows().data() + size()); }
  int size() const { return int(table->Rows().size()); }
  bool empty() const { return size() == 0; }

 private:
  const Table* table;
};

}  // namespace kestrune
