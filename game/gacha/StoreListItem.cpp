#include "game/gacha/StoreListItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/ContentOpenLevel.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonOrder.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StoreListItem);

void StoreListItem::OnCreate() {
  GachaBtn1->OnClick.Add(this, [this] { Summon(0, Price1); });
  GachaBtn2->OnClick.Add(this, [this] { Summon(1, Price2); });
}

void StoreListItem::Initialize(int category) {
  idx = category;
  ChangeGoods(GetGoods());
  SetExp();
  Root& root = *Root::Instance();
  Event<int>& onChangeTickets = idx == Runes ? root.OnChangeRuneTicket : root.*SummonCategory::At(idx).OnChangeTickets;
  onChangeTickets.Remove(this);
  onChangeTickets.Add(this, &StoreListItem::ChangeGoods);
  CheckUnlock();
}

int StoreListItem::GetGoods() const {
  return idx == Runes ? 0 : SummonCategory::At(idx).Tickets();
}

void StoreListItem::ChangeGoods(int count) {
  Goods->SetText(NumberText(count));
  UpdateButton();
}

void StoreListItem::SetExp() {
  if (idx == Runes) return;
  const SummonCategory& category = SummonCategory::At(idx);
  SetLevelText(*Level, category.Progress().Level);
  category.ShowExp(category.Progress(), *Exp, *ExpGauge, "Max");
}

void StoreListItem::UpdateButton() {
  if (idx == Runes) return;
  const std::string_view ticketIcon = SummonCategory::At(idx).TicketIcon;
  const SummonPrice first(GetGoods(), Price1, RubyPerTicket), second(GetGoods(), Price2, RubyPerTicket);
  first.Show(*GachaBtn1, *GachaIcon1, *GachaPrice1, ticketIcon, "ui_cha_yellow_btn", "ui_cha_gray_btn");
  second.Show(*GachaBtn2, *GachaIcon2, *GachaPrice2, ticketIcon, "ui_cha_blue_btn", "ui_cha_gray_btn");
  Dot1->SetShown(first.Rubies == 0);
  Dot2->SetShown(second.Rubies == 0);
}

void StoreListItem::CheckUnlock() {
  const UserData& user = *Root::Instance()->UserData;
  const std::array isOpen = {user.Tutorial >= Tutorial::HeroSkill, user.Tutorial >= Tutorial::Pet,
                             user.PlayerLevel >= ContentOpenLevel::DragonRelic,
                             user.Tutorial >= Tutorial::DragonSwordRune};
  Unlock->SetShown(isOpen.at(idx));
  Locked->SetShown(!isOpen.at(idx));
}

void StoreListItem::Summon(int buttonIdx, int count) {
  if (idx == Runes) return;
  const SummonPrice price(GetGoods(), count, RubyPerTicket);
  if (!price.HasRubies()) return Toast(Texts::NotEnough);
  SummonOrder{idx, price, buttonIdx, count, false}.Place({this, [this] { SetExp(); }});
}

}  // namespace kestrune
