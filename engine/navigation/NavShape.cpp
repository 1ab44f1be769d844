#include "engine/navigation/NavShape.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/navigation/NavMeshFile.h"

namespace kestrune {

namespace {

// Recast builds in three dimensions with y up: our plane is its x and z.
constexpr float Cell = 0.1f, Height = 1;
// Areas of cells; gates are numbered from FirstGate.
constexpr unsigned char Outside = RC_NULL_AREA, Unmarked = 1, Ground = 2;
constexpr int FirstGate = NavMeshFile::FirstGateArea, MaxAreas = 64;

void Require(bool ok, const char* step) {
  if (!ok) throw std::runtime_error(std::string("cannot build the navigation mesh: ") + step);
}

void Mark(rcContext& context, rcCompactHeightfield& cells, const NavShape::Polygon& polygon, unsigned char area) {
  std::vector<float> corners;
  for (const Vec2 corner : polygon) corners.insert(corners.end(), {corner.x, 0, corner.y});
  rcMarkConvexPolyArea(&context, corners.data(), int(polygon.size()), -Height, Height, area, cells);
}

Rectangle BoundsOf(const std::vector<NavShape::Polygon>& polygons) {
  Rectangle bounds{{1e9f, 1e9f}, {-1e9f, -1e9f}};
  for (const NavShape::Polygon& polygon : polygons)
    for (const Vec2 corner : polygon) {
      bounds.min = {std::min(bounds.min.x, corner.x), std::min(bounds.min.y, corner.y)};
      bounds.max = {std::max(bounds.max.x, corner.x), std::max(bounds.max.y, corner.y)};
    }
  return bounds;
}

}  // namespace

std::string BuildNavMesh(const NavShape& shape) {
  Require(!shape.ground.empty(), "there is no ground");
  Require(shape.gates.size() <= std::size_t(MaxAreas - FirstGate), "there are too many gates");
  const Rectangle bounds = BoundsOf(shape.ground);
  const float low[] = {bounds.min.x - Cell, 0, bounds.min.y - Cell};
  const float high[] = {bounds.max.x + Cell, Height, bounds.max.y + Cell};
  int width, depth;
  rcCalcGridSize(low, high, Cell, &width, &depth);

  // One flat floor, on which the polygons are painted.
  rcContext context(false);
  const std::unique_ptr<rcHeightfield, decltype(&rcFreeHeightField)> floor(rcAllocHeightfield(), rcFreeHeightField);
  Require(rcCreateHeightfield(&context, *floor, width, depth, low, high, Cell, Height), "grid");
  for (int z = 0; z < depth; ++z)
    for (int x = 0; x < width; ++x) rcAddSpan(&context, *floor, x, z, 0, 1, Unmarked, 1);
  const std::unique_ptr<rcCompactHeightfield, decltype(&rcFreeCompactHeightfield)> cells(rcAllocCompactHeightfield(),
                                                                                         rcFreeCompactHeightfield);
  Require(rcBuildCompactHeightfield(&context, 1, 1, *floor, *cells), "cells");
  for (const NavShape::Polygon& polygon : shape.ground) Mark(context, *cells, polygon, Ground);
  for (const NavShape::Polygon& polygon : shape.obstacles) Mark(context, *cells, polygon, Outside);
  std::replace(cells->areas, cells->areas + cells->spanCount, Unmarked, Outside);
  Require(rcErodeWalkableArea(&context, int(std::lround(shape.margin / Cell)), *cells), "margin");
  for (std::size_t i = 0; i < shape.gates.size(); ++i)
    Mark(context, *cells, shape.gates[i].polygon, static_cast<unsigned char>(FirstGate + i));

  // In cells. A smaller pocket between rocks gets no ground: whoever came down in it would never get out.
  constexpr int SmallestRegion = 400, MergedRegion = 400;
  Require(rcBuildDistanceField(&context, *cells), "distances");
  Require(rcBuildRegions(&context, *cells, 0, SmallestRegion, MergedRegion), "regions");
  constexpr float OutlineError = 1.2f;
  const std::unique_ptr<rcContourSet, decltype(&rcFreeContourSet)> contours(rcAllocContourSet(), rcFreeContourSet);
  Require(rcBuildContours(&context, *cells, OutlineError, 0, *contours), "outlines");
  const std::unique_ptr<rcPolyMesh, decltype(&rcFreePolyMesh)> mesh(rcAllocPolyMesh(), rcFreePolyMesh);
  Require(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh), "polygons");
  Require(mesh->npolys > 0, "there is no place to walk");
  std::fill(mesh->flags, mesh->flags + mesh->npolys, NavMeshFile::Open);

  dtNavMeshCreateParams params{};
  params.verts = mesh->verts;
  params.vertCount = mesh->nverts;
  params.polys = mesh->polys;
  params.polyAreas = mesh->areas;
  params.polyFlags = mesh->flags;
  params.polyCount = mesh->npolys;
  params.nvp = mesh->nvp;
  params.walkableHeight = params.walkableClimb = Height;
  params.walkableRadius = shape.margin;
  std::copy(mesh->bmin, mesh->bmin + 3, params.bmin);
  std::copy(mesh->bmax, mesh->bmax + 3, params.bmax);
  params.cs = mesh->cs;
  params.ch = mesh->ch;
  params.buildBvTree = true;
  unsigned char* data = nullptr;
  int size = 0;
  Require(dtCreateNavMeshData(&params, &data, &size), "data");
  const std::unique_ptr<unsigned char, decltype(&dtFree)> owner(data, dtFree);

  NavMeshFile file;
  for (const NavShape::Gate& gate : shape.gates) file.gates.push_back(gate.name);
  file.mesh.assign(reinterpret_cast<const char*>(data), size);
  return file.Write();
}

}  // namespace kestrune
