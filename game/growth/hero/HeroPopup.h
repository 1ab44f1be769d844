#pragma once

#include <string_view>

#include "game/growth/GrowthWindow.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

struct HeroClassData;

// The hero window: stats, training, promotion, cards, costumes and equipment.
class HeroPopup : public GrowthWindow {
  CONTENT(HeroPopup);

 public:
  enum Tab { CharacterTab, SkillTab, CoworkerTab, CostumeTab, PromotionTab, EquipmentTab };

  FIELD(Ref<class CharacterFrame>, CharacterFrame);
  FIELD(Ref<class SkillFrame>, SkillFrame);
  FIELD(Ref<class CoworkerPopup>, CoworkerFrame);
  FIELD(Ref<class CustomizePopup>, CustomizeFrame);
  FIELD(Ref<class PromotionPopup>, PromotionFrame);
  FIELD(Ref<class EquipmentFrame>, EquipmentFrame);

  // --- The panels above the tabs.
  FIELD(Ref<Object>, HeroInfo);
  FIELD(Ref<Object>, HeroSkillInfo);
  FIELD(Ref<Object>, CoworkerInfo);
  FIELD(Ref<Object>, ClassSkillInfo);
  FIELD(Ref<Object>, HeroEquipmentInfo);
  FIELD(Ref<class PromotionInfo>, PromotionInfo);

  FIELD(Ref<Object>, CharacterNotice);
  FIELD(Ref<Object>, SkillNotice);
  FIELD(Ref<Object>, CoworkerNotice);
  FIELD(Ref<Object>, CustomizeNotice);
  FIELD(Ref<Object>, PromoteNotice);
  FIELD(Ref<Object>, EquipmentNotice);
  FIELD(Ref<Object>, SkillNewDot);
  FIELD(Ref<Object>, CoworkerNewDot);
  FIELD(Ref<Object>, CustomNewDot);

  // The training coins.
  FIELD(Ref<class Label>, Gold);
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, ExpText);
  FIELD(Ref<class Image>, ExpFill);
  FIELD(Ref<class Image>, PromotionIcon);
  FIELD(Ref<class Label>, PromotionClass);
  FIELD(Ref<class Rect>, CombatPowerUI);
  FIELD(Ref<class Rect>, CharacterTransform);
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Button>, ChangePosBtn);

  // Every opening starts on the character tab.
  void Initialize();
  void DisableAllFrame();

  void UpdateLevel(int level);
  void UpdateExp();
  void UpdatePromotion();
  void ChangeTrainingCoin(int coin);
  void ChangeDia(std::int64_t dia);
  // The player level at which the class can move up.
  static int GetClassUpLevel(const HeroClassData& row);

  void CheckCharacterNotice();
  void CheckSkillNotice();
  void CheckCoworkerNotice();
  void CheckPromoteNotice();
  void CheckCustomizeNotice();
  // The check looks at the whole bag. So it runs once, however often it is asked for, at the end of a frame in which
  // the window is shown.
  void CheckEquipmentNotice() { equipmentNoticeOutdated = true; }

  // --- The preview. LoadAttachment dresses it as the hero is dressed; single parts are seen after RepackSkinOnce.
  void LoadAttachment();
  void UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slot, std::string_view attachment);
  void RepackSkinOnce();
  void ChangeHeroClassCostume(int heroClass, bool changeFace);
  Dresser& Preview();

  void OnLateFrame() override;

 private:
  void BindButtons() override;
  void Close() override;
  bool IsUnlocked(int tab) const override;
  void OnTabPressed(int tab) override;
  void UpdateUnlockStage();
  void ShowPreview(float y);
  void RefreshEquipmentNotice();

  std::optional<Dresser> preview;
  bool equipmentNoticeOutdated = false;
};

}  // namespace kestrune
