#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/Item.h"
#include "game/rules/ItemData.h"
#include "game/ui/IBackButtonPopup.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// A reward on its way from the window to the button behind which its kind lives.
struct UIDropItemData {
  Vec3 Pos;
  // Only for rewards of none of the other kinds.
  Item ItemType{};
  bool IsCustom = false, IsDragon = false, IsSkill = false, IsCoworker = false;
  std::string CustomIcon, SkillIcon, CoworkerIcon;
  Ref<class Sprite> DragonSprite;
};

// Shows whatever the player receives, one thing after the other. Show its object first.
class RewardWindow : public Component, public IBackButtonPopup {
  CONTENT(RewardWindow);

 public:
  std::vector<Ref<class RewardItem>> Items;
  FIELD(Ref<class Template>, UIDropPrefab);
  FIELD(Ref<class Template>, RewardItemPrefab);
  FIELD(Ref<Object>, BG);
  FIELD(Ref<class Button>, CloseBtn);
  FIELD(Ref<class ScrollView>, RewardScroll);
  FIELD(Ref<class ContentFit>, Fitter);
  FIELD(Ref<class Skeleton>, Chest);
  // Runs at the next closing. May be set before or after the list is given.
  Action OnCloseEvent;

  // A list that comes while another is still being revealed is added to it. Without rewards the window does not open,
  // and what waits for its closing runs.
  void InitializeItemList(const std::vector<ItemData>& itemData, bool waitForAnimDone = false);
  // Runs after OnCloseEvent, whatever that is set to by then.
  void RunAfterClose(Action action) { afterClose.push_back(std::move(action)); }
  void BindUIEventListener() { binder.BindUIEventListener(); }
  void OnBackButtonPressed() override;
  void OnShow() override;

 private:
  void ClearItems();
  void AddItems(const std::vector<ItemData>& itemData);
  Routine Reveal();
  void ShowItem(RewardItem& item, const ItemData& reward);
  void Close();
  void NoteFlights();
  void Fly(const UIDropItemData& drop, bool isLast);
  void RunCloseActions();

  // One for each of the items, of which the first `revealed` are shown.
  std::vector<ItemData> rewards;
  std::size_t revealed = 0;
  std::vector<UIDropItemData> uIDropItemDataList;
  std::vector<Action> afterClose;
  RoutineHandle reveal;
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
  bool isOpen = false, animDone = false, waitForAnimDone = false;
};

}  // namespace kestrune
