#include "game/modes/worldboss/lobby/WorldBossSetting.h"

#include "engine/ui/Button.h"
#include "game/modes/worldboss/lobby/WorldBossTeam.h"

namespace kestrune {

REGISTER(WorldBossSetting);

using namespace WorldBossTeam;

void WorldBossSetting::Initialize(int tab) {
  SkillDot->SetShown(CanSetNewSkill.Get() == 1);
  DragonDot->SetShown(CanSetNewDragon.Get() == 1);
  DeckEditor::Initialize(WorldBossTeam::Deck(), tab);
}

void WorldBossSetting::OnTabShown(DeckPart part) {
  const bool showsSkills = part == DeckPart::Skills;
  FieldSettingBtn->object->SetShown(showsSkills);
  (showsSkills ? CanSetNewSkill : CanSetNewDragon).Set(0);
  OnSeen();
}

}  // namespace kestrune
