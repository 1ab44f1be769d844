#include "game/growth/hero/costumes/CustomizeItem.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/hero/Costumes.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(CustomizeItem);

namespace {

// Everybody has these from the start, so they are never new.
constexpr int Starters[] = {501000, 502000, 502500, 503000};

}  // namespace

void CustomizeItem::OnCreate() {
  button->OnClick.Add(this, &CustomizeItem::OnClick);
}

void CustomizeItem::Initialize(Ref<CustomizePopup> wardrobe, const CustomizeData& row) {
  popup = wardrobe;
  Id = row.ID;
  UserData& user = *Root::Instance()->UserData;
  const bool inSet = row.SetID != -1;
  const bool owned =
      std::ranges::count(user.CustomizeItems, Id) || (inSet && std::ranges::count(user.CustomizeSet, row.SetID));
  const auto mark = user.CustomNewDic.find(Id);
  const bool hasMark = mark != user.CustomNewDic.end();
  Icon->Sprite = Sprite::Find(row.IconName);
  Locked->SetShown(!owned);
  Unlocked->SetShown(owned);
  Dot->SetShown(owned && !inSet && hasMark && mark->second && std::ranges::count(Starters, Id) == 0);
  if (!owned && !inSet && hasMark)
    SaveManager::RemoveFromDictionary(user.CustomNewDic, Id, UserData::DataType::ContentInit);
  CheckLimitedCustomItem();
}

void CustomizeItem::InitWithEmptyWeapon(Ref<CustomizePopup> wardrobe) {
  popup = wardrobe;
  Id = -1;
  Icon->Sprite = Sprite::Find("ui_custom_empty");
  Locked->Hide();
  Unlocked->Show();
  Dot->Hide();
  Time->Hide();
}

void CustomizeItem::CheckLimitedCustomItem() {
  const Root& root = *Root::Instance();
  const std::int64_t now = root.TimeManager->NowTime;
  const auto end = root.UserData->LimitTimeCustom.find(Id);
  Time->SetShown(end != root.UserData->LimitTimeCustom.end() && now < end->second);
  if (!Time->IsShown()) return;
  const auto dayOf = [](std::int64_t time) {
    return std::chrono::floor<std::chrono::days>(TimeManager::GetKoreanDateTimeFromUnixTime(time));
  };
  Timer->SetText(FormatText("D-{0}", (dayOf(end->second) - dayOf(now)).count()));
}

void CustomizeItem::OnClick() {
  if (Locked->IsShown()) return;
  if (Id != -1)
    return popup->ActivateEquipPopup(Id, {this, [this, id = Id] {
                                            SetAttachMentByType(id);
                                            Dot->Hide();
                                          }});
  const auto costumes = ClassCostumes(Root::Instance()->UserData->HeroClass);
  if (!costumes.empty()) SetAttachMentByType(costumes.front().ID);
}

void CustomizeItem::SetAttachMentByType(int id) {
  popup->TryOn(id);
  popup->SetEquippedCustomItems(popup->customizingDic);
  Root::Instance()->CleanAtlases();
}

}  // namespace kestrune
