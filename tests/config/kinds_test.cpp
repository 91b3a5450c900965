// Checks that the content uses nearly all kinds of tasks, objects, merges and offers that the code supports.

#include <gmock/gmock.h>

#include "config/shipped_tables.h"

namespace {

namespace json = boost::json;

/// A list of rows: the file, and the path to the list within this file.
struct Source {
    const char* file;
    const char* list = "";
};
const std::vector<Source> kObjects{{"tables/MapObjectDataTable.json"}}, kMerges{{"tables/MergeEventDataTable.json"}},
    kTaps{{"tables/TapEventDataTable.json"}}, kDrops{{"tables/NonObjectDataTable.json"}},
    kTasks{{"tables/TaskDataTable.json"}, {"tables/LeagueTaskDataTable.json"}},
    kHappiness{{"activities/happiness_festival.json", "/editions"}},
    kOffers{{"calendar/offers_of_the_week.json", "/offers"},
            {"calendar/offers_of_three_days.json", "/offers"},
            {"calendar/market.json", "/offers"}};

/// Returns the number, or 1 for any other value, such as `true` or a list.
int NumberOf(const json::value& value) {
    return value.is_number() ? value.to_number<int>() : 1;
}

std::set<int> ValuesOf(const std::vector<Source>& sources, const std::string& column) {
    std::set<int> values;
    for (const auto& [file, list] : sources) {
        const json::value content = ShippedTables::Read(file);
        for (const json::value& row : content.at_pointer(list).as_array()) {
            json::error_code error;
            if (const json::value* value = row.find_pointer("/" + column, error)) values.insert(NumberOf(*value));
        }
    }
    return values;
}

std::set<int> BitsOf(const std::set<int>& values) {
    std::set<int> bits;
    for (int bit = 1; bit < 1024; bit *= 2) {
        if (std::ranges::any_of(values, [bit](int value) { return (value & bit) != 0; })) bits.insert(bit);
    }
    return bits;
}

TEST(Kinds, EachKindOccursInTheContent) {
    const struct {
        const std::vector<Source>& rows;
        const char* column;
        std::vector<int> kinds;
        bool areBits = false;
    } cases[] = {
        // Task types 19, 20, 23 and 27 are left out because the client never reports them, 10 and 16 because no task
        // uses them.
        {kTasks, "targetType", {1,  2,  3,  4,  5,  6,  7,  8,  9,  11, 12, 13, 14,
                                15, 17, 18, 21, 22, 24, 25, 26, 28, 29, 30, 31, 32}},
        {kObjects, "destructType", {1, 2}},
        {kObjects, "clickParticle", {1, 2}, true},
        {kMerges, "extraSpecialTriggerRate", {2000}},
        {kMerges, "extraItems1", {1}},
        {kMerges, "extraItems2", {1}},
        {kMerges, "extraItems3", {1}},
        {kMerges, "extraItems4", {1}},
        {kMerges, "extraItems5", {1}},
        {kTaps, "outputType", {1, 2, 3}},
        {kTaps, "otherOutputList", {1}},
        {kTaps, "extraOutputList", {1}},
        {kTaps, "outputInBubble", {1}},
        {kDrops, "way", {1, 2, 4, 16}, true},
        {kHappiness, "behavior", {1, 2, 3, 4, 5}},
        {kOffers, "type", {8, 9, 10, 11, 12, 13, 14, 16, 17, 21}},
        {kOffers, "pool/type", {1, 2, 3, 4, 5}},
    };
    for (const auto& [rows, column, kinds, areBits] : cases) {
        const std::set<int> found = ValuesOf(rows, column);
        EXPECT_THAT(areBits ? BitsOf(found) : found, testing::IsSupersetOf(kinds)) << column;
    }
}

/// A rule of the happiness festival that names a missing object or chain would never give points.
TEST(Kinds, HappinessRulesNameExistingObjects) {
    std::set<int> known{0};
    const json::value objects = ShippedTables::Read("tables/MapObjectDataTable.json");
    for (const json::value& row : objects.as_array()) {
        if (row.at("id").as_int64() >= 20'000) known.insert(row.at("id").to_number<int>());
        if (const json::value* chain = row.as_object().if_contains("objectType")) known.insert(chain->to_number<int>());
    }
    const json::value festival = ShippedTables::Read("activities/happiness_festival.json");
    for (const json::value& edition : festival.at("editions").as_array()) {
        const json::array& scores = edition.at("scores").as_array();
        for (std::size_t i = 0; i < scores.size(); i += 2) EXPECT_TRUE(known.contains(scores[i].to_number<int>()));
    }
}

}  // namespace
