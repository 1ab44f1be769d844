#include "game/guild/raid/GuildDungeonItem.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildDungeonItem);

void GuildDungeonItem::Initialize(GuildDungeonPopup& popup, int id, bool isOpen) {
  Title->SetText(LocalizedText(Texts::GuildDungeons + id));
  Locked->SetShown(!isOpen);
  Selected->SetShown(isOpen);
  if (!isOpen) return;
  Level->SetText(popup.BossLevel < 1 ? "-" : LevelText(popup.BossLevel));
  popup.SetHPGauge(id, *GaugeFill, *GaugeFillText);
}

}  // namespace kestrune
