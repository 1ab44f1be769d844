#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The developer's panel of test versions. Each of its changes also sets UserData::Cheat.
class CheatSetting : public Component {
  CONTENT(CheatSetting);

 public:
  FIELD(Ref<class Button>, Level);
  FIELD(Ref<class Button>, Coworker);
  FIELD(Ref<class Button>, Skill);
  FIELD(Ref<class Button>, DragonSword);
  FIELD(Ref<class Button>, DragonLevel);
  FIELD(Ref<class Button>, Ticket);
  FIELD(Ref<class Button>, Gold);
  FIELD(Ref<class Button>, Ruby);
  FIELD(Ref<class InputField>, StageInput);
  FIELD(Ref<class Button>, Stage);
  FIELD(Ref<class Button>, Close);

  // Opens the panel, in a test version only.
  void Initialize();
  METHOD(Initialize);

  void OnCreate() override;

 private:
  void AskToMove();
};

}  // namespace kestrune
