#include "game/hud/Notices.h"

#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

namespace {

void Check(HUD& hud, Notice notice) {
  switch (notice) {
    case Notice::Hero: return hud.CheckHeroNotice();
    case Notice::Dragon: return hud.CheckDragonNotice();
    case Notice::DragonRelic: return hud.CheckDragonRelicNotice();
    case Notice::EquipmentBox: return hud.CheckEquipmentBoxNotice();
    case Notice::EquipmentStepUp: return hud.CheckEquipmentStepUpNotice();
    case Notice::Summon: return hud.CheckSummonNotice();
    case Notice::Shop: return hud.CheckShopNotice();
    case Notice::Pass: return hud.CheckPassNotice();
    case Notice::Fund: return hud.CheckFundNotice();
    case Notice::Membership: return hud.CheckMembershipNotice();
    case Notice::TotalSpend: return hud.CheckTotalSpendNotice();
    case Notice::FirstBuyChar: return hud.CheckFirstBuyCharNotice();
    case Notice::DailyQuest: return hud.CheckDailyQuestNotice();
    case Notice::WeeklyQuest: return hud.CheckWeeklyQuestNotice();
    case Notice::NewMapQuest: return hud.CheckNewMapQuestNotice();
    case Notice::TutorialQuest: return hud.CheckTutorialQuestNotice();
    case Notice::Roulette: return hud.CheckRouletteNotice();
    case Notice::ConsumeEventQuest: return hud.CheckConsumeEventQuestNotice();
    case Notice::Dungeon: return hud.CheckDungeonNotice();
    case Notice::Tower: return hud.CheckTowerNotice();
    case Notice::WorldBoss: return hud.CheckWorldBossNotice();
    case Notice::StageRankRuby: return hud.CheckStageRankRubyNotice();
    case Notice::Town: return hud.CheckTownNotice();
    case Notice::Guild: return hud.CheckGuildNotice();
    case Notice::Mail: return hud.CheckMailNotice();
    case Notice::Update: return hud.CheckUpdateNotice();
    case Notice::NewProfile: return hud.CheckNewProfileNotice();
  }
}

}  // namespace

void CheckNotices(std::initializer_list<Notice> notices) {
  for (const Notice notice : notices) Check(*Root::Instance()->HUD, notice);
}

}  // namespace kestrune
