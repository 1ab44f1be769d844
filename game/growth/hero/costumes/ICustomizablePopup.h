#pragma once

#include <string_view>

#include "engine/scene/Ref.h"

namespace kestrune {

class Sprite;
enum class CustomizeType : int;
struct CustomizeData;

// A screen with a preview on which costumes are tried on.
class ICustomizablePopup {
 public:
  virtual ~ICustomizablePopup() = default;

  // Puts one costume's sprite on the preview.
  virtual void UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slotProperty,
                                  std::string_view attachmentProperty) = 0;
  // Remembers the choice, without saving it yet.
  virtual void SaveToCustomizingDic(CustomizeType type, const CustomizeData& data) = 0;

  // Calls the two functions above for a costume. Does nothing for one that the table lacks.
  void TryOn(int costumeId);
};

}  // namespace kestrune
