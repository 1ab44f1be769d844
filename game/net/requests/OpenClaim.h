#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/net/requests/MailInfo.h"

namespace kestrune {

// A mail claim whose goods are not saved yet. The device keeps it for the account, so that a later run can send the
// same request again: the server answers a repeat as it answered the first, although the mails are gone.
struct OpenClaim {
  static constexpr std::string_view Path = "/mails/get_reward";

  std::string RequestId;
  // Without their texts.
  std::vector<MailData> Mails;
  // How often the server has refused it.
  int Refusals = 0;

  // Nothing when the played state has its goods.
  static std::optional<OpenClaim> Load();
  // Both have reached the disk when they return.
  void Save() const;
  static void Forget();
};

}  // namespace kestrune
