#include "engine/base/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/hud/HUD.h"
#include "game/net/RequestId.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/OpenClaim.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/TimeManager.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailItem.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/OneMailInfo.h"
#include "game/state/UserData.h"
#include "game/ui/MessageWindow.h"
#include "tests/game/net/LocalServerTest.h"

namespace kestrune {

namespace {

MailData MailWith(int id, std::vector<std::pair<int, int>> rewards, int purchase = 0) {
  MailData mail;
  mail.ID = id;
  mail.PurchaseID = purchase;
  for (const auto& [key, count] : rewards) mail.Reward.push_back({{"index", key}, {"value", count}});
  return mail;
}

class MailboxTest : public LocalServerTest {
 protected:
  void Open() {
    root->HUD->ActivateMailPopup();
    Settle();
  }

  MailPopup& popup = *root->HUD->MailPopup;
  UserData& user = *root->UserData;
};

TEST_F(MailboxTest, AssetsAreSummedAfterTheCardsAndOnlyWhatWasAskedForPaysOnce) {
  user.Dia = 0;
  const auto lines = GrantMails({MailWith(1, {{300002, 100}}), MailWith(2, {{300002, 100}, {800001, 2}}),
                                 MailWith(3, {{300002, 100}, {42, 1}}), MailWith(4, {{300002, 100}})},
                                {1, 2, 9, 3, 1});
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_TRUE(lines[0].IsSkill);
  EXPECT_EQ(lines[1].Count, 300);
  EXPECT_EQ(user.Dia, 300);
}

TEST_F(MailboxTest, AMailSpeaksThePlayersLanguageAsFarAsItIsWritten) {
  root->DeviceLanguage = RunningGame::Korean;
  const std::pair<std::string_view, std::string_view> cases[] = {
      {R"("title":{"en":"Gift","kr":"선물"},"desc":{"en":"For you","kr":"받으세요"})", "선물: 받으세요"},
      {R"("title":{"en":"Gift","kr":"선물"},"desc":{"en":"For you"})", "선물: For you"},
      {R"("title":{"en":"Gift"},"desc":{"en":"For you","kr":"받으세요"})", "Gift: For you"},
      {R"("title":{"jp":"ギフト"},"desc":{})", "ギフト: "}};
  for (const auto& [texts, read] : cases) {
    root->Mail->GetMailList(*Json::Parse(fmt::format(R"([{{"id":1,"text_type":1,{}}}])", texts)));
    ASSERT_EQ(root->Mail->MailDatas.size(), 1u) << texts;
    EXPECT_EQ(root->Mail->MailDatas[0].Title + ": " + root->Mail->MailDatas[0].Desc, read);
  }
}

TEST_F(MailboxTest, AClaimPaysOnceThroughALostReplyADoublePressAndARefreshThatOvertakesIt) {
  Open();
  const std::int64_t rubies = user.Dia;
  const int gift = RewardsOf(root->Mail->MailDatas.at(0)).at(0).count;
  server.Control().Add({.path = "/mails/get_reward", .cut = Fault::Cut::Reply});
  popup.GetAllMailBtn->Press();
  popup.GetAllMailBtn->Press();
  root->Mail->MailDatas.clear();
  Settle();
  EXPECT_EQ(user.Dia, rubies + gift);
  EXPECT_TRUE(popup.NoPost->IsShown());
  popup.GetAllMailBtn->Press();
  EXPECT_EQ(root->HUD->MessageWindow->Text->Text(), Localized(71001));
}

TEST_F(MailboxTest, AClaimIsRememberedUntilItsGoodsAreSavedWhateverIsClaimedNext) {
  Open();
  const std::int64_t rubies = user.Dia;
  const int first = root->Mail->MailDatas.at(0).ID;
  server.Control().Add({.path = "/user/update/savedata", .times = 2, .httpStatus = 503});
  popup.GetAllMailBtn->Press();
  ASSERT_TRUE(WaitFor([&] { return user.Dia > rubies; }));
  // The tower is climbed without a connection, too.
  for (int floors = 0; floors < 20; ++floors) SaveSettled(MakeRequestId(), {});
  EXPECT_FALSE(OpenClaim::Load()) << "the next start would claim the goods again";
  popup.Claim({MailWith(first + 1, {{300002, 100}})});
  // As after a kill: the saved state knows nothing of the claim.
  const auto settled = std::exchange(user.SettledClaims, {});
  const auto claim = OpenClaim::Load();
  ASSERT_TRUE(claim);
  EXPECT_EQ(claim->Mails.at(0).ID, first);
  user.SettledClaims = settled;
  Settle();
  user.SettledClaims.clear();
  EXPECT_FALSE(OpenClaim::Load());
}

TEST_F(MailboxTest, AClaimStaysSettledWhateverIsDoneOnOtherDevices) {
  Open();
  popup.GetAllMailBtn->Press();
  Settle();
  const std::string claim = user.SettledClaims.at(0), device = Settings::GetText("DeviceNumber");
  const auto isKnownAfter = [&](int deeds, const std::string& doneOn) {
    Settings::SetText("DeviceNumber", doneOn);
    for (int deed = 0; deed < deeds; ++deed) SaveSettled(MakeRequestId(), {});
    return std::ranges::count(user.SettledClaims, claim) > 0;
  };
  EXPECT_TRUE(isKnownAfter(100, "10000000000"));
  EXPECT_TRUE(isKnownAfter(15, device));
  EXPECT_FALSE(isKnownAfter(1, device));
  for (int other = 1; other < 9; ++other) isKnownAfter(16, fmt::format("2000000000{}", other));
  EXPECT_EQ(user.SettledClaims.size(), 64u) << "every save brings them";
}

TEST_F(MailboxTest, AClaimIsGivenUpOnceTheServerHasRefusedItFiveTimes) {
  Open();
  server.Control().Add({.path = "/mails/get_reward", .times = 9, .result = -1});
  popup.GetAllMailBtn->Press();
  Settle();
  for (int refusals = 1; refusals <= 5; ++refusals) {
    EXPECT_TRUE(OpenClaim::Load()) << refusals;
    // As in the next run: a refusal ends this one.
    user.DataInit = true;
    Open();
  }
  EXPECT_FALSE(OpenClaim::Load());
}

TEST_F(MailboxTest, APurchaseIsMarkedAndLeftOutOfClaimAll) {
  Open();
  MailData mail = MailWith(7, std::vector<std::pair<int, int>>(9, {300002, 5}), 3);
  mail.PostDate = root->TimeManager->NowTime - 20 * 3600;
  root->Mail->MailDatas = {mail};
  popup.UpdateMailItems();
  const auto row = popup.MailItemView->Items().at(0)->object->Get<MailItem>();
  EXPECT_EQ(row->ExpireTime->Text(), "13d 4h");
  EXPECT_EQ(row->BG->Color.g, 0);
  popup.GetAllMailBtn->Press();
  row->GetMailBtn->Press();
  EXPECT_EQ(popup.OneMailInfo->Rewards.size(), 9u);
  popup.OnBackButtonPressed();
  EXPECT_TRUE(popup.MailList->IsShownInTree());
  EXPECT_FALSE(http->IsBusy());
  popup.OnBackButtonPressed();
  EXPECT_FALSE(popup.object->IsShown());
}

}  // namespace

}  // namespace kestrune
