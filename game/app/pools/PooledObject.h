#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace kestrune {

// Marks an object that came from a pool, and tells the pool when it goes idle.
class PooledObject : public Component {
  CONTENT(PooledObject);

 public:
  // Counts the uses of the object, to tell whether it is still the same one.
  std::uint32_t HandOut = 0;

 private:
  friend class Pool;

  void OnHide() override;
  void GoIdle();

  Ref<class Pool> pool;
  const class Template* source = nullptr;
  int place = 0;
  // Its place is among the idle ones of its shelf.
  bool isListed = false;
};

}  // namespace kestrune
