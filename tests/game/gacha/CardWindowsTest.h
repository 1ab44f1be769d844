#pragma once

#include "engine/base/Settings.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/growth/cards/CardCollection.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/UserData.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "game/ui/information/InformationPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

// All windows, for a player to whom everything is open and who owns no card, ticket or ruby.
class CardWindowsTest : public ItemWindowsTest {
 protected:
  CardWindowsTest() {
    Settings::DeleteAll();
    MakeWindows();
    user.Tutorial = Tutorial::EquipmentSlot;
    user.PlayerLevel = 60;
    user.Dia = user.SkillTicket = user.CoworkerTicket = user.RelicTicket = 0;
    user.HeroSkillDic.clear();
    user.CoworkerDic.clear();
    user.DragonRelicDic.clear();
    for (auto* slots : {&user.HeroSkillList, &user.CoworkerList, &user.DragonRelicList}) std::ranges::fill(*slots, -1);
    hud->AllContent->Show();
    hud->Initialize();
    content.object->Show();
  }

  static Ref<Sprite> SpriteOf(Ref<Button> button) { return button->Image()->Sprite; }
  // True once, when the information of a missing item has opened.
  bool TakeItemInfo() {
    if (!IsOpen(hud->InformationPopup) && !IsOpen(hud->AssetDetailInfoPopup)) return false;
    popups->PopPopup();
    return true;
  }
  // Expects the guide hand on each of these in turn, and presses it.
  void FollowGuide(const std::vector<Ref<Button>>& buttons) {
    for (const Ref<Button>& button : buttons) {
      ASSERT_EQ(root->TutorialUI->TargetButton(), button) << button->object->Path();
      ASSERT_TRUE(button->object->IsShownInTree()) << button->object->Path();
      button->Press();
      Step();
    }
  }

  UserData& user = *root->UserData;
};

}  // namespace kestrune
