#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

constexpr int ComingSoonText = 100025, RankResetText = 102024;
constexpr int EquipmentTab = 5;

void HUD::BindButtons() {
  using Windows = class ContentUI;
  const auto open = [this](const std::function<void(Windows&)>& activate) {
    ContentUI->object->Show();
    activate(*ContentUI);
  };
  const auto opens = [this, open](Ref<Button> button, std::function<void(Windows&)> activate) {
    button->OnClick.Add(this, [open, activate] { open(activate); });
  };

  opens(ConsumeEventButton, &Windows::ActivateConsumeEvent);
  opens(SideMenuButton, &Windows::ActivateSideMenu);
  opens(DailyQuestButton, &Windows::ActivateDailyQuest);
  opens(WeeklyQuestButton, &Windows::ActivateWeeklyQuest);
  opens(RouletteButton, &Windows::ActivateRoulettePopup);
  opens(StageRankBtn, &Windows::ActivateStageRankPopup);
  opens(PassBtn, &Windows::ActivatePassContent);
  opens(FundBtn, &Windows::ActivateFundContent);
  opens(MembershiopBtn, &Windows::ActivateMemberShip);

  // These do not yet mind their locks, the tutorial and their dots.
  PENDING();
  opens(EquipmentBoxButton, [](Windows& windows) {
    windows.ActivateHero();
    PressTab(windows.HeroPopup->CategoryBtns, EquipmentTab);
  });
  opens(SummonButton, &Windows::ActivateSummonPopup);
  opens(HeroButton, &Windows::ActivateHero);
  opens(DragonButton, [](Windows& windows) { windows.ActivateDragon(0); });
  opens(DungeonButton, [](Windows& windows) { windows.ActivateDungeon({}, false); });
  opens(ShopButton, [](Windows& windows) { windows.ActivateStore({}); });
  opens(FarmingItemBtn, &Windows::ActivateFarmingPopup);
  opens(OfflineButton, &Windows::ActivateOfflinePopup);
  TowerButton->OnClick.Add(this, [this, open] {
    if (Root::Instance()->IsDailyRankResetTime()) return ActivateMessage(Localized(RankResetText));
    open(&Windows::ActivateTowerPopup);
  });

  // These lead to another place, or ask the server first.
  for (const Ref<Button>& button : {GuildButton, TownButton, WorldBossButton, PVPButton})
    button->OnClick.Add(this, [this] {
      PENDING();
      ActivateMessage(Localized(ComingSoonText));
    });
}

}  // namespace kestrune
