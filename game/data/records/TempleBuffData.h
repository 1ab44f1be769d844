#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct TempleBuffData : TableData {
  static constexpr TableType Table = TableType::TempleBuff;
  COLUMN(0, int, Grade);
  COLUMN(1, double, Atk);
  COLUMN(2, double, HP);
  COLUMN(3, double, DEF);
  COLUMN(4, double, Cri);
  COLUMN(5, double, CriDmg);
  COLUMN(6, double, SkillDmg);
  COLUMN(7, double, CoworkerDmg);
  COLUMN(8, double, Gold);
  COLUMN(9, double, MoveSpeed);
  COLUMN(10, double, Accuracy);
  COLUMN(11, double, Avoidance);
};

}  // namespace kestrune
