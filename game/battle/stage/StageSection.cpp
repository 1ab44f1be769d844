#include "game/battle/stage/StageSection.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionCoinSpawner.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/SectionTrigger.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/TimeBaseObstacle.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/stage/TutorialTrigger.h"
#include "game/battle/stage/drops/SectionCoin.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/rules/PlayerFacts.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(StageSection);

namespace {

int ClearExperience() {
  constexpr int Most = 15000;
  const UserData& user = *Root::Instance()->UserData;
  const int progress = PlayerFacts::StageProgress(user) + 1;
  const int experience = std::min(150 * progress + 170, Most);
  return progress < user.MaxStage ? experience / 2 : experience;
}

void DropClearBox(StageManager& stage) {
  if (!stage.Hero) return;
  const Vec3 position = stage.Hero->object->WorldPosition() + Vec3(Vec2(Random::InUnitSphere()) * 4);
  const Ref<Object> box = ShowEffect(stage.ClearBoxPrefab, position);
  box->GetInChildren<Skeleton>()
      ->Set("on")
      .OnEvent(&stage, [stage = &stage, position] { stage->AddDropBox(position, false); })
      .OnComplete([box] { PoolManager::Instance()->Restore(box); });
}

void OpenGates(const StageSection& section) {
  for (const Ref<SectionGate>& gate : section.SectionGate) gate->OpenSectionGate();
}

// A unit may have run out before the gates closed, or landed beyond one: hero and enemies could not reach each other.
Routine FetchBackStrays(const StageSection& section) {
  for (;;) {
    co_await Seconds{3};
    const StageManager& stage = *StageManager::Instance();
    if (stage.CurrentSection() != &section || section.IsWaveEnded() || !stage.Hero) co_return;
    std::vector<Ref<Player>> units = section.EnemyList;
    units.push_back(stage.Hero);
    for (const Ref<Player>& unit : units) {
      // A casting unit may be in the air, and lands by itself.
      if (!unit || unit->IsDead() || unit->ActionState == ActionState::Skill) continue;
      const Vec3 place = unit->object->WorldPosition(), inside = section.BetweenGates(place);
      constexpr float Astray = 1.5f;
      if (Distance(place, inside) < Astray) continue;
      unit->WarpPos(inside);
      ShowPuff(unit->object->WorldPosition(), 0.8f);
    }
  }
}

}  // namespace

void StageSection::OnCreate() {
  if (Chest) Chest->Hide();
}

void StageSection::OnStart() {
  if (TutorialTrigger && !isCleared) TutorialTrigger->object->Hide();
}

int StageSection::Index() const {
  const auto& sections = StageManager::Instance()->SelectedMap->StageSection;
  const auto found = std::ranges::find_if(sections, [this](const Ref<StageSection>& other) { return other == this; });
  return found == sections.end() ? -1 : int(found - sections.begin());
}

float StageSection::BorderGap(Vec2 place) const {
  return std::min({std::abs(place.y - BoderDown->WorldPosition().y), std::abs(place.y - BorderUp->WorldPosition().y),
                   std::abs(place.x - BorderLeft->WorldPosition().x),
                   std::abs(place.x - BorderRight->WorldPosition().x)});
}

Vec3 StageSection::BetweenGates(Vec3 place) const {
  constexpr float Margin = 1;
  if (SectionGate.empty() || !SectionGate.back()->IsClosed()) return place;
  const float left = BorderLeft->WorldPosition().x, right = BorderRight->WorldPosition().x;
  return {std::clamp(place.x, left + Margin, right - Margin), place.y, place.z};
}

// --- The way through it

void StageSection::OpenSectionGate() {
  HUD& hud = *Root::Instance()->HUD;
  isCleared = true;
  hud.StageUI->DeactivateAllTotemIndicator();
  if (!CamFocusTransform) OpenGates(*this);
  EnableTutorial();
  hud.DeactivateDragonSkillButton(true);
  StartRoutine(SectionClearRoutine());
  // The other modes pay at their end.
  if (StageManager::Instance()->IsNormalStage()) hud.UpdateExp(ClearExperience());
}

Routine StageSection::SectionClearRoutine() {
  constexpr float Glide = 0.6f;
  StageManager& stage = *StageManager::Instance();
  if (stage.IsNormalStage()) DropClearBox(stage);
  if (Chest) {
    Chest->Show();
    ShowPuff(Chest->WorldPosition(), 0.8f);
  }
  co_await Seconds{0.15f};
  if (!CamFocusTransform) co_return;

  CutIn cutIn;
  cutIn.BorrowCamera(CamFocusTransform);
  co_await Seconds{Glide};
  OpenGates(*this);
  co_await Seconds{Glide};
  cutIn.ReleaseCamera();
  co_await Seconds{Glide};
}

void StageSection::CloseSectionGate() {
  // Its enemies may have come out and fallen before the hero walked in; nothing would open the gates again.
  if (!isCleared && !SectionGate.empty()) {
    for (const Ref<class SectionGate>& gate : SectionGate) gate->CloseSectionGate();
    StartRoutine(FetchBackStrays(*this));
  }
  for (const Ref<TimeBaseObstacle>& obstacle : TimeBaseObstacles)
    if (obstacle) obstacle->DestroyAftertime();
}

void StageSection::EnableTutorial() {
  if (TutorialTrigger) TutorialTrigger->object->Show();
}

void StageSection::DestroySectionTrigger() {
  if (SectionTrigger) SectionTrigger->object->Destroy();
}

// --- What lies about

void StageSection::SpawnSectionCoin() {
  if (!CoinSpawner) return;
  SectionCoinList.clear();
  StartSectionCoinList.clear();
  for (const CoinData& data : CoinSpawner->CoinDatas) {
    const Ref<SectionCoin> coin =
        ShowEffect(StageManager::Instance()->SectionCoinPrefab, data.spawnPoint->WorldPosition())->Get<SectionCoin>();
    coin->Initialize(this);
    coin->IsStartCoin = data.IsStartCoin;
    if (data.IsStartCoin) StartSectionCoinList.push_back(coin);
    SectionCoinList.push_back(coin);
  }
}

bool StageSection::HasTotem() const {
  return TransformationTotem && !TransformationTotem->IsUsed;
}

void StageSection::SpawnTotem() {
  const Ref<Template> kind = StageManager::Instance()->SelectedMap->TransformationTotem;
  if (!kind) return;
  for (const Ref<Object>& point : TotemSpawnPoints) {
    const auto totem = PoolManager::Instance()->GetObject<class TransformationTotem>(kind, object);
    PlaceEffect(totem->object, point->WorldPosition(), 1.2f);
    totem->Section = this;
    if (!TransformationTotem) TransformationTotem = totem;
  }
}

}  // namespace kestrune
