#pragma once

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "engine/scene/Held.h"

// What is done to whole lists and maps of records.

namespace kestrune {

template <class Record>
Record& RecordIn(Record& record) {
  return record;
}
template <class Record>
Record& RecordIn(Held<Record>& record) {
  return *record;
}
template <class Record>
Record& RecordIn(std::pair<const int, Record>& entry) {
  return entry.second;
}

void InitEach(auto& records, const auto&... tables) {
  for (auto& entry : records) RecordIn(entry).InitInfo(tables...);
}
// Brings the stored members up to date, to be written.
auto& SaveEach(auto& records) {
  for (auto& entry : records) RecordIn(entry).SaveInfo();
  return records;
}

// Never shortens.
template <class T>
void FillUp(std::vector<T>& list, int size) {
  if (int(list.size()) < size) list.resize(size);
}

// Leaves one record for each of `count` ids from `first` on, in their order, making those that are missing. Gives
// the records with higher ids.
template <class Record>
std::vector<Record> ArrangeByID(std::vector<Record>& records, int first, int count) {
  std::map<int, Record> byID;
  for (Record& record : records) byID.try_emplace(record.ID, std::move(record));
  for (int id = first; id < first + count; ++id) byID[id].ID = id;
  records.clear();
  std::vector<Record> beyond;
  for (auto& [id, record] : byID)
    if (id >= first) (id < first + count ? records : beyond).push_back(std::move(record));
  return beyond;
}

}  // namespace kestrune
