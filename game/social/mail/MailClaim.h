#pragma once

#include <vector>

#include "game/net/requests/MailInfo.h"
#include "game/rules/ItemData.h"

namespace kestrune {

struct MailReward {
  int key, count;
};

std::vector<MailReward> RewardsOf(const MailData& mail);

// Grants what the server has let go of, logs each mail and takes it out of the box. Each of the mails that were `asked`
// for pays once at most, and any other id nothing. Assets are summed and come last in the list.
std::vector<ItemData> GrantMails(std::vector<MailData> asked, const std::vector<int>& successIds);

}  // namespace kestrune
