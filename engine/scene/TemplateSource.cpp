#include "engine/scene/TemplateSource.h"

#include <algorithm>
#include <cctype>

#include "engine/scene/ContentFiles.h"

namespace kestrune {

namespace {

// The node below `node` that a path of names leads to.
Json* FindNode(Json& node, std::string_view path) {
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  Json* children = node.Find("children");
  if (!children) return nullptr;
  for (Json& child : children->Items())
    if (child["name"].AsText() == name)
      return slash == std::string_view::npos ? &child : FindNode(child, path.substr(slash + 1));
  for (Json& child : children->Items())
    if (Json* found = FindNode(child, path)) return found;
  return nullptr;
}

Json* FindSlot(Json& node) {
  if (node["slot"].AsBool()) return &node;
  if (Json* children = node.Find("children"))
    for (Json& child : children->Items())
      if (Json* slot = FindSlot(child)) return slot;
  return nullptr;
}

}  // namespace

Json TemplateSource::Load(std::string_view path) {
  const std::string file = "templates/" + std::string(path) + ".json";
  const auto text = ContentFiles::Read(file);
  if (!text) {
    errors.push_back("there is no " + file);
    return {};
  }
  std::string problem;
  auto json = Json::Parse(*text, &problem);
  if (!json) {
    errors.push_back(file + " is not JSON: " + problem);
    return {};
  }
  const Json defaults = (*json)["defaults"];
  json->Remove("defaults");
  return Expand(std::move(*json), defaults.Members());
}

Json TemplateSource::Expand(Json node, const Parameters& parameters) {
  if (!parameters.empty()) Substitute(node, parameters);
  const std::string block = node["use"].AsText();
  if (block.empty()) {
    ExpandChildren(node, parameters);
    return node;
  }
  if (std::ranges::find(open, block) != open.end()) {
    errors.push_back("block " + block + " uses itself");
    return node;
  }
  open.push_back(block);
  const std::string file = "templates/" + block + ".json";
  std::string problem;
  const std::shared_ptr<const Json> written = ContentFiles::ReadShared(file, problem);
  if (!written) {
    errors.push_back("block " + file + ": " + problem);
    open.pop_back();
    return node;
  }
  Json with = (*written)["defaults"], json = Json::MakeObject();
  // With room for the members that the node using the block adds.
  json.Members().reserve(written->Members().size() + node.Members().size());
  for (const Json::Member& member : written->Members())
    if (member.first != "defaults") json.Members().push_back(member);
  for (const auto& [key, value] : node["with"].Members()) {
    if (!with.Find(key)) errors.push_back("block " + block + " has no parameter \"" + key + "\"");
    with.Set(key, value);
  }
  Json made = Expand(std::move(json), with.Members());
  open.pop_back();
  node.Remove("use");
  node.Remove("with");
  ExpandChildren(node, parameters);
  if (Json* patches = node.Find("set"))
    for (auto& [path, patch] : patches->Members()) ExpandChildren(patch, parameters);
  Merge(made, std::move(node));
  return made;
}

void TemplateSource::ExpandChildren(Json& node, const Parameters& parameters) {
  Json* children = node.Find("children");
  if (!children) return;
  std::vector<Json> expanded;
  expanded.reserve(children->Items().size());
  for (Json& child : children->Items()) {
    const Json repeat = child["repeat"];
    if (repeat.IsNull()) {
      expanded.push_back(Expand(std::move(child), parameters));
      continue;
    }
    child.Remove("repeat");
    const int count = repeat.IsList() ? int(repeat.Items().size()) : repeat.AsNumber<int>();
    for (int i = 0; i < count; ++i) {
      Parameters own = parameters;
      own.emplace_back("i", i);
      if (repeat.IsList()) {
        const Json& item = repeat.Items()[i];
        own.emplace_back("item", item);
        own.insert(own.end(), item.Members().begin(), item.Members().end());
      }
      Json copy = Expand(child, own);
      if (copy["name"].AsText() == child["name"].AsText()) copy.Set("name", child["name"].AsText() + std::to_string(i));
      expanded.push_back(std::move(copy));
    }
  }
  children->Items() = std::move(expanded);
}

// "$name" becomes the parameter itself, "${name}" inside a text its wording. Later parameters win.
void TemplateSource::Substitute(Json& value, const Parameters& parameters) {
  for (Json& item : value.Items()) Substitute(item, parameters);
  for (auto& [key, member] : value.Members()) Substitute(member, parameters);
  if (!value.IsText() || value.AsText().find('$') == std::string::npos) return;
  std::string text = value.AsText();
  for (auto parameter = parameters.rbegin(); parameter != parameters.rend(); ++parameter) {
    const auto& [name, replacement] = *parameter;
    if (text == "$" + name) return void(value = replacement);
    const std::string mark = "${" + name + "}";
    if (text.find(mark) == std::string::npos) continue;
    const std::string words = replacement.IsText() ? replacement.AsText() : replacement.Write();
    for (std::size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at + words.size()))
      text.replace(at, mark.size(), words);
  }
  value = std::move(text);
}

void TemplateSource::Merge(Json& node, Json over) {
  for (auto& [key, value] : over.Members()) {
    if (key == "children") {
      Json* slot = FindSlot(node);
      Json& target = slot ? *slot : node;
      if (!target.Find("children")) target.Set("children", Json::MakeList());
      for (Json& child : value.Items()) {
        // A slot inside a slot takes its place for the next user.
        if (FindSlot(child)) target.Remove("slot");
        target.Find("children")->Add(std::move(child));
      }
    } else if (key == "without") {
      if (!node.Find(value.AsText())) errors.push_back("\"without\" finds no component \"" + value.AsText() + "\"");
      node.Remove(value.AsText());
    } else if (key == "set") {
      for (auto& [path, patch] : value.Members()) {
        if (Json* inner = FindNode(node, path))
          Merge(*inner, std::move(patch));
        else
          errors.push_back("\"set\" finds no node \"" + path + "\"");
      }
    } else if (Json* component = node.Find(key); component && component->IsObject() && std::isupper(key[0])) {
      for (auto& [field, setting] : value.Members()) component->Set(field, std::move(setting));
      if (!value.IsObject()) component->Set("", std::move(value));
    } else {
      node.Set(key, std::move(value));
    }
  }
}

}  // namespace kestrune
