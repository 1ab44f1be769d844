#pragma once

#include "tools/maps/Landscape.h"
#include "tools/maps/Maps.h"

namespace kestrune {

// Makes a section of a map from its line: borders, points, trigger, gates, waves and whatever else the line names.
class SectionPlan {
 public:
  SectionPlan(std::string name, const Theme& theme, const Island& island, Landscape& landscape, NavShape& navigation,
              const UnitOf& unitOf);

  // AddSights comes before Build, because the fight takes the room that is left.
  void AddSights(const Recipe& line);
  Json Build(const Recipe& line, int number);
  // Where the hero starts, where that is not on the bridge.
  void StartAt(Vec2 place) { start = place; }

 private:
  void AddArea();
  void AddTrigger(const RecipeLayer& layer);
  void AddGates(int number);
  void AddPart(const RecipeLayer& layer);
  void AddWave(const RecipeLayer& layer);
  void AddFoes(const RecipeLayer& layer, std::string_view option, Vec2 place);
  std::vector<Json> PlaceBosses(const RecipeLayer& layer);
  void AddCoins(const RecipeLayer& layer);
  void AddRubble(const RecipeLayer& layer);
  void AddBarricade(const RecipeLayer& layer);
  void AddRival(const RecipeLayer& layer);

  // These give the name by which fields find what they add.
  std::string Add(Json child);
  std::string Mark(std::string_view kind, Vec2 place);
  std::string AddGate(std::string_view kind, const Rectangle& area);
  Json Spawn(int id, Vec2 place);
  Vec2 OnRoad(float x) const { return {x, island.RoadAt(x)}; }

  const std::string name;
  const Theme& theme;
  const Island& island;
  Landscape& landscape;
  NavShape& navigation;
  const UnitOf& unitOf;
  std::optional<Vec2> start;
  Json node, section = Json::MakeObject(), trigger = Json::MakeObject();
  std::vector<Json> waves;
  int added = 0;
};

}  // namespace kestrune
