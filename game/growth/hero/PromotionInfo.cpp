/*
 * Shows the player's class beside the classes that can follow it, and leads to the class change.
 * Initialize fills the level gauge and then calls SetClass, which dresses the figures and builds
 * nextClassList from the current row. With two or more candidates a routine shows them in turn,
 * and the arrow buttons step through the same list. The routine and the buttons share nextClassIdx
 * and updateAnimTime, so a manual step also restarts the wait.
 */
#include "game/growth/hero/PromotionInfo.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/growth/hero/HeroClassAnim.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PromotionInfo);

namespace {

constexpr int LevelTooLowText = 100006, HighestClassText = 90019;
constexpr int LastStep = 5;
constexpr float SecondsPerClass = 5;

// Steps 0 to 4 can move up. Step 5 is the last, and a negative step is refused as well.
bool CanChange(const HeroClassData& row) {
  return row.ClassStep >= 0 && row.ClassStep < LastStep;
}

}  // namespace

void PromotionInfo::OnCreate() {
  ClassTreeBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateClassTree(); });
  ClassUpBtn->OnClick.Add(this, &PromotionInfo::OnClassUpPressed);
  NextClassBtn->OnClick.Add(this, [this] { StepNextClass(1); });
  PrevClassBtn->OnClick.Add(this, [this] { StepNextClass(-1); });
}

void PromotionInfo::Initialize(Ref<HeroPopup>) {
  UpdateExp();
  UpdateLevel();
  AnimChangeEffect->object->Hide();
  SetClass();
  UpdateCurrClass();
  CheckPromoteNotice();
}

void PromotionInfo::OnClassUpPressed() {
  const HeroClassData& row = CurrentClassRow();
  // Tested first, because CanClassUp is false for the last step too and the player would be told
  // that the level is too low.
  if (row.ClassStep == LastStep) return Toast(Texts::HighestLevel);
  if (!CanClassUp(row)) return Toast(LevelTooLowText);
  ContentUI::Instance().ActivateClassUp();
}

bool PromotionInfo::CanClassUp(const HeroClassData& currClassData) {
  return CanChange(currClassData) &&
         Root::Instance()->UserData->PlayerLevel >= HeroPopup::GetClassUpLevel(currClassData);
}

// Judged by the class table, not by LastStep: true when no row has a higher step than the current
// class.
bool PromotionInfo::IsMaxClassStep() {
  const int step = CurrentClassRow().ClassStep;
  return std::ranges::all_of(Root::Instance()->GameData->TableDataDic<HeroClassData>(),
                             [step](const HeroClassData& row) { return row.ClassStep <= step; });
}

int PromotionInfo::GetClassStepLevel(const HeroClassData& classData) {
  // The level at which a step begins. From step 1 on it equals the level that GetClassUpLevel
  // gives for the step before, so the two tables must change together.
  constexpr int byStep[] = {1, 15, 30, 60, 90, 120};
  return std::size_t(classData.ClassStep) < std::size(byStep) ? byStep[classData.ClassStep] : 100;
}

int PromotionInfo::GetNextStepLevel(const HeroClassData& classData) {
  return CanChange(classData) ? HeroPopup::GetClassUpLevel(classData) : 120;
}

void PromotionInfo::UpdateLevel() {
  SetLevelText(*Level, Root::Instance()->UserData->PlayerLevel);
}

void PromotionInfo::UpdateExp() {
  const HeroClassData& row = CurrentClassRow();
  const int level = Root::Instance()->UserData->PlayerLevel;
  const int start = row.ClassStep == 0 ? 0 : GetClassStepLevel(row), end = GetNextStepLevel(row);
  // The share of the way from this step's level to the next one's. At step 1 and level 20 the
  // range is 15 to 30, so the share is 5 / 15 and the text says 33%. A level below the start
  // counts as 0; a reached goal or a last step fills the gauge.
  const float share = CanChange(row) && level < end ? float(std::max(level - start, 0)) / float(end - start) : 1;
  LevelPercent->SetText(FormatText(" {0}%", int(share * 100)));
  LevelGauge->Fill = share;
}

void PromotionInfo::UpdateCurrClass() {
  CurrClassText->SetText(LocalizedText(CurrentClassRow().NameKey));
}

