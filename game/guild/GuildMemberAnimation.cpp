#include "game/guild/GuildMemberAnimation.h"

#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/growth/hero/Dresser.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"

namespace kestrune {

REGISTER(GuildMemberAnimation);

void GuildMemberAnimation::OnStart() {
  if (SetCustomOnStart) SetCustomAttachment(CustomSets);
}

void GuildMemberAnimation::SetCustomAttachment(const std::vector<CustomSetting>& sets) {
  if (sets.empty()) return;
  Dresser dresser(HeroAnim, Dresser::Sheath::With);
  dresser.Put(sets);
  dresser.Show();
}

void GuildMemberAnimation::ActivateSpeech() {
  if (!Speechable) return;
  StopRoutine(speechRoutine);
  speechRoutine = StartRoutine(SpeechRoutine());
}

Routine GuildMemberAnimation::SpeechRoutine() {
  for (;;) {
    const std::vector<int>& lines = Membership::HasGuild() ? WelcomeSpeechKey : NoGuildSpeechKey;
    Speech->SetText(LocalizedText(lines.at(Random::Range(0, int(lines.size())))));
    for (const bool speaks : {true, false}) {
      SpeechObj->SetShown(speaks);
      co_await Seconds{Random::Between(1.0f, 1.4f)};
    }
  }
}

void GuildMemberAnimation::UpdateNickName(std::string_view text) {
  NickName->object->Show();
  GuildWidgets::ShowPlain(*NickName, text);
}

void GuildMemberAnimation::DeactivateNickname() {
  NickName->object->Hide();
}

}  // namespace kestrune
