#pragma once

#include <string>

#include "engine/base/Decimal.h"
#include "engine/scene/Component.h"

namespace kestrune {

struct TotalSpendRewardData;

// One tier of the total-spend event. Its threshold is a multiple of what the store asks for the first product.
class TotalSpendRewardItem : public Component {
  CONTENT(TotalSpendRewardItem);

 public:
  FIELD(Ref<class Template>, ItemPrefab);
  FIELD(Ref<Object>, Content);
  FIELD(Ref<Object>, RewardGet);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Button>, MoveShopBtn);
  FIELD(Ref<class Button>, GetRewardBtn);
  FIELD(Ref<class Label>, TotalSpendAmount);
  FIELD(Ref<class Label>, TotalSpendExp);
  FIELD(Ref<class Image>, TotalSpendGauge);

  void Initialize(Ref<class TotalSpendPopup> window, const TotalSpendRewardData& row);
  void InitRewardItem();
  void UpateSpendAmount();
  void UpdateSpendExp();
  void CheckCanGetReward();
  // False until the store has told the price of the first product, on which the threshold depends.
  bool HasSpendEnough() const;
  bool CanGetReward() const;
  static std::string FormatWithCeiling(Decimal value, int digits);

  void OnCreate() override;

 private:
  Decimal Threshold() const;
  bool IsClaimed() const;
  void Claim();
  void GoToShop();

  Ref<class TotalSpendPopup> popup;
  const TotalSpendRewardData* data = nullptr;
};

}  // namespace kestrune
