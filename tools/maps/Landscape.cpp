/*
 * Turns the recipes of a theme into the JSON of one island: patches and stamps gathered in sheets,
 * and standing props with a node each. The constructor paints sea, land, road and the bridge to
 * the right. After that, things are put by name, and a name the theme knows is unfolded until
 * patches or pictures are left. The lists of taken and bare spots steer whatever is placed later,
 * so what needs its place must come before what is strewn. The random numbers come from a shared
 * generator, so another order of calls changes all that is drawn afterwards.
 */
#include "tools/maps/Landscape.h"

#include <algorithm>
#include <cmath>

#include "tools/maps/Nodes.h"

namespace kestrune {

namespace {

// The pictures of maps are drawn with a hundred pixels for a world unit.
constexpr float PictureScale = 0.64f;
// How far the water reaches beyond the outermost fields: further than any camera sees.
constexpr float OpenSea = 16;
// The ground is seen at a slant.
constexpr float Slant = 0.7f;
constexpr int DeepestThing = 8;

// The alpha becomes two more hex digits: 0.5 turns "#ffffff" into "#ffffff7f". It has to lie
// between 0 and 1 for that.
std::string ColorOf(const std::string& color, const RecipeLayer& layer) {
  return layer.Has("alpha") ? fmt::format("{}{:02x}", color, int(255 * layer.Number("alpha", 1))) : color;
}

// All of a stamp but its places.
Json StampOf(const RecipeLayer& picture) {
  Json stamp = Json::MakeObject({{"Sprite", picture.what}});
  if (picture.Has("color") || picture.Has("alpha"))
    stamp.Set("Color", ColorOf(picture.Text("color", "#ffffff"), picture));
  SetFields(stamp, picture);
  return stamp;
}

// The scale may be negative: callers multiply it by the side, which is how a mirrored picture is
// written down.
Json PlaceOf(Vec2 place, float scale) {
  return Json::MakeList({Rounded(place.x), Rounded(place.y), Rounded(scale * PictureScale)});
}

}  // namespace

// Keeps references to all four arguments, so they must outlive the landscape.
Landscape::Landscape(const Theme& theme, const Island& island, SeededRandom& random, NavShape& navigation)
    : theme(theme), island(island), random(random), navigation(navigation) {
  // Patches and stamps are appended to these objects, so they must be there before the first
  // painting.
  sheets.fill(Json::MakeObject());
  PaintSea();
  AddPatch(Land, "land", island.Shore());
  if (island.entry || island.exit) AddPatch(Road, "road", island.Road());
  // Only the island on the left paints a bridge; otherwise the one on its right would paint it a
  // second time.
  if (island.exit) PaintBridge();
}

void Landscape::PaintSea() {
  // Towards a bridge the water ends in the middle of the gap, where that of the neighbour begins.
  // The height is the same for all islands, so the pieces line up.
  const float left = -island.half.x - (island.entry ? Island::Gap / 2 : OpenSea);
  const float right = island.half.x + (island.exit ? Island::Gap / 2 : OpenSea), top = 24 + OpenSea;
  AddPatch(Sea, "sea", {{left, -top}, {right, -top}, {right, top}, {left, top}});
}

void Landscape::PaintBridge() {
  // The bridge reaches 0.6 into the bank on both sides: 9 - 2 * 1.4 + 1.2 = 7.4 long.
  const float from = island.half.x + Island::Bank - 0.6f, length = Island::Gap - 2 * Island::Bank + 1.2f;
  Put({"bridge", {}}, {.place = {from + length / 2, *island.exit}});
  // Each piece of the rail shares a post with the next.
  constexpr int Rails = 3;
  constexpr float PostDistance = 2.18f;
  // Each piece covers 7.4 / 3, about 2.47, so a rail with posts 2.18 apart is enlarged by about
  // 1.13 for the posts to meet.
  for (const float side : {-1.0f, 1.0f})
    for (int i = 0; i < Rails; ++i)
      Put({"rail", {}},
          {.place = {from + length * (float(i) + 0.5f) / Rails, *island.exit + side * (Island::BridgeHalfWidth + 0.1f)},
           .scale = length / Rails / PostDistance});
}

void Landscape::AddPatch(Sheet sheet, std::string_view colors, const std::vector<Vec2>& outline) {
  // The first layer is the filling, and the others become rims in their order.
  const std::vector<RecipeLayer>& layers = theme[colors];
  Json patch = Json::MakeObject({{"Color", ColorOf(layers[0].what, layers[0])}});
  for (const Vec2 corner : outline) Append(patch, "Outline", Pair(corner));
  for (std::size_t i = 1; i < layers.size(); ++i) {
    Json rim = Json::MakeObject({{"Color", ColorOf(layers[i].what, layers[i])}});
    SetFields(rim, layers[i]);
    Append(patch, "Rims", std::move(rim));
  }
  Append(sheets[sheet], "Patches", std::move(patch));
}

void Landscape::Put(const RecipeLayer& thing, Vec2 place) {
  Put(thing, {.place = place, .side = random.Toss() ? 1.0f : -1.0f});
}

// The stand is a copy, so what a thing changes in it reaches its own parts but not its siblings.
void Landscape::Put(const RecipeLayer& thing, Stand stand, int depth) {
  if (depth > DeepestThing) throw std::runtime_error(fmt::format("\"{}\" is made of itself", thing.what));
  const Vec2 at = ReadPair(thing, "at");
  // The offset is measured in the scale and side of the whole, before the thing's own size and
  // flip apply. An offset of (2, 1) at scale 0.5 and side -1 moves the thing by (-1, 0.5).
  stand.place += Vec2{at.x * stand.side, at.y} * stand.scale;
  const float vary = float(thing.Number("vary", 0));
  // A number is drawn even when nothing varies, so giving a thing a "vary" does not shift the
  // numbers for those after it.
  stand.scale *= float(thing.Number("size", 1)) * random.Between(1 - vary, 1 + vary);
  if (thing.Has("flip")) stand.side = -stand.side;
  // A name in the theme goes before a picture of the same name, and "patch" goes before both.
  if (thing.Has("patch"))
    PutPatch(thing, stand);
  else if (theme.Has(thing.what))
    for (const RecipeLayer& part : theme[thing.what]) Put(part, stand, depth + 1);
  else
    PutPicture(thing, stand);
}

void Landscape::PutPatch(const RecipeLayer& thing, const Stand& stand) {
  const Vec2 half = ReadPair(thing, "patch") * stand.scale;
  const std::vector<Vec2> outline = Blob(stand.place, half, random.Between(0, 6));
  // A patch never lies above the road sheet, though a stand is on the details by default.
  AddPatch(std::min(stand.sheet, Road), thing.what, outline);
  LeaveBare(stand.place, half);
  if (!thing.Has("block")) return;
  Block(outline);
  // Three circles in a row cover a wide oval: a half size of (3, 1) gives centres at -2, 0 and 2
  // with a radius of 1.5.
  for (const float side : {-1.0f, 0.0f, 1.0f}) Reserve(stand.place + Vec2{side * (half.x - half.y), 0}, half.y + 0.5f);
}

void Landscape::PutPicture(const RecipeLayer& thing, const Stand& stand) {
  const auto length = [&](std::string_view option) { return float(thing.Number(option, 0)) * stand.scale; };
  if (thing.Has("bare")) LeaveBare(stand.place, Vec2{1, Slant} * length("bare"));
  // Flat pictures end here: they get no node of their own, no shade and no obstacle, and take no
  // room.
  if (thing.Has("flat")) return Stamp(stand.sheet, thing, stand.place, stand.scale * stand.side);

  Json stamp = StampOf(thing), prop = Node(thing.what, stand.place);
  // The node already stands at the place, so the stamp only needs its height above it.
  Append(stamp, "Places", PlaceOf({0, length("up")}, stand.scale * stand.side));
  Append(prop.Set("Scenery", Json::MakeObject()), "Stamps", std::move(stamp));
  if (!thing.Has("Glow")) prop.Set("ShilouetteObject", Json::MakeObject());
  props.push_back(std::move(prop));
  if (thing.Has("shade")) Stamp(Shade, theme["shade"].front(), stand.place, length("shade"));
  if (const float radius = length("block"); radius > 0) {
    std::vector<Vec2> outline;
    for (const Vec2 way : {Vec2{1, 0}, {0.5f, Slant}, {-0.5f, Slant}, {-1, 0}, {-0.5f, -Slant}, {0.5f, -Slant}})
      outline.push_back(stand.place + way * radius);
    Block(std::move(outline));
  }
  // Without "block" and "shade" the radius is 0, and others then keep away only by their own room.
  Reserve(stand.place, std::max(length("block"), length("shade") * Slant));
}

void Landscape::Stamp(Sheet sheet, const RecipeLayer& picture, Vec2 place, float scale) {
  // A picture that looks the same as an earlier one only adds a place to that stamp.
  Json stamp = StampOf(picture);
  // The places come last, so that a stamp of the same look begins with the same members.
  if (Json* known = sheets[sheet].Find("Stamps"))
    for (Json& other : known->Items())
      if (std::equal(stamp.Members().begin(), stamp.Members().end(), other.Members().begin(),
                     other.Members().end() - 1))
        return Append(other, "Places", PlaceOf(place, scale));
  // Places must stay the last member, as the comparison above leaves out the last one of each
  // known stamp.
  Append(stamp, "Places", PlaceOf(place, scale));
  Append(sheets[sheet], "Stamps", std::move(stamp));
}

void Landscape::Block(std::vector<Vec2> outline) {
  // The navigation shape is shared by all islands of the map, so corners change from the island's
  // centre to the map's.
  for (Vec2& corner : outline) corner += island.center;
  navigation.obstacles.push_back(std::move(outline));
}

void Landscape::LeaveBare(Vec2 place, Vec2 half) {
  for (const float side : {-1.0f, 0.0f, 1.0f}) bare.push_back({place + Vec2{side * (half.x - half.y), 0}, half.y});
}

bool Landscape::Touches(const std::vector<Spot>& spots, Vec2 place, float radius) {
  return std::ranges::any_of(spots,
                             [&](const Spot& spot) { return Distance(spot.place, place) < spot.radius + radius; });
}

Vec2 Landscape::Keep(Vec2 wanted, float radius) {
  // Outwards in a spiral, like the seeds of a sunflower.
  for (float i = 0; i < 2000; ++i) {
    // The first try is the wanted place itself, and the last ones are about 13 units away.
    const Vec2 place = wanted + Vec2{std::cos(i * 2.4f), std::sin(i * 2.4f)} * 0.3f * std::sqrt(i);
    // Only taken spots count, so a place may be kept on bare ground. The depth is tested for the
    // middle of the place, whatever the radius.
    if (island.Depth(place) < 1.2f || Touches(taken, place, radius)) continue;
    Reserve(place, radius);
    return place;
  }
  throw std::runtime_error("there is no room left in the section");
}

void Landscape::Strew(std::string_view line, Sheet sheet, const std::function<bool(Vec2, float)>& fits) {
  if (!theme.Has(line)) return;
  const Vec2 reach = island.half + Vec2{Island::Gap / 2, 7};
  for (const RecipeLayer& thing : theme[line]) {
    // One in each cell of a grid: strewn evenly, without looking so.
    const float cell = std::sqrt(std::max(float(thing.Number("every", 0)), 1.0f)),
                room = float(thing.Number("room", 0));
    // Goes from the top down, so that lower things are added after the ones behind them.
    for (float y = reach.y; y > -reach.y; y -= cell)
      for (float x = -reach.x; x < reach.x; x += cell) {
        // An "every" of 4 gives cells of 2 by 2. The last column may stick out past the reach,
        // hence the test below.
        const Vec2 place{x + random.Between(0, cell), y - random.Between(0, cell)};
        if (place.x < reach.x && fits(place, room))
          Put(thing, {.place = place, .side = random.Toss() ? 1.0f : -1.0f, .sheet = sheet});
      }
  }
}

void Landscape::StrewFlatThings() {
  // Below the land, things in the water keep further away from it, because its cliff hangs down there.
  Strew("water", Land, [&](Vec2 place, float room) {
    // The second depth is taken 1.3 higher up, so it rejects places with land just above them.
    return std::max(island.Depth(place), island.Depth(place + Vec2{0, 1.3f})) < -Island::Bank - 1 - room &&
           island.RoadGap(place + Vec2{0, 0.6f}) > Island::BridgeHalfWidth + 1 + room;
  });
  Strew("tones", Land, [&](Vec2 place, float room) { return island.Depth(place) > room - 0.5f; });
  Strew("paving", Details, [&](Vec2 place, float room) {
    return island.Depth(place) > 0 && island.RoadGap(place) < Island::RoadHalfWidth - room && IsFree(place, room);
  });
  Strew("verge", Details, [&](Vec2 place, float) {
    // Accepts gaps between 1.4 and 2.1, a narrow band along the edge of the road.
    return island.Depth(place) > 0 && std::abs(island.RoadGap(place) - Island::RoadHalfWidth - 0.3f) < 0.35f &&
           IsFree(place, 0);
  });
  Strew("ground", Details, [&](Vec2 place, float room) {
    return island.Depth(place) > room - 0.3f && island.RoadGap(place) > Island::RoadHalfWidth + 0.4f + room &&
           IsFree(place, room);
  });
}

void Landscape::StrewStandingThings() {
  // What is tall keeps further away below the road than above it, where it hides nothing.
  const auto roadGap = [&](Vec2 place) {
    // The second gap is taken 2.5 higher up. A tree 3 units below the road therefore counts as
    // only 0.5 away from it.
    return std::min(island.RoadGap(place), island.RoadGap(place + Vec2{0, 2.5f}));
  };
  // Looks 2 units above the foot, where a tall picture would cover ground that is to stay visible.
  const auto hides = [&](Vec2 place) { return Touches(bare, place + Vec2{0, 2}, 1); };
  Strew("shore", Details, [&](Vec2 place, float room) {
    return std::abs(island.Depth(place) - 0.4f) < 0.8f && roadGap(place) > 3.6f && IsFree(place, room) && !hides(place);
  });
  Strew("wayside", Details, [&](Vec2 place, float room) {
    const float gap = island.RoadGap(place);
    return island.Depth(place) > 2 && gap > 2.6f && gap < 8 && IsFree(place, room);
  });
  Strew("woods", Details, [&](Vec2 place, float room) {
    return island.Depth(place) > 2 && roadGap(place) > 8.5f && IsFree(place, room) && !hides(place);
  });
}

Json Landscape::SheetNode(Sheet sheet) const {
  // The names must follow the order of the enum, which is their index.
  constexpr std::array<const char*, SheetCount> Names{"Sea", "Land", "Road", "Details", "Shade"};
  Json node = Node(Names[sheet], island.center);
  node.Set("Scenery", sheets[sheet]);
  return node;
}

Json Landscape::PropsNode() const {
  Json node = Node("Props", island.center);
  node.Set("children", Json::MakeList(props));
  Append(node, "children", Json::MakeObject({{"name", "Air"}, {"use", theme["air"].front().what}}));
  return node;
}

}  // namespace kestrune
