/*
 * Writes one log line for a failed call, with the component's class and object path when a
 * component is given.
 */
#include "engine/scene/Guard.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace kestrune {

void ReportFailure(const Component* where, const char* what, const char* error) {
  if (where)
    Log::Error("{} of {} on {}: {}", what, where->GetClass().name, where->object->Path(), error);
  else
    Log::Error("{}: {}", what, error);
}

}  // namespace kestrune
