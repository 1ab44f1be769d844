/*
 * Runs the storage code on real files and checks what a later start of the game makes of them. The
 * fixture swaps root->UserData for a fresh object and loads again, so what a test then finds there
 * has come from disk, not from memory. Damage is done between a save and the next load, first to
 * the byte container, then to account and topic files. The last tests hold settings, dates and
 * checksums against fixed values.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/base/Cipher.h"
#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "game/data/Deployment.h"
#include "game/net/RemoteData.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/Topics.h"
#include "game/state/storage/Checksums.h"
#include "game/state/storage/SafeFile.h"
#include "game/state/storage/SecureSettingsStore.h"
#include "server/seed/Hero.h"
#include "tests/game/GameTest.h"
#include "tests/game/state/NewDevice.h"

namespace kestrune {
namespace {

using namespace std::string_literals;
using testing::HasSubstr;
using Topic = UserData::DataType;
using Info = UserData::AccountInfoType;

class StorageTest : public NewDevice, public GameTest {
 protected:
  // The new object replaces the one in root, so a reference from an earlier call must not be used
  // after the next; a test that still needs the old data keeps its own Held.
  UserData& Restart() {
    root->UserData = Held<UserData>::Make();
    root->UserData->LoadAccountData();
    return *root->UserData;
  }
  UserData& RestartFromFiles() {
    UserData& user = Restart();
    // The load ends with DataInit or with a text in LoadError. The loop watches both, or a bad
    // file would keep it turning forever.
    user.LoadUserData();
    while (!user.DataInit && user.LoadError.empty()) Tasks::Pump(), std::this_thread::yield();
    return user;
  }
  void SaveGuest() {
    UserData& user = Restart();
    user.SetAccountInfo(Info::PlayerID, "ann");
    ASSERT_TRUE(user.SaveAccountData());
  }
};

TEST_F(StorageTest, TheContainerShowsEveryDamage) {
  const Files::Path path = File("Box.dat");
  EXPECT_EQ(SafeFile::TryReadEncryptedWithCrc(path), std::nullopt);
  SafeFile::WriteEncryptedWithCrc(path, "123456789");
  // One version byte, the CRC-32 0xCBF43926 with its lowest byte first, the length 9 in four bytes
  // likewise, then the payload: 18 bytes. The s suffix keeps the zero bytes, at which a plain
  // literal would end.
  const std::string checksum = "\x26\x39\xF4\xCB", sound = "\1" + checksum + "\x09\0\0\0"s + "123456789";
  EXPECT_EQ(Files::Read(path), sound);

  // Surplus bytes and an unknown version do not stop the reading. A cut after 8 bytes falls into
  // the length, one after 17 loses the last digit. The length 0x08000000 is accepted and then
  // fails for want of data, while 0x08000001 is refused outright, so the limit is 134217728 bytes
  // inclusive.
  const std::tuple<std::string, bool, const char*> cases[] = {
      {sound + "more", true, ""},
      {"\2" + sound.substr(1), true, "Unknown save version: 2"},
      {sound.substr(0, 8), false, "Unexpected EOF"},
      {sound.substr(0, 17), false, "Unexpected EOF"},
      {"\1" + checksum + "\0\0\0\x08"s, false, "Unexpected EOF"},
      {"\1" + checksum + "\1\0\0\x08"s, false, "Invalid payload length"},
      {"\1" + checksum + "\xFF\xFF\xFF\xFF", false, "Invalid payload length"},
      {sound.substr(0, 17) + "8", false, "CRC mismatch! stored=0xCBF43926"},
  };
  for (const auto& [bytes, isRead, complaint] : cases) {
    Files::Write(path, bytes);
    Said.clear();
    EXPECT_EQ(SafeFile::TryReadEncryptedWithCrc(path), isRead ? std::optional("123456789"s) : std::nullopt);
    EXPECT_THAT(Said, HasSubstr(complaint));
  }
}

TEST_F(StorageTest, ADamagedFileNeverCostsTheAccount) {
  SaveGuest();
  const std::function<void(const char*)> mishaps[] = {
      Damage,
      [](const char* name) { Files::Delete(File(name)); },
      [](const char* name) { Files::Write(File(name), ""); },
      [](const char* name) { Files::Write(File(name + ".new"s), "cut off before the renaming"); },
      [](const char* name) { SafeFile::WriteEncryptedWithCrc(File(name), std::string(32, 'x')); },
      [](const char* name) {
        SafeFile::WriteEncryptedWithCrc(File(name), Cipher::Encrypt(R"({"PlayerID":[]})", Deployment::Get("FILE_KEY")));
      },
  };
  for (const auto& mishap : mishaps) {
    // Nothing is saved between the two rounds, so the Restart after the first mishap must also
    // repair Account.dat; otherwise damage to the second file would leave no good copy.
    for (const char* name : {"Account.dat", "Account.bak"}) {
      mishap(name);
      EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "ann");
      EXPECT_FALSE(root->UserData->AccountFileDamaged);
    }
  }

  // A save before the file has been read must not put a new guest in its place.
  root->UserData = Held<UserData>::Make();
  root->SaveManger->Save();
  EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "ann");
}

TEST_F(StorageTest, WhatCannotBeReadAtAllIsSetAsideAndTold) {
  SaveGuest();
  Damage("Account.dat");
  Damage("Account.bak");
  const auto damaged = Files::Read(File("Account.dat"));
  // A plain file is no substitute for a damaged container: PlayerID has to come out empty, not as
  // stale.
  Files::Write(File("Account.txt"), R"({"PlayerID":"stale"})");
  UserData& user = Restart();
  EXPECT_TRUE(user.AccountInfoInit && user.AccountFileDamaged);
  EXPECT_EQ(user.GetAccountInfo(Info::PlayerID), "");
  EXPECT_TRUE(Restart().AccountFileDamaged);
  EXPECT_EQ(Files::Read(File("Account.dat.damaged")), damaged);

  // The same bit once more: the disk has recovered.
  Damage("Account.dat.damaged");
  EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "ann");
}

TEST_F(StorageTest, ADamagedAccountReplacesAnOlderOneThatWasSetAside) {
  SaveGuest();
  // Set aside for a fault of the moment: the file itself is sound.
  std::filesystem::copy(File("Account.dat"), File("Account.dat.damaged"));
  root->UserData->SetAccountInfo(Info::PlayerID, "bob");
  root->UserData->SaveAccountData();
  Damage("Account.dat");
  Damage("Account.bak");
  // The copy with ann was readable until now, yet must not come back in place of bob. This start
  // puts the damaged newer file over it, as the last check shows.
  EXPECT_TRUE(Restart().AccountFileDamaged);
  EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "");
  Damage("Account.dat.damaged");
  EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "bob");
}

TEST_F(StorageTest, PlainFilesOfOldVersionsMoveIntoTheContainer) {
  Files::WriteText(File("Account.txt"), R"({"PlayerID":"old","LoginType":"google"})");
  EXPECT_EQ(Restart().GetAccountInfo(Info::PlayerID), "old");
  EXPECT_FALSE(Files::Exists(File("Account.txt")));
  // Once the container exists it wins: LoginType still comes from there, and the plain file is
  // removed unused.
  Files::WriteText(File("Account.txt"), R"({"PlayerID":"stale"})");
  EXPECT_EQ(Restart().GetAccountInfo(Info::LoginType), "google");
  EXPECT_FALSE(Files::Exists(File("Account.txt")));

  Files::WriteText(File("VersionInfo.txt"), R"({"ResVersion":"12"})");
  root->StartRoutine(root->LoadVersionInfo());
  EXPECT_TRUE(root->VersionInfoInit);
  root->SetVersionInfo(VersionInfoType::PolicyAgree, "true");
  root->SaveVersionData();
  EXPECT_EQ(
      Cipher::Decrypt(SafeFile::TryReadEncryptedWithCrc(File("VersionInfo.dat")).value(), Deployment::Get("FILE_KEY")),
      R"({"ResVersion":"12","PolicyAgree":"true"})");
}

TEST_F(StorageTest, WithoutAServerTheStateLivesInTopicFiles) {
  EXPECT_TRUE(RestartFromFiles().DataInit);
  GrowHero(*root, 200, 0);
  const Held<UserData> before = root->UserData;
  root->OnApplicationQuit();
  EXPECT_TRUE(Files::Read(File("PVPRecords.txt")) == "\xEF\xBB\xBF[]");
  UserData& after = RestartFromFiles();
  for (const Topic topic : {Topic::Property, Topic::Item, Topic::Coworker, Topic::Quest, Topic::UserInfo})
    EXPECT_EQ(after.GetSaveData(topic), before->GetSaveData(topic));

  root->RemoteData->AutoSaveTime = 2;
  root->StartAutoSave();
  // No save is called after these changes. The wait of 2.5 seconds outlasts the interval of 2, so
  // only the auto save can bring them to disk.
  SaveManager::SetAssetEncrypted(after.Dia, 77, Item::Dia);
  SaveManager::SetValue(after.CookExp, 5, Topic::Cook);
  Wait(2.5f);
  EXPECT_EQ(RestartFromFiles().Dia, 77);
  EXPECT_EQ(root->UserData->CookExp, 5);
}

TEST_F(StorageTest, ABadTopicFileStopsTheLoadAndIsLeftAlone) {
  Files::Write(File("Lab.txt"), R"({"LabDic":)");
  UserData& user = RestartFromFiles();
  EXPECT_THAT(user.LoadError, HasSubstr("Lab"));
  // Three ways to save, none of which may write after a failed load, not even a topic that had no
  // file yet.
  root->SaveManger->Save();
  root->OnApplicationPause(true);
  root->OnApplicationQuit();
  EXPECT_EQ(Files::Read(File("Lab.txt")), R"({"LabDic":)");
  EXPECT_FALSE(Files::Exists(File("Dragon.txt")));
}

TEST_F(StorageTest, OneFileThatCannotBeWrittenStopsNoOther) {
  Files::MakeFolder(File("Equipment.txt"));
  EXPECT_FALSE(Restart().SaveAllData());
  EXPECT_TRUE(Files::Exists(File("RouletteQuest.txt")));
}

TEST_F(StorageTest, SecureSettingsHideAndCheckTheirValues) {
  using Store = SecureSettingsStore;
  Settings::SetInt("Vol_BGM", 3);
  Store::SetLong("Best", 5'000'000'000);
  Store::SetBool("Seen", false);
  Store::SetFloat("Speed", 0.1f);
  EXPECT_EQ(Store::GetLong("Best"), 5'000'000'000);
  // 5'000'000'000 does not fit an int, so the default comes back instead of a cut number.
  EXPECT_EQ(Store::GetInt("Best", 4), 4);
  EXPECT_FALSE(Store::GetBool("Seen", true));
  EXPECT_EQ(Store::GetFloat("Speed"), 0.1f);
  EXPECT_EQ(Store::MakeHash("abc"), "900150983cd24fb0d6963f7d28e17f72");

  const std::string firstName = Settings::GetText("SecureSettings").substr(0, 32);
  // A value is stored together with its hash. The first forgery is properly encrypted but pairs 9
  // with the hash of 8; the other two did not come from Encrypt. Each must give the default.
  for (const std::string& forged : {Store::Encrypt("9" + Store::MakeHash("8")), "?="s, "AAAA"s}) {
    Settings::SetText(firstName, forged);
    EXPECT_EQ(Store::GetString("Best", "none"), "none");
  }
  Store::DeleteAll();
  EXPECT_EQ(Store::GetFloat("Speed", 2), 2);
  EXPECT_EQ(Settings::GetInt("Vol_BGM"), 3);
}

TEST_F(StorageTest, TheAccountNoteIsReplacedWhole) {
  // The second text is shorter, so any rest of the first would show behind it.
  ASSERT_TRUE(UserData::WriteAccountInfo("a longer first one") && UserData::WriteAccountInfo("용사"));
  EXPECT_EQ(Files::Read(Files::DataFolder() / "accountInfo.txt"), "용사");
}

TEST(Iso8601, TakesOnlyItsFormsAndRealDates) {
  for (const char* text : {"2020-02-29", "2020-05-01T09", "2020-05-01T09Z", "2020-05-01T09:30-03:30",
                           "2020-05-01T23:59:59", "2020-05-01T09:30:00.0000000Z"})
    EXPECT_TRUE(UserData::IsValidIso8601(text)) << text;
  // 2021 has no 29 February, a zone needs a time before it, and a fraction of three digits is
  // refused where seven are taken.
  for (const char* text : {"", "2020/05/01", "2021-02-29", "0000-01-01", "2020-05-01Z", "2020-05-01T24",
                           "2020-05-01T09:60", "2020-05-01T09:30:00.000Z", "2020-05-01T09+15:00"})
    EXPECT_FALSE(UserData::IsValidIso8601(text)) << text;
}

TEST(Checksums, GiveThePublishedValues) {
  // After the text come offset, length (-1 for the rest) and start value; the second case thereby
  // skips the x and the y.
  EXPECT_EQ(Crc16Ccitt::Compute("123456789", 0, -1, 0xFFFF), 0x29B1);
  EXPECT_EQ(Crc16Ccitt::Compute("x123456789y", 1, 9, 0), 0x31C3);
  // The final inversion is left to the caller.
  EXPECT_EQ(~Crc64Ecma::Compute("123456789", 0, -1, ~0ull), 0x995DC9BBDF1939FA);
}

}  // namespace
}  // namespace kestrune
