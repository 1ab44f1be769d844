/*
 * Tests services that are reached through the root of a running place: the making and removal of
 * popups, the greying of the picture, and the lists of loaded assets. Popups arrive through a
 * callback in a later frame, so a helper steps the place until it has come. The tests then look at
 * the order of the windows and at the two collections that keep track of them.
 */
#include "engine/draw/Camera.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class RootServicesTest : public PlaceTest {
 protected:
  template <class T>
  Ref<T> Create(const char* path) {
    // Tells a callback that has not come yet from one that brought an empty popup, which is how a
    // missing path ends.
    std::optional<Ref<T>> made;
    root->CreatePopup<T>(path, windows.object, [&](Ref<T> popup) { made = popup; });
    EXPECT_FALSE(made);
    WaitUntil([&] { return made.has_value(); });
    return *made;
  }

  ContentUI& windows = *root->HUD->ContentUI;
};

TEST_F(RootServicesTest, APopupMadeLateTakesItsPlaceInTheOrder) {
  // The first entry is never made and must not take up a place: the offer still goes to index 0,
  // before the unlisted tower popup that was made earlier.
  windows.PopupOrders = {{.Address = "Popup/NeverMade", .Order = 0}, {.Address = "Popup/FirstBuyPopup", .Order = 0}};
  const auto tower = Create<TowerPopup>("Popup/TowerPopup");
  const auto offer = Create<FirstBuyPopup>("Popup/FirstBuyPopup");
  EXPECT_EQ(offer->object->SiblingIndex(), 0);
  EXPECT_GT(tower->object->SiblingIndex(), 0);
}

TEST_F(RootServicesTest, OfTwoPopupsOfOnePathOnlyTheRemovedOneIsDestroyed) {
  const auto first = Create<TowerPopup>("Popup/TowerPopup"), second = Create<TowerPopup>("Popup/TowerPopup");
  EXPECT_EQ(windows.activePopups.at("Popup/TowerPopup"), second->object);
  // The path's entry pointed to the second popup, yet removing the first clears it. AllPopups
  // still holds the second.
  root->RemovePopup(first);
  EXPECT_FALSE(first);
  EXPECT_TRUE(second);
  EXPECT_TRUE(windows.activePopups.empty());
  EXPECT_EQ(windows.AllPopups.size(), 1u);
}

TEST_F(RootServicesTest, AMissingPopupEndsWithNothing) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  EXPECT_FALSE(Create<TowerPopup>("Popup/Missing"));
  EXPECT_TRUE(windows.AllPopups.empty() && windows.activePopups.empty());
}

TEST_F(RootServicesTest, TheGreyOfTwoDefeatsEndsWithOneResetAndSparesOpenWindows) {
  root->DowngradeVolumeColor();
  root->DowngradeVolumeColor();
  Wait(0.5f);
  EXPECT_LT(root->MainCam->Saturation, 0.01f);
  // One reset undoes both calls. With the windows shown, the next call leaves the colours alone,
  // so the saturation is back at 1.
  root->ResetVolumeColor();
  windows.object->Show();
  root->DowngradeVolumeColor();
  Wait(0.5f);
  EXPECT_EQ(root->MainCam->Saturation, 1);
}

TEST_F(RootServicesTest, AssetListsHaveNothingBeyondTheirEnds) {
  int complaints = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++complaints; });
  // An index outside the effect lists gives nothing and logs nothing, while the skeleton list
  // below logs one message for each bad index, two in all.
  EXPECT_FALSE(root->AttackFxLoader->GetAttackFx(-1) || root->AttackFxLoader->GetClassFx(-1));
  EXPECT_EQ(complaints, 0);
  const SkeletonLoader& skeletons = *root->SkeletonLoader;
  const int count = int(skeletons.SkeletonDataList.size());
  EXPECT_TRUE(skeletons.GetSkeletonData(count - 1));
  EXPECT_FALSE(skeletons.GetSkeletonData(count) || skeletons.GetSkeletonData(-1));
  EXPECT_EQ(complaints, 2);
}

}  // namespace
}  // namespace kestrune
