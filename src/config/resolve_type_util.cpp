/*
 * Converts the text of a config table cell to a typed value, chosen by the name of the column's
 * type. `GetType` and `GetServerType` clean the text and pass it to `ConvertCell`, which looks up
 * the converter in `Types` and runs its game or server form. Most converters split the text into
 * numbers, cut these into groups of fixed size and build a record from each group. A converter
 * reports bad input by throwing; `ConvertCell` logs that and returns the text instead, so callers
 * must check which type the `std::any` holds.
 */
#include "config/resolve_type_util.h"

#include <map>
#include <stdexcept>

#include "config/cell_records.h"
#include "config/rows/activity_rows.h"
#include "config/rows/loot_rows.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"

namespace {
// The table's name serves only the error messages; converters read just the text.
struct Cell {
    std::string text;
    std::string table;
};
using Convert = std::any (*)(const Cell& cell);

/// Splits the text at its separators and drops empty pieces. The minus sign is a separator, so numbers can't be
/// negative.
std::vector<std::string_view> Split(std::string_view text) {
    // The pieces point into the given text, which must outlive them.
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        // Without a further separator the search returns `npos`, and the minimum turns that into
        // the rest of the text. "1|20,,3" gives 1, 20 and 3.
        const std::size_t length = std::min(text.find_first_of("|-:,"), text.size());
        if (length > 0) pieces.push_back(text.substr(0, length));
        // The limit matters for the last piece, which has no separator after it; removing more
        // than the size is undefined.
        text.remove_prefix(std::min(length + 1, text.size()));
    }
    return pieces;
}

// Texts are kept as they are, blanks included; numbers lose the spaces around them and must then
// parse, or the call throws.
template <class T>
T Parse(std::string_view text) {
    if constexpr (std::is_same_v<T, std::string>) {
        return std::string(text);
    } else {
        const std::size_t start = std::min(text.find_first_not_of(' '), text.size());
        // In "  42 " the start is 2 and the last digit is at 3, so the length is 2. For blank text
        // `npos` + 1 wraps to 0 and the result is empty.
        text = text.substr(start, text.find_last_not_of(' ') + 1 - start);
        const auto number = ReadNumber<T>(text);
        if (!number) throw std::invalid_argument("no number: " + std::string(text));
        return *number;
    }
}

template <class T>
std::vector<T> ParseList(std::string_view text) {
    std::vector<T> list;
    for (const std::string_view piece : Split(text)) list.push_back(Parse<T>(piece));
    return list;
}

template <class T>
std::any Number(const Cell& cell) {
    return Parse<T>(cell.text);
}
// Treats an empty cell as 0, where `Number` hands the empty text to the parser. The result holds
// exactly `T`, so `std::any_cast` must name that same type.
template <class T>
std::any NumberOrZero(const Cell& cell) {
    return Parse<T>(cell.text.empty() ? "0" : cell.text);
}
// Any number from 1 up is true; 0 and negative numbers are false. Text that doesn't parse as a
// number throws.
std::any Flag(const Cell& cell) {
    return Parse<int>(cell.text) >= 1;
}
std::any FlagOrFalse(const Cell& cell) {
    return Parse<int>(cell.text.empty() ? "0" : cell.text) >= 1;
}
template <class T>
std::any List(const Cell& cell) {
    return ParseList<T>(cell.text);
}

std::any Lines(const Cell& cell) {
    std::string text = cell.text;
    // Looks for a backslash followed by the letter n, two characters in the cell, and puts one
    // real line break in their place. The increment steps past that break.
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}

using Group = std::vector<int>;

/// Returns the cell's numbers from index `first` on, in groups of `size`. Throws if the last group is incomplete.
std::vector<Group> Groups(const Cell& cell, std::size_t size, std::size_t first = 0) {
    const std::vector<int> numbers = ParseList<int>(cell.text);
    std::vector<Group> groups;
    for (std::size_t i = first; i < numbers.size(); i += size) {
        for (std::size_t k = 0; k < size; ++k) {
            if (k == 0) groups.emplace_back();
            // `at` does the check for incomplete groups: with size 4 and six numbers, the second
            // group asks for index 6 and throws.
            groups.back().push_back(numbers.at(i + k));
        }
    }
    return groups;
}

