#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What guild coins buy.
class GuildStorePopup : public ContentWindow {
  CONTENT(GuildStorePopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void InitializeStoreItems();

 private:
  void Close() override;
};

}  // namespace kestrune
