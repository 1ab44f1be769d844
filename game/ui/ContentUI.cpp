#include "game/ui/ContentUI.h"

#include <algorithm>

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/arena/PVPUI.h"
#include "game/arena/Ranking.h"
#include "game/arena/StageRankPopup.h"
#include "game/arena/UserInfoPopup.h"
#include "game/battle/stage/FarmingPopup.h"
#include "game/battle/stage/FinalStageRewardPopup.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/growth/equipment/EquipmentBoxRewardWindow.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/hero/ClassTreePopup.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildInfo.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildRankPopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/hud/HUD.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/hud/StageUIFusionRuneInfo.h"
#include "game/hud/StageUISwordRuneInfo.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/TowerPopup.h"
#include "game/modes/WorldBossSettingPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/quests/ConsumeEventPopup.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/RoulettePopup.h"
#include "game/quests/TutorialQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/shop/ADPopup.h"
#include "game/shop/FirstBuyPopup.h"
#include "game/shop/FundContentPopup.h"
#include "game/shop/MembershipPopup.h"
#include "game/shop/NotiRewardPopup.h"
#include "game/shop/OfflinePopup.h"
#include "game/shop/PassContentPopup.h"
#include "game/shop/StorePopup.h"
#include "game/shop/TotalSpendPopup.h"
#include "game/social/ChannelSelectPopup.h"
#include "game/social/ChatManager.h"
#include "game/social/ChatPopup.h"
#include "game/social/LinkAccountPopup.h"
#include "game/social/OptionSettingPopup.h"
#include "game/social/ProfileLoadPopup.h"
#include "game/social/ProfilePopup.h"
#include "game/social/SideMenu.h"
#include "game/social/UpdateNotePopup.h"
#include "game/state/UserData.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/PopupManager.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(ContentUI);

namespace {

constexpr int LinkAccountFirstText = 98009, OpensAtStageText = 100082, FailureText = 100164, NoGuildText = 102019,
              RankResetText = 102024;
// Stage x 10 + section.
constexpr int ChatOpensAt = 10;

void PlayOpeningSound() {
  SFXManager::Instance()->PlaySFX("Popup", 1.5f, true);
}

// Tells the player why not, unless the server has locked the raid.
bool MayEnterRaid(bool isLocked) {
  const Root& root = *Root::Instance();
  if (isLocked && (root.RemoteData->IsTestVersion() || root.RemoteData->ApplyContentLockInLive)) return false;
  if (root.GuildInfo->MyGuildData->id == 0) {
    root.HUD->UIPopupWindow->object->Show();
    root.HUD->UIPopupWindow->ShowOneButtonMsgPop({}, Localized(NoGuildText));
    return false;
  }
  if (root.IsDailyRankResetTime()) {
    root.HUD->ActivateMessage(Localized(RankResetText));
    return false;
  }
  return true;
}

}  // namespace

// --- What is the same for all windows.

template <class Window>
void ContentUI::Create(Ref<Window>& window, std::string_view path, const OnMade& each) {
  if (window || !loading.emplace(path).second) return;
  const auto take = [this, &window, path = std::string(path), each](Ref<Window> made) {
    loading.erase(path);
    window = made;
    // A damaged template makes an object without the window on it.
    if (!made)
      if (const auto rest = activePopups.extract(path); rest && rest.mapped()) rest.mapped()->Destroy();
    if (each) Guarded(this, "a new window", [&] { each(bool(made), path); });
  };
  Root::Instance()->CreatePopup<Window>(std::string(path), object, take);
}

template <class Window, std::invocable<Window&> Fill>
void ContentUI::Open(Ref<Window> window, Fill fill) {
  window->object->Show();
  fill(*window);
  PopupManager::Instance()->PushPopup(window);
}

template <class Window>
void ContentUI::Open(Ref<Window> window) {
  Open(window, [this](Window& shown) { shown.Initialize(this); });
}

