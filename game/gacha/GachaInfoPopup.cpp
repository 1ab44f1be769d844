#include "game/gacha/GachaInfoPopup.h"

#include "engine/device/Community.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/Language.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/net/RemoteData.h"

namespace kestrune {

REGISTER(GachaInfoPopup);

namespace {

constexpr int TitleText = 3527;

}  // namespace

void GachaInfoPopup::OnCreate() {
  PrevBtn->OnClick.Add(this, [this] { UpdateGachaProbability(currLevel - 1); });
  NextBtn->OnClick.Add(this, [this] { UpdateGachaProbability(currLevel + 1); });
  CloseBtn->OnClick.Add(this, [this] { summonPopup->DeactivateGachaInfo(); });
  ShowInfoBtn->OnClick.Add(
      this, [] { Community::Get().OpenBoard(std::int32_t(Root::Instance()->RemoteData->ProbTableKey)); });
}

void GachaInfoPopup::Initialize(Ref<SummonPopup> menu, int category) {
  summonPopup = menu;
  ShowInfoBtn->object->SetShown(Root::Instance()->DeviceLanguage == Language::Korean);
  if (category < 0 || category >= SummonCategory::Count) return;
  idx = category;
  UpdateGachaProbability(SummonCategory::At(idx).Progress().Level);
}

void GachaInfoPopup::UpdateGachaProbability(int level) {
  currLevel = level;
  Level->SetText(Localized(TitleText, level));
  const SummonCategory& category = SummonCategory::At(idx);
  const std::optional<GradeWeights> weights = category.Weights(level);
  for (int grade = 0; grade < SummonGrades; ++grade)
    Items.at(grade)->Initialize(GachaProbabilityItem::GradeName(grade),
                                weights ? GachaProbabilityItem::ChanceText(weights->at(grade)) : "");
  PrevBtn->object->SetShown(level > 1);
  NextBtn->object->SetShown(level < category.WeightLevels());
}

}  // namespace kestrune
