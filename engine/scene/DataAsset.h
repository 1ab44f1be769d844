#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Class.h"
#include "engine/scene/Ref.h"

namespace kestrune {

// Shared data that authors fill: read once from "assets/<path>.json", whose one member is the class with its fields.
// Nobody changes it while the game runs. A field of type Ref<T> takes one by its path.
class DataAsset : public Authored {
 public:
  using Self = DataAsset;
  using Super = void;
  static const ClassInfo& StaticClass();
  const ClassInfo& GetClass() const override { return StaticClass(); }
  CONTENT_MEMBERS;

  const Life& GetLife() const { return life; }
  const std::string& Path() const { return path; }

  // Null and a log line when there is none or it cannot be read.
  static DataAsset* Load(std::string_view path);
  template <class T>
  static Ref<T> Load(std::string_view path) {
    return dynamic_cast<T*>(Load(path));
  }
  static std::vector<std::string> Check(std::string_view path);

 private:
  Life life;
  std::string path;
};

}  // namespace kestrune
