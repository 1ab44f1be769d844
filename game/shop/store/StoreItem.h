#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace kestrune {

// A good of the daily shop, bought for rubies so many times a day.
class StoreItem : public Component {
  CONTENT(StoreItem);

 public:
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<Object>, IconBg);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Count);
  FIELD(Ref<class Label>, Remained);
  FIELD(Ref<Object>, SoldOut);

  // Hides itself when the table has no such row.
  void Initialize(int id);
  void ChangeDia(std::int64_t dia);
  void UpdateRemainedCount();
  // Counts and grants one buy that has been paid.
  void AddItem();

  void OnCreate() override;
  void OnShow() override;
  void OnHide() override;

 private:
  int BoughtCount() const;
  void Buy();

  const struct StoreData* storeData = nullptr;
};

}  // namespace kestrune
