/*
 * Turns an animation written as timed poses into one line of keys for each channel that some pose
 * touches. Spread cuts the text at its commas and has each key read completely before it writes a
 * line, because a line needs an entry from every key. SpreadLooks then adds the alpha lines of the
 * slots that the poses show. An unknown pose is noted in the caller's error list and the reading
 * goes on.
 */
#include "engine/skeleton/PoseSequence.h"

#include <fmt/format.h>

#include <set>

#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

namespace {

constexpr int MaxLikeness = 8;

std::string_view TakeWord(std::string_view& text) {
  // On blank text the search gives npos, and removing more than the text holds is undefined, hence
  // the minimum.
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  const std::string_view word = text.substr(0, text.find(' '));
  text.remove_prefix(word.size());
  return word;
}

// "face2" belongs to the family "face".
std::string_view FamilyOf(std::string_view slot) {
  // A name of digits alone has the empty family, since npos + 1 wraps to 0.
  return slot.substr(0, slot.find_last_not_of("0123456789") + 1);
}

}  // namespace

Json PoseSequence::Spread(std::string_view sequence, bool loop) {
  std::vector<Key> keys;
  while (!sequence.empty()) {
    const std::string_view written = sequence.substr(0, sequence.find(','));
    sequence.remove_prefix(std::min(written.size() + 1, sequence.size()));
    keys.push_back(ReadKey(written));
  }

  Json spread = Json::MakeObject();
  for (const Key& mover : keys)
    for (const auto& [part, channels] : mover.pose.Members())
      for (const auto& [channel, _] : channels.Members()) {
        Json& lines = spread.Find(part) ? *spread.Find(part) : spread.Set(part, Json::MakeObject());
        // An earlier key has already written this line, with the entries of all keys in it.
        if (lines.Find(channel)) continue;
        // Keys that leave the channel out write this value instead. "0 rest, .15 raise", where
        // raise turns a part by 160, gives "0 0 , .15 160 ".
        const std::string_view rest = channel.starts_with("s") ? "1" : "0";
        std::string line;
        line.reserve(keys.size() * 16);
        for (const Key& key : keys) {
          const Json* value = key.pose[part].Find(channel);
          line.append(line.empty() ? "" : ", ").append(key.time).append(" ");
          line.append(value ? value->NumberText() : rest).append(" ").append(key.way);
        }
        lines.Set(channel, std::move(line));
      }
  SpreadLooks(keys, loop, spread);
  return spread;
}

PoseSequence::Key PoseSequence::ReadKey(std::string_view written) {
  Key key;
  key.time = TakeWord(written);
  const std::string_view name = TakeWord(written);
  key.way = TakeWord(written);
  key.pose = Json::MakeObject();
  // "rest" is not looked up: its pose stays empty, so Spread fills in the resting value
  // everywhere.
  if (name != "rest") ReadPose(name, key);
  return key;
}

void PoseSequence::ReadPose(std::string_view name, Key& key, int depth) {
  const Json* pose = poses.Find(name);
  // Poses that are like each other in a circle end here too, once the depth passes MaxLikeness.
  if (!pose || depth > MaxLikeness) {
    errors.push_back(fmt::format("there is no pose \"{}\"", name));
    return;
  }
  // The other pose is read first, so that a "show" written here replaces the inherited one.
  if (const Json* other = pose->Find("like")) ReadPose(other->AsText(), key, depth + 1);
  key.pose.Members().reserve(pose->Members().size());
  for (const auto& [part, written] : pose->Members()) {
    if (part == "like") continue;
    if (part == "show") {
      key.shown = written.AsText();
      continue;
    }
    // A number is a turn, a list a move and perhaps a turn.
    Json channels = written.IsNumber() || written.IsList() ? Json::MakeObject() : written;
    if (written.IsNumber()) channels.Set("turn", written);
    if (written.IsList()) {
      channels.Members().reserve(written.Items().size());
      constexpr std::string_view Names[] = {"x", "y", "turn"};
      // [3, 4] sets x and y and leaves the turn out; entries after the third are ignored.
      for (std::size_t i = 0; i < std::min(written.Items().size(), std::size(Names)); ++i)
        channels.Set(Names[i], written.Items()[i]);
    }
    key.pose.Set(part, std::move(channels));
  }
}

// A look shows as soon as the way to its pose begins.
void PoseSequence::SpreadLooks(const std::vector<Key>& keys, bool loop, Json& spread) {
  std::set<std::string_view> families;
  for (const Key& key : keys)
    if (!key.shown.empty()) families.insert(FamilyOf(key.shown));
  for (std::size_t slot = 0; slot < data.slots.size(); ++slot) {
    const std::string& name = data.slots[slot].name;
    if (!families.contains(FamilyOf(name))) continue;
    const auto alpha = [&](const Key& key) {
      if (FamilyOf(key.shown) != FamilyOf(name)) return data.rest[data.AlphaOf(slot)];
      return key.shown == name ? 1.0f : 0.0f;
    };
    std::string line;
    if (keys.size() == 1) line = fmt::format("{}", alpha(keys[0]));
    // Each entry pairs the time of one key with the look of the next. For "face2", keys at 0, .3
    // and .8 that show face1, face2, face1 give "0 1 hold, .3 0 hold"; a loop adds ".8 0 hold",
    // taken from the first key.
    for (std::size_t i = 1; i < keys.size() + (loop && keys.size() > 1); ++i)
      line += fmt::format("{}{} {} hold", line.empty() ? "" : ", ", keys[i - 1].time, alpha(keys[i % keys.size()]));
    spread.Set(name, Json::MakeObject({{"alpha", line}}));
  }
}

}  // namespace kestrune
