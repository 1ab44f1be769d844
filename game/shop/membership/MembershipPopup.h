#pragma once

#include <vector>

#include "game/ui/ClockWindow.h"

namespace kestrune {

// The memberships, their daily rubies, and the stars that lead to the VIP's costume.
class MembershipPopup : public ClockWindow {
  CONTENT(MembershipPopup);

 public:
  // The costumes that this figure wears are the VIP reward.
  FIELD(Ref<class CustomizeCharacter>, VipRewardAnim);
  FIELD(Ref<class MembershipInfoPopup>, MembershipInfoPopup);
  FIELD(std::vector<Ref<Object>>, Stars);
  FIELD(std::vector<Ref<class MembershipItem>>, MembershipItems);
  FIELD(Ref<class Button>, GetAllRewardBtn);
  FIELD(Ref<Object>, GetAllRewardDot);
  FIELD(Ref<class Button>, GetVIPRewardBtn);
  FIELD(Ref<Object>, VIPRewardGet);
  FIELD(Ref<Object>, VIPRewardDot);

  void Initialize(Ref<ContentUI> content);
  void CheckMembershipStatus();
  void CheckMemberShipRewardDot();
  void ActivateMembershipInfo(int index, const struct IAPData& product);
  void GetAllReward();

 private:
  void CheckVIPRewardGet();
  void GetVIPReward();
  void BindButtons() override;
  void OnSecond() override { CheckMembershipStatus(); }
  void Close() override;
};

}  // namespace kestrune
