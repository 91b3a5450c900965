/*
 * Checks the JSON reader and writer of the configuration records by passing texts and records
 * through them in both directions. The helpers turn a text into a record, a record into a text, or
 * a faulty text into its error message. The tests cover the exact output, tolerance for unusual
 * but valid input, the difference between null, missing and empty values, and the wording of
 * errors. The last test covers cloning, which must leave lists and nested records shared.
 */
#include <gmock/gmock.h>

#include <boost/algorithm/string/replace.hpp>

#include "config/formatters.h"
#include "config/rows/activity_rows.h"
#include "config/rows/banned_respons_table.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/shop_rows.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {
template <class Record>
std::shared_ptr<Record> Read(const std::string& text) {
    JsonReader json(text);
    return Formatter<Record>::Deserialize(json);
}
template <class Record>
std::string Write(const Record& record) {
    std::string json;
    Formatter<Record>::Serialize(json, &record);
    return json;
}
// Catches only JsonError, so an exception of another type fails the test instead of passing as a
// message.
template <class Record>
std::string ErrorOf(const std::string& text) {
    try {
        Read<Record>(text);
    } catch (const JsonError& error) {
        return error.what();
    }
    return "no error";
}
}  // namespace

TEST(RecordFormat, EveryRecordTypeReadsBackWhatItWrites) {
    const auto& formats = GeneratedResolverGetFormatterHelper::All();
    ASSERT_FALSE(formats.empty());
    for (const RecordFormat* format : formats) {
        const std::string empty = "{}";
        // Reading an empty object gives a record with its defaults, and writing that record lists
        // its keys without naming them here.
        JsonReader nothing(empty);
        std::string fresh;
        format->Write(fresh, format->Read(nothing).get());
        // no value may be the default, or a reader that ignores it would pass
        boost::replace_all(fresh, ":0", ":7");
        // Lists and texts that are null or empty do not match these patterns, so the round trip
        // proves numbers and booleans only.
        boost::replace_all(fresh, ":false", ":true");
        JsonReader json(fresh);
        std::string again;
        format->Write(again, format->Read(json).get());
        EXPECT_EQ(again, fresh) << format->name;
    }
}

TEST(RecordFormat, WritesEveryKeyInItsOrder) {
    EXPECT_EQ(Write(BulletInfoData()), R"({"type":0,"prefab":null,"hitEffect":null,"sound":null,"id":0})");
    EXPECT_EQ(Write(LotteryOutputData()), R"({"totalRate":0,"lotteryItemDatas":[]})");
    EXPECT_EQ(Write(LuckyRouletteLotteryRewardItem{1, 2, 3, 4}), R"({"weight":1,"id":2,"type":3,"count":4})");
    EXPECT_THAT(Write(WeekCardData()), StartsWith(R"({"id":0,"title":0,)"));
    EXPECT_THAT(Write(VegetationData()), HasSubstr(R"("saturation":0,)"));
}

TEST(RecordFormat, AcceptsKeysInAnyOrderAndIgnoresUnknownOnes) {
    // The brace inside the text "}" must not end the skipped value, and both kinds of comments
    // count as white space.
    const auto row = Read<MapObjectData>(R"(  { // a comment
        "id": 7, "unknown": {"deep": [1, {"x": "}"}, null], "y": -1.5e3}, /* another */ "ID": 9,
        "\u0069d": 8, "canMerge": true, "area": [2, 3], "level": 1, "level": 4,
        "deadOutput": {"defaultLoot": {"itemType": 1, "itemIndex": 101}} })");
    // Neither "ID" nor the escaped spelling of "id" sets the field: names are compared as written,
    // with case. If the escape were decoded, the later 8 would win, as with "level" below.
    EXPECT_EQ(row->id, 7);
    EXPECT_TRUE(row->canMerge);
    EXPECT_EQ(row->level, 4) << "the last of two equal keys counts";
    EXPECT_THAT(row->area, ElementsAre(2, 3));
    EXPECT_EQ(row->deadOutput->defaultLoot->itemIndex, 101);
    // A list whose key is missing is empty rather than absent, whereas a missing text is absent.
    EXPECT_FALSE(row->deadOutput->rateLootList.IsAbsent());
    EXPECT_TRUE(row->typeName.IsAbsent());
}

TEST(RecordFormat, DistinguishesNullFromEmptyLists) {
    for (const char* text : {R"({"group":0,"list":null})", R"({"group":0,"list":[]})", R"({"group":0,"list":[1,2]})"}) {
        EXPECT_EQ(Write(*Read<LotteryGroupData>(text)), text);
    }
    // A missing key keeps the default, an empty list, while an explicit null in the loop above
    // stays null.
    EXPECT_EQ(Write(*Read<LotteryGroupData>("{}")), R"({"group":0,"list":[]})");
    EXPECT_EQ(Read<LootData>("null"), nullptr);
    const auto rule = Read<OutputData>(R"({"rateLootList":[null,{"rate":5}]})");
    // A null entry keeps its place, so the positions of later entries do not shift.
    EXPECT_EQ(rule->rateLootList[0], nullptr);
    EXPECT_EQ(rule->rateLootList[1]->rate, 5);
}

