#include "engine/sound/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <mutex>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace kestrune {

namespace {

// As the content build writes them, so that nothing is converted.
constexpr int SampleRate = 32000;
// 16 ms.
constexpr int BufferLength = 512;
constexpr float LongestEffect = 10;
constexpr int TrackFadeMilliseconds = 600;

// The decoders start up at their first use, which only one thread may do.
std::mutex decoderMutex;

int DeviceVolume(const AudioSource& source, float scale) {
  return source.IsMuted() ? 0 : int(std::lround(std::clamp(source.Volume() * scale, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

Mixer::Sound Unpack(const std::string& name) {
  const std::lock_guard lock(decoderMutex);
  // SDL keeps some memory for each thread that calls it, and frees that only for threads of its own.
  struct Tidy {
    ~Tidy() { SDL_TLSCleanup(); }
  } const tidy;
  for (const char* ending : {".wav", ".ogg"}) {
    const std::string path = "sound/" + name + ending;
    if (!ContentFiles::Exists(path)) continue;
    const std::string bytes = ContentFiles::Read(path).value_or("");
    if (Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1))
      return {chunk, &Mix_FreeChunk};
    throw std::runtime_error(path + ": " + Mix_GetError());
  }
  throw std::runtime_error("There is no sound \"" + name + '"');
}

}  // namespace

Mixer* Mixer::Get() {
  static Mixer mixer;
  return mixer.isOpen ? &mixer : nullptr;
}

Mixer::Mixer() {
  isOpen = !SDL_InitSubSystem(SDL_INIT_AUDIO) && !Mix_OpenAudio(SampleRate, AUDIO_S16SYS, 2, BufferLength);
  if (isOpen)
    Mix_AllocateChannels(int(voices.size()));
  else
    Log::Info("There is no sound: {}", Mix_GetError());
}

Mixer::~Mixer() {
  if (!isOpen) return;
  StopMusic();
  Mix_HaltChannel(-1);
  voices = {};
  effects.clear();
  Mix_CloseAudio();
}

bool Mixer::IsMusic(const AudioClip& clip) {
  return clip.length > LongestEffect;
}

float Mixer::FadeOutMusic() {
  return Mix_PlayingMusic() && Mix_FadeOutMusic(TrackFadeMilliseconds) ? TrackFadeMilliseconds / 1000.0f : 0;
}

void Mixer::StartMusic(const AudioSource& source, const AudioClip& clip, bool loop) {
  StopMusic();
  const std::lock_guard lock(decoderMutex);
  music = Mix_LoadMUS((ContentFiles::Folder() / "sound" / (clip.name + ".ogg")).c_str());
  if (!music) return Log::Error("The music {} cannot be played: {}", clip.name, Mix_GetError());
  musicSource = &source;
  Mix_VolumeMusic(DeviceVolume(source, 1));
  Mix_PlayMusic(music, loop ? -1 : 0);
}

void Mixer::StopMusic() {
  if (!music) return;
  Mix_HaltMusic();
  Mix_FreeMusic(std::exchange(music, nullptr));
  musicSource = nullptr;
}

void Mixer::SetPaused(bool pause) {
  pause ? Mix_Pause(-1) : Mix_Resume(-1);
  pause ? Mix_PauseMusic() : Mix_ResumeMusic();
}

Task<Mixer::Sound> Mixer::Load(const AudioClip& clip) {
  const auto load = [&] { return Tasks::Run([name = clip.name] { return Unpack(name); }); };
  const auto found = effects.find(&clip);
  return found != effects.end() ? found->second : effects.emplace(&clip, load()).first->second;
}

void Mixer::Start(const AudioSource& source, Sound sound, VoiceKind kind, float scale) {
  for (int i = 0; i < int(voices.size()); ++i) {
    if (!Mix_Playing(i))
      voices[i] = {};
    else if (kind != VoiceKind::Effect && voices[i].kind != VoiceKind::Effect && voices[i].source == &source)
      Mix_FadeOutChannel(i, TrackFadeMilliseconds);
  }
  const auto free = std::ranges::find(voices, nullptr, &Voice::sound);
  if (free == voices.end()) return;
  const int channel = int(free - voices.begin());
  Mix_PlayChannel(channel, sound.get(), kind == VoiceKind::LoopingTrack ? -1 : 0);
  *free = {&source, kind, scale, std::move(sound)};
  SetVolume(channel);
}

void Mixer::Stop(const AudioSource& source) {
  if (musicSource == &source) StopMusic();
  for (int i = 0; i < int(voices.size()); ++i)
    if (voices[i].source == &source) {
      Mix_HaltChannel(i);
      voices[i] = {};
    }
}

void Mixer::Refresh(const AudioSource& source) {
  if (musicSource == &source) Mix_VolumeMusic(DeviceVolume(source, 1));
  for (int i = 0; i < int(voices.size()); ++i)
    if (voices[i].source == &source) SetVolume(i);
}

void Mixer::SetVolume(int channel) {
  const Voice& voice = voices[channel];
  Mix_Volume(channel, DeviceVolume(*voice.source, voice.scale));
}

}  // namespace kestrune
