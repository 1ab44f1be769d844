#include "engine/skeleton/SkeletonData.h"

#include <memory>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/FieldType.h"
#include "engine/skeleton/SkeletonReader.h"

namespace kestrune {

namespace {

const ReferenceLoader skeletonLoader("SkeletonData", [](std::string_view name) -> ReferenceContent::Found {
  const Ref<SkeletonData> data = SkeletonData::Find(name);
  return data ? ReferenceContent::Found{data.Get(), &data->GetLife()} : ReferenceContent::Found{};
});

// Wrong ones are kept as nothing, so that they are read and reported once.
auto& Known() {
  static std::map<std::string, std::unique_ptr<SkeletonData>, std::less<>> known;
  return known;
}

struct Reading {
  std::unique_ptr<SkeletonData> data = std::make_unique<SkeletonData>();
  std::vector<std::string> errors;

  void Run(std::string_view name) { SkeletonReader(errors).Read(name, *data); }
  SkeletonData* Keep(const std::string& name) {
    for (const std::string& error : errors) Log::Error("skeleton {}: {}", name, error);
    if (!errors.empty()) data = nullptr;
    return (Known()[name] = std::move(data)).get();
  }
};

}  // namespace

Ref<SkeletonData> SkeletonData::Find(std::string_view name) {
  if (const auto found = Known().find(name); found != Known().end()) return found->second.get();
  Reading reading;
  reading.Run(name);
  return reading.Keep(std::string(name));
}

void SkeletonData::ReadAhead(std::string_view name) {
  // Never freed: workers may still read while the program ends.
  static auto& underWay = *new std::map<std::string, Reading, std::less<>>;
  if (Known().contains(name)) return;
  const auto [entry, isNew] = underWay.try_emplace(std::string(name));
  if (!isNew) return;
  // Made here, since other threads may only look sprites up.
  Sprite::White(), Atlas::All();
  const Task<> task = Tasks::Run([entry] { entry->second.Run(entry->first); });
  task.Then([entry, task] {
    // Find may have read the skeleton meanwhile: it does not wait for this.
    if (!task.HasFailed() && !Known().contains(entry->first)) entry->second.Keep(entry->first);
    underWay.erase(entry);
  });
}

std::vector<std::string> SkeletonData::Check(std::string_view name) {
  std::vector<std::string> errors;
  SkeletonData data;
  SkeletonReader(errors).Read(name, data);
  return errors;
}

int SkeletonData::SlotIndex(std::string_view slot) const {
  for (std::size_t i = 0; i < slots.size(); ++i)
    if (slots[i].name == slot) return int(i);
  return -1;
}

const SkeletonAnimation* SkeletonData::Animation(std::string_view animation) const {
  const auto found = animations.find(animation);
  return found == animations.end() ? nullptr : &found->second;
}

}  // namespace kestrune
