#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Json.h"
#include "engine/base/Vector.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Authored;
class Component;
class Object;
struct ClassInfo;

// Serves fields while they are read from a content file: finds the objects that texts name, and gathers the errors.
class ContentReader {
 public:
  virtual ~ContentReader() = default;
  virtual void Error(std::string text) = 0;
  // The object that a text names: "." for the component's own, else a descendant of it, else any in the template;
  // "A/B" names B below A. Null when there is none.
  virtual Object* FindObject(std::string_view path) = 0;
  // The objects called "<name>0", "<name>1" and so on.
  virtual std::vector<Object*> FindNumbered(std::string_view name) = 0;
};

// Leads from the parts of a template to their copies.
class ContentCopier {
 public:
  virtual ~ContentCopier() = default;
  virtual Object* CopyOf(Object* original) = 0;
  virtual Component* CopyOf(Component* original) = 0;
};

// How values of one C++ type are read from content and copied from a template into what is made of it.
class FieldType {
 public:
  virtual ~FieldType() = default;
  virtual void Read(void* field, const Json& value, ContentReader& reader) const = 0;
  // Called when the file says nothing: a reference finds the descendant of its own name. False when nothing was found.
  virtual bool FillByName(void* field, std::string_view name, ContentReader& reader) const = 0;
  virtual void Copy(void* to, const void* from, ContentCopier& copier) const = 0;
};

// Specialised for every type that a field may have. `Fill` is only needed where a name alone can fill the field.
template <class T>
struct ContentType;

template <class T>
const FieldType& FieldTypeOf() {
  class Type : public FieldType {
    void Read(void* field, const Json& value, ContentReader& reader) const override {
      ContentType<T>::Read(*static_cast<T*>(field), value, reader);
    }
    bool FillByName(void* field, std::string_view name, ContentReader& reader) const override {
      if constexpr (requires(T& to) { ContentType<T>::Fill(to, name, reader); })
        return ContentType<T>::Fill(*static_cast<T*>(field), name, reader);
      else
        return true;
    }
    void Copy(void* to, const void* from, ContentCopier& copier) const override {
      ContentType<T>::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), copier);
    }
  };
  static const Type type;
  return type;
}

// A value that is simply assigned.
template <class T>
struct PlainContent {
  static void Copy(T& to, const T& from, ContentCopier&) { to = from; }
};

template <class T>
  requires std::is_arithmetic_v<T>
struct ContentType<T> : PlainContent<T> {
  static void Read(T& field, const Json& value, ContentReader& reader) {
    if constexpr (std::is_same_v<T, bool>) {
      if (!value.IsBool()) return reader.Error("wants true or false");
      field = value.AsBool();
    } else {
      const auto number = value.ToNumber<T>();
      if (!number) return reader.Error("wants a number");
      field = *number;
    }
  }
};

template <NamedEnum T>
struct ContentType<T> : PlainContent<T> {
  static void Read(T& field, const Json& value, ContentReader& reader) {
    if (const auto named = ParseEnum<T>(value.AsText()))
      field = *named;
    else
      reader.Error("does not know \"" + value.AsText() + "\"");
  }
};

