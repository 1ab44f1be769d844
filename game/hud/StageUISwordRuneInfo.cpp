#include "game/hud/StageUISwordRuneInfo.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StageUISwordRuneInfo);

void StageUISwordRuneInfo::Initialize(Ref<ContentUI> content, int runeID) {
  contentUI = content;
  BindUIEventListener();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonSwordRuneData>(runeID);
  if (!row) return;
  Name->SetText(LocalizedText(row->NameKey));
  Grade->SetText(GradeName(row->Grade));
  BG->Sprite = RoundFrame(row->Grade);
  Icon->Sprite = Sprite::Find(row->Icon);
  Descr->SetText(Localized(row->DescrKey, row->StatValue));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveStat));
}

void StageUISwordRuneInfo::Close() {
  contentUI->DeactivateSwordRuneInfo();
}

}  // namespace kestrune
