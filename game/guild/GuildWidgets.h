#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kestrune {

class GuildData;
class Image;
class Label;

// What the guild's windows show alike.
namespace GuildWidgets {

// The number of flags, and that of emblems.
inline constexpr int MarkCount = 8;
inline constexpr std::size_t NameLength = 16, NoticeLength = 80;

// A number without a picture shows the nearest one.
void ShowMark(Image& flagImage, Image& emblemImage, int flag, int emblem);
// Without a guild: a plain flag.
void ShowMark(const GuildData* guild, Image& flag, Image& emblem);
// What another player wrote: without markup, on one line, and cut after so many characters.
void ShowPlain(Label& label, std::string_view text, std::size_t length = NameLength);
void ShowLevel(Label& label, int exp);
// The way to the next level; "MAX" at the last one.
void ShowExp(Label& text, Image& gauge, int exp);
// "3d ago", "5h ago" or "12m ago".
std::string TimeSince(std::int64_t time);

}  // namespace GuildWidgets

}  // namespace kestrune
