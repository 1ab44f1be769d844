/*
 * Reads a motion from text and gives its value at a time. Parse takes waves and at most one list
 * of keys, and refuses the whole text if one part is not understood. At adds up the waves and the
 * line through the keys, where the way of the key ahead decides between a hold, an ease and a
 * smooth curve with the slopes from Slope.
 */
#include "engine/skeleton/Motion.h"

#include <charconv>
#include <cmath>
#include <numbers>

namespace kestrune {

namespace {

// Takes the next word off the text.
std::string_view TakeWord(std::string_view& text) {
  // When only blanks are left, find gives npos, and the smaller size empties the text.
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  const std::string_view word = text.substr(0, text.find(' '));
  text.remove_prefix(word.size());
  return word;
}

bool TakeNumber(std::string_view& text, float& number) {
  const std::string_view word = TakeWord(text);
  const char* end = word.data() + word.size();
  const auto result = std::from_chars(word.data(), end, number);
  // The number must fill the word, so "12x" is refused.
  return !word.empty() && result.ec == std::errc{} && result.ptr == end;
}

// Calls back with each part of a text between separators; false as soon as that says so.
template <class Call>
bool Split(std::string_view text, std::string_view separator, Call&& call) {
  while (true) {
    const std::size_t end = text.find(separator);
    if (!call(text.substr(0, end))) return false;
    if (end == text.npos) return true;
    text.remove_prefix(end + separator.size());
  }
}

bool IsEmpty(std::string_view text) {
  return text.find_first_not_of(' ') == text.npos;
}

}  // namespace

std::optional<Motion> Motion::Parse(std::string_view text) {
  Motion motion;
  const bool understood = Split(text, " + ", [&](std::string_view part) {
    std::string_view rest = part;
    if (TakeWord(rest) == "wave") {
      Wave wave{};
      if (!TakeNumber(rest, wave.size) || (!IsEmpty(rest) && !TakeNumber(rest, wave.count)) ||
          (!IsEmpty(rest) && !TakeNumber(rest, wave.ahead)))
        return false;
      motion.waves.push_back(wave);
      return IsEmpty(rest);
    }
    if (!motion.keys.empty()) return false;
    return Split(part, ",", [&](std::string_view written) {
      Key key{};
      if (!TakeNumber(written, key.time)) return false;
      if (IsEmpty(written)) {
        // A lone number is a value at time 0: "5" becomes time 0, value 5. No way may follow it,
        // as "5 hold" fails at the second number.
        key.value = std::exchange(key.time, 0);
      } else if (!TakeNumber(written, key.value)) {
        return false;
      }
      if (const std::string_view way = TakeWord(written); way == "hold") {
        key.way = Key::Way::Hold;
      } else if (!way.empty()) {
        const auto ease = ParseEnum<Ease>(way);
        if (!ease) return false;
        key.way = Key::Way::Eased;
        key.ease = *ease;
      }
      // Times must rise strictly, since At searches them in order and Slope divides by their
      // differences.
      if (!motion.keys.empty() && key.time <= motion.keys.back().time) return false;
      motion.keys.push_back(key);
      return IsEmpty(written);
    });
  });
  return understood ? std::optional(std::move(motion)) : std::nullopt;
}

float Motion::Slope(std::size_t key, float seconds, bool loop) const {
  const std::size_t last = keys.size() - 1;
  if (!loop && (key == 0 || key == last)) return 0;
  // In a loop the neighbours are found round the end and moved by one length: with 0.5 seconds and
  // a last key at 0.4, the key before the first lies at -0.1.
  Key before = keys[key == 0 ? last : key - 1], after = keys[key == last ? 0 : key + 1];
  if (key == 0) before.time -= seconds;
  if (key == last) after.time += seconds;
  const Key& here = keys[key];
  const float in = (here.value - before.value) / (here.time - before.time);
  const float out = (after.value - here.value) / (after.time - here.time);
  // The harmonic mean leans to the flatter side: 1 and 3 give 1.5. At a turning point the slope is
  // 0, so the curve does not overshoot the key.
  return in * out > 0 ? 2 * in * out / (in + out) : 0;
}

float Motion::At(float time, float seconds, bool loop) const {
  float value = 0;
  const float share = seconds > 0 ? time / seconds : 0;
  // "wave 4 2 .25" begins at its peak of 4, a quarter turn ahead.
  for (const Wave& wave : waves)
    value += wave.size * std::sin((share * wave.count + wave.ahead) * 2 * std::numbers::pi_v<float>);
  if (keys.empty()) return value;

  // Finds the first key later than the time. A key exactly at the time counts as reached, so a
  // hold ends right there.
  std::size_t next = 0;
  while (next < keys.size() && keys[next].time <= time) ++next;
  const std::size_t last = keys.size() - 1;
  if (!loop && next == 0) return value + keys[0].value;
  if (!loop && next > last) return value + keys[last].value;
  // In a loop of 1 second with keys at 0.2 and 0.8, time 0.9 runs from the last key to the first:
  // start 0.8, length 0.4, t 0.25.
  const std::size_t from = next == 0 ? last : next - 1, to = next > last ? 0 : next;
  const float start = keys[from].time - (next == 0 ? seconds : 0);
  const float length = keys[to].time + (next > last ? seconds : 0) - start;
  const float a = keys[from].value, b = keys[to].value;
  const float t = length > 0 ? (time - start) / length : 0, rest = 1 - t;
  switch (keys[to].way) {
    case Key::Way::Hold: return value + a;
    case Key::Way::Eased: return value + a + (b - a) * Eased(keys[to].ease, t);
    default:
      // A cubic Hermite curve, which meets both values and both slopes. The slopes are per second,
      // so they are multiplied by the length to suit t.
      return value + rest * rest * ((1 + 2 * t) * a + t * length * Slope(from, seconds, loop)) +
             t * t * ((1 + 2 * rest) * b - rest * length * Slope(to, seconds, loop));
  }
}

}  // namespace kestrune
