#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

// A figure in a hero's costume, on the guild's or the town's map.
class GuildMemberAnimation : public Component {
  CONTENT(GuildMemberAnimation);

 public:
  FIELD(Ref<class Skeleton>, HeroAnim);
  FIELD(std::vector<CustomSetting>, CustomSets);
  FIELD(bool, SetCustomOnStart, false);
  // What it says to a member of a guild, and to a player without one.
  FIELD(bool, Speechable, false);
  FIELD(std::vector<int>, WelcomeSpeechKey);
  FIELD(std::vector<int>, NoGuildSpeechKey);
  OPTIONAL_FIELD(Ref<Object>, SpeechObj);
  OPTIONAL_FIELD(Ref<class Label>, Speech);
  OPTIONAL_FIELD(Ref<class Label>, NickName);

  // An empty list changes nothing.
  void SetCustomAttachment(const std::vector<CustomSetting>& sets);
  void ActivateSpeech();
  void UpdateNickName(std::string_view text);
  void DeactivateNickname();

  void OnStart() override;

 private:
  Routine SpeechRoutine();

  RoutineHandle speechRoutine;
};

}  // namespace kestrune
