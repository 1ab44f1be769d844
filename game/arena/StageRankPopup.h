#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The ranks by stage and by kills.
class StageRankPopup : public ContentWindow {
  CONTENT(StageRankPopup);

 public:
  bool ShouldUpdateStageRank = false, ShouldUpdateKillRank = false;

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
