#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Opens and closes the content windows, which are children of its object.
class ContentUI : public Component {
  CONTENT(ContentUI);

 public:
  struct PopupOrder {
    RECORD(PopupOrder);
    // The path that the window is made from.
    FIELD(std::string, Address);
    FIELD(int, Order, 0);
  };
  FIELD(std::vector<PopupOrder>, PopupOrders);

  // What Root::CreatePopup has made: every window once, and the latest one of each path.
  std::vector<Ref<Component>> AllPopups;
  std::map<std::string, Ref<Object>, std::less<>> activePopups;
};

}  // namespace kestrune
