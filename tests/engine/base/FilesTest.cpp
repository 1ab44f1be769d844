#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace kestrune {

namespace fs = std::filesystem;

TEST(Files, ReplaceWholeFilesAndMakeTheirFolders) {
  const auto folder = Files::DataFolder() / "files", file = folder / "deep" / "save.dat";
  const std::string bytes("a\0b\r\n", 5), large(300000, 'x');
  EXPECT_FALSE(Files::Read(file));
  ASSERT_TRUE(Files::Write(file, large));
  ASSERT_TRUE(Files::Write(file, bytes));
  EXPECT_EQ(Files::Read(file), bytes);
  EXPECT_EQ(std::distance(fs::directory_iterator(file.parent_path()), {}), 1) << "a temporary file stayed behind";
  EXPECT_TRUE(Files::Delete(file));
  EXPECT_TRUE(Files::Delete(file));
  EXPECT_FALSE(Files::Exists(file));
}

TEST(Files, KeepTheOldContentWhenWritingFails) {
  const auto file = Files::DataFolder() / "kept.dat";
  ASSERT_TRUE(Files::Write(file, "old"));
  // A folder in the place of the temporary file stands for a disk that refuses.
  fs::create_directories(Files::DataFolder() / "kept.dat.new");
  int errors = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++errors; });
  EXPECT_FALSE(Files::Write(file, "new"));
  EXPECT_EQ(errors, 1);
  EXPECT_EQ(Files::Read(file), "old");
  EXPECT_FALSE(Files::Read(Files::DataFolder())) << "a folder is no file";
}

TEST(Files, ReadTextsWithAndWithoutAMark) {
  const auto file = Files::DataFolder() / "text.csv";
  ASSERT_TRUE(Files::WriteText(file, "é"));
  EXPECT_EQ(Files::Read(file), "\xEF\xBB\xBFé");
  EXPECT_EQ(Files::ReadText(file), "é");
  ASSERT_TRUE(Files::Write(file, "é"));
  EXPECT_EQ(Files::ReadText(file), "é");
}

class SettingsTest : public testing::Test {
 protected:
  void SetUp() override { Use("settings"); }
  void TearDown() override { Files::SetDataFolder(old); }

  // Another folder and back makes the settings come from the disk again.
  void Use(const char* name) { Files::SetDataFolder(old / name); }
  void Reload() {
    Use("elsewhere");
    Settings::Has("any");
    Use("settings");
  }

  const Files::Path old = Files::DataFolder();
};

TEST_F(SettingsTest, KeepWhatWasFlushed) {
  EXPECT_EQ(Settings::GetInt("level", 7), 7);
  Settings::SetInt("level", -3);
  Settings::SetFloat("volume", 0.1f);
  Settings::SetText("name", "Zoë \"Z\"");
  Settings::Flush();
  Settings::SetInt("level", 9);
  Reload();
  EXPECT_EQ(Settings::GetInt("level"), -3);
  EXPECT_EQ(Settings::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Settings::GetText("name"), "Zoë \"Z\"");
  EXPECT_EQ(Settings::GetText("level", "no text"), "no text");

  Settings::Delete("name");
  Settings::Flush();
  Reload();
  EXPECT_FALSE(Settings::Has("name"));
  Settings::DeleteAll();
  Settings::Flush();
  Reload();
  EXPECT_FALSE(Settings::Has("level"));
}

TEST_F(SettingsTest, StartAnewWhenTheirFileIsDamaged) {
  Files::Write(Files::DataFolder() / "settings.json", "{\"level\":");
  int warnings = 0;
  const Log::Capture capture([&](Log::Level level, std::string_view) { warnings += level == Log::Level::Warning; });
  Reload();
  EXPECT_EQ(Settings::GetInt("level", 5), 5);
  EXPECT_EQ(warnings, 1);
}

}  // namespace kestrune
