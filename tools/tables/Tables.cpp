#include "tools/tables/Tables.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Cipher.h"
#include "engine/base/Json.h"
#include "engine/base/ZipArchive.h"
#include "tools/Files.h"
#include "tools/Step.h"
#include "tools/tables/TableSource.h"

namespace kestrune {

namespace {

using Path = std::filesystem::path;

// The texts of the folder's files, by their paths without the extension.
std::map<std::string, std::string> ReadFolder(const Path& folder) {
  std::map<std::string, std::string> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file())
      files[entry.path().lexically_relative(folder).replace_extension().generic_string()] = ReadFile(entry.path());
  return files;
}

// Puts the name before the message when the work throws.
template <class Work>
auto WithName(const std::string& name, Work work) {
  try {
    return work();
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}, {}", name, error.what()));
  }
}

// Templates and assets may write a text where it stands, "English|Korean"; there they get its number.
std::string NumberTexts(std::string_view json, Texts& texts) {
  std::string result;
  for (std::size_t start; (start = json.find('"')) != json.npos;) {
    std::size_t end = start + 1;
    while (end < json.size() && json[end] != '"') end += json[end] == '\\' ? 2 : 1;
    if (end >= json.size()) break;
    std::string text(json.substr(start + 1, end - start - 1));
    result += json.substr(0, start);
    if (text.find('|') == text.npos) {
      result += json.substr(start, end + 1 - start);
    } else {
      for (std::size_t quote = 0; (quote = text.find("\\\"", quote)) != text.npos;) text.erase(quote, 1);
      result += std::to_string(texts.NumberOf(text));
    }
    json.remove_prefix(end + 1);
  }
  return result.append(json);
}

std::map<std::string, std::string> MakeTables(const Path& source, Texts& texts) {
  TableSource maker(texts);
  // The words that all files use come first.
  std::map<std::string, std::string> files = ReadFolder(source / "texts");
  WithName(texts.Source = "texts/words", [&] { maker.ReadTexts(std::exchange(files["words"], {})); });
  std::map<std::string, std::string> tables;
  // The list of words that the chat hides is no table, and is copied as it is.
  tables["forbidden"] = std::exchange(files["forbidden"], {});
  for (const auto& [name, text] : files) WithName(texts.Source = "texts/" + name, [&] { maker.ReadTexts(text); });
  for (const auto& [name, text] : ReadFolder(source / "tables")) {
    // "Name1..6" makes six tables.
    const std::size_t dots = name.find("..");
    const int last = dots == std::string::npos ? 1 : std::stoi(name.substr(dots + 2));
    for (int number = 1; number <= last; ++number)
      tables[dots == std::string::npos ? name : name.substr(0, dots - 1) + std::to_string(number)] =
          WithName(texts.Source = "tables/" + name, [&] { return maker.MakeTable(text, number); });
  }
  return tables;
}

// Tells which texts a language lacks; they show in English.
std::vector<Translation> ReadTranslations(const Path& folder, const Texts& texts) {
  constexpr std::size_t MostNamed = 20;
  std::vector<Translation> translations;
  for (const Texts::Language& language : Texts::Translated) {
    const std::string name = fmt::format("{}.po", language.code);
    const Translation& read =
        translations.emplace_back(WithName("languages/" + name, [&] { return Translation(folder / name); }));
    std::vector<std::string> missing;
    for (const Translation::Entry& entry : texts.Entries())
      if (!read.Has(entry.english)) missing.push_back('"' + entry.english + '"');
    if (missing.empty() || !std::filesystem::exists(folder / name)) continue;
    const std::size_t count = missing.size();
    missing.resize(std::min(count, MostNamed));
    fmt::print("languages/{} lacks {} texts: {}\n", name, count, fmt::join(missing, ", "));
  }
  return translations;
}

// The number of rows of each table, by which the game knows one that was cut short.
std::string MakeManifest(const std::map<std::string, std::string>& tables) {
  JsonWriter manifest;
  manifest.BeginObject();
  for (const auto& [name, table] : tables) manifest.Member(name, std::ranges::count(table, '\n') - 1);
  return std::move(manifest.EndObject().Text());
}

// The game fetches archives of a higher version than it has, so each build counts as a newer one.
void WriteArchive(const Path& folder, const std::map<std::string, std::string>& tables, std::string_view key) {
  std::vector<std::pair<std::string, std::string>> files;
  for (const auto& [name, table] : tables) files.emplace_back(name + ".dat", Cipher::Encrypt(table, key));
  const auto minutes = std::chrono::floor<std::chrono::minutes>(std::chrono::system_clock::now().time_since_epoch());
  std::filesystem::remove_all(folder);
  WriteFile(folder / "AOS" / std::to_string(minutes.count()) / "tables.zip", ZipArchive::Make(files));
}

}  // namespace

void BuildTables(const Path& source, const Path& target) {
  const Path deployment = source / "deployment.json";
  const std::vector<Path> inputs = {source / "tables",
                                    source / "texts",
                                    source / "languages",
                                    source / "assets",
                                    source / "templates",
                                    deployment,
                                    source.parent_path() / "tools/tables"};
  RunStep(target, "tables", inputs, [&] {
    Texts texts;
    std::map<std::string, std::string> tables = MakeTables(source, texts);
    for (const char* folder : {"assets", "templates"}) {
      // Makes the folder anew, so that no file stays that was removed or renamed.
      std::filesystem::remove_all(target / folder);
      for (const auto& [name, json] : ReadFolder(source / folder))
        WithName(texts.Source = fmt::format("{}/{}", folder, name),
                 [&] { WriteFile(target / folder / (name + ".json"), NumberTexts(json, texts)); });
    }
    tables["LocalizeData"] = texts.Table(ReadTranslations(source / "languages", texts));
    tables["TableManifest"] = MakeManifest(tables);
    for (const auto& [name, table] : tables) WriteFile(target / "Data/ProtoType" / (name + ".txt"), table);
    Translation::WriteTemplate(target / "texts.pot", texts.Entries());
    const std::string settings = ReadFile(deployment);
    WriteFile(target / "deployment.json", settings);
    WriteArchive(target / "archives", tables, Json::Parse(settings).value_or(Json())["FILE_KEY"].AsText());
  });
}

}  // namespace kestrune
