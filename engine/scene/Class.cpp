/*
 * Keeps the classes by name and finds the methods that content names. Registration stores only a
 * function; the description itself is built when someone first asks for it.
 */
#include "engine/scene/Class.h"

#include <algorithm>
#include <map>

namespace kestrune {

namespace {
auto& Registered() {
  // Made on first use, because registrations in other source files run before main in no fixed
  // order. The keys are views, so the names must live as long as the program.
  static std::map<std::string_view, const ClassInfo& (*)()> classes;
  return classes;
}
}  // namespace

void detail::CollectedMembers::Add(const FieldInfo& field) {
  fields.push_back(field);
}

void detail::CollectedMembers::Add(const MethodInfo& method) {
  methods.push_back(method);
}

ClassRegistration::ClassRegistration(std::string_view name, const ClassInfo& (*info)()) {
  Registered()[name] = info;
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
  const auto found = Registered().find(name);
  return found == Registered().end() ? nullptr : &found->second();
}

std::vector<const ClassInfo*> ClassInfo::All() {
  std::vector<const ClassInfo*> all;
  for (const auto& [name, info] : Registered()) all.push_back(&info());
  return all;
}

bool ClassInfo::Call(Authored* target, std::string_view method) const {
  // Goes from the class towards its bases, so its own method wins over one of the same name
  // further down.
  for (const ClassInfo* info = this; info; info = info->base) {
    const auto found = std::ranges::find(info->methods, method, &MethodInfo::name);
    if (found == info->methods.end()) continue;
    // The method expects a pointer to the class that declares it, which may differ from the
    // address of the target.
    found->call(info->fromAuthored(target));
    return true;
  }
  return false;
}

bool ClassInfo::HasMethod(std::string_view method) const {
  for (const ClassInfo* info = this; info; info = info->base)
    if (std::ranges::find(info->methods, method, &MethodInfo::name) != info->methods.end()) return true;
  return false;
}

}  // namespace kestrune
