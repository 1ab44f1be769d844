/*
 * Builds the maps from their recipe files, each into a template and a navigation mesh. MakeMap
 * reads the words and themes, LayOut puts the islands in a row, and MapMaker then fills them from
 * left to right, gathering sheets, props and navigation until Finish joins them into one tree. All
 * random numbers of a map come from one generator made from its name, so the order of steps is
 * part of the result. BuildMaps reads the character table from the target, so that table has to be
 * there first.
 */
#include "tools/maps/Maps.h"

#include <algorithm>

#include "tools/Files.h"
#include "tools/Step.h"
#include "tools/maps/Nodes.h"
#include "tools/maps/SectionPlan.h"

namespace kestrune {

namespace {

constexpr Vec2 SectionSize{24, 45}, LandingSize{14, 16};
// How far cameras may look beyond the fields, and how far bridges lie above or below the middle.
constexpr Vec2 CameraRoom{5, 10};
constexpr float BridgeSpread = 4;

// In a row, with the sections centred on 0; the landing lies before them.
std::vector<Island> LayOut(const std::vector<Recipe>& lines, SeededRandom& random) {
  std::vector<Island> islands;
  float x = 0, first = 0;
  for (const Recipe& line : lines) {
    const bool isLanding = line.name == "landing";
    const Vec2 half = ReadPair(line.layers[0], "size", isLanding ? LandingSize : SectionSize) / 2;
    Island island{.center = {x + half.x, 0}, .half = half, .entry = {}, .exit = {}, .phase = random.Between(0, 6)};
    if (!islands.empty()) {
      // A bridge must fit both islands: between a section 45 high and a landing 16 high, the room
      // is 8 / 5 = 1.6 instead of 4.
      const float room = std::min({BridgeSpread, half.y / 5, islands.back().half.y / 5});
      // Both islands get the same number, so road and bridge meet. The sign changes from bridge to
      // bridge: the first lies above the middle, the second below.
      island.entry = islands.back().exit = room * random.Between(0.3f, 1) * (islands.size() % 2 ? 1 : -1);
    }
    islands.push_back(island);
    x += 2 * half.x + Island::Gap;
    // The left edge of the first section, as the landing does not count for the centring.
    if (isLanding) first = x;
  }
  // Two sections 24 wide leave x at 66, so the shift is (66 - 9) / 2 = 28.5 and the centres 12 and
  // 45 become -16.5 and 16.5.
  for (Island& island : islands) island.center.x -= (first + x - Island::Gap) / 2;
  return islands;
}

void AddGround(const Island& island, NavShape& navigation) {
  NavShape::Polygon field = island.Field();
  for (Vec2& corner : field) corner += island.center;
  navigation.ground.push_back(std::move(field));
  if (!island.exit) return;
  // The bridge reaches one unit into both fields, so that the pieces of ground overlap and can be
  // walked as one.
  const float left = island.center.x + island.half.x - 1, right = left + Island::Gap + 2;
  // The height of the bridge serves as it is, because LayOut leaves all centres at height 0.
  const float low = *island.exit - Island::BridgeHalfWidth, high = *island.exit + Island::BridgeHalfWidth;
  navigation.ground.push_back({{left, low}, {right, low}, {right, high}, {left, high}});
}

Json CameraBounds(const std::vector<Island>& islands) {
  const float left = islands.front().center.x - islands.front().half.x;
  const float right = islands.back().center.x + islands.back().half.x;
  // The highest island decides for the whole map. A single section of 24 by 45 gets bounds of 34
  // by 65.
  const float top = std::ranges::max(islands, {}, [](const Island& island) { return island.half.y; }).half.y;
  Json node = Node("Bounds", {(left + right) / 2, 0});
  node.Set("BoxCollider",
           Json::MakeObject({{"Layer", "Bounds"}, {"Size", Pair(Vec2{right - left, 2 * top} + CameraRoom * 2)}}));
  return node;
}

// Does its work in the constructor, and Finish then moves the results out, so it can be called
// only once.
class MapMaker {
 public:
  MapMaker(const std::string& name, const Theme& theme, const std::vector<Recipe>& lines, const UnitOf& unitOf)
      : name(name), theme(theme), unitOf(unitOf), random(name), islands(LayOut(lines, random)) {
    for (std::size_t i = 0; i < lines.size(); ++i) {
      try {
        AddIsland(lines[i], islands[i]);
      } catch (const std::exception& error) {
        // Puts the place of the line before the message, so that the author of a map finds it.
        throw std::runtime_error(fmt::format("{}: {}", lines[i].place, error.what()));
      }
    }
  }

