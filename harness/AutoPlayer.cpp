#include "harness/AutoPlayer.h"

#include <algorithm>
#include <span>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchTarget.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/quests/Quest.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"

namespace kestrune {

namespace {

// The buttons of the main screen that are visited when they have a dot.
constexpr Ref<Button> HUD::* Errands[] = {&HUD::TutorialQuestButton, &HUD::DailyQuestButton, &HUD::WeeklyQuestButton,
                                          &HUD::NewMapQuestButton,   &HUD::FarmingItemBtn,   &HUD::SummonButton,
                                          &HUD::HeroButton,          &HUD::DragonButton,     &HUD::ShopButton,
                                          &HUD::DungeonButton,       &HUD::PVPButton};
// By the names of their objects: what is pressed without a dot, what is left alone despite one, and what leads out.
constexpr std::string_view NextSteps[] = {
    "OKBtn",     "StartBtn",          "UseBtn", "PlayBtn", "ClassChangeNoticeBtn", "ClassChangeBtn",
    "BattleBtn", "LeagueAnimCloseBtn"};
constexpr std::string_view Avoided[] = {"AddAccelrateBtn", "GetFruitBtn", "ShopBtn", "SummonButtons0", "InfoButton"};
constexpr std::string_view Exits[] = {"CloseBtn", "CloseButton", "ExitBtn"};

constexpr float SecondsPerTouch = 0.35f;
constexpr double SecondsBetweenVisits = 60;
constexpr int MostPresses = 12;

Vec2 OnScreen(const Button& button) {
  return Camera::OfInterface()->WorldToScreen(button.object->GetRect()->WorldArea().Center());
}

bool CanTouch(const Button& button) {
  if (!button.Interactable || !button.object->IsShownInTree()) return false;
  const TouchTarget target = TouchTarget::Find(OnScreen(button));
  return target.Object && target.interactable && target.Object->GetInParents<Button>().Get() == &button;
}

// A red dot without a sign on it, or the mark of what is new. Those of buttons within it are theirs.
bool HasDot(const Object& object) {
  if (object.Name.ends_with("NewDot")) return true;
  if (const Ref<Image> image = object.Get<Image>(); image && image->Sprite == Sprite::Find("dot_red"))
    return object.Children().empty();
  return std::ranges::any_of(object.Children(), [](const Object* child) {
    return child->IsShown() && !child->Get<Button>() && HasDot(*child);
  });
}

bool IsAmong(const Button& button, std::span<const std::string_view> names) {
  return std::ranges::find(names, button.object->Name) != names.end();
}

bool IsTab(const Button& button) {
  return button.object->Name.starts_with("Category") || button.object->Name.starts_with("QuestDayButtons");
}

void CollectButtons(const Object& object, std::vector<Ref<Button>>& buttons) {
  if (!object.IsShown() || &object == Root::Instance()->HUD->AllContent.Get()) return;
  if (const Ref<Button> button = object.Get<Button>()) buttons.push_back(button);
  for (const Object* child : object.Children()) CollectButtons(*child, buttons);
}

Routine Tap(Vec2 screen) {
  Input::Add({.kind = InputEvent::Kind::TouchDown, .position = screen});
  co_await NextFrame{};
  Input::Add({.kind = InputEvent::Kind::TouchUp, .position = screen});
  co_await RealSeconds{SecondsPerTouch};
}

Vec2 Middle() {
  return Camera::OfInterface()->WorldToScreen(Camera::OfInterface()->View().Center());
}

bool IsGuided() {
  const UIGuideTutorial& guide = *Root::Instance()->TutorialUI;
  return guide.IsHandActive() || guide.TutorialNPC->object->IsShown();
}

}  // namespace

Routine AutoPlayer::StartNewGame() {
  BootedGame::AcceptTerms();
  BootedGame::Start();
  co_await Until{[] { return BootedGame::IsIn("Customize"); }};
  for (const char* button : {"Skip", "SaveBtn", "ConfirmBtn"}) {
    co_await RealSeconds{2};
    Onlooker::Press(button);
  }
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
}

Routine AutoPlayer::PlayUntil(std::function<bool()> isOver) {
  const Root& root = *Root::Instance();
  for (;;) {
    if (IsGuided())
      co_await FollowGuide();
    else if (!root.HUD->IsAllPopupClosed())
      co_await WorkInWindow();
    else if (isOver())
      co_return;
    else
      co_await ChooseErrand();
  }
}

Routine AutoPlayer::FollowGuide() {
  // The time to read, and for the hole to open.
  co_await RealSeconds{0.9f};
  if (!IsGuided()) co_return;
  OnGuidedStep();
  const Ref<Button> target = Root::Instance()->TutorialUI->TargetButton();
  co_await Tap(target ? OnScreen(*target) : Middle());
}

Routine AutoPlayer::WorkInWindow() {
  std::vector<Ref<Button>> buttons;
  CollectButtons(*Root::Instance()->HUD->object, buttons);
  // What lies in front comes first; so do the larger batches.
  std::ranges::reverse(buttons);
  const auto isNew = [this](const Button& button, int most) { return presses[button.object->Path()] < most; };
  const std::function<bool(const Button&)> wishes[] = {
      [&](const Button& button) { return IsAmong(button, NextSteps) && isNew(button, 2); },
      [&](const Button& button) {
        return !IsTab(button) && !IsAmong(button, Avoided) && HasDot(*button.object) && isNew(button, MostPresses);
      },
      [&](const Button& button) { return IsTab(button) && HasDot(*button.object) && isNew(button, 1); },
      [](const Button& button) { return IsAmong(button, Exits); }};
  for (const auto& wish : wishes)
    for (const Ref<Button>& button : buttons)
      if (wish(*button) && CanTouch(*button)) {
        ++presses[button->object->Path()];
        co_return co_await Tap(OnScreen(*button));
      }
  // Some windows only wait for a touch.
  co_await Tap(Middle());
}

Routine AutoPlayer::ChooseErrand() {
  const Root& root = *Root::Instance();
  const HUD& hud = *root.HUD;
  presses.clear();
  co_await RealSeconds{1};
  const Ref<StageManager> stage = StageManager::Instance();
  if (root.IsOnTutorial || root.IsLoadingStage || !stage) co_return;
  if (CanTouch(*hud.DragonSkillButton)) co_await Tap(OnScreen(*hud.DragonSkillButton));
  if (!stage || !stage->IsNormalStage()) co_return;

  if (const Button& quest = *hud.Quest->Button; HasDot(*quest.object) && CanTouch(quest))
    co_return co_await Tap(OnScreen(quest));
  for (const auto errand : Errands) {
    const Button& button = *(hud.*errand);
    const auto visit = visits.find(button.object->Name);
    if (visit != visits.end() && Time::RealNow() < visit->second + SecondsBetweenVisits) continue;
    // Nobody leaves for another battle in the middle of a boss fight.
    if ((errand == &HUD::DungeonButton || errand == &HUD::PVPButton) && (stage->IsBossStage || stage->IsBossSoulAnim))
      continue;
    if (!HasDot(*button.object) || !CanTouch(button)) continue;
    visits[button.object->Name] = Time::RealNow();
    co_return co_await Tap(OnScreen(button));
  }
  const Button& challenge = *hud.StageUI->ChallengeStageBtn->Get<Button>();
  if (!CanTouch(challenge) || root.GetAllCombatPower() <= powerAtLastChallenge) co_return;
  ++Challenges;
  powerAtLastChallenge = root.GetAllCombatPower();
  co_await Tap(OnScreen(challenge));
}

}  // namespace kestrune
