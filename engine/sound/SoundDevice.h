#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <thread>

union SDL_Event;

namespace kestrune {

// What the system plays on. It opens and closes in the background, since a sound server or a headset may take seconds.
// One that was lost is opened anew, and one that is missing is tried again now and then. It lasts as long as the
// program.
class SoundDevice {
 public:
  // As the content build writes sounds, and for two ears. The system turns that into whatever the device takes.
  static constexpr int SampleRate = 32000, Ears = 2;

  // Calls back on the main thread when it has opened or closed, or could not.
  explicit SoundDevice(std::function<void()> onTurn);
  SoundDevice(const SoundDevice&) = delete;

  // False where the system knows no sound.
  bool Exists() const { return exists; }
  // It went away while it was open, as with its server or its plug.
  bool IsLost() const { return isLost; }
  // Opens or closes it, if need be. To be called now and then as long as it is wanted. Gives whether it can be played
  // on.
  bool Turn(bool on);

 private:
  static int Watch(void* device, SDL_Event* event);
  bool Open();

  const std::function<void()> onTurn;
  bool exists = false;
  std::thread thread;
  std::atomic<bool> isTurning = false, isLost = false;
  // While `isTurning`, these belong to the thread.
  bool isOn = false, isMissing = false;
  const char* driver = nullptr;
  std::chrono::steady_clock::time_point nextTry;
  std::chrono::steady_clock::duration pause{};
};

}  // namespace kestrune
