/*
 * Reads texts, vectors and colours from JSON, and resolves references by class name for the
 * templates in the header. KindOf decides whether a name means a resource or something in the
 * scene; Load then serves resources, while Bind and Copy serve the scene. Each gives the target
 * along with the Life that the reference depends on.
 */
#include "engine/scene/FieldType.h"

#include <map>

#include "engine/scene/Component.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"

namespace kestrune {

namespace {

// Numbers before a bad item are already written when this fails, so callers read into a local
// array and leave the field as it was.
bool ReadNumbers(const Json& value, float* numbers, std::size_t least, std::size_t most) {
  const auto& items = value.Items();
  if (items.size() < least || items.size() > most) return false;
  for (std::size_t i = 0; i < items.size(); ++i) {
    const auto number = items[i].ToNumber<float>();
    if (!number) return false;
    numbers[i] = *number;
  }
  return true;
}

// Built on first use, because static ReferenceLoaders in other source files may register before
// the statics here are set up. The keys are views, so class names must be lasting texts such as
// literals.
auto& Loaders() {
  static std::map<std::string_view, ReferenceContent::Loader> loaders;
  return loaders;
}

const ReferenceLoader templateLoader("Template", [](std::string_view path) -> ReferenceContent::Found {
  const Ref<Template> found = Template::Find(path);
  return found ? ReferenceContent::Found{found.Get(), &found->GetLife()} : ReferenceContent::Found{};
});

}  // namespace

void ContentType<std::string>::Read(std::string& field, const Json& value, ContentReader& reader) {
  if (!value.IsText()) return reader.Error("wants a text");
  field = value.AsText();
}

void ContentType<Vec2>::Read(Vec2& field, const Json& value, ContentReader& reader) {
  float numbers[2]{};
  if (!ReadNumbers(value, numbers, 2, 2)) return reader.Error("wants two numbers");
  field = {numbers[0], numbers[1]};
}

void ContentType<Vec3>::Read(Vec3& field, const Json& value, ContentReader& reader) {
  // The third number stays 0 when left out: [4, 7] gives (4, 7, 0).
  float numbers[3]{};
  if (!ReadNumbers(value, numbers, 2, 3)) return reader.Error("wants two or three numbers");
  field = {numbers[0], numbers[1], numbers[2]};
}

void ContentType<Color>::Read(Color& field, const Json& value, ContentReader& reader) {
  if (const auto color = Color::Parse(value.AsText()))
    field = *color;
  else
    reader.Error("wants a colour such as \"#FFCC00\"");
}

ReferenceLoader::ReferenceLoader(std::string_view className, ReferenceContent::Loader loader) {
  Loaders()[className] = loader;
}

// An unknown class counts as Scene. Ref fields keep the answer per type, so a loader must be
// registered before the first field of its type is read.
ReferenceContent::Kind ReferenceContent::KindOf(std::string_view className) {
  if (Loaders().contains(className)) return Kind::Resource;
  const ClassInfo* info = ClassInfo::Find(className);
  return info && info->Is(DataAsset::StaticClass()) ? Kind::Resource : Kind::Scene;
}

ReferenceContent::Found ReferenceContent::Load(std::string_view name, std::string_view className) {
  if (const auto loader = Loaders().find(className); loader != Loaders().end()) return loader->second(name);
  // Without a loader, KindOf chose Resource because the class is a known data asset class, so Find
  // succeeds below. An asset that does not fit the class gives no target.
  DataAsset* asset = DataAsset::Load(name);
  void* target = asset ? ClassInfo::Find(className)->fromAuthored(asset) : nullptr;
  return target ? Found{target, &asset->GetLife()} : Found{};
}

ReferenceContent::Found ReferenceContent::Bind(Object* object, std::string_view className) {
  if (className == "Object") return {object, &object->GetLife()};
  const ClassInfo* info = ClassInfo::Find(className);
  if (!info) return {};
  // The first component that fits the class wins.
  for (const auto& component : object->Components())
    if (void* target = info->fromAuthored(component.get())) return {target, &component->GetLife()};
  return {};
}

ReferenceContent::Found ReferenceContent::Copy(void* original, std::string_view className, ContentCopier& copier) {
  if (className == "Object") {
    Object* copy = copier.CopyOf(static_cast<Object*>(original));
    return {copy, &copy->GetLife()};
  }
  const ClassInfo* info = ClassInfo::Find(className);
  // The untyped pointer leads to the named class, so toAuthored must recover the base pointer
  // before the cast to Component. The Life is that of the copy, so the reference ends with the
  // copy and not with the template.
  Component* copy = copier.CopyOf(static_cast<Component*>(info->toAuthored(original)));
  return {info->fromAuthored(copy), &copy->GetLife()};
}

}  // namespace kestrune
