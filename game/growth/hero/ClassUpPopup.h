#pragma once

#include <string_view>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct HeroClassData;

// The change to the next class.
class ClassUpPopup : public ContentWindow {
  CONTENT(ClassUpPopup);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Button>, ClassTreeBtn);
  FIELD(Ref<class Button>, ClassChangeBtn);
  FIELD(std::vector<Ref<class ClassUpItem>>, ClassUpItems);
  FIELD_AS(ClassInfo, Ref<class ClassInfoPopup>, classInfo);
  // The hint to choose a class.
  FIELD(Ref<Object>, NoticeSelect);
  // The question before the change.
  FIELD(Ref<Object>, NoticePopup);
  FIELD(Ref<class Label>, ClassUpNotice);
  FIELD(Ref<class Button>, ClassChangeNoticeBtn);
  FIELD(Ref<class Button>, ClassChangeNoticeCloseBtn);
  FIELD(Ref<class Skeleton>, CharacterUpEffect);
  FIELD(Ref<class Skeleton>, CharacterUpOrbEffect);
  FIELD(Ref<class Skeleton>, DissappearEffect);
  FIELD(Ref<class ClassUpCostume>, PrevAnim);
  FIELD(Ref<class ClassUpCostume>, NextAnim);

  void Initialize();

  void OnBackButtonPressed() override;
  void OnHide() override { classUpAnim = false; }

 private:
  void BindButtons() override;
  void Close() override;
  void ActivateUI(bool shouldActivate);
  void SetClassUpItem();
  void CheckSelectCharacter();
  void Select(ClassUpItem& item);
  void AskToChange();
  void ChangeClass(const HeroClassData& next);
  void ActivateNextAnim(bool isNext);
  Routine ClassUpAnim();

  // The chosen class.
  const HeroClassData* upData = nullptr;
  Action okAction;
  bool classUpAnim = false;
};

}  // namespace kestrune
