/*
 * Puts word joiners into the glossary words of a text wherever ICU would break a line within them.
 * Join first marks the places inside the words, then walks the breaks and fills the marked ones.
 */
#include "tools/tables/WholeWords.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>

#include "tools/Files.h"
#include "tools/Recipe.h"

namespace kestrune {

namespace {

constexpr char16_t Joiner = 0x2060;

}  // namespace

WholeWords::WholeWords(const std::filesystem::path& glossary) {
  if (!std::filesystem::exists(glossary)) return;
  for (const std::string& line : Split(ReadFile(glossary), '\n')) {
    const std::size_t middle = line.find(" = ");
    // The first space must be the one before the equals sign, so "Skill Point = ..." is passed
    // over.
    if (line.starts_with('#') || middle == line.npos || line.find(' ') != middle) continue;
    const icu::UnicodeString word = icu::UnicodeString::fromUTF8(line.substr(middle + 3));
    if (u_getIntPropertyValue(word.char32At(0), UCHAR_LINE_BREAK) == U_LB_COMPLEX_CONTEXT) words.push_back(word);
  }
}

std::string WholeWords::Join(const std::string& text) const {
  if (words.empty()) return text;
  icu::UnicodeString whole = icu::UnicodeString::fromUTF8(text);
  // A word of four at 10 marks 11 to 13, so the breaks at its ends stay.
  std::vector<bool> isInside(whole.length() + 1);
  for (const icu::UnicodeString& word : words)
    for (int at = 0; (at = whole.indexOf(word, at)) >= 0; ++at)
      std::fill_n(isInside.begin() + at + 1, word.length() - 1, true);

  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> lines(
      icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), error));
  // Each joiner moves the breaks around it.
  lines->setText(whole);
  for (int at = lines->next(); at != icu::BreakIterator::DONE; at = lines->next()) {
    if (!isInside[at]) continue;
    whole.insert(at, Joiner);
    // The flags must grow with the text, or those behind would be one off. Setting the text again
    // starts the walk from the beginning.
    isInside.insert(isInside.begin() + at, true);
    lines->setText(whole);
  }
  std::string result;
  return whole.toUTF8String(result);
}

}  // namespace kestrune
