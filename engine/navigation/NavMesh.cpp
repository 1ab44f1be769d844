#include "engine/navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/navigation/Detour.h"
#include "engine/navigation/NavGate.h"
#include "engine/navigation/NavMeshFile.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"

namespace kestrune {

REGISTER(NavMesh);

namespace {
auto& ShownMeshes() {
  static std::vector<NavMesh*> shown;
  return shown;
}
}  // namespace

void NavMesh::FreeMesh::operator()(dtNavMesh* freed) const {
  dtFreeNavMesh(freed);
}
void NavMesh::FreeMesh::operator()(dtNavMeshQuery* freed) const {
  dtFreeNavMeshQuery(freed);
}
NavMesh::~NavMesh() = default;

NavMesh* NavMesh::Current() {
  return ShownMeshes().empty() ? nullptr : ShownMeshes().back();
}

std::optional<Vec2> NavMesh::NearestPoint(Vec2 place, float distance) {
  const NavMesh* current = Current();
  if (!current) return std::nullopt;
  const MeshPlace found = FindOnMesh(*current->query, place, distance);
  return found.polygon ? std::optional(found.point) : std::nullopt;
}

void NavMesh::SetGateOpen(std::string_view gate, bool open) {
  const auto named = std::ranges::find(gates, gate);
  if (named == gates.end()) return Log::Error("the navigation mesh {} has no gate {}", File, gate);
  const int area = NavMeshFile::FirstGateArea + int(named - gates.begin());
  const dtMeshTile* tile = std::as_const(*mesh).getTile(0);
  for (int i = 0; i < tile->header->polyCount; ++i)
    if (tile->polys[i].getArea() == area)
      mesh->setPolyFlags(mesh->getPolyRefBase(tile) | dtPolyRef(i), open ? NavMeshFile::Open : 0);
  ++gateStamp;
}

void NavMesh::Load() {
  const std::optional<std::string> bytes = ContentFiles::Read("navigation/" + File + ".mesh");
  std::optional<NavMeshFile> file = bytes ? NavMeshFile::Read(*bytes) : std::nullopt;
  if (!file) return Log::Error("cannot read the navigation mesh {}", File);
  // The mesh keeps its data and frees it.
  unsigned char* data = static_cast<unsigned char*>(dtAlloc(file->mesh.size(), DT_ALLOC_PERM));
  std::ranges::copy(file->mesh, data);
  mesh.reset(dtAllocNavMesh());
  query.reset(dtAllocNavMeshQuery());
  constexpr int MaxSearchNodes = 2048;
  if (dtStatusFailed(mesh->init(data, int(file->mesh.size()), DT_TILE_FREE_DATA)) ||
      dtStatusFailed(query->init(mesh.get(), MaxSearchNodes))) {
    Log::Error("the navigation mesh {} was made by another version", File);
    query.reset();
    return;
  }
  gates = std::move(file->gates);
}

void NavMesh::OnShow() {
  if (!query) Load();
  if (!query) return;
  ShownMeshes().push_back(this);
  World::Get().ForEach<NavGate>([](NavGate& gate) { gate.Apply(); });
}

void NavMesh::OnHide() {
  std::erase(ShownMeshes(), this);
}

}  // namespace kestrune
