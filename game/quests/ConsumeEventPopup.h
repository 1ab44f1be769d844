#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The spend event: quests, shop and ranks.
class ConsumeEventPopup : public ContentWindow {
  CONTENT(ConsumeEventPopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(Ref<class ConsumeEventRankPopup>, RankPopup);

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();

 private:
  void Close() override;
};

}  // namespace kestrune
