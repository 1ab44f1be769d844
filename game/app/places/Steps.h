#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/World.h"
#include "game/app/places/PlaceChange.h"

// What the ways to several places have in common.

namespace kestrune::Steps {

inline PlaceStep If(bool condition, PlaceStep step) {
  return condition ? std::move(step) : PlaceStep();
}
PlaceStep Run(std::string_view name, Action action);

// The controller of the scene that has just come; dereferencing it throws when the scene has none.
template <class T>
Ref<T> Controller() {
  return World::Get().Find<T>(true);
}

// The first step in every new scene. What the player or a battle has changed ends with the place: pace, automatic
// combat and skills, and the windows of results.
extern const PlaceStep NewPlace;

// --- The root's flags.
extern const PlaceStep SetLoading, ClearLoading, DisableInput, EnableInput, RunActiveAction, LeaveVillage;
// Drops the changes that still wait for their time.
extern const PlaceStep EndDelays;
PlaceStep Location(const char* name);
// True, with a word to the player, while another change is under way.
bool RefuseWhileLoading(Root& root);

// --- Veils, picture and sound.
PlaceStep Panel(const char* sprite, int caption, bool loadGuild = false);
PlaceStep Uncover(PlaceSteps arrived = {}, PlaceChange::Veil veil = PlaceChange::Veil::Diagonal);
PlaceStep Music(const char* clip);
extern const PlaceStep RemoveStageVeil, StopMusic, RestoreColor, ResetCamera, ZoomOut;

// --- The main screen.
extern const PlaceStep HideJoyStick, UnlockJoyStick, HideGuildProfile, HideBossUI, HideBossTip, HideTotems, PlayMode;
extern const PlaceStep ShowStageContent, HideStageContent;
PlaceStep SkillUI(bool show);
PlaceStep EquipmentUI(bool show);
PlaceStep GameUI(bool show);

// The main screen gives its effects back first: they belong to the pool that stays.
extern const PlaceStep EmptyPools;

}  // namespace kestrune::Steps