  MadeMap Finish(const RecipeLayer& head) {
    if (sections == 0) throw std::runtime_error(name + " has no section");
    SetFields(data, head);
    data.Set("MapCollider", "Bounds");
    Append(root, "children", CameraBounds(islands));
    Json ground = Node("Ground"), standing = Node("Standing");
    ground.Set("DrawGroup", Json::MakeObject({{"Layer", "Ground"}}));
    // Goes sheet by sheet, not island by island: all the water comes before any land, so that no
    // island's sea covers its neighbour.
    for (const std::vector<Json>& sheet : sheets)
      for (const Json& node : sheet) Append(ground, "children", node);
    standing.Set("children", Json::MakeList(std::move(props)));
    Append(root, "children", std::move(ground));
    Append(root, "children", std::move(standing));
    // The same name under which BuildMaps writes the mesh.
    root.Set("NavMesh", "Map/" + name);
    root.Set("MapData", std::move(data));
    return {std::move(root), std::move(navigation)};
  }

 private:
  void AddIsland(const Recipe& line, const Island& island) {
    const bool isLanding = line.name == "landing";
    // Compares addresses, so the island must be the element of the list itself and not a copy.
    if (isLanding ? &island != &islands[0] : line.name != "section")
      throw std::runtime_error("a map has at most one landing, and then sections");
    AddGround(island, navigation);
    Landscape landscape(theme, island, random, navigation);
    const std::string own = isLanding ? "Landing" : fmt::format("Section{}", sections);
    SectionPlan plan(own, theme, island, landscape, navigation, unitOf);
    // The order matters from here on: sights come first, then the arrival and the plan take their
    // room, and what is strewn standing fills only what is left.
    plan.AddSights(line);
    landscape.StrewFlatThings();
    if (isLanding) {
      // Keep answers from the island's centre, while the start is held in places of the map.
      start = island.center + landscape.Keep({-island.half.x / 2, 0}, 1.5f);
      Append(root, "children", Node("Arrival", *start));
      data.Set("PlayerSpawnPoint", "Arrival");
    }
    // A quiet landing has its sights and the arrival, but no section of its own.
    if (!isLanding || line.layers[0].what != "quiet") {
      // Holds for the landing and also for the first section after it, as the landing does not
      // raise the count. Without a landing there is no start.
      if (start && sections == 0) plan.StartAt(*start - island.center);
      // The name above was made before the count goes up, so the first section is Section0 with
      // the number 0.
      Append(root, "children", plan.Build(line, isLanding ? -1 : sections++));
      if (isLanding)
        data.Set("TutorialSection", own);
      else
        Append(data, "StageSection", own);
    }
    landscape.StrewStandingThings();
    for (std::size_t i = 0; i < sheets.size(); ++i) sheets[i].push_back(landscape.SheetNode(Landscape::Sheet(i)));
    props.push_back(landscape.PropsNode());
  }

