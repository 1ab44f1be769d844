#include "engine/scene/Template.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/FieldFiller.h"
#include "engine/scene/TemplateSource.h"

namespace kestrune {

namespace {

// Members of a node that place an interface widget: they belong to its rectangle.
constexpr std::pair<std::string_view, std::string_view> RectMembers[] = {
    {"anchor", "Anchor"}, {"pivot", "Pivot"}, {"size", "Size"}, {"at", "At"}};

bool HasRect(const Json& node) {
  return node.Find("size") || node.Find("anchor") || node.Find("Rect");
}

}  // namespace

// Builds the original objects of a template, which are never part of the world.
class TemplateBuilder : public ContentReader {
 public:
  explicit TemplateBuilder(std::vector<std::string>& errors) : errors(errors) {}

  std::unique_ptr<Object> Build(const Json& node) {
    std::unique_ptr<Object> root(BuildObject(node, nullptr));
    top = root.get();
    for (const auto& [component, values, isRect] : components) {
      current = component;
      FillFields(*component, isRect ? GatherRect(*values) : *values, *this);
    }
    return root;
  }
  int ObjectCount() const { return count; }

  void Error(std::string text) override {
    errors.push_back((current ? current->object->Path() + ": " : "") + std::move(text));
  }

  Object* FindObject(std::string_view path) override {
    Object* const own = current->object;
    if (path == "." || path == own->Name) return own;
    // Below the object itself, then in ever wider circles.
    for (const Object* around = own; around && around != top; around = around->parent)
      if (Object* below = FindBelow(*around, path)) return below;
    return path == top->Name ? top : FindBelow(*top, path);
  }

  std::vector<Object*> FindNumbered(std::string_view name) override {
    std::vector<Object*> found;
    while (Object* next = FindObject(std::string(name) + std::to_string(found.size()))) found.push_back(next);
    return found;
  }

 private:
  // The nearest one of that name. Of two that are equally near, nobody can tell which is meant.
  Object* FindBelow(const Object& from, std::string_view path) {
    Object* const found = from.Find(path).Get();
    if (!found || path.find('/') != path.npos) return found;
    int depth = 0;
    for (const Object* at = found; at != &from; at = at->parent) ++depth;
    if (CountNamed(from, path, depth) > 1) Error("\"" + std::string(path) + "\" is the name of several objects");
    return found;
  }

  static int CountNamed(const Object& object, std::string_view name, int depth) {
    if (depth == 0) return object.Name == name;
    int named = 0;
    for (const Object* child : object.children) named += CountNamed(*child, name, depth - 1);
    return named;
  }

  Object* BuildObject(const Json& node, Object* parent) {
    Object* object = new Object;
    object->templateNumber = count++;
    object->Name = node["name"].AsText();
    object->parent = parent;
    if (parent) parent->children.push_back(object);

    const bool hasRect = HasRect(node);
    for (const auto& [key, value] : node.Members()) {
      const auto place = std::ranges::find(RectMembers, key, &std::pair<std::string_view, std::string_view>::first);
      const bool belongsToRect = hasRect && place != std::end(RectMembers);
      if (!belongsToRect && !key.empty() && !std::isupper(key[0])) SetMember(*object, key, value);
    }
    if (hasRect) AddComponent(*object, "Rect", node);
    for (const auto& [key, value] : node.Members())
      if (!key.empty() && std::isupper(key[0]) && key != "Rect") AddComponent(*object, key, value);
    for (const Json& child : node["children"].Items()) BuildObject(child, object);
    return object;
  }

  const Json& GatherRect(const Json& node) {
    rect = node["Rect"];
    for (const auto& [member, field] : RectMembers)
      if (const Json* value = node.Find(member)) rect.Set(field, *value);
    return rect;
  }

  void SetMember(Object& object, std::string_view key, const Json& value) {
    if (key == "name" || key == "children" || key == "slot") return;
    if (key == "shown") {
      object.ownShown = value.AsBool(true);
    } else if (key == "at") {
      ContentType<Vec3>::Read(object.localPosition, value, *this);
    } else if (key == "turn") {
      object.localTurn = value.AsNumber<float>();
    } else if (key == "scale") {
      if (value.IsNumber())
        object.localScale = Vec3{1, 1, 1} * value.AsNumber<float>();
      else
        ContentType<Vec3>::Read(object.localScale, value, *this);
    } else {
      errors.push_back(object.Path() + ": unknown member \"" + std::string(key) + "\"");
    }
  }

  void AddComponent(Object& object, std::string_view name, const Json& values) {
    const ClassInfo* info = ClassInfo::Find(name);
    if (!info || !info->make || !info->Is(Component::StaticClass())) {
      errors.push_back(object.Path() + ": there is no component class " + std::string(name));
      return;
    }
    components.push_back({object.Add(*info), &values, name == "Rect"});
  }

  std::vector<std::string>& errors;
  // A rectangle's values are its whole node.
  struct Added {
    Component* component;
    const Json* values;
    bool isRect;
  };
  std::vector<Added> components;
  Json rect;
  Component* current = nullptr;
  Object* top = nullptr;
  int count = 0;
};

// Makes copies of the original objects and leads references to them.
class TemplateCopier : public ContentCopier {
 public:
  explicit TemplateCopier(int objectCount) : copies(objectCount) {}

