#include "game/ui/Widgets.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/HudWidgets.h"

namespace kestrune {

void SetButtonSprite(Button& button, std::string_view sprite) {
  button.Image()->Sprite = Sprite::Find(sprite);
}

void HighlightButton(const std::vector<Ref<Button>>& buttons, int chosen) {
  for (int index = 0; const Ref<Button>& button : buttons)
    SetButtonSprite(*button, index++ == chosen ? YellowButton : GrayButton);
}

void SetLevelText(Label& label, int level) {
  label.SetText(HudWidgets::LevelText(level));
}

void PopTitle(Ref<Object> title, float seconds) {
  Tween::KillOn(title);
  title->SetLocalScale({0, 1, 1});
  Tween::Scale(title, 1, seconds).Ease(Ease::InOutElastic).RealTime();
}

PlayedAnimation PlayOnce(Ref<Skeleton> effect, std::string_view animation) {
  return HudWidgets::Restart(*effect, animation).OnComplete(effect.Get(), [effect] { effect->object->Hide(); });
}

void PopMessage(Ref<Object> bubble) {
  Tween::KillOn(bubble);
  bubble->Show();
  bubble->SetLocalScale(0);
  Tween::Sequence()
      .Append(Tween::Scale(bubble, 1, 0.25f))
      .Wait(1)
      .Append(Tween::Scale(bubble, 0, 0.15f))
      .Then([bubble] {
        if (bubble) bubble->Hide();
      })
      .RealTime();
}

}  // namespace kestrune
