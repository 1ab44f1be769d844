#pragma once

#include "engine/base/Settings.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/app/Localized.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

// The hero window and the dragon window, for a player to whom every tab is open.
class GrowthTest : public ItemWindowsTest {
 protected:
  GrowthTest() {
    Settings::DeleteAll();
    Set(user.Tutorial, Tutorial::EquipmentSlot);
    MakeWindows();
  }
  ~GrowthTest() override { Settings::DeleteAll(); }

  // Changes the player's state as if the game had.
  template <class T>
  static void Set(T& field, std::type_identity_t<T> value) {
    field = std::move(value);
    MarkAll();
  }
  static void MarkAll() {
    for (int topic = 0; topic < int(UserData::DataType::Account); ++topic)
      SaveManager::AddChangedDataType(UserData::DataType(topic));
    for (int asset = int(Item::Gold); asset <= int(LastItem); ++asset) SaveManager::AddChangedAssetType(Item(asset));
  }
  HeroPopup& OpenHero(int tab = HeroPopup::CharacterTab) {
    content.object->Show();
    content.ActivateHero();
    if (tab != HeroPopup::CharacterTab) content.HeroPopup->CategoryBtns[tab]->Press();
    return *content.HeroPopup;
  }
  DragonPopup& OpenDragon(int tab) {
    content.object->Show();
    content.ActivateDragon(tab);
    return *content.DragonPopup;
  }
  // Moves the clock, and ticks once.
  void Pass(std::int64_t seconds) {
    root->TimeManager->NowTime += seconds;
    root->TimeManager->OnChangeTime();
  }
  std::string In(std::int64_t seconds) { return std::to_string(root->TimeManager->NowTime + seconds); }
  static std::string_view SpriteOf(const Ref<Button>& button) { return button->Image()->Sprite->name; }

  UserData& user = *root->UserData;
};

}  // namespace kestrune
