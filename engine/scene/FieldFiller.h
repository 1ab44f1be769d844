#pragma once

#include "engine/scene/Class.h"

namespace kestrune {

// Gives the fields of a component or data asset, inherited ones too, their values from a content file. What the file
// does not name is filled by the field's own name; what then stays empty is an error, unless the field is optional.
void FillFields(Authored& target, const Json& values, ContentReader& reader);

// Copies all fields between two of the same class.
void CopyFields(Authored& from, Authored& to, ContentCopier& copier);

}  // namespace kestrune
