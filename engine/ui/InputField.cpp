#include "engine/ui/InputField.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/draw/Camera.h"
#include "engine/draw/Window.h"

namespace kestrune {

REGISTER(InputField);

namespace {

// The bytes at which the first `most` characters begin, as readers see them, and where the last of these ends.
std::vector<std::size_t> CharacterStarts(const std::string& text, std::size_t most = std::string::npos) {
  std::vector<std::size_t> starts{0};
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> breaks(
      icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), error));
  UText* words = utext_openUTF8(nullptr, text.data(), std::int64_t(text.size()), &error);
  if (U_SUCCESS(error)) {
    breaks->setText(words, error);
    for (int at = breaks->next(); at != icu::BreakIterator::DONE && starts.size() <= most; at = breaks->next())
      starts.push_back(std::size_t(at));
  }
  utext_close(words);
  return starts;
}

std::size_t Before(const std::string& text, std::size_t place) {
  const auto starts = CharacterStarts(text);
  const auto here = std::ranges::lower_bound(starts, place);
  return here == starts.begin() ? 0 : *(here - 1);
}

std::size_t After(const std::string& text, std::size_t place) {
  const auto starts = CharacterStarts(text);
  const auto next = std::ranges::upper_bound(starts, place);
  return next == starts.end() ? text.size() : *next;
}

// The first characters of a text, on one line.
std::string Shorten(std::string_view text, std::size_t most) {
  std::string line;
  for (int at = 0; at < int(text.size());) {
    const int start = at;
    UChar32 letter = 0;
    U8_NEXT(text.data(), at, int(text.size()), letter);
    // There are more kinds of line breaks than the one that keyboards make.
    const bool isBlank = letter < 0 || U_GET_GC_MASK(letter) & (U_GC_CC_MASK | U_GC_ZL_MASK | U_GC_ZP_MASK);
    line += isBlank ? " " : text.substr(start, at - start);
  }
  line.resize(CharacterStarts(line, most).back());
  return line;
}

}  // namespace

void InputField::OnCreate() {
  // What players write is never markup, and stays on its line.
  Text->Markup = false;
  Text->Fit = TextFit::Overflow;
  Text->Align = TextAlign::Left;
  Changed();
}

void InputField::SetTyped(std::string_view text) {
  typed = Shorten(text, Limit > 0 ? std::size_t(Limit) : text.size());
  caret = typed.size();
  composed.clear();
  allSelected = false;
  Changed();
}

// --- Typing

void InputField::Activate() {
  if (IsActive() || !Interactable || !object->IsShownInTree()) return;
  if (active) active->Deactivate();
  active = this;
  caret = typed.size();
  Changed();
  OnSelect();
  // The device moves the picture until the field is above the keyboard, so it must know where the field is by now.
  if (IsActive()) OpenKeyboard();
}

void InputField::OpenKeyboard() {
  const Ref<Camera> camera = Camera::OfInterface();
  if (!Window::Current() || !camera) return;
  const Rectangle area = object->GetRect()->WorldArea();
  Window::StartTyping({camera->WorldToScreen(area.min), camera->WorldToScreen(area.max)});
}

void InputField::Deactivate() {
  if (!IsActive()) return;
  KeepComposed();
  active = nullptr;
  if (Window::Current()) Window::StopTyping();
  allSelected = false;
  Changed();
  OnEndEdit(typed);
}

void InputField::OnTap(const Touch& touch) {
  Activate();
  // Otherwise the input method would go on with its piece at the new place of the caret.
  if (!composed.empty()) {
    KeepComposed();
    Window::StopTyping();
  }
  // Some keyboards put themselves away, and nobody tells.
  if (IsActive()) OpenKeyboard();
  allSelected = false;
  const Rectangle area = Text->object->GetRect()->Area();
  caret = PlaceAt((Text->object->ToWorld().Inverse() * touch.position).x - area.min.x);
  ShowCaret();
}

