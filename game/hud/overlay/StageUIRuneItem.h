#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One rune socket of a hero in battle; a tap shows the card of its rune.
class StageUIRuneItem : public Component {
  CONTENT(StageUIRuneItem);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Image>, RuneImage);

  // A rune that the tables don't know counts as an empty socket, which is -1.
  void Initialize(int id, int runeLevel);

  void OnCreate() override;

 private:
  void SetRuneInfo();

  int runeID = -1, level = 0;
};

}  // namespace kestrune
