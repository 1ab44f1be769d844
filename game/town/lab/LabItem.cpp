/*
 * Draws one research in the lab's tree from its current state; the caller decides whether it is
 * selected.
 */
#include "game/town/lab/LabItem.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Atlas.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/town/lab/Research.h"
#include "game/ui/TimedUpgrade.h"

namespace kestrune {

REGISTER(LabItem);

void LabItem::Initialize(const Research& research, bool selected) {
  const auto atlas = Root::Instance()->UIAtlas;
  const bool isLocked = research.IsLocked();
  Level->SetText(FormatText("{0}/{1}", research.Level(), research.Row.MaxLevel));
  // Converted to float before dividing, as integers would give 0 until the last level: 3 of 12
  // fills 0.25. MaxLevel has to be above 0.
  Gauge->Fill = float(research.Level()) / float(research.Row.MaxLevel);
  Icon->Sprite = atlas->Find(research.Row.Icon);
  for (const Ref<Image>& connector : Trees) {
    // A PrevLab of -1 means that no research comes before this one, so there is nothing to
    // connect.
    connector->object->SetShown(research.Row.PrevLab != -1);
    connector->Sprite = atlas->Find(isLocked ? "ui_cha_job_arrow_box_gray" : "ui_cha_job_arrow_box");
  }
  Locked->SetShown(isLocked);
  Max->SetShown(research.IsMaxLevel());
  Select->SetShown(selected);
  Timer->SetShown(research.IsRunning());
  // Marks a research that could be started now. The timer is shared by all labs, so while it runs
  // no item shows the dot.
  Dot->SetShown(!isLocked && !research.IsMaxLevel() && research.CanAfford() &&
                !TimedUpgrade(AccerateTimeType::Lab).IsRunning());
}

}  // namespace kestrune
