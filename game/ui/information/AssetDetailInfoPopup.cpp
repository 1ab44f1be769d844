#include "game/ui/information/AssetDetailInfoPopup.h"

#include <algorithm>
#include <variant>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/information/AssetDetailInfoContents.h"
#include "game/ui/information/AssetDetailInfoPackage.h"

namespace kestrune {

REGISTER(AssetDetailInfoPopup);
REGISTER(AssetDetailInfoPackage);

namespace {

using enum AssetDetailInfoPopup::ASSET_CONTENTS;
using enum AssetDetailInfoPopup::ASSET_PACKAGES;

// The window with its header alone, what the title and frame of the rows add, and the most that is seen of the rows.
constexpr float HeaderHeight = 296, AroundRows = 68, HighestRows = 720;
// The chains of the shop's event tab begin with this product and the two after it.
constexpr int FirstChain = 23, ChainCount = 3;

struct Row {
  std::variant<AssetDetailInfoPopup::ASSET_CONTENTS, AssetDetailInfoPopup::ASSET_PACKAGES> kind;
  int sub = 0;
};

// The first package that the running event sells; -1 for none.
int FestivalPackage() {
  const auto packages = ConsumeEventPopup::Packages();
  return packages.empty() ? -1 : packages.front()->ID;
}

std::vector<Row> RowsOf(Item asset) {
  switch (asset) {
    case Item::Gold: return {{DUNGEON, 4}};
    case Item::Dia: return {{SHOP, 5}, {DUNGEON, 2}};
    case Item::CoworkerTicket: return {{DAILY, 69}, {SHOP, 0}, {GUILD_SHOP}};
    case Item::DragonFruit: return {{EVENT, 24}, {DUNGEON, 0}, {SHOP, 4}, {GUILD_SHOP}, {ARENA_SHOP}, {WORLD_BOSS}};
    case Item::DragonTear: return {{EVENT, 25}, {DUNGEON, 2}, {SHOP, 4}, {GUILD_SHOP}, {ARENA_SHOP}};
    case Item::DragonSkin: return {{EVENT, 25}, {DUNGEON, 2}, {SHOP, 4}, {ARENA_SHOP}, {WORLD_BOSS}};
    case Item::DragonPie: return {{EVENT, 24}, {DUNGEON, 1}, {SHOP, 4}, {GUILD_SHOP}, {ARENA_SHOP}, {WORLD_BOSS}};
    case Item::DungeonTicket1:
    case Item::DungeonTicket2:
    case Item::DungeonTicket3:
    case Item::DungeonTicket4:
    case Item::DungeonTicket5:
      return {{DAILY, 9 + int(asset) - int(Item::DungeonTicket1)}, {SHOP, 4}, {ARENA_SHOP}, {INFINITY_DUNGEON_SHOP}};
    case Item::RelicTicket: return {{DAILY, 75}, {DUNGEON, 3}, {SHOP, 4}, {ARENA_SHOP}};
    case Item::AccelerateTicket: return {{DAILY, 90}, {SHOP, 4}, {GUILD_SHOP}, {ARENA_SHOP}};
    case Item::Wood:
    case Item::Rock: return {{TOWN, 0}, {SHOP, 4}};
    case Item::DragonCrops: return {{TOWN, 1}, {SHOP, 4}};
    case Item::FertPro:
    case Item::SeedHigh: return {{SHOP, 4}};
    case Item::FarmHammer: return {{TOWN, 1}};
    case Item::AnimalCoin: return {{DUNGEON, 3}};
    case Item::TrainingCoin: return {{DAILY, 13}, {DUNGEON, 4}, {SHOP, 4}, {GUILD_SHOP}};
    case Item::RouletteCoin:
      if (!Root::Instance()->CanAttendRouletteEvent()) return {{DAILY, 26}};
      return {{DAILY, 26}, {ROULETTE_SHOP}};
    case Item::PVPTicket: return {{DAILY, 17}, {ARENA_SHOP}};
    case Item::GuildDungeonTicket:
    case Item::GuildBossTicket:
    case Item::WorldBossTicket: return {{DAILY, 17}};
    case Item::EquipmentDia: return {{DAILY, 57}, {DUNGEON, 3}, {SHOP, 4}, {INFINITY_DUNGEON_SHOP}};
    case Item::JewelKey1: return {{DAILY, 15}, {SHOP, 4}, {INFINITY_DUNGEON_SHOP}};
    case Item::JewelKey2:
    case Item::JewelKey3: return {{DAILY, 15}, {SHOP, 4}, {INFINITY_DUNGEON_SHOP}, {GUILD_BOSS}};
    case Item::CostumeTicket: return {{EVENT, 67}, {SHOP, 1}};
    case Item::Box: return {{EVENT, 23}, {DUNGEON, 1}, {DUNGEON, 4}, {SHOP, 4}};
    case Item::SkillTicket: return {{DAILY, 72}, {SHOP, 4}};
    case Item::EventCoin: return {{DAILY, FestivalPackage()}, {CONSUME_SHOP}};
    default: return {};
  }
}

Ref<EventPackageStore> EventTab() {
  const Ref<StorePopup> store = Root::Instance()->HUD->ContentUI->StorePopup;
  return store ? store->object->GetInChildren<EventPackageStore>() : nullptr;
}

}  // namespace

void AssetDetailInfoPopup::AddListeners() {
  CloseBtn->OnClick.Add(this, &AssetDetailInfoPopup::Close);
}

void AssetDetailInfoPopup::Initialize(int id) {
  binder.BindUIEventListener();
  const Root& root = *Root::Instance();
  const ItemTableData* row = root.GameData->GetItemTableData(Item(id));
  if (!row) return Close();
  Icon->Sprite = Sprite::Find(row->Icon);
  BGIcon->Sprite = Sprite::Find(row->BGIcon);
  Name->SetText(Localized(row->NameKey));
  Description->SetText(Localized(row->DescrKey));
  Quantity->SetText(NameOf(Item(id)).empty() ? "" : NumberText(root.UserData->GetAsset(Item(id))));
  AddContents(id);
}

void AssetDetailInfoPopup::AddContents(int id) {
  ClearContents();
  Sources->Show();
  for (const Row& row : RowsOf(Item(id))) {
    if (const auto* source = std::get_if<ASSET_CONTENTS>(&row.kind))
      AddDetailInfoContents(*source, row.sub);
    else
      AddDetailInfoPackage(std::get<ASSET_PACKAGES>(row.kind), row.sub);
  }
  FitToRows();
}

void AssetDetailInfoPopup::FitToRows() {
  const bool hasRows = std::ranges::any_of(content->Children(), &Object::IsShown);
  Frame->SetHeight(HeaderHeight + (hasRows ? AroundRows + std::min(Scroll->Content->Height(), HighestRows) : 0));
  Scroll->SetVerticalPosition(1);
  Sources->SetShown(hasRows);
}

void AssetDetailInfoPopup::ClearContents() {
  for (Object* row : std::vector(content->Children())) row->Destroy();
}

void AssetDetailInfoPopup::AddDetailInfoContents(ASSET_CONTENTS type, int subType) {
  ContentsPrefab->Make<AssetDetailInfoContents>(content.Get())->Initialize(type, subType);
}

void AssetDetailInfoPopup::AddDetailInfoPackage(ASSET_PACKAGES type, int subType) {
  const Root& root = *Root::Instance();
  if (type == SUMMON || root.HUD->ShopButtonLock->IsShown()) return;
  // A blank card would offer nothing.
  const auto* product = root.GameData->GetTableDataByID<IAPData>(subType);
  if (!product) return;
  if (type == EVENT) return AddEventPackage(subType);
  const auto card = PackagePrefab->Make<PackageItem>(content.Get());
  card->Initialize(*product);
  card->buyDoneEvent = Action(this, [this] { Close(); });
}

void AssetDetailInfoPopup::AddEventPackage(int product) {
  const auto card = StorePackagePrefab->Make<StoreEventPackageItem>(content.Get());
  card->FixIAPID = true;
  card->IAP_ID = product;
  const int chain = product - FirstChain;
  if (const Ref<EventPackageStore> tab = EventTab();
      tab && chain >= 0 && chain < std::min<int>(ChainCount, std::ssize(tab->EventPackItems))) {
    card->IAPList = tab->EventPackItems.at(chain)->IAPList;
    card->FixIAPID = false;
  }
  card->Initialize();
  card->buyDoneEvent = Action(this, [this] {
    if (const Ref<EventPackageStore> tab = EventTab()) tab->UpdateEventPackItems();
    Close();
  });
  if (card->PackListButton) card->PackListButton->object->Hide();
}

void AssetDetailInfoPopup::OnBackButtonPressed() {
  CloseBtn->Press();
}

void AssetDetailInfoPopup::Close() {
  Root::Instance()->HUD->DeactivateAssetDetailInformationPopup();
}

}  // namespace kestrune
