#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tween.h"
#include "game/growth/hero/Dresser.h"
#include "game/growth/hero/costumes/ICustomizablePopup.h"

namespace kestrune {

// Where a new player chooses the hero's hair, face, clothes and name.
class FirstCustomizePopup : public Component, public ICustomizablePopup {
  CONTENT(FirstCustomizePopup);

 public:
  // The large preview, and the small one of the confirmation.
  FIELD(Ref<class Skeleton>, SkeletonAnim);
  FIELD(Ref<class Skeleton>, SkeletonAnim2);

  FIELD(Ref<class Button>, PrevHair);
  FIELD(Ref<class Button>, NextHair);
  FIELD(Ref<class Label>, HairNum);
  FIELD(Ref<class Label>, HairName);
  FIELD(Ref<class Button>, PrevFace);
  FIELD(Ref<class Button>, NextFace);
  FIELD(Ref<class Label>, FaceNum);
  FIELD(Ref<class Label>, FaceName);
  FIELD(Ref<class Button>, PrevArmor);
  FIELD(Ref<class Button>, NextArmor);
  FIELD(Ref<class Label>, ArmorNum);
  FIELD(Ref<class Label>, ArmorName);
  FIELD(Ref<class Button>, ResetBtn);
  FIELD(Ref<class Button>, RandomCustomBtn);
  FIELD(Ref<class Button>, SaveBtn);

  FIELD(Ref<class InputField>, NickName);
  // The veil behind the field while it stands above the keyboard.
  FIELD(Ref<Object>, NickNameInput);
  FIELD(Ref<class WidgetGroup>, Warning);
  FIELD(Ref<Object>, ConfirmPopup);
  FIELD(Ref<class Label>, NickNameConfirm);
  FIELD(Ref<class Button>, ConfirmBtn);
  FIELD(Ref<class Button>, CancelConfirmBtn);

  // The picks, by slot.
  std::map<CustomizeType, int> customizingDic;
  // Runs when the hero has its look and its name.
  Action OnCreated;

  void UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slotProperty,
                          std::string_view attachmentProperty) override;
  void SaveToCustomizingDic(CustomizeType type, const CustomizeData& data) override;
  // Warns when the nickname will not do.
  bool CanCreateCharacter();
  void ActivateWarning(std::string_view text);

  void OnStart() override;

 private:
  // The starter costumes of one slot.
  struct Choice {
    std::vector<const CustomizeData*> rows;
    int index = 0;
    // Null for a kind of costume that the player cannot choose here.
    Ref<Label> number, name;
  };

  void LoadInitialCustomizeDatas();
  void BindUIEventListener();
  void BindChoice(CustomizeType type, Button& previous, Button& next, Ref<Label> number, Ref<Label> name);
  void UpdateToInitialSetting();
  void Pick(CustomizeType type, int index);
  void PickAtRandom();
  void WearPicks();
  void RaiseNickname(bool raised);
  void AskToCreate();
  void Create();
  void Finish();

  std::map<CustomizeType, Choice> choices;
  std::vector<Dresser> previews;
  Tween warningSec;
  Vec2 originNicknameAnchorPos;
  bool isCreating = false;
};

}  // namespace kestrune
