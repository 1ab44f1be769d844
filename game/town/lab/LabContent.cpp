/*
 * Runs the lab screen, where the player selects a research, pays for it and waits for it to
 * finish. Clicks and changes of wood, rock or tickets lead to Refresh, which redraws the items and
 * the panel of the selected lab. StartResearch begins a research, and UpdateLabUpgradeTimer
 * completes it when it is due, even while the screen is hidden. At most one research runs at a
 * time, and an UpgradingLab of -1 means that there is none.
 */
#include "game/town/lab/LabContent.h"

#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/StatChange.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/town/TownClock.h"
#include "game/town/lab/LabItem.h"
#include "game/town/lab/Research.h"
#include "game/town/lab/SelectedLabInfo.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/TimedUpgrade.h"

namespace kestrune {

REGISTER(LabContent);

namespace {

constexpr int MustReachText = 41251, LockedText = 100014, TooPoorText = 100020, AtMaxText = 100027;
constexpr Color TooDear{1, 0.2784314f, 0.2784314f, 1}, Affordable{1, 1, 1, 1};

TimedUpgrade LabTimer() {
  return TimedUpgrade(AccerateTimeType::Lab);
}

}  // namespace

void LabContent::Initialize() {
  BindUIEventListener();
  AlertUpgrade->object->Hide();
  SelectedLab.reset();
  // A research that came due in the meantime is completed first, so the next line reads the state
  // after it.
  UpdateLabUpgradeTimer();
  // The cast turns -1 into a huge number, so one comparison rejects both no research and an id
  // beyond the list.
  if (const int running = Root::Instance()->UserData->UpgradingLab; std::size_t(running) < Items.size())
    SelectedLab = running;
  Refresh();
}

void LabContent::BindButtons() {
  Root& root = *Root::Instance();
  // The new amount is ignored, because Refresh reads all amounts from the user data.
  const auto refresh = [this](auto) { Refresh(); };
  root.OnChangeWood.Add(this, refresh);
  root.OnChangeRock.Add(this, refresh);
  root.OnChangeAccelerateTicket.Add(this, refresh);
  root.TimeManager->OnChangeTime.Add(this, &LabContent::UpdateLabUpgradeTimer);
  for (int id = 0; id < std::ssize(Items); ++id)
    Items[id]->button->OnClick.Add(this, [this, id] {
      SelectedLab = id;
      Refresh();
    });
  UpgradeBtn->OnClick.Add(this, &LabContent::StartResearch);
  MaxBtn->OnClick.Add(this, [] { Toast(AtMaxText); });
  AccelerateBtn->OnClick.Add(this, [] { LabTimer().OfferTickets(Contents::LAB_UPGRADE); });
  AdAccelerateBtn->OnClick.Add(this, [this] { LabTimer().OfferAd({this, [this] { OnTick(); }}); });
  GetIngredientBtn->OnClick.Add(this, [this] {
    // The lab stays open if the lumberyard could not be entered.
    if (EnterLumberyard()) Close();
  });
}

void LabContent::OnTick() {
  Timer->SetText(TownClock::Spaced(LabTimer().Remaining()));
  LabTimer().ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
}

void LabContent::UpdateLabUpgradeTimer() {
  if (!Research::IsDue()) return;
  // Created before Complete and announced after it, so that the research's effect falls between
  // the two; keep this order.
  const StatChange change;
  Research::Complete();
  change.Announce();
  RefreshTown();
  SelectedLab.reset();
  Refresh();
  // The town is refreshed in any case, but the alert plays only if the player can see it.
  if (object->IsShownInTree()) PlayOnce(AlertUpgrade, "on");
}

void LabContent::Refresh() {
  if (!object->IsShownInTree()) return;
  const UserData& user = *Root::Instance()->UserData;
  Wood->SetText(NumberText(user.Wood));
  Rock->SetText(NumberText(user.Rock));
  AccelerateTicket->SetText(NumberText(user.AccelerateTicket));
  // An empty selection equals no id, so then no item is marked.
  for (int id = 0; id < std::ssize(Items); ++id) Items[id]->Initialize(Research(id), SelectedLab == id);
  UpdateSelectedLabInfo();
  OnTick();
}

void LabContent::UpdateSelectedLabInfo() {
  const Root& root = *Root::Instance();
  // Everything is hidden first, so each early return below has to show only the parts of its own
  // case.
  for (Object* part : {Researching.Get(), ResearchingNotice.Get(), UpgradeBtn->object, MaxBtn->object, LockedBtn.Get(),
                       SelectedLabInfo->Selected.Get()})
    part->Hide();
  SelectedLabInfo->Unselected->SetShown(!SelectedLab);
  if (!SelectedLab) return;

  const Research research(*SelectedLab);
  const LabData& row = research.Row;
  // The order of the cases matters: a running research comes before the locked, finished and busy
  // ones, so the notice further down can only mean that another lab is being upgraded.
  if (research.IsRunning()) {
    ResearcingTitle->SetText(LocalizedText(row.NameKey));
    // Shows the level being worked on: at level 3 of 10 it reads (4/10).
    ResearchingLevel->SetText(FormatText("({0}/{1})", research.Level() + 1, row.MaxLevel));
    return Researching->Show();
  }
  SelectedLabInfo->Selected->Show();
  SelectedLabInfo->Initialize(research);
  if (research.IsLocked()) {
    PrevResearchAlert->SetText(Localized(Research(row.PrevLab).Row.NameKey) + " " +
                               Localized(MustReachText, row.Condition));
    return LockedBtn->Show();
  }
  if (research.IsMaxLevel()) return MaxBtn->object->Show();
  if (root.UserData->UpgradingLab != -1) return ResearchingNotice->Show();
  UpgradeBtn->object->Show();
  UpgradeBtnIcon->Sprite = root.UIAtlas->Find(research.IsPaidInWood() ? "icon_firewood" : "icon_rock");
  UpgradePrice->SetText(NumberText(research.Price()));
  UpgradePrice->Color = research.CanAfford() ? Affordable : TooDear;
}

void LabContent::StartResearch() {
  Root& root = *Root::Instance();
  // With nothing selected or a research under way the click is ignored without a message; the
  // refusals below tell the player why.
  if (!SelectedLab || root.UserData->UpgradingLab != -1) return;
  const Research research(*SelectedLab);
  if (research.IsLocked()) return Toast(LockedText);
  if (research.IsMaxLevel()) return Toast(AtMaxText);
  if (!research.Start()) return Toast(TooPoorText);
  Refresh();
  RefreshTown();
  // Saved only after a successful start, so the refusals above write nothing.
  root.SaveManger->Save();
}

}  // namespace kestrune
