#include <gtest/gtest.h>

#include "engine/base/Gzip.h"
#include "engine/base/Random.h"
#include "engine/base/ZipArchive.h"

namespace kestrune {

namespace {
std::string Noise(std::size_t size) {
  std::string text(size, ' ');
  for (char& c : text) c = char(Random::Range(0, 256));
  return text;
}
}  // namespace

TEST(Gzip, GivesBackWhatItTookAndRefusesDamage) {
  for (const std::string& data : {std::string(), std::string("a"), std::string(3000000, 'a'), Noise(100000)}) {
    const std::string packed = Gzip::Compress(data);
    EXPECT_EQ(Gzip::Decompress(packed), data);
    EXPECT_FALSE(Gzip::Decompress(std::string_view(packed).substr(0, packed.size() - 1)));
  }
  EXPECT_LT(Gzip::Compress(std::string(3000000, 'a')).size(), 5000u);
  EXPECT_FALSE(Gzip::Decompress(Gzip::Compress(std::string(3000000, 'a')), 100000));
  EXPECT_FALSE(Gzip::Decompress("no gzip at all"));
}

TEST(ZipArchive, ReadsTheFilesThatItWrote) {
  const std::pair<std::string, std::string> files[] = {
      {"tables/items.csv", std::string(200000, 'i')}, {"empty/", ""}, {"名.txt", "name"}, {"noise", Noise(5000)}};
  std::string bytes = ZipArchive::Make(files);
  const ZipArchive archive = ZipArchive::Open(bytes).value();
  ASSERT_EQ(archive.Entries().size(), 4u);
  for (std::size_t i = 0; i < 4; ++i) {
    EXPECT_EQ(archive.Entries()[i].path, files[i].first);
    EXPECT_EQ(archive.Read(i), files[i].second);
  }
  EXPECT_TRUE(archive.Entries()[1].IsFolder());
  EXPECT_FALSE(archive.Read(0, 1000)) << "larger than allowed";

  // The last file is stored as it is, so that a changed byte of it shows only in the checksum.
  bytes[bytes.find(files[3].second) + 100] ^= 1;
  EXPECT_FALSE(ZipArchive::Open(bytes).value().Read(3));
  EXPECT_FALSE(ZipArchive::Open(bytes.substr(0, bytes.size() / 2)));
  EXPECT_FALSE(ZipArchive::Open("no zip"));
  EXPECT_FALSE(ZipArchive::Open(""));
}

}  // namespace kestrune
