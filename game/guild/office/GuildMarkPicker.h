#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The choice of an emblem and a flag, with a preview.
class GuildMarkPicker : public Component {
  CONTENT(GuildMarkPicker);

 public:
  FIELD(std::vector<Ref<class Button>>, Emblems);
  FIELD(std::vector<Ref<class Button>>, Flags);
  FIELD(Ref<Object>, EmblemSelected);
  FIELD(Ref<Object>, FlagSelected);
  FIELD(Ref<class Image>, GuildFlag);
  FIELD(Ref<class Image>, GuildEmblem);

  // Counted from 1.
  int SelectedEmblem = 1, SelectedFlag = 1;

  // Selects that mark, with no button highlighted.
  void Reset(int flag = 1, int emblem = 1);
  void OnCreate() override;

 private:
  void Bind(const std::vector<Ref<Button>>& buttons, Ref<Object> marker, int& selected);
  void ShowPreview();
};

}  // namespace kestrune
