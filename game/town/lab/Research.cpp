#include "game/town/lab/Research.h"

#include <stdexcept>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/state/SaveManager.h"
#include "game/ui/TimedUpgrade.h"

namespace kestrune {

namespace {

constexpr auto Topic = UserData::DataType::Lab;

UserData& User() {
  return *Root::Instance()->UserData;
}

const LabData& RowOf(int id) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<LabData>(id);
  if (!row) throw std::out_of_range("The lab's table lacks a research");
  return *row;
}

}  // namespace

Research::Research(int id) : Row(RowOf(id)) {}

int Research::Level() const {
  const auto found = User().LabDic.find(Row.ID);
  return found == User().LabDic.end() ? 0 : found->second.LV;
}

bool Research::IsLocked() const {
  return Row.PrevLab != -1 && Research(Row.PrevLab).Level() < Row.Condition;
}

bool Research::IsRunning() const {
  return User().UpgradingLab == Row.ID;
}

bool Research::CanAfford() const {
  return (IsPaidInWood() ? User().Wood : User().Rock) >= Price();
}

bool Research::Start() const {
  Root& root = *Root::Instance();
  if (!(IsPaidInWood() ? root.AddWood(-Price(), Contents::LAB_UPGRADE) : root.AddRock(-Price(), Contents::LAB_UPGRADE)))
    return false;
  SaveManager::SetValue(User().UpgradingLab, Row.ID, Topic);
  TimedUpgrade(AccerateTimeType::Lab).Start(Duration());
  return true;
}

bool Research::IsDue() {
  return User().UpgradingLab != -1 && !TimedUpgrade(AccerateTimeType::Lab).IsRunning();
}

void Research::Complete() {
  UserData& user = User();
  if (const auto found = user.LabDic.find(user.UpgradingLab); found != user.LabDic.end())
    SaveManager::SetValue(found->second.LV, found->second.LV + 1, Topic);
  SaveManager::SetValue(user.UpgradingLab, -1, Topic);
  TimedUpgrade(AccerateTimeType::Lab).Clear();
}

}  // namespace kestrune
