/*
 * Parses protobuf messages even if their texts hold invalid UTF-8, and creates messages by type
 * name. ParseMessage first tries the bytes as they are. Only after a failure does MendTexts walk
 * through a copy, guided by the message's descriptor, before a second try.
 */
#include "protocol/parse.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>
#include <google/protobuf/stubs/logging.h>
#include <google/protobuf/unknown_field_set.h>

#include <string>

#include "engine/base/text.h"

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::UnknownField;
using google::protobuf::UnknownFieldSet;

namespace {

// Bounds the recursion of MendTexts; anything deeper stays unchanged.
constexpr int kDeepestMessage = 100;

void MendText(std::string& text) {
    std::string mended;
    for (std::size_t at = 0; at < text.size();) AppendCodePoint(mended, NextCodePoint(text, at));
    text = std::move(mended);
}

/// Replaces invalid UTF-8 in the text fields of a serialized message and of the messages inside it. Does nothing if
/// `bytes` can't be parsed.
void MendTexts(std::string& bytes, const Descriptor& type, int depth) {
    // Parsing into unknown fields doesn't check UTF-8, so it can succeed where the typed parse
    // failed.
    UnknownFieldSet parts;
    if (depth == 0 || !parts.ParseFromString(bytes)) return;
    for (int i = 0; i < parts.field_count(); ++i) {
        UnknownField& part = *parts.mutable_field(i);
        const FieldDescriptor* field = type.FindFieldByNumber(part.number());
        if (!field || part.type() != UnknownField::TYPE_LENGTH_DELIMITED) continue;
        if (field->type() == FieldDescriptor::TYPE_STRING) MendText(*part.mutable_length_delimited());
        if (field->message_type()) MendTexts(*part.mutable_length_delimited(), *field->message_type(), depth - 1);
    }
    // Writes all lengths anew, since one bad byte can grow into the three bytes of U+FFFD.
    parts.SerializeToString(&bytes);
}

}  // namespace

bool ParseMessage(std::string_view bytes, google::protobuf::Message& message) {
    google::protobuf::LogSilencer failureIsAnAnswer;
    if (message.ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) return true;
    std::string mended(bytes);
    MendTexts(mended, *message.GetDescriptor(), kDeepestMessage);
    // Unchanged bytes would only fail again.
    return mended != bytes && message.ParseFromString(mended);
}

std::unique_ptr<google::protobuf::Message> NewMessage(std::string_view type) {
    using namespace google::protobuf;
    std::string name(type);
    if (name.find('.') == std::string::npos) name.insert(0, "GameProto.");
    const Descriptor* descriptor = DescriptorPool::generated_pool()->FindMessageTypeByName(name);
    if (!descriptor) return nullptr;
    // The factory keeps the prototype; the caller owns the new message.
    return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(descriptor)->New());
}
