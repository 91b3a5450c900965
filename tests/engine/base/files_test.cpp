/*
 * Checks reading, writing and listing files, zip archives, and the hash, DES and Base64 functions.
 * The file tests work in a temporary folder that the fixture deletes afterwards. Many cases feed
 * in damaged or contradictory data and expect a particular exception, so that callers can rely on
 * errors being reported.
 */
#include "engine/base/files.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/hash.h"
#include "engine/base/zip.h"

namespace fs = std::filesystem;

namespace {

class Files : public testing::Test {
protected:
    // The process number keeps test programs that run at the same time apart.
    const std::string folder = testing::TempDir() + "files_test" + std::to_string(getpid());
    ~Files() override { fs::remove_all(folder); }
};

}  // namespace

TEST_F(Files, AreWrittenAppendedReadAndListed) {
    // The length is given because the text contains a zero byte, at which a plain literal would
    // end. The line break must come back unchanged.
    const std::string bytes("a\0b\r\n", 5);
    WriteFile(folder + "/deep/one.dat", bytes);
    AppendFile(folder + "/deep/one.dat", "c");
    WriteFile(folder + "/two.txt", "old");
    WriteFile(folder + "/two.txt", "");
    EXPECT_EQ(ReadFile(folder + "/deep/one.dat"), bytes + "c");
    EXPECT_EQ(ReadFile(folder + "/two.txt"), "");
    // Without the third argument, subfolders are not searched, so deep/one.dat is missing here.
    EXPECT_THAT(ListFiles(folder), testing::ElementsAre(folder + "/two.txt")) << "no left-overs of writing";
    EXPECT_THAT(ListFiles(folder, "*.d?t", true), testing::ElementsAre(folder + "/deep/one.dat"));
    EXPECT_TRUE(ListFiles(folder + "/none").empty());
}

TEST_F(Files, ErrorsGiveTheReason) {
    const auto reason = [](auto action) -> std::string {
        try {
            action();
        } catch (const std::exception& error) {
            return error.what();
        }
        // No exception gives an empty reason, which fails the expectations below.
        return "";
    };
    EXPECT_THAT(reason([&] { ReadFile(folder + "/none"); }), testing::EndsWith("/none: No such file or directory"));
    EXPECT_THAT(reason([&] { WriteFile("/proc/none/x", "x"); }), testing::HasSubstr("/proc/none"));
    // A file cannot take the place of a folder, so the write fails when the finished file is to
    // get its name.
    fs::create_directories(folder + "/taken");
    WriteFile(folder + "/taken/inner", "x");
    EXPECT_THAT(reason([&] { WriteFile(folder + "/taken", "x"); }), testing::HasSubstr("cannot replace"));
    EXPECT_FALSE(fs::exists(folder + "/taken.new")) << "an incomplete file must be deleted";
}

TEST_F(Files, ArchivesKeepTheirContentAndRefuseOutsidePaths) {
    const std::string path = folder + "/pack.zip";
    WriteFile(folder + "/source", std::string(200'000, 'x'));
    ZipWriter writer(path);
    writer.Add("a/text.txt", "hello");
    writer.AddFile("big", folder + "/source");
    writer.Finish();

    const ZipReader reader(path);
    EXPECT_THAT(reader.Names(), testing::ElementsAre("a/text.txt", "big"));
    EXPECT_EQ(reader.Read("a/text.txt"), "hello");
    EXPECT_EQ(reader.Read("big", 200'000).size(), 200'000u);
    // The second argument is the largest size accepted: 200,000 bytes pass a limit of 200,000 but
    // not one of 199,999.
    EXPECT_THROW(reader.Read("big", 199'999), ZipError);
    EXPECT_THROW(reader.Read("none"), ZipError);

    // 200,000 is 0x30D40, stored with the lowest byte first.
    const std::string archive = ReadFile(path), size("\x40\x0D\x03\0", 4);  // 200'000
    // The archive now claims 16 bytes, then almost 4 GiB. Neither may decide how much is unpacked
    // without a check against the real content.
    for (const std::string& claim : {std::string("\x10\0\0\0", 4), std::string("\xF0\xFF\xFF\xFF")}) {
        std::string lie = archive;
        for (std::size_t at = 0; (at = lie.find(size, at)) != lie.npos;) lie.replace(at, size.size(), claim);
        EXPECT_THROW(ZipReader::FromMemory(lie, "lie.zip").Read("big"), ZipError);
    }

    // The writer accepts these names, and the reader refuses them on opening. Backslashes and
    // drive letters count on every platform, because an archive may come from another one.
    for (const char* name : {"../evil", "a/../../evil", "/evil", "..\\evil", "C:/evil"}) {
        ZipWriter evil(path);
        evil.Add(name, "x");
        evil.Finish();
        EXPECT_THROW(ZipReader{path}, ZipError) << name;
    }
    // A zip file has its directory at the end, so the first half lacks it.
    std::string cut = ReadFile(folder + "/pack.zip");
    cut.resize(cut.size() / 2);
    EXPECT_THROW(ZipReader::FromMemory(cut, "cut.zip"), ZipError);
}

TEST_F(Files, ComputesHashesAndEncryptsTexts) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Sha1("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    WriteFile(folder + "/abc", "abc");
    EXPECT_EQ(Md5OfFile(folder + "/abc"), Md5("abc"));
    EXPECT_EQ(Sha1OfFile(folder + "/abc"), Sha1("abc"));
    EXPECT_THROW(Md5OfFile(folder + "/none"), FileError);

    // The key, the text and the encrypted bytes are a published example of DES.
    const std::string key("\x01\x23\x45\x67\x89\xab\xcd\xef", 8), vector("\x12\x34\x56\x78\x90\xab\xcd\xef", 8);
    EXPECT_EQ(EncryptDes("Now is the time for all ", key, vector).substr(0, 8),
              std::string("\xe5\xc7\xcd\xde\x87\x2b\xf2\x7c", 8));
    for (const std::string text : {"", "12345678", "彩虹 and more"}) {
        const std::string hidden = EncryptDes(text, key, vector);
        // Padding is always added, even to full blocks: 0 bytes become 8, and both 8 and 15 become
        // 16.
        EXPECT_EQ(hidden.size(), text.size() / 8 * 8 + 8);
        EXPECT_EQ(DecryptDes(FromBase64(ToBase64(hidden)), key, vector), text);
    }
    EXPECT_THROW(DecryptDes("1234567", key, vector), std::invalid_argument);
    // DES itself does not notice a wrong key. It shows in padding that does not fit, as it does
    // for these fixed bytes.
    EXPECT_THROW(DecryptDes(EncryptDes("text", key, vector), vector, key), std::invalid_argument);
    // In turn: too short, padding in the middle, a foreign character, too much padding, and a line
    // break.
    for (const char* text : {"a", "ab=c", "abc!", "a===", "YWJj\n"}) {
        EXPECT_THROW(FromBase64(text), std::invalid_argument) << text;
    }
}
