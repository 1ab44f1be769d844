#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct FusionRune;

// One stat before and after a fusion, in percent.
class FusionResultStatItem : public Component {
  CONTENT(FusionResultStatItem);

 public:
  FIELD(Ref<class Label>, StatName);
  FIELD(Ref<class Label>, PrevStat);
  FIELD(Ref<class Label>, CurrStat);
  FIELD(Ref<class Label>, Increase);

  void SetStat(std::string_view name, float prevStat, float currStat, float increase);
};

// Shows the rune that a fusion has raised.
class SwordRuneFusionResult : public Component {
  CONTENT(SwordRuneFusionResult);

 public:
  FIELD(Ref<class Image>, RuneImage);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, PrevLevel);
  FIELD(Ref<class Label>, CurrLevel);
  // The rune's two stats, then its bonus to all of the hero's.
  FIELD(std::vector<Ref<FusionResultStatItem>>, StatItems);
  FIELD(Ref<class Skeleton>, Effect);
  FIELD(Ref<class Button>, Close);

  void Activate(const FusionRune& rune);
  void OnCreate() override;
};

}  // namespace kestrune
