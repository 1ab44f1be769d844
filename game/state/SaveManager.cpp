#include "game/state/SaveManager.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SaveManager);

void SaveManager::AddChangedDataType(DataType) {
  PENDING();
}
void SaveManager::AddChangedAssetType(Item) {
  PENDING();
}
void SaveManager::Save(bool) {
  PENDING();
}

}  // namespace kestrune
