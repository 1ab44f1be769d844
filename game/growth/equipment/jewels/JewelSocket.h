#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class SlotGrowth;

// One of the four sockets of a slot.
class JewelSocket : public Component {
  CONTENT(JewelSocket);

 public:
  // The part that shakes when a jewel falls in.
  FIELD(Ref<Object>, Body);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<class Label>, UnlockLevelText);
  // The first is shown when the jewel's stat is not the slot's, the second when it is.
  FIELD(Ref<Object>, PenaltyText);
  FIELD(Ref<Object>, AdvantageText);
  FIELD(Ref<class Image>, JewelIcon);
  FIELD(Ref<class Image>, IconBG);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Skeleton>, Effect);

  // The action runs when the socket is tapped while it is open.
  void Initialize(int index, const SlotGrowth& slot, std::function<void()> onClick);
  bool IsEmpty() const { return Empty->IsShown(); }
  bool IsLocked() const { return Locked->IsShown(); }
  void ActivateEquipEffect(std::function<void()> callback);

  void OnCreate() override;
  void OnHide() override;

 private:
  std::function<void()> onClickAction;
};

// The line that says what the jewel of one socket gives.
class EquippedJewelInfo : public Component {
  CONTENT(EquippedJewelInfo);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<class Image>, Jewel);
  FIELD(Ref<class Label>, Stat);

  void Initialize(int socket, const SlotGrowth& slot);
};

// The sockets of a slot with their lines, and the sentence about the stat that the slot favours.
class SocketPanel : public Component {
  CONTENT(SocketPanel);

 public:
  FIELD(std::vector<Ref<JewelSocket>>, JewelSockets);
  FIELD(std::vector<Ref<class EquippedJewelInfo>>, EquippedJewelInfo);
  FIELD(Ref<class Label>, JewelBonusStat);

  void Show(const SlotGrowth& slot, std::function<void(int socket)> onClick);
};

}  // namespace kestrune
