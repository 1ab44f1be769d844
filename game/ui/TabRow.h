#pragma once

#include <vector>

#include "engine/scene/Ref.h"

namespace kestrune {

class Button;

// Shares the width of a row among its tabs by the length of the texts in sight, which differs from language to
// language.
void ShareRowByText(const std::vector<Ref<Button>>& tabs);

}  // namespace kestrune
