#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Holds the hero inside a section until it is cleared. Whatever it looks like, it lets everybody through at first.
class SectionGate : public Component {
  CONTENT(SectionGate);

 public:
  // The animations: the opening, the loop while the gate is open, and the loop while it is closed.
  FIELD(std::string, OpenAnim);
  FIELD(std::string, IdleAnim);
  FIELD(std::string, CloseAnim);

  void OnCreate() override;
  void OpenSectionGate();
  void CloseSectionGate();
  bool IsClosed() const;

 private:
  Ref<class Skeleton> skeletonAnim;
  Ref<class NavGate> obstacle;
};

}  // namespace kestrune
