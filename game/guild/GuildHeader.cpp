/*
 * Fills the guild header from one GuildData; level and experience bar both come from Exp, so a
 * changed value appears only after another call of Show.
 */
#include "game/guild/GuildHeader.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/guild/GuildWidgets.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {

REGISTER(GuildHeader);

void GuildHeader::Show(const GuildData& guild) {
  GuildWidgets::ShowMark(*GuildFlag, *GuildEmblem, guild.Flag, guild.Emblem);
  GuildWidgets::ShowPlain(*GuildName, guild.Name);
  GuildWidgets::ShowLevel(*GuildLevel, guild.Exp);
  GuildWidgets::ShowExp(*GuildExp, *GuildExpFill, guild.Exp);
}

}  // namespace kestrune
