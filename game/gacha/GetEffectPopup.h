#pragma once

#include "game/data/HeroClass.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// Presents a new class, sword or dragon. It cannot be closed at once.
class GetEffectPopup : public ContentWindow {
  CONTENT(GetEffectPopup);

 public:
  FIELD(Ref<Object>, DragonSword);
  FIELD(Ref<Object>, Dragon);
  FIELD(Ref<Object>, ClassUp);
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Skeleton>, DragonAttackAnim);
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Label>, ClassUpText);
  FIELD(Ref<class Label>, DragonSwordText);
  FIELD(Ref<class Label>, DragonText);
  FIELD(Ref<Object>, NoticeClose);

  // Run once, when the player has closed the window.
  Action CloseAction;

  // False when there is no such thing to present.
  bool InitializeWithClassUp();
  bool InitializeWithDragonSword(int swordIdx);
  bool InitializeWithDragon(int dragonIdx);

  void Close() override;
  void OnBackButtonPressed() override;

 private:
  void ChangeHeroClassCostume(HeroClass heroClass);
  void LoadAttachment(int swordKey);
  void Present(Ref<Object> variant, int titleText);
  Routine DelayClose();
};

}  // namespace kestrune
