#include "game/growth/cards/CoworkerInfo.h"

#include "game/ui/information/CoworkerInformation.h"

namespace kestrune {

REGISTER(CoworkerInfo);

void CoworkerInfo::ShowFacts(int id, int) {
  Facts->SetInfo(id);
}

}  // namespace kestrune
