#include "game/growth/dragons/DragonFrame.h"

#include <algorithm>
#include <limits>

#include "engine/base/Numbers.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonLevelData.h"
#include "game/growth/StatChange.h"
#include "game/growth/StatItem.h"
#include "game/growth/dragons/DragonEquipPopup.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/dragons/DungeonShortcut.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/quests/NavigatorHand.h"
#include "game/rules/Dungeon.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/ui/ButtonHoldHandler.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonFrame);

namespace {

// How long the effects of the new level and power are seen before the hand points at the new dragon.
constexpr float CelebrationSeconds = 1.5f;
constexpr int DragonText = 38005, HeroBonusText = 100153;
constexpr DungeonShortcut ToFruit{Dungeon::Orchard, DragonPopup::DragonTab, Tutorial::DragonFruitDungeon,
                                  Tutorial::DragonFruitDungeon};

// Never negative: after an update the table may ask for less than has already been fed.
int MissingExp() {
  return ToInt(
      std::max<std::int64_t>(std::int64_t(DragonFrame::GetLevelUpExp()) - Root::Instance()->UserData->DragonExp, 0));
}

}  // namespace

void DragonFrame::OnCreate() {
  LevelUpBtn->OnClick.Add(this, [this] { Feed(*LevelUpBtn, 1); });
  LevelUpDirectBtn->OnClick.Add(this, [this] { Feed(*LevelUpDirectBtn, std::numeric_limits<int>::max()); });
  ToFruit.Bind(GetFruitBtn, GetFruitDot);
  if (Root* root = Root::Instance()) root->OnChangeDragonFruit.Add(this, &DragonFrame::ChangeDragonFruit);
}

void DragonFrame::Initialize(Ref<DragonPopup> window, bool anim) {
  popup = window;
  TitleText->SetText(LocalizedText(DragonText));
  if (anim) PopTitle(Title);
  SetLevelStar();
  SetExp();
  UpdateStatItem();
  ToFruit.Show(*GetFruitBtn, *GetFruitDot);
  for (const auto& effect : {LevelUpFx, StatChangeFx1, StatChangeFx2}) effect->object->Hide();
}

bool DragonFrame::IsMaxLevel() {
  const Root& root = *Root::Instance();
  return root.UserData->DragonLevel >= root.GameData->TableDataDic<DragonLevelData>().size();
}

bool DragonFrame::CanFeed() {
  return !IsMaxLevel() && Root::Instance()->UserData->DragonFruit >= 1;
}

int DragonFrame::GetLevelUpExp() {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<DragonLevelData>(root.UserData->DragonLevel);
  return row ? row->Exp : std::numeric_limits<int>::max();
}

void DragonFrame::SetLevelStar() {
  const int level = Root::Instance()->UserData->DragonLevel;
  SetLevelText(*CurrLevel, level);
  NextLevel->SetText(IsMaxLevel() ? "MAX" : FormatText("Lv.{0}", level + 1));
}

void DragonFrame::SetExp() {
  const UserData& user = *Root::Instance()->UserData;
  ExpText->SetText(IsMaxLevel() ? "MAX" : FormatText("{0}/{1}", user.DragonExp, GetLevelUpExp()));
  ExpFill->Fill = IsMaxLevel() || MissingExp() == 0 ? 1 : float(user.DragonExp) / float(GetLevelUpExp());
  ChangeDragonFruit(user.DragonFruit);
}

void DragonFrame::ChangeDragonFruit(int amount) {
  LevelUpNoticeDot->SetShown(CanFeed());
  DirectLevelUpNoticeDot->SetShown(CanFeed());
  LevelUpDirectCount->SetText(NumberText(std::min(MissingExp(), amount)));
}

