#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/msg_data.h"

class MsgHeader;

/// Encodes messages into frames, and decodes received bytes into messages. Encryption replaces each byte of a body by
/// another one, according to a table that the server also has.
class MsgTool {
public:
    using ByteMap = std::array<unsigned char, 256>;
    static const ByteMap ENCRYPT_MAP;
    static const ByteMap DECRYPT_MAP;

    /// Any thread may call this.
    static std::string Encode(MsgHeader header, const std::optional<std::string>& data, bool encrypt);

    /// Returns all messages that are now complete. Keeps an incomplete one for the next call. Throws if a body is
    /// malformed; close the connection then.
    std::vector<MsgData> Decode(std::string_view bytes, bool decrypt);
    /// Forgets the unfinished message of an earlier connection.
    void Reset() { buffCache.clear(); }

    static bool CompareCharArray(std::string_view c1, std::string_view c2) { return c1 == c2; }

private:
    std::string buffCache;
};
