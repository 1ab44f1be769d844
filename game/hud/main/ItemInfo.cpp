// Whatever shows an item can be tapped to learn what it is.

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"
#include "game/hud/HUD.h"
#include "game/ui/PopupManager.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "game/ui/information/AssetInformation.h"
#include "game/ui/information/InformationPopup.h"

namespace kestrune {

namespace {

// These get the simple card; all other assets also tell where they come from.
constexpr Item normalAssetInfo[] = {
    Item::RuneTicket,      Item::LumberyTicket, Item::FertBasic,     Item::SeedBasic,    Item::SeedMid,
    Item::PVPCoin,         Item::GuildCoin,     Item::FishingHammer, Item::TowerCoin,    Item::StagePass,
    Item::LevelPass,       Item::BoxPass,       Item::SkillPass,     Item::CoworkerPass, Item::RubyFund,
    Item::DragonFruitFund, Item::BoxFund,       Item::Membership1,   Item::Membership2,  Item::Membership3,
};

template <class Popup>
void ShowOnce(Popup& popup) {
  if (!popup.object->IsShown()) PopupManager::Instance()->PushPopup(&popup);
  popup.object->Show();
}

template <class Popup>
void Close(Popup& popup) {
  popup.object->Hide();
  PopupManager::Instance()->RemovePopup(&popup);
}

}  // namespace

void HUD::AddItemInfo(Ref<Object> parent, int itemKey, std::function<void()> callback) {
  const auto found = std::ranges::find(parent->Children(), "ItemInfoButton", &Object::Name);
  const Ref<Object> slot = found != parent->Children().end() ? *found : ItemInfoButtnPrefab->Make(parent.Get());
  slot->Name = "ItemInfoButton";
  Event<>& click = slot->Get<Button>()->OnClick;
  click.Clear();
  click.Add(this, callback ? std::move(callback) : [this, itemKey] { ShowItemInfo(itemKey); });
}

void HUD::ShowItemInfo(int itemKey) {
  const auto isIn = [itemKey](int first, int last) { return itemKey >= first && itemKey <= last; };
  const auto open = [this] {
    ActivateInformationPopup();
    return InformationPopup;
  };
  if (isIn(750001, 800000)) {
    open()->InitializeWithCoworker(itemKey - 750001);
  } else if (isIn(1000001, 1050001)) {
    open()->InitializeWithAsset(AssetInformation::Ingredient, itemKey - 1000001);
  } else if (isIn(500000, 700000)) {
    open()->InitializeWithAsset(AssetInformation::Costume, itemKey);
  } else if (std::ranges::count(normalAssetInfo, Item(itemKey))) {
    open()->InitializeWithAsset(AssetInformation::Asset, itemKey);
  } else if (isIn(300001, 400000)) {
    ActivateAssetDetailInformationPopup();
    AssetDetailInfoPopup->Initialize(itemKey);
  } else if (isIn(700001, 750000)) {
    if (const auto* dragon = Root::Instance()->TransformationData->GetData(itemKey - 700001))
      open()->InitializeWithDragon(dragon->SpecialDragonIdx);
  } else if (isIn(800001, 850000)) {
    open()->InitializeWithSkill(itemKey - 800001);
  }
}

void HUD::ActivateInformationPopup() {
  ShowOnce(*InformationPopup);
}
void HUD::DeactivateInformationPopup() {
  Close(*InformationPopup);
}
void HUD::ActivateAssetDetailInformationPopup() {
  ShowOnce(*AssetDetailInfoPopup);
}
void HUD::DeactivateAssetDetailInformationPopup() {
  Close(*AssetDetailInfoPopup);
}

}  // namespace kestrune
