/*
 * Measures how long six pages of gear, jewels and runes take to open for a player who owns a lot.
 * Each opening is a button press plus the frame after it, with an untimed step beforehand that
 * brings the windows to the starting page. The medians are added up and held to one limit.
 */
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

// The press, and the frame that shows what it has opened.
double Opening(Ref<Button> button, std::function<void()> prepare) {
  const auto open = [button] {
    button->Press();
    Bench::DrawnFrame();
  };
  // The extra frame draws the starting page outside the clock, so that its work does not slip into
  // the timed one.
  const auto before = [prepare] {
    prepare();
    Bench::DrawnFrame();
  };
  return Bench::Measure({open, 1, before});
}

BENCH(EquipmentAndRunes) {
  World world;
  RunningGame::Start();
  GearedPlayer::Grow();
  ContentUI& content = ContentUI::Instance();
  // The windows are not all there at once, and the buttons below must exist before they are used,
  // so the world steps until they are.
  content.CreateMainWindows();
  while (!AllWindows::AreMade()) world.Step(1 / 60.0f);

  // The tabs and pages of 200 pieces, 300 jewels and 300 runes.
  double all = 0;
  EquipmentFrame& gear = GearedPlayer::OpenEquipment();
  SlotInfoPopup& slot = *gear.SlotInfoPopup;
  const auto& heroTabs = content.HeroPopup->CategoryBtns;
  const auto openSlot = [&] { gear.EquipmentSlots[0]->Button->Press(); };
  all += Opening(heroTabs[HeroPopup::EquipmentTab], [&] { heroTabs[0]->Press(); });
  all += Opening(slot.SocketInventoryBtn, openSlot);
  // This button lies inside the socket inventory, so the way there leads through the slot and its
  // inventory first.
  all += Opening(slot.SocketInventory->DecomposeBtn, [&] {
    openSlot();
    slot.SocketInventoryBtn->Press();
  });
  content.DeactivateHero();

  DragonSwordRuneFrame& runes = GearedPlayer::OpenRunes();
  const auto& dragonTabs = content.DragonPopup->CategoryBtns;
  const auto openRunes = [&] { dragonTabs[DragonPopup::RuneTab]->Press(); };
  all += Opening(dragonTabs[DragonPopup::RuneTab], [&] { dragonTabs[0]->Press(); });
  all += Opening(runes.FusionBtn, openRunes);
  all += Opening(runes.DecomposeBtn, openRunes);
  // The limit is for the sum, about 0.58 ms a page, so one slower page can be made up for by the
  // others.
  Bench::Within("opening six pages of equipment, jewels and runes", all, 3.5);
}

}  // namespace

}  // namespace kestrune
