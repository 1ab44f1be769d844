#include "engine/sound/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace kestrune {

namespace {

constexpr int FrameSize = SoundDevice::Ears * sizeof(std::int16_t);
constexpr float LongestEffect = 10;
constexpr int TrackFadeMilliseconds = 600, ReturnFadeMilliseconds = 300;
// A song that comes back sooner goes on where it was left: nobody wants to hear its beginning after each boss.
constexpr std::chrono::minutes LongestBreak{3};

int DeviceVolume(const AudioSource& source, float volume) {
  return source.IsMuted() ? 0 : int(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}
int DeviceVolume(const AudioSource& source) {
  return DeviceVolume(source, source.Volume());
}

// Converts a sound to the device's format. It does not need the device itself, which may be closed or gone.
Mixer::Sound Unpack(const std::string& name) {
  // SDL keeps some memory for each thread that calls it, and frees that only for threads of its own.
  struct Tidy {
    ~Tidy() { SDL_TLSCleanup(); }
  } const tidy;
  const std::string path = "sound/" + name + ".wav", bytes = ContentFiles::Read(path).value_or("");
  SDL_AudioSpec spec{};
  Uint8* packed = nullptr;
  Uint32 length = 0;
  SDL_AudioCVT conversion;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &spec, &packed, &length) ||
      SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, SoundDevice::Ears,
                        SoundDevice::SampleRate) < 0)
    throw std::runtime_error(path + ": " + SDL_GetError());
  struct Unpacked {
    std::vector<Uint8> samples;
    Mix_Chunk chunk;
  };
  const auto sound = std::make_shared<Unpacked>();
  sound->samples.resize(std::size_t(length) * conversion.len_mult);
  std::copy_n(packed, length, sound->samples.data());
  SDL_FreeWAV(packed);
  conversion.buf = sound->samples.data();
  conversion.len = int(length);
  SDL_ConvertAudio(&conversion);
  // The conversion needs more room than its result.
  sound->samples.resize(conversion.len_cvt);
  sound->samples.shrink_to_fit();
  sound->chunk = {
      .allocated = 0, .abuf = sound->samples.data(), .alen = Uint32(conversion.len_cvt), .volume = MIX_MAX_VOLUME};
  return {sound, &sound->chunk};
}

// SDL plays this for a take, and Take::Continue puts the sound in its place. The sound's own samples could be too
// short, because a slower take is longer.
std::array<Uint8, std::size_t(LongestEffect * 1.25f) * SoundDevice::SampleRate * FrameSize> silence;

}  // namespace

// A sound at another speed, and so at another pitch. It is worked out while it plays, on the device's own thread: a
// long one would cost the game a frame.
struct Mixer::Take {
  // Gives what the device is to play.
  Mix_Chunk* Begin(int channel, const Mix_Chunk& sound, double newSpeed) {
    // SDL forgets the effect at the end of the sound. This call comes first, because it waits until the device's thread
    // is done with the last take.
    Mix_RegisterEffect(channel, &Take::Continue, nullptr, this);
    speed = newSpeed;
    next = 0;
    samples = reinterpret_cast<const std::int16_t*>(sound.abuf);
    const double last = sound.alen / FrameSize - 1.0;
    const auto length = std::min(std::size_t(last / speed) * FrameSize, silence.size());
    chunk = {.allocated = 0, .abuf = silence.data(), .alen = Uint32(length), .volume = MIX_MAX_VOLUME};
    return &chunk;
  }

 private:
  static void Continue(int, void* stream, int length, void* self) {
    Take& take = *static_cast<Take*>(self);
    auto* to = static_cast<std::int16_t*>(stream);
    for (int i = 0; i < length / FrameSize; ++i) {
      const double at = take.next++ * take.speed;
      const auto frame = std::size_t(at);
      const auto share = float(at - double(frame));
      const std::int16_t* const from = take.samples + 2 * frame;
      for (int ear = 0; ear < 2; ++ear)
        *to++ = std::int16_t(float(from[ear]) + float(from[ear + 2] - from[ear]) * share);
    }
  }

  Mix_Chunk chunk{};
  const std::int16_t* samples = nullptr;
  double speed = 1;
  int next = 0;
};

Mixer* Mixer::Get() {
  // Never destroyed: the program ends without waiting for a sound server that hangs.
  static Mixer& mixer = *new Mixer;
  return mixer.device.Exists() ? &mixer : nullptr;
}

Mixer::Mixer() : device([this] { FollowDevice(); }), takes(voices.size()) {}

// --- The device

void Mixer::Open(std::function<void()> then) {
  if (isPaused) return;
  isWanted = true;
  if (then) whenOpen = std::move(then);
  FollowDevice();
}

void Mixer::FollowDevice() {
  if (isOpen && (!isWanted || device.IsLost())) End();
  if (device.Turn(isWanted) && !isOpen) Begin();
}

void Mixer::Begin() {
  isOpen = true;
  Mix_AllocateChannels(int(voices.size()));
  soundedAt = std::chrono::steady_clock::now();
  if (music.clip) PlayMusic();
  if (const auto then = std::exchange(whenOpen, nullptr)) then();
}

void Mixer::End() {
  // A song that fades out has had its turn.
  if (!Mix_PlayingMusic() || Mix_FadingMusic() == MIX_FADING_OUT) StopMusic();
  if (stream) {
    music.place = Mix_GetMusicPosition(stream);
    Mix_FreeMusic(std::exchange(stream, nullptr));
  }
  Mix_HaltChannel(-1);
  voices = {};
  isOpen = false;
}

