#pragma once

#include <functional>
#include <vector>

#include "game/growth/cards/CardCollection.h"
#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class Template;

// What the tabs of skills, coworkers and relics share: the list of all cards, the slots of the stage deck, and the
// buttons that equip and upgrade all.
class CardTab : public HeroFrame {
  CONTENT(CardTab);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Label>, BonusHeroStat);
  FIELD(Ref<class Label>, GachaLevel);
  FIELD(std::vector<Ref<class CardSlot>>, Slots);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Template>, ItemPrefab);
  FIELD(Ref<class CardInfo>, Info);
  FIELD(Ref<class Button>, EquipAllBtn);
  FIELD(Ref<class Button>, UpgradeAllBtn);
  FIELD(Ref<class Button>, ShopBtn);
  FIELD(Ref<Object>, UpgradeAllNotice);
  FIELD(Ref<Object>, EquipAllNotice);

  // In list order.
  std::vector<Ref<class CardItem>> ScrollItems;

  virtual CardCollection Cards() const = 0;
  // Shows the cards, the slots, the bonus, the summon level and the buttons' dots as they are now.
  void Refresh();
  // The dot of this tab in its window.
  virtual void CheckTabNotice() = 0;

  // Puts an owned card into the first free slot; the callback hears whether there was one. A card that is equipped
  // already stays where it is, without a callback.
  void Equip(int id, const std::function<void(bool)>& onEquip = {});
  void Unequip(int id);
  // Raises the card by as many levels as its experience pays for.
  void Upgrade(int id);
  void ShowInfo(int id);

  void OnCreate() override;
  void OnHide() override;

 protected:
  struct Traits {
    int TitleText;
    float TitleSeconds;
    // Equipping shows the combat power banner.
    bool AnnouncesEquip = false;
    // A card that is not owned has a popup too.
    bool ShowsMissingCards = true;
  };
  virtual Traits GetTraits() const = 0;
  virtual float BonusPercent() const = 0;
  // Tells the running battle and the main screen of a slot's new card; either id may be -1.
  virtual void OnSlotChanged(int /*slot*/, int /*formerId*/, int /*id*/) {}
  virtual void OnStatsChanged() {}
  virtual void GoToSummon() = 0;

  void Open();

 private:
  void BuildList();
  void RefreshCards();
  // -1 when there is none.
  int GetEmptySlot() const;
  void SetSlot(int slot, int id);
  void AfterEquipChange(const class StatChange& change);
  void EquipAll();
  void UpgradeAll();

  std::vector<CardRow> rows;
};

}  // namespace kestrune
