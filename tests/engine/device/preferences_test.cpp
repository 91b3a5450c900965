/*
 * Sets and reads preferences and compares them with the files they are stored in. The fixture
 * points Folders::persistent to a folder of this process, so tests can prepare files there before
 * they first read a value. Save writes the whole text as a kept file, with a checksum behind the
 * JSON, which is why many checks look at the start of the file only. SaveChanges puts later
 * changes into a second file, which counts only as long as it belongs to the current whole text.
 */
#include "engine/device/preferences.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <boost/json.hpp>
#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/hash.h"
#include "engine/base/kept_file.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/preference_changes.h"
#include "engine/scene/life.h"

namespace {

class Preference : public testing::Test {
protected:
    Preference() {
        Folders::persistent = testing::TempDir() + "preferences" + std::to_string(getpid());
        file = Folders::persistent + "/preferences.json";
    }
    ~Preference() override { std::filesystem::remove_all(Folders::persistent); }
    std::string file;
};

}  // namespace

TEST_F(Preference, FilesKeepTypesAndLetterCase) {
    EXPECT_EQ(Preferences::GetInt("count", 7), 7);
    Preferences::SetInt("count", -2);
    Preferences::SetFloat("share", 1);
    // Each quotation mark needs a backslash in JSON, so the stored value is twice as long. The key
    // differs from "count" by its case alone and must not replace it.
    Preferences::SetText("Count", std::string(200'000, '"'));
    Preferences::SetText("broken", "\xFF");
    Preferences::Save();
    const std::string saved = ReadFile(file);
    Preferences::DeleteAll();
    Preferences::SetInt("other", 1);
    Preferences::Save();
    EXPECT_NE(ReadFile(file), saved);
    EXPECT_FALSE(Preferences::Has("count"));
    // Keys are sorted by their bytes, so the capital C comes before "broken", although "count" was
    // set first.
    EXPECT_THAT(saved, testing::StartsWith("{\"Count\":"));
    // A float is wrapped in an object. As a bare 1 it would read as an int at the next start.
    EXPECT_THAT(saved, testing::HasSubstr(R"("count":-2,"share":{"float":1E0}})"));
}

TEST_F(Preference, FilesAreReadAtTheNextStart) {
    WriteFile(file, "{\"a\":\"\xFF\",\"b\":-2,\"c\":{\"float\":1.5}}");
    EXPECT_EQ(Preferences::GetText("a"), "\xFF");
    EXPECT_EQ(Preferences::GetInt("b"), -2);
    EXPECT_EQ(Preferences::GetFloat("c"), 1.5f);
    EXPECT_EQ(Preferences::GetInt("c", 3), 3) << "another type reads as the default";
    Preferences::Delete("a");
    EXPECT_FALSE(Preferences::Has("a"));
}

TEST_F(Preference, FilesAreSavedWhenTheGameIsPausedOrQuits) {
    Preferences::SetInt("a", 1);
    Life::AppPaused(true);
    EXPECT_THAT(ReadFile(file), testing::StartsWith(R"({"a":1})"));
    Preferences::SetInt("a", 2);
    Life::AppPaused(false);
    // Coming back from a pause does not write, so the file still has the value from before.
    EXPECT_THAT(ReadFile(file), testing::StartsWith(R"({"a":1})"));
    Life::AppQuits();
    EXPECT_THAT(ReadFile(file), testing::StartsWith(R"({"a":2})"));
}

TEST_F(Preference, FilesAreWrittenOnlyAfterAChange) {
    const auto isWritten = [&] {
        // With the file gone, its existence after Save shows that this very call has written it.
        std::filesystem::remove(file);
        return Preferences::Save() && std::filesystem::exists(file);
    };
    Preferences::SetText("a", "1");
    EXPECT_TRUE(isWritten());
    Preferences::SetText("a", "1");
    EXPECT_FALSE(isWritten());
    // The same digit as a number instead of a text is a change, too.
    Preferences::SetInt("a", 1);
    EXPECT_TRUE(isWritten());
}

TEST_F(Preference, ChangesAreSavedInAFileOfTheirOwn) {
    Preferences::SetInt("a", 1);
    Preferences::SetInt("b", 2);
    Preferences::Save();
    const std::string whole = R"({"a":1,"b":2})";
    Preferences::SetInt("a", 3);
    // A deleted key is stored as null; otherwise the value 2 from the whole file would return.
    Preferences::Delete("b");
    EXPECT_TRUE(Preferences::SaveChanges());
    Preferences::SetText("c", "\n");
    EXPECT_TRUE(Preferences::SaveChanges());
    EXPECT_THAT(ReadFile(file), testing::StartsWith(whole));
    AppendFile(Folders::persistent + "/preferences.changes", R"({"a": 4)");  // as if the game was killed while writing
    const auto changes = PreferenceChanges::Read(whole);
    // Each SaveChanges has added one entry with what changed since the one before. The unfinished
    // third entry is ignored and does not spoil the other two.
    ASSERT_EQ(changes.size(), 2u);
    EXPECT_EQ(boost::json::serialize(changes[0]), R"({"a":3,"b":null})");
    EXPECT_EQ(boost::json::serialize(changes[1]), R"({"c":"\n"})");

    Life::AppPaused(true);
    const std::string now = R"({"a":3,"c":"\n"})";
    EXPECT_THAT(ReadFile(file), testing::StartsWith(now));
    // The pause has put the changes into the whole file, so none are left that belong to the new
    // text.
    EXPECT_TRUE(PreferenceChanges::Read(now).empty());
}

TEST_F(Preference, ChangesAreReadAtTheNextStartIfTheyBelongToTheFile) {
    const std::string whole = R"({"a": 1, "b": 2})", changes = "\n{\"a\": 3, \"b\": null}\n";
    WriteFile(file, whole);
    // The first line is the MD5 sum of the whole text that the changes build on. This one belongs
    // to another text, so the changes are not applied.
    WriteFile(Folders::persistent + "/preferences.changes", Md5("an older file") + changes);
    EXPECT_TRUE(PreferenceChanges::Read(whole).empty());
    WriteFile(Folders::persistent + "/preferences.changes", Md5(whole) + changes);
    EXPECT_EQ(Preferences::GetInt("a"), 3);
    EXPECT_FALSE(Preferences::Has("b"));
}

TEST_F(Preference, ChangesAfterAFailedSaveAreFoundAgain) {
    Preferences::SetInt("a", 1);
    Preferences::Save();
    const std::string obstacle = file + ".copy.new";
    // A directory under this name keeps the second copy from being written, so Save fails.
    std::filesystem::create_directory(obstacle);
    Preferences::SetInt("a", 2);
    EXPECT_FALSE(Preferences::Save()) << "the copy is missing";
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    std::filesystem::remove(obstacle);
    Preferences::SetInt("a", 3);
    EXPECT_TRUE(Preferences::SaveChanges());
    // After the failed save, SaveChanges writes the whole file again instead of adding to one that
    // is in doubt.
    EXPECT_THAT(ReadFile(file), testing::StartsWith(R"({"a":3})"));
}

TEST_F(Preference, UnreadableChangesDoNotAffectOtherValues) {
    KeptFile(file).Write(R"({"a":1})");
    std::filesystem::create_directory(Folders::persistent + "/preferences.changes");
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    // The first round cannot use the directory as its file, and the value 2 ends up in the whole
    // file. The second round then adds 3 as a change to it.
    for (const int value : {2, 3}) {
        Preferences::SetInt("a", value);
        EXPECT_TRUE(Preferences::SaveChanges());
    }
    EXPECT_EQ(PreferenceChanges::Read(R"({"a":2})").size(), 1u);
}

TEST_F(Preference, ADamagedFileIsKeptUnderAnotherName) {
    WriteFile(file, "{\"a\":1,");
    EXPECT_FALSE(Preferences::Has("a"));
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    Preferences::SetInt("b", 1);
    Preferences::Save();
    // The later Save has written a new file, but the damaged text is still there to look at.
    EXPECT_EQ(ReadFile(file + ".damaged"), "{\"a\":1,");
}

TEST_F(Preference, FilesAreReadFromTheirCopyIfBytesAreMissing) {
    KeptFile(file).Write(R"({"password":"s3cret"})");
    // Removes "3cr", which leaves {"password":"set"}. This is still valid JSON, so the checksum
    // alone can tell that bytes are missing.
    WriteFile(file, ReadFile(file).erase(14, 3));
    EXPECT_EQ(Preferences::GetText("password"), "s3cret");
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
}

TEST_F(Preference, ABadValueDoesNotAffectOthers) {
    // A bool is not a type of preference, and 99999999999 is beyond the largest int of 32 bits,
    // 2147483647. Both are logged and left out.
    WriteFile(file, R"({"a": 1, "b": true, "c": 99999999999, "d": 4})");
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    EXPECT_FALSE(Preferences::Has("c"));
    EXPECT_EQ(Preferences::GetInt("d"), 4);
    EXPECT_EQ(TakeLoggedFailures().size(), 2u);
}

TEST_F(Preference, DeviceSettingsAreReadAndTheIdIsSaved) {
    WriteFile(Folders::persistent + "/device.json", R"({"platform": "iOS", "network": "Carrier", "country": "CN"})");
    EXPECT_EQ(Device::Get().platform, "iOS");
    EXPECT_EQ(Device::Get().network, NetworkKind::Carrier);
    EXPECT_EQ(Device::Get().country, "CN");
    EXPECT_FALSE(Device::Get().language.empty());
    EXPECT_EQ(Device::UniqueId().size(), 32u);
    // The new id is in the file without a call to Save, so it is the same at the next start.
    EXPECT_THAT(ReadFile(file), testing::HasSubstr(Device::UniqueId()));
    // None of these is a web address: two have other schemes, one starts with a dash, and one is
    // empty.
    for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "-http://x", ""}) {
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    }
    std::string opened;
    // The comma stores the address and then returns true, which OpenAddress passes on.
    Device::OpenAddressesWith([&](const std::string& address) { return opened = address, true; });
    EXPECT_TRUE(Device::OpenAddress("https://example.org/?a=1&b='2'"));
    EXPECT_EQ(opened, "https://example.org/?a=1&b='2'");
}
