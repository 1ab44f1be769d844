#pragma once

#include "game/gacha/SummonWindow.h"

namespace kestrune {

// The menu from which skills, coworkers and relics are summoned.
class SummonPopup : public SummonWindow {
  CONTENT(SummonPopup);

 public:
  // By category: 0 skills, 1 coworkers, 2 relics.
  FIELD(std::vector<Ref<Object>>, CategoryLocked);
  FIELD(std::vector<Ref<class Skeleton>>, SkeletonGraphics);
  FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(std::vector<Ref<Object>>, CategoryDot);
  FIELD(Ref<class Button>, CloseButton);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(Ref<class Label>, Exp);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Button>, GachaInfo);
  FIELD(Ref<class GachaInfoPopup>, GachaInfoPopup);
  FIELD(Ref<class Button>, PackageShopBtn);

  void Initialize(Ref<ContentUI> content);
  // The summon level and experience of the chosen category.
  void SetExp();
  void ActivateGachaInfo(int idx);
  void DeactivateGachaInfo();

 private:
  void BindButtons() override;
  void ChangeTicket(int category, int ticket) override;
  void Close() override;
  void CheckCategoryLocked();
  void ChooseCategory(int category);
  void ShowCategoryAnim();
  void OpenPackageShop();
};

}  // namespace kestrune
