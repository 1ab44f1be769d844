/*
 * Finds the single Root, prepares the device when it is created, and loads tables, account and
 * player data in routines that wait for each result. OnCreate sets the DeviceLanguage with which
 * LoadGameData makes its tables, so it has to come first. It also hooks in two helpers: one gives
 * labels their texts from the current tables, the other resets the stored data version when data
 * files are damaged.
 */
#include "game/app/Root.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "engine/ui/LabelLocalizer.h"
#include "engine/ui/Touches.h"
#include "game/app/device/Language.h"
#include "game/data/DataFiles.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/state/PlayedRoot.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(Root);

namespace {

void ForgetDataVersion() {
  Root* root = PlayedRoot();
  if (!root) return;
  root->SetVersionInfo(VersionInfoType::ResVersion, "0");
  // Saved at once, since SetVersionInfo alone doesn't reach the file.
  root->SaveVersionData();
}

std::string TextOfLabel(int key) {
  const Root* root = Root::Instance();
  return root && root->GameData ? std::string(root->GameData->LocalizedText(key)) : "";
}

// Lowers only the text, so the words must be given in lower case.
bool ContainsAny(std::string text, std::initializer_list<std::string_view> words) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
}

}  // namespace

Root* Root::Instance() {
  static Ref<Root> instance;
  // While the Ref is empty the world is searched again, so a call before the boot doesn't fix the
  // answer at null.
  if (instance) return instance.Get();
  const std::vector<Component*>& roots = World::Get().AllOf<Root>();
  if (roots.size() > 1) throw std::logic_error("Root 씬을 여러번 돌렸나??");
  instance = roots.empty() ? nullptr : static_cast<Root*>(roots.front());
  return instance.Get();
}

void Root::OnCreate() {
  AppPauseTime = Time::UptimeSeconds();
  Device::KeepScreenOn();
  Touches::ReadOneFingerOnly();
  if (Language::StoreFirst()) disableDamageText = false;
  DeviceLanguage = Language::OfDevice();
  if (!LabelLocalizer::TextOf) LabelLocalizer::TextOf = TextOfLabel;
  DataFiles::OnDamage = ForgetDataVersion;
}

bool Root::IsEmulator() {
  return IsEmulator(Device::Model(), Device::Name(), Device::System());
}

bool Root::IsEmulator(std::string model, std::string name, std::string system) {
  // The space keeps a word from matching across the seam, such as "ld" from a model ending in l
  // and a name starting with d.
  return ContainsAny(model + ' ' + name, {"nox", "ld", "mumu", "memu", "bs-"}) ||
         ContainsAny(std::move(system), {"vbox", "genymotion"});
}

// --- What the boot waits for

Routine Root::LoadGameData() {
  const auto tables = Held<class GameData>::Make(DeviceLanguage);
  co_await WaitForTask(tables->LoadAllData(int(TransformationData->DataList.size())));
  TableFaults = tables->Faults();
  if (!TableFaults.empty()) co_return;
  // The old tables are kept alive, because windows may still point into their rows.
  if (GameData) formerTables.push_back(GameData);
  GameData = tables;
  // Has to follow the assignment: TextOfLabel reads GameData, and would otherwise give the labels
  // their old texts.
  LabelLocalizer::UpdateAll();
}

Routine Root::WaitForTask(Task<> task) {
  co_await task;
  if (task.HasFailed()) Log::Error("Data loading exception :::: {}", task.ErrorText());
}

Routine Root::LoadAccountInfo() {
  UserData->LoadAccountData();
  co_await Until{[this] { return UserData->AccountInfoInit; }};
}

Routine Root::LoadUserData() {
  if (serverData)
    UserData->LoadUserDataFromServer();
  else
    UserData->LoadUserData();
  co_await Until{[this] { return UserData->DataInit || !UserData->LoadError.empty(); }};
  // After a LoadError the routine ends here, so the initial cards and costumes are added only to
  // data that has arrived.
  if (!UserData->DataInit) co_return;
  AddInitialCard();
  AddInitialCustom();
}

}  // namespace kestrune
