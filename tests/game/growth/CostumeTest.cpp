#include "engine/net/ScriptedTransport.h"
#include "engine/ui/InputField.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/device/DeviceSettings.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/costumes/CustomEquipPopup.h"
#include "game/growth/hero/costumes/CustomizeItem.h"
#include "game/growth/hero/costumes/CustomizeSetItem.h"
#include "game/growth/hero/costumes/FirstCustomizePopup.h"
#include "game/growth/hero/costumes/Nickname.h"
#include "game/net/HttpRequest.h"
#include "game/net/UserInfo.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "server/TestControl.h"
#include "tests/game/growth/GrowthTest.h"

namespace kestrune {

namespace {

using enum CustomizeType;

class CostumeTest : public GrowthTest {
 protected:
  static constexpr int Hats = 1, Haircuts = 2, Sets = 6, NoviceHat = 501000, FeatherHat = 501001, Wreath = 501018,
                       Lantern = 501019, MonthCrown = 501200, Mohawk = 503009;

  CostumeTest() {
    root->SaveHeroCostume();
    content.HeroPopup->LoadAttachment();
    root->AddCustomizeItems(Wreath);
  }
  CustomizePopup& Open(int category) {
    CustomizePopup& wardrobe = *OpenHero(HeroPopup::CostumeTab).CustomizeFrame;
    wardrobe.CategoryBtn[category]->Press();
    return wardrobe;
  }
  CustomizeItem& Entry(int id) {
    return **std::ranges::find(content.HeroPopup->CustomizeFrame->CustomizeItems, id,
                               [](const auto& item) { return item->Id; });
  }
  void TryOn(int id) {
    Entry(id).button->Press();
    content.HeroPopup->CustomizeFrame->EquipPopup->EquipBtn->Press();
  }
  std::string_view Previewed(std::string_view slot) { return content.HeroPopup->Preview().SpriteIn(slot); }
};

TEST_F(CostumeTest, AChoiceIsSeenAtOnceAndSavedOnLeaving) {
  const std::function<void()> waysOut[] = {[this] { content.HeroPopup->CategoryBtns[0]->Press(); },
                                           [this] { PressBack(); }};
  for (const auto& leave : waysOut) {
    root->SaveCustomizeAttachment(Head, NoviceHat);
    Open(Hats);
    TryOn(Wreath);
    EXPECT_EQ(Previewed("cap"), "cap_wreath");
    EXPECT_EQ(user.CustomizeDic.at(Head), NoviceHat);
    leave();
    EXPECT_EQ(user.CustomizeDic.at(Head), Wreath);
  }
}

TEST_F(CostumeTest, HairIsTriedOnWithoutTheHatThatPressesIt) {
  root->AddCustomizeItems(Mohawk);
  for (const auto& [hat, under] : {std::pair{FeatherHat, "hair_neat_red"}, {Wreath, "hair_mohawk_red"}}) {
    root->SaveCustomizeAttachment(Head, hat);
    Open(Haircuts);
    TryOn(Mohawk);
    EXPECT_EQ(Previewed("cap"), "cap_none");
    EXPECT_EQ(Previewed("hair"), "hair_mohawk_red");
    OpenHero();
    EXPECT_NE(Previewed("cap"), "cap_none");
    EXPECT_EQ(Previewed("hair"), under);
  }
}

TEST_F(CostumeTest, UndoBringsBackTheLookOfTheOpening) {
  CustomizePopup& wardrobe = Open(Hats);
  TryOn(Wreath);
  wardrobe.PrevCustomBtn->Press();
  EXPECT_EQ(Previewed("cap"), "cap_novice");
  OpenHero();
  EXPECT_EQ(user.CustomizeDic.at(Head), NoviceHat);
}

TEST_F(CostumeTest, OwnedOnesComeFirstAndAreNewOnce) {
  root->AddCustomNewDic(Wreath);
  root->AddCustomizeItems(MonthCrown);
  // Noon in Korea now; this is one in the morning of tomorrow.
  Set(user.LimitTimeCustom[MonthCrown], root->TimeManager->NowTime + 13 * 3600);
  CustomizePopup& wardrobe = Open(Hats);
  EXPECT_EQ(wardrobe.CustomizeItems[1]->Id, Wreath);
  EXPECT_EQ(wardrobe.CustomizeItems[3]->Id, 501001);
  EXPECT_TRUE(Entry(Wreath).Dot->IsShown());
  EXPECT_EQ(Entry(MonthCrown).Timer->Text(), "D-1");
  EXPECT_EQ(wardrobe.ATKBonus->Text(), "7%");
  Entry(Lantern).button->Press();
  EXPECT_FALSE(IsOpen(wardrobe.EquipPopup));
  Entry(NoviceHat).button->Press();
  EXPECT_FALSE(IsOpen(wardrobe.EquipPopup->EquipBtn));

  Open(Hats);
  EXPECT_FALSE(Entry(Wreath).Dot->IsShown() || content.HeroPopup->CustomizeNotice->IsShown());
}

TEST_F(CostumeTest, TheirPowerIsWhatTheHeroWouldLoseWithoutThem) {
  const auto worth = [this] { return root->GetHeroAtk() + root->GetHeroHP() * 0.1 + root->GetHeroDEF() * 2; };
  Set(user.PlayerLevel, 90);
  const double with = worth();
  const std::string shown = Open(0).CustomCombatPower->Text();
  Set(user.CustomizeItems, {});
  EXPECT_EQ(shown, FormatText("{0:N0}", with - worth()));
  EXPECT_EQ(Open(0).CustomCombatPower->Text(), "0");
}

TEST_F(CostumeTest, TheEmptyWeaponIsTheDragonSwordOrThatOfTheClass) {
  for (const auto [sword, weapon] : {std::pair{1, 600002}, {-1, 500000}}) {
    Set(user.DragonSword, sword);
    CustomizePopup& wardrobe = Open(0);
    wardrobe.CustomizeItems[0]->button->Press();
    EXPECT_EQ(wardrobe.customizingDic.at(Weapon), weapon);
  }
}

TEST_F(CostumeTest, ASetIsWornOnlyWhenOwnedAndLeavesTheWeaponAlone) {
  CustomizeSetItem& card = *Open(Sets).CustomizeSetItems[0];
  card.Button->Press();
  EXPECT_EQ(Previewed("cap"), "cap_novice");
  EXPECT_TRUE(IsOpen(card.TimerText));
  Pass(200 * 86400);
  Wait(1.1f);
  EXPECT_FALSE(IsOpen(card.TimerText));
  EXPECT_EQ(CustomizeSetItem::CountdownText(90061), "1d : 1h : 1m");
  EXPECT_EQ(CustomizeSetItem::CountdownText(3661), "1h : 1m : 1s");

  for (const int piece : {501013, 501514, 502013}) {
    EXPECT_FALSE(root->HasNewCustomSet());
    root->AddCustomizeItems(piece);
  }
  EXPECT_TRUE(root->HasNewCustomSet());
  Open(Sets);
  card.Button->Press();
  OpenHero();
  EXPECT_EQ(user.CustomizeDic.at(Armor), 502013);
  EXPECT_EQ(user.CustomizeDic.at(Weapon), 500000);
  EXPECT_FALSE(root->HasNewCustomSet());
}

TEST(Nickname, RefusesWhatCannotBeReadOrTyped) {
  for (const char* name : {"ab", "용사", "a-b_c.d,9", "Zoë"}) EXPECT_FALSE(HasSpecialText(name)) << name;
  for (const char* name :
       {"a b", "ㄱ사", "용ㅣ", "a😀", "a\\b", "a'b", "a{b", "a\u3000b", "a\u200Bb", "a\x01z", "a\xFF"})
    EXPECT_TRUE(HasSpecialText(name)) << name;
  EXPECT_EQ(NicknameLength("용"), 1);
}

TEST(FirstCustomize, ANewPlayerLeavesWithThePicksAndAFreeName) {
  BootedGame game;
  World world;
  BootedGame::AcceptTerms();
  BootedGame::Start();
  ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Customize") && Onlooker::Press("Skip"); }));
  RunningGame::Run(0.1f);
  FirstCustomizePopup& screen = *world.Find<FirstCustomizePopup>();
  const Root& root = *Root::Instance();
  screen.PrevFace->Press();
  EXPECT_EQ(screen.FaceNum->Text(), "1/4");
  screen.RandomCustomBtn->Press();
  screen.ResetBtn->Press();
  for (int press = 0; press < 12; ++press) screen.NextHair->Press();
  EXPECT_EQ(screen.HairNum->Text(), "10/10");
  EXPECT_EQ(root.UserData->CustomizeDic.at(Hair), 503000);

  const auto create = [&](std::string_view name) {
    screen.NickName->SetTyped(name);
    screen.SaveBtn->Press();
    if (screen.ConfirmPopup->IsShown()) screen.ConfirmBtn->Press();
  };
  create("a");
  EXPECT_TRUE(Onlooker::Reads(100115));
  create("a b");
  EXPECT_TRUE(Onlooker::Reads(100114));
  create("Aldric");
  ASSERT_TRUE(BootedGame::RunUntil([] { return Onlooker::Reads(100113); }));
  EXPECT_FALSE(root.UserData->BaseCustomSet);
  // A refusal need not give a reason.
  auto curt = std::make_unique<ScriptedTransport>();
  curt->OnCall = [](const HttpCall& call) {
    return call.address.ends_with("change_nickname") ? HttpReply::Make(200, R"({"result":-4})") : HttpReply();
  };
  auto network = std::exchange(root.HttpRequest->Transport, std::move(curt));
  create("Wanderer");
  ASSERT_TRUE(BootedGame::RunUntil([] { return Onlooker::Reads(100114); }));
  EXPECT_FALSE(root.UserData->BaseCustomSet);
  root.HttpRequest->Transport = std::move(network);

  create("Wanderer");
  ASSERT_TRUE(BootedGame::RunUntil([&] { return root.UserData->BaseCustomSet; }));
  EXPECT_EQ(root.UserInfo->Nickname, "Wanderer");
  EXPECT_EQ(root.UserData->NickChange, 0);
  EXPECT_EQ(root.UserData->CustomizeDic.at(Hair), 503009);
  EXPECT_EQ(root.UserData->CustomizeDic.at(Face), 502500);
}

TEST(FirstCustomize, TheGivenNameStandsWhenTheServerCannotTakeAnother) {
  BootedGame game;
  World world;
  BootedGame::AcceptTerms();
  BootedGame::Start();
  ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Customize") && Onlooker::Press("Skip"); }));
  RunningGame::Run(0.1f);
  FirstCustomizePopup& screen = *world.Find<FirstCustomizePopup>();
  const Root& root = *Root::Instance();
  const std::string given = root.UserInfo->Nickname;
  screen.NickName->Activate();
  EXPECT_EQ(screen.NickName->Typed(), "");
  screen.NickName->Deactivate();
  EXPECT_EQ(screen.NickName->Typed(), given);
  game.Server.Control().Add({.path = "/user/change_nickname", .times = 5, .httpStatus = 503});
  screen.NickName->SetTyped("Wanderer");
  screen.SaveBtn->Press();
  screen.ConfirmBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil([&] { return root.UserData->BaseCustomSet; }));
  EXPECT_EQ(root.UserInfo->Nickname, given);
}

}  // namespace

}  // namespace kestrune
