#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

class CustomizePopup;
struct CustomizeSetData;

// A set of costumes, on a figure of its own.
class CustomizeSetItem : public Component {
  CONTENT(CustomizeSetItem);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, TimerText);
  FIELD(Ref<class Label>, GetText);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  // When the set comes out, as "yyyyMMddHHmm" in Korean time.
  FIELD(std::string, ReleaseDate);

  // -1 makes a placeholder of it.
  void Initialize(Ref<CustomizePopup> wardrobe, int id);
  static std::string CountdownText(std::int64_t seconds);

  void OnCreate() override;

 private:
  bool IsOwned() const;
  void LoadAttachment();
  void Wear();
  Routine Timer();

  Ref<CustomizePopup> popup;
  const CustomizeSetData* data = nullptr;
  RoutineHandle timerRoutine;
};

}  // namespace kestrune
