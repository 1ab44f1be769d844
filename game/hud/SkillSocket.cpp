#include "game/hud/SkillSocket.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/skills/hero/Skill.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SkillSocket);

namespace {

// The steps that open the slots after the first.
constexpr Tutorial SlotSteps[] = {Tutorial::SkillSlot1, Tutorial::SkillSlot2, Tutorial::SkillSlot3,
                                  Tutorial::SkillSlot4};

bool WaitsForItsFight(const StageManager& stage) {
  return (stage.IsTower && !stage.TowerStart) || (stage.IsGuildBoss && !stage.GuildBossStart) ||
         (stage.IsGuildDungeon && !stage.GuildDungeonStart);
}

void OpenSkillTab() {
  if (const StageManager* stage = StageManager::Instance(); stage && !stage->IsNormalStage() && !stage->IsPVP) return;
  const HUD& hud = *Root::Instance()->HUD;
  hud.HeroButton->OnClick();
  if (IsOpen(hud.ContentUI->HeroPopup)) PressTab(hud.ContentUI->HeroPopup->CategoryBtns, HeroPopup::SkillTab);
}

void ShowCover(Image& cover, Label& seconds, float left, float whole) {
  cover.object->SetShown(left > 0);
  if (left <= 0) return;
  cover.Fill = Share(left, whole);
  SetNumber(seconds, ToInt(std::ceil(left)));
}

}  // namespace

void SkillSocket::Initialize(int key) {
  const Root& root = *Root::Instance();
  const bool isLocked = IsLocked();
  const HeroSkillData* row = isLocked ? nullptr : root.GameData->GetTableDataByID<HeroSkillData>(key);
  const int grade = row ? row->Grade : 0;
  Locked->SetShown(isLocked);
  Unlocked->SetShown(!isLocked);
  Empty->SetShown(!row);
  SkillImg->object->SetShown(row != nullptr);
  SlotBG->Sprite = GradeFrame(grade);
  Effect->object->SetShown(grade > 0);
  if (grade > 0) KeepLooping(*Effect, "idle_" + std::to_string(grade));
  if (row) {
    const Ref<Skill> skill = root.HeroSkillLoader->GetSkill(key);
    cooldown = skill ? skill->GetCoolDown() : row->CoolDown;
    SkillImg->Sprite = Sprite::Find(row->SkillIcon);
  } else {
    CoolDownImg->object->Hide();
    WaitCoolDownImg->object->Hide();
  }
  if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero)
    executor = stage->Hero->Get<HeroSkillExecutor>();
}

bool SkillSocket::IsLocked() const {
  if (SlotIdx == 0) return false;
  return SlotIdx < 0 || SlotIdx > std::ssize(SlotSteps) ||
         Root::Instance()->UserData->Tutorial < SlotSteps[SlotIdx - 1];
}

void SkillSocket::BindUIEventListener() {
  SkillBtn->OnClick.Add(this, [this] {
    const StageManager* stage = StageManager::Instance();
    if (executor && !(stage && WaitsForItsFight(*stage))) executor->UseSkill(SlotIdx);
  });
  EmptyBtn->OnClick.Add(this, OpenSkillTab);
}

void SkillSocket::UpdateCoolDown() {
  if (Root::Instance()->SceneLoadManager->ActiveScene == "Stage") ShowCoolDown();
}

void SkillSocket::ShowCoolDown() {
  if (Locked->IsShown() || Empty->IsShown() || !executor || SlotIdx >= std::ssize(executor->SkillCoolDownList)) return;
  const float left = executor->SkillCoolDownList[SlotIdx];
  ShowCover(*CoolDownImg, *CoolDownTime, left, cooldown);
  ShowCover(*WaitCoolDownImg, *WaitCoolDownTime, left > 0 ? 0 : executor->WaitCoolDown, 1);
}

void HUD::UpdateSkillSocket(const std::vector<int>& skillList) {
  for (std::size_t i = 0; i < std::min(skillList.size(), SkillSockets.size()); ++i)
    SkillSockets[i]->Initialize(skillList[i]);
}

}  // namespace kestrune
