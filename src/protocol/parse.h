#pragma once

#include <memory>
#include <string_view>

namespace google::protobuf {
class Message;
}

/// Fills a message from its bytes. Texts that are not valid UTF-8 are mended with U+FFFD; any other damage makes it
/// fail.
bool ParseMessage(std::string_view bytes, google::protobuf::Message& message);

/// An empty message of that type, which is one of `GameProto` unless it names its package. Null if there is none.
std::unique_ptr<google::protobuf::Message> NewMessage(std::string_view type);
