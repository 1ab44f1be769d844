#include "game/battle/stage/SectionGate.h"

#include "engine/navigation/NavGate.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(SectionGate);

void SectionGate::OnCreate() {
  skeletonAnim = object->Get<Skeleton>();
  obstacle = object->Get<NavGate>();
  obstacle->SetEnabled(false);
}

void SectionGate::OpenSectionGate() {
  obstacle->SetEnabled(false);
  skeletonAnim->Set(OpenAnim);
  skeletonAnim->Queue(IdleAnim, true);
}

void SectionGate::CloseSectionGate() {
  obstacle->SetEnabled(true);
  skeletonAnim->Set(CloseAnim, true);
}

bool SectionGate::IsClosed() const {
  return obstacle && obstacle->IsEnabled();
}

}  // namespace kestrune
