#include <gmock/gmock.h>

#include <map>
#include <set>
#include <type_traits>

#include "engine/net/ScriptedTransport.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/arena/PVPUI.h"
#include "game/data/GameData.h"
#include "game/data/records/DungeonStageData.h"
#include "game/data/records/GuildStoreData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/PVPStoreData.h"
#include "game/data/records/StoreData.h"
#include "game/data/records/TowerStoreData.h"
#include "game/guild/GuildStorePopup.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerStorePopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/information/AssetDetailInfoContents.h"
#include "game/ui/information/AssetInformation.h"
#include "game/ui/information/CoworkerInformation.h"
#include "game/ui/information/DragonInformation.h"
#include "game/ui/information/InfoButtons.h"
#include "game/ui/information/InformationPopup.h"
#include "game/ui/information/SkillInformation.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

class InformationTest : public ItemWindowsTest {
 protected:
  std::string Shown() {
    std::string shown = details.object->IsShown() ? "Details" : "";
    for (const Object* card : info.object->Children())
      if (card->IsShownInTree()) shown += card->Name;
    return shown;
  }
  std::vector<Object*> RowObjects() { return details.object->Find("Content")->Children(); }
  std::vector<std::string> Rows(Item asset) {
    hud->ShowItemInfo(int(asset));
    Wait(0.02f);
    std::vector<std::string> names;
    for (const Object* row : RowObjects()) names.push_back(row->Find("Name")->Get<Label>()->Text());
    return names;
  }
  void Go(Item asset, int row) {
    Rows(asset);
    RowObjects().at(row)->Get<AssetDetailInfoContents>()->GoBtn->Press();
  }

  UserData& user = *root->UserData;
  InformationPopup& info = *hud->InformationPopup;
  AssetDetailInfoPopup& details = *hud->AssetDetailInfoPopup;
};

TEST_F(InformationTest, EachKeyOpensItsCardAndTheBackKeyClosesIt) {
  const std::pair<int, std::string> cases[] = {
      {300001, "Details"},
      {300017, "AssetInfo"},
      {300059, "AssetInfo"},
      {500000, "AssetInfo"},
      {600005, "SwordInfo"},
      {1000002, "AssetInfo"},
      {700008, "DragonInfo"},
      {750001, "CoworkerInfo"},
      {800001, "SkillInfo"},
      // No kind of thing, a dragon that comes from no event, and things that the tables do not have.
      {0, ""},
      {499999, ""},
      {850001, ""},
      {700001, ""},
      {400000, ""},
      {700000, ""},
      {750000, ""},
      {800000, ""},
      {850000, ""},
      {1050001, ""},
  };
  for (const auto& [key, card] : cases) {
    hud->ShowItemInfo(key);
    hud->ShowItemInfo(key);
    EXPECT_EQ(Shown(), card) << key;
    EXPECT_EQ(Stacked(), card.empty() ? 0 : 1) << key;
    if (Stacked() > 0) PressBack();
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(info.object->IsShown());
  }
}

TEST_F(InformationTest, TheAmountIsShownForAssetsOnly) {
  hud->ShowItemInfo(int(Item::RuneTicket));
  EXPECT_EQ(info.AssetInfo->Quantity->Text(), "Owned: 100");
  hud->ShowItemInfo(1000001);
  EXPECT_EQ(info.AssetInfo->Name->Text(), "Carrot");
  EXPECT_FALSE(info.AssetInfo->Quantity->object->IsShown());
}

TEST_F(InformationTest, ACostumeNamesTheStatsThatItRaises) {
  for (const auto& [costume, bonuses] :
       {std::pair{500010, "Attack +3%"}, {501018, "Attack +2%, HP +2%, Defence +2%"}}) {
    hud->ShowItemInfo(costume);
    EXPECT_EQ(info.AssetInfo->Description->Text(), bonuses);
  }
}

TEST_F(InformationTest, CardsShowTheLevelThatThePlayerHas) {
  const SkillInformation& skill = *info.SkillInfo;
  hud->ShowItemInfo(800005);
  EXPECT_EQ(skill.SkillLevel->Text(), "Lv.1");
  user.HeroSkillDic[4].LV = 10;
  hud->ShowItemInfo(800005);
  EXPECT_EQ(skill.SkillDamage->Text(), "Damage 3900%");
  EXPECT_EQ(skill.SkillDuration->Text(), "Duration 1.5s");
  EXPECT_EQ(skill.BonusStatText->Text(), "All hero stats +117.6%");
  hud->ShowItemInfo(800001);
  EXPECT_EQ(skill.SkillDuration->Text(), "Takes effect at once");

  const CoworkerInformation& coworker = *info.CoworkerInfo;
  user.CoworkerDic[0].LV = 3;
  hud->ShowItemInfo(750001);
  EXPECT_EQ(Shown(), "CoworkerInfo");
  EXPECT_EQ(coworker.CoworkerLevel->Text(), "Lv.3");
  EXPECT_EQ(coworker.BonusStatText->Text(), "All hero stats +3.5%");
  EXPECT_EQ(coworker.BuffValue->Text(), "+8%");
  EXPECT_EQ(coworker.BuffCoolDown->Text(), "0m 10s");
  EXPECT_EQ(CoworkerInformation::CoolDownText(90), "1m 30s");
  EXPECT_EQ(CoworkerInformation::CoolDownText(120), "2m");
  EXPECT_EQ(CoworkerInformation::CoolDownText(59.9f), "0m 59s");
}

