/*
 * Converts described values to JSON and back, guided by a ValueType that tells what a pointer
 * leads to. For reading, ParseJson builds a tree, and JsonFields::Read walks it together with the
 * type, going through ReadRecord and ReadList for nested values. For writing, JsonWriter walks the
 * value in the same way and appends to one string; its short form leaves out record members that
 * IsNothing accepts. Faults are thrown as BadJson, and while reading, the enclosing records and
 * lists add the path to the message.
 */
#include "engine/base/json.h"

#include <algorithm>
#include <boost/json.hpp>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/base/math.h"
#include "engine/base/short_json.h"

namespace json = boost::json;

namespace {

/// Returns the JSON names of the members of a vector, colour, rectangle or padding; empty for other kinds of value.
std::span<const std::string_view> FloatNames(ValueKind kind) {
    // The names stand in the order of the floats in memory, because ReadFloats and
    // JsonWriter::Floats use one index for both. The arrays are static, because the returned spans
    // point into them.
    static constexpr std::string_view kPoint[] = {"x", "y", "z", "w"};
    static constexpr std::string_view kColor[] = {"r", "g", "b", "a"};
    static constexpr std::string_view kRect[] = {"x", "y", "width", "height"};
    static constexpr std::string_view kPadding[] = {"left", "right", "top", "bottom"};
    switch (kind) {
        case ValueKind::Vec2:
            return std::span(kPoint).first(2);
        case ValueKind::Vec3:
            return std::span(kPoint).first(3);
        case ValueKind::Vec4:
            return kPoint;
        case ValueKind::Color:
            return kColor;
        case ValueKind::Rect:
            return kRect;
        case ValueKind::Padding:
            return kPadding;
        default:
            return {};
    }
}

double ReadNumber(const json::value& value) {
    if (!value.is_number()) throw BadJson("a number is expected");
    return value.to_number<double>();
}

// Boost.JSON parses a number as int64, as uint64 if it is above that range, or as double if it has
// a fraction or exponent. Fractions are cut off: 3.7 becomes 3, -3.7 becomes -3, and 1e3 becomes
// 1000. A number outside the range of Whole is refused instead of wrapping around.
template <class Whole>
Whole ReadWhole(const json::value& value) {
    if (const auto* exact = value.if_int64()) {
        if (std::in_range<Whole>(*exact)) return static_cast<Whole>(*exact);
    } else if (value.is_double()) {
        const double number = std::trunc(value.get_double());
        // The check must come before the cast, because casting a double that is out of range is
        // undefined. For 64 bits the limit is rounded up to 2^63, which doesn't fit itself, so
        // "<=" would be wrong.
        if (std::abs(number) < static_cast<double>(std::numeric_limits<Whole>::max())) {
            return static_cast<Whole>(number);
        }
    } else if (!value.is_uint64()) {
        throw BadJson("a whole number is expected");
    }
    throw BadJson("the number is too large");
}

// Floats that the JSON doesn't mention stay unchanged: [1, 2] sets x and y of a Vec3 and keeps z,
// and {"z": 5} sets only z. A list that is too long is refused before anything is written, since
// it would run past the last float.
void ReadFloats(float* floats, std::span<const std::string_view> names, const json::value& value) {
    if (const auto* list = value.if_array()) {
        if (list->size() > names.size()) throw BadJson("at most " + std::to_string(names.size()) + " numbers fit");
        for (std::size_t i = 0; i < list->size(); ++i) floats[i] = static_cast<float>(ReadNumber((*list)[i]));
    } else if (const auto* members = value.if_object()) {
        for (std::size_t i = 0; i < names.size(); ++i) {
            if (const auto* member = members->if_contains(names[i]))
                floats[i] = static_cast<float>(ReadNumber(*member));
        }
    } else {
        throw BadJson("a list of numbers is expected");
    }
}

// A text must match a name exactly, so a type without names refuses every text. A number is set
// without comparing it with the listed values.
void ReadEnum(void* field, const ValueType& type, const json::value& value) {
    if (const auto* text = value.if_string()) {
        for (const EnumName& entry : type.names ? type.names() : std::span<const EnumName>()) {
            if (entry.name == std::string_view(*text)) return type.setEnum(field, entry.value);
        }
        throw BadJson("unknown name \"" + std::string(*text) + "\"");
    }
    type.setEnum(field, ReadWhole<std::int64_t>(value));
}

// Puts the member before the message. As this happens again at each outer level, a fault deep
// inside reads like "items: [2]: x: a number is expected".
[[noreturn]] void RethrowInside(const std::string& member, const BadJson& error) {
    throw BadJson(member + ": " + error.what());
}

/// Returns true if the value is 0, empty or absent. Always returns false for records, vectors and colours.
bool IsNothing(const void* value, const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Bool:
            return !*static_cast<const bool*>(value);
        case ValueKind::Int32:
            return *static_cast<const int*>(value) == 0;
        case ValueKind::Int64:
            return *static_cast<const std::int64_t*>(value) == 0;
        case ValueKind::Float:
            return *static_cast<const float*>(value) == 0;
        case ValueKind::Double:
            return *static_cast<const double*>(value) == 0;
        case ValueKind::Text:
            return static_cast<const std::string*>(value)->empty();
        case ValueKind::Enum:
            return type.getEnum(value) == 0;
        case ValueKind::Optional:
        case ValueKind::List:
            return type.count(value) == 0;
        default:
            return false;
    }
}

