// Both sides of an arena match. The opponent's lists may have any length and hold unknown ids.
#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/PromotionData.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/PVPSkillSocket.h"
#include "game/hud/overlay/StageUIRuneItem.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int Nothing = -1;

void ShowHealth(const Player& hero, Image& gauge, Label& number) {
  gauge.Fill = Share(hero.HP, hero.EntireHP);
  number.SetText(std::to_string(ToInt64(RoundEven(std::max(hero.HP, 0.0)))));
}

void ShowRunes(const std::vector<Ref<StageUIRuneItem>>& row, const std::vector<int>& runes,
               const std::vector<FusionRune>& fusionRunes) {
  for (std::size_t i = 0; i < row.size(); ++i) {
    const int id = i < runes.size() ? runes[i] : Nothing;
    if (id < FirstFusionRune) {
      row[i]->Initialize(id, 0);
    } else {
      const std::size_t kind = id - FirstFusionRune;
      const bool isKnown = kind < fusionRunes.size();
      row[i]->Initialize(isKnown ? id : Nothing, isKnown ? fusionRunes[kind].LV : 0);
    }
  }
}

}  // namespace

void StageUI::SetPVPMyHPFraction(Ref<Player> player) {
  ShowHealth(*player, *PVPMyHPGauge, *PVPMyHP);
}

void StageUI::SetPVPEnemyHPFraction(Ref<Player> player) {
  ShowHealth(*player, *PVPEnemyHPGauge, *PVPEnemyHP);
}

void StageUI::SetPVPMyLevel(int level) {
  PVPMyLevel->SetText("LV." + std::to_string(level));
}

void StageUI::SetPVPEnemyLevel(int level) {
  PVPEnemyLevel->SetText("LV." + std::to_string(level));
}

void StageUI::SetPVPEnemyPromotion(int promotion) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<PromotionData>(promotion);
  PVPEnemyPromotionIcon->Sprite = row ? Sprite::Find(row->IconSprite) : nullptr;
  PVPEnemyPromotion->SetText(row ? LocalizedText(row->NameKey) : "");
}

void StageUI::SetPVPEnemyNickname(std::string_view nickname) {
  PVPEnemyNickname->SetText(nickname);
}

void StageUI::UpdateMyPVPSkillSocket(Ref<HeroSkillExecutor> executor) {
  const UserData& user = *Root::Instance()->UserData;
  for (std::size_t i = 0; i < MyPVPSkills.size(); ++i) {
    const auto owned = user.HeroSkillDic.find(i < user.PVPSkillList.size() ? user.PVPSkillList[i] : Nothing);
    const bool isSet = owned != user.HeroSkillDic.end();
    MyPVPSkills[i]->Initialize(executor, isSet ? owned->first : Nothing, isSet ? owned->second.LV : Nothing);
  }
}

void StageUI::UpdateEnemyPVPSkillSocket(const PVPPlayerData& data, Ref<HeroSkillExecutor> executor) {
  for (std::size_t i = 0; i < EnemyPVPSkills.size(); ++i) {
    const bool isSet = i < data.HeroSkills.size() && data.HeroSkills[i];
    EnemyPVPSkills[i]->Initialize(executor, isSet ? data.HeroSkills[i]->ID : Nothing,
                                  isSet ? data.HeroSkills[i]->LV : Nothing);
  }
}

void StageUI::UpdateMyRuneUI(const std::vector<int>& runeID, const std::vector<FusionRune>& fusionRunes) {
  ShowRunes(MyTeamRuneItems, runeID, fusionRunes);
}

void StageUI::UpdateEnemyRuneUI(const std::vector<int>& runeID, const std::vector<FusionRune>& fusionRunes) {
  ShowRunes(EnemyTeamRuneItems, runeID, fusionRunes);
}

}  // namespace kestrune
