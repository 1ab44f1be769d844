#include "game/growth/hero/costumes/CustomizeSetItem.h"

#include <array>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeSetData.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/Dresser.h"
#include "game/rules/CostumeSets.h"
#include "game/rules/TimeManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CustomizeSetItem);

namespace {

constexpr int NotOwnedText = 61501, OwnedText = 61502;

// Weapon and shield stay the player's own.
std::array<int, 5> PiecesOf(const CustomizeSetData& set) {
  return {set.Head, set.Neck, set.Armor, set.Face, set.Hair};
}

}  // namespace

void CustomizeSetItem::OnCreate() {
  Button->OnClick.Add(this, &CustomizeSetItem::Wear);
}

void CustomizeSetItem::Initialize(Ref<CustomizePopup> wardrobe, int id) {
  popup = wardrobe;
  data = Root::Instance()->GameData->GetTableDataByID<CustomizeSetData>(id);
  Locked->SetShown(!data);
  Unlocked->SetShown(data);
  StopRoutine(timerRoutine);
  if (!data) return;
  Title->SetText(LocalizedText(data->NameKey));
  GetText->SetText(LocalizedText(IsOwned() ? OwnedText : NotOwnedText));
  SetButtonSprite(*Button, IsOwned() ? GreenButton : GrayButton);
  LoadAttachment();
  TimerText->object->Hide();
  if (!IsOwned())
    timerRoutine = StartRoutine(Timer());
  else if (id == 0)
    DeviceSettings::CustomSet.Set(1);
}

bool CustomizeSetItem::IsOwned() const {
  return data && IsSetOwned(*data);
}

void CustomizeSetItem::LoadAttachment() {
  Dresser dresser(CharacterAnim);
  for (const CustomSetting& worn : WornCostumes())
    if (worn.Type == CustomizeType::Weapon) dresser.Put(worn.ID);
  for (const int piece : PiecesOf(*data)) dresser.Put(piece);
  dresser.Show();
}

void CustomizeSetItem::Wear() {
  if (!IsOwned()) return;
  for (const int piece : PiecesOf(*data)) popup->TryOn(piece);
  popup->SetEquippedCustomItems(popup->customizingDic);
  Root::Instance()->CleanAtlases();
}

Routine CustomizeSetItem::Timer() {
  const std::int64_t release = TimeManager::ConvertKoreanDateToUnix(ReleaseDate);
  for (;;) {
    const std::int64_t left = release - Root::Instance()->TimeManager->NowTime;
    TimerText->object->SetShown(left > 0);
    if (left <= 0) co_return;
    TimerText->SetText(CountdownText(left));
    co_await RealSeconds{1};
  }
}

std::string CustomizeSetItem::CountdownText(std::int64_t seconds) {
  const std::int64_t days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  return days > 0 ? FormatText("{0}d : {1}h : {2}m", days, hours, minutes)
                  : FormatText("{0}h : {1}m : {2}s", hours, minutes, seconds % 60);
}

}  // namespace kestrune
