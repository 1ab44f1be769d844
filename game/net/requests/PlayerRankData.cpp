#include "game/net/requests/PlayerRankData.h"

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/Deck.h"
#include "game/net/requests/Profile.h"
#include "game/state/Records.h"
#include "game/state/StateTables.h"

namespace kestrune {
namespace {

template <class Record>
TeamSlots<Record> ReadyToPlay(TeamSlots<Record> slots, const auto&... tables) {
  for (std::optional<Record>& slot : slots)
    if (slot) slot->InitInfo(tables...);
  return slots;
}

void ReadPlace(const Json& entry, PlayerRankData& player) {
  player.AccountID = ServerText(entry["account_id"]);
  player.Nickname = ServerText(entry["nickname"]);
  player.Score = ServerNumber<double>(entry["score"], 0);
  player.Rank = ServerNumber<int>(entry["rank"], -1);
}

// Fills what all kinds of players have, and gives the team for the rest.
template <class Kind = Deck>
std::optional<Kind> ReadEntry(const Json& listed, std::string_view deckKey, PlayerRankData& player) {
  const Json entry = ServerJson(listed), parts = ServerJson(entry[deckKey]);
  if (parts.Items().size() < 2) return std::nullopt;
  const Json document = ServerJson(parts.Items()[1]);
  Kind deck;
  try {
    ReadJson(document, deck);
  } catch (const DocumentError& error) {
    Log::Warning("The team of {} is left out: {}", ServerText(entry["account_id"]), error.what());
    return std::nullopt;
  }
  ReadPlace(entry, player);
  player.PlayerLevel = deck.PlayerLevel;
  player.DragonIdx = deck.DragonIdx;
  player.CombatPower = deck.CombatPower;
  player.ProfileIcon = deck.ProfileIcon;
  player.MembershipStar = ServerNumber<int>(document["MembershipStar"], 0);
  player.CustomDic = Profile::KnownCostumes(deck.CustomizeDic);
  player.HeroClass = Profile::KnownClass(deck.HeroClass);
  return deck;
}

template <class Kind = Deck>
std::optional<Kind> ReadTeam(const Json& entry, std::string_view deckKey, TeamRankData& player) {
  auto deck = ReadEntry<Kind>(entry, deckKey, player);
  if (!deck) return deck;
  player.HeroSkills = ReadyToPlay(deck->SkillList);
  player.Coworkers = ReadyToPlay(deck->CoworkerList.value_or(TeamSlots<Coworker>()));
  return deck;
}

void ReadHero(const Profile& profile, PlayerRankData& player) {
  profile.ReadClass(player.HeroClass);
  profile.Read("PlayerLevel", player.PlayerLevel);
  profile.Read("ProfileIcon", player.ProfileIcon);
  if (!profile.Read("MembershipStar", player.MembershipStar)) player.MembershipStar = 0;
}

}  // namespace

bool TowerRankData::Read(const Json& entry) {
  const auto deck = ReadEntry(entry, "infinity_tower_deck", *this);
  if (deck) HeroSkills = ReadyToPlay(deck->SkillList);
  return deck.has_value();
}

bool StageRankData::Read(const Json& entry) {
  return ReadTeam(entry, "stage_deck", *this).has_value();
}

bool KillRankData::Read(const Json& entry) {
  return ReadTeam(entry, "battlepower_deck", *this).has_value();
}

void ConsumeRankData::Read(const Json& entry) {
  ReadPlace(ServerJson(entry), *this);
}

void ConsumeRankData::ReadProfile(const Profile& profile) {
  if (!profile.HasDocument) return;
  ReadHero(profile, *this);
  profile.Read("CurrDragonIdx", DragonIdx);
  CustomDic = profile.ReadCostumes();
}

bool PVPPlayerData::Read(const Json& entry) {
  const auto deck = ReadTeam<PVPDeck>(entry, "herowar_deck", *this);
  if (!deck) return false;
  Dragon = deck->Dragon;
  if (Dragon) Dragon->InitInfo(StateTables::OfRoot());
  CharacterStatData = deck->StatData;
  DragonStatData = deck->DragonStatData;
  return true;
}

void PVPPlayerData::ReadProfile(const Profile& profile) {
  if (!profile.HasDocument) return;
  ReadHero(profile, *this);
  profile.Read("DragonSword", DragonSword);
  if (DragonSword < 0 || DragonSword >= int(Root::Instance()->DragonSwordData->DataList.size())) DragonSword = -1;
  profile.Read("Promotion", Promotion);
  if (!profile.Read("DragonSwordRuneList", DragonSwordRune)) DragonSwordRune.assign(6, -1);
  if (!profile.Read("FusionRunes", FusionRunes)) FusionRunes.clear();
  InitEach(FusionRunes, StateTables::OfRoot());
}

bool WorldBossRankData::Read(const Json& entry, bool weekly) {
  const auto deck = ReadTeam<WorldBossDeck>(entry, weekly ? "worldboss2_deck" : "worldboss_deck", *this);
  if (deck) WorldBossDragons = ReadyToPlay(deck->WorldBossDragons, StateTables::OfRoot());
  return deck.has_value();
}

}  // namespace kestrune
