#include "game/modes/DungeonListPopup.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonInfoPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/rules/Dungeon.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(DungeonListPopup);

void DungeonListPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BottomButtonUI->Hide();
  for (const Ref<Button>& button : {CharBtn, DragonBtn, BoxBtn, TownBtn, ShopBtn}) button->object->SetLocalScale(0);
  for (int index = 0; index < std::ssize(DungeonList); ++index) DungeonList[index]->Initialize(this, index);
  BindUIEventListener();
  Timer->Run(Countdown::NextDailyReset, Countdown::UntilReset);
  SetDungeonScrollTarget(GetDefaultDungeonTarget());
}

int DungeonListPopup::GetDefaultDungeonTarget() const {
  constexpr int inOrderOfOpening[] = {Dungeon::Orchard, Dungeon::Treasury, Dungeon::Bakery, Dungeon::Cavern,
                                      Dungeon::Hall};
  for (const int index : inOrderOfOpening)
    if (Dungeon(index).IsIntroduced() && Dungeon(index).Tickets() > 0) return index;
  for (const int index : inOrderOfOpening)
    if (Dungeon(index).IsIntroduced() && DungeonList.at(index)->GetAdCount() > 0) return index;
  return 0;
}

void DungeonListPopup::SetDungeonScrollTarget(int dungeonIdx) {
  if (std::size_t(dungeonIdx) < DungeonList.size()) ScrollTo(*DungeonList[dungeonIdx]->object->GetRect());
}

void DungeonListPopup::PointAt(int dungeonIdx) {
  DungeonList.at(dungeonIdx)->ActivateArrow();
  SetDungeonScrollTarget(dungeonIdx);
}

void DungeonListPopup::ScrollTo(Rect& target) {
  const float hidden = DugeonScroll->HiddenSize().y;
  const float top = DugeonScroll->Content->Area().max.y - (target.object->LocalPosition().y + target.Area().max.y);
  DugeonScroll->SetVerticalPosition(hidden > 0 ? 1 - top / hidden : 1);
}

void DungeonListPopup::ActivateDungeonInfo(int dungeonIdx) {
  DungeonInfo->object->Show();
  DungeonInfo->Initialize(dungeonIdx);
  PopupManager::Instance()->PushPopup(DungeonInfo);
}

void DungeonListPopup::ShowButtons() {
  BottomButtonUI->Show();
  DragonIcon->Sprite = Root::Instance()->HUD->DragonButtonIcon->Sprite;
}

void DungeonListPopup::MinizieButtons() {
  for (const Ref<Button>& button : {CharBtn, DragonBtn, BoxBtn, TownBtn, ShopBtn})
    Tween::Scale(button, 0, 0.5f).RealTime();
}

void DungeonListPopup::OnHide() {
  if (DungeonInfo && DungeonInfo->object->IsShown() && PopupManager::Instance()) DungeonInfo->ClosePopup();
}

void DungeonListPopup::Close() {
  contentUI->DeactivateDungeon();
  BackButtonAction.Run();
  if (HUD& hud = *Root::Instance()->HUD; hud.EnableMessenger) hud.ActivateTempleMessenger();
}

}  // namespace kestrune
