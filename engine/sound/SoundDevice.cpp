#include "engine/sound/SoundDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"

namespace kestrune {

namespace {

// 16 ms.
constexpr int BufferLength = 512;
// A server that starts again is back within seconds; a headset may stay away for the evening.
constexpr std::chrono::seconds ShortestPause{1}, LongestPause{60};

}  // namespace

SoundDevice::SoundDevice(std::function<void()> onTurn) : onTurn(std::move(onTurn)) {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO)) {
    Log::Info("There is no sound: {}", SDL_GetError());
    return;
  }
  exists = true;
  SDL_AddEventWatch(&SoundDevice::Watch, this);
}

int SoundDevice::Watch(void* device, SDL_Event* event) {
  // Devices that are not in use have no number.
  if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which != 0)
    static_cast<SoundDevice*>(device)->isLost = true;
  return 0;
}

bool SoundDevice::Turn(bool on) {
  if (isTurning) return false;
  if (isOn && isLost) on = false;
  if (on == isOn) return isOn;
  const auto now = std::chrono::steady_clock::now();
  if (on) {
    if (now < nextTry) return false;
    pause = nextTry == decltype(nextTry)() ? ShortestPause : std::min<decltype(pause)>(2 * pause, LongestPause);
    nextTry = now + pause;
    isLost = false;
  } else if (!isLost || now > nextTry) {
    // The device was in order, so it may be opened again at once.
    nextTry = {};
  }
  isTurning = true;
  if (thread.joinable()) thread.join();
  thread = std::thread([this, on] {
    if (!on) Mix_CloseAudio();
    isOn = on && Open();
    // SDL keeps some memory for each thread that calls it, and frees that only for threads of its own.
    SDL_TLSCleanup();
    isTurning = false;
    Tasks::RunOnMainThread(onTurn);
  });
  return false;
}

bool SoundDevice::Open() {
  // Some audio drivers hold on to a server that is gone until SDL_AudioInit starts them anew. Once a driver has played,
  // no other is tried, so that none takes its place. Where nothing is plugged in, there is nothing to try.
  if (isMissing && (SDL_GetNumAudioDevices(false) == 0 || SDL_AudioInit(driver))) return false;
  const bool isOpen = !Mix_OpenAudioDevice(SampleRate, AUDIO_S16SYS, Ears, BufferLength, nullptr, 0);
  if (!isOpen && !isMissing) Log::Info("There is no sound: {}", Mix_GetError());
  isMissing = !isOpen;
  if (isOpen) driver = SDL_GetCurrentAudioDriver();
  return isOpen;
}

}  // namespace kestrune
