#include "engine/sound/AudioClip.h"

#include <map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/FieldType.h"

namespace kestrune {

namespace {

using Clips = std::map<std::string, AudioClip, std::less<>>;

Clips ReadCatalogue() {
  Clips clips;
  const Json catalogue = Json::Parse(ContentFiles::Read("sound/catalogue.json").value_or("{}")).value_or(Json());
  const auto number = [](const Json& json) { return json.ToNumber<float>().value_or(0); };
  for (const auto& [name, length] : catalogue["lengths"].Members())
    clips.try_emplace(name, name, number(length), number(catalogue["varies"][name]));
  if (clips.empty()) Log::Error("The catalogue of sounds is missing");
  return clips;
}

const ReferenceLoader clipLoader("AudioClip", [](std::string_view name) -> ReferenceContent::Found {
  const Ref<AudioClip> clip = AudioClip::Find(name);
  return clip ? ReferenceContent::Found{clip.Get(), &clip->GetLife()} : ReferenceContent::Found{};
});

}  // namespace

Ref<AudioClip> AudioClip::Find(std::string_view name) {
  static Clips clips = ReadCatalogue();
  const auto found = clips.find(name);
  return found == clips.end() ? nullptr : &found->second;
}

}  // namespace kestrune
