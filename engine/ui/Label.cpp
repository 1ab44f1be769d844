#include "engine/ui/Label.h"

#include "engine/ui/LabelLocalizer.h"

namespace kestrune {

REGISTER(Label);

void ContentType<LabelText>::Read(LabelText& field, const Json& value, ContentReader& reader) {
  if (value.IsNumber()) {
    const auto key = value.ToNumber<int>();
    if (!key) return reader.Error("wants a text or the number of one");
    reader.FindObject(".")->Add<LabelLocalizer>()->LocalizeKey = *key;
  } else if (value.IsText()) {
    field.words = value.AsText();
  } else {
    reader.Error("wants a text or the number of one");
  }
}

Label::Label() {
  object->GetRect()->label = this;
}

Label::~Label() {
  if (Rect* rect = object->GetRect()) rect->label = nullptr;
}

void Label::SetText(std::string_view newText) {
  if (text.words == newText) return;
  text.words = newText;
  object->GetRect()->Invalidate();
}

TextLayout& Label::Layout() {
  layout.SetText(text.words);
  layout.SetStyle({.size = FontSize,
                   .heavy = Heavy,
                   .color = Color.WithAlpha(1),
                   .outlineColor = OutlineColor,
                   .outline = Outline,
                   .shadowColor = ShadowColor,
                   .shadow = Shadow,
                   .align = Align,
                   .place = Place,
                   .fit = Fit,
                   .lineHeight = LineHeight,
                   .markup = Markup});
  return layout;
}

Vec2 Label::PreferredSize(float width) {
  return Layout().PreferredSize(width);
}

const std::string& Label::LinkAt(Vec2 place) {
  return Layout().LinkAt(object->GetRect()->Area(), object->ToWorld().Inverse() * place);
}

void Label::Draw(Painter& painter) {
  if (text.words.empty() || Color.a <= 0) return;
  Layout().Draw(painter, object->ToWorld(), object->GetRect()->Area(), {.color = {1, 1, 1, Color.a}});
}

Rectangle Label::Bounds() const {
  // Long lines may hang over at any side.
  if (Fit == TextFit::Overflow) return Painter::Everywhere;
  return Widget::Bounds();
}

}  // namespace kestrune
