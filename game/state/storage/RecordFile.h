#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace kestrune {

// A JSON object that the device keeps encrypted as NAME.dat, and once more as NAME.bak for the day when the first is
// damaged. Old versions of the game kept it in the clear, as NAME.txt.
class RecordFile {
 public:
  // Takes the record over, or throws a DocumentError and changes nothing.
  using Reader = std::function<void(const Json& record)>;

  explicit RecordFile(std::string_view name) : name(name) {}

  enum class Found { Record, Nothing, Damage };
  // A damaged file is set aside, so that no save overwrites it.
  Found Load(const Reader& read) const;
  // An empty text is refused. Files that hold the text already are left alone.
  bool Save(std::string_view text) const;
  // Also what was set aside last, or a later load would bring it back.
  void Delete() const;

 private:
  Files::Path PathOf(std::string_view ending) const;
  bool LoadContainer(const Files::Path& path, const Reader& read) const;
  Found LoadLegacy(const Reader& read) const;

  std::string name;
};

}  // namespace kestrune
