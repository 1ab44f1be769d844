#include "game/town/fishing/FishingContent.h"

#include "engine/base/Setting.h"
#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Root.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/QuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/TownClock.h"
#include "game/town/fishing/CustomFisher.h"
#include "game/town/fishing/Fish.h"
#include "game/town/fishing/FishInfoPopup.h"
#include "game/town/fishing/FishingGaugeBtn.h"
#include "game/town/fishing/FishingSpot.h"
#include "game/town/fishing/FishingSpotInfoPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(FishingContent);

namespace {

constexpr int HoldTipText = 102026, NoTicketText = 43003;
// Counts the strong casts; the tip is shown until there have been three.
constexpr Setting<int> PowerFishing{"PowerFishing"};
constexpr float StrongPower = 30, FullPower = 90, PowerStep = 2;
constexpr int CommonFishes = 8;

}  // namespace

void FishingContent::Initialize() {
  // The window for speed-up tickets opens the screen anew; a cast or party that runs goes on.
  if (fishing || IsBoostMode()) return CheckSpotUpgrade();
  if (PowerFishing.Get() <= 2) Toast(HoldTipText);
  BindUIEventListener();
  ChangeFishingHammer(Root::Instance()->UserData->FishingHammer);
  Popup->object->Hide();
  FishInfo->object->Hide();
  Fisher->Initialize(this);
  GaugeBtn->Initiazlize(this);
  Party->Initialize(&UserData::FishingBoostTime);
  for (const Ref<Fish>& fish : FishList) fish->Init(this);
  UpdateLevel();
  Init();
  CheckSpotUpgrade();
  OnTick();
}

void FishingContent::BindButtons() {
  StructureBtn->OnClick.Add(this, [this] {
    // The popup's windows lead out of the town, which would end the cast without a catch.
    if (fishing || IsBoostMode()) return;
    Popup->Open();
    Popup->Initialize(this);
  });
  FishInfoBtn->OnClick.Add(this, [this] {
    FishInfo->Open();
    FishInfo->Initialize();
  });
  Root::Instance()->OnChangeFishingHammer.Add(this, &FishingContent::ChangeFishingHammer);
  Party->MayStart = [this] { return CheckTicket(); };
  Party->GoesOn = [this] { return fishing || Root::Instance()->UserData->FishingTicket > 0; };
  Party->OnBegin.Add(this, &FishingContent::InitFishes);
}

void FishingContent::Close() {
  if (!fishing && !IsBoostMode()) TownScreen::Close();
}

void FishingContent::OnHide() {
  TownScreen::OnHide();
  fishing = false;
  zoom.Kill();
  Scenery->object->SetLocalScale(1);
  Scenery->SetAnchoredPosition({});
}

void FishingContent::OnTick() {
  UpdateFishingTicket();
  FishingTimer->SetText(Countdown::Clock(TownClock::Until(Root::Instance()->UserData->NextDungeonResetTime)));
  if (FishingSpot::IsUpgrading()) CheckSpotUpgrade();
}

bool FishingContent::IsBoostMode() const {
  return Party->IsBoostMode();
}

void FishingContent::Init() {
  hasBait = false;
  CloseBtn->object->Show();
  GaugeBtn->object->Show();
  FishingTicket->object->Show();
  PowerGauge->Fill = Power = 0;
  FishingPointer->object->Hide();
  UpdateFishingTicket();
  InitFishes();
}

void FishingContent::InitFishes() {
  const int casts = Root::Instance()->UserData->FishingPlayCnt;
  // The two rare fish come after every fifth and every tenth cast.
  const int rare = casts < 1 ? 0 : (casts % 5 == 0) + (casts % 10 == 0);
  const std::size_t count = IsBoostMode() ? FishList.size() : CommonFishes + rare;
  ActiveFishes.clear();
  for (const Ref<Fish>& fish : FishList) {
    fish->object->SetShown(ActiveFishes.size() < count);
    if (!fish->object->IsShown()) continue;
    ActiveFishes.push_back(fish);
    if (!fish->IsTakeBait) fish->Init(this);
  }
  if (hasBait) AlertFishHasBait();
}

void FishingContent::UpdateLevel() {
  SetLevelText(*SpotLevel, Root::Instance()->UserData->FishingSpotLevel);
}

void FishingContent::UpdateFishingTicket() {
  const Root& root = *Root::Instance();
  FishingTicket->SetText(FormatText("({0}/{1})", root.UserData->FishingTicket, root.GetFishingMaxTicket()));
}

void FishingContent::ChangeFishingHammer(int hammer) {
  FishingHammer->SetText(NumberText(hammer));
}

// --- The gauge

bool FishingContent::CheckTicket() const {
  if (Root::Instance()->UserData->FishingTicket > 0) return true;
  Toast(NoTicketText);
  return false;
}

void FishingContent::SetFishingReady() {
  CloseBtn->object->Hide();
  FishingTicket->object->Hide();
}

void FishingContent::UpdateGauge() {
  Power += isGaugeUp ? PowerStep : -PowerStep;
  isGaugeUp = isGaugeUp ? Power < FullPower : Power <= 0;
  PowerGauge->Fill = std::max(Power / FullPower, 0.0f);
  FishingPointer->object->Show();
  FishingPointer->SetAnchoredPosition(TargetFishingPoint());
}

void FishingContent::DoFishing() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  SaveManager::SetValue(user.FishingTicket, user.FishingTicket - 1, UserData::DataType::Fishing);
  SaveManager::SetValue(user.FishingPlayCnt, user.FishingPlayCnt + 1, UserData::DataType::Fishing);
  root.HUD->Quest->AddProgress(QuestType::Fishing, 1);
  root.AddDailyQuestProgress(DailyQuestType::Fishing, 1);
  RefreshTown();
  if (Power > StrongPower) PowerFishing.Set(PowerFishing.Get() + 1);

  fishing = true;
  GaugeBtn->object->Hide();
  FishingTicket->object->Show();
  UpdateFishingTicket();
  FishingPoint->SetAnchoredPosition(TargetFishingPoint());
  StartRoutine(Cast());
}

// --- The spot

void FishingContent::CheckSpotUpgrade() {
  if (FishingSpot::CompleteDueUpgrade()) UpdateLevel();
  if (IsOpen(Popup)) Popup->Refresh();
  CheckLevelUpNotice();
}

void FishingContent::CheckLevelUpNotice() {
  LevelUpNotice->SetShown(!FishingSpot::IsAtHighestLevel() && !FishingSpot::IsUpgrading() &&
                          Root::Instance()->UserData->FishingHammer >= FishingSpot::Price());
}

}  // namespace kestrune
