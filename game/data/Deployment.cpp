/*
 * Keeps the installation's values in one Json object that is read on first use and lives for the
 * whole run. Set overwrites entries in it and Get sees them from then on, so UseServer has to come
 * before the addresses are asked for.
 */
#include "game/data/Deployment.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"

namespace kestrune {

namespace {

Json& Values() {
  static Json values = Json::Parse(ContentFiles::Read("deployment.json").value_or("")).value_or(Json());
  return values;
}

}  // namespace

void Deployment::Set(std::string_view name, std::string value) {
  Values().Set(name, std::move(value));
}

void Deployment::UseServer(std::string_view address) {
  constexpr std::string_view ApiPath = "/api/v1";
  // The slash goes first, or the path before it would not be found at the end.
  if (address.ends_with('/')) address.remove_suffix(1);
  if (address.ends_with(ApiPath)) address.remove_suffix(ApiPath.size());
  // An address without a scheme gets "http:" here. SecureAddress makes it "https:" for every machine but this one.
  const std::string origin = (address.find("://") == address.npos ? "http://" : "") + std::string(address);
  Set("LIVE_URL", origin + std::string(ApiPath));
  Set("TEST_URL", origin + std::string(ApiPath));
  Set("STORE_NOTICE_URL", origin + "/store/paid");
  Set("CDN_URL", origin + "/content");
  Set("CHAT_SERVER_URL", "ws" + origin.substr(std::min(origin.size(), sizeof "http" - 1)) + "/chat");
}

std::string Deployment::Get(std::string_view name) {
  const Json* value = Values().Find(name);
  if (!value) Log::Error("deployment.json has no {}", name);
  return value ? value->AsText() : "";
}

}  // namespace kestrune
