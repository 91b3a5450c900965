/*
 * Checks how values become text, alone through TextOf or inside a sentence through Format. Tables
 * pair a value and its format with the expected text, and a failed case of the first table names
 * its format. Text that cannot be filled in must come out unchanged instead of raising an error.
 */
#include "engine/base/format.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/clock.h"

namespace {

struct Case {
    // Remembers the type of the value, which matters: -1 in hexadecimal has eight digits as int
    // and sixteen as int64_t.
    FormatValue value;
    const char* form;
    const char* expected;
};

TEST(Format, WritesNumbersInTheGivenFormat) {
    // With a format, halves are rounded away from zero, so 1.25 gives 1.3. A result of zero loses
    // its minus sign, and an unknown format is ignored.
    const Case cases[] = {
        {5, "00", "05"},
        {123, "00", "123"},
        {0, "0", "0"},
        {5, "D2", "05"},
        {-5, "D2", "-05"},
        {7, "D04", "0007"},
        {255, "X", "FF"},
        {-1, "X", "FFFFFFFF"},
        {std::int64_t{-1}, "x", "ffffffffffffffff"},
        {0.25f, "P", "25.00 %"},
        {1.0 / 3, "P", "33.33 %"},
        {1.5f, "0.0", "1.5"},
        {1.25f, "0.0", "1.3"},
        {1.001f, "f1", "1.0"},
        {99.96f, "f1", "100.0"},
        {0.5f, "#0.00", "0.50"},
        {1234.567f, "#0.00", "1234.57"},
        {0.0f, "#0.00", "0.00"},
        {-0.04f, "0.0", "0.0"},
        {0.6f, "0", "1"},
        {0.04f, "0", "0"},
        {12.5f, "0.##", "12.5"},
        {5, "nonsense", "5"},
    };
    for (const Case& c : cases) EXPECT_EQ(TextOf(c.value, c.form), c.expected) << c.form;
}

TEST(Format, WritesPlainValues) {
    // Without a format, a float gets at most seven significant digits and a double fewer than its
    // exact value needs, so that 0.1 + 0.2 gives 0.3. Large and small numbers are written without
    // an exponent.
    const Case cases[] = {
        {1.0f, "", "1"},
        {0.1f, "", "0.1"},
        {33.333332f, "", "33.33333"},
        {1234567.5f, "", "1234568"},
        {1234566.5f, "", "1234566"},  // halves are rounded to the even digit
        {100000000.0f, "", "100000000"},
        {0.00001f, "", "0.00001"},
        {-0.0f, "", "0"},
        {-2.5f, "", "-2.5"},
        {33.33, "", "33.33"},
        {0.1 + 0.2, "", "0.3"},
        {std::numeric_limits<std::int64_t>::min(), "", "-9223372036854775808"},
        {std::numeric_limits<std::uint64_t>::max(), "", "18446744073709551615"},
        {true, "", "True"},
        {false, "", "False"},
        {std::numeric_limits<float>::quiet_NaN(), "0.0", "NaN"},
        {static_cast<const char*>(nullptr), "", ""},
    };
    for (const Case& c : cases) EXPECT_EQ(TextOf(c.value), c.expected);
}

TEST(Format, WritesDates) {
    const CalendarTime date{2021, 3, 4, 15, 6, 7, 89};
    EXPECT_EQ(TextOf(date, "yyyy-MM-dd HH:mm:ss.fff"), "2021-03-04 15:06:07.089");
    // Parts follow the order of the format, here with the seconds 07 before the minutes 06.
    EXPECT_EQ(TextOf(date, "yyyyMMddHHssmm"), "20210304150706");
    // Only the first colon separates the index from the format, so the time can contain another.
    EXPECT_EQ(Format("until {0:yyyy-MM-dd HH:mm}.", date), "until 2021-03-04 15:06.");
    EXPECT_EQ(TextOf(CalendarTime{}, ""), "1970-01-01 00:00:00");
}

TEST(Format, KeepsPlaceholdersWithoutAValue) {
    EXPECT_EQ(Format("{0} of {1}, {0}", 3, "five"), "3 of five, 3");
    EXPECT_EQ(Format("{0} {1} {2:00}", 1), "1 {1} {2:00}");
    EXPECT_EQ(Format("{ {} {x} } {0", 1), "{ {} {x} } {0");
    // An index too large for any integer type must not overflow into a valid one.
    EXPECT_EQ(Format("{99999999999999999999}{0:", 1), "{99999999999999999999}{0:");
    EXPECT_EQ(Format("{\"a\":{0}}", 1), "{\"a\":1}");
    EXPECT_EQ(Format("", 1), "");
    EXPECT_EQ(Format("{0}{1}", "{1}", 2), "{1}2");  // braces in a value are not placeholders
}

}  // namespace
