#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class CardCollection;
class Sprite;

// Presents one card of a summon over the whole screen, with the experience that this copy brought.
class GachaNewItem : public Component, public IBackButtonPopup {
  CONTENT(GachaNewItem);

 public:
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<Object>, CloseNotice);
  FIELD(Ref<Object>, Anim);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<Object>, Item);
  FIELD(Ref<Object>, Coworker);
  FIELD(Ref<class Skeleton>, CoworkerAnim);
  FIELD(Ref<class Image>, PrevGauge);
  FIELD(Ref<class Image>, ResultGauge);
  FIELD(Ref<class Label>, Grade);
  FIELD(Ref<class Label>, Exp);
  FIELD(Ref<class Skeleton>, GaugeFx);
  // The light behind the card and the grade's name take the grade's colour.
  FIELD(Ref<class Skeleton>, Rays);
  FIELD(std::vector<Color>, GradeColors);

  // Either of the two shows the panel.
  void Activate(std::string_view title, std::string_view frame, Ref<Sprite> icon);
  void ActivateCoworker(std::string_view title, int characterKey);
  // For a card that has been granted.
  void ActivateExpFx(const CardCollection& cards, int id);
  void ActivateAnim();
  void ActivateButton();
  void DeactivateAnim();

  void OnBackButtonPressed() override;
  void OnCreate() override;
  void OnHide() override;

 private:
  void Present(std::string_view title, bool isCoworker);
  void OnGaugeFilled();

  Tween entrance;
};

}  // namespace kestrune
