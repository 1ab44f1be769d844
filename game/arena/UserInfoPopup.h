#pragma once

#include <string>
#include <vector>

#include "game/net/requests/GuildMemberData.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

// Another player's profile, read from what that player has saved. Each opening makes a new window.
class UserInfoPopup : public ContentWindow {
  CONTENT(UserInfoPopup);

 public:
  // Hidden while the answer is awaited.
  FIELD(Ref<Object>, InfoPanel);
  // Shown for a deleted player, and for an opponent whom no player stands behind.
  FIELD(Ref<Object>, Unknown);
  FIELD(Ref<class CustomizeCharacter>, Character);
  FIELD(Ref<class Image>, HeroClassIcon);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, Power);
  FIELD(Ref<class Label>, PlayerLevel);
  FIELD(Ref<class Label>, PromotionClass);
  FIELD(Ref<class Image>, PromotionIcon);
  FIELD(Ref<class Skeleton>, MembershipMedal);
  FIELD(Ref<class Button>, ShowStatPopupButton);
  FIELD(Ref<class Button>, UserBlockButton);
  FIELD(std::vector<Ref<class HeroEquipmentSlot>>, HeroEquipmentSlot);
  FIELD(std::vector<Ref<class PackRewardItem>>, Skills);
  FIELD(std::vector<Ref<class PackRewardItem>>, Runes);
  FIELD(std::vector<Ref<class PackRewardItem>>, Relics);
  // Three coworkers, then the dragon.
  FIELD(std::vector<Ref<class Skeleton>>, petAni);
  FIELD(std::vector<Ref<class Label>>, petLevelText);
  GuildMemberData userData;

  // The type is a ProfileDeck.
  void Initialize(Ref<ContentUI> content, std::string accountID, int type);

 private:
  void BindButtons() override;
  void Close() override;
  void Read(const Profile& profile, ProfileDeck deck);
  // Shows an empty profile.
  void Refresh();
  void UpdateUserInfo();
  void ShowEquipment();
  void ShowCards();
  void ShowCompanions();
  void CheckBlockButton();
  void AskToBlock();
};

}  // namespace kestrune
