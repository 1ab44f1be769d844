/*
 * Reads the PO file of one language into a map from English text to wording, and writes the
 * template that such a file starts from. The constructor walks the messages once, brings them into
 * the form of the table, drops unfinished ones, checks the rest and passes them through
 * WholeWords. Looking up is then a plain search. Errors that gettext reports reach Handler and
 * become exceptions.
 */
#include "tools/tables/Translation.h"

#include <fmt/format.h>
#include <gettext-po.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "tools/tables/WholeWords.h"

namespace kestrune {

namespace {

using PoFile = std::unique_ptr<po_file, decltype(&po_file_free)>;
using PoIterator = std::unique_ptr<struct po_message_iterator, decltype(&po_message_iterator_free)>;

// Throws on anything graver than a warning, so reading or writing stops at the first error.
// Without a file name there is no line to tell.
void Report(int severity, po_message_t, const char* file, std::size_t line, std::size_t, int, const char* problem) {
  if (severity != PO_SEVERITY_WARNING)
    throw std::runtime_error(file ? fmt::format("line {}: {}", line, problem) : problem);
}

void ReportTwo(int severity, po_message_t message, const char* file, std::size_t line, std::size_t column, int isLong,
               const char* problem, po_message_t, const char*, std::size_t, std::size_t, int, const char*) {
  Report(severity, message, file, line, column, isLong, problem);
}

constexpr po_xerror_handler Handler{Report, ReportTwo};

std::string Replace(std::string text, std::string_view from, std::string_view to) {
  // Going on behind the inserted text keeps a replacement from being searched again.
  for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
  return text;
}

// The placeholders and tags of a text. A language may put them in any order.
std::vector<std::string_view> MarksOf(std::string_view text) {
  std::vector<std::string_view> marks;
  // Moving on by one character meets the closing brace again, so "{0} <b>x</b>" gives "{0}", "}",
  // "<b>" and "</b>". Both texts are read alike, so they still compare. A mark that is not closed
  // counts as its first character alone.
  for (std::size_t start = 0; (start = text.find_first_of("{}<", start)) != text.npos; ++start) {
    const std::size_t end = text.find(text[start] == '<' ? '>' : '}', start);
    marks.push_back(text.substr(start, end == text.npos ? 1 : end + 1 - start));
  }
  std::ranges::sort(marks);
  return marks;
}

// The sorted marks do not tell the order of tags: "</b>x<b>" has the same ones as "<b>x</b>". Here
// its first tag brings the count to -1, which ends the loop.
bool ClosesATagTooEarly(std::string_view text) {
  int open = 0;
  for (std::size_t start = 0; open >= 0 && (start = text.find('<', start)) != text.npos; ++start)
    open += text.substr(start).starts_with("</") ? -1 : 1;
  return open < 0;
}

}  // namespace

Translation::Translation(const std::filesystem::path& file) {
  if (!std::filesystem::exists(file)) return;
  const PoFile po(po_file_read(file.c_str(), &Handler), po_file_free);
  if (!po) throw std::runtime_error("it cannot be read");
  // For "de.po" this is "glossary/de.txt" in the same folder.
  const WholeWords words(file.parent_path() / "glossary" / file.stem().concat(".txt"));
  const PoIterator messages(po_message_iterator(po.get(), nullptr), po_message_iterator_free);
  while (const po_message_t message = po_next_message(messages.get())) {
    std::string english = Replace(po_message_msgid(message), "\n", "\\n");
    std::string wording = Replace(po_message_msgstr(message), "\n", "\\n");
    // The header of a PO file has an empty English text, and is dropped here too.
    if (english.empty() || wording.empty() || po_message_is_fuzzy(message) || po_message_is_obsolete(message)) continue;
    if (MarksOf(wording) != MarksOf(english) || ClosesATagTooEarly(wording))
      throw std::runtime_error(fmt::format("\"{}\" has other placeholders or markup than \"{}\"", wording, english));
    if (wording.find_first_of(";\r") != wording.npos)
      throw std::runtime_error(fmt::format("\"{}\" has a semicolon or a carriage return", wording));
    // Joiners go in after the checks. Of two equal English texts the first stays.
    wordings.emplace(std::move(english), words.Join(wording));
  }
}

// The result points into the map or is the caller's own view, and lasts no longer than that.
std::string_view Translation::Of(std::string_view english) const {
  const auto found = wordings.find(english);
  return found != wordings.end() ? found->second : english;
}

void Translation::WriteTemplate(const std::filesystem::path& file, const std::vector<Entry>& entries) {
  const PoFile po(po_file_create(), po_file_free);
  const PoIterator messages(po_message_iterator(po.get(), nullptr), po_message_iterator_free);
  const auto add = [&](const std::string& english, const char* wording) {
    const po_message_t message = po_message_create();
    po_message_set_msgid(message, Replace(english, "\\n", "\n").c_str());
    po_message_set_msgstr(message, wording);
    po_message_insert(messages.get(), message);
    return message;
  };
  // The entry without an English text is the header, which tells readers that the file is in
  // UTF-8.
  add("", "Project-Id-Version: Kestrune\nContent-Type: text/plain; charset=UTF-8\n");
  for (const Entry& entry : entries) {
    const po_message_t message = add(entry.english, "");
    if (!entry.note.empty()) po_message_set_extracted_comments(message, entry.note.c_str());
    // This number tells gettext that there is no line.
    po_message_add_filepos(message, entry.source.c_str(), std::size_t(-1));
  }
  if (!po_file_write(po.get(), file.c_str(), &Handler)) throw std::runtime_error("it cannot be written");
}

}  // namespace kestrune
