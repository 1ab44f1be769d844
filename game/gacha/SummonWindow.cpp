#include "game/gacha/SummonWindow.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonOrder.h"
#include "game/gacha/SummonPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(SummonWindow);

const SummonCategory& SummonWindow::Shown() const {
  return SummonCategory::At(categoryIdx);
}

void SummonWindow::BindButtons() {
  for (int i = 0; i < std::ssize(BatchPrices); ++i)
    SummonButtons.at(i)->OnClick.Add(this, [this, i] {
      TryGacha(categoryIdx, Shown().Tickets(), BatchPrices[i], i, BatchPrices[i], isSkipAnim);
      // The next batch costs rubies, and quick taps must not buy it.
      if (Shown().Tickets() < BatchPrices[i]) Touches::AwaitPause();
    });
  SkipAnimToggle->OnChange.Add(this, [this](bool on) {
    isSkipAnim = on;
    Shown().SkipSetting.Set(on);
  });

  // A hidden window catches up when it opens.
  Root& root = *Root::Instance();
  root.OnChangeDia.Add(this, [this](std::int64_t dia) {
    if (object->IsShown()) ChangeDia(dia);
  });
  for (int category = 0; category < SummonCategory::Count; ++category)
    (root.*SummonCategory::At(category).OnChangeTickets).Add(this, [this, category](int ticket) {
      if (object->IsShown()) ChangeTicket(category, ticket);
    });
}

void SummonWindow::UpdateCategory(int category) {
  categoryIdx = category;
  for (int i = 0; i < SummonCategory::Count; ++i) {
    Category.at(i)->SetShown(i == category);
    TicketObj.at(i)->SetShown(i == category);
    ChangeTicket(i, SummonCategory::At(i).Tickets());
  }
  LoadSkipChoice();
}

void SummonWindow::LoadSkipChoice() {
  isSkipAnim = Shown().SkipSetting.Get() == 1;
  SkipAnimToggle->SetOnSilently(isSkipAnim);
}

void SummonWindow::ChangeDia(std::int64_t dia) {
  Dia->SetText(NumberText(dia));
  UpdateButton();
}

void SummonWindow::ChangeTicket(int category, int ticket) {
  const std::array counters = {SkillTicket, CoworkerTicket, RelicTicket};
  counters.at(category)->SetText(NumberText(ticket));
  if (category == categoryIdx) UpdateButton();
}

void SummonWindow::UpdateButton() {
  for (int i = 0; i < std::ssize(BatchPrices); ++i) UpdateButtonUI(i, Shown().Tickets(), BatchPrices[i]);
}

void SummonWindow::UpdateButtonUI(int idx, int ticketValue, int price) {
  const SummonPrice cost(ticketValue, price, RubyPerTicket);
  cost.Show(*SummonButtons.at(idx), *AssetIcons.at(idx), *Prices.at(idx), Shown().TicketIcon,
            price == Price3 ? "ui_summon_btn_red" : "ui_summon_btn_yellow", "ui_summon_btn_gray");
  Dot.at(idx)->SetShown(cost.Rubies == 0);
}

void SummonWindow::LetPricesBeRead() {
  if (Root::Instance()->UserData->ShowGachaNotice) return;
  const ContentUI& ui = ContentUI::Instance();
  for (const Ref<SummonWindow>& window : {Ref<SummonWindow>(ui.GachaPopup), Ref<SummonWindow>(ui.SummonPopup)})
    for (int i = 0; i < std::ssize(BatchPrices); ++i)
      Touches::AwaitReading(window->SummonButtons.at(i)->object, [window, i] {
        const SummonPrice cost(window->Shown().Tickets(), BatchPrices[i], RubyPerTicket);
        return cost.Rubies > 0 && cost.HasRubies();
      });
}

void SummonWindow::TryGacha(int category, int ticketValue, int price, int buttonIdx, int itemCnt, bool isSkipAnim) {
  const SummonPrice cost(ticketValue, price, RubyPerTicket);
  if (!cost.HasRubies()) return ShowItemInfo(Item::Dia);
  SummonOrder{category, cost, buttonIdx, itemCnt, isSkipAnim}.Place([] {
    SummonPopup& menu = *ContentUI::Instance().SummonPopup;
    menu.SetExp();
    menu.UpdateButton();
  });
}

}  // namespace kestrune
