/*
 * Splits a text with tags into plain UTF-16 text and runs, each with the look that holds from its
 * start onwards. Parse walks through the text, keeps a list of open tags and makes a new run from
 * that list after each tag. ReadTag decides whether a piece is a tag; what it refuses stays in the
 * text as it was written.
 */
#include "engine/draw/Markup.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <charconv>
#include <optional>

namespace kestrune {

namespace {

// Only the field of value that belongs to the kind is filled; Combine reads no other.
struct Tag {
  enum Kind { Color, Size, Bold, Link };
  Kind kind;
  bool closes = false;
  Markup::Run value;
};

constexpr std::pair<std::string_view, Tag::Kind> tagNames[] = {
    {"color", Tag::Color}, {"size", Tag::Size}, {"b", Tag::Bold}, {"link", Tag::Link}};

// Takes what stands between < and >.
std::optional<Tag> ReadTag(std::string_view inside) {
  const bool closes = inside.starts_with('/');
  if (closes) inside.remove_prefix(1);
  const std::size_t equals = inside.find('=');
  const std::string_view name = inside.substr(0, equals);
  const auto known = std::ranges::find(tagNames, name, &std::pair<std::string_view, Tag::Kind>::first);
  if (known == std::end(tagNames)) return std::nullopt;
  Tag tag{known->second, closes, {}};
  const bool wantsValue = !closes && tag.kind != Tag::Bold;
  // An equals sign must be there exactly when a value is wanted: "size", "b=1" and "/color=red"
  // are all refused.
  if (wantsValue != (equals != std::string_view::npos)) return std::nullopt;
  if (!wantsValue) return tag;

  std::string_view value = inside.substr(equals + 1);
  if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
  if (tag.kind == Tag::Link) {
    tag.value.link = value;
  } else if (tag.kind == Tag::Color) {
    const auto color = Color::Parse(value);
    if (!color) return std::nullopt;
    tag.value.color = *color;
    tag.value.hasColor = true;
  } else {
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), tag.value.size);
    // The number must fill the whole value, so "20px" is no size.
    if (error != std::errc{} || end != value.data() + value.size()) return std::nullopt;
    if (!(tag.value.size >= 1 && tag.value.size <= 400)) return std::nullopt;
  }
  return tag;
}

// A text that appears letter by letter may end in the middle of a tag; that piece isn't shown.
bool IsBegunTag(std::string_view rest) {
  rest.remove_prefix(1);
  if (rest.starts_with('/')) rest.remove_prefix(1);
  // Without an equals sign the name may itself be cut off, so "<co" counts, and so does a lone
  // "<". With one, the name must be complete, as in "<color=#f". "<3" is neither and gets shown.
  const std::string_view name = rest.substr(0, rest.find('='));
  return std::ranges::any_of(tagNames, [&](const auto& tag) {
    return name.size() == rest.size() ? tag.first.starts_with(name) : tag.first == name;
  });
}

// The look that holds while some tags are open: the innermost of each kind counts.
Markup::Run Combine(const std::vector<Tag>& open) {
  // Tags stand in the order of opening, so later ones overwrite earlier ones.
  Markup::Run run;
  for (const Tag& tag : open) {
    if (tag.kind == Tag::Color) run.color = tag.value.color, run.hasColor = true;
    if (tag.kind == Tag::Size) run.size = tag.value.size;
    if (tag.kind == Tag::Bold) run.heavy = true;
    if (tag.kind == Tag::Link) run.link = tag.value.link;
  }
  return run;
}

}  // namespace

Markup Markup::Parse(std::string_view text, bool tags) {
  Markup markup;
  // There is always a run, even for an empty text, so back() below is valid.
  markup.runs.emplace_back();
  icu::UnicodeString plain;
  std::vector<Tag> open;
  const auto add = [&](std::string_view part) {
    icu::UnicodeString words = icu::UnicodeString::fromUTF8({part.data(), int(part.size())});
    // A server may send a line break as a backslash and an "n".
    if (tags) words.findAndReplace(u"\\n", u"\n");
    plain.append(words);
  };

  while (!text.empty()) {
    // The bool serves as the start of the search: at a "<" it is 1, so that next is the following
    // one and not this one.
    const std::size_t next = tags ? text.find('<', text[0] == '<') : std::string_view::npos;
    if (!tags || text[0] != '<') {
      add(text.substr(0, next));
      text.remove_prefix(std::min(next, text.size()));
      continue;
    }
    const std::size_t end = text.find('>');
    if (end == std::string_view::npos && IsBegunTag(text)) break;
    // The tag must end before another "<" begins. In "<a <b>" the first piece is kept as text and
    // "<b>" is read on its own.
    const auto tag = end < next ? ReadTag(text.substr(1, end - 1)) : std::nullopt;
    if (!tag) {
      add(text.substr(0, next));
      text.remove_prefix(std::min(next, text.size()));
      continue;
    }
    if (!tag->closes) {
      open.push_back(*tag);
    } else {
      // Closes the innermost tag of its kind even if others were opened after it: in
      // "<b><size=20>x</b>" the size stays open. A closing tag without a partner changes nothing.
      const auto last = std::ranges::find(open.rbegin(), open.rend(), tag->kind, &Tag::kind);
      if (last != open.rend()) open.erase(std::next(last).base());
    }
    text.remove_prefix(end + 1);
    // Tags that follow each other directly share one run: "<b><size=20>x" gives a single run at 0.
    if (markup.runs.back().start != plain.length()) markup.runs.emplace_back();
    markup.runs.back() = Combine(open);
    // Set after Combine, which returns a run without its place. It counts UTF-16 units of the
    // plain text, after line breaks were replaced.
    markup.runs.back().start = plain.length();
  }
  markup.plain.assign(plain.getBuffer(), plain.length());
  return markup;
}

}  // namespace kestrune
