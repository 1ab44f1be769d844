#include "game/gacha/GachaNoticePopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(GachaNoticePopup);

void GachaNoticePopup::Initialize(Ref<ContentUI> content, Action okAction) {
  contentUI = content;
  OKAction = std::move(okAction);
  BindUIEventListener();
  ShowChoice();
}

void GachaNoticePopup::SetCurrency(int dia, int ticket, std::string_view icon) {
  Dia->SetText(NumberText(dia));
  Ticket->SetText(NumberText(ticket));
  TicketIcon->Sprite = Sprite::Find(icon);
}

void GachaNoticePopup::BindButtons() {
  OKBtn->OnClick.Add(this, [this] {
    Dismiss();
    OKAction.Run();
  });
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &GachaNoticePopup::ShowChoice);
  Toggle->OnChange.Add(this, [](bool on) {
    SaveManager::SetValue(Root::Instance()->UserData->ShowGachaNotice, !on, UserData::DataType::UserInfo);
  });
}

void GachaNoticePopup::ShowChoice() {
  Toggle->SetOnSilently(!Root::Instance()->UserData->ShowGachaNotice);
}

void GachaNoticePopup::Close() {
  OKAction = {};
  Dismiss();
}

}  // namespace kestrune
