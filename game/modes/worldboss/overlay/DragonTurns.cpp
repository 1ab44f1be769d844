#include <algorithm>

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
#include "game/data/records/CharacterData.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

// The skill button of the fight with the world boss, which offers the deck's dragons in turn.

namespace kestrune {

namespace {

constexpr float TurnSeconds = 6;
constexpr Color White{1, 1, 1, 1};

void HideAfter(Button& button, PlayedAnimation animation) {
  animation.OnComplete(&button, [&button] { button.object->Hide(); });
}

}  // namespace

Routine BattleUI::DragonSkillButtonRoutine() {
  const Root& root = *Root::Instance();
  for (const Ref<Image>& gray : DisabledDragonButton) {
    gray->object->Hide();
    gray->Color = White;
  }
  std::vector<const TransformationDataContainer*> turns;
  for (const int idx : root.UserData->WorldBossDragonList) {
    const TransformationDataContainer* dragon = idx == -1 ? nullptr : root.TransformationData->GetData(idx);
    if (!dragon || turns.size() == DisabledDragonButton.size()) continue;
    Image& gray = *DisabledDragonButton[turns.size()];
    gray.Sprite = Sprite::Find("ui_btn_dragon_gray" + std::to_string(idx));
    gray.object->Show();
    turns.push_back(dragon);
  }
  if (turns.empty()) co_return;

  for (std::size_t turn = 0;; turn = (turn + 1) % turns.size()) {
    while (DragonSkillButton->object->IsShown()) co_await NextFrame{};
    co_await Seconds{TurnSeconds};
    skillDragonCharacterID = turns[turn]->CharacterKey;
    Image& gray = *DisabledDragonButton[turn];
    gray.Color = White.WithAlpha(0);
    DragonSkillButton->object->SetWorldPosition(gray.object->WorldPosition());
    SetDragonSkillButton(turns[turn]->DragonIdx);
  }
}

void BattleUI::ActivateDragonSkillButton() {
  DragonSkillButton->object->Show();
  DragonSkillButton->Interactable = true;
  PlayEntrance(FigureOf(DragonSkillButton->object));
}

void BattleUI::SetDragonSkillButton(int idx) {
  DragonSkillButton->object->Show();
  if (const TransformationDataContainer* dragon = Root::Instance()->TransformationData->GetData(idx))
    FigureOf(DragonSkillButton->object).SetData(dragon->SkillBtnSkeletonData);
  ActivateDragonSkillButton();
}

void BattleUI::DeactivateDragonSkillButton(bool animation) {
  if (!DragonSkillButton->object->IsShown() || !std::exchange(DragonSkillButton->Interactable, false)) return;
  if (animation)
    HideAfter(*DragonSkillButton, FigureOf(DragonSkillButton->object).Set("off"));
  else
    DragonSkillButton->object->Hide();
}

void BattleUI::CastDragonSkill() {
  if (!DragonSkillButton->Interactable) return;
  const StageManager& stage = *StageManager::Instance();
  const auto dragon = std::ranges::find_if(stage.myTeamList, [this](const Ref<Player>& unit) {
    return unit && unit->IsDragon && unit->CData->ID == skillDragonCharacterID;
  });
  if (dragon == stage.myTeamList.end()) return Toast(Texts::NoDragon);
  (*dragon)->UseTransformSkill(0);

  for (const Ref<Image>& gray : DisabledDragonButton) gray->Color = White;
  DragonSkillButton->Interactable = false;
  stage.Hero->Get<Transformation>()->DoDragonSkillDirection();
  Skeleton& figure = FigureOf(DragonSkillButton->object);
  figure.Set("skill");
  HideAfter(*DragonSkillButton, figure.Queue("skill_off"));
}

}  // namespace kestrune
