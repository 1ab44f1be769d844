#include <gmock/gmock.h>

#include <map>

#include "tools/maps/Maps.h"

namespace kestrune {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

constexpr const char* PlainTheme = R"(sea: #0000ff
land: #00ff00
road: #ffff00
shade: shade
bridge: planks flat=1
rail: fence
gate: wood
air: Air
rock: boulder block=1
loop: loop
woods: rock every=30 room=1
)";

MadeMap Make(const std::string& text) {
  std::map<std::string, std::string> files{{"maps/Test.txt", "map: plain\n" + text},
                                           {"maps/themes/plain.txt", PlainTheme}};
  return MakeMap(
      "Test", [&](const std::string& file) { return files[file]; },
      [](int id) { return "Unit/" + std::to_string(id); });
}

const Json& Child(const Json& node, std::string_view path) {
  const std::string_view name = path.substr(path.find('/') + 1);
  for (const Json& child : node["children"].Items())
    if (child["name"].AsText() == name) return child;
  throw std::runtime_error("no " + std::string(path));
}

TEST(Maps, AFieldForARaidHasNoGatesAndTheFieldsThatItsLineNames) {
  const MadeMap map = Make(
      "section: GuildDungeonTrigger HeroAttackTime=4 size=30,20 + set InfiniteSpawn=true + point CamFocusTransform=0,3"
      " + points GuildMemberPoint=-8,2/-8,-2 + wave foes=1*2 bosses=7 endless=1,2,3 + with foes=4 GuildDungeonStep=1");
  const Json &node = Child(map.root, "Section0"), &section = node["StageSection"];
  EXPECT_TRUE(map.navigation.gates.empty());
  EXPECT_TRUE(section["InfiniteSpawn"].AsBool());
  EXPECT_EQ(Child(node, section["BorderRight"].AsText())["at"].Write(), "[15.0,0.0]");
  EXPECT_EQ(Child(node, section["CamFocusTransform"].AsText())["at"].Write(), "[0.0,3.0]");
  EXPECT_EQ(section["GuildMemberPoint"].Items().size(), 2u);
  EXPECT_EQ(Child(node, "Trigger")["GuildDungeonTrigger"]["HeroAttackTime"].AsNumber<int>(), 4);

  ASSERT_EQ(section["Spawners"].Items().size(), 1u);
  const Json& wave = Child(node, section["Spawners"].Items()[0].AsText())["CustomEnemySpawner"];
  const std::vector<Json>& foes = wave["SpawnData"].Items();
  ASSERT_EQ(foes.size(), 4u);
  EXPECT_TRUE(foes[2]["IsBoss"].AsBool());
  EXPECT_EQ(foes[2]["EnemyPrefab"].AsText(), "Unit/7");
  EXPECT_EQ(foes[3]["GuildDungeonStep"].AsNumber<int>(), 1);
  EXPECT_EQ(wave["InfinitSpawnData"].Items().size(), 3u);
}

TEST(Maps, TheSameTextMakesTheSameMap) {
  const std::string text = "landing: quiet\nsection: SectionTrigger + wave foes=1*3\nsection: SectionTrigger";
  const MadeMap map = Make(text);
  EXPECT_EQ(map.root, Make(text).root);
  EXPECT_EQ(map.navigation.gates.size(), 3u);
  EXPECT_FALSE(map.navigation.obstacles.empty());
}

TEST(Maps, MistakesAreToldWithTheirLine) {
  const std::pair<const char*, const char*> mistakes[] = {
      {"section: T + waves foes=1", "Test.txt:2: a section has no \"waves\""},
      {"section: T\nsection: T + sights above=castle", "Test.txt:3: the theme has no \"castle\""},
      {"section: T + with foes=1", "follows a wave"},
      {"section: T + put thing=loop", "is made of itself"},
      {"section: T size=8,8 + wave foes=1*99", "no room"},
      {"section: T\nlanding: quiet", "at most one landing"},
      {"landing: quiet", "has no section"},
  };
  for (const auto& mistake : mistakes)
    EXPECT_THAT([&] { Make(mistake.first); }, ThrowsMessage<std::runtime_error>(HasSubstr(mistake.second)));
}

}  // namespace
}  // namespace kestrune
