#include "game/ui/RewardWindow.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ContentFit.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PersistentPool.h"
#include "game/battle/stage/UIDropFarmingItem.h"
#include "game/data/Grades.h"
#include "game/data/TransformationData.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardItem.h"
#include "game/ui/RewardScrollView.h"

namespace kestrune {

REGISTER(RewardWindow);
REGISTER(RewardScrollView);

namespace {

constexpr float OpeningSeconds = 0.25f, SecondsPerReward = 0.12f;
// So many fit into a list of fixed height. A longer list ends in the middle of a row, which tells that it goes on.
constexpr std::size_t MostWithoutScrolling = 10, Columns = 5;
constexpr float OneRow = 200, TwoRows = 340, HighestView = 590;

struct Destination {
  Item first, last;
  Ref<Button> HUD::* onMainScreen;
  Ref<Button> DungeonListPopup::* onDungeonList;
};

const Destination& DestinationOf(Item type) {
  static constexpr Destination homes[] = {
      {Item::DragonFruit, Item::DragonPie, &HUD::DragonButton, &DungeonListPopup::DragonBtn},
      {Item::DungeonTicket1, Item::DungeonTicket5, &HUD::DungeonButton, &DungeonListPopup::ShopBtn},
      {Item::Wood, Item::AnimalCoin, &HUD::TownButton, &DungeonListPopup::TownBtn},
      {Item::TrainingCoin, Item::TrainingCoin, &HUD::HeroButton, &DungeonListPopup::CharBtn},
      {Item::Box, Item::Box, &HUD::EquipmentBoxButton, &DungeonListPopup::BoxBtn},
  };
  static constexpr Destination shop{{}, {}, &HUD::ShopButton, &DungeonListPopup::ShopBtn};
  for (const Destination& home : homes)
    if (type >= home.first && type <= home.last) return home;
  return shop;
}

Ref<Sprite> DragonImage(int dragonIdx) {
  const TransformationDataContainer* dragon = Root::Instance()->TransformationData->GetData(dragonIdx);
  return dragon ? dragon->Image : nullptr;
}

Ref<DungeonListPopup> ShownDungeonList() {
  const Ref<DungeonListPopup> list = Root::Instance()->HUD->ContentUI->DungeonListPopup;
  return IsOpen(list) ? list : nullptr;
}

// The dungeon list covers the buttons of the main screen, so it shows its own for a moment.
Action BounceOnArrival(Ref<DungeonListPopup> list, Item type, bool isLast) {
  const Ref<Object> button = ((*list).*DestinationOf(type).onDungeonList)->object;
  Tween::KillOn(button);
  button->SetLocalScale(1);
  button->Show();
  return Action(list.Get(), [list, button, isLast] {
    Tween::KillOn(button);
    button->SetLocalScale(1);
    Tween::Scale(button, 1.1f, 0.1f).RealTime().OnDone(list.Get(), [list, isLast] {
      if (isLast) list->MinizieButtons();
    });
  });
}

}  // namespace

void RewardWindow::AddListeners() {
  CloseBtn->OnClick.Add(this, &RewardWindow::Close);
}

void RewardWindow::OnBackButtonPressed() {
  CloseBtn->Press();
}

// --- Opening

void RewardWindow::InitializeItemList(const std::vector<ItemData>& itemData, bool waitForAnimDone) {
  // Saves in this frame: a reward that the player has seen must not be lost.
  SaveManager::SaveSoon();
  if (itemData.empty()) {
    if (isOpen) return;
    object->Hide();
    RunCloseActions();
    // Once more later, for callers that set the action to follow only after this call.
    return CallLaterInRealTime(0, [this] {
      if (!isOpen) RunCloseActions();
    });
  }
  const bool joins = isOpen && !animDone;
  if (!joins) ClearItems();
  this->waitForAnimDone = waitForAnimDone || (joins && this->waitForAnimDone);
  animDone = false;
  BindUIEventListener();
  AddItems(itemData);
  if (reveal.IsDone()) reveal = StartRoutine(Reveal());
  // The window is on the popup stack only once, and on top.
  if (std::exchange(isOpen, true)) PopupManager::Instance()->RemovePopup(this);
  PopupManager::Instance()->PushPopup(this);
  SFXManager::Instance()->PlaySFX("GetReward", 1.5f, true);
}

// A reveal that was cut off by hiding goes on, or a window that waits for it could never be closed.
void RewardWindow::OnShow() {
  if (isOpen && !animDone) reveal = StartRoutine(Reveal());
}

void RewardWindow::ClearItems() {
  for (const Ref<RewardItem>& item : Items)
    if (item) PersistentPool::Instance()->Restore(item->object);
  Items.clear();
  rewards.clear();
  revealed = 0;
  RewardScroll->SetVerticalPosition(1);
}

void RewardWindow::AddItems(const std::vector<ItemData>& itemData) {
  // The pool hands out hidden objects, so items that still wait for their reveal must be shown while it is asked.
  for (const Ref<RewardItem>& item : Items) item->object->Show();
  Rect& content = *RewardScroll->Content;
  for (const ItemData& reward : itemData) {
    rewards.push_back(reward);
    Items.push_back(PersistentPool::Instance()->GetObject<RewardItem>(RewardItemPrefab, content.object));
    Items.back()->object->SetLocalScale(1);
  }
  for (std::size_t i = revealed; i < Items.size(); ++i) {
    Items[i]->object->Hide();
    Items[i]->DeactivateFx();
  }

  Fitter->SetFitsHeight(rewards.size() > MostWithoutScrolling);
  if (rewards.size() <= MostWithoutScrolling) content.SetHeight(rewards.size() <= Columns ? OneRow : TwoRows);
  Rect& panel = Rect::Of(*BG);
  const float around = panel.Height() - Rect::Of(*RewardScroll->object).Height();
  panel.SetHeight(around + std::min(content.Height(), HighestView));
}

Routine RewardWindow::Reveal() {
  Chest->Set("open");
  Chest->Queue("open_idle", true);
  BG->SetLocalScale(0.8f);
  Tween::Scale(BG, 1, OpeningSeconds).Ease(Ease::OutBack).RealTime();
  co_await RealSeconds{OpeningSeconds};
  while (revealed < rewards.size()) {
    const std::size_t next = revealed++;
    ShowItem(*Items[next], rewards[next]);
    co_await RealSeconds{SecondsPerReward};
  }
  animDone = true;
}

void RewardWindow::ShowItem(RewardItem& item, const ItemData& reward) {
  item.object->Show();
  Root::Instance()->HUD->AddItemInfo(item.object, reward.ID != 0 ? reward.ID : reward.Key);
  const std::string bg = reward.BGIcon.empty() ? GradeBox(0) : reward.BGIcon;
  if (reward.IsDragon) {
    item.InitWithSprite(DragonImage(reward.RewardDragonIdx), bg, "normal");
    item.ItemName->SetText(reward.Name);
  } else {
    const std::string count = FormatText(reward.Count > 1000 ? "{0:N0}" : "{0}", ToInt64(reward.Count));
    item.Init(reward.Name, reward.Icon, bg, count, "normal");
  }
}

// --- Closing

void RewardWindow::Close() {
  Root& root = *Root::Instance();
  if (!isOpen || (!animDone && (waitForAnimDone || root.IsOnTutorial))) return;
  NoteFlights();
  isOpen = false;
  PopupManager::Instance()->RemovePopup(this);
  object->Hide();
  if (const Ref<DungeonListPopup> list = ShownDungeonList()) list->ShowButtons();
  for (const UIDropItemData& drop : uIDropItemDataList) Fly(drop, &drop == &uIDropItemDataList.back());
  RunCloseActions();
  root.HUD->CheckNotiReward();
}

// Each reward flies off from where it is seen now, or from the edge behind which it was scrolled.
void RewardWindow::NoteFlights() {
  const Rectangle view = Rect::Of(*RewardScroll->object).WorldArea();
  uIDropItemDataList.clear();
  for (std::size_t i = 0; i < revealed; ++i) {
    const ItemData& reward = rewards[i];
    if (reward.IsDish) continue;
    UIDropItemData& drop = uIDropItemDataList.emplace_back();
    drop.Pos = Items[i]->ItemImage->object->WorldPosition();
    drop.Pos.y = std::clamp(drop.Pos.y, view.min.y, view.max.y);
    if (reward.IsCustom) {
      drop.IsCustom = true;
      drop.CustomIcon = reward.Icon;
    } else if (reward.IsDragon) {
      drop.IsDragon = true;
      drop.DragonSprite = DragonImage(reward.RewardDragonIdx);
    } else if (reward.IsSkill) {
      drop.IsSkill = true;
      drop.SkillIcon = reward.Icon;
    } else if (reward.IsCoworker) {
      drop.IsCoworker = true;
      drop.CoworkerIcon = reward.Icon;
    } else {
      drop.ItemType = Item(reward.ID);
    }
  }
}

void RewardWindow::Fly(const UIDropItemData& drop, bool isLast) {
  const HUD& hud = *Root::Instance()->HUD;
  const auto icon = PersistentPool::Instance()->GetObject<UIDropFarmingItem>(UIDropPrefab, hud.HUDObj.Get());
  icon->object->SetSiblingIndex(2);
  const Ref<DungeonListPopup> list = ShownDungeonList();
  Action bounce = list ? BounceOnArrival(list, drop.ItemType, isLast) : Action();
  icon->OnEarned = [icon, bounce = std::move(bounce)]() mutable {
    PersistentPool::Instance()->Restore(icon->object);
    bounce.Run();
  };
  icon->object->SetLocalScale(0.8f);
  icon->object->SetWorldPosition(drop.Pos);

  Ref<Button> target = hud.HeroButton;
  if (drop.IsCustom) {
    icon->SetIcon(Sprite::Find(drop.CustomIcon));
  } else if (drop.IsDragon) {
    icon->SetIcon(drop.DragonSprite);
    target = hud.DragonButton;
  } else if (drop.IsSkill || drop.IsCoworker) {
    icon->SetIcon(Sprite::Find(drop.IsSkill ? drop.SkillIcon : drop.CoworkerIcon));
  } else {
    icon->SetType(drop.ItemType);
    target = hud.*DestinationOf(drop.ItemType).onMainScreen;
  }
  icon->SetTarget(target->object);
}

void RewardWindow::RunCloseActions() {
  std::vector<Action> waiting = std::exchange(afterClose, {});
  OnCloseEvent.Run();
  for (Action& action : waiting) action.Run();
}

}  // namespace kestrune
