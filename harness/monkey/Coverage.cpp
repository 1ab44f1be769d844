#include "harness/monkey/Coverage.h"

#include <cctype>

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/ui/IBackButtonPopup.h"
#include "harness/monkey/Journal.h"

namespace kestrune::Coverage {

namespace {

std::string PlaceName(const Root& root) {
  const std::string& scene = root.SceneLoadManager->ActiveScene;
  if (root.HUD->IsSaveMode) return "PowerSave";
  if (scene == "Village") return root.HUD->GuildProfile->IsShown() ? "GuildMap" : "Town";
  const StageManager* stage = scene == "Stage" ? StageManager::Instance() : nullptr;
  if (!stage) return scene.empty() ? "Splash" : scene;
  if (stage->IsTower) return "Tower";
  if (stage->IsPVP) return "Arena";
  if (stage->IsGuildBoss) return "GuildBoss";
  if (stage->IsGuildDungeon) return "GuildDungeon";
  if (stage->IsDungeon) return "Dungeon" + std::to_string(root.DungeonIdx);
  return stage->IsBossStage ? "StageBoss" : "Stage";
}

void NoteWindows(const Object& object, Journal& journal) {
  if (!object.IsShownInTree()) return;
  if (const auto* window = dynamic_cast<const Component*>(object.Get<IBackButtonPopup>().Get()))
    journal.Count("window", std::string(window->GetClass().name));
  for (const Object* child : object.Children()) NoteWindows(*child, journal);
}

}  // namespace

void NoteScreen(Journal& journal) {
  const Root* root = Root::Instance();
  if (!root) return;
  journal.Count("place", PlaceName(*root));
  for (const Object* top : World::Get().Roots()) NoteWindows(*top, journal);
}

void NoteButtons(Journal& journal) {
  World::Get().ForEach<Button>([&](const Button& button) { journal.Count("widget", WidgetName(*button.object), 0); },
                               true);
}

std::string WidgetName(const Object& widget) {
  std::string path = widget.Path();
  std::erase_if(path, [](unsigned char letter) { return std::isdigit(letter); });
  return path;
}

const std::vector<std::string>& AllWindows() {
  static const std::vector<std::string> names = [] {
    std::vector<std::string> found;
    const std::vector<const ClassInfo*> classes = ClassInfo::All();
    for (const ClassInfo* info : classes) {
      if (!info->make || !info->Is(Component::StaticClass())) continue;
      const Ref<Object> sample = Object::Make("sample");
      sample->Hide();
      if (dynamic_cast<IBackButtonPopup*>(sample->Add(*info))) found.emplace_back(info->name);
      sample->Destroy();
    }
    return found;
  }();
  return names;
}

const std::vector<std::string>& AllPlaces() {
  static const std::vector<std::string> names = {"Splash",   "Customize", "Stage",       "StageBoss", "PowerSave",
                                                 "Dungeon0", "Dungeon1",  "Dungeon2",    "Dungeon3",  "Dungeon4",
                                                 "Tower",    "Arena",     "WorldBoss",   "Town",      "Lumberyard",
                                                 "GuildMap", "GuildBoss", "GuildDungeon"};
  return names;
}

}  // namespace kestrune::Coverage