template <class Window, std::invocable<Window&> Fill>
void ContentUI::OpenOnFirstUse(Ref<Window>& window, Fill fill, WindowOpening how) {
  const auto open = [this, &window, fill, how] {
    window->object->Show();
    fill(*window);
    if (how.stacked) PopupManager::Instance()->PushPopup(window);
    if (how.replacesMenu) CloseSideMenu();
  };
  if (window) return open();
  const std::string path =
      how.path.empty() ? "Popup/" + std::string(Window::StaticClass().name) : std::string(how.path);
  if (loading.contains(path)) return;
  ++awaited;
  SetCreating(true);
  Create(window, path, [this, open, wasShown = object->IsShown()](bool made, std::string_view) {
    // First, so that the window may bring up the veil itself, and one that fails cannot leave it on.
    if (--awaited == 0) SetCreating(false);
    if (!made) return OnLoadFailed();
    // Another window may have closed meanwhile, and taken the container with it.
    if (wasShown) object->Show();
    open();
  });
}

template <class Window>
void ContentUI::OpenOnFirstUse(Ref<Window>& window, WindowOpening how) {
  OpenOnFirstUse(
      window, [this](Window& shown) { shown.Initialize(this); }, how);
}

template <class Window>
void ContentUI::Close(Ref<Window> window, Container container) {
  if (window) {
    window->object->Hide();
    PopupManager::Instance()->RemovePopup(window);
  }
  if (container == Container::Hide) object->Hide();
}

template <class Window>
void ContentUI::Discard(Ref<Window> window, Container container) {
  Close(window, container);
  if (window) Root::Instance()->RemovePopup(window);
}

void ContentUI::OnLoadFailed() {
  Root::Instance()->HUD->ActivateMessage(Localized(FailureText), 0, true);
  HideIfEmpty();
}

bool ContentUI::ShowsAWindow() const {
  return std::ranges::any_of(object->Children(), &Object::IsShown);
}

// An empty container that stays shown would count as an open window for ever.
void ContentUI::HideIfEmpty() {
  if (awaited == 0 && !ShowsAWindow()) object->Hide();
}

void ContentUI::SetCreating(bool creating) {
  Root::Instance()->HUD->ActivateLoading(creating, 0);
  PopupManager::Instance()->IsPopupCreating = creating;
}

void ContentUI::CloseAllContent() {
  const bool wasInTown = IsOpen(TownPopup), showedAWindow = ShowsAWindow();
  // A window may discard another one as it hides.
  for (const Ref<Component>& window : std::vector(AllPopups))
    if (window) window->object->Hide();
  const auto closeTown = [this] {
    DeactivateTown();
    TownPopup->TownContent->CloseAllContent();
  };
  if (wasInTown) closeTown();
  PopupManager::Instance()->ClearPopupStack();
  // The shop's way out may lead back into the town, which is not stacked.
  if (IsOpen(TownPopup)) closeTown();
  // Cards and banners are not stacked, so nobody has closed the container for them.
  if (showedAWindow) HideIfEmpty();
}

// --- The windows that live for the whole run.

