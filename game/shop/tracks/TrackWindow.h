#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Passes or funds, a tab for each. It always opens on the first.
class TrackWindow : public ContentWindow {
  CONTENT(TrackWindow);

 public:
  FIELD(std::vector<Ref<class TrackPage>>, PassList);
  FIELD(std::vector<Ref<Object>>, PassDot);
  FIELD(std::vector<Ref<class Button>>, PassButtons);
  int SelectedPass = 0;

  void Initialize(Ref<ContentUI> content);
  // The pages that are hidden are filled when they are chosen.
  void RefreshPage();

 protected:
  void CheckDots();

 private:
  void BindButtons() override;
  void Select(int tab);
};

}  // namespace kestrune
