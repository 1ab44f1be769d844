#include "game/ui/StatInfo.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"

namespace kestrune {

REGISTER(StatInfo);

void StatInfo::Initialize(std::string_view name, double value) {
  Arrow->object->Hide();
  Stat->SetText(name);
  StatValue->SetText(GameUtilities::Number::Convert(value));
}

void StatInfo::Initialize(std::string_view name, double value, bool up) {
  Initialize(name, value);
  Arrow->object->Show();
  Arrow->Sprite = Sprite::Find(up ? "ui_stat_up_arrow" : "ui_stat_down_arrow");
}

}  // namespace kestrune