bool Mixer::IsSilent() const {
  if (Mix_Playing(-1) > 0) return false;
  return !stream || DeviceVolume(*music.source) == 0 || (!music.loops && !Mix_PlayingMusic());
}

void Mixer::RestAfter(std::chrono::milliseconds silence) {
  if (isPaused) {
    isWanted = false;
    whenOpen = nullptr;
  } else if (isOpen) {
    const auto now = std::chrono::steady_clock::now();
    if (!IsSilent()) soundedAt = now;
    isWanted = now - soundedAt <= silence;
  }
  FollowDevice();
}

void Mixer::SetPaused(bool pause) {
  isPaused = pause;
  OpenForMusic();
  // A closed device has no channels to ask for.
  if (!isOpen) return;
  pause ? Mix_Pause(-1) : Mix_Resume(-1);
  pause ? Mix_PauseMusic() : Mix_ResumeMusic();
}

// --- Music

bool Mixer::IsMusic(const AudioClip& clip) {
  return clip.length > LongestEffect;
}

float Mixer::FadeOutMusic() {
  return stream && Mix_PlayingMusic() && Mix_FadeOutMusic(TrackFadeMilliseconds) ? TrackFadeMilliseconds / 1000.0f : 0;
}

void Mixer::StartMusic(const AudioSource& source, const AudioClip& clip, bool loop) {
  StopMusic();
  music = {&source, &clip, loop};
  const LeftSong& left = leftSongs[&clip];
  if (std::chrono::steady_clock::now() - left.when < LongestBreak) music.place = left.place;
  if (isOpen) PlayMusic();
  OpenForMusic();
}

void Mixer::OpenForMusic() {
  if (!isOpen && music.clip && DeviceVolume(*music.source) > 0) Open();
}

void Mixer::PlayMusic() {
  stream = Mix_LoadMUS((ContentFiles::Folder() / "sound" / (music.clip->name + ".ogg")).c_str());
  if (!stream) {
    Log::Error("The music {} cannot be played: {}", music.clip->name, Mix_GetError());
    music = {};
    return;
  }
  Mix_VolumeMusic(DeviceVolume(*music.source));
  Mix_FadeInMusicPos(stream, music.loops ? -1 : 0, music.place > 0 ? ReturnFadeMilliseconds : 0, music.place);
}

void Mixer::StopMusic() {
  if (music.loops)
    leftSongs[music.clip] = {stream ? std::max(Mix_GetMusicPosition(stream), 0.0) : music.place,
                             std::chrono::steady_clock::now()};
  music = {};
  if (!stream) return;
  Mix_HaltMusic();
  Mix_FreeMusic(std::exchange(stream, nullptr));
}

// --- Short sounds

Task<Mixer::Sound> Mixer::Load(const AudioClip& clip) {
  const auto found = effects.find(&clip);
  if (found != effects.end()) return found->second.sound;
  const Task<Sound> sound = Tasks::Run([name = clip.name] { return Unpack(name); });
  sound.Then([sound] {
    if (sound.HasFailed()) Log::Error("{}", sound.ErrorText());
  });
  return effects.emplace(&clip, Effect{sound}).first->second.sound;
}

// Blows, steps and clicks come many times in a row and would tire the ear if any two were alike. The golden section
// leads far away from the last takes each time.
Mix_Chunk* Mixer::NextTake(int channel, const AudioClip& clip) {
  auto& [sound, turn] = effects.at(&clip);
  if (clip.vary <= 0) return sound.Result().get();
  turn = std::fmod(turn + 0.618034, 1);
  return takes[channel].Begin(channel, *sound.Result(), 1 + clip.vary * (2 * turn - 1));
}

void Mixer::Start(const AudioSource& source, const AudioClip& clip, VoiceKind kind, float scale) {
  if (!isOpen || effects.at(&clip).sound.HasFailed()) return;
  for (int i = 0; i < int(voices.size()); ++i) {
    if (!Mix_Playing(i))
      voices[i] = {};
    else if (kind != VoiceKind::Effect && voices[i].kind != VoiceKind::Effect && voices[i].source == &source)
      Mix_FadeOutChannel(i, TrackFadeMilliseconds);
  }
  const auto free = std::ranges::find(voices, nullptr, &Voice::sound);
  if (free == voices.end()) return;
  const int channel = int(free - voices.begin());
  *free = {&source, kind, source.Volume() * scale, effects.at(&clip).sound.Result()};
  SetVolume(channel);
  Mix_PlayChannel(channel, kind == VoiceKind::Effect ? NextTake(channel, clip) : free->sound.get(),
                  kind == VoiceKind::LoopingTrack ? -1 : 0);
}

void Mixer::Stop(const AudioSource& source) {
  if (music.source == &source) StopMusic();
  for (int i = 0; i < int(voices.size()); ++i)
    if (voices[i].source == &source) {
      Mix_HaltChannel(i);
      voices[i] = {};
    }
}

void Mixer::Refresh(const AudioSource& source) {
  if (music.source == &source) {
    if (isOpen) Mix_VolumeMusic(DeviceVolume(source));
    OpenForMusic();
  }
  for (int i = 0; i < int(voices.size()); ++i)
    if (voices[i].source == &source) SetVolume(i);
}

void Mixer::SetVolume(int channel) {
  const Voice& voice = voices[channel];
  Mix_Volume(channel,
             voice.kind == VoiceKind::Effect ? DeviceVolume(*voice.source, voice.volume) : DeviceVolume(*voice.source));
}

}  // namespace kestrune
