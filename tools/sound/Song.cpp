#include "tools/sound/Song.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <tuple>

#include "tools/sound/Room.h"

namespace kestrune {

namespace {

std::vector<std::string> Cells(std::string_view text) {
  std::vector<std::string> cells = Split(text, ' ');
  std::erase_if(cells, [](const std::string& cell) { return cell.empty() || cell == "|"; });
  return cells;
}

// The options of a line in the form of a recipe.
RecipeLayer ReadHead(std::string_view text) {
  Words words;
  return ReadRecipes("head: " + std::string(text), "", words)[0].layers[0];
}

}  // namespace

Song::Song(std::string_view text, const Instruments& instruments) {
  int number = 0;
  for (const std::string& line : Split(text, '\n')) {
    ++number;
    if (line.empty() || line[0] == '#') continue;
    try {
      if (line.starts_with("chords ")) {
        for (const std::string& bar : Cells(line.substr(7))) {
          bars.emplace_back();
          for (const std::string& chord : Split(bar, '/')) bars.back().push_back(ReadChord(chord));
        }
      } else if (line.starts_with("song ")) {
        const RecipeLayer head = ReadHead(line);
        tempo = head.Number("tempo", tempo);
        beats = head.Number("beats", beats);
        room = head.Number("room", room);
      } else if (const std::size_t colon = line.find(':'); colon != std::string::npos) {
        ReadLine(line.substr(0, colon), line.substr(colon + 1), instruments);
      } else {
        throw std::runtime_error("neither song, chords nor an instrument with its notes");
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("line {}: {}", number, error.what()));
    }
  }
}

Song::Chord Song::ReadChord(std::string_view text) {
  if (text.empty() || text[0] < 'A' || text[0] > 'G') throw std::runtime_error(fmt::format("\"{}\" is no chord", text));
  std::string root(1, static_cast<char>(text[0] - 'A' + 'a'));
  text.remove_prefix(1);
  if (text.starts_with('#')) {
    root += '#';
    text.remove_prefix(1);
  }
  const double pitch = ReadPitch(root + "0");
  constexpr std::array<std::tuple<std::string_view, int, int, int>, 7> Kinds = {{{"", 4, 7, 11},
                                                                                 {"m", 3, 7, 10},
                                                                                 {"7", 4, 7, 10},
                                                                                 {"m7", 3, 7, 10},
                                                                                 {"maj7", 4, 7, 11},
                                                                                 {"sus4", 5, 7, 10},
                                                                                 {"dim", 3, 6, 9}}};
  for (const auto& [name, third, fifth, seventh] : Kinds)
    if (name == text) return {pitch, third, fifth, seventh};
  throw std::runtime_error(fmt::format("\"{}\" is no kind of chord", text));
}

double Song::ReadNote(std::string_view text, const Chord& chord, int octave) {
  if (text == "x") return 0;
  int step = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), step).ptr != text.data() + text.size() || step < 1)
    return ReadPitch(text);
  const std::array<int, 7> halfTones = {0, 2, chord.third, 5, chord.fifth, 9, chord.seventh};
  return chord.root * std::exp2(octave + (step - 1) / 7 + halfTones[(step - 1) % 7] / 12.0);
}

void Song::ReadLine(std::string_view head, std::string_view text, const Instruments& instruments) {
  const RecipeLayer options = ReadHead(head);
  const auto instrument = instruments.find(options.what);
  if (instrument == instruments.end()) throw std::runtime_error(fmt::format("no instrument \"{}\"", options.what));
  const double step = options.Number("step", 8), stepsInBar = beats * step / 4;
  const auto octave = static_cast<int>(options.Number("octave", 4));
  const double first = (options.Number("from", 1) - 1) * stepsInBar;
  const double last = options.Number("to", static_cast<double>(bars.size())) * stepsInBar;
  const std::vector<std::string> cells = Cells(text);
  if (cells.empty() || std::fmod(static_cast<double>(cells.size()), stepsInBar) != 0)
    throw std::runtime_error(fmt::format("{} cells fill no whole number of bars of {}", cells.size(), stepsInBar));

  Line line{&instrument->second, options.Number("volume", 0.5), options.Number("side", 0), 240 / tempo / step, {}};
  std::size_t held = 0;
  for (double at = first; at < last; ++at) {
    const std::string& cell = cells[static_cast<std::size_t>(at - first) % cells.size()];
    if (cell == "-") {
      for (std::size_t i = line.notes.size() - held; i < line.notes.size(); ++i) ++line.notes[i].length;
      continue;
    }
    held = 0;
    if (cell == ".") continue;
    const std::vector<Chord>& chords = bars[static_cast<std::size_t>(at / stepsInBar)];
    const double inBar = std::fmod(at, stepsInBar) / stepsInBar;
    const Chord& chord = chords[static_cast<std::size_t>(inBar * static_cast<double>(chords.size()))];
    for (const std::string& note : Split(cell, ',')) {
      line.notes.push_back({at, 1, ReadNote(note, chord, octave)});
      ++held;
    }
  }
  lines.push_back(std::move(line));
}

std::vector<Samples> Song::Play() const {
  const double length = static_cast<double>(bars.size()) * beats * 60 / tempo;
  std::vector<Samples> ears(2, Samples(static_cast<std::size_t>(length * SampleRate)));
  for (const Line& line : lines) {
    // A cache, because most notes come again and again.
    std::map<std::pair<double, double>, std::vector<Samples>> played;
    for (std::size_t i = 0; i < line.notes.size(); ++i) {
      const Note& note = line.notes[i];
      std::vector<Samples>& sound = played[{note.pitch, note.length}];
      if (sound.empty()) sound = line.voice->Play(note.pitch, note.pitch > 0 ? note.length * line.stepLength : 0);
      // A player is never quite even.
      const double hand = std::sin(static_cast<double>(i) * 12.9898) * 0.5 + 0.5;
      const bool isOnBeat = std::fmod(note.start * line.stepLength * tempo / 60 + 0.001, 1) < 0.01;
      const double volume = line.volume * (isOnBeat ? 1 : 0.82) * (0.9 + 0.1 * hand);
      const auto start = static_cast<std::size_t>((note.start * line.stepLength + hand * 0.006) * SampleRate);
      MixInto(ears[0], sound.front(), start, static_cast<float>(volume * std::min(1.0, 1 - line.side)));
      MixInto(ears[1], sound.back(), start, static_cast<float>(volume * std::min(1.0, 1 + line.side)));
    }
  }
  for (int side = 0; side < 2; ++side) ears[side] = AddRoom(ears[side], room, side, true);
  return ears;
}

}  // namespace kestrune
