#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using RootTest = GameTest;

TEST_F(RootTest, RunsWithoutComplaint) {
  const int errors = Log::ErrorCount();
  Wait(1);
  EXPECT_EQ(Root::Instance(), root.Get());
  EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(RootTest, ASecondOneIsAnError) {
  root->object->Destroy();
  Wait(0.1f);
  EXPECT_EQ(Root::Instance(), nullptr);
  for (int i = 0; i < 2; ++i) Object::Make("Root")->Add<Root>();
  EXPECT_THROW(Root::Instance(), std::logic_error);
}

TEST(Root, KeepsTheLanguageOfItsFirstStart) {
  const World world;
  Settings::Delete("DeviceLang");
  const int first = Object::Make("Root")->Add<Root>()->DeviceLanguage;
  EXPECT_EQ(Settings::GetInt("DeviceLang"), first);
  Settings::SetInt("DeviceLang", 36);
  EXPECT_EQ(Object::Make("Root")->Add<Root>()->DeviceLanguage, 36);
  Settings::Delete("DeviceLang");
}

TEST(Root, TellsAnEmulatorByItsNames) {
  EXPECT_FALSE(Root::IsEmulator("Phone 8", "Ann's", "Android 14"));
  EXPECT_TRUE(Root::IsEmulator("NOX", "Ann's", "Android 14"));
  EXPECT_TRUE(Root::IsEmulator("Phone 8", "My World", "Android 14"));
  EXPECT_TRUE(Root::IsEmulator("Phone 8", "Ann's", "Android 9 VBox86"));
  EXPECT_FALSE(Root::IsEmulator("vbox", "Ann's", "Android build 14"));
}

}  // namespace
}  // namespace kestrune
