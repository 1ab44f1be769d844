#include "engine/base/Settings.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/net/ServerErrorCode.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "server/TestControl.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

constexpr int HereWeGoText = 100119;

Routine UntilRead(std::string words, float thenSeconds = 0.6f) {
  co_await Until{[words] { return Onlooker::Reads(words); }};
  co_await RealSeconds{thenSeconds};
}

}  // namespace

// The very first start: newer tables, the terms, a new guest, the opening, the stage.
WALK(BootNewPlayer) {
  const BootedGame game({.archiveFolder = ContentFiles::Folder() / "archives"});
  BootedGame::Start(20);
  co_await RealSeconds{0.6f};
  tour.Picture("first bar");
  co_await UntilRead("Downloading", 0);
  tour.Picture("download");
  co_await Until{[] { return Onlooker::Press("ToggleOne"); }};
  co_await RealSeconds{0.6f};
  Onlooker::Press("OkBtn");
  co_await RealSeconds{0.7f};
  tour.Picture("terms");
  co_await RealSeconds{1};
  Onlooker::Press("ToggleTwo");
  Onlooker::Press("OkBtn");
  co_await Until{[] { return Onlooker::Reads(LocalizedText(HereWeGoText)); }};
  co_await RealSeconds{0.3f};
  tour.Picture("title");
  co_await Until{[] { return BootedGame::IsIn("Customize"); }};
  co_await RealSeconds{6};
  tour.Picture("opening");
  Onlooker::Press("Skip");
  co_await RealSeconds{0.5f};
  tour.Picture("the making of a hero");
  Onlooker::Press("SaveBtn");
  co_await RealSeconds{0.5f};
  tour.Picture("the hero");
  Onlooker::Press("ConfirmBtn");
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
  co_await RealSeconds{2};
  tour.Picture("stage");
}

// Straight to the stage; then a server error leads through the boot again.
WALK(BootReturningPlayer) {
  BootedGame game;
  co_await game.Play("ready-month");
  tour.Picture("stage");
  game.Server.Control().Add({.path = "/user/ping", .result = ServerErrorCode::UNKNOWN});
  co_await Until{[] { return BootedGame::IsIn("Splash"); }};
  co_await RealSeconds{0.7f};
  tour.Picture("on the way back");
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
  co_await RealSeconds{2};
  tour.Picture("stage again");
}

WALK(BootUpdate) {
  BootedGame game;
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"ANDROID_CURR_VERSION", "99.0"}}));
  Settings::SetInt("DeviceLang", 23);
  BootedGame::Start();
  co_await UntilRead("서비스 이용 약관");
  tour.Picture("terms in Korean");
  for (const char* control : {"ToggleOne", "ToggleTwo", "OkBtn"}) Onlooker::Press(control);
  co_await UntilRead("새 버전");
  tour.Picture("offered in Korean");
}

// In all its languages.
WALK(BootLogos) {
  Object* const screen = MakeScreen();
  Template::Find("Title/Landscape")->Make(screen);
  int count = 0;
  for (const auto& [name, sprite] : Atlas::Load("TitleAtlas").Sprites()) {
    if (!name.starts_with("Title/")) continue;
    const Ref<Object> logo = Object::Make(name, screen);
    logo->Add<Image>()->Sprite = Sprite::Find(name);
    logo->GetRect()->SetSize({340, 156});
    logo->SetLocalPosition({float(count % 2 * 360 - 180), float(555 - count / 2 * 158)});
    ++count;
  }
  co_await NextFrame{};
  tour.Picture("logos");
}

// The dialog comes before any table has been read.
WALK(BootWithoutServer) {
  BootedGame game;
  game.Server.Control().Add({.path = "", .times = 99, .cut = Fault::Cut::Request});
  BootedGame::Start();
  co_await UntilRead("connection");
  tour.Picture("dialog");
}

}  // namespace kestrune
