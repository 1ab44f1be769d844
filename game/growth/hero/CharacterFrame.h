#pragma once

#include <vector>

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The character tab: class, headline stats, worn runes and relics, and the training.
class CharacterFrame : public HeroFrame {
  CONTENT(CharacterFrame);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Label>, ClassText);
  FIELD(std::vector<Ref<class CharStatInfoItem>>, StatItems);
  // The class's own skill, then its passive ones. They lie outside this tab, since the skill tab shows them too.
  OPTIONAL_FIELD(std::vector<Ref<class ClassSkillItem>>, ClassSkillItems);
  // Each slot's background is the picture of its button.
  FIELD(std::vector<Ref<class Button>>, runeButtons);
  FIELD(std::vector<Ref<class Image>>, runeImg);
  FIELD(std::vector<Ref<class Button>>, relicButtons);
  FIELD(std::vector<Ref<class Image>>, relicImg);
  FIELD(Ref<class HeroTraining>, HeroTraining);

  Ref<HeroPopup> heroPopup;

  void Initialize(Ref<HeroPopup> popup);
  // Writes the name of the class.
  void CheckClassUpLimit();
  void UpdateClassSkillItems();
  void UpdateCharacterStat();
  void UpdateRune();
  void UpdateRelic();

  void OnCreate() override;
};

}  // namespace kestrune
