#include "engine/skeleton/SkeletonReader.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <ranges>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/FieldType.h"
#include "engine/scene/TemplateSource.h"
#include "engine/skeleton/PoseSequence.h"

namespace kestrune {

namespace {

constexpr int MaxLikeness = 8;

// Lays one file over another: objects member by member, everything else as a whole. Null takes a member away.
void LayOver(Json& under, const Json& over) {
  for (const auto& [key, value] : over.Members()) {
    Json* member = under.Find(key);
    if (value.IsNull())
      under.Remove(key);
    else if (member && member->IsObject() && value.IsObject())
      LayOver(*member, value);
    else
      under.Set(key, value);
  }
}

void ReplaceAll(std::string& text, std::string_view mark, std::string_view with) {
  for (std::size_t at = text.find(mark); at != text.npos; at = text.find(mark, at + with.size()))
    text.replace(at, mark.size(), with);
}

// "spark$i": {"repeat": 3, ...} stands for spark0, spark1 and spark2, or for one member for each item of a list.
void Repeat(Json& section) {
  std::vector<Json::Member> all;
  all.reserve(section.Members().size());
  for (auto& [name, member] : section.Members()) {
    const Json repeat = member["repeat"];
    if (repeat.IsNull()) {
      all.emplace_back(name, std::move(member));
      continue;
    }
    member.Remove("repeat");
    const std::string pattern = Json::MakeObject({{name, member}}).Write();
    const int count = repeat.IsList() ? int(repeat.Items().size()) : repeat.AsNumber<int>();
    for (int i = 0; i < count; ++i) {
      std::string copy = pattern;
      if (repeat.IsList()) {
        const Json& item = repeat.Items()[i];
        ReplaceAll(copy, "\"$item\"", item.Write());
        ReplaceAll(copy, "$item", item.AsText());
      }
      ReplaceAll(copy, "\"$i\"", std::to_string(i));
      ReplaceAll(copy, "${i}", std::to_string(i));
      ReplaceAll(copy, "$i", std::to_string(i));
      all.push_back(Json::Parse(copy)->Members().at(0));
    }
  }
  section = Json::MakeObject(std::move(all));
  for (auto& [_, member] : section.Members())
    if (member.IsObject()) Repeat(member);
}

}  // namespace

void SkeletonReader::Read(std::string_view name, SkeletonData& target) {
  data = &target;
  data->name = name;
  const Json written = Load(name, {});
  if (!errors.empty()) return;
  Expect(written, {"scale", "blend", "bones", "slots", "skins", "poses", "animations", "otherwise"}, "the skeleton");
  Take(written, "scale", data->scale);
  Take(written, "blend", data->blend);
  ReadBones(written["bones"]);
  ReadSlots(written["slots"]);
  ReadSkins(written["skins"]);
  MeasureArea();
  poses = written["poses"];
  for (const auto& [animation, _] : written["animations"].Members()) ReadAnimation(animation, written["animations"]);
  for (const auto& [animation, other] : written["otherwise"].Members()) {
    const auto found = data->animations.find(other.AsText());
    if (found != data->animations.end()) data->animations.emplace(animation, found->second);
  }
}

Json SkeletonReader::Load(std::string_view name, const Json& with) {
  const std::string file = "skeletons/" + std::string(name) + ".json";
  if (std::ranges::find(open, file) != open.end()) {
    errors.push_back(file + " uses itself");
    return {};
  }
  std::string problem;
  const std::shared_ptr<const Json> own = ContentFiles::ReadShared(file, problem);
  const std::shared_ptr<const Json> figures =
      own ? nullptr : ContentFiles::ReadShared("skeletons/figures.json", problem);
  const Json* written = figures ? figures->Find(name) : own.get();
  if (!written) {
    errors.push_back(file + ": " + problem);
    return {};
  }
  Json parameters = (*written)["defaults"];
  for (const auto& [key, value] : with.Members()) {
    if (!parameters.Find(key)) errors.push_back(file + " has no parameter \"" + key + "\"");
    parameters.Set(key, value);
  }
  Json json = *written;
  TemplateSource::Substitute(json, parameters.Members());
  json.Remove("defaults");
  Repeat(json);
  const std::string base = json["use"].AsText();
  if (base.empty()) return json;
  open.push_back(file);
  Json whole = Load(base, json["with"]);
  open.pop_back();
  json.Remove("use");
  json.Remove("with");
  LayOver(whole, json);
  return whole;
}

template <class T>
void SkeletonReader::Take(const Json& written, std::string_view member, T& value) {
  const Json* found = written.Find(member);
  if (!found) return;
  class Reader : public ContentReader {
   public:
    Reader(std::vector<std::string>& errors, std::string_view member) : errors(errors), member(member) {}
    void Error(std::string text) override { errors.push_back(fmt::format("\"{}\" {}", member, text)); }
    Object* FindObject(std::string_view) override { return nullptr; }
    std::vector<Object*> FindNumbered(std::string_view) override { return {}; }

   private:
    std::vector<std::string>& errors;
    std::string_view member;
  } reader(errors, member);
  ContentType<T>::Read(value, *found, reader);
}

void SkeletonReader::Expect(const Json& written, std::initializer_list<std::string_view> members,
                            std::string_view where) {
  for (const auto& [key, _] : written.Members())
    if (std::ranges::find(members, key) == members.end())
      errors.push_back(fmt::format("{} has an unknown member \"{}\"", where, key));
}

int SkeletonReader::FindBone(std::string_view name) {
  const auto bone = std::ranges::find(data->bones, name, &SkeletonData::Bone::name);
  if (bone != data->bones.end()) return int(bone - data->bones.begin());
  errors.push_back(fmt::format("there is no bone \"{}\"", name));
  return 0;
}

void SkeletonReader::ReadBones(const Json& written) {
  if (written.Members().empty()) errors.push_back("a skeleton needs bones");
  for (const auto& [name, bone] : written.Members()) {
    Expect(bone, {"in", "at", "turn", "scale", "reach", "loose", "tip"}, "the bone " + name);
    Vec2 at, scale{1, 1};
    float turn = 0;
    Take(bone, "at", at);
    Take(bone, "turn", turn);
    Take(bone, "scale", scale);
    const std::string& outer = bone["in"].AsText();
    const std::size_t index = data->bones.size();
    const int parent = outer.empty() ? (data->bones.empty() ? -1 : 0) : FindBone(outer);
    data->bones.push_back({name, parent});
    data->rest.insert(data->rest.end(), {at.x, at.y, turn, scale.x, scale.y});
    const Transform2 place = Transform2::Make(at, turn, scale);
    data->restBones.push_back(parent < 0 ? place : data->restBones[parent] * place);

    if (const Json* goal = bone.Find("reach"))
      data->limbs.push_back({index, index, std::size_t(FindBone(goal->AsText()))});
    if (!data->limbs.empty() && std::size_t(parent) == data->limbs.back().upper && parent >= 0)
      data->limbs.back().lower = index;
    if (bone.Find("loose")) {
      SkeletonData::Loose& loose = data->loose.emplace_back(index, 1.0f, at);
      Take(bone, "loose", loose.frequency);
      Take(bone, "tip", loose.tip);
    }
  }
}

void SkeletonReader::ReadSlots(const Json& written) {
  std::vector<std::pair<std::string, Json>> ordered;
  for (const auto& slot : written.Members()) {
    auto place = ordered.end();
    if (const Json* behind = slot.second.Find("behind")) {
      place = std::ranges::find(ordered, behind->AsText(), &std::pair<std::string, Json>::first);
      if (place == ordered.end()) errors.push_back(slot.first + " is behind an unknown slot");
    }
    ordered.insert(place, slot);
  }
  for (const auto& [name, slot] : ordered) {
    Expect(slot, {"bone", "sprite", "at", "turn", "scale", "tint", "bend", "alpha", "behind", "light"},
           "the slot " + name);
    const std::string& bone = slot["bone"].AsText();
    Attachment attachment;
    attachment.bone = FindBone(bone.empty() ? name : bone);
    data->slots.push_back({name, attachment.bone});
    float alpha = 1;
    Take(slot, "alpha", alpha);
    data->rest.push_back(alpha);
    data->defaultSkin.push_back(std::make_shared<Attachment>(ReadAttachment(name, slot, std::move(attachment))));
  }
}

Attachment SkeletonReader::ReadAttachment(std::string_view slot, const Json& written, Attachment attachment) {
  const Json* named = written.IsText() ? &written : written.Find("sprite");
  const std::string sprite = named ? named->AsText() : std::string(slot);
  // An empty text leaves the slot for what is put on later; a skin may say less and keep the sprite.
  if (!named && attachment.sprite)
    ;
  else if (!sprite.empty() && !(attachment.sprite = Sprite::Find(sprite)))
    errors.push_back(fmt::format("the slot {} finds no sprite \"{}\"", slot, sprite));
  Take(written, "at", attachment.at);
  Take(written, "turn", attachment.turn);
  Take(written, "tint", attachment.tint);
  Take(written, "light", attachment.light);
  if (const auto both = written["scale"].ToNumber<float>())
    attachment.scale = {*both, *both};
  else
    Take(written, "scale", attachment.scale);
  for (const Json& bone : written["bend"].Items()) attachment.bend.push_back(std::uint16_t(FindBone(bone.AsText())));
  if (errors.empty()) attachment.LayOut(data->restBones);
  return attachment;
}

void SkeletonReader::ReadSkins(const Json& written) {
  for (const auto& [name, parts] : written.Members()) {
    SkeletonSkin skin(data->slots.size());
    for (const auto& [slot, part] : parts.Members()) {
      const int index = data->SlotIndex(slot);
      if (index < 0)
        errors.push_back(fmt::format("the skin {} finds no slot \"{}\"", name, slot));
      else
        skin[index] = std::make_shared<Attachment>(ReadAttachment(slot, part, *data->defaultSkin[index]));
    }
    data->skins[name] = std::move(skin);
  }
}

void SkeletonReader::MeasureArea() {
  Rectangle area{{1e9f, 1e9f}, {-1e9f, -1e9f}};
  const auto isSeen = [this](std::size_t slot) { return data->rest[data->AlphaOf(slot)] > 0; };
  // An effect that shows nothing at rest, like a beam, is as large as all that it can show.
  const bool isAnySeen = std::ranges::any_of(std::views::iota(std::size_t(0), data->slots.size()), isSeen);
  for (std::size_t slot = 0; slot < data->slots.size(); ++slot) {
    if (isAnySeen && !isSeen(slot)) continue;
    const Attachment& attachment = *data->defaultSkin[slot];
    // A picture that shows nothing is cut down to one pixel, which may lie anywhere.
    if (!attachment.sprite || attachment.sprite->size == Vec2{1, 1}) continue;
    for (const Attachment::Corner& corner : attachment.corners) {
      const Vec2 place = data->restBones[corner.bone] * corner.place;
      area.min = {std::min(area.min.x, place.x), std::min(area.min.y, place.y)};
      area.max = {std::max(area.max.x, place.x), std::max(area.max.y, place.y)};
    }
  }
  if (area.min.x <= area.max.x) data->area = {area.min * data->scale, area.max * data->scale};
}

Json SkeletonReader::Resolve(const std::string& name, const Json& all, int depth) {
  Json written = all[name];
  const std::string other = written["like"].AsText();
  if (other.empty()) return written;
  written.Remove("like");
  if (!all.Find(other) || depth > MaxLikeness) {
    errors.push_back(fmt::format("the animation {} is like an unknown one, \"{}\"", name, other));
    return written;
  }
  Json whole = Resolve(other, all, depth + 1);
  LayOver(whole, written);
  return whole;
}

void SkeletonReader::ReadAnimation(const std::string& name, const Json& all) {
  const Json written = Resolve(name, all);
  SkeletonAnimation& animation = data->animations[name];
  animation.name = name;
  float speed = 1;
  Take(written, "seconds", animation.length);
  Take(written, "speed", speed);
  Take(written, "loop", animation.loop);
  Take(written, "times", animation.times);
  if (animation.length < 0 || speed <= 0 || animation.times < 1) errors.push_back(name + " has no real length");
  animation.seconds = animation.length * animation.times / speed;

  std::string_view events = written["events"].AsText();
  while (!events.empty()) {
    std::string_view event = events.substr(0, events.find(','));
    events.remove_prefix(std::min(event.size() + 1, events.size()));
    event.remove_prefix(std::min(event.find_first_not_of(' '), event.size()));
    float time = 0;
    const auto read = std::from_chars(event.data(), event.data() + event.size(), time);
    event.remove_prefix(read.ptr - event.data());
    event.remove_prefix(std::min(event.find_first_not_of(' '), event.size()));
    if (read.ec != std::errc{} || time < 0 || time > animation.length)
      errors.push_back(fmt::format("{} has an event at no time of its own", name));
    animation.events.push_back({time / speed, std::string(event)});
  }
  if (!std::ranges::is_sorted(animation.events, {}, &SkeletonAnimation::Event::time))
    errors.push_back(fmt::format("{} needs its events in the order of their time", name));

  const Json spread = PoseSequence(*data, poses, errors).Spread(written["poses"].AsText(), animation.loop);
  for (const auto& [part, channels] : spread.Members())
    for (const auto& [channel, motion] : channels.Members()) ReadChannel(animation, part, channel, motion, 0);
  for (const auto& [part, channels] : written.Members()) {
    constexpr std::string_view Plain[] = {"seconds", "speed", "times", "loop", "events", "poses"};
    if (std::ranges::find(Plain, part) != std::end(Plain)) continue;
    // "hand_f .5" moves as that part does, half a pass ahead.
    const std::string& other = channels.AsText();
    const std::size_t space = std::min(other.find(' '), other.size());
    const Json& motions = channels.IsText() ? written[other.substr(0, space)] : channels;
    float ahead = 0;
    if (space < other.size()) std::from_chars(&other[space + 1], other.data() + other.size(), ahead);
    if (!motions.IsObject()) errors.push_back(fmt::format("{} has an unknown member \"{}\"", name, part));
    for (const auto& [channel, motion] : motions.Members())
      ReadChannel(animation, part, channel, motion, ahead * animation.length);
  }
}

void SkeletonReader::ReadChannel(SkeletonAnimation& animation, std::string_view part, std::string_view channel,
                                 const Json& written, float ahead) {
  const auto motion = Motion::Parse(written.IsNumber() ? written.NumberText() : written.AsText());
  if (!motion) {
    errors.push_back(fmt::format("{}: the {} of {} cannot be read", animation.name, channel, part));
    return;
  }
  using Effect = SkeletonAnimation::Channel::Effect;
  const auto add = [&](std::size_t value, Effect effect) {
    animation.channels.push_back({std::uint16_t(value), effect, *motion, ahead});
  };
  if (channel == "alpha") {
    const int slot = data->SlotIndex(part);
    if (slot < 0) {
      errors.push_back(fmt::format("{} fades an unknown slot \"{}\"", animation.name, part));
      return;
    }
    add(data->AlphaOf(slot), Effect::Set);
    return;
  }
  const std::size_t bone = FindBone(part) * SkeletonData::BoneValues;
  if (channel == "x") {
    add(bone + SkeletonData::X, Effect::Add);
  } else if (channel == "y") {
    add(bone + SkeletonData::Y, Effect::Add);
  } else if (channel == "turn") {
    add(bone + SkeletonData::Turn, Effect::Add);
  } else if (channel == "scale") {
    add(bone + SkeletonData::ScaleX, Effect::Multiply);
    add(bone + SkeletonData::ScaleY, Effect::Multiply);
  } else if (channel == "scaleX") {
    add(bone + SkeletonData::ScaleX, Effect::Multiply);
  } else if (channel == "scaleY") {
    add(bone + SkeletonData::ScaleY, Effect::Multiply);
  } else if (channel == "squash") {
    add(bone + SkeletonData::ScaleX, Effect::Widen);
    add(bone + SkeletonData::ScaleY, Effect::Multiply);
  } else {
    errors.push_back(fmt::format("{} moves an unknown \"{}\" of {}", animation.name, channel, part));
  }
}

}  // namespace kestrune