/// Like `Groups`, but returns no groups if the cell has fewer than `least` numbers, and logs an error before it throws.
std::vector<Group> CheckedGroups(const Cell& cell, std::size_t size, std::size_t least, std::size_t first = 0) {
    const std::size_t count = Split(cell.text).size();
    // Returning here also protects the subtraction below from wrapping, as long as `least` is not
    // smaller than `first`.
    if (count < least) return {};
    // Only logs; `Groups` throws afterwards. With size 3, `first` 2 and seven pieces, 5 % 3 leaves
    // 2, so the cell is reported.
    if ((count - first) % size != 0) Debug::LogError("表" + cell.table + "**数值" + cell.text + "出错");
    return Groups(cell, size, first);
}

// Takes a plain function pointer, so the lambdas passed in can't capture anything. Callers name
// `Record` explicitly, because it can't be deduced from a lambda.
template <class Record>
std::vector<Record> Records(const std::vector<Group>& groups, Record (*make)(const Group& group)) {
    std::vector<Record> records;
    for (const Group& group : groups) records.push_back(make(group));
    return records;
}

/// Converts the records to a `RowList`. `IsAbsent` is true for the list if there are no records.
template <class Record>
RowList<std::shared_ptr<Record>> Shared(const std::vector<Record>& records) {
    std::vector<std::shared_ptr<Record>> list;
    for (const Record& record : records) list.push_back(std::make_shared<Record>(record));
    return list.empty() ? RowList<std::shared_ptr<Record>>() : RowList<std::shared_ptr<Record>>(std::move(list));
}

std::vector<LotteryItemData> LotteryItems(const Cell& cell) {
    return Records<LotteryItemData>(CheckedGroups(cell, 4, 4), [](const Group& g) {
        // The cell's order differs from the record's: "500,2,31,1" means rate 500, type 2, item 31
        // and count 1.
        return LotteryItemData{.rate = g[0], .itemId = g[2], .type = g[1], .count = g[3]};
    });
}
std::vector<LotteryDrawData> LotteryDraws(const Cell& cell) {
    return Records<LotteryDrawData>(CheckedGroups(cell, 5, 5), [](const Group& g) {
        return LotteryDrawData{.group = g[0], .level = g[1], .weight = g[2], .quality = g[3], .count = g[4]};
    });
}

/// Reads numbered groups: "1,20,30,2,40" means group 1 with 20 and 30, and group 2 with 40. A group can't contain the
/// number of the next group.
std::vector<LotteryGroupData> LotteryGroups(const Cell& cell) {
    std::vector<std::pair<int, std::vector<int>>> groups;
    for (const int number : ParseList<int>(cell.text)) {
        // The next number in sequence opens a group even directly after another one, so "1,2,3"
        // gives three empty groups.
        if (number == static_cast<int>(groups.size()) + 1) {
            groups.push_back({number, {}});
        } else if (groups.empty()) {
            throw std::invalid_argument("the first group is not 1");
        } else {
            groups.back().second.push_back(number);
        }
    }
    std::vector<LotteryGroupData> records;
    for (auto& [number, list] : groups) records.push_back({.group = number, .list = std::move(list)});
    return records;
}

/// Reads a loot rule: two numbers for the default entry, then three numbers for each entry of the list.
template <class Rule>
Rule LootRule(const Cell& cell) {
    const std::vector<int> numbers = ParseList<int>(cell.text);
    Rule rule;
    // Too few numbers are not an error: the rule comes back with a null default entry.
    if (numbers.size() < 2) return rule;
    rule.defaultLoot = std::make_shared<ObjectInfo>(ObjectInfo{numbers[0], numbers[1], 0});
    std::vector<std::shared_ptr<ObjectInfo>> entries;
    // Skips the default pair. "3,101,1,205,50" gives the default entry 3, 101 with rate 0 and one
    // list entry 1, 205 with rate 50. A third or fourth number alone doesn't complete an entry and
    // throws.
    for (const Group& g : CheckedGroups(cell, 3, 3, 2)) {
        entries.push_back(std::make_shared<ObjectInfo>(ObjectInfo{g[0], g[1], g[2]}));
    }
    rule.rateLootList = std::move(entries);
    return rule;
}
// Flattens the rule into one list. The default entry comes first with rate 0, and nothing else
// marks it, so the order must be kept.
template <class Rule>
std::any ServerLootRule(const Cell& cell) {
    const Rule rule = LootRule<Rule>(cell);
    std::vector<ItemRate> list;
    const auto add = [&](const ObjectInfo& entry) { list.push_back({entry.itemType, entry.itemIndex, entry.rate}); };
    if (rule.defaultLoot) add(*rule.defaultLoot);
    for (const auto& entry : rule.rateLootList) add(*entry);
    return list;
}

