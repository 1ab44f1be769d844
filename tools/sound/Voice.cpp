#include "tools/sound/Voice.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <stdexcept>
#include <utility>

#include "tools/sound/Recording.h"

namespace kestrune {

namespace {

constexpr double Turn = 2 * std::numbers::pi;

double Shifted(double pitch, double halfTones) {
  return pitch * std::exp2(halfTones / 12);
}

// "a>b" or "a"
std::pair<double, double> ReadGlide(std::string_view text) {
  const std::size_t arrow = text.find('>');
  const double from = ReadPitch(text.substr(0, arrow));
  return {from, arrow == std::string_view::npos ? from : ReadPitch(text.substr(arrow + 1))};
}

Voice::Wave ReadWave(std::string_view name) {
  constexpr std::array<std::string_view, 7> Names = {"sine", "triangle", "saw", "noise", "pluck", "bell", "wood"};
  const auto found = std::ranges::find(Names, name);
  if (found == Names.end()) throw std::runtime_error(fmt::format("\"{}\" is no wave", name));
  return static_cast<Voice::Wave>(found - Names.begin());
}

// Rounds the corner of a saw wave, which would whistle otherwise.
double Corner(double phase, double step) {
  if (phase < step) {
    const double t = phase / step;
    return t + t - t * t - 1;
  }
  if (phase > 1 - step) {
    const double t = (phase - 1) / step;
    return t * t + t + t + 1;
  }
  return 0;
}

struct Partial {
  double ratio, volume, life;
};

const std::vector<Partial>& PartialsOf(Voice::Wave wave) {
  static const std::vector<Partial> pluck = {{1, 1, 1},       {2, 0.55, 0.7}, {3, 0.32, 0.5},  {4, 0.2, 0.36},
                                             {5, 0.12, 0.28}, {6, 0.08, 0.2}, {7, 0.05, 0.15}, {8, 0.03, 0.12}};
  static const std::vector<Partial> bell = {
      {1, 1, 1}, {2, 0.45, 0.8}, {2.76, 0.3, 0.5}, {5.4, 0.16, 0.25}, {8.93, 0.08, 0.1}};
  static const std::vector<Partial> wood = {{1, 1, 1}, {3.98, 0.3, 0.3}, {9.2, 0.12, 0.12}};
  return wave == Voice::Wave::Pluck ? pluck : wave == Voice::Wave::Bell ? bell : wood;
}

// Two low-passes in a row and a high-pass.
class Filter {
 public:
  explicit Filter(double thin) : high(thin > 0 ? Share(thin) : 0) {}
  void SetCut(double cut) { low = cut > 0 ? Share(cut) : 1; }
  double operator()(double sample) {
    first += (sample - first) * low;
    second += (first - second) * low;
    rumble += (second - rumble) * high;
    return second - rumble;
  }

 private:
  static double Share(double frequency) { return 1 - std::exp(-Turn * frequency / SampleRate); }

