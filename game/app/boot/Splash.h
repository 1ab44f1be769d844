#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The boot: from an empty process to the first stage, behind the title and its loading bar. It runs again at every
// return to its scene, and then leaves out what is still there: the root, the login, the windows.
//
// Every step waits for a flag that its work sets, and relies on no order of answers. A step that fails shows a dialog
// that quits, and the boot waits behind it for good. A lost connection is no failure: the boot goes on once the server
// answers.
class Splash : public Component {
  CONTENT(Splash);

 public:
  // Shows the title until the root brings its own cameras.
  FIELD(Ref<Object>, FirstCamera);
  FIELD(Ref<class Label>, Version);
  FIELD(Ref<class Image>, Logo);
  FIELD(Ref<class LoadingProgressBar>, loadingProgressBar);

  // From the account record, by the server's names: "guest", "google" or "apple".
  static std::string GetLoginType();

  // A question waits for the player.
  static bool IsAsking();

  void OnStart() override { StartRoutine(Boot()); }
  void OnFrame() override;

 private:
  Routine Boot();
  Routine LoadRoot();
  void SetBG();
  Routine LoadRemoteData();
  Routine DownloadTables();
  Routine LoadTables();
  Routine AskForTerms();
  void ShowVersion();
  Routine LoadPlayer();
  Routine CheckVersion();
  Routine LoadAccount();
  Routine LogIn();
  Routine CreatePopups();
  Routine HandOver();

  // Text 0 stands for the default message, which needs no table.
  void ShowProgress(int percent, int text = 0);

  // The title's figures with their speed, while a question halts them.
  std::vector<std::pair<Ref<class Skeleton>, float>> still;
};

}  // namespace kestrune
