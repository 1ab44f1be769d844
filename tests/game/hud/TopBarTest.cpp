/*
 * Checks the upper part of the HUD: experience and level, the effect of a level up, the banners
 * that announce new contents, and the guild's profile. Banners wait in a queue that pauses behind
 * windows, guides and dungeons, so those tests follow a timeline in which each Wait builds on the
 * ones before. Tests that change the screen's size set it back, because it is shared by all.
 */
#include "game/data/ContentOpenLevel.h"
#include "game/data/records/GuildLevelData.h"
#include "game/data/records/HeroExpData.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/net/requests/GuildData.h"
#include "game/rules/PlayerFacts.h"
#include "game/ui/ContentAlertWindow.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudTopBar = HudTest;

TEST_F(HudTopBar, ExperienceRaisesOneLevelAtATime) {
  const int need = hud->GetMaxExp();
  // One point short of the need changes only the label; the next point raises the level and leaves
  // 0, not a remainder.
  hud->UpdateExp(need - 1);
  EXPECT_EQ(hud->ExpText->Text(), FormatText("{0} / {1}", need - 1, need));
  EXPECT_EQ(hud->PlayerLevelText->Text(), "Lv.1");
  hud->UpdateExp(1);
  EXPECT_EQ(hud->PlayerLevelText->Text(), "Lv.2");
  EXPECT_EQ(user.Exp, 0);
  EXPECT_TRUE(Shown(hud->LevelUpTextFx));

  // However much arrives, a call raises one level, here from 2 to 3, and the gauge stays full with
  // what is left over.
  hud->UpdateExp(1e12);
  EXPECT_EQ(user.PlayerLevel, 3);
  EXPECT_EQ(hud->ExpGauge->Fill, 1);
  Wait(2);
  EXPECT_FALSE(Shown(hud->LevelUpTextFx) || Shown(hud->LevelUpUIFx));

  user.PlayerLevel = root->GameData->TableDataDic<HeroExpData>().size() - 1;
  // Adding 0 refreshes the label for the level that was just written. At this level experience no
  // longer adds up, as the next call shows.
  hud->UpdateExp(0);
  EXPECT_EQ(hud->ExpText->Text(), "MAX");
  const double exp = user.Exp;
  hud->UpdateExp(5);
  EXPECT_EQ(user.Exp, exp);
}

TEST_F(HudTopBar, ALevelUpShowsAfterTheWindowThatPresentsSomethingNew) {
  MakeWindows();
  content->object->Show();
  for (const Ref<Component>& reveal : std::vector<Ref<Component>>{content->GetEffectPopup, content->GachaPopup}) {
    reveal->object->Show();
    // Two level ups behind the same window are shown as one effect, in the frame after the window
    // has gone.
    for (int level = 0; level < 2; ++level) hud->ActivateLevelUpEffect();
    Step();
    EXPECT_FALSE(Shown(hud->LevelUpTextFx) || Shown(hud->LevelUpUIFx));
    reveal->object->Hide();
    Step();
    EXPECT_TRUE(Shown(hud->LevelUpTextFx) && Shown(hud->LevelUpUIFx));
    // Lets the effect run out, so that the next window starts without one.
    Wait(2);
  }
}

class HudBanners : public HudTest {
 protected:
  // What the player can read; empty for no banner.
  std::string Banner() const {
    // Looks at the whole tree, because a banner whose parents are hidden is still set but cannot
    // be read.
    return hud->ContentAlert->Text->object->IsShownInTree() ? hud->ContentAlert->Text->Text() : "";
  }
};

TEST_F(HudBanners, QueuedBannersComeOnceEachAndWaitBehindWindows) {
  for (const char* opening : {"first", "second", "third"}) hud->ActivateContentAlert("icon_box", opening);
  Wait(2);
  EXPECT_EQ(Banner(), "first");
  content->object->Show();
  // Time behind a window does not count for the banner: after six seconds the first one is still
  // to come back, not the second.
  Wait(6);
  EXPECT_EQ(Banner(), "");
  content->object->Hide();
  // The banner waits for two seconds, in which the player may open the next window or a guide may begin.
  Wait(1.9f);
  EXPECT_EQ(Banner(), "");
  Wait(0.2f);
  EXPECT_EQ(Banner(), "first") << "it stands there as before, and does not begin anew";
  Wait(0.5f);
  // A guide hides the banner like a window does. The first one has been seen for long enough by
  // then, so the second follows afterwards.
  root->IsOnTutorial = true;
  Wait(6);
  EXPECT_EQ(Banner(), "");
  root->IsOnTutorial = false;
  Wait(4);
  EXPECT_EQ(Banner(), "second");
  Wait(5.5f);
  EXPECT_EQ(Banner(), "third");
  stage->IsDungeon = true;
  Step();
  EXPECT_EQ(Banner(), "");
}

