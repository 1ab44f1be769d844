#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/net/requests/RankList.h"

namespace kestrune {

// The card of one of the three best players of a list. A tap opens the profile.
class TopRank : public Component {
  CONTENT(TopRank);

 public:
  FIELD(Ref<class CustomizeCharacter>, Character);
  FIELD(Ref<class Image>, HeroClassIcon);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, Score);
  FIELD(Ref<class Skeleton>, Dragon);
  FIELD(Ref<class Button>, ShowPlayerInfoButton);
  FIELD(Ref<Object>, PlayerInfoIcon);
  OPTIONAL_FIELD(Ref<class Skeleton>, MembershipMedal);
  FIELD(Ref<Object>, Loading);

  // Draws the player a moment later, so that the profile can arrive; without one it clears the card. The card must be
  // shown.
  template <class Row>
  void Initialize(const Held<Row>& playerData) {
    Refresh();
    if (playerData) load = StartRoutine(LoadInfoDelay([playerData]() -> const PlayerRankData& { return *playerData; }));
  }
  // Clears the card, and ends a pending load.
  void Refresh();

 private:
  Routine LoadInfoDelay(std::function<const PlayerRankData&()> record);

  RoutineHandle load;
};

// Card i shows row i, or nobody.
template <class Row>
void ShowTopRanks(const std::vector<Ref<TopRank>>& cards, const RankRows<Row>& rows) {
  for (std::size_t i = 0; i < cards.size(); ++i) cards[i]->Initialize(i < rows.size() ? rows[i] : Held<Row>());
}

}  // namespace kestrune
