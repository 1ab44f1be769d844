#pragma once

#include <vector>

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The promotion tab: a ladder of ranks, climbed by three missions each.
class PromotionPopup : public HeroFrame {
  CONTENT(PromotionPopup);

 public:
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Label>, PrevGrade);
  FIELD(Ref<class Label>, NextGrade);
  FIELD(Ref<class Label>, MaxGrade);
  FIELD(Ref<class Label>, PrevClass);
  FIELD(Ref<class Image>, PrevCharImg);
  FIELD(Ref<class Image>, PrevIcon);
  FIELD(Ref<class Image>, NextIcon);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Button>, StatBonusBtn);
  FIELD(Ref<class Button>, PromoBtn);
  FIELD(Ref<class Button>, StatBtn);
  FIELD(Ref<Object>, PromoteDot);
  FIELD(Ref<class PromotionBonusPopup>, BonusPopup);
  FIELD(Ref<class PromotionUpgradePopup>, UpgradePopup);
  FIELD(std::vector<Ref<class PromotionCondItem>>, PromotionCondItems);
  // What is shown at the highest rank, and below it.
  FIELD(Ref<Object>, MaxPromotion);
  FIELD(Ref<Object>, Bottom_Max);
  FIELD(Ref<Object>, CommonPromotion);
  FIELD(Ref<Object>, Bottom_Common);

  void Initialize(Ref<HeroPopup> window);
  void InitInfo();
  void UpdateButtons();
  void UpdateCombatPower();
  static bool IsMaxPromotion();
  bool CanPromote() const;

  void OnCreate() override;

 private:
  void Claim(int mission);
  void Promote();
  void CheckDots();

  Ref<HeroPopup> popup;
};

}  // namespace kestrune
