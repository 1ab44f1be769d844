#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct EquipmentStepUpData;

// One rung of the step-up offers: free, for an advertisement, or for money.
class EquipmentStepupItem : public Component {
  CONTENT(EquipmentStepupItem);

 public:
  FIELD(Ref<class Template>, PackRewardItemPrefab);
  FIELD(Ref<Object>, SoldOut);
  FIELD(Ref<Object>, Arrow);
  FIELD(Ref<Object>, Tag);
  FIELD(Ref<Object>, Effect);
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<class Label>, Valuation);
  FIELD(Ref<Object>, RewardTransform);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, ADIcon);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Button>, Button);

  void Initialize(Ref<class EquipmentStepupPopup> window, const EquipmentStepUpData& row);

  void OnCreate() override;

 private:
  // Null unless the rung is sold for money.
  const struct IAPData* Product() const;
  bool IsCurrent() const;
  void InitPackReward();
  void Take();
  void Grant();
  void Advance();

  Ref<class EquipmentStepupPopup> popup;
  const EquipmentStepUpData* data = nullptr;
};

}  // namespace kestrune
