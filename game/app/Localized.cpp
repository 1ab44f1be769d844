/*
 * Fetches texts from the tables of Root, which must be loaded first.
 */
#include "game/app/Localized.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"

namespace kestrune {

std::string_view LocalizedText(int id) {
  return Root::Instance()->GameData->LocalizedText(id);
}

}  // namespace kestrune
