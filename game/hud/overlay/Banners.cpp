// The banners at the start and the end of a fight. All of it runs in real time.
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HudWidgets.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/RuneCards.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int LevelWord = 46001, TotalDamageText = 102018;
constexpr Color White{1, 1, 1, 1}, DamageColor{1, 0.92f, 0.41f, 1}, ScoreColor{1, 0.92f, 0.42f, 1},
    GainColor{0.6f, 1, 0.25f, 1}, LossColor{0.25f, 0.64f, 1, 1};
constexpr float RevealSeconds = 0.2f;

bool Shows(const Ref<Skeleton>& banner) {
  return banner->object->IsShown();
}

// False when it shows already. Its lines wait hidden for their turn.
bool StartBanner(const Ref<Skeleton>& banner, std::initializer_list<Ref<Label>> lines) {
  if (Shows(banner)) return false;
  for (const Ref<Label>& line : lines) line->object->Hide();
  PlayEntrance(*banner);
  return true;
}

void Reveal(Ref<Label> label, Color color = White) {
  label->Color = {1, 1, 1, 0};
  label->object->SetLocalScale(0.8f);
  label->object->Show();
  Tween::Scale(label, 1, RevealSeconds).RealTime();
  Tween::Color(label, color, RevealSeconds).RealTime();
}

Routine RevealAfter(float seconds, Ref<Label> label, std::string text, Color color = White) {
  co_await RealSeconds{seconds};
  label->SetText(text);
  Reveal(label, color);
}

Routine RunAfter(float seconds, Action action) {
  co_await RealSeconds{seconds};
  action.Run();
}

Routine ScoreRoutine(Ref<StageUI> overlay, int score) {
  co_await RealSeconds{0.5f};
  const Ref<Label> caption = overlay->ScoreTexts.at(0), total = overlay->ScoreTexts.at(1),
                   change = overlay->ScoreTexts.at(2);
  overlay->PVPScoreResult->Show();
  total->SetText(FormatText("{0:N0}", Root::Instance()->Ranking->PVPRankInfo.myData->Score));
  total->Color = ScoreColor;
  total->Color.a = 0;
  total->object->SetLocalScale(0.8f);
  change->SetText(FormatText(score >= 1 ? "(+{0})" : "({0})", score));
  change->Color = {1, 1, 1, 0};
  Reveal(caption);
  co_await RealSeconds{RevealSeconds};
  Tween::Scale(total, 1, RevealSeconds).RealTime();
  Tween::Color(total, ScoreColor, RevealSeconds).RealTime();
  Tween::Color(change, score >= 1 ? GainColor : LossColor, RevealSeconds).RealTime();
}

std::string Cleared(int stage) {
  return FormatText("{0} {1}", LocalizedText(LevelWord), stage);
}

void EndMatch(StageUI& overlay, Skeleton& banner, int score, Action action) {
  if (Shows(overlay.Win) || Shows(overlay.Lose)) return;
  Root::Instance()->SetTimeScale(1);
  PlayEntrance(banner);
  overlay.ActivatePVPScoreResult(score);
  if (const StageManager* stage = StageManager::Instance())
    for (const auto* team : {&stage->myTeamList, &stage->PVPEnemyList})
      for (const Ref<Player>& unit : *team)
        if (unit) unit->StopAI();
  overlay.StopStageTimer();
  overlay.StartRoutine(RunAfter(2.5f, std::move(action)));
  CloseRuneCards();
}

}  // namespace

void StageUI::ActivateFight(Action action) {
  if (Shows(Fight)) return;
  Fight->object->Show();
  Fight->Set("on").OnComplete(this, [this, action]() mutable {
    if (!Root::Instance()->IsLoadingStage) action.Run();
    Fight->object->Hide();
  });
}

void StageUI::ActivateClear(int stage, Action action) {
  if (!StartBanner(Clear, {ClearText, ClearGoldText})) return;
  ActivateClearText(Cleared(stage));
  clearHideRoutine = StartRoutine(RunAfter(4, [this] { Clear->object->Hide(); }));
  action.Run();
}

void StageUI::ActivateGoldDungeonClear(int stage, Action action, double goldEarning) {
  if (!StartBanner(Clear, {ClearText, ClearGoldText})) return;
  ActivateClearTextWithGold(Cleared(stage), goldEarning);
  action.Run();
}

void StageUI::ActivateGuildDungeonClear(int level, double damage, Action action) {
  if (!StartBanner(GuildDungeonClear, {GuildDungeonClearLevelText, GuildDungeonClearDamageText})) return;
  ActivateGuildDungeonClearText(level, damage);
  action.Run();
}

void StageUI::ActivateWin(Action action, int winPoint) {
  EndMatch(*this, *Win, winPoint, std::move(action));
}

void StageUI::ActivateLose(Action action, int losePoint) {
  EndMatch(*this, *Lose, -losePoint, std::move(action));
}

void StageUI::DeactivateResultUI() {
  StopRoutine(clearHideRoutine);
  for (const Ref<Skeleton>& banner : {Win, Lose, Fight, Clear, GuildDungeonClear}) banner->object->Hide();
  PVPScoreResult->Hide();
}

void StageUI::ActivateClearText(std::string text) {
  StartRoutine(RevealAfter(0.9f, ClearText, std::move(text)));
}

void StageUI::ActivateClearTextWithGold(std::string text, double gold) {
  ActivateClearText(std::move(text));
  StartRoutine(RevealAfter(1.05f, ClearGoldText, FormatText("{0:N0}", gold)));
}

void StageUI::ActivateGuildDungeonClearText(int level, double damage) {
  StartRoutine(RevealAfter(0.8f, GuildDungeonClearLevelText, LevelText(level)));
  StartRoutine(RevealAfter(0.9f, GuildDungeonClearDamageText,
                           FormatText("{0}\n+{1:N0}", LocalizedText(TotalDamageText), damage), DamageColor));
}

void StageUI::ActivatePVPScoreResult(int score) {
  StartRoutine(ScoreRoutine(this, score));
}

}  // namespace kestrune
