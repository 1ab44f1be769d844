#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Component.h"
#include "game/gacha/boxes/BoxKind.h"

namespace kestrune {

class BoxGachaItem;
class Template;

// The result window of a box: it opens the box, reveals what was in it, and offers the same box again.
class BoxGacha : public Component {
  CONTENT(BoxGacha);

 public:
  FIELD(Ref<Object>, Content);
  FIELD(Ref<Template>, GachaItemPrefab);
  FIELD(Ref<Object>, CloseText);
  FIELD(Ref<class Skeleton>, BoxAnim);
  FIELD(std::vector<Ref<class SkeletonData>>, BoxSkeletonDatas);
  // The two offers of the lower boxes, and those of the top box.
  FIELD(Ref<class Button>, OneButton1);
  FIELD(Ref<class Button>, OneButton2);
  FIELD(Ref<class Button>, TenButton1);
  FIELD(Ref<class Button>, TenButton2);
  FIELD(Ref<class Label>, OneButtonPrice1);
  FIELD(Ref<class Label>, OneButtonPrice2);
  FIELD(Ref<class Label>, TenButtonPrice);
  FIELD(Ref<class Label>, TenButtonDiaPrice);
  FIELD(Ref<class Label>, GachaName);
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Toggle>, SkipAnimToggle);
  FIELD(Ref<class Toggle>, BuyCompletelyToggle);
  FIELD(Ref<class Button>, DisableBuyCompleteBtn);
  FIELD(Ref<class Button>, ExitBtn);

  virtual const BoxKind& Kind() const = 0;
  // Pays for an offer and starts its analytics record. When it is refused the player learns what is missing.
  bool Pay(int box, BoxButton button, bool fromCell);
  void SetEventProperties(int box, int amount, std::string_view resource, int adCount);
  // Shows the window for an opening that starts in the shop's tab, with the repeat switched off.
  virtual void Init();
  // Opens a box that has been paid for. The repeat goes on with the same offer.
  void Activate(int box, BoxButton button);

  const std::vector<Ref<BoxGachaItem>>& ItemList() const { return itemList; }
  const Json& EventProperties() const { return eventProperties; }

  void OnCreate() override;

 protected:
  virtual void TrackPayment(int box, BoxButton button, bool fromCell);
  virtual void ShowPrices(int box) = 0;
  virtual void OnRefused() {}
  virtual void CheckStoreDot() = 0;
  // Leads from the shop to where the result is equipped.
  virtual void GuideAfterExit() = 0;

 private:
  Button& ButtonOf(BoxButton button) const;
  void AddReward(int box, int count);
  Routine AddRewardRoutine();
  void ClearItemList();
  void Exit();

  std::vector<Ref<BoxGachaItem>> itemList;
  int gachaIdx = 0;
  BoxButton lastButton = BoxButton::First;
  Json eventProperties;
  RoutineHandle reveal;
};

}  // namespace kestrune
