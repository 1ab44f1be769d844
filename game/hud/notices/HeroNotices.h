#pragma once

namespace kestrune {

// What the dot on the hero's button has in common with those on the tabs of his window.

// A stat can be raised, or tickets can shorten the wait.
bool HasTrainingToDo();
// A skill can be raised, or a spare one fits into a free slot. The same for companions.
bool HasSkillsToUse();
bool HasCoworkersToUse();
// New pieces, or a new set.
bool HasCostumesToSee();
// A better piece, a full bag, boxes to open, a box level or a slot to pay for: each from the step that explains it.
bool HasEquipmentToDo();

}  // namespace kestrune
