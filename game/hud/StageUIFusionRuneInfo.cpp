#include "game/hud/StageUIFusionRuneInfo.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/HudWidgets.h"

namespace kestrune {

REGISTER(StageUIFusionRuneInfo);

using namespace HudWidgets;

void StageUIFusionRuneInfo::Initialize(Ref<ContentUI> content, int runeID, int level) {
  contentUI = content;
  BindUIEventListener();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FusionRuneData>(runeID);
  if (!row) return;
  Level->SetText(LevelText(level));
  Name->SetText(LocalizedText(row->NameKey));
  BG->Sprite = UISprite("ui_artifact_box_7");
  Icon->Sprite = UISprite(row->Icon);
  Descr->SetText(Localized(row->Description, row->StatAt(0, level), row->StatAt(1, level)));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveAt(level)));
}

void StageUIFusionRuneInfo::Close() {
  contentUI->DeactivateFusionRuneInfo();
}

}  // namespace kestrune
