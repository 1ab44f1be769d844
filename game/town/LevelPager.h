#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// A popup that shows one level at a time, and pages from the first to the last.
class LevelPager : public SubPopup {
  CONTENT(LevelPager);

 public:
  FIELD(Ref<class Button>, PrevBtn);
  FIELD(Ref<class Button>, NextBtn);

 protected:
  void ShowLevel(int level);
  virtual int LastLevel() const = 0;
  virtual void Fill(int level) = 0;

 private:
  void BindButtons() override;

  int currLevel = 1;
};

}  // namespace kestrune
