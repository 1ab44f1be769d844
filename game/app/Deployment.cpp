#include "game/app/Deployment.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"

namespace kestrune {

std::string Deployment::Get(std::string_view name) {
  static const Json values = Json::Parse(ContentFiles::Read("deployment.json").value_or("")).value_or(Json());
  const Json* value = values.Find(name);
  if (!value) Log::Error("deployment.json has no {}", name);
  return value ? value->AsText() : "";
}

}  // namespace kestrune
