#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/scene/Template.h"

namespace kestrune {

class Button;
class Label;
class Sprite;
class WidgetGroup;

// What windows and the main screen do alike to their widgets. Animated figures are in Figures.h, the looks of players
// and ranks in RankWidgets.h.

// --- Buttons and tabs.
inline constexpr std::string_view GrayButton = "ui_cha_gray_btn", BlueButton = "ui_cha_blue_btn",
                                  GreenButton = "ui_cha_green_btn", RedButton = "ui_cha_red_btn",
                                  YellowButton = "ui_cha_yellow_btn";
void SetButtonSprite(Button& button, std::string_view sprite);
// Draws one tab of a window as chosen and the others as not.
void SelectTab(const std::vector<Ref<Button>>& tabs, int chosen);
// The same for plain buttons: the chosen one is yellow, the others are gray.
void HighlightButton(const std::vector<Ref<Button>>& buttons, int chosen);

// --- Levels, numbers and gauges.
// "Lv.12"
std::string LevelText(int level);
void SetLevelText(Label& label, int level);
void SetNumber(Label& label, int number);
// The fill of a gauge, from 0 to 1; 0 when there is no whole.
float Share(double part, double whole = 1);

// --- Grades, which count from 0.
std::string_view GradeName(int grade);
// The square frame of equipment, jewels, skills and coworkers, and the round one of runes and relics.
Ref<Sprite> GradeFrame(int grade);
Ref<Sprite> RoundFrame(int grade);

// --- Lists and layers.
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

// Invisible, a group takes no touches either.
void SetVisible(WidgetGroup& group, bool visible);
// Unfolds the title of a tab sideways.
void PopTitle(Ref<Object> title, float seconds = 0.2f);
// Grows a message bubble, holds it for a second, and shrinks it away. Ends an earlier run.
void PopMessage(Ref<Object> bubble);

}  // namespace kestrune
