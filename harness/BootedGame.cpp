#include "harness/BootedGame.h"

#include <fmt/format.h>
#include <unistd.h>

#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "engine/device/Device.h"
#include "engine/scene/PlayedFrame.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/boot/Entry.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/data/Deployment.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/state/storage/RecordFile.h"
#include "game/ui/ContentUI.h"
#include "harness/Lockstep.h"
#include "harness/RunningGame.h"
#include "harness/SaveMarkCheck.h"
#include "harness/SteppedTransport.h"

namespace kestrune {

namespace {

constexpr float FrameSeconds = 1 / 60.0f;
// The veil takes this long to uncover a new place.
constexpr float UncoverSeconds = 2;

// Gives the game the stepped network as soon as there is a root, before the first request.
class SteppedNetwork : public System {
 public:
  SteppedNetwork(int longestWait, unsigned seed) : transport(std::make_unique<SteppedTransport>(longestWait, seed)) {}

  void Update() override {
    if (transport && Root::Instance()) Root::Instance()->HttpRequest->Transport = std::move(transport);
  }

 private:
  std::unique_ptr<HttpTransport> transport;
};

}  // namespace

std::int64_t BootedGame::StartOfTime() {
  return RunningGame::StartTime;
}

BootedGame::BootedGame(GameServer::Options options) : Server(std::move(options)) {
  static int devices = 0;
  Files::SetDataFolder(std::filesystem::temp_directory_path() / fmt::format("kestrune-{}-{}", getpid(), ++devices));
  // A process that was killed may have left a folder of the same name.
  std::filesystem::remove_all(Files::DataFolder());
  Settings::SetInt("DeviceLang", RunningGame::DefaultLanguage);
  Deployment::UseServer(Server.Address());
  Deployment::Set("TIME_SERVER", "127.0.0.1");
  Device::TakeQuitRequest();
}

BootedGame::~BootedGame() {
  Tasks::WaitForWorkers();
  std::error_code ignored;
  std::filesystem::remove_all(Files::DataFolder(), ignored);
  Files::SetDataFolder(formerFolder);
}

void BootedGame::AcceptTerms() {
  RecordFile("VersionInfo").Save(R"({"PolicyAgree":"true"})");
}

void BootedGame::SaveAccount(std::string_view playerId, int channel) {
  RecordFile("Account").Save(
      fmt::format(R"({{"PlayerID":"{}","LoginType":"Guest","Channel":"{}"}})", playerId, channel));
}

void BootedGame::Start(int longestWait, unsigned seed) {
  Lockstep::AddTo(World::Get());
  World::Get().Add<SteppedNetwork>(Phase::Layout, longestWait, seed);
  RunningGame::SetDeviceTime();
  Entry::Open();
}

Routine BootedGame::Play(std::string playerId) {
  AcceptTerms();
  SaveAccount(playerId);
  Start();
  co_await Until{[] { return IsIn("Stage"); }};
  // A window greets a player who has been away.
  ContentUI& content = *Root::Instance()->HUD->ContentUI;
  content.CloseAllContent();
  content.object->Hide();
  co_await RealSeconds{UncoverSeconds};
}

bool BootedGame::IsIn(std::string_view scene) {
  const Root* root = Root::Instance();
  return root && root->SceneLoadManager->ActiveScene == scene && !root->SceneLoadManager->IsLoading() &&
         !root->IsLoadingStage;
}

bool BootedGame::RunUntil(const std::function<bool()>& condition, float seconds) {
  const SaveMarkCheck check;
  for (const double end = Time::RealNow() + seconds; !condition(); RunPlayedFrame(World::Get(), FrameSeconds))
    if (Time::RealNow() > end) return false;
  return true;
}

bool BootedGame::Run(Routine routine, float seconds) {
  const Ref<Object> runner = Object::Make("runner");
  runner->Keep();
  const RoutineHandle handle = runner->Add<Component>()->StartRoutine(std::move(routine));
  const bool hasEnded = RunUntil([&] { return handle.IsDone(); }, seconds);
  runner->Destroy();
  return hasEnded;
}

}  // namespace kestrune
