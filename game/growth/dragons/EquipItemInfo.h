#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// One relic slot or rune slot in the overview: locked, empty, or with what it holds.
class EquipItemInfo : public Component {
  CONTENT(EquipItemInfo);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, LockedText);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Unequipped);
  FIELD(Ref<class Label>, EquippableText);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Name);
  // Shown for a relic or a sword rune, which has one stat.
  FIELD(Ref<Object>, NormalStat);
  FIELD(Ref<class Label>, Option);
  FIELD(Ref<class Label>, OptionValue);
  // Shown for a fusion rune, which has two stats.
  FIELD(Ref<Object>, FusionRuneStat);
  FIELD(std::vector<Ref<class Label>>, FusionRuneOptionList);
  FIELD(std::vector<Ref<class Label>>, FusionRuneStatList);

  // The id is -1 for an empty slot.
  void InitializeRelic(int idx, int id);
  void InitializeRune(int idx, int id);

 private:
  // False when the slot is locked or empty, so that there is nothing more to show.
  bool ShowState(bool isLocked, const std::string& lockedText, bool isFilled, int equippableText);
  // Level 0 is left out.
  void ShowItem(int nameKey, std::string_view icon, int level, bool isFusionRune);
  void ShowStat(int grade, int statKey, float value);
};

}  // namespace kestrune
