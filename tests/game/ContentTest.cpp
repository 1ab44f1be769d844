#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"

namespace kestrune {
namespace {

std::vector<std::string> CheckAll(const std::string& folder, std::vector<std::string> (*check)(std::string_view)) {
  std::vector<std::string> errors;
  for (std::string path : ContentFiles::List(folder)) {
    path = path.substr(folder.size() + 1);
    path.resize(path.rfind('.'));
    for (std::string& error : check(path)) errors.push_back(std::move(error));
  }
  return errors;
}

std::string Lines(const std::vector<std::string>& errors) {
  std::string lines;
  for (const std::string& error : errors) lines += "\n" + error;
  return lines;
}

TEST(Content, EveryNameInEveryTemplateLeadsSomewhere) {
  EXPECT_EQ(Lines(CheckAll("templates", &Template::Check)), "");
}

TEST(Content, EveryDataAssetCanBeRead) {
  EXPECT_EQ(Lines(CheckAll("assets", &DataAsset::Check)), "");
}

}  // namespace
}  // namespace kestrune
