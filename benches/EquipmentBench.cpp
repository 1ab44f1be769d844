#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

constexpr double OpeningBudget = 0.008;

// The press, and the frame that shows what it has opened.
void MeasureOpening(std::string_view name, Ref<Button> button, std::function<void()> prepare) {
  const auto open = [button] {
    button->Press();
    Bench::DrawnFrame();
  };
  const auto before = [prepare] {
    prepare();
    Bench::DrawnFrame();
  };
  Bench::Compare(std::string(name) + ", against 8 ms", Bench::Measure({open, 1, before}), OpeningBudget, 1);
}

BENCH(EquipmentAndRunes) {
  World world;
  RunningGame::Start();
  GearedPlayer::Grow();
  ContentUI& content = ContentUI::Instance();
  content.CreateMainWindows();
  while (!AllWindows::AreMade()) world.Step(1 / 60.0f);

  EquipmentFrame& gear = GearedPlayer::OpenEquipment();
  SlotInfoPopup& slot = *gear.SlotInfoPopup;
  const auto& heroTabs = content.HeroPopup->CategoryBtns;
  const auto openSlot = [&] { gear.EquipmentSlots[0]->Button->Press(); };
  MeasureOpening("the equipment tab with 200 pieces", heroTabs[HeroPopup::EquipmentTab], [&] { heroTabs[0]->Press(); });
  MeasureOpening("the jewel page with 300 jewels", slot.SocketInventoryBtn, openSlot);
  MeasureOpening("the hammer page with 300 jewels", slot.SocketInventory->DecomposeBtn, [&] {
    openSlot();
    slot.SocketInventoryBtn->Press();
  });
  content.DeactivateHero();

  DragonSwordRuneFrame& runes = GearedPlayer::OpenRunes();
  const auto& dragonTabs = content.DragonPopup->CategoryBtns;
  const auto openRunes = [&] { dragonTabs[DragonPopup::RuneTab]->Press(); };
  MeasureOpening("the rune tab with 300 runes", dragonTabs[DragonPopup::RuneTab], [&] { dragonTabs[0]->Press(); });
  MeasureOpening("the altar with 300 runes", runes.FusionBtn, openRunes);
  MeasureOpening("the hammer page with 300 runes", runes.DecomposeBtn, openRunes);
}

}  // namespace

}  // namespace kestrune
