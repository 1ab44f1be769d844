/*
 * Turns one line of a map's recipe into the JSON node of a section. Parts pass through Add, which
 * hangs them under that node and returns their path, and the section's fields hold these paths.
 * The trigger's fields and the waves are gathered while the parts are read and written only at the
 * end of Build. Gates go into the navigation shape as well, and the nodes that show them carry the
 * same gate name.
 */
#include "tools/maps/SectionPlan.h"

#include "tools/maps/Nodes.h"

namespace kestrune {

namespace {

// The trigger lies so far inside that whoever follows the hero is through the gate when it closes.
constexpr float TriggerDepth = 3.5f, GateOffset = 0.5f;
constexpr float FoeRoom = 1.05f, BossX = 4, BossDistance = 4.5f;
constexpr float SightAbove = 6.2f, SightBelow = 7.8f;

// "1*3,2" is three units of character 1 and one of character 2.
std::vector<int> ReadUnits(const RecipeLayer& layer, std::string_view option) {
  std::vector<int> ids;
  if (!layer.Has(option)) return ids;
  for (const std::string& item : Split(layer.Text(option, {}), ',')) {
    const std::vector<std::string> parts = Split(item, '*');
    // A missing star means one unit, so "1*3,2" gives the list 1, 1, 1, 2. Text that does not
    // begin with a number makes the conversion throw.
    ids.insert(ids.end(), parts.size() > 1 ? std::stoul(parts[1]) : 1, std::stoi(parts[0]));
  }
  return ids;
}

Json Using(Json node, const std::string& block) {
  node.Set("use", block);
  return node;
}

Json Box(Vec2 size) {
  return Json::MakeObject({{"Size", Pair(size)}});
}

}  // namespace

// Theme, island, landscape, shape and unitOf are kept as references, so they must outlive the
// plan.
SectionPlan::SectionPlan(std::string name, const Theme& theme, const Island& island, Landscape& landscape,
                         NavShape& navigation, const UnitOf& unitOf)
    : name(std::move(name)),
      theme(theme),
      island(island),
      landscape(landscape),
      navigation(navigation),
      unitOf(unitOf) {
  // The parameter has been moved from by now, so the name comes from the member.
  node = Node(this->name, island.center);
}

void SectionPlan::AddSights(const Recipe& line) {
  for (const RecipeLayer& layer : line.layers) {
    if (layer.what == "put") landscape.Put({layer.Text("thing", {}), {}}, ReadPair(layer, "at"));
    if (layer.what != "sights") continue;
    for (const auto& [side, sights] : layer.options) {
      if (side != "above" && side != "below") throw std::runtime_error("sights are above or below");
      const std::vector<std::string> names = Split(sights, ',');
      for (std::size_t i = 0; i < names.size(); ++i) {
        if (!theme.Has(names[i])) throw std::runtime_error(fmt::format("the theme has no \"{}\"", names[i]));
        // The middles of equal parts of the width, on a scale from -1 to 1: three names give -2/3,
        // 0 and 2/3.
        const float across = (float(i) + 0.5f) / float(names.size()) * 2 - 1;
        // The row above moves 0.8 to the left and the row below 0.8 to the right, so two rows of
        // equal length do not line up.
        const float x = across * (island.half.x - 2.5f) + (side == "above" ? -0.8f : 0.8f);
        landscape.Put({names[i], {}}, OnRoad(x) + Vec2{0, side == "above" ? SightAbove : -SightBelow});
      }
    }
  }
}

// The first layer describes the trigger and must be there; the others are parts. A negative number
// leaves out the gates, and with them the tutorial. Build empties the waves into the node, so it
// is called once for a plan.
Json SectionPlan::Build(const Recipe& line, int number) {
  AddArea();
  if (number >= 0) AddGates(number);
  for (std::size_t i = 1; i < line.layers.size(); ++i) AddPart(line.layers[i]);
  // A "with" may still add to the latest wave until the last part is read, so the spawners are
  // made only now.
  for (Json& wave : waves) {
    Json spawner = Node(fmt::format("Wave {}", ++added));
    spawner.Set("CustomEnemySpawner", std::move(wave));
    Append(section, "Spawners", Add(std::move(spawner)));
  }
  // The trigger comes after the parts because bosses put their walls and their camera point into
  // its fields.
  AddTrigger(line.layers[0]);
  node.Set("StageSection", section);
  return node;
}

// Places are relative to the island's centre, where the section's node stands. The four borders
// lie on the middles of the island's sides.
void SectionPlan::AddArea() {
  const Vec2 half = island.half;
  section.Set("BorderUp", Mark("Up", {0, half.y}));
  section.Set("BoderDown", Mark("Down", {0, -half.y}));
  section.Set("BorderLeft", Mark("Left", {-half.x, 0}));
  section.Set("BorderRight", Mark("Right", {half.x, 0}));
  section.Set("BorderDistance", 2);
  section.Set("CenterPos", Mark("Center", {}));
  section.Set("Destination", Mark("Goal", {}));
  // With an entry the hero starts 1.5 outside the left edge, at the height of the bridge; without
  // one, at the depth of the trigger inside the island. A place given to StartAt goes before both,
  // so it has to be set before Build.
  const Vec2 ownStart =
      island.entry ? Vec2{-half.x - 1.5f, *island.entry} : landscape.Keep({-half.x + TriggerDepth, 0}, 1);
  section.Set("PlayerSpawnPoint", Mark("Start", start.value_or(ownStart)));
  section.Set("ThiefSpawnPoint", Mark("Thief", landscape.Keep({-2, -4}, FoeRoom)));
  // The guide stands beside the road, two short of the right edge, and only where there is a way
  // out.
  if (island.exit)
    section.Set("TutorialCharSpawnPoint", Mark("Guide", landscape.Keep(OnRoad(half.x - 2) + Vec2{0, 2.2f}, FoeRoom)));
}

void SectionPlan::AddTrigger(const RecipeLayer& layer) {
  // "deeper" moves the trigger further to the right: with a half width of 10 it lies at -6.5, and
  // with "deeper" 2 at -4.5.
  Json child = Node("Trigger", {-island.half.x + TriggerDepth + float(layer.Number("deeper", 0)), 0});
  // The object may already hold fields from PlaceBosses; those of the layer join them.
  SetFields(trigger, layer);
  // The box is as tall as the island, so nobody gets past above or below it.
  child.Set("BoxCollider", Box({1, 2 * island.half.y}));
  // The layer's own word is the name of the component.
  child.Set(layer.what, trigger);
  section.Set("SectionTrigger", Add(std::move(child)));
}

void SectionPlan::AddGates(int number) {
  for (const bool isExit : {false, true}) {
    const std::optional<float> height = isExit ? island.exit : island.entry;
    // The side without a bridge gets no gate.
    if (!height) continue;
    // Gates stand just outside the island: with a half width of 10, the entry at -10.5 and the
    // exit at 10.5.
    const Vec2 place{(island.half.x + GateOffset) * (isExit ? 1 : -1), *height};
    // One more than the bridge on either side, so that the closed area leaves no gap along its
    // edges.
    const Vec2 half{0.3f, Island::BridgeHalfWidth + 1};
    Json gate = Using(Node(isExit ? "Exit" : "Entry", place), "Stage/Gate");
    gate.Set("with", Json::MakeObject({{"look", theme["gate"].front().what},
                                       {"gate", AddGate(isExit ? "exit" : "entry", {place - half, place + half})},
                                       {"first", isExit ? "closed" : "open_idle"}}));
    Append(section, "SectionGate", Add(std::move(gate)));
  }
  if (!island.exit) return;
  Json child = Node("Tutorial", {island.half.x - 1, *island.exit});
  child.Set("shown", false);
  child.Set("BoxCollider", Box({2, 4 * Island::BridgeHalfWidth}));
  child.Set("TutorialTrigger", Json::MakeObject({{"StageSection", number}}));
  section.Set("TutorialTrigger", Add(std::move(child)));
}

void SectionPlan::AddPart(const RecipeLayer& layer) {
  const std::string& what = layer.what;
  if (what == "wave" || what == "with") {
    AddWave(layer);
  } else if (what == "coins") {
    AddCoins(layer);
  } else if (what == "totem") {
    section.Set("IsSpawnTotem", true);
    Append(section, "TotemSpawnPoints", Mark("Totem", landscape.Keep(ReadPair(layer, "at", {-4, 3}), 1.3f)));
  } else if (what == "rubble") {
    AddRubble(layer);
  } else if (what == "barricade") {
    AddBarricade(layer);
  } else if (what == "rival") {
    AddRival(layer);
  } else if (what == "make") {
    // A thing with "as" asks for little room, and its path goes into the section's field of that
    // name. Without "as" it is only a child of the node.
    const bool isNamed = layer.Has("as");
    const Vec2 place = landscape.Keep(ReadPair(layer, "at"), isNamed ? 0.5f : 3);
    const std::string made = Add(Using(Node(fmt::format("Made {}", ++added), place), layer.Text("template", {})));
    if (isNamed) section.Set(layer.Text("as", {}), made);
  } else if (what == "point" || what == "points") {
    // Each option is a field with places parted by slashes: under "points", "0,1/2,3" appends two
    // marks to the field's list.
    for (const auto& [field, places] : layer.options)
      for (const std::string& text : Split(places, '/')) {
        // ReadPair wants a layer, so each place is wrapped in one that has just this option.
        const std::string mark = Mark("Point", landscape.Keep(ReadPair({what, {{field, text}}}, field), 0.5f));
        if (what == "point")
          section.Set(field, mark);
        else
          Append(section, field, mark);
      }
  } else if (what == "set") {
    // These fields go straight into the section, beside those that the code sets itself.
    SetFields(section, layer);
  } else if (what != "sights" && what != "put") {
    // AddSights deals with "sights" and "put", so they pass here without effect; an unknown word
    // stops the build.
    throw std::runtime_error(fmt::format("a section has no \"{}\"", what));
  }
}

void SectionPlan::AddWave(const RecipeLayer& layer) {
  // "with" starts no wave but adds to the latest one, for foes with another place or other fields.
  if (layer.what == "wave") waves.push_back(Json::MakeObject());
  if (waves.empty()) throw std::runtime_error("\"with\" follows a wave");
  // The first wave waits on the road; later waves come from above and below it in turn.
  const float side = waves.size() == 1 ? 0 : waves.size() % 2 ? -1 : 1;
  // Without "at" the second wave comes 3.5 above the road, the third 3.5 below it, the fourth
  // above again.
  const Vec2 place = ReadPair(layer, "at", OnRoad(island.half.x / 3) + Vec2{0, side * 3.5f});
  // Bosses get their room first, but come last on the list.
  std::vector<Json> bosses = PlaceBosses(layer);
  AddFoes(layer, "foes", place);
  AddFoes(layer, "endless", place);
  for (Json& boss : bosses) Append(waves.back(), "SpawnData", std::move(boss));
}

void SectionPlan::AddFoes(const RecipeLayer& layer, std::string_view option, Vec2 place) {
  for (const int id : ReadUnits(layer, option)) {
    // The units of a layer all ask for the same place, and the landscape settles where each one
    // stands.
    Json spawn = Spawn(id, landscape.Keep(place, FoeRoom));
    SetFields(spawn, layer);
    Append(waves.back(), option == "foes" ? "SpawnData" : "InfinitSpawnData", std::move(spawn));
  }
}

std::vector<Json> SectionPlan::PlaceBosses(const RecipeLayer& layer) {
  const std::vector<int> ids = ReadUnits(layer, "bosses");
  // Without bosses the points further down are not set either.
  if (ids.empty()) return {};
  std::vector<Json> bosses;
  for (std::size_t i = 0; i < ids.size(); ++i) {
    // The first boss speaks for all, and stands in the middle.
    const std::size_t row = (i + (ids.size() - 1) / 2) % ids.size();
    // Three bosses get the rows 1, 2 and 0, which lie at heights 0, -4.5 and 4.5. Two get the rows
    // 0 and 1, at 2.25 and -2.25.
    const Vec2 inRow{0, (float(ids.size() - 1) / 2 - float(row)) * BossDistance};
    const Vec2 place = landscape.Keep(ReadPair(layer, "at", {BossX, 0}) + inRow, 1.6f);
    // The reference holds only until the next emplace_back, so the boss is finished within this
    // turn.
    Json& boss = bosses.emplace_back(Spawn(ids[i], place));
    boss.Set("IsBoss", true);
    SetFields(boss, layer);
    // The wall is placed from where the boss really stands, after Keep, and its path goes to the
    // trigger instead of the section.
    if (layer.Has("behind"))
      Append(trigger, "TrollRock",
             Add(Using(Node(fmt::format("Wall {}", ++added), place - Vec2{1.8f, 0.4f}), layer.Text("behind", {}))));
  }
  section.Set("PlayerEndPoint", Mark("Victor", {-2.2f, 0}));
  section.Set("BossAnimPoint", Mark("Soul", {2.2f, 0}));
  section.Set("BossSceneCamPoint", Mark("Scene", {0, 1.5f}));
  if (layer.Has("camera")) trigger.Set("EventCamPoint", Mark("Camera", ReadPair(layer, "camera")));
  return bosses;
}

void SectionPlan::AddCoins(const RecipeLayer& layer) {
  Json coins = Json::MakeObject(), child = Node("Coins");
  const auto lay = [&](bool isStart, int count, float from) {
    for (int i = 0; i < count; ++i) {
      const Vec2 place = OnRoad(from + 0.9f * float(i));
      Append(coins, "CoinDatas", Json::MakeObject({{"IsStartCoin", isStart}, {"spawnPoint", Mark("Coin", place)}}));
    }
  };
  const int last = int(layer.Number("last", 0));
  // The first coins begin 1.5 behind the usual place of the trigger and run to the right.
  lay(true, int(layer.Number("first", 0)), -island.half.x + TriggerDepth + 1.5f);
  // Counted back from the right edge: with a half width of 10 and three coins they lie at 5.8, 6.7
  // and 7.6.
  lay(false, last, island.half.x - 1.5f - 0.9f * float(last));
  child.Set("SectionCoinSpawner", std::move(coins));
  section.Set("CoinSpawner", Add(std::move(child)));
}

void SectionPlan::AddRubble(const RecipeLayer& layer) {
  const Vec2 place = landscape.Keep(ReadPair(layer, "at"), 1.9f), half{1.9f, 0.8f};
  Json rubble = Using(Node(fmt::format("Rubble {}", ++added), place), "Stage/Rubble");
  // The gate lies around the place that Keep gave, so what blocks the way and what is seen stay
  // together.
  rubble.Set("with", Json::MakeObject({{"gate", AddGate("rubble", {place - half, place + half})},
                                       {"seconds", layer.Number("seconds", 5)}}));
  Append(section, "TimeBaseObstacles", Add(std::move(rubble)));
}

void SectionPlan::AddBarricade(const RecipeLayer& layer) {
  constexpr float PieceHeight = 4.2f;
  // The gate reaches one beyond the island at both ends, which leaves no way round it.
  const float x = float(layer.Number("x", 0)), reach = island.half.y + 1;
  const std::string gate = AddGate("barricade", {{x - 0.4f, -reach}, {x + 0.4f, reach}});
  Json barricade = Json::MakeObject({{"CamFocusPoint", Mark("Camera", {x, 0})}});
  // A half height of 10 gives two pieces a side, so five in all, from -8.4 to 8.4. They share one
  // gate.
  const int piecesASide = int(island.half.y / PieceHeight);
  for (int i = -piecesASide; i <= piecesASide; ++i) {
    Json piece = Using(Node(fmt::format("Stakes {}", ++added), {x, PieceHeight * float(i)}), "Stage/Barricade");
    piece.Set("with", Json::MakeObject({{"look", theme["gate"].front().what}, {"gate", gate}}));
    Append(barricade, "BarricadeAnims", Add(std::move(piece)));
  }
  Append(section, "GuildDungeonBarricades", std::move(barricade));
  // Counted anew with each barricade, so the last one leaves the full number.
  section.Set("TotalGuildDungeonStep", int(section["GuildDungeonBarricades"].Items().size()));
}

void SectionPlan::AddRival(const RecipeLayer& layer) {
  Json set = Json::MakeObject();
  SetFields(set, layer);
  for (const int costume : ReadUnits(layer, "wears")) Append(set, "CustomSets", Json::MakeObject({{"ID", costume}}));
  Append(section, "EnemyHeroSets", std::move(set));
  // Each rival adds one entry to both lists, so a set and its place have the same index.
  Append(section, "EnemyHeroPos", Mark("Rival", landscape.Keep(ReadPair(layer, "at"), FoeRoom)));
}

std::string SectionPlan::Add(Json child) {
  // The path is made before the child is moved away. It rests on the child's name, so names within
  // a section must differ.
  std::string path = name + "/" + child["name"].AsText();
  Append(node, "children", std::move(child));
  return path;
}

std::string SectionPlan::Mark(std::string_view kind, Vec2 place) {
  // One counter serves the whole section, so two marks of the same kind still get different names
  // and paths.
  return Add(Node(fmt::format("{} {}", kind, ++added), place));
}

std::string SectionPlan::AddGate(std::string_view kind, const Rectangle& area) {
  // The navigation shape covers the whole map, so the centre of the island is added here. The
  // corners run anticlockwise from the lower left.
  const Vec2 min = area.min + island.center, max = area.max + island.center;
  navigation.gates.push_back(
      {fmt::format("{} {} {}", name, kind, ++added), {min, {max.x, min.y}, max, {min.x, max.y}}});
  return navigation.gates.back().name;
}

Json SectionPlan::Spawn(int id, Vec2 place) {
  return Json::MakeObject({{"spawnPoint", Mark("Foe", place)}, {"EnemyCID", id}, {"EnemyPrefab", unitOf(id)}});
}

}  // namespace kestrune
