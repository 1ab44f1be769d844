#include "game/ui/ContentAlertWindow.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/SFXManager.h"

namespace kestrune {

REGISTER(ContentAlertWindow);

constexpr float GrowSeconds = 0.3f, IconSeconds = 0.5f, StaySeconds = 4.8f;

void ContentAlertWindow::Init(std::string spriteName, std::string str, Action action) {
  showing = StartRoutine(ShowBanner(std::move(spriteName), std::move(str), std::move(action)));
}

Routine ContentAlertWindow::ShowBanner(std::string spriteName, std::string text, Action action) {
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
  Tween::Scale(Anim, 1, GrowSeconds).RealTime();
  co_await RealSeconds{GrowSeconds};

  Anim->Set("on").OnEvent(this, [this] { Reveal(); });
  co_await RealSeconds{StaySeconds};

  action.Run();
  co_await Tween::Scale(Anim, 0, GrowSeconds).RealTime();
  object->Hide();
}

void ContentAlertWindow::Reveal() {
  Icon->object->Show();
  Tween::Color(Icon, {1, 1, 1, 1}, IconSeconds).RealTime().OnDone(this, [this] { Text->object->Show(); });
}

}  // namespace kestrune
