#pragma once

namespace kestrune {

struct CustomizeSetData;

// A set comes with a class, or with the last of its pieces.
bool IsSetOwned(const CustomizeSetData& set);

}  // namespace kestrune