void DragonFrame::UpdateStatItem() {
  const UserData& user = *Root::Instance()->UserData;
  std::size_t row = 0;
  for (const int level : {user.DragonLevel, user.DragonLevel + 1}) {
    const DragonStats stats = DragonStats::AtLevel(user.CurrDragonIdx, level);
    for (const double value : {stats.ATK, stats.HP, stats.DEF}) StatItems.at(row++)->SetStat(NumberText(ToInt(value)));
  }
  const int above = user.DragonLevel - 1;
  BonusStat->SetText(Localized(HeroBonusText, (above + above / 10) * 10));
}

void DragonFrame::ActivateStatChagneFx() {
  PlayOnce(StatChangeFx1, "stat1");
  PlayOnce(StatChangeFx2, "stat2");
}

void DragonFrame::Feed(Button& button, int mostFruit) {
  if (IsMaxLevel()) return Toast(Texts::HighestLevel);
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  if (MissingExp() > 0) {
    const int fruit = std::min({mostFruit, MissingExp(), user.DragonFruit});
    if (fruit < 1 || !root.AddDragonFruit(-fruit, Contents::DRAGON_LEVEL_UP)) return ShowItemInfo(Item::DragonFruit);
    SaveManager::SetEncrypted(user.DragonExp, user.DragonExp + fruit, UserData::DataType::UserInfo);
  }
  SFXManager::Instance()->PlaySFX("DragonEat", 1);
  if (MissingExp() == 0) LevelUp();
  SetExp();
  CropList.Launch(*this, "icon_dragon_fruit", button.object, CropsEndPos, {8, 4}, [this] {
    Skeleton& dragon = *popup->DragonInfo->DragonAnim;
    dragon.Set("eat");
    dragon.Queue("idle", true);
    PlayOnce(LevelUpFx, "on");
  });
  popup->CheckDragonNotice();
}

void DragonFrame::LevelUp() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const StatChange change;
  SaveManager::SetEncrypted(user.DragonExp, user.DragonExp - GetLevelUpExp(), UserData::DataType::UserInfo);
  root.UpgradeDragonLevel();

  SetLevelStar();
  UpdateStatItem();
  ContentUI::Instance().HeroPopup->CheckPromoteNotice();
  popup->DragonInfo->UpdateDragonLevel();
  popup->DragonInfo->InitializeDragonItems();
  if (TownTasks::OpenTrips(root)) OnScreen::AnnounceTrips();
  bool hasNewDragon = false;
  for (const TransformationDataContainer& dragon : root.TransformationData->DataList) {
    if (!IsDragonListed(dragon) || dragon.SpecialDragonIdx >= 0 || dragon.UnlockLevel != user.DragonLevel) continue;
    AnnounceNewDragon(dragon.DragonIdx, change);
    hasNewDragon = true;
  }
  root.HUD->ActivateLevelUpEffect();
  // The banner with the combat power would cover the new dragon, so AnnounceNewDragon shows it afterwards.
  if (hasNewDragon) return RefreshHeroStats();
  change.Announce();
}

void DragonFrame::AnnounceNewDragon(int dragonIdx, const StatChange& change) {
  popup->DragonEquipPopup->NewDragons.insert(dragonIdx);
  const auto pointAtIt = [this, dragonIdx] {
    const Ref<DragonItem> item = popup->DragonInfo->Reveal(dragonIdx);
    if (!item || !item->object->IsShownInTree()) return;
    const Ref<NavigatorHand> hand = Root::Instance()->HUD->NavigatorHand;
    const Vec3 position = item->object->WorldPosition();
    hand->ActivateHand();
    hand->object->SetWorldPosition(position - Vec3{0, 10 * hand->object->WorldScale().y, 0});
    hand->MoveTo(position, 0.8f, {hand.Get(), [hand] { hand->Light->Show(); }});
  };
  const auto celebrate = [this, change, pointAtIt] {
    change.Announce();
    CallLaterInRealTime(CelebrationSeconds, pointAtIt);
  };
  ContentUI::Instance().ActivateDragonGetEffect(dragonIdx, {this, celebrate});
}

}  // namespace kestrune
