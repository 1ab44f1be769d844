#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Ref.h"

namespace kestrune {

// A sound that the content holds, as "sound/catalogue.json" lists them. Clips live for the whole run; fields of type
// Ref<AudioClip> take one by its name.
class AudioClip {
 public:
  AudioClip(std::string name, float length, float vary) : name(std::move(name)), length(length), vary(vary) {}

  const std::string name;
  const float length;  // in seconds
  const float vary;    // the share by which one play of a short sound may be higher or lower than another
  const Life& GetLife() const { return life; }

  // Null when there is no such clip.
  static Ref<AudioClip> Find(std::string_view name);

 private:
  Life life;
};

}  // namespace kestrune
