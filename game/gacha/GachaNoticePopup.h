#pragma once

#include <string_view>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Asks before a summon pays missing tickets with rubies.
class GachaNoticePopup : public ContentWindow {
  CONTENT(GachaNoticePopup);

 public:
  FIELD(Ref<class Image>, TicketIcon);
  FIELD(Ref<class Label>, Ticket);
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Button>, OKBtn);
  // On: the player is not asked again today.
  FIELD(Ref<class Toggle>, Toggle);

  void Initialize(Ref<ContentUI> content, Action okAction);
  void SetCurrency(int dia, int ticket, std::string_view icon);

 private:
  void BindButtons() override;
  void Close() override;
  void ShowChoice();

  Action OKAction;
};

}  // namespace kestrune
