#pragma once

// Compiled once for each program of tests.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"

namespace kestrune {

// So that a failed comparison shows a text, not bytes.
inline void PrintTo(const Json& json, std::ostream* out) {
  *out << json.Write();
}
template <class E>
  requires std::is_enum_v<E>
void PrintTo(const E& value, std::ostream* out) {
  if constexpr (NamedEnum<E>) *out << NameOf(value) << ' ';
  *out << int(value);
}

}  // namespace kestrune