void PromotionInfo::CheckPromoteNotice() {
  const bool can = CanClassUp(CurrentClassRow());
  PromoteNotice->SetShown(can);
  SetButtonSprite(*ClassUpBtn, can ? BlueButton : GrayButton);
}

void PromotionInfo::SetClass() {
  const HeroClassData& row = CurrentClassRow();
  const bool isMax = IsMaxClassStep();
  SetLevelText(*CurrClassLevel, GetClassStepLevel(row));
  SetLevelText(*NextClassLevel, GetNextStepLevel(row));
  CurrClassAnim->ChangeHeroClassCostume(int(row.HeroClass));
  AfterClass->SetShown(!isMax);
  BeforeClass->SetAnchoredPosition({isMax ? 0.0f : -167.0f, -36});

  nextClassList.clear();
  // There are only as many figures as NextClassAnimList holds, so further candidates are left out
  // of the list and thus of the cycle.
  for (int i = 0; !isMax && i < std::min(row.NextClassList.size(), int(NextClassAnimList.size())); ++i) {
    nextClassList.push_back(row.NextClassList[i]);
    NextClassAnimList[i]->ChangeHeroClassCostume(int(ClassRow(row.NextClassList[i]).HeroClass));
  }
  for (std::size_t i = 0; i < NextClassAnimList.size(); ++i) NextClassAnimList[i]->object->SetShown(i == 0);
  // Each entry of ClassList is the layout for one number of candidates: two candidates show
  // ClassList[1], and none hides them all.
  for (std::size_t i = 0; i < ClassList.size(); ++i) ClassList[i]->SetShown(i + 1 == nextClassList.size());
  UpdateNextClassListText();
  StartAutoNextClassUpdate();
}

void PromotionInfo::UpdateNextClassListText() {
  if (nextClassList.empty()) return NextClassText->SetText(LocalizedText(HighestClassText));
  NextClassText->SetText(LocalizedText(ClassRow(nextClassList[0]).NameKey));
  // The labels of all layouts lie in one row: first the one for a single candidate, then two, then
  // three. So the labels for n candidates start at n * (n - 1) / 2: at 0 for one, 1 for two, 3 for
  // three.
  std::size_t label = nextClassList.size() * (nextClassList.size() - 1) / 2;
  for (const int id : nextClassList) ClassListText.at(label++)->SetText(LocalizedText(ClassRow(id).NameKey));
}

void PromotionInfo::StartAutoNextClassUpdate() {
  // SetClass may run again while an earlier routine is still going; without this stop, two
  // routines would add to the same timer and the classes would change too fast.
  StopRoutine(cycling);
  nextClassIdx = 0;
  updateAnimTime = 0;
  const bool hasChoice = nextClassList.size() >= 2;
  NextClassBtn->object->SetShown(hasChoice);
  PrevClassBtn->object->SetShown(hasChoice);
  if (hasChoice) cycling = StartRoutine(AutoNextClassUpdate());
}

Routine PromotionInfo::AutoNextClassUpdate() {
  UpdateClassAnim();
  for (;;) {
    co_await NextFrame{};
    // Real time is added up, and StepNextClass sets the sum back to 0, so each class gets its full
    // five seconds.
    updateAnimTime += Time::RealDelta();
    if (updateAnimTime > SecondsPerClass) StepNextClass(1);
  }
}

void PromotionInfo::StepNextClass(int step) {
  const int count = int(nextClassList.size());
  if (count == 0) return;
  // Adding count keeps the index from going negative: with three classes, a step of -1 from 0
  // gives (0 - 1 + 3) % 3 = 2. The test above prevents a division by zero.
  nextClassIdx = (nextClassIdx + step + count) % count;
  updateAnimTime = 0;
  UpdateClassAnim();
}

// Needs a list that is not empty, since at() throws otherwise. Both callers see to that: the
// routine starts with two or more classes, and StepNextClass returns when there are none.
void PromotionInfo::UpdateClassAnim() {
  PlayOnce(AnimChangeEffect, "on");
  for (int i = 0; i < int(NextClassAnimList.size()); ++i) NextClassAnimList[i]->object->SetShown(i == nextClassIdx);
  NextClassText->SetText(LocalizedText(ClassRow(nextClassList.at(nextClassIdx)).NameKey));
}

}  // namespace kestrune
