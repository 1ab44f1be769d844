#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/hud/HUD.h"
#include "game/modes/TopRank.h"
#include "game/modes/worldboss/lobby/UIWorldBossRankItem.h"
#include "game/modes/worldboss/lobby/WorldBossDragonSetting.h"
#include "game/modes/worldboss/lobby/WorldBossRankPopup.h"
#include "game/modes/worldboss/lobby/WorldBossRewardPopup.h"
#include "game/modes/worldboss/lobby/WorldBossSetting.h"
#include "game/modes/worldboss/lobby/WorldBossTeam.h"
#include "game/net/requests/Ranking.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(WorldBossSettingPopup);

namespace {

constexpr double FullServerDamage = 1e9;

bool IsEmpty(const std::vector<int>& slots) {
  return std::ranges::all_of(slots, [](int id) { return id == -1; });
}

}  // namespace

void WorldBossSettingPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BeginPeriod();
  const Root& root = *Root::Instance();
  WorldBossRankList &daily = root.Ranking->WorldBossRankInfo, &weekly = root.Ranking->WorldBossWeeklyRankInfo;
  for (WorldBossRankList* list : {&daily, &weekly})
    if (!list->MyRankData()) list->SetMyInitialRank();

  ChangeWorldBossTicket(root.UserData->WorldBossTicket);
  WorldBossTeam::Seed();
  ShowDeck();
  MyCharacterAnim->SetCustomAttachment(WornCostumes());
  ShowTopRanks(TopRankers, weekly.WorldBossRankDatas());
  DeactivateSettingPopup();
  WorldBossRankPopup->object->Hide();
  RewardPopup->object->Hide();
  CheckSettingDot();
  WorldBossTimer->Run(Countdown::NextDailyReset, Countdown::Clock);
  WorldBossWeeklyTimer->Run(Countdown::NextSeasonEnd);
  BindUIEventListener();
}

void WorldBossSettingPopup::BindButtons() {
  const auto openTab = [this](const Ref<Button>& button, int tab) {
    button->OnClick.Add(this, [this, tab] { ActivateSetting(tab); });
  };
  openTab(SettingBtn, WorldBossSetting::SkillTab);
  for (const Ref<DeckSlot>& slot : WorldBossSkillSlots) openTab(slot->Button, WorldBossSetting::SkillTab);
  for (const Ref<DeckSlot>& slot : WorldBossUnitSlots) openTab(slot->Button, WorldBossSetting::DragonTab);
  PlayBtn->OnClick.Add(this, &WorldBossSettingPopup::Play);
  RankBtn->OnClick.Add(this, [this] { WorldBossRankPopup->Initialize(); });
  RewardBtn->OnClick.Add(this, [this] { RewardPopup->Open(); });
  for (const Ref<Button>& button : ServerRewardBtns)
    button->OnClick.Add(this, &WorldBossSettingPopup::ActivateServerReward);
  WorldBossSetting->OnDeckChange.Add(this, &WorldBossSettingPopup::ShowDeck);
  WorldBossSetting->OnSeen.Add(this, &WorldBossSettingPopup::CheckSettingDot);
  Root::Instance()->OnChangeWorldBossTicket.Add(this, &WorldBossSettingPopup::ChangeWorldBossTicket);
}

void WorldBossSettingPopup::Play() {
  Root& root = *Root::Instance();
  if (!MayFight()) return;
  if (root.UserData->WorldBossTicket < 1) return ShowItemInfo(Item::WorldBossTicket);
  root.AddWorldBossTicket(-1, Contents::WORLD_BOSS);
  root.LoadWorldBoss();
  root.AddDailyQuestProgress(DailyQuestType::WorldBossPlay, 1);
  root.AddRouletteQuestProgress(RouletteQuestType::WorldBossPlay, 1);
}

void WorldBossSettingPopup::UpdateWorldBossServerDamage(std::int64_t damage) {
  ServerDamage->SetText(FormatText("{0:N0}", damage));
  ServerDamageGauge->Fill = Share(double(damage), FullServerDamage);
}

void WorldBossSettingPopup::ChangeWorldBossTicket(int ticket) {
  WorldBossTicket->SetText(std::to_string(ticket) + "/2");
}

void WorldBossSettingPopup::ShowDeck() {
  SetWorldBossUnitSlot();
  SetWorldBossSkillSlot();
  Ranking& ranks = *Root::Instance()->Ranking;
  ranks.WorldBossRankInfo.SetMyRankWorldBossDragon();
  ranks.WorldBossWeeklyRankInfo.SetMyRankWorldBossDragon();
  MyRankItem->Initialize(*ranks.WorldBossRankInfo.MyRankData());
}

void WorldBossSettingPopup::SetWorldBossUnitSlot() {
  ShowWorldBossDragons(WorldBossUnitSlots);
}

void WorldBossSettingPopup::SetWorldBossSkillSlot() {
  ShowCards(WorldBossSkillSlots, WorldBossTeam::Deck(), DeckPart::Skills);
}

// What is new matters only to a player who keeps the deck by hand.
void WorldBossSettingPopup::CheckSettingDot() {
  const ModeDeck& deck = WorldBossTeam::Deck();
  SettingDot->SetShown((WorldBossTeam::CanSetNewSkill.Get() == 1 && deck.SkillKey.Get() == 1) ||
                       (WorldBossTeam::CanSetNewDragon.Get() == 1 && deck.DragonKey.Get() == 1));
}

void WorldBossSettingPopup::ActivateSetting(int tab) {
  WorldBossSetting->Initialize(tab);
}

void WorldBossSettingPopup::DeactivateSettingPopup() {
  WorldBossSetting->object->Hide();
}

void WorldBossSettingPopup::ActivateServerReward() {
  ServerRewardPopup->Open();
}

bool WorldBossSettingPopup::IsAllSkillEmpty() {
  return IsEmpty(Root::Instance()->UserData->WorldBossSkillList);
}

bool WorldBossSettingPopup::IsAllDragonEmpty() {
  return IsEmpty(WorldBossTeam::Dragons());
}

void WorldBossSettingPopup::Close() {
  contentUI->DeactivateWorldBoss();
}

void WorldBossSettingPopup::Enter() {
  Root::Instance()->HUD->WorldBossButton->Press();
}

}  // namespace kestrune
