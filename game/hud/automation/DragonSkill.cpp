// The button that lets the dragon cast its skill, and the switch that presses it by itself.
#include <algorithm>

#include "engine/base/Setting.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Transformation.h"
#include "game/data/TransformationData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr Setting<int> AutoDragonSkillSetting{"AutoDragonSkill"};
constexpr int AutoFromProgress = 10;

Skeleton& FigureOf(const Button& button) {
  return *button.object->GetInChildren<Skeleton>();
}

bool IsReady(const Button& button) {
  return button.object->IsShown() && button.Interactable;
}

Ref<Transformation> HeroTransformation() {
  const StageManager* stage = StageManager::Instance();
  return stage && stage->Hero ? stage->Hero->object->GetInChildren<Transformation>() : nullptr;
}

void HideButtons(HUD& hud) {
  hud.DragonSkillButton->object->Hide();
  hud.ActivateAutoDragonSkillButton(false);
}

void HideAfter(HUD& hud, std::string_view animation) {
  FigureOf(*hud.DragonSkillButton).Queue(animation).OnComplete(&hud, [&hud] { HideButtons(hud); });
}

void CastDragonSkill(HUD& hud) {
  if (!hud.DragonSkillButton->Interactable) return;
  if (const StageManager* stage = StageManager::Instance()) {
    const auto found =
        std::ranges::find_if(stage->myTeamList, [](const Ref<Player>& unit) { return unit && unit->IsDragon; });
    if (found == stage->myTeamList.end()) return Toast(Texts::NoDragon);
    const Ref<Player> dragon = *found;
    dragon->UseTransformSkill(0);
    hud.Quest->AddProgress(QuestType::UseTotem, 1);
    Root::Instance()->AddWeeklyQuestProgress(WeeklyQuestType::UseTotem, 1);
    dragon->DragonAttackStack = 0;
  }
  hud.DragonSkillButton->Interactable = false;
  if (const Ref<Transformation> transformation = HeroTransformation()) transformation->DoDragonSkillDirection();
  FigureOf(*hud.DragonSkillButton).Set("skill");
  HideAfter(hud, "skill_off");
}

}  // namespace

void HUD::BindCombatButtons() {
  AutoCombatButton->OnClick.Add(this, &HUD::ToggleAutoCombat);
  DragonSkillButton->OnClick.Add(this, [this] { CastDragonSkill(*this); });
  AutoDragonSkillButton->OnClick.Add(this, [this] {
    AutoDragonSkill = !AutoDragonSkill;
    AutoDragonSkillSetting.Set(AutoDragonSkill);
    SetAutoDragonSkillButtonAnim();
  });
}

void HUD::CheckUnlockDragonAuto() {
  AutoDragonSkill = AutoDragonSkillSetting.Get() == 1;
  SetAutoDragonSkillButtonAnim();
}

void HUD::SetAutoDragonSkillButtonAnim() {
  KeepLooping(FigureOf(*AutoDragonSkillButton), AutoDragonSkill ? "on" : "off");
}

void HUD::ActivateAutoDragonSkillButton(bool shouldActivate) {
  AutoDragonSkillButton->object->SetShown(shouldActivate && Root::Instance()->UserData->MaxStage >= AutoFromProgress);
}

void HUD::UpdateDragonButtonIcon() {
  DragonButtonIcon->Sprite =
      Sprite::Find("icon_main_dragon_transform_" + std::to_string(Root::Instance()->UserData->CurrDragonIdx));
}

void HUD::ActivateDragonSkillButton() {
  DragonSkillButton->object->Show();
  DragonSkillButton->Interactable = true;
  ActivateAutoDragonSkillButton(true);
  SetDragonSkillButton();
}

void HUD::SetDragonSkillButton() {
  if (!IsReady(*DragonSkillButton)) return;
  const StageManager* stage = StageManager::Instance();
  Skeleton& figure = FigureOf(*DragonSkillButton);
  if (const auto* dragon = stage ? stage->DragonKind() : nullptr; dragon && dragon->SkillBtnSkeletonData)
    figure.SetData(dragon->SkillBtnSkeletonData);
  PlayEntrance(figure);
}

void HUD::DeactivateDragonSkillButton(bool animation) {
  if (!IsReady(*DragonSkillButton)) return;
  DragonSkillButton->Interactable = false;
  if (animation)
    HideAfter(*this, "off");
  else
    HideButtons(*this);
}

void HUD::TransformPlayer() {
  if (const Ref<Transformation> transformation = HeroTransformation()) transformation->TransformPlayer();
}

}  // namespace kestrune