void ContentUI::CreateMainWindows(OnMade each) {
  const auto then = [&each](std::function<void()> wire) -> OnMade {
    return [wire, each](bool made, std::string_view path) {
      if (made) Guarded(nullptr, "a new window", wire);
      if (each) each(made, path);
    };
  };
  Create(HeroPopup, "Popup/HeroPopup", then([this] { HeroPopup->LoadAttachment(); }));
  Create(DragonPopup, "Popup/DragonPopup", each);
  Create(SideMenu, "Popup/SideMenu", then([this] {
           HUD& hud = *Root::Instance()->HUD;
           hud.UpdateNoteNotice = SideMenu->UpdateNoteNotice;
           hud.MailNotice = SideMenu->MailNotice;
           hud.NewProfileNotice = SideMenu->NewProfileNotice;
         }));
  Create(ChatPopup, "Popup/ChatPopup", then([this] { Root::Instance()->ChatManager->ChatPopup = ChatPopup; }));
  Create(DungeonListPopup, "Popup/DungeonPopup", each);
  Create(AcceleratePopup, "Popup/AccelerationPopup", each);
  Create(ClassUpPopup, "Popup/ClassUpPopup", each);
  Create(FarmingPopup, "Popup/FarmingPopup", each);
  Create(DailyQuestPopup, "Popup/DailyQuestPopup", each);
  Create(WeeklyQuestPopup, "Popup/WeeklyQuestPopup", each);
  Create(RoulettePopup, "Popup/RoulettePopup", each);
  Create(EquipInfoPopup, "Popup/EquipInfoPopup", each);
  Create(PVPUI, "Popup/PVPUI", each);
  Create(GetEffectPopup, "Popup/GetEffectPopup", each);
  Create(TowerPopup, "Popup/TowerPopup", each);
  Create(DishSelectPopup, "Popup/DishSelectPopup", each);
  Create(ProfileLoadPopup, "Popup/ProfileLoadPopup", each);
  Create(UpgradeAllPopup, "Popup/UpgradePopup", each);
  Create(EquipmentInfoPopup, "Popup/EquipmentInfoPopup", each);
  Create(ConsumeEventPopup, "Popup/ConsumeEventPopup", each);
  Create(ChannelSelectPopup, "Popup/ChannelSelectPopup", each);
  Create(OfflinePopup, "Popup/OfflinePopup", each);
  Create(PassContentPopup, "Popup/PassContentPopup", each);
  Create(FundContentPopup, "Popup/FundContentPopup", each);
  Create(MembershipPopup, "Popup/MembershipPopup", each);
  Create(FirstBuyPopup, "Popup/FirstBuyPopup", each);
  Create(SummonPopup, "Popup/SummonPopup", each);
  Create(GachaPopup, "Popup/GachaPopup", each);
  Create(GachaNoticePopup, "Popup/GachaNoticePopup", each);
  Create(StorePopup, "Popup/StorePopup", each);
  Create(NotiRewardPopup, "Popup/NotiRewardPopup", each);
}

void ContentUI::CreateTownWindow(OnMade each) {
  Create(TownPopup, "Popup/TownPopup", each);
}

void ContentUI::CreateGuildWindows(OnMade each) {
  Create(GuildOfficePopup, "Popup/GuildOfficePopup", each);
  Create(GuildBossPopup, "Popup/GuildBossPopup", each);
  Create(GuildRankPopup, "Popup/GuildRankPopup", each);
  Create(GuildStorePopup, "Popup/GuildStorePopup", each);
  Create(GuildDonationPopup, "Popup/GuildDonationPopup", each);
  Create(GuildDungeonPopup, "Popup/GuildDungeonPopup", each);
}

// --- The hero, his equipment and his dragons.

void ContentUI::ActivateHero() {
  PlayOpeningSound();
  Open(HeroPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateHero() {
  Close(HeroPopup, Container::Hide);
}

void ContentUI::ActivateHeroStat() {
  OpenOnFirstUse(HeroStatPopup, [](auto& window) { window.Initialize(); });
}

void ContentUI::ActivateOtherHeroStat(std::vector<double> stats, int currDragonIdx, int dragonLevel) {
  OpenOnFirstUse(HeroStatPopup, [=](auto& window) { window.Initialize(stats, currDragonIdx, dragonLevel); });
}
void ContentUI::DeactivateHeroStat() {
  Discard(HeroStatPopup, Container::Keep);
}

void ContentUI::ActivateClassUp() {
  Open(ClassUpPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateClassUp() {
  Close(ClassUpPopup, Container::Keep);
}

void ContentUI::ActivateClassTree() {
  OpenOnFirstUse(ClassTreePopup);
}
void ContentUI::DeactivateClassTree() {
  Discard(ClassTreePopup, Container::Keep);
}

void ContentUI::ActivateUpgradeAll(const std::vector<UpgradeData>& upgradeDatas) {
  Open(UpgradeAllPopup, [&](auto& window) { window.Initialize(upgradeDatas); });
}

void ContentUI::ActivateEquipmentInfoPopup(Held<Equipment> selected) {
  Open(EquipmentInfoPopup, [&](auto& window) { window.Initialize(this, selected); });
}
void ContentUI::DeactivateEquipmentInfoPopup() {
  Close(EquipmentInfoPopup, IsOpen(HeroPopup) ? Container::Keep : Container::Hide);
}

void ContentUI::ActivateEquipmentBoxReward(double equipmentGold, double salesGold) {
  OpenOnFirstUse(EquipmentBoxRewardWindow, [=](auto& window) { window.Initialize(equipmentGold, salesGold); },
                 {.path = "Popup/EquipmentRewardWindow"});
}
void ContentUI::DeactivateEquipmentBoxReward() {
  // It takes itself off the stack, and lives on.
  if (EquipmentBoxRewardWindow) EquipmentBoxRewardWindow->object->Hide();
  object->Hide();
}

void ContentUI::ActivateDragon(int idx) {
  Open(DragonPopup, [&](auto& window) { window.Initialize(idx); });
}
void ContentUI::DeactivateDragon() {
  Close(DragonPopup, Container::Hide);
}

void ContentUI::ActivateEquipInfo(int idx) {
  Open(EquipInfoPopup, [&](auto& window) { window.Initialize(idx); });
}
void ContentUI::DeactivateEquipInfo() {
  Close(EquipInfoPopup, Container::Keep);
}

void ContentUI::ActivateAcceleratePopup(std::function<void(int)> callback, AccerateTimeType timeType) {
  Open(AcceleratePopup, [&](auto& window) { window.Initialize(std::move(callback), timeType); });
}
void ContentUI::DeactivateAcceleratePopup() {
  Close(AcceleratePopup, Container::Keep);
}

void ContentUI::ActivateClassUpGetEffect(Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithClassUp();
  });
}

void ContentUI::ActivateDragonSwordGetEffect(int swordIdx, Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithDragonSword(swordIdx);
  });
}