TEST_F(InformationTest, ADragonTellsWhereItComesFromUntilItIsOwned) {
  hud->ShowItemInfo(700008);
  EXPECT_TRUE(info.DragonInfo->DragonCond->object->IsShown());
  root->AddRewardByItemKey(700008, 1);
  hud->ShowItemInfo(700008);
  EXPECT_FALSE(info.DragonInfo->DragonCond->object->IsShown());
}

TEST_F(InformationTest, AssetsListTheirSources) {
  hud->ShopButtonLock->Hide();
  EXPECT_THAT(Rows(Item::JewelKey2), ElementsAre("Jewel keys", "Shop", "Tower shop", "Guild boss"));
  EXPECT_THAT(Rows(Item::Box), ElementsAre("Smith's chest 1", "Pie Bakery", "Goblin Treasury", "Shop"));
  EXPECT_THAT(Rows(Item::RouletteCoin), ElementsAre("Lucky coins"));
  EXPECT_THAT(Rows(Item::DragonSoul), ElementsAre());
  for (const ItemTableData& item : root->GameData->TableDataDic<ItemTableData>())
    EXPECT_THAT(Rows(item.ItemType), testing::Not(testing::Contains(""))) << item.ID;
  hud->ShopButtonLock->Show();
  EXPECT_THAT(Rows(Item::DragonFruit),
              ElementsAre("Orchard of the Dragon", "Shop", "Guild shop", "Arena shop", "World boss"));
}

TEST_F(InformationTest, TheEventCoinComesWithThePackageOfTheRunningFestival) {
  hud->ShopButtonLock->Hide();
  for (int kind = 0; const char* package : {"Skill festival", "Companion festival", "Relic festival"}) {
    root->RemoteData->CurrentConsumeEvent = {kind++, "202501010000", "203001010000"};
    EXPECT_EQ(Rows(Item::EventCoin).at(0), package);
  }
}

TEST_F(InformationTest, EachSourceOnACardOffersTheAsset) {
  const GameData& tables = *root->GameData;
  std::map<std::string, std::set<int>> goods;
  const auto collect = [&]<class Row>(int name, std::type_identity<Row>) {
    for (const Row& row : tables.TableDataDic<Row>()) goods[Localized(name)].insert(row.ItemKey);
  };
  collect(70534, std::type_identity<GuildStoreData>());
  collect(38043, std::type_identity<PVPStoreData>());
  collect(63008, std::type_identity<TowerStoreData>());
  collect(47004, std::type_identity<StoreData>());
  for (const IAPData& row : tables.TableDataDic<IAPData>())
    goods[Localized(47004)].insert(row.ItemList.begin(), row.ItemList.end());
  for (int dungeon = 0; const int name : {5501, 5506, 5507, 5508, 5505}) {
    const auto& keys = tables.GetTableDataByID<DungeonStageData>(dungeon++)->RewardKeys;
    goods[Localized(name)].insert(keys.begin(), keys.end());
  }
  for (const ItemData& reward : root->GetGuildBossReward()) goods[Localized(70529)].insert(reward.ID);

  hud->ShopButtonLock->Show();
  for (const ItemTableData& item : tables.TableDataDic<ItemTableData>()) {
    hud->DeactivateAssetDetailInformationPopup();
    const std::vector<std::string> sources = Rows(item.ItemType);
    // Other items have a smaller card.
    if (!details.object->IsShown()) continue;
    for (const std::string& source : sources)
      if (const auto found = goods.find(source); found != goods.end())
        EXPECT_TRUE(found->second.contains(item.ID)) << source << " has no " << NameOf(item.ItemType);
  }
}

