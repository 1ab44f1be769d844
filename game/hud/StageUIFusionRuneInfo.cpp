#include "game/hud/StageUIFusionRuneInfo.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StageUIFusionRuneInfo);

void StageUIFusionRuneInfo::Initialize(Ref<ContentUI> content, int runeID, int level) {
  contentUI = content;
  BindUIEventListener();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FusionRuneData>(runeID);
  if (!row) return;
  SetLevelText(*Level, level);
  Name->SetText(LocalizedText(row->NameKey));
  BG->Sprite = RoundFrame(7);
  Icon->Sprite = Sprite::Find(row->Icon);
  Descr->SetText(Localized(row->Description, row->StatAt(0, level), row->StatAt(1, level)));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveAt(level)));
}

void StageUIFusionRuneInfo::Close() {
  contentUI->DeactivateFusionRuneInfo();
}

}  // namespace kestrune
