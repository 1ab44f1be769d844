#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct CustomizeData;

// A costume on sale.
class CustomStoreItem : public Component {
  CONTENT(CustomStoreItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, ATK);
  FIELD(Ref<class Label>, HP);
  FIELD(Ref<class Label>, DEF);
  FIELD(Ref<Object>, PriceObj);
  FIELD(Ref<Object>, SoldOut);
  FIELD(Ref<Object>, Select);

  void Initialize(Ref<class CustomStore> customStore, const CustomizeData& row);
  const CustomizeData& GetData() const { return *data; }
  static bool IsOwned(int id);

  void OnCreate() override;

 private:
  Ref<class CustomStore> store;
  const CustomizeData* data = nullptr;
};

}  // namespace kestrune
