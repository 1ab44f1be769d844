#include "engine/scene/ContentFiles.h"
#include "engine/ui/Label.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "harness/AllWindows.h"
#include "harness/LayoutCheck.h"
#include "harness/SaveMarkCheck.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A press that changes the player's state without marking it for saving fails whichever test is running.
class FailOnUnmarkedChanges : public testing::Environment {
  void SetUp() override {
    SaveMarkCheck::OnFault = [](const std::string& fault) { ADD_FAILURE() << fault; };
  }
};
const auto* const failOnUnmarkedChanges = testing::AddGlobalTestEnvironment(new FailOnUnmarkedChanges);

class HarnessChecksTest : public WindowsTest {
 protected:
  std::vector<std::string> FaultsOfPress(std::function<void()> listener) {
    std::vector<std::string> faults;
    const auto former =
        std::exchange(SaveMarkCheck::OnFault, [&](const std::string& fault) { faults.push_back(fault); });
    const Ref<Button> button = Object::Make("Button")->Add<Button>();
    button->OnClick.Add(button.Get(), std::move(listener));
    button->Press();
    SaveMarkCheck::OnFault = former;
    return faults;
  }

  std::vector<std::string> FaultsOf(std::string widget) {
    static int made = 0;
    const std::string path = fmt::format("Planted{}", ++made);
    ContentFiles::Put("templates/" + path + ".json", std::move(widget));
    const Ref<Object> planted = Template::Find(path)->Make(hud->object);
    ContentFiles::RemovePut();
    Step();
    const std::vector<std::string> faults = FindLayoutFaults();
    planted->Destroy();
    return faults;
  }

  UserData& user = *root->UserData;
};

TEST_F(HarnessChecksTest, APressThatForgetsOrMistakesItsSaveMarkIsFound) {
  using enum UserData::DataType;
  EXPECT_THAT(FaultsOfPress([&] { SaveManager::SetValue(user.BoxLevel, 2, UserInfo); }), IsEmpty());
  // The mark of the press before does not cover these.
  EXPECT_THAT(FaultsOfPress([&] { user.BoxLevel = 3; }), ElementsAre(HasSubstr("UserInfo ( BoxLevel )")));
  EXPECT_THAT(FaultsOfPress([&] { SaveManager::SetValue(user.BoxLevel, 4, Property); }),
              ElementsAre(HasSubstr("BoxLevel")));
  EXPECT_THAT(FaultsOfPress([&] { user.Dia += 5; }), ElementsAre(HasSubstr("Dia")));
}

TEST_F(HarnessChecksTest, FaultsOfALayoutAreFound) {
  EXPECT_THAT(FaultsOf(R"({"size": [200, 40], "Label": "Fits"})"), IsEmpty());
  EXPECT_THAT(FaultsOf(R"({"size": [60, 20], "Label": "Far too many words for so small a box"})"),
              ElementsAre(HasSubstr("leaves its box")));
  EXPECT_THAT(FaultsOf(R"({"size": [92, 40], "Label": {"Text": "Ten letters", "Fit": "Shrink"}})"), IsEmpty());
  EXPECT_THAT(FaultsOf(R"({"size": [70, 40], "Label": {"Text": "Ten letters", "Fit": "Shrink"}})"),
              ElementsAre(HasSubstr("too small to be read")));
  EXPECT_THAT(FaultsOf(R"({"size": [200, 40], "Label": "Level {0}"})"), ElementsAre(HasSubstr("has a gap")));
  EXPECT_THAT(FaultsOf(R"({"use": "Block/Button", "at": [380, 0]})"), testing::Contains(HasSubstr("off the screen")));
  EXPECT_THAT(FaultsOf(R"({"use": "Block/Button"})"), ElementsAre(HasSubstr("does nothing")));
}

TEST_F(HarnessChecksTest, ACoveredCloseButtonIsFound) {
  AllWindows::Make();
  ASSERT_TRUE(WaitFor(&AllWindows::AreMade));
  hud->ContentUI->object->Show();
  hud->ContentUI->ActivateDailyQuest();
  Wait(1);
  const auto& window = dynamic_cast<ContentWindow&>(*popups->Stack().back().Get());
  const Vec2 at = hud->object->ToWorld().Inverse() * window.CloseBtn->object->GetRect()->WorldArea().Center();
  EXPECT_THAT(
      FaultsOf(fmt::format(R"({{"size": [90, 90], "at": [{}, {}], "Image": "plate", "Canvas": {{"Layer": "UpUi"}}}})",
                           at.x, at.y)),
      testing::Contains(HasSubstr("CloseBtn lies under")));
}

}  // namespace
}  // namespace kestrune
