#pragma once

#include <string>

namespace google::protobuf {
class EnumDescriptor;
class Message;
template <class Enum>
const EnumDescriptor* GetEnumDescriptor();
}  // namespace google::protobuf

/// "LessDiamond" for GAME_COMMON_STATUS_LESS_DIAMOND; a number without a name reads as its digits.
std::string DisplayName(const google::protobuf::EnumDescriptor& type, int value);
template <class Enum>
std::string DisplayName(Enum value) {
    return DisplayName(*google::protobuf::GetEnumDescriptor<Enum>(), value);
}

/// Every field, set or not; enum values as numbers.
std::string MessageJson(const google::protobuf::Message& message);

/// For the log: only what is set, enum values by name, and never a secret.
std::string MessageLogText(const google::protobuf::Message& message);