void ContentUI::ActivateDragonGetEffect(int dragonIdx, Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithDragon(dragonIdx);
  });
}

// --- Summons, the shop and its offers.

void ContentUI::ActivateSummonPopup() {
  Open(SummonPopup);
}
void ContentUI::DeactivateSummonPopup() {
  Close(SummonPopup, Container::Hide);
}

void ContentUI::ActivateGacha(int gacha) {
  PlayOpeningSound();
  Open(GachaPopup, [&](auto& window) { window.Initialize(this, gacha); });
}
void ContentUI::DeactivateGacha() {
  Close(GachaPopup, Container::Keep);
}

void ContentUI::ActivateGachaNotice(Action okAction) {
  Open(GachaNoticePopup, [&](auto& window) { window.Initialize(this, std::move(okAction)); });
}

void ContentUI::ActivateStore(Action backAction) {
  PlayOpeningSound();
  Open(StorePopup);
  StorePopup->BackButtonAction = std::move(backAction);
}
void ContentUI::DeactivateStore() {
  Close(StorePopup, Container::Hide);
  Root::Instance()->HUD->CheckShopNotice();
}

void ContentUI::ActivatePassContent() {
  Open(PassContentPopup);
}
void ContentUI::DeactivatePassContent() {
  Close(PassContentPopup, Container::Hide);
}

void ContentUI::ActivateFundContent() {
  Open(FundContentPopup);
}
void ContentUI::DeactivateFundContent() {
  Close(FundContentPopup, Container::Hide);
}

void ContentUI::ActivateMemberShip() {
  Open(MembershipPopup);
}
void ContentUI::DeactivateMemberShip() {
  Close(MembershipPopup, Container::Hide);
}

void ContentUI::ActivateTotalSpend() {
  OpenOnFirstUse(TotalSpendPopup);
}
void ContentUI::DeactivateTotalSpend() {
  Discard(TotalSpendPopup, Container::Hide);
}

void ContentUI::ActivateFirstBuyPopup(int kind, int productID) {
  Open(FirstBuyPopup, [&](auto& window) {
    window.Initialize(this);
    if (kind == 0) window.InitWithCharacter(productID);
    if (kind == 1) window.InitWithDragon(productID);
    if (kind == 2) window.InitWithSlotUpgrade(productID);
  });
}
void ContentUI::DeactivateFirstBuyPopup() {
  Close(FirstBuyPopup, IsOpen(DragonPopup) || IsOpen(HeroPopup) ? Container::Keep : Container::Hide);
}

