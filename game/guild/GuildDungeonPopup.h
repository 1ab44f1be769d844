#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the guild dungeon.
class GuildDungeonPopup : public ContentWindow {
  CONTENT(GuildDungeonPopup);

 public:
  // Today's dungeon as the server tells it, set before Initialize. DOW is the day of the week.
  double BossHP = 0;
  int BossLevel = 0, DOW = 0;
  bool LoadFromDungeon = false;

  void Initialize(Ref<ContentUI> content);
  void DeactivateDungeonInfoPopup();

 private:
  void Close() override;
};

}  // namespace kestrune
