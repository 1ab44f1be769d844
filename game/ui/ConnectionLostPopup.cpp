#include "game/ui/ConnectionLostPopup.h"

#include <utility>

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LabelLocalizer.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(ConnectionLostPopup);

void ConnectionLostPopup::BindUIEventListener() {
  QuitBtn->OnClick.Add(this, &Device::Quit);
}

void ConnectionLostPopup::OnShow() {
  Touches::AwaitReading(QuitBtn->object);
  if (!Root::Instance()->GameData) StartRoutine(Translate());
}

void ConnectionLostPopup::OnFrame() {
  const HUD& hud = *Root::Instance()->HUD;
  const bool isCovered = hud.IsSaveMode || IsOpen(hud.UIPopupWindow);
  if (std::exchange(wasCovered, isCovered) && !isCovered) Touches::AwaitReading(QuitBtn->object);
}

// A start without a connection does not get to the tables.
Routine ConnectionLostPopup::Translate() {
  const auto texts = Held<GameData>::Make(Root::Instance()->DeviceLanguage);
  co_await texts->LoadLocalize();
  object->ForEachInChildren<LabelLocalizer>([&](LabelLocalizer& label) {
    const std::string_view text = texts->LocalizedText(label.LocalizeKey);
    if (!text.empty()) label.Get<Label>()->SetText(text);
  });
}

}  // namespace kestrune
