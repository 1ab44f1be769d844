#include "tools/sound/Room.h"

#include <array>

namespace kestrune {

namespace {

constexpr int EarDistance = 23;

class Echo {
 public:
  Echo(int delay, float feedback) : line(delay), feedback(feedback) {}
  // A comb whose repeats grow duller.
  float Repeat(float sample) {
    const float out = Read();
    dull += (out - dull) * 0.6f;
    Write(sample + dull * feedback);
    return out;
  }
  // Spreads the repeats without colouring them.
  float Scatter(float sample) {
    const float out = Read() - sample * feedback;
    Write(sample + out * feedback);
    return out;
  }

 private:
  float Read() const { return line[at]; }
  void Write(float sample) {
    line[at] = sample;
    if (++at == line.size()) at = 0;
  }

  Samples line;
  std::size_t at = 0;
  float feedback, dull = 0;
};

}  // namespace

Samples AddRoom(const Samples& sound, double amount, int side, bool isLoop) {
  const int more = side * EarDistance;
  std::array<Echo, 4> repeats = {Echo(811 + more, 0.8f), Echo(863 + more, 0.79f), Echo(929 + more, 0.78f),
                                 Echo(983 + more, 0.77f)};
  std::array<Echo, 2> scatters = {Echo(403 + more, 0.5f), Echo(149 + more, 0.5f)};
  Samples result(sound.size());
  const auto wet = static_cast<float>(amount * 0.25);
  for (int pass = isLoop ? 0 : 1; pass < 2; ++pass) {
    for (std::size_t i = 0; i < sound.size(); ++i) {
      float echo = 0;
      for (Echo& repeat : repeats) echo += repeat.Repeat(sound[i]);
      for (Echo& scatter : scatters) echo = scatter.Scatter(echo);
      result[i] = sound[i] + echo * wet;
    }
  }
  return result;
}

}  // namespace kestrune
