/*
 * Walks through the menu, chat, account and stage selection screens, each in a game of its own
 * that is booted before anything is pressed. Press is the common step: it finds a button by name,
 * waits and takes the picture. The other helpers bring about what buttons alone do not, such as
 * messages from other players or a return to being a guest. Popups pile up, so a walk has to call
 * Back before it goes on to something below.
 */
#include "engine/device/LocalSignIn.h"
#include "engine/device/StandInSheet.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/social/SideMenu.h"
#include "game/social/StageSelect.h"
#include "game/social/StoreReviewPopup.h"
#include "game/social/chat/ChatMessage.h"
#include "game/social/chat/ChatPopup.h"
#include "game/social/profile/ProfileItem.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "server/TestControl.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Presses the button of that name, and takes a picture of what follows unless it has no caption.
Routine Press(Tour& tour, std::string button, std::string caption = {}) {
  // A missing button ends the walk here, since the steps after it would be pressed on the wrong
  // screen.
  if (!Onlooker::Press(button)) throw std::runtime_error("There is no " + button);
  // 0.7 seconds let a window settle for its picture; 0.2 are enough when the walk just passes
  // through. Real time keeps this independent of the game's time scale.
  co_await RealSeconds{caption.empty() ? 0.2f : 0.7f};
  if (!caption.empty()) tour.Picture(caption);
}

// The first press has to bring up the sheet within its wait, because the result of Find is used
// unchecked. The name must be typed before "SignIn" is pressed.
Routine SignInAs(Tour& tour, std::string name, std::string caption = {}) {
  co_await Press(tour, "AppleLoginBtn", caption);
  World::Get().Find<StandInSheet>()->object->GetInChildren<InputField>()->SetTyped(name);
  co_await Press(tour, "SignIn");
}

// Changes the stored login type and then has the HUD look at it again; without the second call the
// link button would not follow the change.
void BecomeGuest() {
  Root::Instance()->UserData->SetAccountInfo(UserData::AccountInfoType::LoginType, "guest");
  Root::Instance()->HUD->CheckLinkAccountButton();
}

// Takes away one popup per call.
void Back() {
  PopupManager::Instance()->PopPopup();
}

// Builds a message as text and hands it straight to the chat window. Level and face follow from
// the account number: 9023 gives level 23, as 9023 % 90 is 23, and "icon_profile_23", as 9023 % 40
// is 23 too. Wrap does not get the account, so it is set on the parsed envelope afterwards.
void Hear(int account, std::string nick, std::string text) {
  const std::string face = "icon_profile_" + std::to_string(account % 40);
  Json envelope = *Json::Parse(ChatMessage{.nick = nick, .lv = account % 90, .face = face, .chat = text}.Wrap(0));
  envelope.Set("accountId", account);
  ContentUI::Instance().ChatPopup->AddMessage(envelope.Write());
}

}  // namespace

WALK(SocialMenu) {
  BootedGame game;
  // Set before Play, so that it is in place when the game starts.
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"AOS_TEST_VERSION", "1.0.0"}}));
  co_await game.Play("ready-month");
  co_await Press(tour, "SideMenuButton", "menu");
  co_await Press(tour, "UpdateNoteButton", "update note");
  Back();
  co_await Press(tour, "SideMenuButton");
  co_await Press(tour, "SettingButton", "options");
  co_await Press(tour, "LanguageBtn", "languages");
  Back();
  co_await Press(tour, "CheatBtn", "developer");
  Back();
  co_await Press(tour, "SideMenuButton");
  co_await Press(tour, "ProfileButton", "profile");
  co_await Press(tour, "ChangeNickBtn", "nickname");
  Back();
  co_await Press(tour, "DeleteAccountBtn", "deletion");
}

