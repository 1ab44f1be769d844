/*
 * Keeps each account's mails in the table mails and serves their count, their listing and the
 * claiming of rewards. PostMail stores the rewards as JSON text; WriteMails passes that text on
 * unparsed, while Claim parses it, joins the rewards of several mails into one list and deletes
 * the rows. Expired mails are swept whenever an account's mails are counted or listed.
 */
#include "server/endpoints/Mail.h"

#include <algorithm>

#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

constexpr int lifetime = 14 * 86400;

// A mail posted exactly 14 days ago still stays, as the comparison is strict; a permanent one
// stays at any age.
void DropExpired(Call& call) {
  call.database.Run("DELETE FROM mails WHERE account_id = ? AND permanent = 0 AND posted < ?", call.account,
                    call.now - lifetime);
}

void WriteCount(Call& call) {
  // Without this sweep first, the count would include mails that WriteBox then leaves out.
  DropExpired(call);
  call.data.BeginObject().Member(
      "count", call.database.SelectValue<int>("SELECT COUNT(*) FROM mails WHERE account_id = ?", call.account));
  call.data.EndObject();
}

void WriteBox(Call& call) {
  call.data.BeginObject();
  WriteMails(call);
  call.data.EndObject();
}

// The client adds the rewards to its assets itself; a claimed mail is gone.
void Claim(Call& call) {
  std::vector<int> claimed, failed;
  JsonWriter assets;
  assets.BeginList();
  for (const int id : call.Numbers("mails")) {
    // The account is part of the condition, so another player's mail counts as failed. An id sent
    // twice succeeds once and then fails, since its row is gone by then.
    const auto row = call.database.SelectFirst<std::string>("SELECT reward FROM mails WHERE id = ? AND account_id = ?",
                                                            id, call.account);
    (row ? claimed : failed).push_back(id);
    if (!row) continue;
    // value() throws when the text is not JSON. PostMail writes a list here, an empty one for a
    // mail without rewards.
    const Json rewards = Json::Parse(std::get<0>(*row)).value();
    for (const Json& reward : rewards.Items()) reward.WriteTo(assets);
    call.database.Run("DELETE FROM mails WHERE id = ?", id);
  }
  call.data.BeginObject();
  for (const auto& [key, ids] : {std::pair{"success_id_arr", claimed}, {"failed_id_arr", failed}}) {
    call.data.Key(key).BeginList();
    for (const int id : ids) call.data.Value(id);
    call.data.EndList();
  }
  call.data.Key("assets").Raw(assets.EndList().Text()).EndObject();
}

}  // namespace

void PostMail(Database& database, int account, std::int64_t now, const Mail& mail) {
  JsonWriter rewards;
  rewards.BeginList();
  for (const Reward& reward : mail.rewards)
    rewards.BeginObject().Member("index", reward.item).Member("value", reward.amount).EndObject();
  // Title and description are stored as they come, so the caller must pass complete JSON:
  // WriteMails puts both raw into the reply.
  database.Run(
      "INSERT INTO mails (account_id, purchase_id, text_type, title, description, reward, posted, permanent)"
      " VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
      account, mail.purchase, static_cast<int>(mail.texts), mail.title, mail.description, rewards.EndList().Text(), now,
      int{mail.permanent});
}

void WriteMails(Call& call) {
  DropExpired(call);
  call.data.Key("mails").BeginList();
  for (const auto& [id, purchase, texts, title, description, reward, posted, permanent] :
       call.database.Select<int, int, int, std::string, std::string, std::string, std::int64_t, int>(
           "SELECT id, purchase_id, text_type, title, description, reward, posted, permanent FROM mails"
           " WHERE account_id = ? ORDER BY id DESC",
           call.account)) {
    // Claiming deletes the row, so whatever is still listed has status 0.
    call.data.BeginObject().Member("id", id).Member("status", 0).Member("purchase_id", purchase);
    call.data.Member("text_type", texts).Key("title").Raw(title).Key("desc").Raw(description);
    call.data.Key("reward").Raw(reward).Member("post_date", posted).Member("is_permanent", permanent != 0).EndObject();
  }
  call.data.EndList();
}

void AddMailEndpoints(Router& router) {
  router.Add("/mails/check_unread", WriteCount);
  router.Add("/mails/refresh", WriteBox);
  router.Add("/mails/get_reward", Claim);
  // A game that ended before it had saved the goods repeats its claim when the mailbox opens next, maybe months later.
  router.KeepAnswersLonger("/mails/get_reward", 3650 * Router::Day);
}

}  // namespace kestrune
