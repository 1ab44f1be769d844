#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// Tells a beaten player how to grow stronger.
class DefeatWindow : public Component, public IBackButtonPopup {
  CONTENT(DefeatWindow);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<Object>, Tip);
  FIELD(Ref<Object>, TipText);
  // To the hero, his skills and his coworkers.
  FIELD(std::vector<Ref<class Button>>, MoveButtons);
  FIELD(Ref<class Button>, CloseBtn);

  // Show the object first.
  void Initialize();

  void OnCreate() override;
  void OnHide() override;
  void OnBackButtonPressed() override;

 private:
  Routine OpenRoutine();
  void MoveToHero(int tab);
};

}  // namespace kestrune
