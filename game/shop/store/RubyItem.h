#pragma once

#include "game/shop/IAPItem.h"

namespace kestrune {

// A pack of rubies for real money.
class RubyItem : public IAPItem {
  CONTENT(RubyItem);

 public:
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, ItemCount);

  // Hides itself when the table has no such row.
  void Initialize(int id);

  void OnCreate() override;

 private:
  const struct IAPData* data = nullptr;
};

}  // namespace kestrune