  const std::string& name;
  const Theme& theme;
  const UnitOf& unitOf;
  // Must stay before the islands: members are made in the order of their declaration, and LayOut
  // already draws from it.
  SeededRandom random;
  const std::vector<Island> islands;
  NavShape navigation;
  Json root = Json::MakeObject(), data = Json::MakeObject();
  std::array<std::vector<Json>, Landscape::SheetCount> sheets;
  std::vector<Json> props;
  std::optional<Vec2> start;
  int sections = 0;
};

// A character's row holds the place of its template in the list of Root/CharacterPrefabLoader.json.
std::string FindUnit(int id, const std::string& table, const std::string& loader) {
  const std::vector<std::string> rows = Split(table, '\n'), columns = Split(rows.at(0), ';');
  // The semicolon belongs to the search, or character 1 would also find the row of 12.
  const auto row =
      std::ranges::find_if(rows, [&](const std::string& row) { return row.starts_with(fmt::format("{};", id)); });
  if (row == rows.end()) throw std::runtime_error(fmt::format("there is no character {}", id));
  const std::string key = Split(*row, ';').at(std::ranges::find(columns, "PrefabKey") - columns.begin());
  const Json units = Json::Parse(loader).value()["CharacterPrefabLoader"]["PrefabList"];
  // The key is an index from 0 into the list, so a key equal to its length is already too large.
  if (std::stoul(key) >= units.Items().size())
    throw std::runtime_error(fmt::format("character {} has no template in Root/CharacterPrefabLoader.json", id));
  return units.Items()[std::stoul(key)].AsText();
}

}  // namespace

MadeMap MakeMap(const std::string& name, const std::function<std::string(const std::string&)>& read,
                const UnitOf& unitOf) {
  Words words;
  const auto recipes = [&](const std::string& file) { return ReadRecipes(read(file), file, words); };
  // Read only for the words it defines, which the recipes after it share.
  recipes("art/style.txt");
  std::vector<Recipe> things = recipes("maps/themes/common.txt"), lines = recipes("maps/" + name + ".txt");
  if (lines.size() < 2 || lines[0].name != "map")
    throw std::runtime_error(name + " wants \"map: THEME\" and a section");
  // A copy, because the line it comes from is erased next.
  const RecipeLayer head = lines[0].layers[0];
  lines.erase(lines.begin());
  const auto addTheme = [&](const std::string& theme) {
    for (Recipe& thing : recipes("maps/themes/" + theme + ".txt")) things.push_back(std::move(thing));
  };
  // The things are listed from the general to the particular: the common ones, those of "over",
  // then the map's own theme.
  if (head.Has("over")) addTheme(head.Text("over", {}));
  addTheme(head.what);
  const Theme theme(things);
  return MapMaker(name, theme, lines, unitOf).Finish(head);
}

void BuildMaps(const std::filesystem::path& source, const std::filesystem::path& target) {
  const std::filesystem::path code = source.parent_path();
  const std::filesystem::path table = target / "Data/ProtoType/CharacterResourcesData.txt";
  const std::filesystem::path loader = source / "templates/Root/CharacterPrefabLoader.json";
  // Reads both files at each question, so a map without characters does not need them here.
  const UnitOf unitOf = [&](int id) { return FindUnit(id, ReadFile(table), ReadFile(loader)); };
  for (const auto& entry : std::filesystem::directory_iterator(source / "maps")) {
    // Passes over the folder with the themes.
    if (!entry.is_regular_file()) continue;
    const std::string name = entry.path().stem().string();
    const std::filesystem::path made = target / "maps" / (name + ".json");
    // The code of the map tools and of the navigation counts among the inputs too, as both shape
    // the result.
    RunStep(target, name,
            {entry.path(), source / "maps/themes", source / "art/style.txt", table, loader, code / "tools/maps",
             code / "engine/navigation"},
            [&] {
              const MadeMap map =
                  MakeMap(name, [&](const std::string& file) { return ReadFile(source / file); }, unitOf);
              WriteFile(target / "navigation/Map" / (name + ".mesh"), BuildNavMesh(map.navigation));
              WriteFile(made, map.root.Write());
            });
    // BuildTables deletes all templates, also the maps, when one of its inputs changes. So each build copies the maps.
    WriteFile(target / "templates/Map" / made.filename(), ReadFile(made));
  }
}

}  // namespace kestrune
