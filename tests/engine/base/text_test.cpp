/*
 * Checks text functions that take UTF-8 but count in units of 16 bits, and patterns that search
 * and replace in such text. Positions differ between the two: UnitPart takes units, while
 * EndOfNextPiece and the begin of a match count bytes.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

#include <chrono>

#include "engine/base/log.h"
#include "engine/base/regex.h"

namespace {

TEST(TextUnits, CountAndCutWithoutHalfCharacters) {
    const std::string text = "a岛😀b";  // 1 + 1 + 2 + 1 units of 16 bits
    EXPECT_EQ(UnitCount(text), 5);
    EXPECT_EQ(UnitPart(text, 0, 2), "a岛");
    // Three units would end in the middle of the emoji, which takes units 2 and 3, so it is left
    // out.
    EXPECT_EQ(UnitPart(text, 0, 3), "a岛");
    EXPECT_EQ(UnitPart(text, 2, 2), "😀");
    // Starts in the second half of the emoji, which is skipped. A length beyond the end is
    // allowed.
    EXPECT_EQ(UnitPart(text, 3, 9), "b");
    EXPECT_EQ(UnitPart(text, 9, 1), "");
    EXPECT_EQ(UnitPart(text, 0, -1), "");
    EXPECT_EQ(FromUnits(ToUnits(text)), text);
}

TEST(TextUnits, AColouredWordIsOnePiece) {
    const std::string text = "a<color=red>岛屿</color>b";
    EXPECT_EQ(EndOfNextPiece(text, 1), text.size() - 1);
}

TEST(TextUnits, InvalidBytesAreHandled) {
    // The first two bytes of a character of three count as one unit.
    EXPECT_EQ(UnitCount("\xE5\xB2"), 1);
    EXPECT_EQ(UnitPart("\xFFxy", 1, 1), "x");
}

TEST(TextPattern, SearchesAnywhereWithGroups) {
    const TextPattern colours("<color=([^>\\n\\s]+)>(.*?)(</color>)", TextPattern::DotMatchesLines);
    const std::string text = "岛<color=red>a\nb</color> <color=#00FF00>c</color>";
    const auto matches = colours.All(text);
    ASSERT_EQ(matches.size(), 2u);
    EXPECT_EQ(matches[0].groups[2], "a\nb");
    EXPECT_EQ(matches[1].groups[1], "#00FF00");
    // One character stands before the match, but it takes three bytes.
    EXPECT_EQ(matches[0].begin, 3u);
    EXPECT_EQ(colours.Replace(text, "&"), "岛& &");
    // $1 is the colour. There is no ninth group, so $9 stays as it is, and so does a single $.
    EXPECT_EQ(colours.Replace(text, "[$1 $9$"), "岛[red $9$ [#00FF00 $9$");
}

TEST(TextPattern, ReadsThePatternsInUse) {
    EXPECT_EQ(TextPattern("\\p{P}|\\p{Z}|\\p{S}|&").Replace("a, b。+c&d　e", ""), "abcde");
    EXPECT_EQ(TextPattern("[^一-龥]").Replace("ab岛cd屿!", ""), "岛屿");
    const TextPattern newLine("[\\f\\n\\r\\t\\v\\x85]");
    EXPECT_TRUE(newLine.IsIn("a\vb"));
    // These two bytes are U+0085 in UTF-8: \x85 in the pattern means the character, not a byte.
    EXPECT_TRUE(newLine.IsIn("a\xC2\x85"));
    EXPECT_FALSE(newLine.IsIn("av85"));
    EXPECT_EQ(TextPattern("{\"VarName\":\"\",\"fakeValue\":(\\d+),\"fakeValueActive\":true}")
                  .Replace("[{\"VarName\":\"\",\"fakeValue\":12,\"fakeValueActive\":true}]", "$1"),
              "[12]");
    const TextPattern link("\\[(\\-{0,1}\\d{0,})#(.+?)\\]", TextPattern::DotMatchesLines);
    // Both parts of the first group may be empty, so [#x] matches with an empty number.
    EXPECT_EQ(link.All("ab[-7#Sword]cd[#x]").at(1).groups[1], "");
    EXPECT_TRUE(TextPattern("^(\\d{6})([0-9]|X)$", TextPattern::IgnoreCase).IsIn("123456x"));
    EXPECT_FALSE(TextPattern("^\\p{Han}+(·\\p{Han}+)*$").IsIn("岛·"));
}

TEST(TextPattern, InvalidOnesMatchNothingAndSlowOnesAreStopped) {
    EXPECT_FALSE(TextPattern("(").IsIn("("));
    EXPECT_EQ(TextPattern("[").Replace("[a", "x"), "[a");
    EXPECT_EQ(TakeLoggedFailures().size(), 2u);
    const auto start = std::chrono::steady_clock::now();
    // The nested repetition can split the letters in a huge number of ways, and the "!" makes each
    // one fail. The search must give up rather than try them all.
    EXPECT_FALSE(TextPattern("(a+)+$").IsIn(std::string(5000, 'a') + "!"));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

}  // namespace