  Object* Copy(const Object& original) {
    Object* copy = CopyTree(original, nullptr);
    for (const auto& [from, to] : components) CopyFields(*from, *to, *this);
    return copy;
  }

  Object* CopyOf(Object* original) override { return copies[original->templateNumber]; }
  Component* CopyOf(Component* original) override {
    const auto& siblings = original->object->components;
    const auto place = std::ranges::find(siblings, original, &std::unique_ptr<Component>::get) - siblings.begin();
    return CopyOf(original->object)->components[place].get();
  }

 private:
  Object* CopyTree(const Object& original, Object* parent) {
    Object* copy = copies[original.templateNumber] = new Object;
    copy->Name = original.Name;
    copy->ownShown = original.ownShown;
    copy->localPosition = original.localPosition;
    copy->localTurn = original.localTurn;
    copy->localScale = original.localScale;
    copy->parent = parent;
    if (parent) parent->children.push_back(copy);
    copy->components.reserve(original.components.size());
    for (const auto& component : original.components)
      components.emplace_back(component.get(), copy->Add(component->GetClass()));
    copy->children.reserve(original.children.size());
    for (const Object* child : original.children) CopyTree(*child, copy);
    return copy;
  }

  std::vector<Object*> copies;
  std::vector<std::pair<Component*, Component*>> components;
};

Ref<Template> Template::Find(std::string_view path) {
  // Never freed: pools and fields keep them for the whole run.
  static auto& templates = *new std::map<std::string, Template*, std::less<>>;
  if (const auto known = templates.find(path); known != templates.end()) return known->second;
  if (!ContentFiles::Exists("templates/" + std::string(path) + ".json")) {
    Log::Error("there is no template {}", path);
    return {};
  }
  return templates[std::string(path)] = new Template(std::string(path));
}

std::vector<std::string> Template::Check(std::string_view path) {
  std::vector<std::string> errors;
  const Json source = TemplateSource(errors).Load(path);
  if (errors.empty()) TemplateBuilder(errors).Build(source);
  for (std::string& error : errors) error = std::string(path) + ": " + error;
  return errors;
}

Template::Loading Template::Load(std::string path) {
  Loading loading;
  loading.path = path;
  loading.source = Tasks::Run([path = std::move(path)] {
    Loading::Source source;
    source.json = TemplateSource(source.errors).Load(path);
    return source;
  });
  return loading;
}

Ref<Template> Template::Loading::FindReadable() {
  const Ref<Template> found = Find(path);
  if (!found || !source.Result().json.IsNull()) return found;
  for (const std::string& error : source.Result().errors) Log::Error("{}", error);
  return {};
}

Ref<Template> Template::Loading::Result() {
  const Ref<Template> found = FindReadable();
  if (found && !found->original) found->Build(source.Result().json, source.Result().errors);
  return found;
}

Ref<Object> Template::Loading::Make(Object* parent) {
  const Ref<Template> found = FindReadable();
  if (!found) return {};
  if (found->original || std::exchange(found->wasMadeDirectly, true)) return Result()->Make(parent);
  found->Build(source.Result().json, source.Result().errors);
  return Enter(found->original.release(), parent);
}

void Template::ReadAhead() {
  if (std::exchange(isReadAhead, true)) return;
  const auto readOthers = [this] {
    const auto visit = [](const auto& self, const Object& object) -> void {
      for (const auto& component : object.components) ReadAheadFor(*component);
      for (const Object* child : object.children) self(self, *child);
    };
    if (original) visit(visit, *original);
  };
  if (original) return readOthers();
  const auto loading = std::make_shared<Loading>(Load(path));
  loading->source.Then([loading, readOthers] {
    loading->Result();
    readOthers();
  });
}

void Template::ReadAheadFor(Authored& maker) {
  const FieldType* const wanted = &FieldTypeOf<Ref<Template>>();
  for (const ClassInfo* info = &maker.GetClass(); info; info = info->base)
    for (const FieldInfo& field : info->fields)
      if (field.type == wanted)
        if (const auto& made = *static_cast<Ref<Template>*>(field.locate(info->fromAuthored(&maker))))
          made->ReadAhead();
}

const Object& Template::Original() {
  if (!original) {
    std::vector<std::string> errors;
    const Json source = TemplateSource(errors).Load(path);
    Build(source, std::move(errors));
  }
  return *original;
}

void Template::Build(const Json& source, std::vector<std::string> errors) {
  TemplateBuilder builder(errors);
  original = builder.Build(source);
  objectCount = builder.ObjectCount();
  if (original->Name.empty()) original->Name = path.substr(path.rfind('/') + 1);
  for (const std::string& error : errors) Log::Error("template {}: {}", path, error);
}

Ref<Object> Template::Make(Object* parent) {
  const Object& from = Original();
  return Enter(TemplateCopier(objectCount).Copy(from), parent);
}

Ref<Object> Template::Enter(Object* made, Object* parent) {
  made->SetParent(parent);
  made->EnterWorld();
  made->RefreshShown();
  return made;
}

}  // namespace kestrune