WALK(SocialChat) {
  BootedGame game;
  co_await game.Play("ready-hour");
  const Root& root = *Root::Instance();
  co_await Press(tour, "SideMenuButton");
  co_await Press(tour, "worldChatBtn", "quiet");
  Hear(9005, "Mirabel", "Anyone for the guild boss?");
  // The player's own account number makes this a message of their own among those of others.
  // std::stoi throws if the stored number is not numeric.
  Hear(std::stoi(root.UserData->GetAccountInfo(UserData::AccountInfoType::AccountID)), "Me", "Count me in 🐉🔥");
  Hear(9012, "용사", "안녕하세요! こんにちは สวัสดี");
  // Tags in the nick and the text, and a long word without a break, show what the chat does with
  // them.
  Hear(9023, "<b>Grim", "<color=#ff0000>WWWWWWWWWWWWWWWWWWWW shit");
  // This one does not go through Hear, because it has another form: a type, and a text for each
  // language instead of a sender.
  ContentUI::Instance().ChatPopup->AddMessage(
      R"({"type":2,"msg":{"en":"The server rests tonight from 02:00 to 03:00. Thank you for your patience!"}})");
  Hear(9005, "Mirabel", "ok");
  // Typed but not sent, so the picture shows the input field filled.
  ContentUI::Instance().ChatPopup->Msg->SetTyped("See you there");
  co_await RealSeconds{0.5f};
  tour.Picture("world");
  co_await RealSeconds{9};
  co_await Press(tour, "tapGuildBtnOff", "guild");
  // Both are blocked before the list is opened, so that it has rows to show. They are two of the
  // senders heard above.
  root.UserData->AddBlockedUser({9023, "<b>Grim", 23, 2});
  root.UserData->AddBlockedUser({9012, "용사", 12, 5});
  co_await Press(tour, "blockListPopupButton", "block list");
  Back();
  Back();
  co_await Press(tour, "SideMenuButton");
  co_await Press(tour, "ProfileButton");
  co_await Press(tour, "ProfileSettingBtn");
  // Items count from 0, so this is the third icon.
  co_await Finger::Press(World::Get().Find<ProfileItemView>()->Items().at(2));
  tour.Picture("icons");
}

WALK(SocialAccounts) {
  BootedGame game;
  // The local sign-in is chosen before the game starts, and both sign-ins below go through it.
  SignIn::Use<LocalSignIn>();
  co_await game.Play("ready-month");
  BecomeGuest();
  co_await Press(tour, "LinkAccountBtn", "prompt");
  co_await Press(tour, "LinkBtn", "platforms");
  co_await SignInAs(tour, "Ann", "sign-in");
  co_await RealSeconds{2};
  tour.Picture("reward");
  Back();
  co_await RealSeconds{0.5f};
  ContentUI::Instance().CloseAllContent();
  co_await Press(tour, "SideMenuButton");
  co_await Press(tour, "channelBtn", "my channels");
  co_await Press(tour, "serverListBtn", "all channels");
  Back();
  // The link made above has changed the account, so it is turned back into a guest before the
  // platforms are offered again.
  BecomeGuest();
  Root::Instance()->HUD->ActivatePlatformSelect();
  co_await SignInAs(tour, "Ann");
  co_await RealSeconds{1};
  tour.Picture("load");
}

WALK(SocialUnreached) {
  BootedGame game;
  co_await game.Play("ready-hour");
  Root& root = *Root::Instance();
  // The popup is made straight from its template, under the HUD, instead of being reached by
  // buttons. Its first callback loads the stage selection, which the walk then waits for.
  const auto review = Template::Find("Social/StoreReviewPopup")->Make<StoreReviewPopup>(root.HUD->HUDObj.Get());
  review->object->Show();
  review->ShowPopup([&root] { root.LoadStageSelect(); }, {});
  co_await RealSeconds{0.5f};
  tour.Picture("review");
  co_await Finger::Press(review->OKBtn);
  co_await Until{[] { return BootedGame::IsIn("StageSelect"); }};
  co_await RealSeconds{2.5f};
  // These two are pressed without a caption, so the one picture shows the screen after all three
  // presses.
  for (const char* button : {"BGMBtn", "StageUpBtn"}) co_await Press(tour, button);
  co_await Press(tour, "NextBtn", "stage select");
}

}  // namespace kestrune
