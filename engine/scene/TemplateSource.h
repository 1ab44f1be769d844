#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

namespace kestrune {

// Reads a template file and works out its shared blocks, parameters and repetitions, so that one plain tree is left.
class TemplateSource {
 public:
  explicit TemplateSource(std::vector<std::string>& errors) : errors(errors) {}

  // Null when the file cannot be read.
  Json Load(std::string_view path);

  using Parameters = std::vector<Json::Member>;
  // Replaces "$name" and "${name}" in the value by parameters.
  static void Substitute(Json& value, const Parameters& parameters);

 private:
  Json Expand(Json node, const Parameters& parameters);
  void ExpandChildren(Json& node, const Parameters& parameters);
  void Merge(Json& node, Json over);

  std::vector<std::string>& errors;
  // Blocks that are being read, to notice one that uses itself.
  std::vector<std::string> open;
};

}  // namespace kestrune
