#include "game/ui/Figures.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"

namespace kestrune {

PlayedAnimation Restart(Skeleton& figure, std::string_view animation) {
  figure.object->Show();
  figure.Clear();
  figure.ToRest();
  return figure.Set(animation);
}

PlayedAnimation PlayOnce(Ref<Skeleton> effect, std::string_view animation) {
  return Restart(*effect, animation).OnComplete(effect.Get(), [effect] { effect->object->Hide(); });
}

void PlayEntrance(Skeleton& figure) {
  Restart(figure, "on");
  figure.Queue("idle", true);
}

void KeepLooping(Skeleton& figure, std::string_view animation) {
  if (figure.Current() != animation) figure.Set(animation, true);
}

void ShowDragonFigure(Skeleton& figure, int dragonIdx) {
  const auto* dragon = dragonIdx < 0 ? nullptr : Root::Instance()->TransformationData->GetData(dragonIdx);
  figure.object->SetShown(dragon);
  if (!dragon) return;
  if (figure.Data != dragon->SkeletonData) figure.SetData(dragon->SkeletonData);
  KeepLooping(figure, "idle");
}

}  // namespace kestrune
