#pragma once

#include "game/town/lumberyard/MiningField.h"

namespace kestrune {

// A few dragon skins or tickets that lie between the trees.
class MiningItem : public FieldThing {
  CONTENT(MiningItem);

 public:
  FIELD(Ref<class SpriteRenderer>, Sprite);
  FIELD(Ref<Object>, Image);

  void Initialize(Ref<Lumberyard> newYard, int newCell) override;
  void DoBuff();

  void OnFrame() override;
};

// A power-up. During the boost it is hidden and cannot be taken.
class MiningBuff : public FieldThing {
  CONTENT(MiningBuff);

 public:
  FIELD(Ref<Object>, Image);
  // Shown where it is taken.
  FIELD(Ref<class Template>, BuffFx);

  void Initialize(Ref<Lumberyard> newYard, int newCell) override;

  void OnFrame() override;

 private:
  virtual void DoBuff() {}
};

class MiningAreaBuff : public MiningBuff {
  CONTENT(MiningAreaBuff);

 private:
  void DoBuff() override;
};

class MiningSpeedBuff : public MiningBuff {
  CONTENT(MiningSpeedBuff);

 private:
  void DoBuff() override;
};

class MiningTimeBuff : public MiningBuff {
  CONTENT(MiningTimeBuff);

 private:
  void DoBuff() override;
};

}  // namespace kestrune
