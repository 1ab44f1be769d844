/*
 * Keeps deployment values by name in one table, which the first Get or Set fills from
 * deployment.json. Set changes the table in memory only.
 */
#include "game/app/Deployment.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"

namespace kestrune {

namespace {

Json& Values() {
  // A file that is absent or doesn't parse leaves an empty Json.
  static Json values = Json::Parse(ContentFiles::Read("deployment.json").value_or("")).value_or(Json());
  return values;
}

}  // namespace

void Deployment::Set(std::string_view name, std::string value) {
  Values().Set(name, std::move(value));
}

std::string Deployment::Get(std::string_view name) {
  const Json* value = Values().Find(name);
  if (!value) Log::Error("deployment.json has no {}", name);
  return value ? value->AsText() : "";
}

}  // namespace kestrune
