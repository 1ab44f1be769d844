#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A row that summons batches of 15 and 30 of one category: skills, coworkers or relics. For runes it only shows a
// count, which begins at 0. No screen uses it, and none should: its price in rubies is lower than the summon menu's.
class StoreListItem : public Component {
  CONTENT(StoreListItem);

 public:
  static constexpr int Price1 = 15, Price2 = 30, RubyPerTicket = 70;

  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlock);
  FIELD(Ref<class Button>, GachaBtn1);
  FIELD(Ref<class Button>, GachaBtn2);
  FIELD(Ref<class Label>, GachaPrice1);
  FIELD(Ref<class Label>, GachaPrice2);
  FIELD(Ref<class Image>, GachaIcon1);
  FIELD(Ref<class Image>, GachaIcon2);
  FIELD(Ref<Object>, Dot1);
  FIELD(Ref<Object>, Dot2);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(Ref<class Label>, Exp);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Goods);

  void Initialize(int category);

  void OnCreate() override;

 private:
  static constexpr int Runes = 3;

  int GetGoods() const;
  void ChangeGoods(int count);
  void SetExp();
  void UpdateButton();
  // Changes only the look: the buttons work while locked, too.
  void CheckUnlock();
  void Summon(int buttonIdx, int count);

  int idx = Runes;
};

}  // namespace kestrune
