#include "game/ui/information/InformationPopup.h"

#include "engine/ui/Button.h"
#include "game/ui/information/AssetInformation.h"
#include "game/ui/information/CoworkerInformation.h"
#include "game/ui/information/DragonInformation.h"
#include "game/ui/information/SkillInformation.h"
#include "game/ui/information/SwordInformation.h"

namespace kestrune {

REGISTER(InformationPopup);

std::array<InformationCard*, 5> InformationPopup::Cards() const {
  return {&*SkillInfo, &*CoworkerInfo, &*AssetInfo, &*DragonInfo, &*SwordInfo};
}

template <class Card, class... What>
void InformationPopup::ShowCard(Card& card, What... what) {
  DeactivateAll();
  card.object->Show();
  if (!card.Initialize(what...)) card.CloseBtn->Press();
}

void InformationPopup::InitializeWithAsset(int type, int id) {
  ShowCard(*AssetInfo, type, id);
}
void InformationPopup::InitializeWithCoworker(int coworkerIdx) {
  ShowCard(*CoworkerInfo, coworkerIdx);
}
void InformationPopup::InitializeWithSkill(int skillIdx) {
  ShowCard(*SkillInfo, skillIdx);
}
void InformationPopup::InitializeWithDragon(int specialDragonIdx) {
  ShowCard(*DragonInfo, specialDragonIdx);
}
void InformationPopup::InitializeWithSword(int dragonSword) {
  ShowCard(*SwordInfo, dragonSword);
}

void InformationPopup::DeactivateAll() {
  for (const InformationCard* card : Cards()) card->object->Hide();
}

void InformationPopup::OnBackButtonPressed() {
  for (const InformationCard* card : Cards())
    if (card->object->IsShown()) return card->CloseBtn->Press();
}

}  // namespace kestrune