bool InputField::TakeInput(const InputEvent& event) {
  // When the next typing begins, a stopped input method may hand over its last piece again, even in parts.
  if (event.kind == InputEvent::Kind::Text && kept.starts_with(event.text)) {
    kept.erase(0, event.text.size());
    return true;
  }
  if (event.kind == InputEvent::Kind::KeyDown || !event.text.empty()) kept.clear();
  if (event.kind == InputEvent::Kind::Text) {
    composed.clear();
    Insert(event.text);
    return true;
  }
  // Some input methods forget their piece then.
  if (event.kind == InputEvent::Kind::KeysLost) KeepComposed();
  if (event.kind == InputEvent::Kind::Composed) {
    if (allSelected && !event.text.empty()) Erase(0, typed.size());
    composed = event.text;
    Changed();
    return true;
  }
  if (event.kind != InputEvent::Kind::KeyDown) return false;
  switch (event.key) {
    case Key::Back: Deactivate(); return true;
    case Key::Enter:
      KeepComposed();
      OnSubmit(typed);
      Deactivate();
      return true;
    case Key::Backspace: allSelected ? Erase(0, typed.size()) : Erase(Before(typed, caret), caret); return true;
    case Key::Delete: allSelected ? Erase(0, typed.size()) : Erase(caret, After(typed, caret)); return true;
    case Key::Left: caret = allSelected ? 0 : Before(typed, caret); break;
    case Key::Right: caret = allSelected ? typed.size() : After(typed, caret); break;
    case Key::Home: caret = 0; break;
    case Key::End: caret = typed.size(); break;
    case Key::SelectAll: allSelected = !typed.empty(); return true;
    case Key::Copy:
    case Key::Cut:
      if (allSelected) Window::SetClipboard(typed);
      if (allSelected && event.key == Key::Cut) Erase(0, typed.size());
      return true;
    case Key::Paste: Insert(Window::Clipboard()); return true;
    default: return false;
  }
  allSelected = false;
  ShowCaret();
  return true;
}

void InputField::Insert(std::string_view text) {
  if (allSelected) Erase(0, typed.size());
  std::string added = Shorten(text, Limit > 0 ? std::size_t(Limit) + 1 : text.size());
  // An accent or a vowel sign joins the letter before it, so it fits even into a full field.
  const auto fits = [&] {
    return Limit <= 0 || TextLayout::CountCharacters(std::string(typed).insert(caret, added)) <= Limit;
  };
  while (!added.empty() && !fits()) added.resize(Before(added, added.size()));
  typed.insert(caret, added);
  caret += added.size();
  Changed();
  OnChange(typed);
}

void InputField::KeepComposed() {
  if (composed.empty()) return;
  kept = std::exchange(composed, {});
  Insert(kept);
}

void InputField::Erase(std::size_t from, std::size_t to) {
  allSelected = false;
  caret = from;
  if (from == to) return;
  typed.erase(from, to - from);
  Changed();
  OnChange(typed);
}

void InputField::Changed() {
  std::string shown = typed;
  shown.insert(caret, composed);
  Text->SetText(shown);
  if (Hint) Hint->SetShown(shown.empty());
  ShowCaret();
}

// --- The caret

// A text that is longer than the field is moved so far to the left that the caret stays in sight.
void InputField::ShowCaret() {
  blinkSince = Time::RealNow();
  Rect& line = *Text->object->GetRect();
  const float beyond = IsActive() ? WidthUpTo(caret + composed.size()) + 4 - line.Width() : 0;
  line.SetAnchoredPosition({-std::max(beyond, 0.0f), line.AnchoredPosition().y});
}

float InputField::WidthUpTo(std::size_t place) {
  // Spaces at the end of a line have no width of their own.
  TextLayout part;
  part.SetStyle(Text->Layout().Style());
  part.SetText(Text->Text().substr(0, place) + "|");
  const float width = part.PreferredSize().x;
  part.SetText("|");
  return width - part.PreferredSize().x;
}

std::size_t InputField::PlaceAt(float x) {
  std::size_t nearest = 0;
  float best = std::abs(x);
  for (const std::size_t place : CharacterStarts(typed))
    if (const float distance = std::abs(WidthUpTo(place) - x); distance < best) {
      best = distance;
      nearest = place;
    }
  return nearest;
}

void InputField::Draw(Painter& painter) {
  if (!IsActive()) return;
  Rect& line = *Text->object->GetRect();
  const Rectangle area = line.Area();
  const Transform2& toWorld = Text->object->ToWorld();
  const float half = Text->FontSize * 0.62f, middle = area.Center().y;
  if (allSelected) {
    // Of a longer text, the part that is in sight.
    const float left = area.min.x - line.AnchoredPosition().x, right = area.min.x + WidthUpTo(typed.size());
    painter.DrawArea(toWorld, {{left, middle - half}, {std::min(right, left + line.Width()), middle + half}},
                     {0.25f, 0.64f, 0.95f, 0.4f});
  }
  if (std::fmod(Time::RealNow() - blinkSince, 1.0) > 0.5) return;
  const float x = area.min.x + WidthUpTo(caret + composed.size());
  painter.DrawArea(toWorld, {{x - 1, middle - half}, {x + 2, middle + half}}, CaretColor);
}

}  // namespace kestrune
