#include "game/growth/hero/PromotionPopup.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/promotion/PromotionBonusPopup.h"
#include "game/growth/hero/promotion/PromotionCondItem.h"
#include "game/growth/hero/promotion/PromotionUpgradePopup.h"
#include "game/growth/hero/promotion/Ranks.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PromotionPopup);

namespace {

using Topic = UserData::DataType;

constexpr int PromotionText = 38011, RubiesPerMission = 100;

}  // namespace

void PromotionPopup::OnCreate() {
  for (int i = 0; i < int(PromotionCondItems.size()); ++i)
    PromotionCondItems[i]->Button->OnClick.Add(this, [this, i] { Claim(i); });
  PromoBtn->OnClick.Add(this, &PromotionPopup::Promote);
  StatBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateHeroStat(); });
  StatBonusBtn->OnClick.Add(this, [this] {
    BonusPopup->Open();
    BonusPopup->Initialize();
  });
}

void PromotionPopup::Initialize(Ref<HeroPopup> window) {
  popup = window;
  TitleText->SetText(LocalizedText(PromotionText));
  InitInfo();
  UpdateCombatPower();
  BonusPopup->object->Hide();
  UpgradePopup->object->Hide();
}

bool PromotionPopup::IsMaxPromotion() {
  return Root::Instance()->UserData->Promotion >= HighestRank();
}

bool PromotionPopup::CanPromote() const {
  return std::ranges::all_of(PromotionCondItems, [](const auto& mission) { return mission->CanClear(); });
}

void PromotionPopup::InitInfo() {
  const bool isMax = IsMaxPromotion();
  MaxPromotion->SetShown(isMax);
  Bottom_Max->SetShown(isMax);
  CommonPromotion->SetShown(!isMax);
  Bottom_Common->SetShown(!isMax);
  if (isMax) return MaxGrade->SetText(LocalizedText(RankRow(HighestRank()).NameKey));

  const int rank = Root::Instance()->UserData->Promotion;
  const PromotionData &current = RankRow(rank), &next = RankRow(rank + 1);
  PrevCharImg->Sprite = Sprite::Find(CurrentClassRow().IconSprite);
  PrevClass->SetText(LocalizedText(CurrentClassRow().NameKey));
  PrevGrade->SetText(LocalizedText(current.NameKey));
  NextGrade->SetText(LocalizedText(next.NameKey));
  PrevIcon->Sprite = Sprite::Find(current.IconSprite);
  NextIcon->Sprite = Sprite::Find(next.IconSprite);
  for (int i = 0; i < int(PromotionCondItems.size()); ++i) PromotionCondItems[i]->Initialize(current, i);
  UpdateButtons();
}

void PromotionPopup::UpdateButtons() {
  SetButtonSprite(*PromoBtn, CanPromote() ? BlueButton : GrayButton);
  PromoteDot->SetShown(CanPromote());
}

void PromotionPopup::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void PromotionPopup::CheckDots() {
  popup->CheckPromoteNotice();
  CheckNotices({Notice::Hero});
}

void PromotionPopup::Claim(int mission) {
  PromotionCondItem& row = *PromotionCondItems[mission];
  if (IsMaxPromotion() || !row.CanClear() || row.IsClaimed()) return;
  Root& root = *Root::Instance();
  SaveManager::SetListIdx(root.UserData->PromoMissionCleared, mission, true, Topic::UserInfo);
  ShowRewards({root.AddRewardByID(Item::Dia, RubiesPerMission, Contents::PROMOTION_COND_ITEM_REWARD)});
  row.PlayCleared();
  UpdateButtons();
  CheckDots();
}

void PromotionPopup::Promote() {
  if (IsMaxPromotion() || !CanPromote()) return;
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  std::vector<ItemData> rewards;
  for (int i = 0; i < int(user.PromoMissionCleared.size()); ++i) {
    if (!user.PromoMissionCleared[i])
      rewards.push_back(root.AddRewardByID(Item::Dia, RubiesPerMission, Contents::PROMO_MISSION_CLEAR));
    SaveManager::SetListIdx(user.PromoMissionCleared, i, false, Topic::UserInfo);
  }
  SaveManager::SetValue(user.Promotion, user.Promotion + 1, Topic::Property);
  RefreshHeroStats();
  UpdateCombatPower();

  if (!IsMaxPromotion()) {
    UpgradePopup->Open();
    UpgradePopup->Initialize(RankRow(user.Promotion - 1), RankRow(user.Promotion));
  }
  if (!rewards.empty()) ShowRewards(rewards);
  root.HUD->UpdatePromotion();
  popup->UpdatePromotion();
  CheckDots();
  InitInfo();
}

}  // namespace kestrune
