#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Json.h"

namespace kestrune {

struct MailData {
  int ID = 0, Status = 0;
  // 0 unless the mail brings what was bought.
  int PurchaseID = 0;
  // In the device's language.
  std::string Title, Desc;
  bool IsRankRewardMail = false;
  // "index" is the reward key, "value" the count.
  std::vector<std::map<std::string, std::int64_t>> Reward;
  std::int64_t PostDate = 0;
  // Never expires.
  bool IsPermanent = false;
  // 0 when the mail has a title of its own.
  int TitleIdx = 0;
};

// The player's mailbox as the server last told it.
class MailInfo {
 public:
  std::vector<MailData> MailDatas;

  // Replaces the whole box. A mail that cannot be read, or that brings items which this version does not know, is left
  // out.
  void GetMailList(const Json& mails);
};

}  // namespace kestrune
