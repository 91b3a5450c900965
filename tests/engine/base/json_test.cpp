/*
 * Checks that described structs are written as JSON and read back, in a full and a short form. One
 * struct covers the kinds of fields: inherited, optional, shared, enum, list and nested. Written
 * text is compared literally, because the order of the fields is part of the result, and errors
 * are compared by their message.
 */
#include "engine/base/json.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <limits>

#include "engine/base/describe.h"
#include "engine/base/short_json.h"

namespace {

enum class Weather : int { Sunny, Rainy = 5 };
BOOST_DESCRIBE_ENUM(Weather, Sunny, Rainy)

struct Prize {
    int id = 0;
    std::int64_t count = 1;
    BOOST_DESCRIBE_CLASS(Prize, (), (id, count), (), ())
};
// Some defaults are not empty, such as the one prize, so a missing member can be told from an
// empty one.
struct Day : Prize {
    std::string title;
    std::optional<std::string> note;
    std::vector<Prize> prizes{{7, 7}};
    std::shared_ptr<Prize> extra;
    Weather weather = Weather::Sunny;
    float share = 0.1f;
    Vec2 place;
    bool done = false;
    int hidden = 3;
    // The private list makes hidden invisible to JSON, both in writing and in reading.
    BOOST_DESCRIBE_CLASS(Day, (Prize), (title, note, prizes, extra, weather, share, place, done), (), (hidden))
};

std::string ErrorOf(std::string_view text) {
    try {
        FromJson<Day>(text);
    } catch (const BadJson& error) {
        return error.what();
    }
    return "";
}

}  // namespace

TEST(Json, WritesFieldsInTheirOrderAndReadsThemBack) {
    Day day;
    day.id = -1;
    // This number would lose digits if it passed through a double.
    day.count = std::numeric_limits<std::int64_t>::max();
    day.title = "a\"\\\n\x01 彩";
    day.note = "";
    day.extra = std::make_shared<Prize>();
    day.weather = Weather::Rainy;
    const std::string text = ToJson(day);
    EXPECT_EQ(text, R"({"id":-1,"count":9223372036854775807,"title":"a\"\\\n\u0001 彩","note":"",)"
                    R"("prizes":[{"id":7,"count":7}],"extra":{"id":0,"count":1},"weather":5,"share":0.1,)"
                    R"("place":{"x":0,"y":0},"done":false})");
    EXPECT_EQ(ToJson(FromJson<Day>(text)), text);
    EXPECT_EQ(ToJson(std::vector<Prize>{}), "[]");
}

TEST(Json, TheShortFormLeavesOutEmptyFields) {
    const Day empty{.title = "", .prizes = {}, .share = 0};
    // The count is 1 and not empty, so it stays. The place is written even though both of its
    // numbers are 0.
    EXPECT_EQ(ToShortJson(empty), R"({"count":1,"place":{"x":0,"y":0}})");
    Day day;
    day.extra = std::make_shared<Prize>(Prize{.id = 4, .count = 2});
    day.weather = Weather::Rainy;
    EXPECT_EQ(ToJson(FromJson<Day>(ToShortJson(day))), ToJson(day));
}

TEST(Json, DistinguishesAbsentFromEmptyAndIgnoresUnknownFields) {
    // 5.0 is accepted for an int because it has no fraction.
    const auto day = FromJson<Day>(R"({"unknown": {"a": [1]}, "note": null, "prizes": [], "hidden": 9, "id": 5.0})");
    EXPECT_EQ(day.note, std::nullopt);
    EXPECT_TRUE(day.prizes.empty());
    EXPECT_EQ(day.hidden, 3) << "only public fields are read";
    EXPECT_EQ(day.id, 5);
    EXPECT_EQ(day.count, 1) << "a missing member keeps the default";
    // Without the member, the default prize remains, while the empty list above removed it.
    EXPECT_EQ(FromJson<Day>("{}").prizes.size(), 1u);
}

TEST(Json, ErrorsNameTheirPosition) {
    EXPECT_EQ(ErrorOf(R"({"prizes": [{}, {"count": "x"}]})"), "prizes: [1]: count: a whole number is expected");
    // An int ends at 2,147,483,647, and larger numbers must not wrap around.
    EXPECT_EQ(ErrorOf(R"({"id": 3000000000})"), "id: the number is too large");
    EXPECT_EQ(ErrorOf(R"({"weather": "Foggy"})"), "weather: unknown name \"Foggy\"");
    // The comma stands where a value should begin, at column 9 of the second line.
    EXPECT_THAT(ErrorOf("{\n  \"id\": ,}"), testing::StartsWith("line 2, column 9"));
    EXPECT_THAT(ErrorOf("{} {}"), testing::StartsWith("line 1, column 4"));
    EXPECT_NE(ErrorOf(""), "");
    // Deep nesting must end in an error before it exhausts the stack.
    EXPECT_NE(ErrorOf(std::string(100'000, '[')), "");
}
