#pragma once

namespace kestrune {

// What the dot on the hero's button has in common with those on the tabs of his window.

// A stat can be raised, or tickets can shorten the wait.
bool HasTrainingToDo();
// One can be raised, or fits into a free place. The same for companions.
bool HasSkillsToUse();
bool HasCoworkersToUse();
// Single pieces or the whole set.
bool HasCostumesToSee();
// A better piece, a full bag, boxes to open, a box level or a slot to pay for: each from the step that explains it.
bool HasEquipmentToDo();

}  // namespace kestrune
