#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Held.h"
#include "engine/tween/Tween.h"

namespace kestrune {

class GuildData;

// The office's panel that founds a guild. The rubies are spent once the server has accepted it.
class GuildCreate : public Component {
  CONTENT(GuildCreate);

 public:
  FIELD(Ref<class GuildMarkPicker>, GuildMark);
  FIELD(Ref<class Button>, CreateBtn);
  FIELD(Ref<class Button>, CancelBtn);
  FIELD(Ref<class InputField>, GuildName);
  // The veil behind the field while it stands above the keyboard.
  FIELD(Ref<Object>, GuildNameInput);
  FIELD(Ref<class WidgetGroup>, Warning);

  void Initialize();
  void OnCreate() override;

 private:
  void AskToCreate();
  static void TakeReply(bool ok, int result, Held<GuildData> guild);
  void ActivateWarning(std::string_view text);
  void RaiseName(bool raised);

  Vec2 originNicknameAnchorPos;
  Tween warningSec;
};

}  // namespace kestrune
