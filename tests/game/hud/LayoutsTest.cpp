/*
 * Checks the arrangements of the main screen for the normal stage, the dungeon and the arena, and
 * the switches that make its bars transparent or hide them. The layouts share one set of widgets
 * and one time scale, so each has to put right what another may have left. The tests therefore
 * spoil that state on purpose, call a layout and compare the result.
 */
#include "engine/draw/Camera.h"
#include "engine/ui/TouchTarget.h"
#include "game/quests/Quest.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudLayouts = HudTest;

TEST_F(HudLayouts, EachLooksTheSameWhicheverCameBefore) {
  // Puts the whole screen into one line: the names of the parts that are on, three heights and the
  // time scale. A failure then shows at once which part differs.
  const auto describe = [this] {
    const std::pair<const char*, bool> parts[] = {
        {"loot", Shown(hud->FarmingItemBtn)},
        {"general", hud->GeneralUI->Opacity == 1 && hud->GeneralUI->BlocksTouches},
        {"top", hud->TopUIGroup->Get<WidgetGroup>()->Interactable},
        {"shade", hud->TopUI->Get<Image>()->Color.a == 1},
        {"quest", Shown(hud->Quest)},
        {"info", Shown(overlay->StageInfoObj)},
        {"leave", Shown(overlay->DungeonBtn)},
        {"arena", Shown(overlay->PVPUI)},
        {"exit", Shown(hud->VillageExitBtn)},
        {"lock", Shown(hud->AutoButtonLock)},
        {"speed", Shown(overlay->DungeonAccelBtn)}};
    std::string text;
    for (const auto& [name, shown] : parts)
      if (shown) text += std::string(name) + " ";
    for (const Object* moved : {hud->TopUI.Get(), hud->SkillUI.Get(), hud->DragonSkillButton->object})
      text += NumberText(moved->GetRect()->AnchoredPosition().y) + " ";
    return text + "x" + NumberText(Time::Scale());
  };
  // The numbers are the heights of the top bar, the skills and the dragon's button. The scale is
  // set to 2 beforehand, so x1 shows that the arena resets it while the other two leave it alone.
  const std::pair<void (HUD::*)(), const char*> layouts[] = {
      {&HUD::SetGameUIPlayMod, "loot general top shade quest info -125 174 200 x2"},
      {&HUD::SetGameUIDungeonMod, "leave lock speed -125 100 158 x2"},
      {&HUD::SetGameUIPVPMod, "arena lock speed -125 100 158 x1"}};
  for (const auto& [before, unused] : layouts)
    for (const auto& [layout, expected] : layouts) {
      (*hud.*before)();
      // Shown by hand before every layout, so a part that is missing from the expected line must
      // have been hidden by the layout itself.
      for (Object* left : {hud->AutoButtonLock.Get(), hud->VillageExitBtn.Get(), overlay->DungeonAccelBtn->object})
        left->Show();
      hud->TopUI->GetRect()->SetAnchoredPosition({0, 300});
      root->SetTimeScale(2);
      (*hud.*layout)();
      EXPECT_EQ(describe(), expected);
    }
}

TEST_F(HudLayouts, TheNormalStageClearsAwayWhatOtherModesShowed) {
  hud->SetGameUIPVPMod();
  hud->SetGameUIDungeonMod();
  EXPECT_TRUE(Shown(overlay->MyTeamRuneUI));
  EXPECT_EQ(overlay->BossHealthUI->GetRect()->AnchoredPosition().y, 450);
  const Ref<Object> leftovers[] = {overlay->TowerFloor, overlay->GuildDungeonRank, overlay->DragonLaserGaugeObj,
                                   overlay->BossTipText->object, overlay->StageRuneUI};
  // These are shown directly, whichever mode they belong to, so the normal stage has to hide them
  // without knowing who left them.
  for (const Ref<Object>& leftover : leftovers) leftover->Show();
  content->object->Show();
  content->ActivateSwordRuneInfo(1);
  // The window is made over several frames. Without the wait there might be nothing to close yet,
  // and the last check would prove little.
  ASSERT_TRUE(WaitFor([this] { return !popups->IsPopupCreating; }));

  hud->SetGameUIPlayMod();
  for (const Ref<Object>& leftover : leftovers) EXPECT_FALSE(Shown(leftover)) << leftover->Name;
  EXPECT_EQ(overlay->BossHealthUI->GetRect()->AnchoredPosition().y, 305);
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(HudLayouts, TheTransparentTopBarLetsTouchesThrough) {
  // The side menu's button serves as a spot that is known to lie on the top bar.
  const Vec2 corner = root->UICam->WorldToScreen(hud->SideMenuButton->object->GetRect()->WorldArea().Center());
  // Asks what a touch at that spot would reach. It may be nothing, or something below the bar, and
  // both count as let through.
  const auto takesTouch = [&] {
    const Ref<Object> hit = TouchTarget::Find(corner).Object;
    return hit && hit->IsInside(hud->TopUI.Get());
  };
  hud->ActivateStageContent(true);
  EXPECT_TRUE(takesTouch());
  hud->TransparentGameUI(true);
  EXPECT_FALSE(takesTouch());
}

TEST_F(HudLayouts, HidingEverythingLeavesTheBarsInteractable) {
  const WidgetGroup& top = *hud->TopUI->Get<WidgetGroup>();
  hud->DeactivateAllUIBtn->Press();
  // Invisible but still interactable: hiding works through the opacity, and the second press must
  // bring the bars back from there.
  EXPECT_TRUE(top.Opacity == 0 && top.Interactable && !Shown(overlay));
  hud->DeactivateAllUIBtn->Press();
  EXPECT_TRUE(top.Opacity == 1 && Shown(overlay));
}

}  // namespace

}  // namespace kestrune
