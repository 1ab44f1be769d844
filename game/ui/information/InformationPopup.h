#pragma once

#include <array>

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class InformationCard;

// Tells what a thing is, on one of five cards. The main screen shows it; for a thing that does not exist it closes
// again at once.
class InformationPopup : public Component, public IBackButtonPopup {
  CONTENT(InformationPopup);

 public:
  FIELD(Ref<class AssetInformation>, AssetInfo);
  FIELD(Ref<class DragonInformation>, DragonInfo);
  FIELD(Ref<class SwordInformation>, SwordInfo);
  FIELD(Ref<class CoworkerInformation>, CoworkerInfo);
  FIELD(Ref<class SkillInformation>, SkillInfo);

  // The type is an AssetInformation::Kind.
  void InitializeWithAsset(int type, int id);
  void InitializeWithCoworker(int coworkerIdx);
  void InitializeWithSkill(int skillIdx);
  void InitializeWithDragon(int specialDragonIdx);
  void InitializeWithSword(int dragonSword);
  void DeactivateAll();
  void OnBackButtonPressed() override;

 private:
  std::array<InformationCard*, 5> Cards() const;
  template <class Card, class... What>
  void ShowCard(Card& card, What... what);
};

}  // namespace kestrune
