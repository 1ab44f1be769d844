#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class GuildData;

// The guild's place in the village: six buildings, and the members who walk about between them.
class GuildMap : public Component {
  CONTENT(GuildMap);

 public:
  FIELD(Ref<class Button>, GuildOfficeBtn);
  FIELD(Ref<class Button>, GuildDungeonBtn);
  FIELD(Ref<class Button>, GuildBossBtn);
  FIELD(Ref<class Button>, GuildShopBtn);
  FIELD(Ref<class Button>, GuildDonateBtn);
  FIELD(Ref<class Button>, GuildRankBtn);
  FIELD(std::vector<Ref<class GuildMemberAnimation>>, GuildMemberAnims);
  FIELD(std::vector<Ref<class VillageNPC>>, NPCs);
  FIELD(Ref<Object>, GuildDonateNotice);
  FIELD(Ref<Object>, GuildShopNotice);
  FIELD(Ref<Object>, GuildDungeonNotice);
  FIELD(Ref<Object>, GuildBossNotice);

  void Initialize();
  void UpdateNotice();
  // The guild's shop has something that is open at its level, affordable and not sold out.
  static bool HasOfferWithinReach();
  void CheckNPCLocked();
  // The members appear one after the other. Without members, half of the avatars appear in their own costumes.
  void InitGuildMembers(const GuildData* guild);
  void ActivateGuildSpeech();

  void OnCreate() override;

 private:
  RoutineHandle dressing;
};

}  // namespace kestrune
