#include "harness/RunningGame.h"

#include <ctime>

#include "engine/draw/TextLayout.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/scene/PlayedFrame.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/LabelLocalizer.h"
#include "game/app/Root.h"
#include "game/app/device/Language.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "harness/SaveMarkCheck.h"

namespace kestrune {

namespace {

constexpr float FrameSeconds = 1 / 60.0f, ShortestCheckedWait = 0.5f;

int spoken = RunningGame::English;

}  // namespace

Ref<Root> RunningGame::Start(int language) {
  const Held<GameData> tables = Tables();
  SetDeviceTime();
  const Ref<Root> root = Template::Find("Root")->Make<Root>();
  root->object->Keep();
  root->serverData = false;
  root->DeviceLanguage = spoken = language;
  TextLayout::SetLanguage(Language::Of(language).code);
  root->HttpRequest->Transport = std::make_unique<ScriptedTransport>();
  root->TimeManager->NowTime = StartTime;
  root->GameData = tables;
  LabelLocalizer::UpdateAll();
  root->RemoteData = Held<RemoteData>::Make();
  root->GuildInfo = Held<GuildInfo>::Make();
  root->UserInfo = Held<UserInfo>::Make();
  root->Mail = Held<MailInfo>::Make();
  root->Ranking = Held<Ranking>::Make();
  root->UserData = Held<UserData>::Make();
  root->UserData->DataInit = true;
  root->AddInitialCard();
  root->AddInitialCustom();
  return root;
}

void RunningGame::SetDeviceTime(int hour, int minute) {
  const std::time_t day = StartTime;
  std::tm local{};
  localtime_r(&day, &local);
  local.tm_hour = hour;
  local.tm_min = minute;
  Time::SetDeviceSeconds(std::mktime(&local));
}

void RunningGame::Run(float seconds) {
  std::optional<SaveMarkCheck> check;
  if (seconds >= ShortestCheckedWait) check.emplace();
  for (int frames = int(seconds / FrameSeconds + 0.5f); frames > 0; --frames)
    RunPlayedFrame(World::Get(), FrameSeconds);
}

Held<GameData> RunningGame::Tables() {
  static const auto tables = [] {
    auto loaded = std::make_shared<GameData>(spoken);
    const auto dragons = DataAsset::Load<TransformationData>("TransformationData");
    const Task<> loading = loaded->LoadAllData(int(dragons->DataList.size()));
    while (!loading.IsDone()) Tasks::Pump();
    return loaded;
  }();
  return tables;
}

}  // namespace kestrune
