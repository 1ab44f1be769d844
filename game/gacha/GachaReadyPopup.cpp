#include "game/gacha/GachaReadyPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/gacha/SummonOrder.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(GachaReadyPopup);

namespace {

constexpr int FirstTitleText = 100058;
constexpr std::array TicketIcons = {"icon_coworker_ticket", "icon_skill_ticket", "icon_artifact_ticket",
                                    "icon_rune_ticket"};
constexpr std::array TicketFields = {&UserData::CoworkerTicket, &UserData::SkillTicket, &UserData::RelicTicket,
                                     &UserData::RuneTicket};

}  // namespace

void GachaReadyPopup::Initialize(int idx) {
  const Root& root = *Root::Instance();
  for (int page = 0; page < Pages; ++page) Contents.at(page)->SetShown(page == idx);
  Animations.at(idx)->Set("on");
  Animations.at(idx)->Queue("idle", true);
  SetTitle(idx);
  ChangeDia(root.UserData->Dia);
  ChangeCoworkerTicket(root.UserData->CoworkerTicket);
  ChangeSkillTicket(root.UserData->SkillTicket);
  ChangeRelicTicket(root.UserData->RelicTicket);
  if (root.IsOnTutorial) return;
  for (const Ref<Button>& button : FirstBtn) button->Interactable = true;
}

void GachaReadyPopup::SetTitle(int idx) {
  TitleText->SetText(LocalizedText(FirstTitleText + idx));
}

void GachaReadyPopup::ChangeDia(std::int64_t dia) {
  for (const Ref<Label>& counter : Dia) counter->SetText(NumberText(dia));
  for (int page = 0; page < Pages; ++page) UpdateButtons(page, (*Root::Instance()->UserData).*TicketFields[page]);
}

void GachaReadyPopup::ChangeTicket(int page, int ticket) {
  Ticket.at(page)->SetText(NumberText(ticket));
  UpdateButtons(page, ticket);
}

void GachaReadyPopup::UpdateButtons(int page, int ticket) {
  constexpr std::string_view red = "ui_gacha_btn_red", gray = "ui_gacha_btn_gray";
  SummonPrice(ticket, Price1, RubyPerTicket)
      .Show(*FirstBtn.at(page), *FirstIcon.at(page), *FirstPrice.at(page), TicketIcons[page], red, gray);
  SummonPrice(ticket, Price2, RubyPerTicket)
      .Show(*SecondBtn.at(page), *SecondIcon.at(page), *SecondPrice.at(page), TicketIcons[page], red, gray);
}

}  // namespace kestrune
