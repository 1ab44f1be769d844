#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

// Reads skeleton files; content/skeletons/README.md shows how they are written.
class SkeletonReader {
 public:
  explicit SkeletonReader(std::vector<std::string>& errors) : errors(errors) {}

  void Read(std::string_view name, SkeletonData& data);

 private:
  // The file with all that it builds upon, as one.
  Json Load(std::string_view name, const Json& with);
  void ReadBones(const Json& written);
  void ReadSlots(const Json& written);
  void ReadSkins(const Json& written);
  void ReadAnimation(const std::string& name, const Json& all);
  // An animation laid over the one that its "like" names.
  Json Resolve(const std::string& name, const Json& all, int depth = 0);
  void ReadChannel(SkeletonAnimation& animation, std::string_view part, std::string_view channel, const Json& motion,
                   float ahead);
  Attachment ReadAttachment(std::string_view slot, const Json& written, Attachment attachment);
  int FindBone(std::string_view bone);
  void MeasureArea();

  // Reads a member when there is one.
  template <class T>
  void Take(const Json& written, std::string_view member, T& value);
  void Expect(const Json& written, std::initializer_list<std::string_view> members, std::string_view where);

  std::vector<std::string>& errors;
  SkeletonData* data = nullptr;
  Json poses;
  std::vector<std::string> open;
};

}  // namespace kestrune
