#pragma once

namespace kestrune {

// The values of the character table's column.
struct AttackType {
  enum : int { Strikes, Explodes, Shoots, FacesLeader, ShootsCrosswise };
};

}  // namespace kestrune
