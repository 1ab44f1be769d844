/*
 * Shows one farm structure and starts or speeds up its upgrade. The popup keeps just the index and
 * builds a fresh FarmStructure whenever it draws or acts, so it reads the saved state of that
 * moment. UpdateUI redraws the whole from that state, and has to follow any change made here.
 */
#include "game/town/farm/FarmStructureInfoPopup.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/FarmTableData.h"
#include "game/town/TownClock.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmStructure.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(FarmStructureInfoPopup);

namespace {

constexpr int HouseText = 41501, NoHammersText = 100007;

}  // namespace

void FarmStructureInfoPopup::Initialize(Ref<FarmContent> farm, int structure) {
  Open();
  BindUIEventListener();
  content = farm;
  idx = structure;
  for (int i = 0; i < std::ssize(Pictures); ++i) Pictures[i]->SetShown(i == idx);
  UpdateUI();
}

void FarmStructureInfoPopup::BindButtons() {
  LevelUpBtn->OnClick.Add(this, &FarmStructureInfoPopup::StartLevelUp);
  // The structure is made at the press, not at binding, because idx changes with each opening.
  AccelerateBtn->OnClick.Add(this, [this] { FarmStructure(idx).Timer().OfferTickets(Contents::FARM); });
  AdAccelerateBtn->OnClick.Add(this, [this] { FarmStructure(idx).Timer().OfferAd({this, [this] { UpdateUI(); }}); });
}

void FarmStructureInfoPopup::UpdateUI() {
  const FarmStructure structure(idx);
  const bool isMax = structure.IsMaxLevel();
  // The names have consecutive text numbers: structure 2 takes 41501 + 2 = 41503.
  StructureName->SetText(FormatText("Lv.{0}  {1}", structure.Level(), LocalizedText(HouseText + idx)));
  SetStat();
  MaxLevel->SetShown(isMax);
  LevelUpBtn->object->SetShown(!isMax && !structure.IsUpgrading());
  LevelUpPrice->SetText(NumberText(structure.Price()));
  AccelButtons->SetShown(!isMax && structure.IsUpgrading());
  // The dog and the carriage are left with the ad as their way to speed up.
  AccelerateBtn->object->SetShown(idx == FarmStructure::House);
  Timer->SetText(TownClock::Tight(structure.Timer().Remaining()));
  structure.Timer().ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
}

void FarmStructureInfoPopup::SetStat() {
  const FarmStructure structure(idx);
  const FarmTableData& row = structure.Row();
  // The shortest of the three lists decides, so no stat is read without its label, base or step.
  const std::size_t count = std::min({row.StatKey.size(), row.StatBase.size(), row.StatMod.size()});
  for (std::size_t i = 0; i < Stats.size(); ++i) {
    Stats[i]->SetShown(i < count);
    if (i >= count) continue;
    const auto write = [&](std::string_view label, std::string_view text) {
      Stats[i]->Find(label)->Get<Label>()->SetText(text);
    };
    // With base 10, step 5 and level 3, next is 25 and the present value 20; at level 1 the
    // present value is the base itself. Widening before the product keeps it from overflowing an
    // int.
    const std::int64_t next = row.StatBase[i] + std::int64_t(row.StatMod[i]) * structure.Level();
    write("Title", LocalizedText(row.StatKey[i]));
    write("Value", NumberText(next - row.StatMod[i]));
    write("Next", NumberText(next));
  }
}

void FarmStructureInfoPopup::StartLevelUp() {
  const FarmStructure structure(idx);
  // FarmStructure::StartLevelUp checks nothing but the payment, so a running upgrade or a full
  // level must be turned away here, before hammers are spent.
  if (structure.IsUpgrading() || structure.IsMaxLevel()) return;
  if (!structure.StartLevelUp()) return Toast(NoHammersText);
  content->RefreshStructures();
  UpdateUI();
  RefreshTown();
}

}  // namespace kestrune
