#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct RewardTrack;

// The page of one pass or fund: what it costs, what it brings, and its steps.
class TrackPage : public Component {
  CONTENT(TrackPage);

 public:
  // The asset that names the track, and the product that sells it.
  FIELD(int, Asset);
  FIELD(int, PassID);
  FIELD(Ref<class TrackView>, PassScrollView);
  FIELD(Ref<class Button>, PassBuyBtn);
  FIELD(Ref<class Label>, PassBuyText);
  FIELD(Ref<Object>, Passbought);
  FIELD(Ref<class Label>, VIPReward1);
  FIELD(Ref<class Label>, VIPReward2);
  // Shown by funds only.
  FIELD(Ref<class Label>, FundLv);
  FIELD(Ref<class Label>, FundExp);
  FIELD(Ref<class Image>, FundGauge);
  FIELD(bool, ScrollsAfterClaim, true);

  const RewardTrack& Track() const;
  void Initialize();
  void SetVIPReward();
  void InitFundExp();
  // The row of the last free claim.
  int GetScrollIdx() const;
  void GetAllItem();

  void OnCreate() override;

 private:
  void Buy();
};

}  // namespace kestrune