TEST_F(HudBanners, APlaceThatWasVisitedMeanwhileIsNotAnnounced) {
  // The flag is cleared while a window covers the banners, as when a player looks at the place.
  // The four seconds cover the delay of two before banners return.
  const auto visit = [this](const char* place) {
    content->object->Show();
    root->SetContentNew(place, false);
    Step();
    content->object->Hide();
    Wait(4);
  };
  // Has no place of its own, so it cannot be skipped, and it keeps the three places waiting in the
  // queue.
  hud->ActivateContentAlert("icon_box", "before");
  for (const char* place : {"Dungeon", "Tower", "PVP"}) {
    root->SetContentNew(place, true);
    hud->ActivateContentAlert("icon_box", place, {}, place);
  }
  Wait(3);
  EXPECT_EQ(Banner(), "before");
  visit("Dungeon");
  EXPECT_EQ(Banner(), "Tower");
  // Tower is the banner on show when its place is visited, so a banner that has already begun
  // gives way too.
  visit("Tower");
  EXPECT_EQ(Banner(), "PVP") << "the last one had only just begun";
}

TEST_F(HudBanners, WhoeverHasOpenedAWindowIsStillToldOfItsTabs) {
  MakeWindows();
  user.Tutorial = Tutorial::EquipmentSlot;
  user.PlayerLevel = ContentOpenLevel::DragonRelic;
  constexpr const char* Contents[] = {"SkillSlot",   "PetSlot", "Costume", "DragonStat", "DragonSword", "SwordRune",
                                      "DragonRelic", "Dungeon", "Guild",   "Tower",      "WorldBoss",   "PVP"};
  for (const char* opened : Contents) root->SetContentNew(opened, true);
  content->object->Show();
  content->ActivateHero();
  content->ActivateDragon(0);
  std::vector<std::string> untold, told;
  for (const char* opened : Contents)
    if (!PlayerFacts::IsNew(user, {opened})) {
      untold.push_back(opened);
      hud->ActivateContentAlert("icon_box", opened, {}, opened);
    }
  // Opening the two windows clears the new flag of seven contents, and these must still be
  // announced. The count keeps the test from passing with an empty list.
  EXPECT_EQ(untold.size(), 7u);
  content->object->Hide();
  // Takes a look every second for 6 * 7 = 42 seconds and notes a banner when it differs from the
  // last one, so order and repeats both count.
  for (std::size_t second = 0; second < 6 * untold.size(); ++second) {
    Wait(1);
    if (!Banner().empty() && (told.empty() || told.back() != Banner())) told.push_back(Banner());
  }
  EXPECT_EQ(told, untold);
}

TEST_F(HudTopBar, TheLevelUpEffectStretchesOnOtherScreens) {
  // Width and height are compared with 1080 and 1920, and the larger ratio is divided by the
  // smaller. For 1536 by 2048 that is 1.4222 / 1.0667, or 4 / 3.
  const std::pair<Vec2, float> cases[] = {{{1080, 1920}, 1}, {{1080, 2340}, 1.21875f}, {{1536, 2048}, 4 / 3.0f}};
  for (const auto& [screen, stretch] : cases) {
    Screen::SetSize(screen);
    hud->SetLevelUpEffectSize();
    EXPECT_FLOAT_EQ(hud->LevelUpUIFx->object->LocalScale().y, stretch);
  }
  Screen::SetSize(ReferenceSize);
}

TEST_F(HudTopBar, TheGuildTakesThePlaceOfTheProfile) {
  const GuildLevelData& second = *root->GameData->GetTableDataByID<GuildLevelData>(2);
  GuildData guild;
  guild.Name = "<b>Keep";
  guild.Flag = -3;
  // The guild's experience is a total, so the label subtracts what level 2 required and shows 7.
  guild.Exp = second.ObtainedExp + 7;
  hud->SetGuildProfile(&guild);
  EXPECT_EQ(hud->GuildLevel->Text() + " " + hud->GuildExp->Text(), FormatText("Lv.2 7/{0}", second.LevelUpExp));
  EXPECT_EQ(hud->GuildFlag->Sprite, SpriteNamed("icon_flag_1"));
  EXPECT_EQ(hud->GuildSymbol->Sprite, SpriteNamed("icon_symbol_1"));
  guild.Exp = 2000000000;
  // Numbers outside the icons take the nearest one: flag -3 becomes 1 and emblem 12 becomes 8.
  guild.Emblem = 12;
  guild.Name = std::string(500, 'x');
  hud->SetGuildProfile(&guild);
  EXPECT_EQ(hud->GuildExp->Text(), "MAX");
  EXPECT_EQ(hud->GuildSymbol->Sprite, SpriteNamed("icon_symbol_8"));
  EXPECT_EQ(hud->GuildName->Text(), std::string(16, 'x') + "…");

  hud->SetGuildProfile(nullptr);
  // Without a guild the player's own profile stays hidden as well, and a notice takes its place.
  EXPECT_TRUE(Shown(hud->NoGuild) && !Shown(hud->HasGuild) && !Shown(hud->GuildSymbol) && !Shown(hud->OriginProfile));
  // Players choose these names, so tags like the one in the guild's name above must be read as
  // plain text.
  for (const Ref<Label>& byPlayers :
       {hud->GuildName, hud->Nickname, hud->GuildNickname, overlay->PVPMyNickname, overlay->PVPEnemyNickname})
    EXPECT_FALSE(byPlayers->Markup);
}

}  // namespace

}  // namespace kestrune
