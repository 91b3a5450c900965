/*
 * Puts wrong values into replies and pushes, chosen at random from a seeded generator. `Pass`
 * parses a message and lets `SpoilOneField` change it: `Places` lists the fields it finds by path,
 * each fitting `Way` gets a weight, and at most one weighted choice is applied. Counts in `tries`
 * make repeated choices rarer, so that other changes get their turn. `WrongTime` draws from the
 * same generator, so an extra draw anywhere shifts the later choices of a seed.
 */
#include "server/line/spoiler.h"

#include <google/protobuf/any.pb.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/text_format.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "protocol/parse.h"
#include "protocol/reply_rules.h"

using google::protobuf::Any;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace Server {

namespace {

// The order must match `kWayNames`, which is indexed by these values.
enum class Way : int { Zero, MinusOne, Largest, Unknown, Flipped, Missing, Empty, Doubled, Huge };
constexpr const char* kWayNames[] = {"0", "-1", "largest", "unknown", "flipped", "missing", "empty", "doubled", "huge"};

constexpr int kUnknownId = 987'654;
constexpr int kHugeText = 50'000;  ///< bytes
constexpr int kRecordsLookedAt = 8;
// Entries kept for `TakeReport`; later changes are only logged.
constexpr std::size_t kLongestReport = 10'000;

/// Each possible change of a message has a weight: the larger, the more likely. If the total weight is below this, the
/// message may stay unchanged.
constexpr float kEnoughWeight = 6;
constexpr float kWeightAfterTry = 0.125f;
/// Large messages get one additional wrong value per this many fields, up to `mostFields` wrong values in all.
constexpr int kFieldsForOneMore = 15;

/// Top-level fields in which a wrong value can end the connection. They are chosen less often.
constexpr std::string_view kLineFields[] = {"status",     "status_list", "type",        "data_save_index",
                                            "save_index", "flow",        "delete_time", "birthdate"};
constexpr float kWeightOfLineField = 0.1f;

constexpr int kConnectionsForWrongTime = 10;
constexpr const char* kWrongTimes[] = {"0", "-1", "9223372036854775807", "2147483647000", "soon", ""};

/// A field of a message, or one entry of a list if `index` is not `kWhole`.
struct Place {
    static constexpr int kWhole = -1;

    // Points into the message or into content unpacked by `Places`, so a `Place` must not outlive
    // either, nor a change that removes its owner.
    Message* owner;
    const FieldDescriptor* field;
    int index = kWhole;

    bool IsList() const { return field->is_repeated() && index == kWhole; }
    int Size() const { return owner->GetReflection()->FieldSize(*owner, field); }
    // Asking for an absent single record would create it, so `Look` checks `HasField` first.
    Message& Record() const {
        const auto& access = *owner->GetReflection();
        return index == kWhole ? *access.MutableMessage(owner, field)
                               : *access.MutableRepeatedMessage(owner, field, index);
    }
};

std::vector<Way> WaysFor(const Place& place) {
    using enum Way;
    // A map is not doubled, as the copies would have the same keys.
    if (place.IsList()) return place.field->is_map() ? std::vector{Empty} : std::vector{Empty, Doubled};
    if (place.field->message_type()) return {Missing};
    if (place.field->cpp_type() == FieldDescriptor::CPPTYPE_STRING) return {Empty, Huge};
    if (place.field->cpp_type() == FieldDescriptor::CPPTYPE_BOOL) return {Flipped};
    return {Zero, MinusOne, Largest, Unknown};
}

/// Returns the indices of the list's entries. A map's entries are sorted by key, so that each run sees the same order.
std::vector<int> EntriesInOrder(const Place& list) {
    std::vector<std::pair<std::string, int>> entries;
    for (int index = 0; index < list.Size(); ++index) {
        // Keys are compared as text, so 10 comes before 2; only a repeatable order matters. Plain
        // lists keep their own order.
        std::string& key = entries.emplace_back("", index).first;
        if (!list.field->is_map()) continue;
        const Message& entry = Place{list.owner, list.field, index}.Record();
        google::protobuf::TextFormat::PrintFieldValueToString(entry, entry.GetDescriptor()->map_key(), -1, &key);
    }
    if (list.field->is_map()) std::ranges::sort(entries);
    std::vector<int> order;
    for (const auto& [key, index] : entries) order.push_back(index);
    return order;
}

/// Finds the fields of a message, including those inside an `Any`. Only a few random entries of each list are searched.
class Places {
public:
    Places(Message& message, std::mt19937& dice) : dice(dice) { Look(message, message.GetDescriptor()->name()); }

    /// Writes the unpacked messages back into their `Any` fields.
    void Pack() {
        // Works from the back, because an `Any` inside another is unpacked after it: the inner one
        // must be packed before the outer one.
        for (; !unpacked.empty(); unpacked.pop_back()) unpacked.back().first->PackFrom(*unpacked.back().second);
    }

    // Sampled entries of a list share the path with "[]", and the first one keeps it. The fields
    // below the others are still searched, which can add paths that the first entry lacks.
    std::map<std::string, Place> byPath;

private:
    void Look(Message& message, const std::string& path) {
        if (message.GetDescriptor() == Any::descriptor()) return LookInto(static_cast<Any&>(message), path);
        for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
            const Place place{&message, message.GetDescriptor()->field(i)};
            const std::string name = path + "." + place.field->name();
            if (place.IsList()) {
                AddList(place, name);
            } else if (!place.field->message_type() || message.GetReflection()->HasField(message, place.field)) {
                Add(place, name);
            }
        }
    }
    void LookInto(Any& any, const std::string& path) {
        // Keeps what follows the last slash: "prefix/Item" gives "Item". Without a slash, `rfind`
        // + 1 is 0 and the whole text is kept.
        const std::string type = any.type_url().substr(any.type_url().rfind('/') + 1);
        std::unique_ptr<Message> content = NewMessage(type);
        if (!content || !any.UnpackTo(content.get())) return;
        // The unique pointer keeps the content at the same address while `unpacked` grows. The "("
        // in the path tells `SpoilOneField` that a change needs `Pack`.
        Look(*unpacked.emplace_back(&any, std::move(content)).second, path + "(" + type + ")");
    }
    void Add(const Place& place, const std::string& path) {
        byPath.emplace(path, place);
        if (place.field->message_type()) Look(place.Record(), path);
    }
    void AddList(const Place& list, const std::string& path) {
        const std::vector<int> entries = EntriesInOrder(list);
        if (!entries.empty()) byPath.emplace(path, list);
        // An empty list gives a count of 0, so the modulo below never divides by 0. The same entry
        // can be drawn twice.
        for (int count = std::min(list.Size(), kRecordsLookedAt); count > 0; --count) {
            Add({list.owner, list.field, entries[dice() % entries.size()]}, path + "[]");
        }
    }

    std::mt19937& dice;
    std::vector<std::pair<Any*, std::unique_ptr<Message>>> unpacked;
};

/// Returns a wrong value for a number field. Unsigned fields get signed values, because the client reads most of them
/// as signed.
template <class Signed>
Signed NumberFor(Way way) {
    if (way == Way::Zero) return 0;
    if (way == Way::MinusOne) return -1;
    return way == Way::Largest ? std::numeric_limits<Signed>::max() : kUnknownId;
}

std::string HugeText() {
    std::string text;
    while (text.size() < kHugeText) text += "很长 and long ";
    return text;
}

template <class T>
void Set(const Place& place, T value, auto setOne, auto setEntry) {
    const auto& access = *place.owner->GetReflection();
    if (place.index == Place::kWhole) return (access.*setOne)(place.owner, place.field, value);
    (access.*setEntry)(place.owner, place.field, place.index, value);
}

void SpoilValue(const Place& place, Way way) {
    using Access = google::protobuf::Reflection;
    switch (place.field->cpp_type()) {
        case FieldDescriptor::CPPTYPE_INT32:
            return Set(place, NumberFor<std::int32_t>(way), &Access::SetInt32, &Access::SetRepeatedInt32);
        case FieldDescriptor::CPPTYPE_UINT32:
            // -1 is stored here as 4294967295, and the largest value as 2147483647, not the
            // unsigned maximum.
            return Set(place, NumberFor<std::int32_t>(way), &Access::SetUInt32, &Access::SetRepeatedUInt32);
        case FieldDescriptor::CPPTYPE_INT64:
            return Set(place, NumberFor<std::int64_t>(way), &Access::SetInt64, &Access::SetRepeatedInt64);
        case FieldDescriptor::CPPTYPE_UINT64:
            return Set(place, NumberFor<std::int64_t>(way), &Access::SetUInt64, &Access::SetRepeatedUInt64);
        case FieldDescriptor::CPPTYPE_FLOAT:
            return Set(place, NumberFor<float>(way), &Access::SetFloat, &Access::SetRepeatedFloat);
        case FieldDescriptor::CPPTYPE_DOUBLE:
            return Set(place, NumberFor<double>(way), &Access::SetDouble, &Access::SetRepeatedDouble);
        case FieldDescriptor::CPPTYPE_ENUM:
            return Set(place, NumberFor<int>(way), &Access::SetEnumValue, &Access::SetRepeatedEnumValue);
        case FieldDescriptor::CPPTYPE_STRING:
            return Set(place, way == Way::Huge ? HugeText() : "", &Access::SetString, &Access::SetRepeatedString);
        case FieldDescriptor::CPPTYPE_BOOL: {
            const Access& access = *place.owner->GetReflection();
            const bool was = place.index == Place::kWhole
                                 ? access.GetBool(*place.owner, place.field)
                                 : access.GetRepeatedBool(*place.owner, place.field, place.index);
            return Set(place, !was, &Access::SetBool, &Access::SetRepeatedBool);
        }
        // Records are only removed or cleared, which `Spoil` does before it gets here.
        case FieldDescriptor::CPPTYPE_MESSAGE:
            return;
    }
}

/// Appends copies of all entries to the list.
void DoubleList(const Place& list) {
    const std::unique_ptr<Message> copy(list.owner->New()), onlyList(list.owner->New());
    copy->CopyFrom(*list.owner);
    copy->GetReflection()->SwapFields(copy.get(), onlyList.get(), {list.field});
    list.owner->MergeFrom(*onlyList);
}

// Moves the entry to the end by swaps, so the others keep their order: removing index 1 from [a,
// b, c] goes through [a, c, b] to [a, c].
void RemoveEntry(const Place& entry) {
    const auto& access = *entry.owner->GetReflection();
    for (int at = entry.index; at + 1 < entry.Size(); ++at) access.SwapElements(entry.owner, entry.field, at, at + 1);
    access.RemoveLast(entry.owner, entry.field);
}

void Spoil(const Place& place, Way way) {
    if (way == Way::Doubled) return DoubleList(place);
    if (way == Way::Missing && place.index != Place::kWhole) return RemoveEntry(place);
    if (way == Way::Missing || place.IsList())
        return place.owner->GetReflection()->ClearField(place.owner, place.field);
    SpoilValue(place, way);
}

/// False if `way` would set the field to 0 or empty, but it already is. Always true for lists and their entries.
bool Changes(const Place& place, Way way) {
    // Repeated fields must be sorted out first, as `HasField` accepts only single fields.
    if (place.field->is_repeated() || (way != Way::Zero && way != Way::Empty)) return true;
    return place.owner->GetReflection()->HasField(*place.owner, place.field);
}

struct Choice {
    std::string path, triedAs;
    Place place;
    Way way;
    float weight;
};

}  // namespace

