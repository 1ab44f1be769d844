#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "game/state/UserData.h"

namespace kestrune {

// Names the server and the account that the state has logged in to. An account may move to another channel.
std::string NameOfAccount(const UserData& state);

// Which topics of an account this device has seen on the server. A server rightly leaves out a topic that was never
// saved; when it leaves out one of these, a new player's values would be saved over the real ones.
class SavedTopics {
 public:
  // Of the account and channel that the state has logged in to.
  explicit SavedTopics(UserData& state);

  // `tables` is the server's answer to a load: the documents by the names of its tables.
  bool AreAllIn(const Json& tables) const;
  void RememberLoaded(const Json& tables);
  // For an account that has only just been made: nothing of it can be missing, whatever the server gives it to begin
  // with.
  void RememberNew();
  // Those that an upload of the present state will fill.
  std::vector<UserData::DataType> Filled(std::vector<UserData::DataType> topics) const;
  void RememberUploaded(const std::vector<UserData::DataType>& topics);
  void Forget();

 private:
  void Store(int newTopics);

  UserData& state;
  std::string key;
  // A bit for each topic.
  int known;
};

}  // namespace kestrune
