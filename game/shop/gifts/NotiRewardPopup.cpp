#include "game/shop/gifts/NotiRewardPopup.h"

#include <sstream>

#include "engine/base/Log.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/net/UserInfo.h"
#include "game/rules/SavedList.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(NotiRewardPopup);

namespace {

constexpr float OpeningSeconds = 0.7f;

struct Gift {
  const ItemTableData* item;
  int amount;
};

std::optional<int> ReadCell(std::istream& line) {
  std::string cell;
  std::getline(line, cell, ';');
  std::istringstream text(cell);
  int number = 0;
  return text >> number && (text >> std::ws).eof() ? std::optional(number) : std::nullopt;
}

// After a header, each line has the gift of one part of the day: a cell that is ignored; item key; amount. A line that
// cannot be read ends the search.
std::optional<Gift> FindGift(const std::string& file, int window) {
  std::istringstream lines(file);
  std::string text;
  std::getline(lines, text);
  for (int count = 0; std::getline(lines, text); ++count) {
    std::istringstream line(text);
    ReadCell(line);
    const std::optional<int> key = ReadCell(line), amount = ReadCell(line);
    if (key && amount && count != window) continue;
    if (const auto* item = key && amount ? Root::Instance()->GameData->GetTableDataByID<ItemTableData>(*key) : nullptr)
      return Gift{item, *amount};
    Log::Warning("Error in line Count : {}", count);
    break;
  }
  return std::nullopt;
}

}  // namespace

void NotiRewardPopup::OnCreate() {
  GetButton->OnClick.Add(this, [this] {
    if (std::exchange(GetButton->Interactable, false)) StartRoutine(DelayedRewardProcess());
  });
}

// A window that was hidden while its box was opening has paid nothing, so each showing begins with a closed box.
void NotiRewardPopup::OnShow() {
  GetButton->Interactable = true;
  Box->Set("idle", true);
}

void NotiRewardPopup::Initialize(int window) {
  step = window;
  if (isFileMissing) ContentUI::Instance().DeactivateNotiRewardPopup();
}

Routine NotiRewardPopup::DelayedRewardProcess() {
  Box->Set("on");
  Box->Queue("on_idle");
  co_await RealSeconds{OpeningSeconds};
  Pay();
  ContentUI::Instance().DeactivateNotiRewardPopup();
}

void NotiRewardPopup::Pay() {
  const std::string file = GameData::LoadTextFileSync("", "PushRewardData").value_or("");
  isFileMissing = file.empty();
  if (isFileMissing) return Log::Warning("There are no gifts in PushRewardData");
  Root& root = *Root::Instance();
  std::vector<int>& taken = root.UserData->NotiReward;
  const std::optional<Gift> gift = FindGift(file, step);
  if (!gift || ReadAt(taken, step) > 0) return;
  WriteAt(taken, step, 1, UserData::DataType::UserInfo);
  root.AddRewardByItemKey(int(gift->item->ItemType), gift->amount, Contents::NOTI_REWARD);
}

}  // namespace kestrune
