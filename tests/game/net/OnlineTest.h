#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/MailInfo.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"

namespace kestrune {

// What the player would see, and the ends that the game would take, a word each.
class RecordedDialogs : public ServerDialogs {
 public:
  explicit RecordedDialogs(std::string& trace) : trace(trace) {}
  void ShowLoading(bool show) override { trace += show ? "veil " : "bare "; }
  void ShowMessage(std::string text, Action ok, bool withButton) override {
    trace += "'" + text + "'" + (withButton ? " " : "(closes) ");
    ok.Run();
  }
  void ShowMessage(int text, Action ok, bool withButton) override {
    trace += std::to_string(text) + (withButton ? " " : "(closes) ");
    ok.Run();
  }
  void ShowConnectionLost(bool show) override { trace += show ? "lost " : "back "; }
  void Quit() override { trace += "quit "; }
  void StopPlay() override {
    Root::Instance()->UserData->DataInit = false;
    trace += "stop ";
  }
  void LoadSplash() override { trace += "splash "; }
  bool IsStartingUp() override { return isStartingUp; }

  bool isStartingUp = false;

 private:
  std::string& trace;
};

// The game's side of the network without a picture, right after a login on channel 1.
class OnlineTest : public testing::Test {
 protected:
  explicit OnlineTest(Ref<Root> (*makeRoot)() = MakeBareRoot) : root(makeRoot()) {
    root->serverData = true;
    root->UserData->DataInit = true;
    root->UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "1");
    http = root->HttpRequest;
    auto recorded = std::make_unique<RecordedDialogs>(trace);
    dialogs = recorded.get();
    http->Dialogs = std::move(recorded);
  }

  static Ref<Root> MakeBareRoot() {
    const Ref<Object> object = Object::Make("Root");
    const Ref<Root> root = object->Add<Root>();
    root->HUD = object->Add<HUD>();
    root->HUD->GuildProfile = root->HUD->OriginProfile = Object::Make("Profile");
    root->TimeManager = object->Add<TimeManager>();
    root->HttpRequest = object->Add<HttpRequest>();
    root->GameData = Held<GameData>::Make(root->DeviceLanguage);
    root->UserData = Held<UserData>::Make();
    root->RemoteData = Held<RemoteData>::Make();
    root->GuildInfo = Held<GuildInfo>::Make();
    root->UserInfo = Held<UserInfo>::Make();
    root->Mail = Held<MailInfo>::Make();
    return root;
  }

  void Step() {
    Tasks::Pump();
    world.Step(0.1f);
  }
  // Runs frames until the condition holds; false after ten seconds.
  bool WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!condition()) {
      if (std::chrono::steady_clock::now() > end) return false;
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
  }
  std::string Taken() { return std::exchange(trace, {}); }

  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  std::string trace;
  World world;
  Ref<Root> root;
  Ref<HttpRequest> http;
  RecordedDialogs* dialogs;
};

}  // namespace kestrune
