#include <gmock/gmock.h>
#include <unistd.h>

#include "tools/Files.h"
#include "tools/tables/Tables.h"

namespace kestrune {
namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class TablesTest : public testing::Test {
 protected:
  void SetUp() override {
    for (const char* name : {"tables", "texts", "languages", "assets", "templates", "../tools/tables"})
      std::filesystem::create_directories(source / name);
    WriteFile(source / "deployment.json", R"({"FILE_KEY": "01234567890123456789012345678901"})");
    WriteFile(source / "texts/words.txt", "7 Seven");
  }
  void TearDown() override { std::filesystem::remove_all(folder); }

  void Translate(const std::string& code, const std::string& entries) {
    WriteFile(source / "languages" / (code + ".po"),
              "msgid \"\"\nmsgstr \"Content-Type: text/plain; charset=UTF-8\\n\"\n" + entries);
  }
  std::string BuildTexts() {
    BuildTables(source, target);
    return ReadFile(target / "Data/ProtoType/LocalizeData.txt");
  }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("kestrune-tables-" + std::to_string(getpid()));
  const std::filesystem::path source = folder / "content", target = folder / "built";
};

TEST_F(TablesTest, GiveTheTextsOfTemplatesANumber) {
  WriteFile(source / "templates/Popup/Mail.json", R"({"Image": "panel", "Label": "Say \"hi\"|\"안녕\"", "name": "A"})");
  const std::string texts = BuildTexts();

  const std::string made = ReadFile(target / "templates/Popup/Mail.json");
  const std::string start = R"({"Image": "panel", "Label": )", end = R"(, "name": "A"})";
  ASSERT_THAT(made, testing::AllOf(StartsWith(start), EndsWith(end)));
  const std::string number = made.substr(start.size(), made.size() - start.size() - end.size());
  EXPECT_THAT(texts, HasSubstr("\n" + number + R"(;"안녕";Say "hi";)"));
  EXPECT_THAT(ReadFile(target / "texts.pot"), HasSubstr(R"(#. "안녕"
#: templates/Popup/Mail
msgid "Say \"hi\"")"));
}

TEST_F(TablesTest, FillEachColumnFromItsLanguageOrWithEnglish) {
  WriteFile(source / "texts/words.txt", "1 A|가\n2 B\n3 C\n4 {0} of\\n{1:N0}");
  Translate("vi", R"(msgid "A"
msgstr "Một"
msgid "B"
msgstr ""
#, fuzzy
msgid "C"
msgstr "Ba"
msgid "{0} of\n{1:N0}"
msgstr "{1:N0}\n"
"và {0}"
)");
  Translate("de", "msgid \"A\"\nmsgstr \"Eins\"\n");
  const std::string texts = BuildTexts();
  EXPECT_THAT(texts, StartsWith("ID;KR;EN;VI;TH;JP;ZH_TW;ZH_CN;FR;IT;ES;PT;DE;NL;IDN;MY;TR;HI\n"
                                "1;가;A;Một;A;A;A;A;A;A;A;A;Eins;A;A;A;A;A\n2;B;B;B;"));
  EXPECT_THAT(texts, HasSubstr("\n3;C;C;C;"));
  EXPECT_THAT(texts, HasSubstr(R"(;{1:N0}\nvà {0};{0} of\n{1:N0};)"));
}

TEST_F(TablesTest, KeepTheLoanWordsOfAGlossaryWhole) {
  const std::string joiner = "\u2060";
  WriteFile(source / "texts/words.txt", "1 Cooldown {0}");
  Translate("th", "msgid \"Cooldown {0}\"\nmsgstr \"คูลดาวน์ {0}\"\n");
  EXPECT_THAT(BuildTexts(), Not(HasSubstr(joiner)));
  WriteFile(source / "languages/glossary/th.txt", "# The player is คุณ.\nCooldown = คูลดาวน์\n");
  EXPECT_THAT(BuildTexts(), HasSubstr(joiner));
}

TEST_F(TablesTest, RefuseAWordingThatWouldBreakItsText) {
  for (const std::string wording :
       {"<b>Hol</b>", "<b>Hol</b> {1:N0}", "<b>Hol</b> {0}", "<b>Hol</b> {0:N0", "<b>Hol</b> {0:N0} {0:N0}",
        "Hol {0:N0}", "<b>Hol {0:N0}", "<b>Hol</b>; {0:N0}", "<b>Hol</b> {0:N0}}", "</b>Hol<b> {0:N0}"}) {
    Translate("de", "msgid \"<b>Get</b> {0:N0}\"\nmsgstr \"" + wording + "\"\n");
    EXPECT_THAT([&] { BuildTexts(); },
                testing::ThrowsMessage<std::runtime_error>(StartsWith("languages/de.po, \"" + wording)));
  }
}

TEST_F(TablesTest, TellWhichTextsALanguageLacks) {
  WriteFile(source / "texts/words.txt", "1 A|가\n2 B\n3 C");
  Translate("de", "msgid \"B\"\nmsgstr \"Zwei\"\n");
  testing::internal::CaptureStdout();
  BuildTexts();
  EXPECT_THAT(testing::internal::GetCapturedStdout(), HasSubstr("languages/de.po lacks 2 texts: \"A\", \"C\"\n"));
}

TEST_F(TablesTest, EveryLanguageHasAllTextsOfTheGame) {
  testing::internal::CaptureStdout();
  BuildTables(KESTRUNE_SOURCES "/content", target);
  EXPECT_THAT(testing::internal::GetCapturedStdout(), Not(HasSubstr("lacks")));
}

}  // namespace
}  // namespace kestrune
