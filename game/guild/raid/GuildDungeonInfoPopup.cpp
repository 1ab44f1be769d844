#include "game/guild/raid/GuildDungeonInfoPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/StatType.h"
#include "game/data/records/GuildDungeonData.h"
#include "game/data/records/ItemTableData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/Membership.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/state/UserData.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildDungeonInfoPopup);

namespace {

constexpr int StartText = 98000;
constexpr int WyrmDungeon = 5;
constexpr float BossScale = 1.3f, WyrmScale = 1;

}  // namespace

void GuildDungeonInfoPopup::Initialize(GuildDungeonPopup& popup, int idx) {
  id = idx;
  dungeonLevel = popup.BossLevel;
  Open();
  Lobby->Initialize(GuildRaid::Dungeon);
  Lobby->SetRankItems(popup);
  SetDungeonInfo();
  popup.SetHPGauge(id, *GaugeFill, *GaugeFillText);

  const Root& root = *Root::Instance();
  RecommendPower->SetText(FormatText("{0:N0}", root.GetAllCombatPower()));
  for (int i = 0; const StatType stat : {StatType::PATK, StatType::PHP, StatType::PDEF})
    BonusStat.at(i++)->SetText(FormatText("{0:0.0}%", root.GetHeroPVPStat(stat)));
}

void GuildDungeonInfoPopup::SetDungeonInfo() {
  const GuildDungeonData& row = RequiredRow<GuildDungeonData>(id);
  DungeonName->SetText(LocalizedText(row.NameKey));
  SetLevelText(*DungeonLevel, dungeonLevel);
  Reward1->Sprite = Sprite::Find(RequiredRow<ItemTableData>(row.RewardKey[0]).Icon);
  Reward2->Sprite = Sprite::Find(RequiredRow<ItemTableData>(row.RewardKey[1]).Icon);
  FrameAsItem(*Reward1, row.RewardKey[0]);
  FrameAsItem(*Reward2, row.RewardKey[1]);
  const float scale = id == WyrmDungeon ? WyrmScale : BossScale;
  BossCharacter->object->SetLocalScale(Vec3(-scale, scale, scale));
  BossCharacter->SetData(CharacterFigure(row.BossCharacterKey));
  BossCharacter->Set("idle", true);
}

void GuildDungeonInfoPopup::BindButtons() {
  Lobby->StartBtn->OnClick.Add(this, [this] {
    const Root& root = *Root::Instance();
    if (root.UserData->GuildDungeonTicket < 1) return ShowItemInfo(Item::GuildDungeonTicket);
    Confirm(Localized(StartText), {this, [this] { StartFight(); }});
  });
}

void GuildDungeonInfoPopup::StartFight() const {
  Root& root = *Root::Instance();
  // The day may have ended before the player confirmed, and that has closed the window.
  if (!object->IsShownInTree() || !object->GetInParents<GuildDungeonPopup>()->MayFight()) return;
  if (!root.AddGuildDungeonTicket(-1, Contents::GUILD_DUNGEON)) return;
  Membership::RefreshNotices();
  root.GuildDungeonIdx = id;
  root.GuildDungeonLevel = dungeonLevel;
  root.SFXManager->StopBGM();
  root.LoadGuildDungeon();
}

}  // namespace kestrune
