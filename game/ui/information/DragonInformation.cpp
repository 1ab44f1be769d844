#include "game/ui/information/DragonInformation.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/TransformationData.h"
#include "game/rules/SavedList.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(DragonInformation);

bool DragonInformation::Initialize(int specialDragonIdx) {
  BindUIEventListener();
  const Root& root = *Root::Instance();
  // All other dragons have the number -1.
  data = specialDragonIdx < 0 ? nullptr : root.TransformationData->GetDataBySpecialIdx(specialDragonIdx);
  if (!data) return false;
  dragonIdx = data->DragonIdx;
  DragonAnim->SetData(data->SkeletonData);
  DragonAnim->Set("idle", true);
  DragonName->SetText(Localized(data->NameKey));
  DragonCond->SetText(Localized(Texts::FromSpecialEvent));
  DragonCond->object->SetShown(ReadAt(root.UserData->HasEventDragon, specialDragonIdx) < 1);
  Icon->Sprite = data->Image;
  SkillTitle->SetText(Localized(data->SkillTitleKey));
  SkillDesc->SetText(Localized(data->SkillDescrKey));
  StatName->SetText(Localized(data->StatKey));
  StatValue->SetText(FormatText("{0}%", data->StatValue));
  return true;
}

}  // namespace kestrune
