/*
 * Turns protobuf messages into text by reflection, and enum values into short names. The two
 * message printers go through `Print`, which lets one `Writer` append everything to a single
 * string. `Write` picks the fields and hands each to `WriteField`, which passes single values and
 * list elements to `WriteValue`. For a nested message that calls `Write` again, so the chosen form
 * holds at each depth. Only the log form filters secrets. `DisplayName` stands apart and needs
 * just the enum's descriptor.
 */
#include "protocol/print.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>
#include <google/protobuf/text_format.h>

#include <algorithm>
#include <boost/json/serialize.hpp>
#include <cctype>
#include <string_view>
#include <vector>

#include "engine/base/hash.h"

using google::protobuf::EnumDescriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::TextFormat;

namespace {

/// Fields and messages that must not appear in any log
constexpr std::string_view kSecrets[] = {
    "authorizationCode", "id_card",        "idToken", "Id_card_cert_event", "password", "phone_number",
    "receipt",           "ticket_message", "token",   "transfer_code",
};

bool IsSecret(const FieldDescriptor* field) {
    // The second test hides a whole message type: all fields of an `Id_card_cert_event` are
    // dropped, so it is logged as {}. Names must match exactly, including case.
    auto named = [&](std::string_view name) {
        return name == field->name() || name == field->containing_type()->name();
    };
    return std::ranges::any_of(kSecrets, named);
}

enum class Form : int { Json, Log };

class Writer {
public:
    Writer(Form form, std::string& out) : form(form), out(out) {}

    void Write(const Message& message) {
        // Doubles as the separator and as the sign that no field has been written yet, which the
        // end of the method uses to print {} for an empty message.
        char before = '{';
        for (const FieldDescriptor* field : FieldsOf(message)) {
            out += before;
            before = ',';
            // `json_name` is the camel-case form by default, such as errMessage for err_message.
            Quote(form == Form::Json ? field->json_name() : field->name());
            out += ':';
            WriteField(message, field);
        }
        out += before == '{' ? "{}" : "}";
    }

private:
    std::vector<const FieldDescriptor*> FieldsOf(const Message& message) const {
        std::vector<const FieldDescriptor*> fields;
        if (form == Form::Log) {
            // `ListFields` leaves out unset fields and empty lists, so the log form stays short.
            message.GetReflection()->ListFields(message, &fields);
            std::erase_if(fields, IsSecret);
        } else {
            const auto* type = message.GetDescriptor();
            for (int i = 0; i < type->field_count(); ++i) fields.push_back(type->field(i));
        }
        return fields;
    }

    void WriteField(const Message& message, const FieldDescriptor* field) {
        if (!field->is_repeated()) return WriteValue(message, field, -1);
        out += field->is_map() ? '{' : '[';
        for (int i = 0; i < message.GetReflection()->FieldSize(message, field); ++i) {
            if (i > 0) out += ',';
            if (field->is_map()) {
                WriteEntry(message.GetReflection()->GetRepeatedMessage(message, field, i));
            } else {
                WriteValue(message, field, i);
            }
        }
        out += field->is_map() ? '}' : ']';
    }

    void WriteEntry(const Message& entry) {
        const auto* type = entry.GetDescriptor();
        // A JSON key must be a string, so the number 5 becomes "5".
        Quote(Printed(entry, type->map_key(), -1));
        out += ':';
        WriteValue(entry, type->map_value(), -1);
    }

    /// `index` is -1 for fields that are not repeated.
    void WriteValue(const Message& message, const FieldDescriptor* field, int index) {
        const auto* fields = message.GetReflection();
        std::string scratch;
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_MESSAGE:
                // Elements come first because `HasField` must not be called on a repeated field.
                if (index >= 0) return Write(fields->GetRepeatedMessage(message, field, index));
                if (fields->HasField(message, field)) return Write(fields->GetMessage(message, field));
                // Writing null instead of the default message also ends the recursion for a
                // message type that contains itself.
                out += "null";
                return;
            case FieldDescriptor::CPPTYPE_STRING: {
                // The returned reference may point into `scratch`, which therefore has to outlive
                // `text`.
                const std::string& text = index < 0
                                              ? fields->GetStringReference(message, field, &scratch)
                                              : fields->GetRepeatedStringReference(message, field, index, &scratch);
                // Fields of type bytes share this C++ type but need not hold valid text, hence the
                // encoding.
                return Quote(field->type() == FieldDescriptor::TYPE_STRING ? text : ToBase64(text));
            }
            case FieldDescriptor::CPPTYPE_ENUM:
                if (form == Form::Log) return Quote(Printed(message, field, index));
                out += std::to_string(index < 0 ? fields->GetEnumValue(message, field)
                                                : fields->GetRepeatedEnumValue(message, field, index));
                return;
            default:
                // Numbers and booleans need no quotes. Unlike in protobuf's own JSON, 64-bit
                // integers stay plain numbers too.
                out += Printed(message, field, index);
        }
    }

    static std::string Printed(const Message& message, const FieldDescriptor* field, int index) {
        std::string text;
        TextFormat::PrintFieldValueToString(message, field, index, &text);
        return text;
    }

    void Quote(std::string_view text) { out += boost::json::serialize(boost::json::string_view(text)); }

    Form form;
    std::string& out;
};

std::string Print(const Message& message, Form form) {
    std::string out;
    Writer(form, out).Write(message);
    return out;
}

bool StartsWithIgnoringCase(std::string_view text, std::string_view start) {
    // The parameters are unsigned because `std::tolower` is undefined for negative values other
    // than EOF.
    auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    // The size test must come first, or `std::equal` could read past the end of `text`.
    return text.size() >= start.size() && std::equal(start.begin(), start.end(), text.begin(), same);
}

}  // namespace

std::string DisplayName(const EnumDescriptor& type, int value) {
    const auto* known = type.FindValueByNumber(value);
    if (!known) return std::to_string(value);
    std::string_view rest = known->name();
    // Removes the type's name: for Game_common_status, GAME_COMMON_STATUS_LESS_DIAMOND becomes
    // LESS_DIAMOND.
    if (StartsWithIgnoringCase(rest, type.name() + "_")) rest.remove_prefix(type.name().size() + 1);

    // A name can't start with a digit in C++, so a rest of 2X gives _2x.
    std::string name(std::isdigit(static_cast<unsigned char>(rest[0])) ? "_" : "");
    // Starting with an underscore makes the first letter count as the start of a word.
    unsigned char before = '_';
    for (unsigned char letter : rest) {
        // A word starts after an underscore or where a capital follows a small letter, so both
        // LESS_DIAMOND and lessDiamond give LessDiamond.
        bool startsWord = before == '_' || (std::islower(before) && std::isupper(letter));
        if (letter != '_') name += static_cast<char>(startsWord ? std::toupper(letter) : std::tolower(letter));
        before = letter;
    }
    return name;
}

std::string MessageJson(const Message& message) {
    return Print(message, Form::Json);
}

std::string MessageLogText(const Message& message) {
    return Print(message, Form::Log);
}
