#include "tools/sound/Samples.h"

#include <fmt/format.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace kestrune {

void MixInto(Samples& mix, const Samples& sound, std::size_t start, float volume) {
  std::size_t at = start % mix.size();
  for (const float sample : sound) {
    mix[at] += sample * volume;
    if (++at == mix.size()) at = 0;
  }
}

void Normalize(std::vector<Samples>& channels, float peak) {
  float loudest = 1e-6f;
  for (const Samples& channel : channels)
    for (const float sample : channel) loudest = std::max(loudest, std::abs(sample));
  for (Samples& channel : channels)
    for (float& sample : channel) sample *= peak / loudest;
}

void WriteSound(const std::filesystem::path& path, const std::vector<Samples>& channels) {
  std::filesystem::create_directories(path.parent_path());
  std::filesystem::path part = path;
  part += ".new";
  SF_INFO info{};
  info.samplerate = SampleRate;
  info.channels = static_cast<int>(channels.size());
  info.format = path.extension() == ".ogg" ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  SNDFILE* file = sf_open(part.c_str(), SFM_WRITE, &info);
  if (!file) throw std::runtime_error(fmt::format("{}: {}", path.string(), sf_strerror(nullptr)));

  // The encoder keeps a frame on the stack for all that it is given at once.
  constexpr std::size_t Chunk = 4096;
  std::vector<float> frames;
  for (std::size_t start = 0; start < channels[0].size(); start += Chunk) {
    const std::size_t end = std::min(start + Chunk, channels[0].size());
    frames.clear();
    for (std::size_t i = start; i < end; ++i)
      for (const Samples& channel : channels) frames.push_back(channel[i]);
    sf_writef_float(file, frames.data(), static_cast<sf_count_t>(end - start));
  }
  sf_close(file);
  std::filesystem::rename(part, path);
}

double LengthOf(const std::filesystem::path& path) {
  SF_INFO info{};
  SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
  if (!file) throw std::runtime_error(fmt::format("{}: {}", path.string(), sf_strerror(nullptr)));
  sf_close(file);
  return double(info.frames) / info.samplerate;
}

}  // namespace kestrune
