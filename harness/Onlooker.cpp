#include "harness/Onlooker.h"

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/data/GameData.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

template <class T>
T* FindShown(std::string_view name) {
  T* found = nullptr;
  World::Get().ForEach<T>([&](T& widget) {
    if (widget.object->Name == name) found = &widget;
  });
  return found;
}

}  // namespace

bool Onlooker::Reads(std::string_view words) {
  bool found = false;
  World::Get().ForEach<Label>([&](const Label& label) { found |= label.Text().find(words) != words.npos; });
  return found && !words.empty();
}

bool Onlooker::Reads(int text) {
  const std::string_view words = RunningGame::Tables()->LocalizedText(text);
  return Reads(words.substr(0, words.find('{')));
}

bool Onlooker::Press(std::string_view name) {
  if (Toggle* toggle = FindShown<Toggle>(name)) {
    toggle->SetOn(!toggle->IsOn());
    return true;
  }
  Button* button = FindShown<Button>(name);
  if (button) button->Press();
  return button;
}

}  // namespace kestrune
