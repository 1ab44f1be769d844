#include "game/guild/GuildWidgets.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/GuildLevelData.h"
#include "game/net/requests/GuildData.h"
#include "game/rules/TimeManager.h"
#include "game/ui/RankWidgets.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int DaysAgoText = 70501, HoursAgoText = 70502, MinutesAgoText = 70503;

int LevelOf(int exp) {
  GuildData guild;
  guild.Exp = exp;
  return guild.GetGuildLevel();
}

}  // namespace

void GuildWidgets::ShowMark(Image& flagImage, Image& emblemImage, int flag, int emblem) {
  flagImage.Sprite = Sprite::Find("icon_flag_" + std::to_string(std::clamp(flag, 1, MarkCount)));
  emblemImage.Sprite = Sprite::Find("icon_symbol_" + std::to_string(std::clamp(emblem, 1, MarkCount)));
}

void GuildWidgets::ShowMark(const GuildData* guild, Image& flag, Image& emblem) {
  ShowMark(flag, emblem, guild ? guild->Flag : 1, guild ? guild->Emblem : 1);
  emblem.object->SetShown(guild != nullptr);
}

void GuildWidgets::ShowPlain(Label& label, std::string_view text, std::size_t length) {
  std::string plain;
  std::size_t count = 0;
  for (const unsigned char byte : text) {
    const bool beginsCharacter = (byte & 0xC0) != 0x80;
    if ((beginsCharacter && count++ == length) || plain.size() >= 4 * length) {
      plain += "…";
      break;
    }
    plain += byte < ' ' ? ' ' : char(byte);
  }
  label.Markup = false;
  label.SetText(plain);
}

void GuildWidgets::ShowLevel(Label& label, int exp) {
  label.SetText(LevelText(LevelOf(exp)));
}

void GuildWidgets::ShowExp(Label& text, Image& gauge, int exp) {
  const auto levels = Root::Instance()->GameData->TableDataDic<GuildLevelData>();
  const int level = LevelOf(exp);
  const GuildLevelData* row = level < levels.size() ? levels.Find(level) : nullptr;
  const std::int64_t gained = std::int64_t(exp) - (row && level > 1 ? row->ObtainedExp : 0);
  text.SetText(row ? FormatText("{0}/{1}", gained, row->LevelUpExp) : "MAX");
  gauge.Fill = row ? Share(double(gained), row->LevelUpExp) : 1;
}

std::string GuildWidgets::TimeSince(std::int64_t time) {
  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  const std::int64_t elapsed = now - std::min(std::max<std::int64_t>(time, 0), now);
  if (elapsed >= 86400) return Localized(DaysAgoText, elapsed / 86400);
  return elapsed >= 3600 ? Localized(HoursAgoText, elapsed / 3600) : Localized(MinutesAgoText, elapsed / 60);
}

}  // namespace kestrune
