#pragma once

#include <string>
#include <vector>

namespace kestrune {

class Journal;
class Object;

// Where a monkey has been, as counts of its journal.
namespace Coverage {

// Counts the "place" and each "window" that is shown now.
void NoteScreen(Journal& journal);
// Enters each button that exists now, shown or not, as a "widget" that was touched 0 times more.
void NoteButtons(Journal& journal);
// Its path without numbers, so that the rows of a list are one widget.
std::string WidgetName(const Object& widget);

// The classes that answer the back key. It needs a world.
const std::vector<std::string>& AllWindows();
const std::vector<std::string>& AllPlaces();

}  // namespace Coverage
}  // namespace kestrune
