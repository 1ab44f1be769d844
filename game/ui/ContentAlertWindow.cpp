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
// A banner that was shown for so long counts as read. Its text appears after about a second.
constexpr float TimeToRead = 2.5f;
// The pause after a window has closed: a guide that waited for that comes first, or the player opens the next window.
constexpr double Calm = 2;
// These are tabs of the hero and dragon windows, which take the marks "new" off all their tabs when they open. So a
// missing mark does not mean that the player has seen the tab.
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
      // A banner that has been read does not return. A restart ends every banner, since another account may follow.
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
