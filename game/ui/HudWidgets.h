#pragma once

#include <string>
#include <string_view>

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

class GuildData;

// What the parts of the main screen and of its overlay do to their widgets.
namespace HudWidgets {

// The fill of a gauge, from 0 to 1; 0 when there is no whole.
float Share(double part, double whole = 1);
Ref<Sprite> UISprite(std::string_view name);
Ref<Sprite> GradeFrame(int grade);
std::string LevelText(int level);
void SetNumber(Label& label, int number);
void SetAnchoredY(Object& widget, float y);
void SetVisible(WidgetGroup& group, bool visible);

// Shows the figure and plays from its rest.
PlayedAnimation Restart(Skeleton& figure, std::string_view animation);
// "on", and then "idle" in a loop.
void PlayEntrance(Skeleton& figure);
// A loop that runs already runs on.
void KeepLooping(Skeleton& figure, std::string_view animation);

// In real time: fades in, stays, fades out in 0.3 s and hides `banner`.
Tween FadeInAndOut(Ref<WidgetGroup> group, Ref<Object> banner, float fadeIn, float hold);
// The short warning line; it takes the place of `running`.
void ShowWarning(Ref<WidgetGroup> line, Tween& running);

// Without a guild: a plain flag.
void ShowGuildMark(const GuildData* guild, Image& flag, Image& symbol);

}  // namespace HudWidgets

}  // namespace kestrune
