#include "game/modes/DungeonInfoPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SetOut.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/DungeonReward.h"
#include "game/rules/Dungeon.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DungeonInfoPopup);

namespace {

constexpr int SweepQuestionText = 90408, NothingClearedText = 100017;

// Tells the player where to get tickets when he has none.
bool HasTicket(int dungeon) {
  if (Dungeon(dungeon).Tickets() > 0) return true;
  ShowItemInfo(int(Item::DungeonTicket1) + dungeon);
  return false;
}

}  // namespace

void DungeonInfoPopup::Initialize(int index) {
  dungeonIdx = index;
  DungeonName->SetText(Localized(Texts::Dungeons + index));
  Ticket->Sprite = Sprite::Find(fmt::format("icon_dungeon_key_{}", index + 1));
  Picture->Sprite = Sprite::Find(fmt::format("ui_dungeon_{}", index + 1));
  SelectLevel(Dungeon(index).OpenLevel());
  CheckTicket();
  BindUIEventListener();
}

void DungeonInfoPopup::BindButtons() {
  PrevBtn->OnClick.Add(this, [this] { SelectLevel(selectedLevel - 1); });
  NextBtn->OnClick.Add(this, [this] { SelectLevel(selectedLevel + 1); });
  PlayBtn->OnClick.Add(this, &DungeonInfoPopup::Play);
  SweepBtn->OnClick.Add(this, &DungeonInfoPopup::AskToSweep);
  for (int index = 0; index < Dungeon::Count; ++index)
    Dungeon(index).OnChangeTickets().Add(this, [this](int) {
      if (object->IsShown()) CheckTicket();
    });
}

void DungeonInfoPopup::SelectLevel(int level) {
  const int open = Dungeon(dungeonIdx).OpenLevel();
  selectedLevel = std::clamp(level, 1, open);
  DungeonLevel->SetText(NumberText(selectedLevel));
  PrevBtn->object->SetShown(selectedLevel > 1);
  NextBtn->object->SetShown(selectedLevel < open);
  SetReward();
}

void DungeonInfoPopup::SetReward() {
  const auto rewards = Dungeon(dungeonIdx).RewardsAt(selectedLevel);
  for (std::size_t i = 0; i < RewardList.size(); ++i) {
    RewardList[i]->object->SetShown(i < rewards.size());
    if (i >= rewards.size()) continue;
    const auto& [item, count] = rewards[i];
    RewardList[i]->Init(Localized(item->NameKey), count, item->Icon);
    FrameAsItem(*RewardList[i]->ItemImage, item->ID);
    Root::Instance()->HUD->AddItemInfo(RewardList[i]->object, item->ID);
  }
}

void DungeonInfoPopup::CheckTicket() {
  const int tickets = Dungeon(dungeonIdx).Tickets();
  SweepBtn->Image()->Sprite = Sprite::Find(tickets > 0 ? "ui_cha_blue_btn" : "ui_cha_gray_btn");
  PlayBtn->Image()->Sprite = Sprite::Find(tickets > 0 ? "ui_cha_green_btn" : "ui_cha_gray_btn");
  TicketCount->SetText(FormatText(tickets > 0 ? "{0}/{1}" : "<color=#FF0000>{0}</color>/{1}", tickets,
                                  Root::Instance()->GetDungeonMaxTicket()));
}

// The ticket is spent only when the fight is won.
void DungeonInfoPopup::Play() {
  Root& root = *Root::Instance();
  if (!MaySetOut() || !HasTicket(dungeonIdx)) return;
  ClosePopup();
  object->GetInParents<DungeonListPopup>()->BackButtonAction = {};
  root.HUD->StageUI->DeactivateBossHealthUI();
  root.LoadDungeon(dungeonIdx, selectedLevel);
}

void DungeonInfoPopup::AskToSweep() {
  if (!IsFreeToFight()) return;
  if (Dungeon(dungeonIdx).OpenLevel() < 2) return Toast(NothingClearedText);
  if (HasTicket(dungeonIdx)) Confirm(Localized(SweepQuestionText), {this, [this] { Sweep(); }});
}

void DungeonInfoPopup::Sweep() {
  const Dungeon dungeon(dungeonIdx);
  if (!dungeon.AddTickets(-1)) return;
  dungeon.CountClear();
  Root::Instance()->HUD->CheckDungeonNotice();
  ShowRewards(dungeon.GrantRewards(dungeon.OpenLevel() - 1, Contents::DUNGEON_SWEEP_REWARD));
}

}  // namespace kestrune
