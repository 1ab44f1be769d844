#include "game/rules/PayRubies.h"

#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/ui/Messages.h"

namespace kestrune {

bool PayRubies(int price, Contents contents, std::string_view subContents) {
  Root& root = *Root::Instance();
  if (!root.AddDia(-price, contents, subContents)) {
    ShowItemInfo(Item::Dia);
    return false;
  }
  Touches::AwaitPause();
  return true;
}

}  // namespace kestrune
