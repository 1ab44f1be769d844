#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct SummonCategory;

// What the summon menu and the result window share: the balances, the three batch buttons and the two toggles.
class SummonWindow : public ContentWindow {
  CONTENT(SummonWindow);

 public:
  // Each batch costs so many tickets and brings as many cards.
  static constexpr int Price1 = 1, Price2 = 10, Price3 = 30;
  static constexpr std::array BatchPrices = {Price1, Price2, Price3};
  static constexpr int RubyPerTicket = 80;

  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Label>, SkillTicket);
  FIELD(Ref<class Label>, CoworkerTicket);
  FIELD(Ref<class Label>, RelicTicket);
  // By category.
  FIELD(std::vector<Ref<Object>>, TicketObj);
  FIELD(std::vector<Ref<Object>>, Category);
  // By batch.
  FIELD(std::vector<Ref<class Button>>, SummonButtons);
  FIELD(std::vector<Ref<class Label>>, Prices);
  FIELD(std::vector<Ref<class Image>>, AssetIcons);
  FIELD(std::vector<Ref<Object>>, Dot);
  FIELD(Ref<class Toggle>, SkipAnimToggle);
  FIELD(Ref<class Toggle>, BuyCompletelyToggle);

  void UpdateButton();
  // Pays for one batch and starts it.
  void TryGacha(int category, int ticketValue, int price, int buttonIdx, int itemCnt, bool isSkipAnim);
  // Shows the saved skip choice of the category.
  void LoadSkipChoice();
  // Blocks the batch buttons that would take rubies without a question until the player has had time to read their
  // prices. This holds for the results and for the menu behind them, in every category.
  static void LetPricesBeRead();

 protected:
  const SummonCategory& Shown() const;
  // Shows the category's page and ticket counter, and hides those of the others.
  void UpdateCategory(int category);
  void ChangeDia(std::int64_t dia);
  virtual void ChangeTicket(int category, int ticket);
  void BindButtons() override;

  int categoryIdx = 0;
  bool isSkipAnim = false;

 private:
  void UpdateButtonUI(int idx, int ticketValue, int price);
};

}  // namespace kestrune
