#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tween.h"

namespace kestrune {

// The character who explains a step: a portrait and a speech bubble. A tap anywhere closes it.
class GuideTutorialNPC : public Component {
  CONTENT(GuideTutorialNPC);

 public:
  FIELD(Ref<class WidgetGroup>, group);
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<class Image>, NPCImage);
  FIELD(Ref<class Label>, NPCName);
  FIELD(Ref<class Rect>, NPC);
  FIELD(Ref<class Rect>, Speech);
  // The next closing brings in the main screen and points at the first skill instead.
  FIELD(bool, IsFirstFight, false);

  void ActivateNPC(std::string text, Action deactivateAction, bool anim, float posY);
  // Ignored while the panel slides in.
  void Deactivate();
  METHOD(Deactivate);
  // The same at any time: what the speech explains has been done.
  void Finish();
  // Hides the panel at once, without its action.
  void Release();
  void SetText(std::string_view text);

 private:
  void HandOverFirstFight(std::string text, bool report);

  Action DeactivateAction;
  Tween sec;
  bool onNpcAnim = false;
  std::string destText;
};

}  // namespace kestrune
