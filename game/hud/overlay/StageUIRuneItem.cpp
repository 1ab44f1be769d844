#include "game/hud/overlay/StageUIRuneItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

REGISTER(StageUIRuneItem);

namespace {

// Empty for a rune that the table does not have.
template <class Row>
std::string_view IconOf(int id) {
  const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(id);
  return row ? row->Icon : std::string_view();
}

}  // namespace

void StageUIRuneItem::OnCreate() {
  Button->OnClick.Add(this, [this] {
    if (runeID >= FirstFusionRune)
      ShownContentUI().ActivateFusionRuneInfo(runeID, level);
    else if (runeID != -1)
      ShownContentUI().ActivateSwordRuneInfo(runeID);
  });
}

void StageUIRuneItem::Initialize(int id, int runeLevel) {
  runeID = id;
  level = runeLevel;
  SetRuneInfo();
}

void StageUIRuneItem::SetRuneInfo() {
  const std::string_view icon =
      runeID >= FirstFusionRune ? IconOf<FusionRuneData>(runeID) : IconOf<DragonSwordRuneData>(runeID);
  RuneImage->object->SetShown(!icon.empty());
  if (icon.empty())
    runeID = -1;
  else
    RuneImage->Sprite = Sprite::Find(icon);
}

}  // namespace kestrune