void ContentUI::ActivateOfflinePopup() {
  Open(OfflinePopup);
}
void ContentUI::DeactivateOfflinePopup() {
  Close(OfflinePopup, Container::Hide);
}

void ContentUI::ActivateNotiRewardPopup(int step) {
  NotiRewardPopup->object->Show();
  NotiRewardPopup->Initialize(step);
}
void ContentUI::DeactivateNotiRewardPopup() {
  Close(NotiRewardPopup, Container::Keep);
}

void ContentUI::ActivateAd(Action rewardAction) {
  if (Root::Instance()->UserData->ADFree >= 1) return rewardAction.Run();
  OpenOnFirstUse(ADPopup, [=, this](auto& window) { window.Initailize(this, rewardAction); });
}
void ContentUI::DeactivateAd() {
  Discard(ADPopup, Container::Keep);
}

// --- Quests and events.

void ContentUI::ActivateDailyQuest() {
  Open(DailyQuestPopup);
}
void ContentUI::DeactivateDailyQuest() {
  Close(DailyQuestPopup, Container::Hide);
}

void ContentUI::ActivateWeeklyQuest() {
  Open(WeeklyQuestPopup);
}
void ContentUI::DeactivateWeeklyQuest() {
  Close(WeeklyQuestPopup, Container::Hide);
}

void ContentUI::ActivateTutorialQuest() {
  OpenOnFirstUse(TutorialQuestPopup);
}
void ContentUI::DeactivateTutorialQuest() {
  if (TutorialQuestPopup) Discard(TutorialQuestPopup, Container::Hide);
}

void ContentUI::ActivateNewMap() {
  OpenOnFirstUse(NewMapQuestPopup);
}
void ContentUI::DeactivateNewMap() {
  Discard(NewMapQuestPopup, Container::Hide);
}

void ContentUI::ActivateRoulettePopup() {
  Open(RoulettePopup, [this](auto& window) { window.Initilalize(this); });
}
void ContentUI::DeactivateRoulettePopup() {
  Close(RoulettePopup, Container::Hide);
}

void ContentUI::ActivateConsumeEvent() {
  Open(ConsumeEventPopup);
}
void ContentUI::DeactivateConsumeEvent() {
  Close(ConsumeEventPopup, Container::Hide);
}

// --- The ways into battles, and what is shown during them.

void ContentUI::ActivateDungeon(Action backAction, bool loadFromDungeon) {
  PlayOpeningSound();
  Open(DungeonListPopup);
  DungeonListPopup->BackButtonAction = std::move(backAction);
  if (loadFromDungeon) DungeonListPopup->SetDungeonScrollTarget(Root::Instance()->DungeonIdx);
}
void ContentUI::DeactivateDungeon() {
  Close(DungeonListPopup, Container::Hide);
  Root::Instance()->HUD->CheckDungeonNotice();
}

void ContentUI::ActivateTowerPopup() {
  Open(TowerPopup);
}
void ContentUI::DeactivateTowerPopup() {
  Close(TowerPopup, Container::Hide);
}

void ContentUI::ActivateWorldBoss(std::int64_t totalDamage) {
  OpenOnFirstUse(WorldBossSettingPopup, [=, this](auto& window) {
    window.Initialize(this);
    const std::int64_t listed = Root::Instance()->Ranking->WorldBossRankInfo.GetRankTotalScore();
    window.UpdateWorldBossServerDamage(std::max(totalDamage, listed));
  });
}
void ContentUI::DeactivateWorldBoss() {
  Discard(WorldBossSettingPopup, Container::Hide);
}

void ContentUI::ActivatePVP() {
  Open(PVPUI);
}
void ContentUI::DeactivatePVP() {
  Close(PVPUI, Container::Hide);
}

void ContentUI::ActivateStageRankPopup() {
  OpenOnFirstUse(StageRankPopup);
}
void ContentUI::DeactivateStageRankPopup() {
  Discard(StageRankPopup, Container::Hide);
}

void ContentUI::ActivateUserInfoPopup(std::string accountID, int type) {
  OpenOnFirstUse(UserInfoPopup, [=, this](auto& window) { window.Initialize(this, accountID, type); });
}
void ContentUI::DeactivateUserInfoPopup() {
  Discard(UserInfoPopup, Container::Keep);
}

