#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Tasks.h"
#include "engine/scene/Component.h"

namespace kestrune {

// What objects are made from: read once from "templates/<path>.json", copied at each making. A template is the same
// thing for the whole run, so that pools can use it as a key. engine/README.md tells how the files are written.
class Template {
 public:
  // Null and a log line when there is no such file.
  static Ref<Template> Find(std::string_view path);
  // Reads the file in the background, so that frames go on. Ends with null when the file is missing or no JSON.
  class Loading {
   public:
    bool IsDone() const { return source.IsDone(); }
    Ref<Template> Result();
    // For what is mostly made only once, such as a window: the first object is built directly, and no original is kept.
    Ref<Object> Make(Object* parent);

   private:
    friend class Template;
    // Null and a log line when the file could not be read.
    Ref<Template> FindReadable();

    struct Source {
      Json json;
      std::vector<std::string> errors;
    };
    std::string path;
    Task<Source> source;
  };
  static Loading Load(std::string path);
  // Reads the file in the background, so that the original is ready when the first object is made. Templates in the
  // fields of its components are read ahead too; ReadAheadFor does that for one component or asset.
  void ReadAhead();
  static void ReadAheadFor(Authored& maker);
  // Everything that is wrong with one template, a line each.
  static std::vector<std::string> Check(std::string_view path);

  const std::string& Path() const { return path; }
  const Life& GetLife() const { return life; }

  // Makes the object below a parent, placed as the template says. Its hooks have run when this returns.
  Ref<Object> Make(Object* parent = nullptr);
  // The same, giving a component of the made object.
  template <class T>
  Ref<T> Make(Object* parent = nullptr) {
    return Make(parent)->Get<T>();
  }

 private:
  explicit Template(std::string path) : path(std::move(path)) {}
  ~Template() = default;
  const Object& Original();
  void Build(const Json& source, std::vector<std::string> errors);

  static Ref<Object> Enter(Object* made, Object* parent);

  Life life;
  std::string path;
  std::unique_ptr<Object> original;
  int objectCount = 0;
  bool wasMadeDirectly = false, isReadAhead = false;
};

}  // namespace kestrune
