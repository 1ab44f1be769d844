#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/tween/Tween.h"
#include "game/gacha/SummonWindow.h"

namespace kestrune {

class GachaItem;
class Template;
struct CardRow;
struct SummonProgress;

// Draws the cards of a paid batch and reveals them. Everything is granted and marked for the save before the first
// card is seen, so the reveal may be cut short at any moment.
class GachaPopup : public SummonWindow {
  CONTENT(GachaPopup);

 public:
  FIELD(Ref<Object>, ItemContainer);
  FIELD(Ref<Template>, GachaItemPrefab);
  FIELD(Ref<class Label>, GachaLevel);
  FIELD(Ref<class Label>, GachaLevelExp);
  FIELD(Ref<class Image>, LevelGauge);
  FIELD(Ref<class Skeleton>, LevelUpFx);
  FIELD(Ref<class GachaNewItem>, GachaNewItem);
  // Stops the repeat summon.
  FIELD(Ref<class Button>, DisableBuyCompleteBtn);

  // While one of these is set, the next batch of its category is a fixed one, and a guide follows it.
  bool IsTutorialSkillTicket = false, IsTutorialCoworkerTicket = false, IsTutorialRelicTicket = false;

  void Initialize(Ref<ContentUI> content, int gacha);
  // Switches the repeat summon on or off, here and in the menu.
  void IsBuyCompletely(bool on);

  // --- A batch of the category that the window was opened on. SummonOrder pays for it.
  // Starts the analytics record of the batch.
  void TrackGacha(int dia, int ticket, std::string id);
  void ActivateGacha(int itemCount, bool directAnim);

  // The cells of the last batch, in the order of the draw.
  const std::vector<Ref<GachaItem>>& ItemList() const { return itemList; }
  const Json& EventProperties() const { return eventProperties; }

  void OnHide() override;

 private:
  void BindButtons() override;
  void Close() override;
  void ClearItemList();
  bool& IsTutorialTicket();

  // --- The draw.
  void AddItems(int count, bool directAnim);
  void AddTutorialCards();
  void AddDrawnCards(int count);
  void AddCard(const CardRow& row, bool isNew);
  void SendAnalytics();

  // --- The reveal.
  void AnimateItemList(int prevLevel, int prevExp, bool directAnim);
  Routine RevealRoutine(SummonProgress progress, bool directAnim);
  Routine RevealAtOnce(SummonProgress progress);
  Routine RevealOneByOne(SummonProgress progress);
  Routine WaitForPanel();
  void Present(const GachaItem& cell);
  void ShowLevel(SummonProgress progress);
  // Adds the experience of one card to `progress`.
  void TakeExpStep(SummonProgress& progress);
  void ShowExpStep(SummonProgress progress);
  void ActivateLevelUpFx();
  Routine RepeatRoutine();
  void ApplyBuyCompletely(int price, int ticketValue, Button& button);

  std::vector<Ref<GachaItem>> itemList;
  bool isBuyCompletely = false;
  Json eventProperties;
  RoutineHandle animRoutine;
  Tween expPunch;
};

}  // namespace kestrune
