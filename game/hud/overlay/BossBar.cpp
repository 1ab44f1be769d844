#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Units.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/HeroClassData.h"
#include "game/hud/HUD.h"
#include "game/hud/HudWidgets.h"
#include "game/hud/StageUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

// Where the stage's name stands without the bar, and above it.
constexpr float StageInfoY = 330, RaisedStageInfoY = 380;

bool IsNormalStage() {
  const StageManager* stage = StageManager::Instance();
  return stage && stage->IsNormalStage();
}

void ShowHealth(StageUI& overlay, float fill, int percent) {
  overlay.BossHealthBar->Fill = Share(fill);
  overlay.BossHealthText->SetText(std::to_string(std::max(percent, 0)) + "%");
}

void OpenBar(StageUI& overlay, std::string_view icon, std::string_view name) {
  overlay.BossHPEffect->object->Hide();
  overlay.BossHealthUI->Show();
  overlay.BossProfile->Sprite = Sprite::Find(icon);
  overlay.BossName->SetText(name);
  overlay.ChallengeStageBtn->Hide();
  overlay.StageInfoObj->SetShown(IsNormalStage());
  if (IsNormalStage()) SetAnchoredY(*overlay.StageInfoObj, RaisedStageInfoY);
  Root::Instance()->HUD->KillCountText->object->Hide();
}

}  // namespace

std::array<Rectangle, 3> StageUI::CoveredAreas() const {
  // The lower edge of the boss's bar and time, in units of the interface.
  constexpr float BarBottom = 320;
  const Root& root = *Root::Instance();
  const Rectangle view = root.MainCam->View();
  const Rectangle bars{{view.min.x, view.max.y - BarBottom * view.Size().x / ReferenceSize.x}, {view.max.x, INFINITY}};
  if (!IsNormalStage()) return {bars, bars, bars};
  const auto inWorld = [&](const Ref<Object>& column) -> Rectangle {
    const Rectangle area = Rect::Of(*column).WorldArea();
    return {root.UICam->ToOther(*root.MainCam, area.min), root.UICam->ToOther(*root.MainCam, area.max)};
  };
  return {bars, inWorld(root.HUD->Offers), inWorld(root.HUD->Goals)};
}

void StageUI::SetBossHealthUI(Ref<Player> player) {
  const auto* heroClass =
      player->IsHero ? Root::Instance()->GameData->GetTableDataByID<HeroClassData>(int(player->HeroClass)) : nullptr;
  const int nameKey = heroClass ? heroClass->NameKey : player->CData->NameKey;
  OpenBar(*this, heroClass ? heroClass->IconSprite : player->RData->Icon,
          FormatText("Lv.{0} {1}", player->CharacterLevel, LocalizedText(nameKey)));
  const float share = Share(player->HP, player->EntireHP);
  ShowHealth(*this, share, ToInt(RoundEven(share * 100)));
}

void StageUI::SetBossHealthUI(float fraction, std::string_view icon, int nameKey) {
  OpenBar(*this, icon, LocalizedText(nameKey));
  ShowHealth(*this, fraction, 100);
  if (const StageManager* stage = StageManager::Instance(); stage && stage->IsDungeon) {
    DungeonLevelText->object->Show();
    SetLevelText(*DungeonLevelText, Root::Instance()->DungeonLevel);
  }
}

void StageUI::SetBossHealthFraction(Ref<Player> player) {
  const double share = player->EntireHP > 0 ? std::min(player->HP / player->EntireHP, 1.0) : 0;
  ShowHealth(*this, Share(share), ToInt(share * 100));
}

void StageUI::SetBossHealthFraction(float fraction) {
  ShowHealth(*this, fraction, ToInt(Share(fraction) * 100));
}

void StageUI::ActivateBossHPEffect() {
  PlayOnce(BossHPEffect, "on");
}

void StageUI::DeactivateBossHealthUI() {
  BossHealthUI->Hide();
  Root::Instance()->HUD->KillCountText->object->Show();
  DungeonLevelText->object->Hide();
  if (!IsNormalStage()) return;
  StageInfoObj->Show();
  SetAnchoredY(*StageInfoObj, StageInfoY);
}

void StageUI::ActivateBossIntro(std::string_view bossName) {
  BossIntroText->SetText(bossName);
  BossIntro->Show();
}

void StageUI::DeactivateBossIntro() {
  BossIntro->Hide();
}

void StageUI::ActivateBossTip(std::string_view tip) {
  BossTipText->object->Show();
  BossTipText->SetText(tip);
}

void StageUI::DeactivateBossTip() {
  BossTipText->object->Hide();
}

}  // namespace kestrune
