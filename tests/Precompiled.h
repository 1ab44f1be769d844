#pragma once

// Compiled once for each program of tests.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"

namespace kestrune {

// So that a failed comparison shows the text, not the bytes.
inline void PrintTo(const Json& json, std::ostream* out) {
  *out << json.Write();
}

}  // namespace kestrune
