#pragma once

#include "engine/base/Setting.h"

// What the device remembers apart from the account. A setting that only one file uses is declared in that file.

namespace kestrune::DeviceSettings {

inline constexpr Setting<int> DeviceLang{"DeviceLang"};
// Other than 0 when the player has switched push messages and reminders off.
inline constexpr Setting<int> PushM{"PushM"};
// Music and sounds are heard while these are 1, as they are unless somebody sets them.
inline constexpr Setting<int> BGM{"BGM"}, SFX{"SFX"};
// Which of four idle times turns on the power-saving screen, counted from 1; 0 when the player has switched it off.
inline constexpr Setting<int> PowerSave{"PowerSave"};
inline constexpr int DefaultPowerSave = 2;

// Other than 0 once the hint or offer has been shown.
inline constexpr Setting<int> CustomSet{"CustomSet"}, DragonUnlockAlert{"DragonUnlockAlert"}, NoguildDot{"NoguildDot"},
    ShowFirstBuyChar{"ShowFirstBuyChar"}, ShowLinkAccount{"ShowLinkAccount"};
inline constexpr Setting<int> TownVisitTime{"TownVisitTime"};
// The newest update note that was read; 1 while a new profile icon waits to be seen.
inline constexpr Setting<int> NoticeVer{"NoticeVer"}, ProfileDot{"ProfileDot"};

}  // namespace kestrune::DeviceSettings
