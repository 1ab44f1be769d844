#include "game/hud/HUD.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/hud/NicknameLabels.h"
#include "game/hud/Notices.h"
#include "game/net/RemoteData.h"
#include "game/quests/Quest.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(HUD);

namespace {

Routine CheckTimeRoutine(Ref<HUD> hud) {
  co_await Seconds{2};
  hud->CheckBoxLevelUp();
  hud->CheckPVPTimer();
}

}  // namespace

void HUD::OnStart() {
  Root& root = *Root::Instance();
  root.OnChangeGold.Add(this, &HUD::ChangeGold);
  root.OnChangeDia.Add(this, &HUD::ChangeDia);
  root.OnChangeBox.Add(this, &HUD::ChangeBoxCount);
}

void HUD::OnFrame() {
  CheckPowerSaveMode();
  CheckAutoCombat();
}

void HUD::RefreshLater(Refresh refresh) {
  if (std::ranges::find(outdated, refresh) == outdated.end()) outdated.push_back(refresh);
}

void HUD::OnLateFrame() {
  for (std::size_t i = 0; i < outdated.size(); ++i) Guarded(this, "refresh", [&] { outdated[i](*this); });
  outdated.clear();
}

void HUD::Initialize() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  BindUIEventListener();
  ChangeGold(user.Gold);
  ChangeDia(user.Dia);
  ChangeBoxCount(user.ItemBox);
  SetKillCountText();
  Quest->ShowSavedQuest();
  SetExp();
  SetBoxLevel();
  UpdatePlayerLevel();

  CheckTutorial();
  using enum Notice;
  CheckNotices({Hero, Summon, Guild, Dragon, Dungeon});
  CheckFarmingNotice();
  CheckNotices({DailyQuest, NewMapQuest, TutorialQuest, Shop, Update, Mail, StageRankRuby, Town, Tower});
  UpdateCombatPower();
  CheckNotices({EquipmentStepUp, WeeklyQuest, Pass, Fund, Membership, TotalSpend, WorldBoss});
  CheckLinkAccountNotice();
  CheckLinkAccountButton();
  RouletteButton->object->Show();
  DeactivateAllUIBtn->object->SetShown(root.RemoteData->IsTestVersion());

  ShowNickname();
  UpdateProfileIcon();
  UpdateMembershipMedal();
  UpdatePromotion();
  UpdateDragonButtonIcon();
  UpdateLastAddedEquipment();

  AutoCombat = true;
  IsAutoSkill = user.Tutorial > Tutorial::Start;
  SetAutoCombatAnim();
  SetAutoDragonSkillButtonAnim();
  StartRoutine(CheckTimeRoutine(this));
  SetEquipmentBoxButtonAnim();
  VillageExitBtn->Hide();
  ActivateAutoDragonSkillButton(false);
}

}  // namespace kestrune
