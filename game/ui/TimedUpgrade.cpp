#include "game/ui/TimedUpgrade.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

constexpr int NothingToShortenText = 112001;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

}  // namespace

struct TimedUpgrade::Saved {
  // Null for a dragon that does not exist.
  std::string* end;
  Topic topic;
  int& adsLeft;
};

TimedUpgrade::TimedUpgrade(AccerateTimeType type, int dragon)
    : type(type),
      dragon(type == AccerateTimeType::DragonTraining && dragon < 0 ? Root::Instance()->UserData->CurrDragonIdx
                                                                    : dragon) {}

TimedUpgrade::Saved TimedUpgrade::Find() const {
  UserData& user = *Root::Instance()->UserData;
  using enum AccerateTimeType;
  switch (type) {
    case BoxLevel: return {&user.BoxLevelUpTime, Topic::Time, user.BoxLevelUpAd};
    case DragonSwordLevel: return {&user.SwordLevelUpTime, Topic::Time, user.DragonSwordAd};
    case Lab: return {&user.LabUpgradeTime, Topic::Lab, user.LabAd};
    case HeroTraining: return {&user.HeroTrainingTime, Topic::Time, user.HeroTrainingAd};
    case DragonTraining:
      return {std::size_t(dragon) < user.DragonList.size() ? &user.DragonList[dragon].DtrainingTime : nullptr,
              Topic::Dragon, user.DragonTrainingAd};
    case DragonTrip: {
      const auto found = std::ranges::find(user.TripDragonList, dragon, &TripDragon::ID);
      return {found != user.TripDragonList.end() ? &found->RestTime : nullptr, Topic::DragonTrip, user.DragonTripAd};
    }
    case FarmHouse: return {&user.HouseUpgradeTime, Topic::Farm, user.FarmStructureAd};
    case FarmDog: return {&user.DogUpgradeTime, Topic::Farm, user.FarmStructureAd};
    case FarmCarriage: return {&user.CarriageUpgradeTime, Topic::Farm, user.FarmStructureAd};
    case FishingLevel: break;
  }
  return {&user.SpotUpgradeTime, Topic::Fishing, user.FishingAd};
}

std::int64_t TimedUpgrade::End() const {
  const std::string* end = Find().end;
  return end ? ToSeconds(*end) : 0;
}

std::int64_t TimedUpgrade::Remaining() const {
  return std::max<std::int64_t>(End() - Now(), 0);
}

bool TimedUpgrade::HasPassed() const {
  return End() < Now();
}

void TimedUpgrade::SetEnd(std::int64_t end) const {
  if (const Saved saved = Find(); saved.end) SaveManager::SetValue(*saved.end, NumberText(end), saved.topic);
}

void TimedUpgrade::Start(std::int64_t seconds) const {
  Touches::AwaitPause(RecentTaps::TimeToRead);
  SetEnd(Now() + seconds);
}

void TimedUpgrade::Shorten(std::int64_t seconds) const {
  SetEnd(End() - seconds);
}

void TimedUpgrade::Clear() const {
  SetEnd(0);
}

void TimedUpgrade::OfferAd(Action shortened) const {
  if (Find().adsLeft < 1) return Toast(Texts::NoMoreAds);
  if (!IsRunning()) return Toast(NothingToShortenText);
  const auto earned = [timer = *this, shortened]() mutable {
    int& adsLeft = timer.Find().adsLeft;
    if (adsLeft < 1 || !timer.IsRunning()) return;
    timer.Shorten(AdSeconds);
    SaveManager::SetValue(adsLeft, adsLeft - 1, Topic::AD);
    shortened.Run();
  };
  ContentUI::Instance().ActivateAd([earned] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, earned); });
}

void TimedUpgrade::OfferTickets(Contents contents) const {
  ContentUI::Instance().ActivateAcceleratePopup(
      [contents](int tickets) { Root::Instance()->AddAccelerateTicket(-tickets, contents); }, type);
}

void TimedUpgrade::ShowAdsLeft(Button& button, Label& count) const {
  const int adsLeft = Find().adsLeft;
  SetButtonSprite(button, adsLeft < 1 ? GrayButton : BlueButton);
  count.SetText(FormatText("{0}/{1}", adsLeft, AdManager::AdsPerDay));
}

}  // namespace kestrune
