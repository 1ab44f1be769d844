#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The choice of a dish before a battle. Every way out starts the battle, with the chosen dish if there is one.
class DishSelectPopup : public ContentWindow {
  CONTENT(DishSelectPopup);

 public:
  FIELD(Ref<class ItemGrid>, Scroll);
  // The best dish for each stat.
  FIELD(Ref<class ItemGrid>, RecommendList);
  FIELD(Ref<class DishDetail>, Detail);
  FIELD(Ref<class Button>, StartBtn);

  void Initialize(Ref<ContentUI> content);

 private:
  void BindButtons() override;
  void Close() override;
  void SetRecommendItems();
  void UseDish();
};

}  // namespace kestrune
