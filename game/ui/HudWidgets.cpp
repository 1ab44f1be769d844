#include "game/ui/HudWidgets.h"

#include <algorithm>

#include "engine/draw/Atlas.h"
#include "game/app/Root.h"
#include "game/guild/GuildWidgets.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {

namespace HudWidgets {

float Share(double part, double whole) {
  return whole > 0 && part > 0 ? float(std::min(part / whole, 1.0)) : 0;
}

Ref<Sprite> UISprite(std::string_view name) {
  return Root::Instance()->UIAtlas->Find(name);
}

Ref<Sprite> GradeFrame(int grade) {
  return UISprite("ui_item_box_" + std::to_string(grade));
}

std::string LevelText(int level) {
  return "Lv." + std::to_string(level);
}

void SetNumber(Label& label, int number) {
  label.SetText(std::to_string(number));
}

void SetAnchoredY(Object& widget, float y) {
  Rect& rect = Rect::Of(widget);
  rect.SetAnchoredPosition({rect.AnchoredPosition().x, y});
}

void SetVisible(WidgetGroup& group, bool visible) {
  group.Opacity = visible ? 1 : 0;
  group.Interactable = group.BlocksTouches = visible;
}

PlayedAnimation Restart(Skeleton& figure, std::string_view animation) {
  figure.object->Show();
  figure.Clear();
  figure.ToRest();
  return figure.Set(animation);
}

void PlayEntrance(Skeleton& figure) {
  Restart(figure, "on");
  figure.Queue("idle", true);
}

void KeepLooping(Skeleton& figure, std::string_view animation) {
  if (figure.Current() != animation) figure.Set(animation, true);
}

Tween FadeInAndOut(Ref<WidgetGroup> group, Ref<Object> banner, float fadeIn, float hold) {
  return Tween::Sequence()
      .Append(Tween::Fade(group, 1, fadeIn))
      .Wait(hold)
      .Append(Tween::Fade(group, 0, 0.3f))
      .RealTime()
      .OnDone(group.Get(), [banner] { banner->Hide(); });
}

void ShowWarning(Ref<WidgetGroup> line, Tween& running) {
  running.Kill();
  line->Opacity = 0;
  line->object->Show();
  running = FadeInAndOut(line, line->object, 0.5f, 0.8f);
}

void ShowGuildMark(const GuildData* guild, Image& flag, Image& symbol) {
  GuildWidgets::ShowMark(flag, symbol, guild ? guild->Flag : 1, guild ? guild->Emblem : 1);
  symbol.object->SetShown(guild != nullptr);
}

}  // namespace HudWidgets

}  // namespace kestrune