class JsonWriter {
public:
    explicit JsonWriter(bool isShort) : isShort(isShort) {}
    std::string Take() { return std::move(out); }

    void Write(const void* value, const ValueType& type) {
        switch (type.kind) {
            case ValueKind::Bool:
                out += *static_cast<const bool*>(value) ? "true" : "false";
                return;
            case ValueKind::Int32:
                return Number(*static_cast<const int*>(value));
            case ValueKind::Int64:
                return Number(*static_cast<const std::int64_t*>(value));
            case ValueKind::Float:
                return Number(*static_cast<const float*>(value));
            case ValueKind::Double:
                return Number(*static_cast<const double*>(value));
            case ValueKind::Text:
                return Text(*static_cast<const std::string*>(value));
            case ValueKind::Enum:
                // Enums are written as numbers, although ReadEnum also takes names. So changing
                // the value of an enumerator changes the meaning of JSON that is already stored.
                return Number(type.getEnum(value));
            case ValueKind::Record:
                return Record(value, type.record());
            case ValueKind::List:
                return List(value, type);
            case ValueKind::Optional:
                if (type.count(value) == 0) {
                    out += "null";
                } else {
                    Write(type.at(const_cast<void*>(value), 0), *type.element());
                }
                return;
            // Floats refuses a kind without names before it reads through the pointer, so the cast
            // is used only for kinds made of floats.
            default:
                return Floats(static_cast<const float*>(value), type);
        }
    }

private:
    template <class N>
    void Number(N number) {
        if constexpr (std::is_floating_point_v<N>) {
            if (!std::isfinite(number)) throw BadJson("JSON has no form for this number");
        }
        char digits[40];
        out.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
    }
    void Text(std::string_view text) {
        out += '"';
        for (const char c : text) Character(c);
        out += '"';
    }
    void Character(char c) {
        static constexpr std::string_view kPlain = "\"\\\b\f\n\r\t", kLetters = "\"\\bfnrt";
        // Both texts have the same order: a line break has index 4 in kPlain, and kLetters[4] is
        // "n".
        if (const auto found = kPlain.find(c); found != kPlain.npos) {
            out += '\\';
            out += kLetters[found];
        } else if (static_cast<unsigned char>(c) < 0x20) {
            static constexpr char kHex[] = "0123456789abcdef";
            out += "\\u00";
            out += kHex[c >> 4];
            out += kHex[c & 15];
        } else {
            out += c;
        }
    }
    void Floats(const float* floats, const ValueType& type) {
        const auto names = FloatNames(type.kind);
        if (names.empty()) throw BadJson(std::string("JSON has no form for ") + type.type->name());
        char separator = '{';
        for (std::size_t i = 0; i < names.size(); ++i) {
            Name(names[i], separator);
            Number(floats[i]);
        }
        out += '}';
    }
    // Writes the separator and leaves a comma in its place, so the caller's '{' appears once,
    // before the first member.
    void Name(std::string_view name, char& separator) {
        out += std::exchange(separator, ',');
        out += '"';
        out += name;  // an identifier, so nothing needs escaping
        out += "\":";
    }
    void Record(const void* record, const ClassInfo& info) {
        char separator = '{';
        for (const Field& field : info.fields) {
            // Leaving out empty values happens only here, for members. List elements are written
            // even if empty, as the later ones would otherwise move up. An optional that holds 0
            // is written too, because its count is 1.
            if (!field.isPublic || (isShort && IsNothing(field.In(record), *field.type))) continue;
            Name(field.name, separator);
            Write(field.In(record), *field.type);
        }
        // The separator is still '{' if no member was written, so the record becomes {}.
        if (separator == '{') out += '{';
        out += '}';
    }
    void List(const void* list, const ValueType& type) {
        out += '[';
        const std::size_t count = type.count(list);
        for (std::size_t i = 0; i < count; ++i) {
            if (i > 0) out += ',';
            Write(type.at(const_cast<void*>(list), i), *type.element());
        }
        out += ']';
    }

    bool isShort;
    std::string out;
};

}  // namespace