void Spoiler::Begin(unsigned seed, int fields) {
    isOn = seed != 0;
    mostFields = fields;
    dice.seed(seed);
}

std::string Spoiler::Pass(int cmd, const std::string& body) {
    const ReplyRow* row = isOn ? FindReplyRow(cmd) : nullptr;
    const std::unique_ptr<Message> message = row ? NewMessage(row->message) : nullptr;
    if (!message || !ParseMessage(body, *message)) return body;
    std::string done = SpoilOneField(*message);
    if (done.empty()) return body;
    // Counts the paths after the first change. With `mostFields` at 3 and 45 paths, min(2, 45 /
    // 15) gives 2 more changes; with 20 paths, 1 more.
    const int size = mostFields > 1 ? static_cast<int>(Places(*message, dice).byPath.size()) : 0;
    // Each round searches the message anew, because the last change may have deleted records that
    // the old places pointed to.
    for (int more = std::min(mostFields - 1, size / kFieldsForOneMore); more > 0; --more)
        done += SpoilOneField(*message);
    Note(Format("{0}{1}", cmd, done));
    return message->SerializeAsString();
}

std::string Spoiler::SpoilOneField(Message& message) {
    // Must live as long as `choices`, whose places can point into the contents it unpacked.
    Places places(message, dice);
    std::vector<Choice> choices;
    float total = 0;
    for (const auto& [path, place] : places.byPath) {
        // The owner test limits this to the top level; a nested "status" counts as an ordinary
        // field.
        const bool endsLine = place.owner == &message && std::ranges::count(kLineFields, place.field->name()) > 0;
        if (endsLine && sparesLine) continue;
        for (const Way way : WaysFor(place)) {
            if (!Changes(place, way)) continue;
            // Line fields are counted by name alone, so trying "status" with -1 in one reply makes
            // it rarer in other messages too. Other fields count by full path, which begins with
            // the message's name.
            const std::string triedAs = (endsLine ? place.field->name() : path) + kWayNames[static_cast<int>(way)];
            const float weight = (endsLine ? kWeightOfLineField : 1) * std::pow(kWeightAfterTry, tries[triedAs]);
            choices.push_back({path, triedAs, place, way, weight});
            total += weight;
        }
    }
    // Scales a 32-bit draw to a fraction of the total, or of 6 if the total is smaller. If only
    // "status" is open to three ways at 0.1 each, the total is 0.3, so the message changes in
    // about 5% of draws.
    float left = std::max(total, kEnoughWeight) * std::ldexp(static_cast<float>(dice()), -32);
    for (const Choice& choice : choices) {
        // Weights are taken off until the rest falls below 0, so a choice wins in proportion to
        // its weight. Weights 1, 1 and 4 with `left` at 1.5 leave 0.5, then -0.5: the second wins.
        left -= choice.weight;
        if (left >= 0) continue;
        ++tries[choice.triedAs];
        const bool isInAny = choice.path.find('(') != std::string::npos;
        Spoil(choice.place, choice.way);
        // Pack only after a change inside an `Any`. Other changes may have deleted the `Any` fields that `Pack` writes
        // to.
        if (isInAny) places.Pack();
        return Format(" {0}={1}", choice.path, kWayNames[static_cast<int>(choice.way)]);
    }
    return "";
}

std::optional<std::string> Spoiler::WrongTime() {
    // Tests the switches before rolling, so no random number is used up when no time may be
    // spoiled.
    if (!isOn || sparesLine || dice() % kConnectionsForWrongTime != 0) return {};
    const std::string time = kWrongTimes[dice() % std::size(kWrongTimes)];
    Note(Format("0 time={0}", time));
    return time;
}

/// Remembers a change for the report, and logs it in case the client crashes.
void Spoiler::Note(const std::string& line) {
    LogInfo("spoiled " + line);
    if (report.size() < kLongestReport) report.push_back(line);
}

std::string Spoiler::TakeReport() {
    std::string lines;
    // Taking the report empties it, so each call returns only the changes since the last one.
    for (const std::string& line : std::exchange(report, {})) lines += line + "\n";
    return lines;
}

}  // namespace Server
