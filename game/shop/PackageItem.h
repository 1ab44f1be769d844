#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "game/shop/IAPItem.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

struct IAPData;

// A package that may be bought so many times in a day, a week, a month or an event.
class PackageItem : public IAPItem {
  CONTENT(PackageItem);

 public:
  FIELD(Ref<class Template>, PackRewardItemPrefab);
  OPTIONAL_FIELD(Ref<Object>, SoldOut);
  FIELD(Ref<class Label>, Valuation);
  FIELD(Ref<class Rect>, RewardTransform);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Limit);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Button>, BuyBtn);
  OPTIONAL_FIELD(Ref<Object>, AssetBG);
  OPTIONAL_FIELD(Ref<class Image>, AssetImg);
  std::vector<Ref<Object>> RewardList;
  // Runs after the next purchase. Set it after Initialize.
  Action buyDoneEvent;

  // In the order of the table.
  static std::vector<const IAPData*> RowsOfType(int type);
  // Shows one card for each row in a list that keeps its cards.
  static std::vector<Ref<PackageItem>> List(Object& list, Template& card, const std::vector<const IAPData*>& rows);

  void Initialize(const IAPData& row);
  void InitPackReward();
  void InitLimitCount();
  void SetAssetImg();
  int GetPackBuyCount() const;
  void BindUIEventListener() { binder.BindUIEventListener(); }

 private:
  void Buy();

  const IAPData* data = nullptr;
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
