#include "game/gacha/SummonOrder.h"

#include "engine/base/Log.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonCategory.h"
#include "game/rules/PayRubies.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

SummonPrice::SummonPrice(int ticketValue, int price, int rubyPerTicket)
    : Tickets(std::clamp(ticketValue, 0, price)), Rubies((price - Tickets) * rubyPerTicket) {}

bool SummonPrice::HasRubies() const {
  return Root::Instance()->UserData->Dia >= Rubies;
}

void SummonPrice::Show(Button& button, Image& icon, Label& text, std::string_view ticketIcon, std::string_view sprite,
                       std::string_view graySprite) const {
  button.Image()->Sprite = Sprite::Find(HasRubies() ? sprite : graySprite);
  icon.Sprite = Sprite::Find(Rubies > 0 ? "icon_ruby" : ticketIcon);
  text.SetText(NumberText(Rubies > 0 ? Rubies : Tickets));
}

void SummonOrder::Place(Action onSummoned) const {
  Action summon = [order = *this, onSummoned]() mutable {
    if (order.Summon()) onSummoned.Run();
  };
  if (Price.Rubies == 0 || !Root::Instance()->UserData->ShowGachaNotice) return summon.Run();
  ContentUI& ui = ContentUI::Instance();
  ui.GachaNoticePopup->SetCurrency(Price.Rubies, Price.Tickets, SummonCategory::At(Category).TicketIcon);
  ui.ActivateGachaNotice(std::move(summon));
}

bool SummonOrder::Summon() const {
  Root& root = *Root::Instance();
  const SummonCategory& category = SummonCategory::At(Category);
  // The balances may have changed while the confirmation was open.
  if (!Price.HasRubies()) {
    ShowItemInfo(Item::Dia);
    return false;
  }
  if (category.Tickets() < Price.Tickets) {
    Toast(Texts::NotEnough);
    return false;
  }
  const int level = category.Advanced(category.Progress(), ItemCount).Level;
  if (!category.Candidates(level).CanDraw()) {
    Log::Error("Summon category {} has no card to draw at level {}", Category, level);
    Toast(Texts::NotOpenYet);
    return false;
  }

  const auto contents = Contents(int(category.FirstContents) + ButtonIdx);
  if (Price.Rubies > 0 && !PayRubies(Price.Rubies, contents)) return false;
  (root.*category.AddTickets)(-Price.Tickets, contents, "", true);

  ContentUI& ui = ContentUI::Instance();
  ui.ActivateGacha(Category);
  ui.GachaPopup->TrackGacha(Price.Rubies, Price.Tickets, FormatText("{0}{1}", category.AnalyticsPrefix, ButtonIdx + 1));
  ui.GachaPopup->ActivateGacha(ItemCount, IsSkipAnim);
  // The last tickets may be gone while the player goes on tapping: the next batch would cost rubies.
  if (Price.Rubies == 0) SummonWindow::LetPricesBeRead();
  return true;
}

}  // namespace kestrune
