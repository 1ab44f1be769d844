/*
 * Turns a JSON file into an asset object and keeps it by path for the rest of the run. Read does
 * the work for both entry points: it parses the file, looks up the class named by the single
 * member and lets FillFields set the fields. Load logs the gathered errors and stores the result,
 * while Check hands them back and drops its object.
 */
#include "engine/scene/DataAsset.h"

#include <map>
#include <memory>

#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/FieldFiller.h"

namespace kestrune {

REGISTER(DataAsset);

namespace {

// An asset belongs to no scene, so object lookups find nothing: naming an object in the file is an
// error.
class AssetReader : public ContentReader {
 public:
  explicit AssetReader(std::vector<std::string>& errors) : errors(errors) {}
  void Error(std::string text) override { errors.push_back(std::move(text)); }
  Object* FindObject(std::string_view) override { return nullptr; }
  std::vector<Object*> FindNumbered(std::string_view) override { return {}; }

 private:
  std::vector<std::string>& errors;
};

std::unique_ptr<DataAsset> Read(std::string_view path, std::vector<std::string>& errors) {
  const std::string file = "assets/" + std::string(path) + ".json";
  const auto text = ContentFiles::Read(file);
  std::string problem = "there is no such file";
  const auto json = text ? Json::Parse(*text, &problem) : std::nullopt;
  if (!json) {
    errors.push_back(file + ": " + problem);
    return nullptr;
  }
  if (json->Members().size() != 1) {
    errors.push_back(file + " wants one member, the class");
    return nullptr;
  }
  const auto& [name, values] = json->Members().front();
  const ClassInfo* info = ClassInfo::Find(name);
  if (!info || !info->make || !info->Is(DataAsset::StaticClass())) {
    errors.push_back(file + ": there is no asset class " + name);
    return nullptr;
  }
  // The cast relies on the check above that the class is a DataAsset.
  std::unique_ptr<DataAsset> asset(static_cast<DataAsset*>(info->make()));
  AssetReader reader(errors);
  // Errors in fields do not discard the asset; it is returned with whatever could be filled.
  FillFields(*asset, values, reader);
  return asset;
}

}  // namespace

DataAsset* DataAsset::Load(std::string_view path) {
  // Never freed: fields keep them for the whole run.
  static auto& assets = *new std::map<std::string, DataAsset*, std::less<>>;
  if (const auto known = assets.find(path); known != assets.end()) return known->second;
  std::vector<std::string> errors;
  std::unique_ptr<DataAsset> asset = Read(path, errors);
  for (const std::string& error : errors) Log::Error("asset {}: {}", path, error);
  // A failure is not remembered, so a later Load of the same path reads the file and logs again.
  if (!asset) return nullptr;
  asset->path = path;
  return assets[std::string(path)] = asset.release();
}

std::vector<std::string> DataAsset::Check(std::string_view path) {
  std::vector<std::string> errors;
  Read(path, errors);
  for (std::string& error : errors) error = std::string(path) + ": " + error;
  return errors;
}

}  // namespace kestrune