json::value ParseJson(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    // The depth limit also bounds the recursion of JsonFields::Read, which follows the nesting of
    // the document.
    const json::parse_options options{
        .max_depth = 200, .allow_comments = true, .allow_trailing_commas = true, .allow_invalid_utf8 = true};
    json::stream_parser parser({}, options);
    json::error_code error;
    // Parsing stops after one complete value, so any text left over is an error. Calling finish
    // then reports a document that ends too early.
    std::size_t read = parser.write_some(text, error);
    if (!error && read < text.size()) error = json::error::extra_data;
    if (!error) parser.finish(error);
    if (!error) return parser.release();

    read = std::min(read, text.size());
    const auto line = 1 + std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(read), '\n');
    // Columns count bytes from 1. For a fault at offset 3 of "{\n x", the line break has offset 1,
    // so the column is 3 - 2 + 1 = 2. On the first line, rfind returns npos, and npos + 1 wraps to
    // 0.
    const auto column = read - (text.substr(0, read).rfind('\n') + 1) + 1;
    throw BadJson("line " + std::to_string(line) + ", column " + std::to_string(column) + ": " + error.message());
}

bool JsonFields::ReadSpecial(void*, const ValueType&, const json::value&) {
    return false;
}

// Changes the value in place. ReadSpecial comes first even for null, and also sees values inside
// records and lists, because those come back through Read. If a fault is thrown, the parts read
// before it keep their new content.
void JsonFields::Read(void* value, const ValueType& type, const json::value& from) {
    if (ReadSpecial(value, type, from)) return;
    if (from.is_null()) {
        // Kinds that have no resize and are not texts, such as numbers, keep their value on null.
        if (type.resize) type.resize(value, 0);
        if (type.kind == ValueKind::Text) static_cast<std::string*>(value)->clear();
        return;
    }
    switch (type.kind) {
        case ValueKind::Bool:
            if (!from.is_bool()) throw BadJson("true or false is expected");
            *static_cast<bool*>(value) = from.get_bool();
            return;
        case ValueKind::Int32:
            *static_cast<int*>(value) = ReadWhole<int>(from);
            return;
        case ValueKind::Int64:
            *static_cast<std::int64_t*>(value) = ReadWhole<std::int64_t>(from);
            return;
        case ValueKind::Float:
            *static_cast<float*>(value) = static_cast<float>(ReadNumber(from));
            return;
        case ValueKind::Double:
            *static_cast<double*>(value) = ReadNumber(from);
            return;
        case ValueKind::Text:
            if (!from.is_string()) throw BadJson("a text is expected");
            *static_cast<std::string*>(value) = from.get_string();
            return;
        case ValueKind::Enum:
            return ReadEnum(value, type, from);
        case ValueKind::Record:
            return ReadRecord(value, type.record(), from);
        case ValueKind::List:
            return ReadList(value, type, from);
        case ValueKind::Optional:
            // An optional that already holds a value is not created anew, so an object with only
            // some members changes just those.
            if (type.count(value) == 0) type.resize(value, 1);
            return Read(type.at(value, 0), *type.element(), from);
        default:
            if (const auto names = FloatNames(type.kind); !names.empty()) {
                return ReadFloats(static_cast<float*>(value), names, from);
            }
            throw BadJson("JSON has no form for this field");
    }
}

// Walks the fields instead of the JSON members. This ignores unknown keys and those of non-public
// fields, and reads in the described order, whatever the order in the JSON.
void JsonFields::ReadRecord(void* record, const ClassInfo& info, const json::value& from) {
    const auto* members = from.if_object();
    if (!members) throw BadJson("an object is expected");
    for (const Field& field : info.fields) {
        const auto* member = field.isPublic ? members->if_contains(field.name) : nullptr;
        if (!member) continue;
        try {
            Read(field.In(record), *field.type, *member);
        } catch (const BadJson& error) {
            RethrowInside(std::string(field.name), error);
        }
    }
}

void JsonFields::ReadList(void* list, const ValueType& type, const json::value& from) {
    const auto* elements = from.if_array();
    if (!elements) throw BadJson("a list is expected");
    type.resize(list, 0);  // clear first, so that all elements start with default values
    type.resize(list, elements->size());
    // The list may hold fewer elements than it was asked to; without this check, the loop would
    // call `at` with indexes past its end.
    if (type.count(list) < elements->size()) throw BadJson("at most " + std::to_string(type.count(list)) + " fit");
    for (std::size_t i = 0; i < elements->size(); ++i) {
        try {
            Read(type.at(list, i), *type.element(), (*elements)[i]);
        } catch (const BadJson& error) {
            RethrowInside("[" + std::to_string(i) + "]", error);
        }
    }
}

void ReadJson(void* value, const ValueType& type, std::string_view text) {
    JsonFields().Read(value, type, ParseJson(text));
}

std::string WriteJson(const void* value, const ValueType& type) {
    JsonWriter writer(false);
    writer.Write(value, type);
    return writer.Take();
}

// Leaves out record members that are 0, false or empty. The value passed in is written even then,
// so a lone 0 gives "0".
std::string WriteShortJson(const void* value, const ValueType& type) {
    JsonWriter writer(true);
    writer.Write(value, type);
    return writer.Take();
}
