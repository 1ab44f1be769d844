#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/ui/Rect.h"
#include "game/app/device/DeviceSettings.h"
#include "game/guild/GuildMemberAnimation.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/town/VillagePlayer.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/lab/LabContent.h"
#include "game/town/village/NPC.h"
#include "game/town/village/VillageNPC.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

class TownVillage : public TownTest {
 protected:
  static constexpr Vec2 FarmDoor{-3.8f, -3.2f}, Street{0, -3.1f};

  VillagePlayer& Avatar() const { return *Village::Instance()->player; }
  static void Touch(InputEvent::Kind kind, Vec2 screen) { Input::Add({.kind = kind, .position = screen}); }
};

TEST_F(TownVillage, BuildingsOpenBySignedStepLevelDragonsAndGuild) {
  for (const auto& [building, step] :
       {std::pair{NPC::Guild, 24}, {NPC::Lumbery, 25}, {NPC::Lab, 27}, {NPC::Farm, 28}, {NPC::Temple, 30}})
    for (const int reached : {-6, step - 1, step}) {
      user.Tutorial = Tutorial(reached);
      EXPECT_EQ(IsBuildingLocked(building), reached != step) << int(building) << " at " << reached;
    }
  user.PlayerLevel = 40;
  user.DragonLevel = 24;
  root->RemoteData->GuildBossLock = true;
  for (const NPC locked : {NPC::Restaurant, NPC::DragonTrip, NPC::GuildShop, NPC::GuildBoss})
    EXPECT_TRUE(IsBuildingLocked(locked));
  for (const NPC open : {NPC::Fishing, NPC::Shop, NPC::GuildOffice, NPC::GuildRank})
    EXPECT_FALSE(IsBuildingLocked(open));
  root->GuildInfo->MyGuildData->id = 7;
  root->RemoteData->ApplyContentLockInLive = true;
  EXPECT_TRUE(IsBuildingLocked(NPC::GuildBoss));
  EXPECT_FALSE(IsBuildingLocked(NPC::GuildDungeon));
}

TEST_F(TownVillage, LockedButtonsSayWhatIsMissing) {
  user.Tutorial = Tutorial::Lumbery;
  user.PlayerLevel = 39;
  user.DragonLevel = 10;
  Map().FishingBtn->Press();
  EXPECT_EQ(TakeToast(), Localized(100097, 40));
  Map().DragonTripBtn->Press();
  EXPECT_EQ(TakeToast(), Text(102027));
  Map().FarmBtn->Press();
  EXPECT_NE(TakeToast(), "");
  EXPECT_FALSE(windows.object->IsShown());
}

TEST_F(TownVillage, EverySignIsOnTheNarrowScreenOfWhoWalksTheStreet) {
  static constexpr float HalfOfTallPhone = 5.4f, Face = 1;
  static constexpr Vec2 Stroll{0.6f, 0.4f};
  for (const char* map : {"Town/Village/Map", "Guild/Map"}) {
    const Ref<Object> place = Template::Find(map)->Make();
    place->ForEachInChildren<VillageNPC>([&place](VillageNPC& building) {
      const Rectangle sign = building.MapButton->object->GetRect()->WorldArea();
      EXPECT_LT(std::max(-sign.min.x, sign.max.x), HalfOfTallPhone) << building.MapButton->object->Name;
      place->ForEachInChildren<GuildMemberAnimation>([&](GuildMemberAnimation& member) {
        const Vec2 face = Vec2(member.object->WorldPosition()) + Vec2{0, Face};
        EXPECT_FALSE(sign.Overlaps({face - Stroll, face + Stroll}))
            << building.MapButton->object->Name << " hides a member";
      });
    });
  }
}

TEST_F(TownVillage, ABuildingOpensToWhoStaysAtItsDoor) {
  for (const auto& [stay, opens] : {std::pair{0.3f, false}, {1.0f, false}, {2.2f, true}}) {
    Avatar().WarpPos(FarmDoor);
    Wait(stay);
    Avatar().WarpPos(Street);
    Wait(2.2f);
    EXPECT_EQ(IsOpen(Town().Farm), opens) << stay;
  }
  EXPECT_EQ(DeviceSettings::TownVisitTime.Get(), 2);
}

