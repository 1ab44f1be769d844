#pragma once

#include <string_view>
#include <vector>

#include "engine/ui/ListView.h"

namespace kestrune {

struct RewardTrackData;

// One reward of a step.
class PassRewardItem : public Component {
  CONTENT(PassRewardItem);

 public:
  FIELD(Ref<class Image>, Image);
  FIELD(Ref<class Label>, Count);
  FIELD(Ref<Object>, Rewarded);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Dot);

  void Init(std::string_view icon, int count);
};

// One step of a pass or fund. A press on a step that has something to give claims all steps.
class TrackItem : public ListViewItem {
  CONTENT(TrackItem);

 public:
  FIELD(Ref<class Label>, PassLevel);
  FIELD(std::vector<Ref<PassRewardItem>>, FreeItems);
  FIELD(std::vector<Ref<PassRewardItem>>, PremiumItems);
  FIELD(Ref<class Button>, GetBtn);
  FIELD(Ref<Object>, GetDot);
  FIELD(Ref<Object>, PassLocked);

  void Initialize(Ref<class TrackPage> owner, const RewardTrackData& row);

  void OnCreate() override;

 private:
  Ref<class TrackPage> page;
  int step = 0;
};

class TrackView : public ListView {
  CONTENT(TrackView);

 public:
  void InitItemView(Ref<class TrackPage> owner, std::vector<const RewardTrackData*> rows);
  void UpdateElement(ListViewItem& item) override;

 private:
  Ref<class TrackPage> page;
  std::vector<const RewardTrackData*> passDatas;
};

}  // namespace kestrune
