#include "game/growth/hero/CustomizePopup.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/StatType.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/LabData.h"
#include "game/growth/StatTexts.h"
#include "game/growth/hero/HeroLook.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/costumes/CustomEquipPopup.h"
#include "game/growth/hero/costumes/CustomizeItem.h"
#include "game/growth/hero/costumes/CustomizeSetItem.h"
#include "game/hud/Notices.h"
#include "game/state/SaveManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CustomizePopup);

namespace {

constexpr int CostumesText = 38010;

constexpr CustomizeType Categories[] = {CustomizeType::Weapon, CustomizeType::Head,  CustomizeType::Hair,
                                        CustomizeType::Face,   CustomizeType::Armor, CustomizeType::Neck};
constexpr int SetCategory = std::size(Categories);

const CustomizeData* Costume(int id) {
  return Root::Instance()->GameData->GetTableDataByID<CustomizeData>(id);
}

// The part of a stat that comes from the costumes' percentage, among all percentages that raise the stat.
double CostumeShare(double stat, float costumes, LabStat lab, float temple, StatType type) {
  const Root& root = *Root::Instance();
  const float others = root.GetLabBonusStat(lab) + temple + root.GetJewelBonusPercent(type) +
                       root.GetAllBonusStatPercent() + root.GetEquippedCoworkerBonusPercent(type);
  return stat * costumes / (100.0 + others + costumes);
}

}  // namespace

void CustomizePopup::OnCreate() {
  for (int i = 0; i < int(CategoryBtn.size()); ++i) CategoryBtn[i]->OnClick.Add(this, [this, i] { SelectCategory(i); });
  PrevCustomBtn->OnClick.Add(this, &CustomizePopup::Revert);
}

void CustomizePopup::Initialize(Ref<HeroPopup> heroPopup) {
  popup = heroPopup;
  TitleText->SetText(LocalizedText(CostumesText));
  prevCustom = customizingDic = Root::Instance()->UserData->CustomizeDic;
  CustomNotChanged = true;
  CheckCategoryDot();
  SetEquippedCustomItems(customizingDic);
  UpdateCustomBonusStat();
  CategoryBtn.at(0)->Press();
  EquipPopup->object->Hide();
}

void CustomizePopup::DisableFrame() {
  if (!popup || !Root::Instance()) return;
  ShowHat(true);
  if (customizingDic.empty() || CustomNotChanged) return;
  for (const auto& [type, id] : std::exchange(customizingDic, {})) Root::Instance()->SaveCustomizeAttachment(type, id);
  ShowHeroLook();
}

void CustomizePopup::UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slotProperty,
                                        std::string_view attachmentProperty) {
  popup->UpdateSkeletonAnim(sprite, slotProperty, attachmentProperty);
  popup->RepackSkinOnce();
}

void CustomizePopup::ShowHat(bool shown) {
  if (std::exchange(popup->Preview().ShowsHat, shown) != shown) popup->RepackSkinOnce();
}

void CustomizePopup::SaveToCustomizingDic(CustomizeType type, const CustomizeData& data) {
  customizingDic[type] = data.ID;
  CustomNotChanged = false;
}

void CustomizePopup::Revert() {
  customizingDic.clear();
  popup->Preview().Clear();
  for (const auto& [type, id] : prevCustom) TryOn(id);
  popup->RepackSkinOnce();
  SetEquippedCustomItems(prevCustom);
  Root::Instance()->CleanAtlases();
}

void CustomizePopup::CheckCategoryDot() {
  const Root& root = *Root::Instance();
  for (int i = 0; i < SetCategory; ++i) CategoryDot.at(i)->SetShown(root.HasNewCustomizeItem(Categories[i]));
  CategoryDot.at(SetCategory)->SetShown(root.HasNewCustomSet());
}

void CustomizePopup::SelectCategory(int category) {
  Scroll->object->SetShown(category < SetCategory);
  CustomSetScroll->object->SetShown(category >= SetCategory);
  if (category < SetCategory)
    InitCustomItemList(Categories[category]);
  else
    InitCustomSetList();
  ShowHat(category == SetCategory || Categories[category] != CustomizeType::Hair);
  HighlightButton(CategoryBtn, category);
  CheckCategoryDot();
  popup->CheckCustomizeNotice();
  CheckNotices({Notice::Hero});
}

void CustomizePopup::InitCustomItemList(CustomizeType type) {
  const Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  std::vector<const CustomizeData*> rows;
  for (const CustomizeData& row : root.GameData->TableDataDic<CustomizeData>())
    if (row.Type == type && row.IsSkin) rows.push_back(&row);
  std::ranges::sort(rows, {}, [&](const CustomizeData* row) {
    return std::pair(std::ranges::count(user.CustomizeItems, row->ID) == 0, row->ID);
  });

  const std::size_t first = type == CustomizeType::Weapon ? 1 : 0;
  CustomizeItems = ShowEntries<CustomizeItem>(*Scroll->Content->object, *CustomizeItemPrefab, first + rows.size());
  if (first > 0) CustomizeItems[0]->InitWithEmptyWeapon(this);
  for (std::size_t i = 0; i < rows.size(); ++i) CustomizeItems[first + i]->Initialize(this, *rows[i]);
  Scroll->SetVerticalPosition(1);

  // What was new has been seen now.
  for (auto& [id, isNew] : user.CustomNewDic)
    if (const CustomizeData* row = isNew ? Costume(id) : nullptr; row && row->Type == type)
      SaveManager::SetValue(isNew, false, UserData::DataType::ContentInit);
}

void CustomizePopup::InitCustomSetList() {
  for (std::size_t i = 0; i < CustomizeSetItems.size(); ++i) CustomizeSetItems[i]->Initialize(this, i == 0 ? 0 : -1);
}

void CustomizePopup::ActivateEquipPopup(int customId, Action equipAction) {
  const bool isOn =
      std::ranges::any_of(customizingDic, [customId](const auto& worn) { return worn.second == customId; });
  EquipPopup->Open();
  EquipPopup->Initialize(customId, isOn ? Action() : std::move(equipAction));
}

void CustomizePopup::SetEquippedCustomItems(const std::map<CustomizeType, int>& worn) {
  const Ref<Image> icons[] = {Weapon, Head, Hair, Face, Armor, Neck};
  for (int i = 0; i < SetCategory; ++i) {
    const auto found = worn.find(Categories[i]);
    const CustomizeData* row = found == worn.end() ? nullptr : Costume(found->second);
    icons[i]->object->SetShown(row && (row->IsSkin || Categories[i] == CustomizeType::Face));
    if (row) icons[i]->Sprite = Sprite::Find(row->IconName);
  }
}

void CustomizePopup::UpdateCustomBonusStat() {
  const Root& root = *Root::Instance();
  const float atk = root.GetCustomizeBonus(0), hp = root.GetCustomizeBonus(1), def = root.GetCustomizeBonus(2);
  ATKBonus->SetText(PercentText(atk));
  HPBonus->SetText(PercentText(hp));
  DEFBonus->SetText(PercentText(def));
  const double power =
      CostumeShare(root.GetHeroAtk(), atk, LabStat::ATK, root.GetTempleBonusAtkStat(), StatType::ATK) +
      CostumeShare(root.GetHeroHP(), hp, LabStat::HP, root.GetTempleBonusHPStat(), StatType::HP) * 0.1 +
      CostumeShare(root.GetHeroDEF(), def, LabStat::DEF, root.GetTempleBonusDEFStat(), StatType::DEF) * 2;
  CustomCombatPower->SetText(FormatText("{0:N0}", power));
}

}  // namespace kestrune
