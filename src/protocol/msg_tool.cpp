/*
 * Builds frames from a header and optional data, and cuts a stream of received bytes back into
 * messages. A frame is the header and then, if there is data, a four-byte length and the data
 * itself. Encryption covers that length and the data but leaves the header readable, so Decode can
 * find the end of a frame before it decrypts anything. An unfinished frame waits in buffCache, so
 * the bytes of one connection must be passed in the order of arrival.
 */
#include "protocol/msg_tool.h"

#include <cstdint>
#include <span>
#include <stdexcept>
#include <utility>

#include "engine/base/debug.h"
#include "protocol/bytes_tool.h"
#include "protocol/msg_header.h"

namespace {

constexpr int kPrefix = 4;                                  // size of the length field at the start of a body
constexpr int kAfterLength = MsgHeader::HEADER_LENGTH - 4;  // bytes of the header that follow its length field
// Checked before Decode waits for the rest of a frame, so that a damaged length can't make the
// cache grow without end.
constexpr std::int64_t kLongestBody = 64 << 20;

/// Returns all byte values in a fixed shuffled order. The server uses the same order.
constexpr MsgTool::ByteMap ShuffledBytes() {
    MsgTool::ByteMap map{};
    for (int i = 0; i < 256; ++i) map[i] = static_cast<unsigned char>(i);
    std::uint32_t number = 0x41435F31;
    // The seed, both constants, the wraparound at 32 bits and the downward direction all shape the
    // table. Changing one breaks the agreement with the server.
    for (int i = 255; i > 0; --i) {
        number = number * 1664525 + 1013904223;
        std::swap(map[i], map[(number >> 16) % (i + 1)]);
    }
    return map;
}

// Swaps index and value: if map[5] is 9, inverse[9] is 5. This needs a map that holds each value
// once.
constexpr MsgTool::ByteMap Inverse(const MsgTool::ByteMap& map) {
    MsgTool::ByteMap inverse{};
    for (int i = 0; i < 256; ++i) inverse[map[i]] = static_cast<unsigned char>(i);
    return inverse;
}

/// Replaces each byte by its entry in `map`. Returns the sum of the original bytes.
unsigned char Exchange(std::span<char> bytes, const MsgTool::ByteMap& map) {
    unsigned char sum = 0;
    for (char& byte : bytes) {
        const auto former = static_cast<unsigned char>(byte);
        sum += former;
        byte = static_cast<char>(map[former]);
    }
    return sum;
}

std::string ReadBody(std::string_view body, bool decrypt) {
    std::string prefix(BytesTool::Take(body, 0, kPrefix));
    if (decrypt) Exchange(prefix, MsgTool::DECRYPT_MAP);
    const std::int64_t length = BytesTool::ReadBigEndian(prefix, 0);
    if (length < 0) throw std::length_error("a message of negative length");
    body.remove_prefix(kPrefix);
    // Only the first item is returned.
    if (length < static_cast<std::int64_t>(body.size())) Debug::LogError("包体数据中包含不止一项数据");

    std::string data(body.substr(0, static_cast<std::size_t>(length)));
    if (decrypt) Exchange(data, MsgTool::DECRYPT_MAP);
    return data;
}

}  // namespace

constinit const MsgTool::ByteMap MsgTool::ENCRYPT_MAP = ShuffledBytes();
// Calls ShuffledBytes again because ENCRYPT_MAP is const but not constexpr, so a constant
// initializer can't read it.
constinit const MsgTool::ByteMap MsgTool::DECRYPT_MAP = Inverse(ShuffledBytes());

std::string MsgTool::Encode(MsgHeader header, const std::optional<std::string>& data, bool encrypt) {
    // No data gives a bare header with total length 11. An empty string still gets a length field:
    // 19 bytes, total length 15.
    if (!data) {
        header.SetTotalLength(kAfterLength);
        return std::string(header.GetBytes());
    }
    std::string frame;
    frame.reserve(MsgHeader::HEADER_LENGTH + kPrefix + data->size());
    frame.resize(MsgHeader::HEADER_LENGTH + kPrefix);
    BytesTool::WriteBigEndian(frame, MsgHeader::HEADER_LENGTH, static_cast<int>(data->size()));
    frame += *data;
    if (encrypt) {
        const std::span<char> body = std::span(frame).subspan(MsgHeader::HEADER_LENGTH);
        // The sum includes the length field. If the bytes add up to 300, the sum is 44 and the
        // code 212.
        header.SetEncryptCode(static_cast<unsigned char>(-Exchange(body, ENCRYPT_MAP)));
    }
    header.SetTotalLength(static_cast<int>(data->size()) + kPrefix + kAfterLength);
    return frame.replace(0, MsgHeader::HEADER_LENGTH, header.GetBytes());
}

std::vector<MsgData> MsgTool::Decode(std::string_view bytes, bool decrypt) {
    // Emptied first, so a wrong flag or an exception leaves no old bytes behind.
    std::string kept = std::exchange(buffCache, {});
    if (!kept.empty()) bytes = kept.append(bytes);

    std::vector<MsgData> messages;
    while (bytes.size() >= MsgHeader::HEADER_LENGTH) {
        const MsgHeader header = MsgHeader::Parse(bytes);
        if (!CompareCharArray(header.Flag(), MsgHeader::FLAG)) {
            Debug::LogError("校验码 'A''C'验证失败");
            return messages;
        }
        MsgData message{.cmd = header.Cmd(), .flow = header.Flow()};
        std::size_t end = MsgHeader::HEADER_LENGTH;
        if (const std::int64_t length = std::int64_t{header.TotalLength()} - kAfterLength; length > 0) {
            if (length > kLongestBody) throw std::length_error("a message is too long");
            end += static_cast<std::size_t>(length);
            // Nothing of this frame is consumed yet, so the next call parses its header again.
            if (bytes.size() < end) break;
            message.data = ReadBody(bytes.substr(0, end).substr(MsgHeader::HEADER_LENGTH), decrypt);
        }
        messages.push_back(std::move(message));
        bytes.remove_prefix(end);
    }

    // If `kept` already holds these bytes, only erase the decoded ones. A long message arrives in many reads, and
    // copying it each time would be slow.
    if (kept.empty()) {
        kept = bytes;
    } else {
        kept.erase(0, kept.size() - bytes.size());
    }
    buffCache = std::move(kept);
    return messages;
}
