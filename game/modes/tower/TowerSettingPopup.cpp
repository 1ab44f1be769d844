#include "game/modes/tower/TowerSettingPopup.h"

#include <algorithm>
#include <array>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SetOut.h"
#include "game/arena/ranking/RankListView.h"
#include "game/data/StatType.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/modes/deck/DeckEditor.h"
#include "game/modes/deck/DeckSlot.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(TowerSettingPopup);

namespace {

const ModeDeck TowerDeck{.Skills = &UserData::TowerSkillList};

bool IsAllSkillEmpty() {
  return std::ranges::all_of(TowerDeck.Cards(DeckPart::Skills), [](int id) { return id == -1; });
}

}  // namespace

void TowerSettingPopup::Initialize(Ref<TowerPopup> lobby) {
  popup = lobby;
  Open();
  SkillSetting->object->Hide();
  if (IsAllSkillEmpty()) TowerDeck.CopyMain(DeckPart::Skills);
  ApplyBonusStat();
  RankScroll->InitItemView<TowerRankItem>(TowerSeason::Ranks().TowerRankDatas());
  MyCharacterAnim->SetCustomAttachment(WornCostumes());
  SetTowerSkillSlot();
}

void TowerSettingPopup::BindButtons() {
  StartBtn->OnClick.Add(this, &TowerSettingPopup::StartClimb);
  SettingBtn->OnClick.Add(this, &TowerSettingPopup::ActivateSkillSetting);
  for (const Ref<DeckSlot>& slot : TowerSkillSlots)
    slot->Button->OnClick.Add(this, &TowerSettingPopup::ActivateSkillSetting);
  SkillSetting->OnDeckChange.Add(this, &TowerSettingPopup::SetTowerSkillSlot);
}

void TowerSettingPopup::ApplyBonusStat() {
  for (int i = 0; const StatType stat : std::array{StatType::PATK, StatType::PHP, StatType::PDEF})
    BonusStat.at(i++)->SetText(FormatText("{0:0.0}%", Root::Instance()->GetHeroPVPStat(stat)));
}

void TowerSettingPopup::SetTowerSkillSlot() {
  ShowCards(TowerSkillSlots, TowerDeck, DeckPart::Skills);
}

void TowerSettingPopup::ActivateSkillSetting() {
  SkillSetting->Initialize(TowerDeck, 0);
}

void TowerSettingPopup::StartClimb() {
  if (!MaySetOut()) return;
  if (TowerSeason::Score() >= TowerSeason::TopFloor()) return Toast(Texts::TopFloor);
  Close();
  popup->ActivateEntranceAnim();
}

}  // namespace kestrune