TEST(RecordFormat, KeepsTextsAndNumbersExactly) {
    BulletInfoData row;
    row.prefab = "a \"b\" \\ \n\t\x01 花";
    EXPECT_THAT(Write(row), HasSubstr(R"("a \"b\" \\ \n\t)"));
    EXPECT_EQ(Read<BulletInfoData>(Write(row))->prefab, row.prefab);
    // An escaped surrogate pair becomes one character, and a lone half becomes the replacement
    // character U+FFFD.
    EXPECT_EQ(Read<BulletInfoData>(R"({"prefab":"\u82b1\/\ud83c\udf38\ud83c!"})")->prefab, "花/🌸\uFFFD!");

    // The writer must give enough digits to restore the same float. 16777217 is already rounded to
    // 16777216 by the literal, as it is 2^24 + 1.
    for (const float value : {0.1f, 1e-8f, 16777217.f, -3.4e38f, 1.0f / 3}) {
        EXPECT_EQ(Read<Range>(Write(Range{value, 0}))->min, value);
    }
    EXPECT_EQ(Read<Range>(R"({"min":3,"max":-2.5E+1})")->max, -25);
    // This number exceeds 32 bits, which would be an error for a field such as "id".
    EXPECT_EQ(Read<BossAttributesData>(R"({"bloodVolume":5000000000})")->bloodVolume, 5000000000);
}

TEST(RecordFormat, ErrorsNameTheirPositionAndTheExpectedText) {
    const struct {
        const char* text;
        const char* error;
    } cases[] = {
        {"[]", "line 1: expected an opening brace"},
        {"{\"id\":1,\n}", "line 2: expected a name in double quotes"},
        {"{\"id\":1 \"type\":2}", "line 1: expected a comma or a closing brace"},
        {"{\"id\" 1}", "line 1: expected a colon"},
        {"{\"id\":1.0}", "line 1: expected a comma or a closing brace"},
        {"{\"id\":null}", "line 1: expected a whole number of 32 bits"},
        {"{\"id\":\"1\"}", "line 1: expected a whole number of 32 bits"},
        {"{\"id\":3000000000}", "line 1: expected a whole number of 32 bits"},
        {"{\n\n\"canMerge\":1}", "line 3: expected true or false"},
        {"{\"area\":7}", "line 1: expected an array"},
        {"{\"area\":[1,]}", "line 1: expected a whole number of 32 bits"},
        {"{\"typeName\":\"abc}", "line 1: expected the closing quote of the text that starts here"},
        {"{\"typeName\":3}", "line 1: expected a text in double quotes"},
        {"{ /* {\"id\":1}", "line 1: expected the end of the comment that starts here"},
        {"{\"id\":1", "line 1: expected a comma or a closing brace"},
        {"{\"unknown\":[{]}", "line 1: expected a number"},
    };
    // Errors in unclosed texts and comments name the line where these start. A whole number ends
    // at its last digit, so for 1.0 the reader complains about the point.
    for (const auto& [text, error] : cases) EXPECT_EQ(ErrorOf<MapObjectData>(text), error) << text;
    EXPECT_EQ(ErrorOf<Range>(R"({"min":"1"})"), "line 1: expected a number");
    EXPECT_EQ(ErrorOf<Range>(R"({"min":1.})"), "line 1: expected a number");
    // Skipping an unknown value must not use up the stack for deep nesting: a million open
    // brackets end in an ordinary error.
    EXPECT_EQ(ErrorOf<MapObjectData>("{\"unknown\":" + std::string(1000000, '[')), "line 1: expected a number");
}

TEST(RecordFormat, ReadsRowsByNumber) {
    // The row numbers are the keys of a JSON object and hence quoted, but must be whole numbers. A
    // null row survives the round trip.
    const std::string text = R"({"tempList":null,"dataList":[],"dataDic":{"1":{"content":5,"id":1},"20":null}})";
    EXPECT_EQ(Write(*Read<BannedResponsTable>(text)), text);
    EXPECT_EQ(Write(BannedResponsTable()), R"({"tempList":null,"dataList":null,"dataDic":{}})");
    EXPECT_THAT(ErrorOf<BannedResponsTable>(R"({"dataDic":{"x":null}})"), HasSubstr("whole number"));
}

TEST(Row, ClonesShareTheirLists) {
    MapObjectData row;
    row.area = {1, 2};
    row.deadOutput = std::make_shared<OutputData>();
    const auto copy = row.Clone();
    copy->level = 3;
    EXPECT_EQ(row.level, 0);
    // The same address proves that the clone shares the list instead of copying it. Plain fields
    // such as level are separate.
    EXPECT_EQ(&copy->area.Items(), &row.area.Items());
    EXPECT_EQ(copy->deadOutput, row.deadOutput);
    EXPECT_THROW(copy->area[2], std::out_of_range);
}
