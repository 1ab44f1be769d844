#include "game/ui/Widgets.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"
#include "game/data/Grades.h"

namespace kestrune {

namespace {

void Choose(const std::vector<Ref<Button>>& buttons, int chosen, std::string_view on, std::string_view off) {
  for (int index = 0; const Ref<Button>& button : buttons) SetButtonSprite(*button, index++ == chosen ? on : off);
}

}  // namespace

void SetButtonSprite(Button& button, std::string_view sprite) {
  button.Image()->Sprite = Sprite::Find(sprite);
}

void SelectTab(const std::vector<Ref<Button>>& tabs, int chosen) {
  Choose(tabs, chosen, "ui_popup_btn_tap_select", "ui_popup_btn_tap_unselect");
}

void HighlightButton(const std::vector<Ref<Button>>& buttons, int chosen) {
  Choose(buttons, chosen, YellowButton, GrayButton);
}

std::string LevelText(int level) {
  return "Lv." + std::to_string(level);
}

void SetLevelText(Label& label, int level) {
  label.SetText(LevelText(level));
}

void SetNumber(Label& label, int number) {
  label.SetText(std::to_string(number));
}

float Share(double part, double whole) {
  return whole > 0 && part > 0 ? float(std::min(part / whole, 1.0)) : 0;
}

std::string_view GradeName(int grade) {
  return LocalizedText(Texts::Grades + grade);
}

Ref<Sprite> GradeFrame(int grade) {
  return Sprite::Find(GradeBox(grade));
}

Ref<Sprite> RoundFrame(int grade) {
  return Sprite::Find("ui_artifact_box_" + std::to_string(grade));
}

void SetVisible(WidgetGroup& group, bool visible) {
  group.Opacity = visible ? 1 : 0;
  group.Interactable = group.BlocksTouches = visible;
}

void PopTitle(Ref<Object> title, float seconds) {
  Tween::KillOn(title);
  title->SetLocalScale({0, 1, 1});
  Tween::Scale(title, 1, seconds).Ease(Ease::InOutElastic).RealTime();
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
