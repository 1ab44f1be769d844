/*
 * Moves values from parsed JSON into C++ members, and from one object to another, by walking
 * tables of FieldInfo. FillFields and CopyFields follow the class chain from the derived class to
 * its bases; ReadRecord and CopyRecord handle records, which have one flat table. Both readers
 * pass single fields to FillField, and after an error in one field they still read the rest.
 */
#include "engine/scene/FieldFiller.h"

#include <fmt/format.h>

#include <algorithm>

namespace kestrune {

namespace {

// Adds which field is being read to the errors.
class NamedReader : public ContentReader {
 public:
  // Readers nest, and each level puts its field in front: a bad size inside the record style of
  // Text gives "Text.style .size wants a number".
  NamedReader(ContentReader& outer, std::string_view owner, std::string_view field)
      : outer(outer), owner(owner), field(field) {}
  void Error(std::string text) override { outer.Error(fmt::format("{}.{} {}", owner, field, text)); }
  Object* FindObject(std::string_view path) override { return outer.FindObject(path); }
  std::vector<Object*> FindNumbered(std::string_view wanted) override { return outer.FindNumbered(wanted); }

 private:
  ContentReader& outer;
  std::string_view owner, field;
};

// Types without a Fill report success from FillByName, so a missing number or text keeps its value
// and is no error. An optional reference is still looked up by name; only the error is dropped.
void FillField(const FieldInfo& field, void* self, const Json* value, ContentReader& reader) {
  void* place = field.locate(self);
  if (value)
    field.type->Read(place, *value, reader);
  else if (!field.type->FillByName(place, field.name, reader) && !field.optional)
    reader.Error("is not filled");
}

bool HasField(const ClassInfo& own, std::string_view name) {
  for (const ClassInfo* info = &own; info; info = info->base)
    if (std::ranges::find(info->fields, name, &FieldInfo::name) != info->fields.end()) return true;
  return false;
}

}  // namespace

void FillFields(Authored& target, const Json& values, ContentReader& reader) {
  const ClassInfo& own = target.GetClass();
  // A plain value stands for the first field of the class.
  const Json* first = values.IsObject() ? values.Find("") : values.IsNull() ? nullptr : &values;
  for (const ClassInfo* info = &own; info; info = info->base) {
    void* self = info->fromAuthored(&target);
    for (const FieldInfo& field : info->fields) {
      const Json* value = values.Find(field.name);
      // The exchange empties first at the first field visited, so the plain value cannot move on
      // to another. With {"": 5, "speed": 2} that field gets 5, or 2 if it is speed itself.
      if (const Json* plain = std::exchange(first, nullptr); plain && !value) value = plain;
      NamedReader named(reader, own.name, field.name);
      FillField(field, self, value, named);
    }
  }
  // Inherited fields sit in the same JSON object, so a key is unknown only if the whole class
  // chain lacks it.
  for (const auto& [key, value] : values.Members())
    if (!key.empty() && !HasField(own, key)) reader.Error(std::string(own.name) + " has no field \"" + key + "\"");
}

// The class of the source alone decides which members are located in both objects, so the two must
// match.
void CopyFields(Authored& from, Authored& to, ContentCopier& copier) {
  for (const ClassInfo* info = &from.GetClass(); info; info = info->base) {
    void* source = info->fromAuthored(&from);
    void* target = info->fromAuthored(&to);
    for (const FieldInfo& field : info->fields) field.type->Copy(field.locate(target), field.locate(source), copier);
  }
}

void ReadRecord(const std::vector<FieldInfo>& fields, void* record, const Json& value, ContentReader& reader) {
  if (!value.IsObject()) return reader.Error("wants an object with members");
  for (const FieldInfo& field : fields) {
    NamedReader named(reader, "", field.name);
    FillField(field, record, value.Find(field.name), named);
  }
  for (const auto& [key, member] : value.Members())
    if (std::ranges::find(fields, key, &FieldInfo::name) == fields.end()) reader.Error("has no member \"" + key + "\"");
}

void CopyRecord(const std::vector<FieldInfo>& fields, void* to, const void* from, ContentCopier& copier) {
  for (const FieldInfo& field : fields)
    field.type->Copy(field.locate(to), field.locate(const_cast<void*>(from)), copier);
}

}  // namespace kestrune
