#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Input.h"
#include "engine/scene/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// A line of text that the player types. A tap opens the keyboard; a tap elsewhere, Enter or the back key ends it.
class InputField : public Widget, public TouchHandler {
  CONTENT(InputField);

 public:
  // Text shows what is typed. Hint, if there is one, is shown while the text is empty.
  FIELD(Ref<Label>, Text);
  OPTIONAL_FIELD(Ref<Object>, Hint);
  // In characters as readers count them; 0 sets no limit.
  FIELD(int, Limit, 0);
  FIELD(bool, Interactable, true);
  FIELD(struct Color, CaretColor, 0.23f, 0.13f, 0.19f, 1);

  const std::string& Typed() const { return typed; }
  void SetTyped(std::string_view text);
  void Clear() { SetTyped({}); }

  // The one that is being typed into, or null.
  static Ref<InputField> Active() { return active; }
  bool IsActive() const { return active == this; }
  void Activate();
  void Deactivate();

  Event<> OnSelect;
  Event<std::string> OnChange;
  // Enter was pressed; OnEndEdit follows.
  Event<std::string> OnSubmit;
  Event<std::string> OnEndEdit;

  // Takes a key or typed text; false when it has no use for it.
  bool TakeInput(const InputEvent& event);

  InputField() { TakesTouches = true; }
  void OnCreate() override;
  void OnHide() override { Deactivate(); }
  void OnTap(const Touch& touch) override;
  void Draw(Painter& painter) override;

 private:
  void OpenKeyboard();
  void Insert(std::string_view text);
  // Makes the composed piece a part of the text. To the player it is written already, also when he taps a button right
  // after the last syllable.
  void KeepComposed();
  void Erase(std::size_t from, std::size_t to);
  void Changed();
  void ShowCaret();
  float WidthUpTo(std::size_t place);
  std::size_t PlaceAt(float x);

  static inline Ref<InputField> active;
  // The piece that KeepComposed kept last, in any field.
  static inline std::string kept;
  // What an input method still works on stands at the caret, but is no part of the text yet.
  std::string typed, composed;
  std::size_t caret = 0;
  bool allSelected = false;
  double blinkSince = 0;
};

}  // namespace kestrune
