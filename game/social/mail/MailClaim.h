#pragma once

#include <vector>

#include "game/net/requests/MailInfo.h"
#include "game/rules/ItemData.h"

namespace kestrune {

struct MailReward {
  int key, count;
};

std::vector<MailReward> RewardsOf(const MailData& mail);

// Grants the mails that the server has confirmed, logs them and takes them out of the box. Each of the mails that were
// `asked` for pays once at most, and any other id nothing. Assets are summed and come last in the list.
std::vector<ItemData> GrantMails(std::vector<MailData> asked, const std::vector<int>& successIds);

}  // namespace kestrune
