#include "engine/skeleton/SkeletonData.h"

#include <memory>

#include "engine/base/Log.h"
#include "engine/scene/FieldType.h"
#include "engine/skeleton/SkeletonReader.h"

namespace kestrune {

namespace {

const ReferenceLoader skeletonLoader("SkeletonData", [](std::string_view name) -> ReferenceContent::Found {
  const Ref<SkeletonData> data = SkeletonData::Find(name);
  return data ? ReferenceContent::Found{data.Get(), &data->GetLife()} : ReferenceContent::Found{};
});

}  // namespace

Ref<SkeletonData> SkeletonData::Find(std::string_view name) {
  // Wrong ones are kept as nothing, so that they are read and reported once.
  static std::map<std::string, std::unique_ptr<SkeletonData>, std::less<>> all;
  const auto found = all.find(name);
  if (found != all.end()) return found->second.get();
  auto data = std::make_unique<SkeletonData>();
  std::vector<std::string> errors;
  SkeletonReader(errors).Read(name, *data);
  for (const std::string& error : errors) Log::Error("skeleton {}: {}", name, error);
  if (!errors.empty()) data = nullptr;
  return (all[std::string(name)] = std::move(data)).get();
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
