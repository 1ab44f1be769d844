#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/PlayedAnimation.h"

namespace kestrune {

class Button;
class Label;
class Skeleton;

// What the growth screens do alike to their widgets.

inline constexpr std::string_view GrayButton = "ui_cha_gray_btn", BlueButton = "ui_cha_blue_btn",
                                  GreenButton = "ui_cha_green_btn", RedButton = "ui_cha_red_btn",
                                  YellowButton = "ui_cha_yellow_btn";
void SetButtonSprite(Button& button, std::string_view sprite);

// Makes the chosen button yellow and the others gray.
void HighlightButton(const std::vector<Ref<Button>>& buttons, int chosen);
// "Lv.12"
void SetLevelText(Label& label, int level);

// Unfolds the title of a tab sideways.
void PopTitle(Ref<Object> title, float seconds = 0.2f);

// Shows an effect, plays it from its start, and hides it at its end.
PlayedAnimation PlayOnce(Ref<Skeleton> effect, std::string_view animation);

// Shows so many entries in a list and returns them. Entries are made when they are first needed, and kept for later.
template <class Entry>
std::vector<Ref<Entry>> ShowEntries(Object& list, Template& source, std::size_t count) {
  while (list.Children().size() < count) source.Make(&list);
  std::vector<Ref<Entry>> entries;
  for (Object* child : list.Children()) {
    child->SetShown(entries.size() < count);
    if (child->IsShown()) entries.push_back(child->Get<Entry>());
  }
  return entries;
}

// Grows a message bubble, holds it for a second, and shrinks it away. Ends an earlier run.
void PopMessage(Ref<Object> bubble);

}  // namespace kestrune
