/*
 * Lists what a character is shown and heard with, partly as numbers and partly as texts.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CharacterResourceData : TableData {
  static constexpr TableType Table = TableType::CharacterResource;
  COLUMN(0, int, ID);
  COLUMN(1, int, ProjectileID);
  COLUMN(2, int, SkeletonID);
  COLUMN(3, int, AttackFxID);
  // A view, like the other texts here: whoever keeps one longer than the table has to copy it.
  COLUMN(4, std::string_view, Icon);
  COLUMN(5, std::string_view, CharacterSkin);
  COLUMN(6, std::string_view, HitSound);
  COLUMN(7, int, AOEID);
  COLUMN(8, std::string_view, DeadAnim);
  COLUMN(9, std::string_view, DeadSFX);
  COLUMN(10, std::string_view, BossFace);
  COLUMN(11, int, PrefabKey);
};

}  // namespace kestrune
