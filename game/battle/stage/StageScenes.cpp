#include <optional>

#include "engine/navigation/NavAgent.h"
#include "engine/ui/Button.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/places/UIFader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/BossSoulAnim.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/SectionTrigger.h"
#include "game/battle/stage/StageClose.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/shop/InAppReviewManager.h"
#include "game/skills/hero/DragonSwordEffect.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"

// The scenes of the event camera, and the talk with a beaten boss's soul.

namespace kestrune {

namespace {

constexpr float CloseZoom = 0.7f, LineSeconds = 1.5f;

Routine HilightBossRoutine(Action clearAction) {
  {
    CutIn cutIn;
    cutIn.LockJoyStick();
    cutIn.TakeCamera();
    cutIn.ZoomIn(CloseZoom);
    cutIn.SetTimeScale(0.25f);
    co_await RealSeconds{2.8f};
    co_await cutIn.ZoomOutAndResume();
    Root::Instance()->SFXManager->PlayBGM("Chapter1", true, 0.8f);
    co_await Seconds{0.6f};
  }
  clearAction.Run();
}

Routine ZoomInPlayerRoutine(float waitTime) {
  CutIn cutIn;
  cutIn.TakeCamera();
  cutIn.ZoomIn(CloseZoom);
  cutIn.Freeze();
  co_await RealSeconds{waitTime};
  co_await cutIn.ZoomOutAndResume();
}

// A line that the speeches lack is empty.
std::string_view SpeechLine(const StageManager& stage, bool isMidBoss, std::size_t line) {
  const std::vector<ClearSpeech>& speeches = isMidBoss ? stage.MidBossClearSceneSpeech : stage.ClearSceneSpeech;
  const std::size_t set = stage.FoughtStage % std::max(stage.PerSpeech, 1);
  if (set >= speeches.size() || line >= speeches[set].SpeechKey.size()) return {};
  return LocalizedText(speeches[set].SpeechKey[line]);
}

template <class Call>
void ForEachFollower(const StageManager& stage, Call call) {
  for (const Ref<Player>& unit : std::vector(stage.myTeamList))
    if (unit && unit->IsFollower) call(*unit);
}

void Halt(Player& unit) {
  unit.StopNavMesh();
  unit.StopAI();
  unit.ActionState = ActionState::Idle;
}

// The hero may have been carried into a section that has no points for the scene.
Vec3 PointOr(const Ref<Object>& point, const Player& hero, Vec3 offset) {
  return point ? point->WorldPosition() : hero.object->WorldPosition() + offset;
}

Ref<BossSoulAnim> SetScene(StageManager& stage, int cid) {
  const StageSection& section = *stage.CurrentSection();
  Player& hero = *stage.Hero;
  const Vec3 soulPosition = PointOr(section.BossAnimPoint, hero, {4, 0});
  const Ref<BossSoulAnim> soul = ShowEffect(stage.BossSoulPrefab, soulPosition)->Get<BossSoulAnim>();
  soul->ScaleAmount = RequiredRow<CharacterData>(cid).CharacterSize;
  soul->Spawn(cid);
  soul->DeactivateClearSpeech();

  hero.WarpPos(PointOr(section.PlayerEndPoint, hero, {}));
  hero.LookAtTargetPos(soulPosition);
  hero.Get<DragonSwordEffect>()->SyncAnimations();
  ForEachFollower(stage, [&](Player& follower) {
    if (follower.FollowTarget) follower.WarpPos(follower.GetFollowerPos());
    follower.LookAtTargetPos(soulPosition);
  });
  soul->LookAtTargetPos(hero.object->WorldPosition());
  return soul;
}

void CelebrateMilestone(int cid) {
  const Root& root = *Root::Instance();
  if (cid == CharacterId::Kraken) root.ReviewManager->RequestReview();
  if (cid == CharacterId::Golem && root.UserData->GetChannel() == -1) LeaveDefaultChannel();
}

void GoOnAfterMidBoss(StageManager& stage) {
  const Root& root = *Root::Instance();
  Player& hero = *stage.Hero;
  stage.IsBossDown = false;
  hero.DeactivateClearSpeech();
  hero.ActionState = ActionState::Idle;
  hero.StartAI();
  if (root.HUD->AutoCombat) {
    hero.NavMeshAgent->ClearPath();
    hero.StartNavMesh();
  } else {
    root.HUD->AutoCombatButton->Press();
  }
  ForEachFollower(stage, [](Player& follower) { follower.StartAI(); });
  if (root.UserData->IsRotatingStage) root.HUD->StageUI->ChallengeStageBtn->Show();
}

Routine BossSoulAnimRoutine(Ref<StageManager> stage, int cid, bool isMidBoss) {
  const Root& root = *Root::Instance();
  const Ref<Player> hero = stage->Hero;
  CutIn view;
  std::optional<CutIn> cutIn{std::in_place};
  stage->IsBossSoulAnim = true;
  cutIn->LockJoyStick();
  cutIn->Protect(hero);
  Halt(*hero);
  ForEachFollower(*stage, Halt);
  root.UIFader->FadeOutStage({}, 0.4f, false);
  co_await Seconds{0.4f};

  const Ref<Object> viewPoint = stage->CurrentSection()->BossSceneCamPoint;
  view.TakeCamera(viewPoint ? viewPoint : hero->object);
  view.ZoomIn(0.8f);
  co_await Seconds{0.6f};

  const Ref<BossSoulAnim> soul = SetScene(*stage, cid);
  root.UIFader->FadeInStage({}, 0.6f);
  co_await Seconds{LineSeconds};
  hero->ActivateClearSpeech(SpeechLine(*stage, isMidBoss, 0));
  co_await Seconds{LineSeconds};
  hero->DeactivateClearSpeech();
  soul->ActivateClearSpeech(SpeechLine(*stage, isMidBoss, 1));
  co_await Seconds{LineSeconds};
  hero->ActivateClearSpeech(SpeechLine(*stage, isMidBoss, 2));
  soul->DeactivateClearSpeech();
  co_await Seconds{LineSeconds};
  hero->ActivateClearSpeech(".....");
  soul->ActivateClearSpeech(SpeechLine(*stage, isMidBoss, 3));
  CelebrateMilestone(cid);

  if (isMidBoss) {
    co_await Seconds{LineSeconds};
    ShowPuff(soul->object->WorldPosition(), 0.8f);
    PoolManager::Instance()->Restore(soul->object);
  } else {
    LeaveSettledStage();
  }
  root.CamController->ZoomOut(stage->EventCam);
  stage->IsBossSoulAnim = false;
  if (isMidBoss) co_return GoOnAfterMidBoss(*stage);
  cutIn.reset();
  // Hero and soul stay in view until the stage is left, which ends this routine.
  co_await Until{[] { return false; }};
}

}  // namespace

void StageManager::ZoomInToBoss(Ref<Player>, Action clearAction) {
  Root::Instance()->SFXManager->PlaySFX("BossClear", 0.7f);
  StartRoutine(HilightBossRoutine(std::move(clearAction)));
}

void StageManager::ZoomInToPlayer(float waitTime) {
  StartRoutine(ZoomInPlayerRoutine(waitTime));
}

void StageManager::StartBossSoulAnim(int cid, bool isMidBoss) {
  // A stage that is being left must not cover the screen.
  if (!IsBossSoulAnim && !Root::Instance()->IsLoadingStage) StartRoutine(BossSoulAnimRoutine(this, cid, isMidBoss));
}

}  // namespace kestrune
