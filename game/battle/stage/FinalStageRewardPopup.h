#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The rubies for reaching the last stage of a channel.
class FinalStageRewardPopup : public ContentWindow {
  CONTENT(FinalStageRewardPopup);

 public:
  void Initialize(Ref<ContentUI> content, Action ok);

 private:
  void Close() override;

  Action okAction;
};

}  // namespace kestrune
