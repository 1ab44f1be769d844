#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

class RoulettePopup;

// Sells the roulette's coins for money, and gives free rubies once a day.
class RoulettePackagePopup : public SubPopup {
  CONTENT(RoulettePackagePopup);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, PackageItemTemplate);
  FIELD(Ref<class Button>, RubyButton);

  // Opens it.
  void Initialize(Ref<RoulettePopup> roulette);

 private:
  void BindButtons() override;
  void CheckDailyFree();
  void TakeRubies();

  Ref<RoulettePopup> popup;
};

}  // namespace kestrune
