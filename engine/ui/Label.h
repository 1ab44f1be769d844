#pragma once

#include <string>
#include <string_view>

#include "engine/draw/TextLayout.h"
#include "engine/ui/Widget.h"

namespace kestrune {

// A text of a label in a content file: the words themselves, or the number of a localised text.
struct LabelText {
  std::string words;
};

template <>
struct ContentType<LabelText> : PlainContent<LabelText> {
  static void Read(LabelText& field, const Json& value, ContentReader& reader);
};

// Shows a text with markup in its rectangle.
class Label : public Widget {
  CONTENT(Label);

 public:
  Label();
  ~Label() override;

  const std::string& Text() const { return text.words; }
  // The same text again costs nothing.
  void SetText(std::string_view newText);

 private:
  FIELD_AS(Text, LabelText, text);

 public:
  FIELD(float, FontSize, 24);
  FIELD(bool, Heavy, false);
  FIELD(struct Color, Color);
  FIELD(float, Outline, 0);
  FIELD(struct Color, OutlineColor, 0.23f, 0.13f, 0.19f, 1);
  FIELD(Vec2, Shadow);
  FIELD(struct Color, ShadowColor, 0.23f, 0.13f, 0.19f, 0.6f);
  FIELD(TextAlign, Align, TextAlign::Center);
  FIELD(TextPlace, Place, TextPlace::Middle);
  FIELD(TextFit, Fit, TextFit::WrapAndShrink);
  FIELD(float, LineHeight, 1.2f);
  // Off for texts that players wrote.
  FIELD(bool, Markup, true);

  // The size that the text takes when its lines may be this wide.
  Vec2 PreferredSize(float width = TextLayout::Unlimited);
  // The id of the link at a place of the world; empty when there is none.
  const std::string& LinkAt(Vec2 place);
  int CountCharacters() { return Layout().CountCharacters(); }

  void Draw(Painter& painter) override;
  Rectangle Bounds() const override;

  // With the present text and look.
  TextLayout& Layout();

 private:
  TextLayout layout;
};

}  // namespace kestrune
