#include "game/battle/units/SpeechBubble.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(SpeechBubble);

void FillBubble(Label& label, std::string_view words) {
  constexpr float Widest = 320;
  if (label.Text() == words) return;
  label.SetText(words);
  Rect::Of(*label.object).SetWidth(std::ceil(label.PreferredSize(Widest).x) + 2);
}

void KeepInSight(Rect& paper, float halfTail) {
  constexpr float Margin = 0.1f;
  const Root& root = *Root::Instance();
  const Rectangle buttons = Rect::Of(*root.HUD->DailyQuestButton->object).WorldArea();
  const float left = root.MainCam->View().min.x + Margin, right = root.UICam->ToOther(*root.MainCam, buttons.min).x;
  const float height = paper.AnchoredPosition().y, most = std::max(paper.Width() / 2 - halfTail, 0.0f);
  paper.SetAnchoredPosition({0, height});
  const Rectangle area = paper.WorldArea();
  const float aside = std::max(left - area.min.x, 0.0f) - std::max(area.max.x - right, 0.0f);
  paper.SetAnchoredPosition({std::clamp(aside / paper.object->WorldScale().x, -most, most), height});
}

void SpeechBubble::OnLateFrame() {
  if (!target) return;
  const Vec3 scale = object->LocalScale();
  object->SetLocalScale({std::copysign(scale.x, target->LooksRight() ? 1.0f : -1.0f), scale.y, scale.z});
}

}  // namespace kestrune
