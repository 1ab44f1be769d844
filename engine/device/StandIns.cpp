#include "engine/device/ScriptedAds.h"
#include "engine/device/ScriptedCommunity.h"
#include "engine/device/ScriptedNotifications.h"
#include "engine/device/ScriptedPushMessages.h"
#include "engine/device/ScriptedReview.h"
#include "engine/device/ScriptedSignIn.h"
#include "engine/device/ScriptedSocialAnalytics.h"
#include "engine/device/ScriptedStore.h"

namespace kestrune {

std::unique_ptr<Notifications> Notifications::MakeStandIn() {
  return std::make_unique<ScriptedNotifications>();
}
std::unique_ptr<PushMessages> PushMessages::MakeStandIn() {
  return std::make_unique<ScriptedPushMessages>();
}
std::unique_ptr<RewardedAds> RewardedAds::MakeStandIn() {
  return std::make_unique<ScriptedAds>();
}
// The pointer converts to the base type, and the virtual destructor in Service lets it be deleted
// through that.
std::unique_ptr<Store> Store::MakeStandIn() {
  return std::make_unique<ScriptedStore>();
}
std::unique_ptr<SignIn> SignIn::MakeStandIn() {
  return std::make_unique<ScriptedSignIn>();
}
std::unique_ptr<StoreReview> StoreReview::MakeStandIn() {
  return std::make_unique<ScriptedReview>();
}
std::unique_ptr<SocialAnalytics> SocialAnalytics::MakeStandIn() {
  return std::make_unique<ScriptedSocialAnalytics>();
}
std::unique_ptr<Community> Community::MakeStandIn() {
  return std::make_unique<ScriptedCommunity>();
}

}  // namespace kestrune
