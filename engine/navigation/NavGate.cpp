#include "engine/navigation/NavGate.h"

#include "engine/navigation/NavMesh.h"

namespace kestrune {

REGISTER(NavGate);

void NavGate::Apply() {
  if (NavMesh* mesh = NavMesh::Current()) mesh->SetGateOpen(Gate, !(object->IsShownInTree() && IsEnabled()));
}

}  // namespace kestrune
