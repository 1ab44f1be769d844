/*
 * Shows a growing plant with its yield and remaining time, and offers two ways to shorten it.
 * Fertilisers are handed over to FertPopup, while an ad is dealt with here and shortens the plot's
 * time once its reward arrives. SetTime refreshes the time and the ads left, and closes the popup
 * when the plant is done.
 */
#include "game/town/farm/PlantInfoPopup.h"

#include "engine/draw/Atlas.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/town/TownClock.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/farm/FertPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/TimedUpgrade.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PlantInfoPopup);

void PlantInfoPopup::Initialize(Ref<FarmContent> farm, Ref<FarmField> plot) {
  const Root& root = *Root::Instance();
  Open();
  BindUIEventListener();
  content = farm;
  field = plot;
  const SeedKind& seed = FarmRules::Seed(plot->Data().Seed);
  CropsBG->Sprite = root.UIAtlas->Find(seed.Box);
  CropsImage->Sprite = root.UIAtlas->Find(seed.Icon);
  CropName->SetText(LocalizedText(seed.NameText));
  Descr->SetText(LocalizedText(seed.DescriptionText));
  // Base and bonus stand apart: seed 0 at farm level 10 reads 50 and +50. A party's doubling is
  // not included.
  CropCount->SetText(FormatText("{0}<color=#64F800>+{1}</color>", seed.Crops,
                                FarmRules::LevelBonus(seed.Crops, root.UserData->FarmLevel)));
  SetTime();
}

void PlantInfoPopup::BindButtons() {
  AccelerateBtn->OnClick.Add(this, [this] {
    Close();
    content->FertPopup->Initialize(field);
  });
  AdAccelrateBtn->OnClick.Add(this, &PlantInfoPopup::OfferAd);
}

void PlantInfoPopup::SetTime() {
  // Compares the stored end itself, so an end time of 0, as a party sets it, closes the popup at
  // the next call.
  if (ToSeconds(field->Data().HarvestTimes) < TownClock::Now()) return Close();
  Timer->SetText(TownClock::Spaced(field->SecondsLeft()));
  const int adsLeft = Root::Instance()->UserData->FarmAd;
  // Gray does not disable the button; OfferAd answers such a press with a message.
  SetButtonSprite(*AdAccelrateBtn, adsLeft < 1 ? GrayButton : BlueButton);
  RewardAdCount->SetText(FormatText("{0}/{1}", adsLeft, AdManager::AdsPerDay));
}

void PlantInfoPopup::OfferAd() {
  if (Root::Instance()->UserData->FarmAd < 1) return Toast(Texts::NoMoreAds);
  // The reward may come late: it goes to the plot of this press, if that is still growing.
  const Action earned(this, [this, plot = field] {
    int& adsLeft = Root::Instance()->UserData->FarmAd;
    // Both conditions are tested again, since the last ad may have been used or the plant may have
    // ripened since the press. In that case neither the time nor the ad count changes.
    if (adsLeft < 1 || plot->SecondsLeft() == 0) return;
    plot->Shorten(TimedUpgrade::AdSeconds);
    SaveManager::SetValue(adsLeft, adsLeft - 1, UserData::DataType::AD);
    // Comes after the shortening, so a plant whose end now lies in the past closes the popup.
    SetTime();
  });
  ContentUI::Instance().ActivateAd([earned] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, earned); });
}

}  // namespace kestrune
