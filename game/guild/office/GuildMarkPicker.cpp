#include "game/guild/office/GuildMarkPicker.h"

#include "engine/ui/Button.h"
#include "game/guild/GuildWidgets.h"

namespace kestrune {

REGISTER(GuildMarkPicker);

void GuildMarkPicker::OnCreate() {
  Bind(Flags, FlagSelected, SelectedFlag);
  Bind(Emblems, EmblemSelected, SelectedEmblem);
}

void GuildMarkPicker::Bind(const std::vector<Ref<Button>>& buttons, Ref<Object> marker, int& selected) {
  for (int i = 0; i < std::ssize(buttons); ++i)
    buttons[i]->OnClick.Add(this, [this, button = buttons[i], marker, &selected, i] {
      selected = i + 1;
      marker->PlaceUnder(button->object);
      marker->Show();
      ShowPreview();
    });
}

void GuildMarkPicker::Reset(int flag, int emblem) {
  SelectedFlag = flag;
  SelectedEmblem = emblem;
  EmblemSelected->Hide();
  FlagSelected->Hide();
  ShowPreview();
}

void GuildMarkPicker::ShowPreview() {
  GuildWidgets::ShowMark(*GuildFlag, *GuildEmblem, SelectedFlag, SelectedEmblem);
}

}  // namespace kestrune
