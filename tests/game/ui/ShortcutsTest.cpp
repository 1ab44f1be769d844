// Every "Go" button of the game, pressed as a player reaches it.
#include <fmt/format.h>

#include <map>
#include <ranges>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/QuestData.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/DefeatWindow.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/RemoteData.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/Quest.h"
#include "game/rules/Dungeon.h"
#include "game/rules/PlayerFacts.h"
#include "game/shop/StorePopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/PopupManager.h"
#include "game/ui/information/AssetDetailInfoContents.h"
#include "harness/GuildPlay.h"
#include "tests/game/QuietGameTest.h"

namespace kestrune {
namespace {

int IndexOfSprite(const std::vector<Ref<Button>>& tabs, std::string_view sprite) {
  return int(std::ranges::find(tabs, Sprite::Find(sprite), [](Ref<Button> tab) { return tab->Image()->Sprite; }) -
             tabs.begin());
}

class Shortcuts : public QuietGameTest {
 protected:
  static const Object* Front() {
    const auto& stack = PopupManager::Instance()->Stack();
    return stack.empty() ? nullptr : dynamic_cast<const Component&>(*stack.back()).object;
  }
  // The window in front with its tab, or with the row that its arrow points at; else the place.
  static std::string Where() {
    if (!Front()) return TownMap::Shown() ? "Town" : "Stage";
    const Object& front = *Front();
    if (!front.IsShownInTree()) return "hidden " + front.Name;
    int index = -1;
    if (const auto window = front.Get<GrowthWindow>())
      index = IndexOfSprite(window->CategoryBtns, "ui_popup_btn_tap_select");
    if (const auto window = front.Get<SummonPopup>()) index = IndexOfSprite(window->CategoryBtn, "ui_cha_blue_btn");
    if (const auto window = front.Get<StorePopup>())
      index = int(std::ranges::find_if(window->Category, &Object::IsShown) - window->Category.begin());
    if (const auto window = front.Get<DungeonListPopup>())
      for (int row = 0; row < std::ssize(window->DungeonList); ++row)
        if (window->DungeonList[row]->Arrow->IsShown()) index = row;
    return index < 0 ? front.Name : fmt::format("{} {}", front.Name, index);
  }
  // The window in front shows the item among its goods, or points at a dungeon that pays it.
  static bool Offers(const ItemTableData& item) {
    if (const std::string place = Where(); place.starts_with("DungeonPopup "))
      return std::ranges::count(Dungeon(place.back() - '0').RewardsAt(1) | std::views::keys, &item) > 0;
    return Front() && Shows(*Front(), item);
  }
  static bool Shows(const Object& part, const ItemTableData& item) {
    bool found = false;
    part.ForEachInChildren<Image>(
        [&](const Image& image) { found |= image.object->IsShownInTree() && image.Sprite == Sprite::Find(item.Icon); });
    return found;
  }
  // The packages on the card of an asset hold it.
  static void CheckPackages(const ItemTableData& item) {
    for (const Object* row : Hud().AssetDetailInfoPopup->Scroll->Content->object->Children())
      if (row->IsShownInTree() && !row->Get<AssetDetailInfoContents>())
        EXPECT_TRUE(Shows(*row, item)) << NameOf(item.ItemType) << " is not in its " << row->Name;
  }
  static std::string TakeToast() {
    const std::string text = IsOpen(Hud().MessageWindow) ? Hud().MessageWindow->Text->Text() : "";
    Hud().MessageWindow->object->Hide();
    return text;
  }
  static void Walk(const std::vector<std::string_view>& buttons) {
    for (const std::string_view name : buttons) {
      const Ref<Button> button = Find(name);
      ASSERT_TRUE(button) << name << " is not in reach in " << Where();
      Press(button);
    }
  }
  static void CloseAll() {
    for (int i = 0; i < 6 && Front(); ++i) PressBack();
    EXPECT_TRUE(Hud().IsAllPopupClosed() && !Front()) << Where();
  }
  static void TapQuest(const QuestData& row) {
    Hud().Quest->InitQuest(row.ID);
    User().QuestProgress = 0;
    Hud().Quest->Button->Interactable = true;
    Press(Hud().Quest->Button);
  }
  // The "Go" buttons on the card of an asset.
  static std::vector<Ref<AssetDetailInfoContents>> SourcesOf(Item asset) {
    Hud().ShowItemInfo(int(asset));
    Settle();
    std::vector<Ref<AssetDetailInfoContents>> rows;
    World::Get().ForEach<AssetDetailInfoContents>([&](AssetDetailInfoContents& row) { rows.push_back(&row); });
    return rows;
  }
};

TEST_F(Shortcuts, OfWindowsLeadThereAndTheirWayBackHolds) {
  const struct {
    std::vector<std::string_view> buttons;
    const char *target, *afterBack;
  } cases[] = {
      {{"HeroButton", "WindowTab1", "ShopBtn"}, "SummonPopup 0", "Stage"},
      {{"HeroButton", "WindowTab2", "ShopBtn"}, "SummonPopup 1", "Stage"},
      {{"DragonButton", "WindowTab2", "ShopBtn"}, "SummonPopup 2", "Stage"},
      {{"DragonButton", "GetFruitBtn"}, "DungeonPopup 0", "DragonPopup 0"},
      {{"DragonButton", "WindowTab1", "GetPieBtn"}, "DungeonPopup 1", "DragonPopup 1"},
      {{"DragonButton", "WindowTab3", "GetSkinBtn"}, "DungeonPopup 2", "DragonPopup 3"},
      {{"DragonButton", "WindowTab4", "SwordRuneShopBtn"}, "StorePopup 3", "DragonPopup 4"},
      {{"EquipmentBoxButton", "EquipmentSlots0", "GetDiaBtn"}, "DungeonPopup 4", "SlotInfoPopup"},
      {{"EquipmentBoxButton", "EquipmentSlots0", "GetSocketBtn"}, "StorePopup 2", "SlotInfoPopup"},
      {{"SummonButton", "PackageShopBtn"}, "StorePopup 0", "Stage"},
      {{"TotalSpendBtn", "MoveShopBtn"}, "StorePopup 6", "Stage"},
  };
  for (const auto& [buttons, target, afterBack] : cases) {
    SCOPED_TRACE(buttons.back());
    Root::Instance()->SetContentNew("Dungeon", true);
    Walk(buttons);
    EXPECT_EQ(Where(), target);
    EXPECT_NE(PlayerFacts::IsNew(User(), {"Dungeon"}), Where().starts_with("DungeonPopup"));
    PressBack();
    EXPECT_EQ(Where(), afterBack);
    CloseAll();
  }

  for (const int tip : {HeroPopup::CharacterTab, HeroPopup::SkillTab, HeroPopup::CoworkerTab}) {
    Hud().DefeatWindow->object->Show();
    Press(Hud().DefeatWindow->MoveButtons.at(tip));
    EXPECT_EQ(Where(), fmt::format("HeroPopup {}", tip));
    CloseAll();
  }
}

TEST_F(Shortcuts, ToDungeonsThatTheServerHasLockedLeaveThePlayerWhereHeIs) {
  RemoteData& remote = *Root::Instance()->RemoteData;
  remote.DungeonLock = remote.ApplyContentLockInLive = true;
  const std::pair<std::vector<std::string_view>, const char*> cases[] = {
      {{"DragonButton", "GetFruitBtn"}, "DragonPopup 0"},
      {{"EquipmentBoxButton", "EquipmentSlots0", "GetDiaBtn"}, "SlotInfoPopup"}};
  for (const auto& [buttons, place] : cases) {
    Walk(buttons);
    EXPECT_EQ(Where(), place);
    CloseAll();
  }
}

TEST_F(Shortcuts, OfMainQuestsLeadWhereTheirArrowPromisesUnlessThatIsLocked) {
  using enum QuestType;
  const struct Lead {
    std::vector<QuestType> kinds;
    const char* target;
    Ref<Object> HUD::* lock = nullptr;
  } leads[] = {{{KillEnemy, UseSkill, UseTotem}, "Stage"},
               {{OpenBox}, "HeroPopup 5"},
               {{UpgradeStat}, "HeroPopup 0", &HUD::HeroButtonLock},
               {{UseSkillTicket}, "SummonPopup 0"},
               {{UseCoworkerTicket}, "SummonPopup 1"},
               {{UseRelicTicket}, "SummonPopup 2"},
               {{GachaRune}, "StorePopup 3", &HUD::ShopButtonLock},
               {{Farming}, "FarmingPopup"},
               {{DungeonClear1, DungeonLevel1}, "DungeonPopup 0", &HUD::DungeonButtonLock},
               {{DungeonClear2, DungeonLevel2}, "DungeonPopup 1", &HUD::DungeonButtonLock},
               {{DungeonClear3, DungeonLevel3}, "DungeonPopup 2", &HUD::DungeonButtonLock},
               {{DungeonClear4, DungeonLevel4}, "DungeonPopup 3", &HUD::DungeonButtonLock},
               {{DungeonClear5, DungeonLevel5}, "DungeonPopup 4", &HUD::DungeonButtonLock},
               {{PlayLumbery, PlantSeed, Fishing, DragonTrip, Cook}, "Town", &HUD::TownButtonLock}};
  for (const QuestData& row : Root::Instance()->GameData->TableDataDic<QuestData>()) {
    SCOPED_TRACE(row.ID);
    const auto lead =
        std::ranges::find_if(leads, [&](const Lead& one) { return std::ranges::count(one.kinds, row.QuestType) > 0; });
    ASSERT_NE(lead, std::end(leads));
    if (lead->lock) {
      (Hud().*lead->lock)->Show();
      TapQuest(row);
      EXPECT_EQ(std::pair(Where(), TakeToast()), std::pair(std::string("Stage"), Localized(100001)));
      (Hud().*lead->lock)->Hide();
    }
    TapQuest(row);
    EXPECT_EQ(Where(), lead->target);
    EXPECT_EQ(Hud().Quest->DirectUI->IsShown(), Where() != "Stage" || row.QuestType == UseTotem);
    if (row.QuestType == UseTotem) {
      EXPECT_EQ(TakeToast(), Localized(100957));
      EXPECT_TRUE(Hud().NavigatorHand->PointsIntoBattle());
      Hud().ActivateDragonSkillButton();
      Wait(1.5f);
      EXPECT_NEAR(
          Distance(Hud().NavigatorHand->object->WorldPosition(), Hud().DragonSkillButton->object->WorldPosition()), 0,
          0.01f);
      TapQuest(row);
      EXPECT_TRUE(IsOpen(Hud().NavigatorHand));
      Hud().NavigatorHand->DeactivateHand();
      Hud().DeactivateDragonSkillButton(false);
    }
    CloseAll();
    if (TownMap::Shown()) Press(Hud().VillageExitBtn->Get<Button>());
  }
}

// A tab of the shop stays locked until its step of the tutorial, whatever leads to it.
TEST_F(Shortcuts, ToALockedTabOfTheShopTellWhenItOpens) {
  User().Tutorial = Tutorial::Pet;
  Press(SourcesOf(Item::CostumeTicket).at(0)->GoBtn);
  EXPECT_EQ(Where(), "StorePopup 0");
  EXPECT_NE(TakeToast(), "");
}

TEST_F(Shortcuts, ToAGuildSendNobodyThereBeforeGuildsAreOpen) {
  for (const auto& [isOpen, toast] :
       {std::pair{false, Localized(100001) + " " + Localized(100082, 62)}, {true, Localized(102019)}}) {
    User().Tutorial = isOpen ? Tutorial::Guild : Tutorial::Pet;
    Hud().GuildButtonLock->SetShown(!isOpen);
    for (const auto& row : SourcesOf(Item::CoworkerTicket))
      if (row->Name->Text() == Localized(70534)) Press(row->GoBtn);
    EXPECT_EQ(TakeToast(), toast);
    CloseAll();
  }
}

TEST_F(Shortcuts, ToALockedGuildBossLeaveNoEmptyContainerBehind) {
  Run(GuildPlay::VisitAsMember(1));
  Press(Hud().VillageExitBtn->Get<Button>());
  RemoteData& remote = *Root::Instance()->RemoteData;
  remote.GuildBossLock = remote.ApplyContentLockInLive = true;
  for (const auto& row : SourcesOf(Item::JewelKey2))
    if (row->Name->Text() == Localized(70529)) {
      Press(row->GoBtn);
      break;
    }
  ASSERT_TRUE(BootedGame::IsIn("Village"));
  EXPECT_TRUE(Hud().IsAllPopupClosed());
}

TEST_F(Shortcuts, OfAssetsLeadToAScreenThatOffersThem) {
  Run(GuildPlay::VisitAsMember(1));
  constexpr Item assets[] = {
#define ASSET(Grant, Name, ...) Item::Name,
      CURRENCIES(ASSET)
#undef ASSET
  };
  // These places do not show what they pay.
  const std::map<std::string, std::string> places = {{Localized(38021), "Town"},
                                                     {Localized(38024), "Town"},
                                                     {Localized(38027), "WorldBossSettingPopup"},
                                                     {Localized(70529), "GuildBossPopup"}};
  for (const Item asset : assets) {
    const ItemTableData& item = *Root::Instance()->GameData->GetItemTableData(asset);
    for (std::size_t source = 0;; ++source) {
      if (!BootedGame::IsIn("Stage")) Press(Hud().VillageExitBtn->Get<Button>());
      const auto rows = SourcesOf(asset);
      if (source == 0) CheckPackages(item);
      if (source >= rows.size()) break;
      const std::string name = rows[source]->Name->Text();
      Press(rows[source]->GoBtn);
      if (places.contains(name))
        EXPECT_EQ(Where(), places.at(name)) << NameOf(asset);
      else
        EXPECT_TRUE(Offers(item)) << NameOf(asset) << " from " << name << ", in " << Where();
      CloseAll();
    }
    CloseAll();
  }
}

}  // namespace
}  // namespace kestrune