template <>
struct ContentType<std::string> : PlainContent<std::string> {
  static void Read(std::string& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Vec2> : PlainContent<Vec2> {
  static void Read(Vec2& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Vec3> : PlainContent<Vec3> {
  static void Read(Vec3& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Color> : PlainContent<Color> {
  static void Read(Color& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Json> : PlainContent<Json> {
  static void Read(Json& field, const Json& value, ContentReader&) { field = value; }
};

template <class T>
struct ContentType<std::vector<T>> {
  static void Read(std::vector<T>& field, const Json& value, ContentReader& reader) {
    if (!value.IsList()) return reader.Error("wants a list");
    field.clear();
    for (const Json& item : value.Items()) {
      T read{};
      ContentType<T>::Read(read, item, reader);
      field.push_back(std::move(read));
    }
  }
  static bool Fill(std::vector<T>& field, std::string_view name, ContentReader& reader) {
    if constexpr (requires(T& to, Object* object) { ContentType<T>::Bind(to, object); }) {
      for (Object* object : reader.FindNumbered(name)) {
        T item{};
        if (!ContentType<T>::Bind(item, object)) return false;
        field.push_back(std::move(item));
      }
      return !field.empty();
    } else {
      return true;
    }
  }
  static void Copy(std::vector<T>& to, const std::vector<T>& from, ContentCopier& copier) {
    to.resize(from.size());
    for (std::size_t i = 0; i < from.size(); ++i) {
      if constexpr (std::is_same_v<T, bool>)
        to[i] = from[i];
      else
        ContentType<T>::Copy(to[i], from[i], copier);
    }
  }
};

// References are looked up by class name, so the class itself may be unknown here. A reference leads to an object or a
// component in the same template, or to a resource that a loader knows by name: templates, sprites, data assets.
struct ReferenceContent {
  struct Found {
    void* target = nullptr;
    const Life* life = nullptr;
  };
  using Loader = Found (*)(std::string_view name);
  enum class Kind { Scene, Resource };

  static Kind KindOf(std::string_view className);
  static Found Load(std::string_view name, std::string_view className);
  static Found Bind(Object* object, std::string_view className);
  static Found Copy(void* original, std::string_view className, ContentCopier& copier);
};

// A static one of these says how fields of type Ref<className> get their resource.
struct ReferenceLoader {
  ReferenceLoader(std::string_view className, ReferenceContent::Loader loader);
};

// The name of a type without its namespace; the type itself may be incomplete.
template <class T>
consteval std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;
  text = text.substr(text.find("T = ") + 4);
  text.remove_suffix(1);
  for (const std::string_view scope : {"kestrune::", "(anonymous namespace)::"})
    if (text.starts_with(scope)) text.remove_prefix(scope.size());
  return text;
}

template <class T>
struct ContentType<Ref<T>> {
  static bool Bind(Ref<T>& field, Object* object) { return Take(field, ReferenceContent::Bind(object, TypeName<T>())); }
  static void Read(Ref<T>& field, const Json& value, ContentReader& reader) {
    if (value.IsNull()) return;
    const bool isResource = Kind() == ReferenceContent::Kind::Resource;
    Object* object = isResource ? nullptr : reader.FindObject(value.AsText());
    if (isResource ? !Take(field, ReferenceContent::Load(value.AsText(), TypeName<T>()))
                   : !object || !Bind(field, object))
      reader.Error("finds no " + std::string(TypeName<T>()) + " \"" + value.AsText() + "\"");
  }
  static bool Fill(Ref<T>& field, std::string_view name, ContentReader& reader) {
    Object* object = Kind() == ReferenceContent::Kind::Scene ? reader.FindObject(name) : nullptr;
    return object && Bind(field, object);
  }
  static void Copy(Ref<T>& to, const Ref<T>& from, ContentCopier& copier) {
    to = nullptr;
    T* original = from.Get();
    if (!original) return;
    if (Kind() == ReferenceContent::Kind::Resource)
      to = from;
    else
      Take(to, ReferenceContent::Copy((void*)original, TypeName<T>(), copier));
  }

 private:
  static ReferenceContent::Kind Kind() {
    static const ReferenceContent::Kind kind = ReferenceContent::KindOf(TypeName<T>());
    return kind;
  }
  static bool Take(Ref<T>& field, ReferenceContent::Found found) {
    if (found.target) field = Ref<T>((T*)found.target, *found.life);
    return found.target != nullptr;
  }
};

// Reads the members of a RECORD.
void ReadRecord(const std::vector<struct FieldInfo>& fields, void* record, const Json& value, ContentReader& reader);
void CopyRecord(const std::vector<struct FieldInfo>& fields, void* to, const void* from, ContentCopier& copier);
template <class T>
const std::vector<struct FieldInfo>& RecordFields();

template <class T>
  requires(requires { T::ContentLine; } && !std::is_polymorphic_v<T>)
struct ContentType<T> {
  static void Read(T& field, const Json& value, ContentReader& reader) {
    ReadRecord(RecordFields<T>(), &field, value, reader);
  }
  static void Copy(T& to, const T& from, ContentCopier& copier) { CopyRecord(RecordFields<T>(), &to, &from, copier); }
};

}  // namespace kestrune
