#include "game/ui/information/AssetInformation.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/Grades.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/ItemTableData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(AssetInformation);

namespace {

// "Attack +2%, HP +2%", without the stats that the costume does not raise.
std::string BonusesOf(const CustomizeData& row) {
  std::string bonuses;
  for (const auto& [stat, percent] :
       {std::pair{Texts::Attack, row.BonusATK}, {Texts::HP, row.BonusHP}, {Texts::Defence, row.BonusDEF}})
    if (percent > 0) bonuses += FormatText("{0}{1} +{2}%", bonuses.empty() ? "" : ", ", LocalizedText(stat), percent);
  return bonuses;
}

}  // namespace

bool AssetInformation::Initialize(int type, int id) {
  BindUIEventListener();
  const Root& root = *Root::Instance();
  if (type == Asset) {
    const ItemTableData* row = root.GameData->GetItemTableData(Item(id));
    if (!row) return false;
    Fill(row->Icon, row->BGIcon, row->NameKey, Localized(row->DescrKey));
    Quantity->SetText(Localized(6049) + ": " + NumberText(root.UserData->GetAsset(Item(id))));
  } else if (type == Costume) {
    const auto* row = root.GameData->GetTableDataByID<CustomizeData>(id);
    if (!row) return false;
    Fill(row->IconName, GradeBox(0), row->NameKey, BonusesOf(*row));
  } else {
    const auto* row = type == Ingredient ? root.GameData->GetTableDataByID<CookFarmingData>(id) : nullptr;
    if (!row) return false;
    Fill(row->Icon, GradeBox(0), row->NameKey, Localized(81151 + id));
  }
  // Only assets fill this line: for a costume or an ingredient it would show the quantity of an earlier asset.
  Quantity->object->SetShown(type == Asset);
  return true;
}

void AssetInformation::Fill(std::string_view icon, std::string_view bg, int nameKey, std::string_view description) {
  Icon->Sprite = Sprite::Find(icon);
  BGIcon->Sprite = Sprite::Find(bg);
  Name->SetText(Localized(nameKey));
  Description->SetText(description);
}

}  // namespace kestrune
