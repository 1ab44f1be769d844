#include <gmock/gmock.h>
#include <unistd.h>

#include "tools/Files.h"
#include "tools/tables/Tables.h"

namespace kestrune {
namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

TEST(Tables, GiveTheTextsOfTemplatesANumber) {
  const auto folder = std::filesystem::temp_directory_path() / ("kestrune-tables-" + std::to_string(getpid()));
  const auto source = folder / "content", target = folder / "built";
  for (const char* name : {"tables", "texts", "assets", "../tools/tables"})
    std::filesystem::create_directories(source / name);
  WriteFile(source / "deployment.json", R"({"FILE_KEY": "01234567890123456789012345678901"})");
  WriteFile(source / "texts/words.txt", "7 Seven");
  WriteFile(source / "templates/Popup/Mail.json", R"({"Image": "panel", "Label": "Say \"hi\"|\"안녕\"", "name": "A"})");
  BuildTables(source, target);

  const std::string made = ReadFile(target / "templates/Popup/Mail.json");
  const std::string start = R"({"Image": "panel", "Label": )", end = R"(, "name": "A"})";
  ASSERT_THAT(made, testing::AllOf(StartsWith(start), EndsWith(end)));
  const std::string number = made.substr(start.size(), made.size() - start.size() - end.size());
  EXPECT_THAT(ReadFile(target / "Data/ProtoType/LocalizeData.txt"), HasSubstr("\n" + number + R"(;"안녕";Say "hi";)"));
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace kestrune
