#include "game/arena/PVPUI.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/arena/DummyOpponents.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPBattleRecordPopup.h"
#include "game/arena/PVPRankPopup.h"
#include "game/arena/PVPRewardPopup.h"
#include "game/arena/PVPSettingPopup.h"
#include "game/arena/PVPStorePopup.h"
#include "game/data/GameData.h"
#include "game/data/StatType.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/PVPStoreData.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/hud/HUD.h"
#include "game/modes/deck/DeckSlot.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(PVPUI);

namespace {

constexpr int UpgradeText = 67501, DowngradeText = 67502;
// 1 once the player has pressed the settings button.
constexpr Setting<int> ArenaSet{"ArenaSet"};

const UserData& User() {
  return *Root::Instance()->UserData;
}

bool HasOfferWithinReach(int coins) {
  for (const PVPStoreData& offer : Root::Instance()->GameData->TableDataDic<PVPStoreData>()) {
    const auto bought = User().PVPStoreBuyCountDic.find(offer.ID);
    const int count = bought == User().PVPStoreBuyCountDic.end() ? 0 : bought->second;
    if (offer.Price <= coins && count < offer.Limit) return true;
  }
  return false;
}

}  // namespace

void PVPUI::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BeginPeriod();
  for (SubPopup* popup : std::initializer_list<SubPopup*>{SettingPopup.Get(), RankPopup.Get(), BattleListPopup.Get(),
                                                          StorePopup.Get(), RewardPopup.Get(), BattleRecordPopup.Get()})
    popup->object->Hide();
  SeedDeck();
  ShowDeck();
  ApplyBonusStat();
  CheckArenaSettingDot();
  MyCharacterAnim->SetCustomAttachment(WornCostumes());
  ChangePVPTicket(User().PVPTicket);
  ChangePVPCoin(User().PVPCoin);

  PVPRankInfo& ranks = ArenaRanks();
  ranks.DummyPlayerDatas = MakeDummyOpponents(DummyHeroSets, *ranks.myData);
  MyRankItem->Initialize(*ranks.myData);
  ShowTopRanks(TopRanks, ranks.playerDatas);
  MyLeague->SetTitle(ranks.myData->MyLeague);
  SetLeagueUpdateAnim(ranks.MyLeague);
  SeasonTime->Run(Countdown::NextSeasonEnd);
  BindUIEventListener();
}

void PVPUI::BindButtons() {
  SettingBtn->OnClick.Add(this, [this] {
    ArenaSet.Set(1);
    ActivateSettingPopup(DeckPart::Skills);
  });
  for (const Ref<DeckSlot>& slot : PVPSkillSlots)
    slot->Button->OnClick.Add(this, [this] { ActivateSettingPopup(DeckPart::Skills); });
  for (const Ref<DeckSlot>& slot : PVPUnitSlots) {
    const DeckPart part = slot == PVPUnitSlots.front() ? DeckPart::Dragon : DeckPart::Coworkers;
    slot->Button->OnClick.Add(this, [this, part] { ActivateSettingPopup(part); });
  }
  BattleButton->OnClick.Add(this, &PVPUI::PressBattle);
  StoreButton->OnClick.Add(this, &PVPUI::ActivateStorePopup);
  RankButton->OnClick.Add(this, [this] { RankPopup->Initialize(); });
  RewardButton->OnClick.Add(this, [this] { RewardPopup->Initialize(); });
  BattleRecordBtn->OnClick.Add(this, [this] { BattleRecordPopup->Initialize(); });
  LeagueAnimCloseBtn->OnClick.Add(this, [this] { LeagueUpdate->Hide(); });

  SettingPopup->OnDeckChange.Add(this, &PVPUI::ShowDeck);
  SettingPopup->OnTabSeen.Add(this, &PVPUI::CheckArenaSettingDot);
  StorePopup->OnPurchase.Add(this, [this] { ChangePVPCoin(User().PVPCoin); });
  Root::Instance()->OnChangePVPTicket.Add(this, &PVPUI::ChangePVPTicket);
  Root::Instance()->OnChangePVPCoin.Add(this, &PVPUI::ChangePVPCoin);
}

void PVPUI::SeedDeck() {
  const auto* dragon = Root::Instance()->GameData->GetTableDataByID<DragonInfoData>(User().PVPDragonIdx);
  if (dragon && dragon->Locked == 1) ArenaDeck().SetDragon(-1);
  ArenaDeck().FollowMain();
}

void PVPUI::ShowDeck() {
  ShowCards(PVPSkillSlots, ArenaDeck(), DeckPart::Skills);
  ShowUnits(PVPUnitSlots, ArenaDeck());
}

void PVPUI::ApplyBonusStat() {
  for (int index = 0; const StatType stat : {StatType::PATK, StatType::PHP, StatType::PDEF})
    BonusStat.at(index++)->SetText(FormatText("{0:0.0}%", Root::Instance()->GetHeroPVPStat(stat)));
}

void PVPUI::CheckArenaSettingDot() {
  const auto parts = {DeckPart::Skills, DeckPart::Coworkers, DeckPart::Dragon};
  SettingDot->SetShown(ArenaSet.Get() == 1 && std::ranges::any_of(parts, HasNewForArena));
}

void PVPUI::ChangePVPTicket(int count) {
  PVPTicket->SetText(FormatText("{0}/5", count));
  PVPPlayNotice->SetShown(count > 0);
}

void PVPUI::ChangePVPCoin(int coins) {
  PVPCoin->SetText(NumberText(coins));
  PVPShopNotice->SetShown(HasOfferWithinReach(coins));
}

// When a rise and a fall are both pending, the fall is shown at the next opening.
void PVPUI::SetLeagueUpdateAnim(int league) {
  LeagueUpdate->SetShown(UpgradeLeague || DownGradeLeague);
  if (!LeagueUpdate->IsShown()) return;
  const bool rises = UpgradeLeague;
  (rises ? UpgradeLeague : DownGradeLeague) = false;
  NewLeague->SetTitle(league);
  LeagueUpdateTitle->SetText(LocalizedText(rises ? UpgradeText : DowngradeText));
  LeagueAnimCloseBtn->Interactable = false;
  (rises ? LeagueDowngradeAnim : LeagueUpgradeAnim)->object->Hide();
  Skeleton& banner = *(rises ? LeagueUpgradeAnim : LeagueDowngradeAnim);
  Restart(banner, "on").OnComplete(this, [this] { LeagueAnimCloseBtn->Interactable = true; });
  banner.Queue("idle", true);
}

void PVPUI::PressBattle() {
  if (User().PVPTicket < 1) return ShowItemInfo(Item::PVPTicket);
  BattleListPopup->Initialize();
}

void PVPUI::ActivateSettingPopup(DeckPart tab) {
  SettingPopup->Initialize(tab);
}

void PVPUI::ActivateStorePopup() {
  StorePopup->Open();
  StorePopup->Initialize();
}

void PVPUI::DeactivateBattleListPopup() {
  BattleListPopup->object->Hide();
}

void PVPUI::Close() {
  contentUI->DeactivatePVP();
}

void PVPUI::Enter() {
  Root::Instance()->HUD->PVPButton->Press();
}

}  // namespace kestrune
