#include "engine/ui/DropDown.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace kestrune {

REGISTER(DropDown);

void DropDown::SetValue(int newValue) {
  const int before = value;
  SetValueSilently(newValue);
  if (value != before) OnChange(value);
}

void DropDown::SetValueSilently(int newValue) {
  value = std::clamp(newValue, 0, std::max(int(Options.size()) - 1, 0));
  RefreshShownValue();
}

void DropDown::RefreshShownValue() {
  Text->SetText(value >= 0 && value < int(Options.size()) ? Options[std::size_t(value)] : "");
}

void DropDown::Open() {
  if (IsOpen() || !object->IsShownInTree()) return;
  const Ref<Canvas> canvas = object->GetInParents<Canvas>();
  screen = Object::Make("DropDownScreen", canvas ? canvas->object : nullptr);
  Rect& whole = Rect::Of(*screen);
  whole.SetAnchor(Anchor::Stretch());
  whole.SetOwnSize({});
  screen->Add<Button>()->OnClick.Add(this, &DropDown::Close);

  // Hidden until its rows are there, so that what is created on it finds them.
  screen->Hide();
  const Ref<Object> list = ListTemplate->Make(screen.Get());
  const Ref<Object> content = list->Find("Content");
  for (std::size_t i = 0; i < Options.size(); ++i) {
    const Ref<Object> row = RowTemplate->Make(content ? content.Get() : list.Get());
    if (const Ref<Label> label = row->GetInChildren<Label>()) label->SetText(Options[i]);
    const Ref<Toggle> toggle = row->GetInChildren<Toggle>();
    toggle->SetOnSilently(int(i) == value);
    toggle->OnClick.Add(this, [this, i] {
      Close();
      SetValue(int(i));
    });
  }
  screen->Show();

  // Below the button, or above it where the screen ends.
  const Rectangle button = object->GetRect()->WorldArea(), view = whole.WorldArea();
  const Rectangle area = list->GetRect()->WorldArea();
  const float height = area.Size().y;
  const float top = button.min.y - height >= view.min.y ? button.min.y : button.max.y + height;
  list->SetWorldPosition(list->WorldPosition() + Vec3(button.min.x - area.min.x, top - area.max.y));
}

void DropDown::Close() {
  if (screen) screen->Destroy();
}

void DropDown::OnHide() {
  Button::OnHide();
  Close();
}

}  // namespace kestrune
