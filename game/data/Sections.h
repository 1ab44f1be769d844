#pragma once

namespace kestrune {

// Each stage has ten sections, counted from 0; these two end with its bosses.
inline constexpr int MidBossSection = 4, StageBossSection = 9;

}  // namespace kestrune