void ContentUI::ActivateFarmingPopup() {
  Open(FarmingPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateFarmingPopup() {
  Close(FarmingPopup, Container::Hide);
}

void ContentUI::ActivateDishSelect() {
  Open(DishSelectPopup);
}
void ContentUI::DeactivateDishSelect() {
  Close(DishSelectPopup, Container::Hide);
}

void ContentUI::ActivateFinalStageReward(Action okAction) {
  OpenOnFirstUse(FinalStageRewardPopup, [=, this](auto& window) { window.Initialize(this, okAction); });
}
void ContentUI::DeactivateFinalStageReward() {
  Discard(FinalStageRewardPopup, Container::Hide);
}

void ContentUI::ActivateNewMapEffectPopup(const NewMapQuestData& data) {
  OpenOnFirstUse(NewMapEffectPopup, [this, &data](auto& window) { window.Initialize(this, data); }, {.stacked = false});
}
void ContentUI::DeactiateNewMapEffectPopup() {
  Discard(NewMapEffectPopup, Container::Hide);
}

void ContentUI::ActivateSwordRuneInfo(int runeID) {
  OpenOnFirstUse(StageUISwordRuneInfo, [=, this](auto& window) { window.Initialize(this, runeID); },
                 {.stacked = false});
}
void ContentUI::DeactivateSwordRuneInfo() {
  Discard(StageUISwordRuneInfo, Container::Hide);
}

void ContentUI::ActivateFusionRuneInfo(int runeID, int level) {
  OpenOnFirstUse(StageUIFusionRuneInfo, [=, this](auto& window) { window.Initialize(this, runeID, level); },
                 {.stacked = false});
}
void ContentUI::DeactivateFusionRuneInfo() {
  Discard(StageUIFusionRuneInfo, Container::Hide);
}

// --- The town and the guild.

void ContentUI::ActivateTown() {
  TownPopup->object->Show();
  TownPopup->contentUI = this;
  TownPopup->BindUIEventListener();
}
void ContentUI::DeactivateTown() {
  Close(TownPopup, Container::Hide);
}

void ContentUI::ActivateGuildOffice() {
  DeactivateAllGuildPopup();
  Open(GuildOfficePopup);
}
void ContentUI::DeActivateGuildOfficePopup() {
  Close(GuildOfficePopup, Container::Hide);
}

void ContentUI::ActivateGuildRankPopup() {
  DeactivateAllGuildPopup();
  Open(GuildRankPopup);
}
void ContentUI::DeactivateGuildRankPopup() {
  Close(GuildRankPopup, Container::Hide);
}

void ContentUI::ActivateGuildStore() {
  DeactivateAllGuildPopup();
  PlayOpeningSound();
  Open(GuildStorePopup);
}
void ContentUI::DeactivateGuildStore() {
  Close(GuildStorePopup, Container::Hide);
}

void ContentUI::ActivateGuildDonatePopup() {
  DeactivateAllGuildPopup();
  Open(GuildDonationPopup);
}
void ContentUI::DeactivateGuildDonatePopup() {
  Close(GuildDonationPopup, Container::Hide);
}

void ContentUI::ActivateGuildBossPopup() {
  DeactivateAllGuildPopup();
  if (!MayEnterRaid(Root::Instance()->RemoteData->GuildBossLock)) return;
  object->Show();
  Open(GuildBossPopup);
}
void ContentUI::DeactivateGuildBossPopup() {
  Close(GuildBossPopup, Container::Hide);
}

void ContentUI::ActivateGuildDungeonPopup(bool loadFromDungeon) {
  const Root& root = *Root::Instance();
  if (!MayEnterRaid(root.RemoteData->GuildDungeonLock)) return;
  DeactivateAllGuildPopup();
  root.HttpRequest->GetGuildDungeonInfo(root.GuildInfo->MyGuildData->id,
                                        [this, loadFromDungeon](int result, int dayOfWeek, int level, double hp) {
                                          if (result != 0) return;
                                          object->Show();
                                          GuildDungeonPopup->BossHP = hp;
                                          GuildDungeonPopup->LoadFromDungeon = loadFromDungeon;
                                          GuildDungeonPopup->BossLevel = level;
                                          GuildDungeonPopup->DOW = dayOfWeek;
                                          Open(GuildDungeonPopup);
                                        });
}
void ContentUI::DeactivateGuildDungeonPopup() {
  Close(GuildDungeonPopup, Container::Hide);
}

void ContentUI::DeactivateAllGuildPopup() {
  const Ref<Component> windows[] = {GuildDonationPopup, GuildOfficePopup, GuildDungeonPopup,
                                    GuildRankPopup,     GuildStorePopup,  GuildBossPopup};
  for (const Ref<Component>& window : windows)
    if (window) window->object->Hide();
}

// --- The side menu and what it leads to.

void ContentUI::ActivateSideMenu() {
  Open(SideMenu);
}
void ContentUI::DeactivateSideMenu() {
  Close(SideMenu, Container::Hide);
}

void ContentUI::ActivateProfilePopup() {
  OpenOnFirstUse(ProfilePopup, {.replacesMenu = true});
}
void ContentUI::DeactivateProfilePopup() {
  Discard(ProfilePopup, Container::Hide);
}

void ContentUI::ActivateOptionSetting() {
  OpenOnFirstUse(OptionSettingPopup, {.replacesMenu = true});
}
void ContentUI::DeactivateOptionSetting() {
  Discard(OptionSettingPopup, Container::Hide);
}

void ContentUI::ActivateUpdateNote() {
  OpenOnFirstUse(UpdateNotePopup, {.replacesMenu = true});
}
void ContentUI::DeactivateUpdateNote() {
  Discard(UpdateNotePopup, Container::Hide);
}

void ContentUI::ActivateChatPopup() {
  const UserData& user = *Root::Instance()->UserData;
  if (user.CurrentStage * 10 + user.CurrentSection < ChatOpensAt)
    return Root::Instance()->HUD->ActivateMessage(Localized(OpensAtStageText, ChatOpensAt));
  Open(ChatPopup);
  CloseSideMenu();
}
void ContentUI::DeactivateChatPopup() {
  Close(ChatPopup, Container::Hide);
}

void ContentUI::ActivateChannelPopup() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  if (user.GetAccountInfo(UserData::AccountInfoType::LoginType) == "guest")
    return root.HUD->ActivateMessage(Localized(LinkAccountFirstText));
  root.HttpRequest->CheckAccount(user.GetAccountInfo(UserData::AccountInfoType::PlayerID),
                                 [this](bool success, bool, const std::vector<AccountData>& accounts) {
                                   if (success) OpenChannels(accounts);
                                 });
}
void ContentUI::DeactivateChannelPopup() {
  Close(ChannelSelectPopup, Container::Hide);
}

void ContentUI::ActivateLinkAccount() {
  OpenOnFirstUse(LinkAccountPopup);
}
void ContentUI::DeactivateLinkAccount() {
  Discard(LinkAccountPopup, Container::Hide);
}

void ContentUI::ActivateProfileLoad(std::string playerID, const std::vector<AccountData>& accounts, int type) {
  Open(ProfileLoadPopup, [&](auto& window) { window.Initialize(this, playerID, accounts, type); });
}
void ContentUI::DeactivateProfileLoad() {
  Close(ProfileLoadPopup, Container::Keep);
}

void ContentUI::OpenChannels(const std::vector<AccountData>& accounts) {
  if (accounts.empty()) {
    Open(ChannelSelectPopup);
    return CloseSideMenu();
  }
  std::vector<int> ids;
  for (const AccountData& account : accounts) ids.push_back(account.AccountID);
  Root::Instance()->HttpRequest->GetOtherPlayerData(std::move(ids), [this, accounts](const Json& players) {
    // No veil covers this wait: the player may have closed the menu.
    if (!object->IsShown()) return;
    Open(ChannelSelectPopup, [&](auto& window) { window.Initialize(this, accounts, players); });
    CloseSideMenu();
  });
}

void ContentUI::CloseSideMenu() {
  Close(SideMenu, Container::Keep);
}

}  // namespace kestrune
