#pragma once

#include <memory>
#include <string_view>

namespace google::protobuf {
class Message;
}

/// Reads a message from its bytes. Invalid UTF-8 in its texts is replaced by U+FFFD. Returns false if the bytes are
/// damaged in any other way.
bool ParseMessage(std::string_view bytes, google::protobuf::Message& message);

/// Returns an empty message of this type, or null if the type is unknown. A `type` without a package is looked up in
/// `GameProto`.
std::unique_ptr<google::protobuf::Message> NewMessage(std::string_view type);

/// Returns the message in the record's `any_data`, or an empty message if it cannot be read.
template <class Payload, class Record>
Payload PayloadOf(const Record& record) {
    Payload payload;
    return ParseMessage(record.any_data().value(), payload) ? payload : Payload();
}