  double low = 1, high, first = 0, second = 0, rumble = 0;
};

}  // namespace

double ReadPitch(std::string_view text) {
  double number = 0;
  const char* const end = text.data() + text.size();
  if (std::from_chars(text.data(), end, number).ptr == end && !text.empty()) return number;
  constexpr std::array<int, 7> Steps = {9, 11, 0, 2, 4, 5, 7};  // from a to g, above c
  if (text.size() >= 2 && text[0] >= 'a' && text[0] <= 'g') {
    const bool sharp = text[1] == '#';
    const int step = Steps[text[0] - 'a'] + sharp, octave = text[text.size() - 1] - '0';
    if (text.size() == (sharp ? 3u : 2u) && octave >= 0 && octave <= 9)
      return Shifted(440, step - 9 + (octave - 4) * 12);
  }
  throw std::runtime_error(fmt::format("\"{}\" is no pitch", text));
}

Voice::Voice(const Recipe& recipe) {
  if (const RecipeLayer& layer = recipe.layers[0]; layer.what == "recorded") {
    const auto number = [&layer](const char* name) { return static_cast<int>(layer.Number(name, 0)); };
    recorded = {number("program"), number("key"), layer.Number("length", 0.3), layer.Number("volume", 1)};
    return;
  }
  for (const RecipeLayer& layer : recipe.layers) {
    Tone tone{};
    tone.wave = ReadWave(layer.what);
    std::tie(tone.from, tone.to) = ReadGlide(layer.Text("pitch", "440"));
    tone.at = layer.Number("at", 0);
    tone.length = layer.Number("length", 0.3);
    tone.attack = layer.Number("attack", 0.003);
    tone.decay = layer.Number("decay", 0.2);
    tone.sustain = layer.Number("sustain", 0);
    tone.release = layer.Number("release", 0.05);
    tone.volume = layer.Number("volume", 1);
    std::tie(tone.cutFrom, tone.cutTo) = ReadGlide(layer.Text("cut", "0"));
    tone.thin = layer.Number("thin", 0);
    if (layer.Has("shake")) {
      const std::vector<double> shake = layer.Numbers("shake", 2);
      tone.shakeDepth = shake[0];
      tone.shakeSpeed = shake[1];
    }
    tone.wide = layer.Number("wide", 0);
    tone.repeat = 1;
    if (layer.Has("repeat")) {
      const std::vector<double> repeat = layer.Numbers("repeat", 2);
      tone.repeat = static_cast<int>(repeat[0]);
      tone.gap = repeat[1];
    }
    tones.push_back(tone);
  }
}

std::vector<Samples> Voice::PlayRecording(double pitch, double length) const {
  const int key = pitch > 0 ? static_cast<int>(std::lround(69 + 12 * std::log2(pitch / 440))) : recorded->key;
  std::vector<Samples> sound = PlayRecorded(recorded->program, key, length > 0 ? length : recorded->length);
  for (Samples& side : sound)
    for (float& sample : side) sample *= static_cast<float>(recorded->volume);
  return sound;
}

std::vector<Samples> Voice::Play(double pitch, double length) const {
  if (recorded) return PlayRecording(pitch, length);
  double end = 0;
  for (const Tone& tone : tones)
    end = std::max(end, tone.at + (tone.repeat - 1) * tone.gap + (length > 0 ? length : tone.length) + tone.release);
  Samples sound(static_cast<std::size_t>(end * SampleRate) + 1);
  for (const Tone& tone : tones) {
    const double from = pitch > 0 ? pitch : tone.from, to = pitch > 0 ? pitch : tone.to;
    Add(sound, tone, from, to, length > 0 ? length : tone.length);
    if (tone.wide > 0) Add(sound, tone, Shifted(from, tone.wide / 100), Shifted(to, tone.wide / 100), length);
  }
  return {std::move(sound)};
}

void Voice::Add(Samples& sound, const Tone& tone, double from, double to, double length) {
  if (length <= 0) length = tone.length;
  const auto count = static_cast<std::size_t>((length + tone.release) * SampleRate);
  std::vector<double> once(count);

  if (tone.wave >= Wave::Pluck) {
    // A sum of dying sines, each from the two samples before.
    const double life = tone.decay * std::pow(440 / from, 0.4);
    for (const auto& [ratio, volume, share] : PartialsOf(tone.wave)) {
      const double step = Turn * from * ratio / SampleRate;
      if (step > 2.8) break;
      const double fade = std::exp(-1 / (life * share * SampleRate)), turn = 2 * std::cos(step) * fade;
      double before = 0, now = std::sin(step) * volume * 0.5;
      for (double& sample : once) {
        sample += now;
        const double next = turn * now - fade * fade * before;
        before = std::exchange(now, next);
      }
    }
  } else {
    double phase = 0;
    std::uint32_t random = 0x9E3779B9u + static_cast<std::uint32_t>(from * 1000 + tone.wide);
    for (std::size_t i = 0; i < count; ++i) {
      const double part = static_cast<double>(i) / count, time = static_cast<double>(i) / SampleRate;
      double frequency = from == to ? from : from * std::pow(to / from, part);
      if (tone.shakeDepth > 0)
        frequency =
            Shifted(frequency, tone.shakeDepth * std::min(1.0, time * 3) * std::sin(Turn * tone.shakeSpeed * time));
      const double step = frequency / SampleRate;
      phase += step;
      phase -= std::floor(phase);
      switch (tone.wave) {
        case Wave::Sine: once[i] = std::sin(Turn * phase); break;
        case Wave::Triangle: once[i] = 4 * std::abs(phase - 0.5) - 1; break;
        case Wave::Saw: once[i] = 2 * phase - 1 - Corner(phase, step); break;
        default:
          random ^= random << 13;
          random ^= random >> 17;
          random ^= random << 5;
          once[i] = random / 2147483648.0 - 1;
      }
    }
  }

  Filter filter(tone.thin);
  const double held = length - tone.attack;
  for (std::size_t i = 0; i < count; ++i) {
    const double time = static_cast<double>(i) / SampleRate;
    if (i % 32 == 0 && tone.cutFrom > 0)
      filter.SetCut(tone.cutFrom * std::pow(tone.cutTo / tone.cutFrom, static_cast<double>(i) / count));
    double level = 1;
    if (tone.wave < Wave::Pluck)
      level = tone.sustain + (1 - tone.sustain) * std::exp(-std::max(0.0, time - tone.attack) / tone.decay);
    if (time < tone.attack) level = time / tone.attack;
    if (time - tone.attack > held) level *= std::max(0.0, 1 - (time - length) / tone.release);
    once[i] = filter(once[i]) * level * tone.volume;
  }

  for (int time = 0; time < tone.repeat; ++time) {
    const auto start = static_cast<std::size_t>((tone.at + time * tone.gap) * SampleRate);
    for (std::size_t i = 0; i < count && start + i < sound.size(); ++i) sound[start + i] += static_cast<float>(once[i]);
  }
}

}  // namespace kestrune