TEST_F(TownVillage, ASignAndItsHouseTakeATapAndTheGroundSteersTheAvatar) {
  using enum InputEvent::Kind;
  Avatar().WarpPos(Street);
  Wait(1);
  const Vec2 ground = root->MainCam->WorldToScreen(Street);
  Touch(TouchDown, ground);
  Touch(TouchMove, ground - Vec2{80, 0});
  Wait(0.2f);
  Touch(TouchUp, ground);
  Wait(1);
  EXPECT_LT(Avatar().object->WorldPosition().x, -0.8f);
  EXPECT_EQ(Avatar().object->LocalScale().x, -0.85f);

  Avatar().WarpPos({0, -1.5f});
  Wait(1);
  const Vec2 sign = Map().FarmBtn->object->WorldPosition();
  for (const auto& [place, opens] : {std::pair{Street, false}, {sign, true}, {sign - Vec2{0, 2.5f}, true}}) {
    const Vec2 screen = root->MainCam->WorldToScreen(place);
    Touch(TouchDown, screen);
    Step();
    Touch(TouchUp, screen);
    Step();
    EXPECT_EQ(IsOpen(Town().Farm), opens) << place.y;
    if (opens) Town().Farm->CloseBtn->Press();
    Wait(0.5f);
  }
  // Steering that ends on a house is no tap.
  const Vec2 house = root->MainCam->WorldToScreen(sign - Vec2{0, 2.5f});
  Touch(TouchDown, house - Vec2{0, 100});
  Step();
  Touch(TouchMove, house);
  Step();
  Touch(TouchUp, house);
  Step();
  EXPECT_FALSE(IsOpen(Town().Farm));
}

TEST_F(TownVillage, TheLumberyardTakesOneTicketHoweverOftenItIsPressed) {
  root->AddLumberyTicket(-user.LumberyTicket);
  Map().LumberyBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100010));
  root->AddLumberyTicket(2);
  Map().LumberyBtn->Press();
  Map().LumberyBtn->Press();
  EXPECT_EQ(user.LumberyTicket, 1);
  EXPECT_EQ(Map().LumberyTicket->Text(), "(1/1)");
  WaitUntil([this] { return Scene() == "Lumberyard"; });
  Step();
  EXPECT_EQ(Village::Instance(), nullptr);
}

TEST_F(TownVillage, ABoostDotComesOneSecondAfterItsTime) {
  user.FarmBoostTime = NumberText(Now());
  user.CookBoostTime = NumberText(Now() - 1);
  user.Ingredients.assign(5, 1);
  Map().CheckBoostNotices();
  EXPECT_FALSE(Map().FarmBoostNotice->IsShown());
  EXPECT_TRUE(Map().CookBoostNotice->IsShown());
  for (int* missing : {&user.PlayerLevel, &user.CookTicket, &user.Ingredients.back()}) {
    const int before = std::exchange(*missing, 0);
    Map().CheckBoostNotices();
    EXPECT_FALSE(Map().CookBoostNotice->IsShown());
    *missing = before;
  }
}

TEST_F(TownVillage, ThePortalAndTheWalkOutLeadToTheBattle) {
  Avatar().WarpPos({0, -19});
  Wait(0.1f);
  EXPECT_TRUE(root->IsLoadingStage);
  WaitUntil([this] { return IsAtRest(); });
  root->MoveStageFromVillage = true;
  Arrive();
  EXPECT_TRUE(Avatar().IsMoveToExit);
  WaitUntil([this] { return Scene() == "Stage"; });
}

TEST_F(TownVillage, EachGuideLeadsThroughTheFirstUseOfItsBuilding) {
  const struct {
    Tutorial step;
    int presses;
    std::function<bool()> isDone;
  } guides[] = {{Tutorial::Lab, 3, [this] { return user.UpgradingLab == 0; }},
                {Tutorial::Farm, 4, [this] { return user.FarmDatas.at(0).Seed == 0; }},
                {Tutorial::Temple, 2, [this] { return user.TempleCard.at(0) != -1; }},
                {Tutorial::DragonTrip, 4, [this] { return user.TripDragonList.at(0).Region == 0; }}};
  for (const auto& guide : guides) {
    SCOPED_TRACE(int(guide.step));
    user.Tutorial = guide.step;
    root->IsOnTutorial = true;
    root->LoadVillage(false);
    WaitUntil([this] { return root->TutorialUI->IsHandActive(); });
    EXPECT_LT(Distance(Avatar().object->WorldPosition(), root->TutorialUI->TargetButton()->object->WorldPosition()), 6);
    int presses = 0;
    for (; root->TutorialUI->IsHandActive() && presses < 9; ++presses) root->TutorialUI->TargetButton()->Press();
    EXPECT_EQ(presses, guide.presses);
    EXPECT_TRUE(guide.isDone());
    EXPECT_FALSE(root->IsOnTutorial);
    WaitUntil([this] { return IsAtRest(); });
  }
}

}  // namespace

}  // namespace kestrune
