#pragma once

#include <span>

namespace kestrune {

// A grade by its weight. Only whole weights count; without any the lowest grade comes.
int DrawGrade(std::span<const double> weights);

}  // namespace kestrune
