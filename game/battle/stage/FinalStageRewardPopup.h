#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The rubies for reaching the last stage of a channel.
class FinalStageRewardPopup : public ContentWindow {
  CONTENT(FinalStageRewardPopup);

 public:
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Button>, Button);

  void Initialize(Ref<ContentUI> content, Action ok);

 private:
  void BindButtons() override;
  // However the player closes the window, he gets the rubies.
  void Close() override;

  Action okAction;
};

}  // namespace kestrune
