#pragma once

#include <string_view>

#include "game/ui/ContentWindow.h"

namespace kestrune {

class Sprite;

// The hero window: stats, training, promotion, cards, costumes and equipment.
class HeroPopup : public ContentWindow {
  CONTENT(HeroPopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, CategoryBtns);
  FIELD(Ref<class CustomizePopup>, CustomizeFrame);

  void Initialize();
  // Dresses the preview as the hero is dressed.
  void LoadAttachment();
  void UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slot, std::string_view attachment);
  void CheckCharacterNotice();

 private:
  void Close() override;
};

}  // namespace kestrune
