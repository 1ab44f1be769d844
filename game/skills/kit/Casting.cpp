#include "game/skills/kit/Casting.h"

#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune {

REGISTER(RoutineSkill);

namespace {

bool IsDown(const Player& unit) {
  return unit.IsDead() || unit.isBreakingOpen;
}

void CheckKeys(const Skeleton& figure, std::string_view animation, std::string_view key) {
  const SkeletonAnimation* found = figure.Data ? figure.Data->Animation(animation) : nullptr;
  const auto fits = [key](const SkeletonAnimation::Event& event) { return key.empty() || event.name == key; };
  if (found && std::ranges::none_of(found->events, fits))
    Log::Error("\"{}\" of {} lacks the event key that a skill waits for", animation, figure.Data->name);
}

void Shorten(const Skill& skill, const std::vector<Ref<Skill>>& slots, std::vector<float>& coolTimes, float seconds) {
  for (std::size_t i = 0; i < std::min(slots.size(), coolTimes.size()); ++i)
    if (slots[i] == &skill) coolTimes[i] = seconds;
}

}  // namespace

Player* TargetOf(const Player& caster) {
  return caster.Target && !caster.Target->IsDead() ? caster.Target.Get() : nullptr;
}

void FaceTarget(Player& caster) {
  if (caster.Target) caster.LookAtTargetPos(PositionOf(*caster.Target));
}

PlayedAnimation Play(Player& caster, std::string_view animation, bool loop) {
  return IsDown(caster) ? PlayedAnimation() : caster.SkeletonAnim()->Set(animation, loop);
}

PlayedAnimation PlayNext(Player& caster, std::string_view animation, bool loop) {
  return IsDown(caster) ? PlayedAnimation() : caster.SkeletonAnim()->Queue(animation, loop);
}

PlayedAnimation PlayWithKeys(Player& caster, std::string_view animation, std::function<void()> atKey,
                             std::string_view key, bool loop) {
  CheckKeys(*caster.SkeletonAnim(), animation, key);
  return Play(caster, animation, loop)
      .OnEvent(&caster, [atKey = std::move(atKey), key = std::string(key)](std::string_view name) {
        if (key.empty() || name == key) atKey();
      });
}

void IdleAfter(const Skill& skill, Player& caster, PlayedAnimation animation) {
  animation.OnComplete(&caster, [&skill, &caster] { skill.ReturnToIdle(caster, false); });
}

void RetrySoon(const Skill& skill, Player& caster, float seconds) {
  Shorten(skill, caster.Skill, caster.SkillCoolTimes, seconds);
  Shorten(skill, caster.TransformSkill, caster.TransformSkillCoolTimes, seconds);
  skill.ReturnToIdle(caster, false);
}

void SelfStun(Player& caster, float seconds) {
  if (!IsDown(caster)) caster.StunTime += seconds;
}

void Speak(Player& caster, int textId) {
  caster.AddSpeech(LocalizedText(textId), 1.2f, false);
}

void PlaySound(std::string_view name) {
  Root::Instance()->SFXManager->PlaySFX(name, 0.7f);
}

void ShakeCamera(float intensity, float seconds) {
  Root::Instance()->CamController->ShakeCamera(intensity, seconds);
}

}  // namespace kestrune
