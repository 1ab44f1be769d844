#include "game/rules/AssetLog.h"

#include <utility>

#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/Contents.h"
#include "game/rules/TimeManager.h"

namespace kestrune {

namespace {

constexpr int LogSendDelay = 300;
// The most changes in a report. It would otherwise wait for a second without changes, and a repeat summon spends for
// minutes without one.
constexpr std::size_t MostChanges = 64;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

void Send(std::string title, const Json& value) {
  Guarded(Root::Instance(), "asset log",
          [&] { Root::Instance()->HttpRequest->SendLog(std::move(title), value, Now(), GameLog::Asset); });
}

}  // namespace

void AssetLog::SendAssetLog(Json after, Json before, Contents contents, Item asset, std::string_view subContents) {
  if (contents != source || changes.size() >= MostChanges) Flush();
  source = contents;
  changes.push_back({std::move(after), std::move(before), int(asset) - 300000, std::string(subContents)});
  quietUntil = Time::Now() + 1;
  if (flushing.IsDone()) flushing = Root::Instance()->StartRoutine(FlushWhenQuiet());
}

Routine AssetLog::FlushWhenQuiet() {
  while (Time::Now() < quietUntil) co_await Seconds{float(quietUntil - Time::Now())};
  Flush();
}

void AssetLog::Flush() {
  if (changes.empty()) return;
  const bool isAlone = changes.size() == 1;
  Json rows = Json::MakeList();
  for (Change& change : changes) {
    Json row = Json::MakeList({change.item, std::move(change.after), std::move(change.before)});
    if (isAlone && !change.subContents.empty()) row.Add(change.subContents);
    rows.Add(std::move(row));
  }
  changes.clear();
  Send(std::to_string(int(source)), isAlone ? rows.Items().front() : rows);
}

template <class Number>
void AssetLog::Add(Sum<Number>& sum, const char* title, Number after, Number add, Contents contents) {
  sum.pending += add;
  if (Now() - sum.since < LogSendDelay) return;
  sum.since = Now();
  Send(title, Json::MakeObject({{"After", after},
                                {"Before", after - add},
                                {"contents", int(contents)},
                                {"collected_value", std::exchange(sum.pending, Number())}}));
}

bool AssetLog::SumGold(double after, double add, Contents contents) {
  if (fieldGold.since == 0) fieldGold.since = Now();
  if (contents != Contents::GET_FIELD) return false;
  Add(fieldGold, "Gold", after, add, contents);
  return true;
}

bool AssetLog::SumBoxes(int after, int add, Contents contents) {
  for (Sum<std::int64_t>* sum : {&fieldBoxes, &openedBoxes})
    if (sum->since == 0) sum->since = Now();
  if (contents != Contents::GET_FIELD && contents != Contents::OPEN_BOX) return false;
  Add<std::int64_t>(contents == Contents::GET_FIELD ? fieldBoxes : openedBoxes, "Box", after, add, contents);
  return true;
}

}  // namespace kestrune
