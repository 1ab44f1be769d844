#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The daily gifts to the guild: the first is free, the others cost rubies once the server has accepted them.
class GuildDonationPopup : public ContentWindow {
  CONTENT(GuildDonationPopup);

 public:
  // Decides the button's colour and the building's dot, by a fixed price. The donation itself costs the remote price.
  static bool LooksAffordable();

  FIELD(Ref<class GuildHeader>, Header);
  FIELD(Ref<class Button>, FreeDonationBtn);
  FIELD(Ref<class Button>, DonationBtn);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, DonateCount);

  void Initialize(Ref<ContentUI> content);

 private:
  void BindButtons() override;
  void Close() override;
  void Refresh();
  void AskToDonate();
  // Costs nothing as long as the day's free gift has not been made.
  static int CurrentPrice();
  void RequestUpdateGuildExp();
};

}  // namespace kestrune
