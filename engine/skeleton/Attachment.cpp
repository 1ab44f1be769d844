/*
 * Builds the mesh of a sprite on a skeleton: a grid of corners with their texture places, and the
 * triangles between them. Each corner is stored in the space of the one or two bones it follows,
 * by way of the inverse of their rest transforms, so that the bones at rest give back the unbent
 * picture.
 */
#include "engine/skeleton/Attachment.h"

#include <algorithm>

namespace kestrune {

namespace {

constexpr int CutsPerBone = 4;

}  // namespace

void Attachment::LayOut(const std::vector<Transform2>& rest) {
  corners.clear();
  triangles.clear();
  if (!sprite) return;
  const Vec2 size = sprite->size, pivot = sprite->pivot;
  const Transform2 toBone = Transform2::Make(at, turn, scale);
  const Rectangle uv = sprite->uv;

  // A grid that is fine along the longer side of the picture, where it bends.
  const int cuts = bend.empty() ? 1 : CutsPerBone * int(bend.size());
  // With three bones, a picture of 100 by 40 gets 12 columns and one row: 26 corners and 24
  // triangles.
  const int columns = size.x > size.y ? cuts : 1, rows = size.x > size.y ? 1 : cuts;
  for (int row = 0; row <= rows; ++row)
    for (int column = 0; column <= columns; ++column) {
      const Vec2 share{float(column) / columns, float(row) / rows};
      const Vec2 place = toBone * Vec2{(share.x - pivot.x) * size.x, (share.y - pivot.y) * size.y};
      Corner corner;
      // The lowest row takes the largest v, so v runs against y.
      corner.uv = {std::lerp(uv.min.x, uv.max.x, share.x), std::lerp(uv.max.y, uv.min.y, share.y)};
      corner.place = place;
      corner.bone = std::uint16_t(bone);
      if (!bend.empty()) {
        // The corner follows the two joints between which it lies, the nearer one more.
        const Vec2 world = rest[bone] * place;
        const auto joint = [&](std::size_t i) { return Vec2{rest[bend[i]].tx, rest[bend[i]].ty}; };
        std::size_t from = 0;
        float along = 0;
        // Ends at the first stretch that the corner does not pass. Beyond the last joint, or with
        // a single bone, from and to become the same bone.
        for (; from + 1 < bend.size(); ++from) {
          const Vec2 way = joint(from + 1) - joint(from), here = world - joint(from);
          along = (way.x * here.x + way.y * here.y) / std::max(way.LengthSquared(), 1e-6f);
          if (along < 1) break;
        }
        const std::size_t to = std::min(from + 1, bend.size() - 1);
        along = from == to ? 0 : std::clamp(along, 0.0f, 1.0f);
        corner.bone = bend[from];
        corner.otherBone = bend[to];
        // Eases the share so that it has no kink at a joint: a quarter of the way gives 0.156.
        corner.otherShare = along * along * (3 - 2 * along);
        corner.place = rest[corner.bone].Inverse() * world;
        corner.otherPlace = rest[corner.otherBone].Inverse() * world;
      }
      corners.push_back(corner);
    }
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      // The corner one row further lies columns + 1 places on in the list.
      const auto low = std::uint16_t(row * (columns + 1) + column), high = std::uint16_t(low + columns + 1);
      for (const int corner : {low + 0, low + 1, high + 1, low + 0, high + 1, high + 0})
        triangles.push_back(std::uint16_t(corner));
    }
}

}  // namespace kestrune
