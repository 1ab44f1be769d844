#include "game/hud/StageUISwordRuneInfo.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/HudWidgets.h"

namespace kestrune {

REGISTER(StageUISwordRuneInfo);

using namespace HudWidgets;

void StageUISwordRuneInfo::Initialize(Ref<ContentUI> content, int runeID) {
  constexpr int FirstGradeText = 3501;
  contentUI = content;
  BindUIEventListener();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonSwordRuneData>(runeID);
  if (!row) return;
  Name->SetText(LocalizedText(row->NameKey));
  Grade->SetText(LocalizedText(FirstGradeText + row->Grade));
  BG->Sprite = UISprite("ui_artifact_box_" + std::to_string(row->Grade));
  Icon->Sprite = UISprite(row->Icon);
  Descr->SetText(Localized(row->DescrKey, row->StatValue));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveStat));
}

void StageUISwordRuneInfo::Close() {
  contentUI->DeactivateSwordRuneInfo();
}

}  // namespace kestrune
