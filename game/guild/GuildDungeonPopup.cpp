/*
 * Shows the guild dungeons, unlocks the one of the day and fetches the damage ranking. DOW, BossHP
 * and BossLevel must be set before Initialize: the first picks the day's dungeon, which decides
 * the unlocked item and the scroll position, and the others feed the health gauge. The ranking
 * arrives later, refills an info window that is already open, and opens one itself if
 * LoadFromDungeon is set.
 */
#include "game/guild/GuildDungeonPopup.h"

#include <array>
#include <chrono>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/GuildDungeonData.h"
#include "game/guild/Membership.h"
#include "game/guild/raid/GuildDungeonInfoPopup.h"
#include "game/guild/raid/GuildDungeonItem.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildDungeonPopup);

namespace {

// Indexed by weekday with Sunday as 0: Monday to Friday give dungeons 0 to 4, while Saturday and
// Sunday share dungeon 5.
constexpr std::array DungeonOfWeekday = {5, 0, 1, 2, 3, 4, 5};
constexpr std::array ScrollPositions = {1.f, 0.75f, 0.55f, 0.35f, 0.15f, 0.f};

int KoreanWeekday() {
  const TimeManager::Date now = TimeManager::GetKoreanDateTimeFromUnixTime(Root::Instance()->TimeManager->NowTime);
  // Flooring to days makes the weekday change at midnight in Korea. The result runs from 0 for
  // Sunday to 6 for Saturday, as DungeonOfWeekday expects.
  return int(std::chrono::weekday(std::chrono::floor<std::chrono::days>(now)).c_encoding());
}

}  // namespace

void GuildDungeonPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BeginPeriod();
  DeactivateDungeonInfoPopup();
  InitilalizeDungeonItems();
  if (const int today = DungeonOfToday(); today >= 0) ScrollRect->SetVerticalPosition(ScrollPositions[today]);
  SetRankData();
  BindUIEventListener();
}

void GuildDungeonPopup::BindButtons() {
  for (int i = 0; i < std::ssize(GuildDungeonItems); ++i)
    GuildDungeonItems[i]->Button->OnClick.Add(this, [this, i] { ShowInfo(i); });
}

int GuildDungeonPopup::DungeonOfToday() const {
  // Without a day from the server, the Korean weekday still unlocks an item, but ShowInfo then
  // answers a press with a message only.
  const int day = DOW != -1 ? DOW : KoreanWeekday();
  return day >= 0 && day < std::ssize(DungeonOfWeekday) ? DungeonOfWeekday[day] : -1;
}

void GuildDungeonPopup::InitilalizeDungeonItems() {
  const RemoteData& remote = *Root::Instance()->RemoteData;
  const bool allOpen = remote.IsTestVersion() && remote.FreeGuildDungeon;
  for (int i = 0; i < std::ssize(GuildDungeonItems); ++i)
    GuildDungeonItems[i]->Initialize(*this, i, allOpen || i == DungeonOfToday());
}

void GuildDungeonPopup::SetRankData() {
  ClearRanks();
  Root::Instance()->HttpRequest->GetGuildDungeonRankers(
      Membership::Guild().id, false, [this](const Json& rankers, bool ok) {
        if (!ok) return;
        ReadRanks(rankers, "dungeon_damage_amount");
        DropFormerMembers();
        if (IsOpen(GuildDungeonInfoPopup)) GuildDungeonInfoPopup->Lobby->SetRankItems(*this);
        // The exchange clears the flag even when the window is hidden by now, so one request opens
        // the info at most once. A failed answer returns earlier and leaves the flag set.
        if (std::exchange(LoadFromDungeon, false) && object->IsShownInTree())
          ShowInfo(Root::Instance()->GuildDungeonIdx);
      });
}

void GuildDungeonPopup::ShowInfo(int dungeon) {
  if (GuildDungeonItems.at(dungeon)->Locked->IsShown()) return;
  DOW == -1 ? Toast(Texts::NotNow) : GuildDungeonInfoPopup->Initialize(*this, dungeon);
}

void GuildDungeonPopup::SetHPGauge(int dungeon, Image& gauge, Label& text) {
  const GameData& tables = *Root::Instance()->GameData;
  const auto* row = tables.GetTableDataByID<GuildDungeonData>(dungeon);
  const auto* boss = row ? tables.GetTableDataByID<CharacterData>(row->BossCharacterKey) : nullptr;
  // HPMOD is added for each level above the first: HP 1000, HPMOD 200 and level 4 give 1000 + 200
  // * 3 = 1600. If either table row is missing, the full health is 0.
  BossEntireHP = boss ? boss->HP + boss->HPMOD * (double(BossLevel) - 1) : 0;
  gauge.Fill = Share(BossHP, BossEntireHP);
  text.SetText(FormatText("{0:N2}%", gauge.Fill * 100));
}

void GuildDungeonPopup::DeactivateDungeonInfoPopup() {
  GuildDungeonInfoPopup->object->Hide();
}

void GuildDungeonPopup::Close() {
  contentUI->DeactivateGuildDungeonPopup();
}

void GuildDungeonPopup::Enter() {
  contentUI->ActivateGuildDungeonPopup(false);
}

}  // namespace kestrune