std::any ServerItems(const Cell& cell) {
    // An odd count gives an empty list without an error; without this check `Groups` would throw.
    if (Split(cell.text).size() % 2 != 0) return std::vector<Item>();
    return Records<Item>(Groups(cell, 2), [](const Group& g) { return Item{g[0], g[1]}; });
}
std::any ServerStages(const Cell& cell) {
    if (Split(cell.text).size() % 3 != 0) return std::vector<LotteryStageOutputData>();
    // The first number of each three stands alone and the other two form the nested pair.
    return Records<LotteryStageOutputData>(Groups(cell, 3),
                                           [](const Group& g) { return LotteryStageOutputData{g[0], {g[1], g[2]}}; });
}
std::any ServerRange(const Cell& cell) {
    const std::vector<float> numbers = ParseList<float>(cell.text);
    // Needs at least two numbers, otherwise `at` throws; further numbers are ignored. As the minus
    // sign separates, "1-5" gives 1 and 5.
    return Range{numbers.at(0), numbers.at(1)};
}
std::any ServerPoints(const Cell& cell) {
    std::vector<Coordinate> points;
    // Each closing bracket ends a point, and text after the last one is ignored. In "[1,2],[3,4]"
    // the second part is ",[3,4"; its leading comma only makes an empty piece, which `Split`
    // drops.
    for (std::string_view rest = cell.text; rest.find(']') != rest.npos; rest.remove_prefix(rest.find(']') + 1)) {
        std::string part(rest.substr(0, rest.find(']')));
        std::erase_if(part, [](char c) { return c == '[' || c == ' '; });
        const std::vector<int> numbers = ParseList<int>(part);
        points.push_back({numbers.at(0), numbers.at(1)});
    }
    return points;
}
std::any ServerLottery(const Cell& cell) {
    // Fills the record in the cell's own order, unlike `LotteryItems`, which swaps the two middle
    // numbers.
    return Records<ServerLotteryItemData>(CheckedGroups(cell, 4, 4),
                                          [](const Group& g) { return ServerLotteryItemData{g[0], g[1], g[2], g[3]}; });
}
std::any ServerSkinLottery(const Cell& cell) {
    return Records<LuckyRouletteLotteryRewardItem>(CheckedGroups(cell, 4, 4), [](const Group& g) {
        return LuckyRouletteLotteryRewardItem{g[0], g[1], g[2], g[3]};
    });
}
std::any ServerDraws(const Cell& cell) {
    Debug::Log(std::to_string(Split(cell.text).size()));
    return LotteryDraws(cell);
}
// Unlike `ServerItems`, throws if the count is odd, so the cell ends up as logged text.
std::any RateItems(const Cell& cell) {
    return Records<RateItem>(Groups(cell, 2), [](const Group& g) { return RateItem{g[0], g[1]}; });
}

std::any Lottery(const Cell& cell) {
    LotteryOutputData lottery;
    lottery.lotteryItemDatas = Shared(LotteryItems(cell));
    return lottery;
}
std::any Products(const Cell& cell) {
    LotteryDrawProductData products;
    products.lotteryDatas = Shared(LotteryDraws(cell));
    return products;
}
std::any GroupList(const Cell& cell) {
    LotteryGroupDataList groups;
    groups.dataList = Shared(LotteryGroups(cell));
    return groups;
}

// Holds the two converters of a type name. Either can be null, which means that the type doesn't
// exist in that form.
struct Type {
    Convert game;
    Convert server;
};

