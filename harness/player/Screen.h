#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>

#include "engine/base/Vector.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

// What the automatic player sees.
namespace kestrune::autoplay {

inline const UserData& User() {
  return *Root::Instance()->UserData;
}
inline HUD& Hud() {
  return *Root::Instance()->HUD;
}
inline ContentUI& Windows() {
  return ContentUI::Instance();
}

inline bool Sees(const Ref<Object>& object) {
  return object && object->IsShownInTree();
}
template <std::derived_from<Component> Widget>
bool Sees(const Ref<Widget>& widget) {
  return widget && widget->object->IsShownInTree();
}
// It is shown with a red dot, or with the mark of what is new.
bool HasDot(Ref<Button> button);

Vec2 ScreenPosition(const Object& object);
Vec2 ScreenMiddle();
// Where a touch reaches the widget; nothing while it is hidden, covered or off the screen.
std::optional<Vec2> TouchPoint(const Object& widget);

// The button that ends what has come over the screen: rewards, a new card, a message. Null without such a thing.
Ref<Button> Overlay();
// The button that agrees to what is being asked: a question, an advertisement, the use of tickets.
Ref<Button> Consent();
// The frontmost button of one of those names that can be touched.
Ref<Button> FindButton(std::initializer_list<std::string_view> names);

bool IsGuided();
// A change of place is under way.
bool IsTravelling();
bool IsBossFight();
// A boss that has beaten the hero waits to be challenged again.
bool StandsBeforeBoss();
// Any fight but that of the stages.
bool IsInSpecialFight();
bool IsInLumberyard();

}  // namespace kestrune::autoplay
