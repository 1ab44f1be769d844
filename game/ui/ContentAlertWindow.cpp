#include "game/ui/ContentAlertWindow.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/hud/HUD.h"
#include "game/rules/PlayerFacts.h"

namespace kestrune {

REGISTER(ContentAlertWindow);

constexpr float GrowSeconds = 0.3f, IconSeconds = 0.5f, StaySeconds = 4.8f;
// The text comes after a second.
constexpr float TimeToRead = 2.5f;
// After a window: a guide that waited for its end comes first, and the player may be on his way to the next one.
constexpr double Calm = 2;
// Their window takes the marks off all its tabs when it opens, also off those that the player does not look at.
constexpr std::string_view Tabs[] = {"SkillSlot",   "PetSlot",   "Costume",    "DragonStat",
                                     "DragonSword", "SwordRune", "DragonRelic"};

void ContentAlertWindow::Init(std::string spriteName, std::string str, Action action, std::string_view content) {
  if (std::ranges::count(Tabs, content)) content = {};
  latest = Root::Instance()->HUD->StartRoutine(
      ShowBanner(latest, std::move(spriteName), std::move(str), std::move(action), std::string(content)));
}

// It runs on the main screen, since it goes on while the banner is hidden.
Routine ContentAlertWindow::ShowBanner(RoutineHandle before, std::string spriteName, std::string text, Action action,
                                       std::string content) {
  const Root& root = *Root::Instance();
  double coveredAt = -Calm;
  bool hasBegun = false;
  for (float seen = 0; seen < GrowSeconds + StaySeconds; co_await NextFrame{}) {
    if (!root.HUD->IsStageInSight()) {
      coveredAt = Time::RealNow();
      if (hasBegun) object->Hide();
      // Another account may come next.
      if (seen >= TimeToRead || root.IsLoadingSplash) co_return;
    } else if (before.IsDone() && Time::RealNow() - coveredAt >= Calm) {
      if (!object->IsShown() && !content.empty() && !PlayerFacts::IsNew(*root.UserData, {content})) co_return;
      object->Show();
      if (!std::exchange(hasBegun, true)) Begin(spriteName, text);
      seen += Time::RealDelta();
    }
  }
  action.Run();
  co_await Tween::Scale(Anim, 0, GrowSeconds).RealTime();
  object->Hide();
}

void ContentAlertWindow::Begin(std::string_view spriteName, std::string_view text) {
  Icon->Sprite = Sprite::Find(spriteName);
  Icon->Color = {1, 1, 1, 0};
  Icon->object->Hide();
  Text->SetText(text);
  Text->object->Hide();
  SFXManager::Instance()->PlaySFX("LevelUp", 1, true);

  Tween::KillOn(Anim);
  Anim->Clear();
  Anim->ToRest();
  Anim->object->SetLocalScale(0);
  Tween::Scale(Anim, 1, GrowSeconds).RealTime().OnDone(this, [this] {
    Anim->Set("on").OnEvent(this, [this] { Reveal(); });
  });
}

void ContentAlertWindow::Reveal() {
  Icon->object->Show();
  Tween::Color(Icon, {1, 1, 1, 1}, IconSeconds).RealTime().OnDone(this, [this] { Text->object->Show(); });
}

}  // namespace kestrune