const std::map<std::string, Type>& Types() {
    // Lambdas without captures become plain function pointers, so the static map can keep them
    // after these locals are gone.
    const Convert float2 = [](const Cell& cell) -> std::any { return ResolveTypeUtil::Float2Parse(cell.text); };
    const Convert float3 = [](const Cell& cell) -> std::any { return ResolveTypeUtil::Float3Parse(cell.text); };
    const Type rule{[](const Cell& cell) -> std::any { return LootRule<OutputData>(cell); },
                    &ServerLootRule<OutputData>};
    const Type islandRule{[](const Cell& cell) -> std::any { return LootRule<OutPutQQData>(cell); },
                          &ServerLootRule<OutPutQQData>};
    // Built on the first call and shared afterwards. A new type name needs an entry here with both
    // forms, or `nullptr` for a form that must be refused.
    static const std::map<std::string, Type> types{
        {"int", {&NumberOrZero<int>, &NumberOrZero<int>}},
        {"long", {&NumberOrZero<std::int64_t>, &NumberOrZero<std::int64_t>}},
        {"double", {&NumberOrZero<double>, &Number<double>}},
        {"float", {&NumberOrZero<float>, &Number<float>}},
        {"string", {&Lines, &Number<std::string>}},
        {"bool", {&FlagOrFalse, &Flag}},
        {"boolean", {&FlagOrFalse, &Flag}},
        {"int[]", {&List<int>, &List<int>}},
        {"double[]", {&List<double>, &List<double>}},
        {"float[]", {&List<float>, &List<float>}},
        {"string[]", {&List<std::string>, &List<std::string>}},
        {"Float2", {float2, float2}},
        {"Float3", {float3, float3}},
        {"Item", {&List<int>, &ServerItems}},
        {"LotteryStageOutputData", {&List<int>, &ServerStages}},
        {"Range", {nullptr, &ServerRange}},
        {"Point", {nullptr, &ServerPoints}},
        {"LotteryOutputData", {&Lottery, &ServerLottery}},
        {"LotteryOutputSkinData",
         {[](const Cell& cell) -> std::any { return LotteryItems(cell); }, &ServerSkinLottery}},
        {"LotteryDrawProductData", {&Products, &ServerDraws}},
        {"LotteryGroupData", {&GroupList, [](const Cell& cell) -> std::any { return LotteryGroups(cell); }}},
        {"OutputData", rule},
        {"ItemRate", rule},
        {"OutPutQQData", islandRule},
        {"ItemRateQQ", islandRule},
        {"IdRate", {&RateItems, &RateItems}},
    };
    return types;
}

/// Converts the cell. If that fails, logs an error and returns the cell's text.
std::any ConvertCell(Convert Type::* form, const std::string& type, const Cell& cell, const std::string& place) {
    const std::string start = "表" + cell.table + "**数值" + cell.text;
    const auto found = Types().find(type);
    // An unknown name and a null converter are treated alike; calling a null pointer would be
    // undefined.
    if (found == Types().end() || !(found->second.*form)) {
        Debug::LogError(start + "该类型不存在" + type);
        return cell.text;
    }
    try {
        // Converters throw `std::invalid_argument` for text that isn't a number and
        // `std::out_of_range` for missing numbers; the handler below catches both.
        return (found->second.*form)(cell);
    } catch (const std::exception& error) {
        Debug::LogError(start + place + "该类型不存在" + type + "**" + error.what());
        return cell.text;
    }
}
}  // namespace

std::any ResolveTypeUtil::GetType(const std::string& type, std::string_view valueObject, const std::string& tableName) {
    std::string text(valueObject);
    if (type != "string") {
        // Brackets go first, so that blanks inside them are trimmed too: "[ 5 ]" becomes " 5 " and
        // then "5". Strings skip all of this and keep their text.
        std::erase_if(text, [](char c) { return c == '[' || c == ']'; });
        text.erase(0, text.find_first_not_of(" \t\r\n"));
        text.erase(text.find_last_not_of(" \t\r\n") + 1);
    }
    return ConvertCell(&Type::game, type, {text, tableName}, "");
}

std::any ResolveTypeUtil::GetServerType(const std::string& type, std::string_view obj, const std::string& data,
                                        int row) {
    // An empty cell gives an `std::any` without a value, whereas `GetType` gives 0 for a number
    // type. Callers must test `has_value` first.
    if (obj.empty()) return {};
    std::string text(obj);
    // Points keep their brackets because `ServerPoints` needs them to find the end of each point.
    // For all other types, strings included, brackets and spaces are removed throughout.
    if (type != "Point") std::erase_if(text, [](char c) { return c == '[' || c == ']' || c == ' '; });
    return ConvertCell(&Type::server, type, {text, data}, "行" + std::to_string(row));
}

// Empty text gives a default vector, but a single number throws `std::out_of_range`. Direct
// callers must handle that themselves, as only `ConvertCell` catches it.
Vec2 ResolveTypeUtil::Float2Parse(std::string_view value) {
    if (value.empty()) return {};
    const std::vector<float> numbers = ParseList<float>(value);
    return {numbers.at(0), numbers.at(1)};
}

Vec3 ResolveTypeUtil::Float3Parse(std::string_view value) {
    if (value.empty()) return {};
    const std::vector<float> numbers = ParseList<float>(value);
    // Needs three numbers; any after the third are ignored.
    return {numbers.at(0), numbers.at(1), numbers.at(2)};
}

// Empty text gives an empty list; a piece that isn't a number throws to the caller.
std::vector<int> ResolveTypeUtil::ListParsestring(std::string_view value) {
    return ParseList<int>(value);
}
