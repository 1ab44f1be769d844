#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/sound/Samples.h"
#include "tools/sound/Voice.h"

namespace kestrune {

using Instruments = std::map<std::string, Voice, std::less<>>;

// A piece of music, played as a loop. Its text:
//   song tempo=96 beats=4 room=0.3
//   chords C Am F G             a bar each; F/G changes within the bar
//   flute volume=0.5 side=0.3 step=8 octave=5 from=5 to=8: 1 3 5 - . | c5 e5,g5
// A cell lasts a step: a note, notes together, "-" to hold on, "." to rest. Notes are names or steps above the root of
// the chord (3 its third, 8 its octave, 10 the third above that); "x" is the instrument's own pitch. A line repeats
// from its first bar to its last.
class Song {
 public:
  Song(std::string_view text, const Instruments& instruments);

  // Left and right.
  std::vector<Samples> Play() const;

 private:
  struct Note {
    double start, length, pitch;  // in steps; pitch 0 is the instrument's own
  };
  struct Line {
    const Voice* voice;
    double volume, side, stepLength;
    std::vector<Note> notes;
  };
  struct Chord {
    double root;
    int third, fifth, seventh;
  };

  static Chord ReadChord(std::string_view text);
  static double ReadNote(std::string_view text, const Chord& chord, int octave);
  void ReadLine(std::string_view head, std::string_view cells, const Instruments& instruments);

  double tempo = 100, beats = 4, room = 0.3;
  std::vector<std::vector<Chord>> bars;
  std::vector<Line> lines;
};

}  // namespace kestrune
