#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/data/Item.h"
#include "game/rules/ItemData.h"

// What any window shows over itself, without knowing the main screen.

namespace kestrune {

// A line that fades by itself; the number is that of a localised text.
void Toast(std::string text);
void Toast(int text);
// The same with the warning sign.
void WarningToast(std::string text);
void WarningToast(int text);

// A dialog with OK, and one with OK and Cancel. Both close after the answer. The second one also closes without an
// answer, once `stands` returns false.
void Inform(std::string text, Action ok = {});
void Confirm(std::string text, Action ok, std::function<bool()> stands = {});

// The veil that takes every touch while the player has to wait.
void ShowLoading(bool show);

// The card that tells what something is and where it can be had: the answer to whoever has too little of it.
void ShowItemInfo(Item item);
void ShowItemInfo(int itemKey);

// The reward window, for what has been granted already.
void ShowRewards(const std::vector<ItemData>& rewards, Action afterClose = {});

}  // namespace kestrune
