// Whatever shows an item can be tapped to learn what it is.

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/RewardKey.h"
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
  const auto open = [this] {
    ActivateInformationPopup();
    return InformationPopup;
  };
  switch (const auto [kind, id] = RewardKey(itemKey); kind) {
    case RewardKind::Asset:
      if (std::ranges::count(normalAssetInfo, Item(id)))
        return open()->InitializeWithAsset(AssetInformation::Asset, id);
      ActivateAssetDetailInformationPopup();
      return AssetDetailInfoPopup->Initialize(id);
    case RewardKind::Costume:
      if (const int sword = DragonSwordOf(id); sword >= 0) return open()->InitializeWithSword(sword);
      return open()->InitializeWithAsset(AssetInformation::Costume, id);
    case RewardKind::Dragon:
      if (const auto* dragon = Root::Instance()->TransformationData->GetData(id))
        open()->InitializeWithDragon(dragon->SpecialDragonIdx);
      return;
    case RewardKind::Coworker: return open()->InitializeWithCoworker(id);
    case RewardKind::Skill: return open()->InitializeWithSkill(id);
    case RewardKind::Ingredient: return open()->InitializeWithAsset(AssetInformation::Ingredient, id);
    case RewardKind::Unknown: return;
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