TEST_F(InformationTest, AGoButtonToALockedPlaceSaysWhy) {
  for (const Ref<Object>& lock : {hud->ShopButtonLock, hud->TowerButtonLock, hud->DungeonButtonLock}) lock->Show();
  const std::tuple<Item, int, std::string> cases[] = {
      {Item::Gold, 0, "Not open yet. Opens at stage 15."},
      {Item::JewelKey2, 1, "Opens at level 50."},
      {Item::JewelKey2, 2, "Join a guild first."},
  };
  for (const auto& [asset, row, toast] : cases) {
    Go(asset, row);
    EXPECT_EQ(Toast(), toast);
    EXPECT_EQ(Shown(), "Details");
  }
}

TEST_F(InformationTest, AGoButtonLeadsToItsSource) {
  MakeWindows();
  hud->ShopButtonLock->Hide();
  hud->TowerButtonLock->Hide();
  content.StorePopup->CategoryBtn = Tabs("shop");
  Go(Item::Dia, 0);
  EXPECT_TRUE(content.StorePopup->object->IsShownInTree());
  root->SetContentNew("Tower", true);
  Go(Item::JewelKey1, 2);
  EXPECT_TRUE(content.TowerPopup->object->IsShownInTree());
  EXPECT_FALSE(content.StorePopup->object->IsShown());
  EXPECT_FALSE(user.ContNewDic.at("Tower"));
  EXPECT_EQ(pressed, "shop5 ");
  EXPECT_TRUE(content.TowerPopup->StorePopup->object->IsShown());
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Stacked(), 2);
}

TEST_F(InformationTest, TheArenaShopOpensWhenTheServerHasAnswered) {
  hud->PVPButtonLock->Hide();
  MakeWindows();
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  static_cast<ScriptedTransport&>(*root->HttpRequest->Transport).OnCall = [](const HttpCall&) {
    return HttpReply::Make(200, R"({"result": 0, "data": {"top_rankers": []}})");
  };
  Go(Item::PVPTicket, 1);
  EXPECT_EQ(Shown(), "Details");
  EXPECT_TRUE(WaitFor([&] { return content.PVPUI->object->IsShownInTree(); }));
  EXPECT_EQ(Shown(), "");
}

TEST_F(InformationTest, TheGuildShopLiesOnTheGuildMap) {
  MakeWindows();
  root->serverData = false;
  Go(Item::CoworkerTicket, 2);
  EXPECT_EQ(Shown(), "");
  ASSERT_TRUE(WaitFor([&] { return content.GuildStorePopup->object->IsShownInTree(); }));
  EXPECT_EQ(root->SceneLoadManager->ActiveScene, "Village");
  Go(Item::CoworkerTicket, 2);
  EXPECT_EQ(Toast(), "You are at the guild already.");
  EXPECT_FALSE(root->IsLoadingStage);
}

TEST_F(InformationTest, ContentWiresButtonsToTheCards) {
  const auto item = Object::Make("item")->Add<ItemInfoButton>();
  item->Type = 2;
  item->ActivateInfo();
  const auto dragon = Object::Make("dragon")->Add<DragonInfoButton>();
  dragon->SpecialDragonIdx = -1;
  dragon->ActivateInfo();
  EXPECT_EQ(Stacked(), 0);
  dragon->SpecialDragonIdx = 0;
  dragon->ActivateInfo();
  EXPECT_EQ(Shown(), "DragonInfo");
  item->Type = 0;
  item->ID = int(Item::Gold);
  item->ActivateInfo();
  EXPECT_EQ(Shown(), "AssetInfo");
}

TEST_F(InformationTest, APackageIsSoldUpToItsLimit) {
  hud->ShopButtonLock->Hide();
  user.DailyPackBuyCount = std::vector(8, 3);
  for (const Item asset : {Item::DungeonTicket1, Item::PVPTicket, Item::WorldBossTicket}) {
    Rows(asset);
    const Ref<PackageItem> card = RowObjects().at(0)->Get<PackageItem>();
    ASSERT_TRUE(card) << NameOf(asset);
    EXPECT_EQ(card->Limit->Text(), "(0/3)");
    EXPECT_TRUE(card->SoldOut->IsShown());
    card->BuyBtn->Press();
    EXPECT_EQ(Toast(), "You have bought all of these.");
    EXPECT_EQ(Shown(), "Details");
  }
}

TEST_F(InformationTest, AChainOffersItsFirstUnboughtPackage) {
  const auto card = Template::Find("Shop/StoreEventPackageItem")->Make<StoreEventPackageItem>(hud->object);
  card->IAP_ID = 23;
  card->IAPList = {23, 27, 28};
  for (const auto& [bought, offered] : {std::pair{23, 27}, {27, 28}, {28, 28}}) {
    user.IAPBuyCountDic[bought] = 1;
    card->Initialize();
    EXPECT_EQ(card->UpdatedIAP_ID, offered);
  }
}

}  // namespace
}  // namespace kestrune
