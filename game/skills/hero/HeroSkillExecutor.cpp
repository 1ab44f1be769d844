/*
 * Runs the cooldowns of the skill slots and casts from them. OnFrame counts the timers down and,
 * during an attack, calls the automatic UseSkill, which walks the slots in turn; the overload with
 * an index serves a chosen slot. Both end in Cast, which starts the slot's own cooldown and the
 * shared wait that blocks every slot.
 */
#include "game/skills/hero/HeroSkillExecutor.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/UsingSkillObject.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(HeroSkillExecutor);

void HeroSkillExecutor::OnCreate() {
  player = Get<Player>();
}

void HeroSkillExecutor::OnFrame() {
  for (float& left : SkillCoolDownList)
    if (left > 0) left -= Time::Delta();
  if (WaitCoolDown > 0) WaitCoolDown -= Time::Delta();
  // Heroes other than the local player cast by themselves whenever they attack; the local player's
  // hero does so only with auto skill switched on.
  if (player->ActionState == ActionState::Attack && (!player->IsLocalPlayer || Root::Instance()->HUD->IsAutoSkill))
    UseSkill();
}

void HeroSkillExecutor::SetSkill(Ref<Skill> skill, int idx) {
  if (idx < 0 || idx >= SlotCount) return Log::Error("A hero has no skill slot {}", idx);
  HeroSkillList[idx] = skill;
  if (skill) Template::ReadAheadFor(*skill);
}

bool HeroSkillExecutor::IsUsableSkill(int skillIdx) const {
  return WaitCoolDown <= 0 && skillIdx >= 0 && skillIdx < SlotCount && IsReady(skillIdx);
}

bool HeroSkillExecutor::IsAllSkillEmpty() const {
  return std::ranges::none_of(HeroSkillList, [](const Ref<Skill>& skill) { return bool(skill); });
}

bool HeroSkillExecutor::IsAllSkillUnsable() const {
  for (int slot = 0; slot < SlotCount; ++slot)
    if (IsReady(slot)) return false;
  return true;
}

bool HeroSkillExecutor::CanCast() const {
  return object->IsShownInTree() && !player->IsDead();
}

void HeroSkillExecutor::UseSkill() {
  // The check for a ready slot also guarantees that the loop below ends. With currSkillIdx at 3
  // and only slot 1 ready, it steps through 4 and 0 to 1.
  if (WaitCoolDown > 0 || IsAllSkillUnsable() || !CanCast()) return;
  while (!IsReady(currSkillIdx)) UpdateSkillIdx();
  // The buff is in percent and is added to 1, so a negative value shortens the cooldown: -20 gives
  // 0.8 and turns 10 seconds into 8.
  Cast(currSkillIdx, 1 + player->SkillCoolDownBuff * 0.01f);
  ShowArenaMarker(currSkillIdx);
  // Moves on only after the marker, which needs the slot just cast. The next search starts behind
  // it, so one quick skill cannot crowd out the others.
  UpdateSkillIdx();
}

void HeroSkillExecutor::UseSkill(int skillIdx) {
  if (IsUsableSkill(skillIdx) && CanCast()) Cast(skillIdx, 1);
}

void HeroSkillExecutor::Cast(int slot, float coolDownFactor) {
  const Ref<Skill> skill = HeroSkillList[slot];
  Root& root = *Root::Instance();
  root.HUD->Quest->AddProgress(QuestType::UseSkill, 1);
  root.AddWeeklyQuestProgress(WeeklyQuestType::UseSkill, 1);
  SkillCoolDownList[slot] = skill->GetCoolDown() * coolDownFactor;
  skill->Execute(*player);
  WaitCoolDown = WaitSeconds;
}

void HeroSkillExecutor::ShowArenaMarker(int slot) const {
  const StageManager* stage = StageManager::Instance();
  if (!stage || !stage->IsPVP) return;
  // A slot can hold any Skill, but only a card with a table row has an icon to show.
  const auto* card = dynamic_cast<const CardSkill*>(HeroSkillList[slot].Get());
  if (const HeroSkillData* row = card ? card->Row() : nullptr) {
    Spawn<UsingSkillObject>(stage->UsingSkillObj, object->WorldPosition() + Vec3(0, 1.5f))
        ->Activate(Sprite::Find(row->SkillIcon));
  }
}

}  // namespace kestrune
