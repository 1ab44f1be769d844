#pragma once

#include <filesystem>
#include <vector>

namespace kestrune {

// One channel of sound, from -1 to 1.
using Samples = std::vector<float>;

constexpr int SampleRate = 32000;

// Adds `sound` from `start` on. Beyond the end of `mix` it goes on at the beginning, so that loops have no seam.
void MixInto(Samples& mix, const Samples& sound, std::size_t start, float volume);

// The loudest sample of all channels becomes `peak`.
void Normalize(std::vector<Samples>& channels, float peak);

// One channel or two; .wav for what must start at once, .ogg for what is long.
void WriteSound(const std::filesystem::path& path, const std::vector<Samples>& channels);

// How many seconds a written sound lasts.
double LengthOf(const std::filesystem::path& path);

}  // namespace kestrune
