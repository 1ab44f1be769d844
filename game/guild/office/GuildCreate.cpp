#include "game/guild/office/GuildCreate.h"

#include <fmt/chrono.h>

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildMarkPicker.h"
#include "game/guild/office/GuildRefusal.h"
#include "game/net/HttpRequest.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildCreate);

namespace {

constexpr int NoNameText = 100116, CreateText = 102001;
constexpr float AboveKeyboard = 220;

void TrackCreation(int id) {
  const Root& root = *Root::Instance();
  const std::chrono::sys_seconds korea(
      TimeManager::GetKoreanDateTimeFromUnixTime(root.TimeManager->NowTime).time_since_epoch());
  const std::string createdAt = fmt::format("{:%F %T}", fmt::gmtime(korea.time_since_epoch().count()));
  root.TD->TrackEvent("guild_create", Json::MakeObject({{"guild_id", id},
                                                        {"guild_creator_user_id", root.UserInfo->Nickname},
                                                        {"created_at", createdAt}}));
}

}  // namespace

void GuildCreate::OnCreate() {
  originNicknameAnchorPos = Rect::Of(*GuildName->object).AnchoredPosition();
  GuildName->OnSelect.Add(this, [this] { RaiseName(!Device::HasKeyboard()); });
  GuildName->OnEndEdit.Add(this, [this](const std::string&) { RaiseName(false); });
  CreateBtn->OnClick.Add(this, &GuildCreate::AskToCreate);
  CancelBtn->OnClick.Add(this, [] { GuildOfficePopup::Instance().ActivateGuildList(); });
}

void GuildCreate::Initialize() {
  GuildName->Clear();
  GuildMark->Reset();
  RaiseName(false);
}

void GuildCreate::AskToCreate() {
  if (Root::Instance()->UserData->Dia < GuildDeeds::FoundingPrice) return Toast(Texts::NotEnough);
  if (GuildName->Typed().empty()) return ActivateWarning(LocalizedText(NoNameText));
  Confirm(Localized(CreateText), {this, [this] {
                                    GuildDeeds::BeginFounding(GuildName->Typed());
                                    Root::Instance()->HttpRequest->CreateGuild(GuildName->Typed(),
                                                                               GuildMark->SelectedFlag,
                                                                               GuildMark->SelectedEmblem, TakeReply);
                                  }});
}

void GuildCreate::TakeReply(bool ok, int result, Held<GuildData> guild) {
  if (!ok) {
    // The player may already be in the guild that an earlier, unanswered request has founded. The next start finds out.
    if (result != GuildRefusal::CannotJoinNow) OpenDeed::Founding.Forget();
    return Toast(GuildRefusal::TextOf(result));
  }
  Root::Instance()->GuildInfo->MyGuildData = guild;
  GuildDeeds::PayFounding();
  GuildOfficePopup::Instance().ActivateMyGuild();
  Membership::AnnounceChange();
  TrackCreation(guild->id);
}

void GuildCreate::ActivateWarning(std::string_view text) {
  Warning->object->GetInChildren<Label>()->SetText(text);
  warningSec.Kill();
  Warning->Opacity = 0;
  Warning->object->Show();
  warningSec = Tween::Sequence()
                   .Append(Tween::Fade(Warning, 1, 0.5f))
                   .Wait(1)
                   .Append(Tween::Fade(Warning, 0, 0.8f))
                   .OnDone(this, [this] { Warning->object->Hide(); });
}

void GuildCreate::RaiseName(bool raised) {
  GuildNameInput->SetShown(raised);
  Rect::Of(*GuildName->object)
      .SetAnchoredPosition(raised ? Vec2{originNicknameAnchorPos.x, AboveKeyboard} : originNicknameAnchorPos);
}

}  // namespace kestrune
