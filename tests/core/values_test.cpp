/*
 * Checks the small value helpers one by one: grid points, colours, cutting texts, vectors as text,
 * nested dictionaries, enciphered strings, hashes of files and file sizes. The tests share no
 * fixture, and most are tables of inputs with exact results at the edges. Wrong input mostly
 * yields a default value, such as black or a zero vector; only deciphering throws.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "core/basics/common_tools.h"
#include "core/basics/hash_util.h"
#include "core/basics/multi_key_dictionary.h"
#include "core/basics/point.h"
#include "core/basics/security_tool.h"
#include "core/basics/value_extend.h"
#include "core/resources/file_util_addon.h"
#include "core/text/color_util.h"
#include "core/text/string_extend.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

using testing::ElementsAre;

TEST(Point, RoundsToTheNearestCellOrDown) {
    // Halves go to the even neighbour, so 2.5 becomes 2 and -0.5 becomes 0. Floor takes -0.5 to
    // -1.
    EXPECT_EQ(Point(Vec2{2.5f, -0.5f}), Point(2, 0));
    EXPECT_EQ(Point::Floor(Vec2{2.5f, -0.5f}), Point(2, -1));
}

TEST(Point, ComparesAdjacencyAndOrder) {
    const Point origin;
    // One close axis is enough: x is 1 away, although y is 5 away. With 2 on both axes the points
    // are not adjacent.
    EXPECT_TRUE(origin.CheckAdjacent({1, 5}));
    EXPECT_FALSE(origin.CheckAdjacent({2, 2}));
    EXPECT_EQ(Point(5, 0).ComparTo({2, 2}), -1);
    // A result of 0 does not mean that the points are equal.
    EXPECT_EQ(Point(1, 3).ComparTo({2, 2}), 0);
    EXPECT_FALSE(origin.Equals(0));
    // The order is part of the result: x - 1, y + 1, x + 1, y - 1.
    EXPECT_THAT(Point(3, 4).Surrounded(), ElementsAre(Point(2, 4), Point(3, 5), Point(4, 4), Point(3, 3)));
    EXPECT_EQ(Point(-1, 0).ToString(), "[-1,0]");
}

TEST(Colors, AreReadFromTheFirstMatchInAText) {
    EXPECT_EQ(ColorUtil::ParseHexString("ffe062 "), (Color{1, 224 / 255.0f, 98 / 255.0f, 1}));
    EXPECT_EQ(ColorUtil::ParseHexString("#ff51f980").a, 128 / 255.0f);
    EXPECT_EQ(ColorUtil::ParseHexString("x#12ab348").a, 1) << "a single digit is no alpha";
    // This variant ignores the last two digits, so both colours are opaque; ParseHexAplaString
    // reads them as alpha.
    EXPECT_EQ(ColorExtend::ParseHexString("ED467100"), ColorExtend::ParseHexString("ED4671FF"));
    EXPECT_EQ(ColorExtend::ParseHexAplaString("ED467100").a, 0);
    // Taking the failures also empties the list, so the next check sees only the one from the
    // short text, which yields opaque black.
    EXPECT_TRUE(TakeLoggedFailures().empty());
    EXPECT_EQ(ColorUtil::ParseHexString("12345"), (Color{0, 0, 0, 1}));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("12345 is not valid hex color string")));
}

TEST(Texts, AreCutAfterTheCharacterThatReachesTheLimit) {
    const std::string seven = "一二三四五六七";
    // Limits count bytes, and each of these Chinese characters has 3 in UTF-8. A character that
    // crosses the limit is kept whole: with 20, six characters make 18 bytes and the seventh is
    // still added. For the same reason a limit of 0 yields one character, while a negative one
    // yields none.
    const std::tuple<std::string, int, std::string> cases[] = {
        {seven, 21, seven},  {seven, 20, seven}, {seven, 3, "一"}, {"abcdefg", 3, "abc"},
        {"abcdefg", 0, "a"}, {"abc", -1, ""},    {"", 5, ""},
    };
    for (const auto& [text, limit, expected] : cases) {
        EXPECT_EQ(StringExtend::SubStringWithByteLength(text, limit), expected) << text << " " << limit;
    }
}

TEST(Vectors, AreTheSameAfterConversionToText) {
    EXPECT_EQ(VectorExtend::ToSerializedString({1.5f, 0, -2}), "1.5,0,-2");
    EXPECT_EQ(VectorExtend::ToVector3("1.5,0,-2"), Vec3(1.5f, 0, -2));
    // Anything but exactly three numbers gives the zero vector, also a comma at the end.
    for (const char* wrong : {"1,2", "1,2,3,4", "1,x,3", "", "1,2,"}) EXPECT_EQ(VectorExtend::ToVector3(wrong), Vec3());
}

TEST(MultiKeyDictionary, SearchesWithoutAddingEntries) {
    MultiKeyDictionary<int, int, int> numbers;
    EXPECT_FALSE(numbers.ContainsKey(1, 2));
    EXPECT_TRUE(numbers.empty());
    // Indexing creates the inner dictionary, as with a standard map, which is what ContainsKey
    // must avoid.
    numbers[1][2] = 3;
    EXPECT_TRUE(numbers.ContainsKey(1, 2));
}

TEST(SecurityTool, FindsEntriesByTheirEncipheredName) {
    EXPECT_EQ(SecurityTool::EncryptString("").size(), 12u);
    // Text that fills its blocks still gets a further block of padding: 8 bytes become 16, or 24
    // characters of Base64.
    EXPECT_EQ(SecurityTool::EncryptString("12345678").size(), 24u);
    // The same text must always give the same cipher, or an entry could not be found by its
    // enciphered name.
    EXPECT_EQ(SecurityTool::EncryptString("KeyAccount"), SecurityTool::EncryptString("KeyAccount"));
    EXPECT_EQ(SecurityTool::DecryptString(SecurityTool::EncryptString("花园 garden")), "花园 garden");
    EXPECT_THROW(SecurityTool::DecryptString("no cipher!"), std::invalid_argument);
    EXPECT_THROW(SecurityTool::DecryptString("AAAAAAAAAAA="), std::invalid_argument);
}

TEST(Files, AreListedWithTheirHashes) {
    // The process id keeps test runs at the same time out of each other's folders.
    const std::string folder = testing::TempDir() + "hashes" + std::to_string(getpid());
    WriteFile(folder + "/sub/b.bin", "bb");
    WriteFile(folder + "/a.bin", "a");
    WriteFile(folder + "/a.bin.meta", "");
    WriteFile(folder + "/version.txt", "old");
    const auto List = [&] { return HashUtil::ComputeVersionAndHash(folder, "version.txt", HashUtil::HashType::MD5); };
    const std::string text = List();
    // The first 14 characters are left out of the comparison. Each line is path|hash|size, and
    // both the .meta file and the list itself are missing from it.
    EXPECT_EQ(text.substr(14),
              "\r\na.bin|0cc175b9c0f1b6a831c399e269772661|1\r\n"
              "sub/b.bin|21ad0bd836b90d08f4cf640b4c298e7c|2\r\n")
        << "the last file is the list itself, so a line break ends the text";
    EXPECT_EQ(ReadFile(folder + "/version.txt"), text);

    // The target's parent folder does not exist yet, so the copy has to create it.
    FileUtilAddon::CopyFolder(folder, folder + "2/copy");
    EXPECT_EQ(ReadFile(folder + "2/copy/sub/b.bin"), "bb");
    std::filesystem::remove_all(folder);
    std::filesystem::remove_all(folder + "2");
    // The file has just been removed, and a missing file gives an empty hash. An empty text does
    // so too in HashUtil, but Md5Sum returns the real MD5 of no bytes.
    EXPECT_EQ(HashUtil::ComputeMD5(folder + "/a.bin"), "");
    EXPECT_EQ(HashUtil::ComputeMD5WithString(""), "");
    EXPECT_EQ(CommonTools::Md5Sum(""), "d41d8cd98f00b204e9800998ecf8427e");
}

TEST(Files, ShowTheirSizeInTheLargestFittingUnit) {
    // The unit changes only above 1024, so exactly 1024 stays in bytes. Fractions are cut off, 1.5
    // KB becoming 1KB, and TB is the largest unit.
    const std::pair<std::int64_t, const char*> cases[] = {
        {0, "0Bytes"}, {1024, "1024Bytes"}, {1536, "1KB"}, {1048576, "1024KB"}, {std::int64_t{5} << 50, "5120TB"}};
    for (const auto& [size, text] : cases) EXPECT_EQ(FileUtilAddon::GetFileSizeString(size), text);
}
