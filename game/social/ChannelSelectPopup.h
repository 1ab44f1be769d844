/*
 * Declares a window that either of two Initialize calls sets up.
 */
#pragma once

#include <vector>

#include "engine/base/Json.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The forward declaration is enough, as the type appears here only inside a reference to a vector.
struct AccountData;

// The choice of a server channel.
class ChannelSelectPopup : public ContentWindow {
  CONTENT(ChannelSelectPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void Initialize(Ref<ContentUI> content, const std::vector<AccountData>& accounts, const Json& players);

 private:
  void Close() override;
};

}  // namespace kestrune
