#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/app/device/DeviceSettings.h"
#include "game/rules/TimeManager.h"
#include "game/social/UpdateNotePopup.h"
#include "game/social/options/OptionSettingPopup.h"
#include "game/social/profile/ProfileItem.h"
#include "game/social/profile/ProfilePopup.h"
#include "game/social/profile/ProfileSettingPopup.h"
#include "tests/game/social/SocialTest.h"

namespace kestrune {

namespace {

using MenuTest = SocialTest;

TEST_F(MenuTest, OptionsAreStoredAtOnceAndShownAgain) {
  StartAs("ready-hour");
  OpenFromMenu("SettingButton");
  EXPECT_TRUE(Windows().OptionSettingPopup->PowerSave[2]->IsOn());
  Windows().OptionSettingPopup->BGMSlider->SetValue(0.25f);
  Press("PushOff");
  Press("PowerSave0");
  EXPECT_EQ(Settings::GetFloat("Vol_BGM"), 0.25f);
  EXPECT_EQ(DeviceSettings::PushM.Get(), 1);
  EXPECT_EQ(DeviceSettings::PowerSave.Get(2), 0);
  Start();
  OpenFromMenu("SettingButton");
  const OptionSettingPopup& options = *Windows().OptionSettingPopup;
  EXPECT_TRUE(options.PushOff->IsOn() && !options.PushOn->IsOn() && options.PowerSave[0]->IsOn());
  EXPECT_EQ(options.BGMSlider->Value(), 0.25f);
  EXPECT_EQ(options.SFXSlider->Value(), 0.5f);
}

TEST_F(MenuTest, ReadingTheUpdateNoteTakesItsDot) {
  StartAs("ready-hour");
  Root& root = *Root::Instance();
  root.RemoteData->UpdateNotice_Info = {{"version", "5"}, {"title", R"({"en":"Autumn"})"}};
  root.RemoteData->UpdateNotice = {{"kr", "가을"}};
  root.HUD->CheckUpdateNotice();
  EXPECT_TRUE(root.HUD->UpdateNoteNotice->IsShown());
  OpenFromMenu("UpdateNoteButton");
  EXPECT_FALSE(root.HUD->UpdateNoteNotice->IsShown());
  EXPECT_EQ(DeviceSettings::NoticeVer.Get(), 5);
  EXPECT_EQ(Windows().UpdateNotePopup->Title->Text(), "Autumn");
  EXPECT_EQ(Windows().UpdateNotePopup->UpdateText->Text(), "");
}

TEST_F(MenuTest, TheProfileTellsItsAgeAndTakesOnlyUnlockedIcons) {
  StartAs("ready-hour");
  SaveManager::SetValue(User().PlayerLevel, 9, UserData::DataType::Property);
  SaveManager::SetValue(User().AccountInitTime, std::to_string(RunningGame::StartTime - 86400),
                        UserData::DataType::Time);
  OpenFromMenu("ProfileButton");
  const ProfilePopup& profile = *Windows().ProfilePopup;
  EXPECT_EQ(profile.AccountInitDate->Text() + profile.AccountInitTime->Text() + profile.AccountInitDay->Text(),
            "2025/01/1412:00 PM1DAY");
  EXPECT_FALSE(Onlooker::Reads("ready-hour"));

  Press("ProfileSettingBtn");
  const auto choose = [&](int id) {
    profile.ProfileSetting->itemView->Items().at(id)->Get<ProfileItem>()->Btn->Press();
    Press("ApplyBtn");
  };
  choose(4);
  EXPECT_TRUE(Onlooker::Reads(95001));
  choose(2);
  EXPECT_EQ(User().ProfileIcon, 2);
  EXPECT_EQ(Root::Instance()->HUD->CurrProfileIcon->Sprite, profile.ProfileIcon->Sprite);
}

}  // namespace

}  // namespace kestrune
