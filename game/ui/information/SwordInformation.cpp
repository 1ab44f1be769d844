#include "game/ui/information/SwordInformation.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"

namespace kestrune {

REGISTER(SwordInformation);

bool SwordInformation::Initialize(int sword) {
  BindUIEventListener();
  const Root& root = *Root::Instance();
  dragonSword = sword;
  data = root.DragonSwordData->GetData(sword);
  if (!data) return false;
  SwordAnim->SetData(data->SkeletonData);
  SwordAnim->Set("animation", true);
  Name->SetText(Localized(data->Namekey));
  const auto* costume = root.GameData->GetTableDataByID<CustomizeData>(data->CustomizeKey);
  Icon->Sprite = costume ? Sprite::Find(costume->IconName) : nullptr;
  SkillTitle->SetText(Localized(data->SkillTitleKey));
  SkillDesc->SetText(Localized(data->DescriptionKey));
  return true;
}

}  // namespace kestrune
