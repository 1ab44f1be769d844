#include "game/hud/StageUIFusionRuneInfo.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/hud/HudWidgets.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(StageUIFusionRuneInfo);

using namespace HudWidgets;

void StageUIFusionRuneInfo::Initialize(Ref<ContentUI> content, int runeID, int level) {
  contentUI = content;
  BindUIEventListener();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FusionRuneData>(runeID);
  if (!row) return;
  const auto atLevel = [level](float base) { return base + base * (float(level) - 1); };
  const auto stat = [&](int i) { return i < row->StatValues.size() ? atLevel(row->StatValues[i]) : 0; };
  Level->SetText(LevelText(level));
  Name->SetText(LocalizedText(row->NameKey));
  BG->Sprite = UISprite("ui_artifact_box_7");
  Icon->Sprite = UISprite(row->Icon);
  Descr->SetText(Localized(row->Description, stat(0), stat(1)));
  BonusStatText->SetText(FormatText("+{0}%", atLevel(row->PassiveStat)));
}

void StageUIFusionRuneInfo::Close() {
  contentUI->DeactivateFusionRuneInfo();
}

}  // namespace kestrune
