#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Shows the prices of batches of 15 and 30, one category at a time: coworkers, skills, relics, runes. Its buttons do
// nothing, and no screen opens it.
class GachaReadyPopup : public Component {
  CONTENT(GachaReadyPopup);

 public:
  static constexpr int Price1 = 15, Price2 = 30, RubyPerTicket = 80;

  // By page.
  FIELD(std::vector<Ref<Object>>, Contents);
  FIELD(std::vector<Ref<class Label>>, Dia);
  FIELD(std::vector<Ref<class Label>>, Ticket);
  FIELD(std::vector<Ref<class Skeleton>>, Animations);
  FIELD(std::vector<Ref<class Button>>, FirstBtn);
  FIELD(std::vector<Ref<class Image>>, FirstIcon);
  FIELD(std::vector<Ref<class Label>>, FirstPrice);
  FIELD(std::vector<Ref<class Button>>, SecondBtn);
  FIELD(std::vector<Ref<class Image>>, SecondIcon);
  FIELD(std::vector<Ref<class Label>>, SecondPrice);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Button>, CloseBtn);

  void Initialize(int idx);
  void SetTitle(int idx);
  void ChangeDia(std::int64_t dia);
  void ChangeCoworkerTicket(int ticket) { ChangeTicket(CoworkerPage, ticket); }
  void ChangeSkillTicket(int ticket) { ChangeTicket(SkillPage, ticket); }
  void ChangeRelicTicket(int ticket) { ChangeTicket(RelicPage, ticket); }

 private:
  enum Page { CoworkerPage, SkillPage, RelicPage, RunePage, Pages };

  void ChangeTicket(int page, int ticket);
  void UpdateButtons(int page, int ticket);
};

}  // namespace kestrune
