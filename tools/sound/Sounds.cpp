#include "tools/sound/Sounds.h"

#include <fmt/format.h>

#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "tools/Files.h"
#include "tools/Step.h"
#include "tools/sound/Room.h"
#include "tools/sound/Song.h"

namespace kestrune {

namespace {

constexpr float Peak = 0.9f;
// The `vary` of an effect that names none: so little that the sound stays in tune.
constexpr double UsualVary = 0.012;

std::vector<Recipe> ReadFileRecipes(const std::filesystem::path& file) {
  Words words;
  return ReadRecipes(ReadFile(file), file.filename().string(), words);
}

void BuildEffects(const std::filesystem::path& list, const std::filesystem::path& folder) {
  std::string problems;
  for (const Recipe& recipe : ReadFileRecipes(list)) {
    try {
      const double room = recipe.layers[0].Number("room", 0);
      std::vector<Samples> sound = Voice(recipe).Play();
      for (std::size_t side = 0; room > 0 && side < sound.size(); ++side) {
        sound[side].resize(sound[side].size() + SampleRate / 2);
        sound[side] = AddRoom(sound[side], room, int(side), false);
      }
      Normalize(sound, Peak);
      WriteSound(folder / (recipe.name + ".wav"), sound);
    } catch (const std::exception& error) {
      problems += fmt::format("{}: {}: {}\n", recipe.place, recipe.name, error.what());
    }
  }
  if (!problems.empty()) throw std::runtime_error(problems);
}

void BuildSong(const std::filesystem::path& file, const std::filesystem::path& instrumentList,
               const std::filesystem::path& folder) {
  Instruments instruments;
  for (const Recipe& recipe : ReadFileRecipes(instrumentList)) instruments.emplace(recipe.name, recipe);
  try {
    std::vector<Samples> ears = Song(ReadFile(file), instruments).Play();
    Normalize(ears, Peak);
    WriteSound(folder / (file.stem().string() + ".ogg"), ears);
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}: {}", file.filename().string(), error.what()));
  }
}

void WriteCatalogue(const std::vector<Recipe>& effects, const std::set<std::string>& songs,
                    const std::filesystem::path& folder) {
  JsonWriter json;
  json.BeginObject().Key("effects").BeginList();
  for (const Recipe& recipe : effects) {
    const RecipeLayer& options = recipe.layers[0];
    json.BeginObject().Member("clip", recipe.name);
    json.Member("volume", options.Number("loud", 0.8));
    json.Member("MaxDuplicateSound", static_cast<int>(options.Number("cap", 3)));
    json.Member("RestrictAudioInTime", options.Has("rest"));
    json.Member("RestrictTime", options.Number("rest", 0)).EndObject();
  }
  json.EndList().Key("music").BeginList();
  for (const std::string& song : songs) json.Value(song);
  json.EndList().Key("lengths").BeginObject();
  for (const Recipe& recipe : effects) json.Member(recipe.name, LengthOf(folder / (recipe.name + ".wav")));
  for (const std::string& song : songs) json.Member(song, LengthOf(folder / (song + ".ogg")));
  json.EndObject().Key("varies").BeginObject();
  for (const Recipe& recipe : effects) json.Member(recipe.name, recipe.layers[0].Number("vary", UsualVary));
  json.EndObject().EndObject();
  WriteFile(folder / "catalogue.json", json.Text());
}

}  // namespace

void BuildSounds(const std::filesystem::path& source, const std::filesystem::path& target) {
  const std::filesystem::path sounds = source / "sound", code = source.parent_path() / "tools/sound";
  const std::filesystem::path effects = sounds / "effects.txt", instruments = sounds / "instruments.txt";
  const std::filesystem::path folder = target / "sound";
  RunStep(target, "effects", {effects, code}, [&] { BuildEffects(effects, folder); });
  std::set<std::string> songs;
  for (const auto& entry : std::filesystem::directory_iterator(sounds / "music")) {
    const std::filesystem::path& file = entry.path();
    songs.insert(file.stem().string());
    RunStep(target, file.stem().string(), {file, instruments, code}, [&] { BuildSong(file, instruments, folder); });
  }
  RunStep(target, "catalogue", {sounds, code}, [&] { WriteCatalogue(ReadFileRecipes(effects), songs, folder); });
}

}  // namespace kestrune
