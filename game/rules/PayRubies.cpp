#include "game/rules/PayRubies.h"

#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/ui/Messages.h"

namespace kestrune {

bool PayRubies(int price, Contents contents, std::string_view subContents) {
  static int lastRun = 0;
  const int run = Touches::RunOfTaps();
  if (run != 0 && run == lastRun) return false;
  Root& root = *Root::Instance();
  if (!root.AddDia(-price, contents, subContents)) {
    ShowItemInfo(Item::Dia);
    return false;
  }
  lastRun = run;
  return true;
}

}  // namespace kestrune
