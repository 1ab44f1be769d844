#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace kestrune {

// Where agents can walk, in world units. The one shown last is in force.
class NavMesh : public Component {
  CONTENT(NavMesh);

 public:
  ~NavMesh() override;

  // "Map/Map1" stands for the file "navigation/Map/Map1.mesh", which BuildNavMesh writes.
  FIELD(std::string, File);

  // Null while none is shown.
  static NavMesh* Current();
  // The point of the mesh nearest to a place, if there is one within the distance. Closed gates do not count.
  static std::optional<Vec2> NearestPoint(Vec2 place, float distance);

  void SetGateOpen(std::string_view gate, bool open);

  void OnShow() override;
  void OnHide() override;

 private:
  friend class NavAgent;
  friend class Navigation;

  void Load();

  struct FreeMesh {
    void operator()(dtNavMesh* mesh) const;
    void operator()(dtNavMeshQuery* query) const;
  };
  std::unique_ptr<dtNavMesh, FreeMesh> mesh;
  std::unique_ptr<dtNavMeshQuery, FreeMesh> query;
  std::vector<std::string> gates;
  // Changes with every gate, so that agents look for a new way.
  int gateStamp = 0;
};

}  // namespace kestrune
