#include "game/net/requests/PlayerRankData.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/Deck.h"
#include "game/net/requests/ForeignData.h"
#include "game/net/requests/Profile.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

// Fills the fields of the base class, and returns the team, from which the caller fills the others.
template <class Kind = Deck>
std::optional<Kind> ReadEntry(const Json& listed, std::string_view deckKey, PlayerRankData& player) {
  const Json entry = ServerJson(listed), parts = ServerJson(entry[deckKey]);
  if (parts.Items().size() < 2) return std::nullopt;
  const Json document = ServerJson(parts.Items()[1]);
  Kind deck;
  try {
    if (!document["SkillList"].IsList()) throw DocumentError("it has no skills");
    ReadJson(document, deck);
  } catch (const DocumentError& error) {
    Log::Warning("The team of {} is left out: {}", ServerText(entry["account_id"]), error.what());
    return std::nullopt;
  }
  if (!player.ReadPlace(entry)) return std::nullopt;
  player.PlayerLevel = ForeignData::Level(deck.PlayerLevel);
  player.DragonIdx = ForeignData::DragonIdx(deck.DragonIdx);
  player.CombatPower = std::max(deck.CombatPower, 0);
  player.ProfileIcon = ForeignData::ProfileIcon(deck.ProfileIcon);
  player.MembershipStar = ServerNumber<int>(document["MembershipStar"], 0);
  player.CustomDic = Profile::KnownCostumes(deck.CustomizeDic);
  player.HeroClass = Profile::KnownClass(deck.HeroClass);
  return deck;
}

template <class Kind = Deck>
std::optional<Kind> ReadTeam(const Json& entry, std::string_view deckKey, TeamRankData& player) {
  auto deck = ReadEntry<Kind>(entry, deckKey, player);
  if (!deck) return deck;
  player.HeroSkills = ForeignData::Skills(deck->SkillList);
  player.Coworkers = ForeignData::Coworkers(deck->CoworkerList.value_or(TeamSlots<Coworker>()));
  return deck;
}

void ReadHero(const Profile& profile, PlayerRankData& player) {
  profile.ReadClass(player.HeroClass);
  profile.Read("PlayerLevel", player.PlayerLevel);
  profile.Read("ProfileIcon", player.ProfileIcon);
  if (!profile.Read("MembershipStar", player.MembershipStar)) player.MembershipStar = 0;
  player.PlayerLevel = ForeignData::Level(player.PlayerLevel);
  player.ProfileIcon = ForeignData::ProfileIcon(player.ProfileIcon);
}

}  // namespace

std::optional<Dragon> OwnedDragon(int idx) {
  const std::vector<Dragon>& dragons = Root::Instance()->UserData->DragonList;
  return std::size_t(idx) < dragons.size() ? std::optional(dragons[idx]) : std::nullopt;
}

const std::map<CustomizeType, int>& PlayerRankData::Look() const {
  return WearsOwnLook ? Root::Instance()->UserData->CustomizeDic : CustomDic;
}

int PlayerRankData::AccountNumber() const {
  int number = 0;
  std::from_chars(AccountID.data(), AccountID.data() + AccountID.size(), number);
  return number;
}

bool PlayerRankData::ReadPlace(const Json& listed) {
  const Json entry = ServerJson(listed);
  const auto account = ServerNumber<int>(entry["account_id"]), rank = ServerNumber<int>(entry["rank"]);
  const auto score = ServerNumber<double>(entry["score"]);
  if (!account || !rank || !score || !std::isfinite(*score) || entry["nickname"].IsNull()) {
    Log::Warning("A rank entry without account, name, score or rank is left out");
    return false;
  }
  constexpr int lastRank = 99'999'999;
  constexpr double highestScore = 1e19;
  AccountID = std::to_string(*account);
  Nickname = ForeignData::Name(ServerText(entry["nickname"]));
  Score = std::clamp(*score, 0.0, highestScore);
  Rank = std::min(*rank, lastRank);
  return true;
}

bool TowerRankData::Read(const Json& entry) {
  const auto deck = ReadEntry(entry, "infinity_tower_deck", *this);
  if (deck) HeroSkills = ForeignData::Skills(deck->SkillList);
  return deck.has_value();
}

bool StageRankData::Read(const Json& entry) {
  return ReadTeam(entry, "stage_deck", *this).has_value();
}

bool KillRankData::Read(const Json& entry) {
  return ReadTeam(entry, "battlepower_deck", *this).has_value();
}

void ConsumeRankData::ReadProfile(const Profile& profile) {
  if (!profile.HasDocument) return;
  ReadHero(profile, *this);
  profile.Read("CurrDragonIdx", DragonIdx);
  DragonIdx = ForeignData::DragonIdx(DragonIdx);
  CustomDic = profile.ReadCostumes();
  WearsOwnLook = false;
}

bool PVPPlayerData::Read(const Json& entry) {
  const auto deck = ReadTeam<PVPDeck>(entry, "herowar_deck", *this);
  if (!deck) return false;
  Dragon = ForeignData::Dragons({deck->Dragon}).front();
  CharacterStatData = ForeignData::Stats(deck->StatData);
  DragonStatData = ForeignData::Stats(deck->DragonStatData);
  return true;
}

void PVPPlayerData::ReadProfile(const Profile& profile) {
  if (!profile.HasDocument) return;
  ReadHero(profile, *this);
  profile.Read("DragonSword", DragonSword);
  DragonSword = ForeignData::Sword(DragonSword);
  profile.Read("Promotion", Promotion);
  Promotion = ForeignData::Promotion(Promotion);
  if (!profile.Read("DragonSwordRuneList", DragonSwordRune)) DragonSwordRune.clear();
  DragonSwordRune = ForeignData::Runes(DragonSwordRune);
  if (!profile.Read("FusionRunes", FusionRunes)) FusionRunes.clear();
  FusionRunes = ForeignData::FusionRunes(FusionRunes);
}

bool WorldBossRankData::Read(const Json& entry, bool weekly) {
  const auto deck = ReadTeam<WorldBossDeck>(entry, weekly ? "worldboss2_deck" : "worldboss_deck", *this);
  if (deck) WorldBossDragons = ForeignData::Dragons(deck->WorldBossDragons);
  return deck.has_value();
}

void WorldBossRankData::TakeOwnDragons() {
  WorldBossDragons.clear();
  for (const int idx : Root::Instance()->UserData->WorldBossDragonList) WorldBossDragons.push_back(OwnedDragon(idx));
}

}  // namespace kestrune
