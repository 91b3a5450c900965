#pragma once

#include <string>

namespace google::protobuf {
class EnumDescriptor;
class Message;
template <class Enum>
const EnumDescriptor* GetEnumDescriptor();
}  // namespace google::protobuf

/// Returns the short name of an enum value, such as "LessDiamond" for GAME_COMMON_STATUS_LESS_DIAMOND. A value without
/// a name is returned as a number.
std::string DisplayName(const google::protobuf::EnumDescriptor& type, int value);
template <class Enum>
std::string DisplayName(Enum value) {
    return DisplayName(*google::protobuf::GetEnumDescriptor<Enum>(), value);
}

/// Returns the message as JSON, with every field, set or not. Enum values are numbers.
std::string MessageJson(const google::protobuf::Message& message);

/// Returns the message for the log: only the fields that are set, never a secret, and enum values by name.
std::string MessageLogText(const google::protobuf::Message& message);
