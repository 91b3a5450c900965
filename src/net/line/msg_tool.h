#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "net/line/msg_data.h"

class MsgHeader;

/// Packs messages into frames, and cuts the stream of a connection back into them. Every byte of a body is exchanged
/// for another one by a table that both sides know.
class MsgTool {
public:
    using ByteMap = std::array<unsigned char, 256>;
    static const ByteMap ENCRYPT_MAP;
    static const ByteMap DECRYPT_MAP;

    /// Any thread may encode.
    static std::string Encode(MsgHeader header, const std::optional<std::string>& data, bool encrypt);

    /// The messages that these bytes complete; the beginning of a further one is kept for the next call. Fails on
    /// bodies that no sender makes: then the connection is of no more use.
    std::vector<MsgData> Decode(std::string_view bytes, bool decrypt);
    /// Forgets what a former connection left unfinished.
    void Reset() { buffCache.clear(); }

    static bool CompareCharArray(std::string_view c1, std::string_view c2) { return c1 == c2; }

private:
    std::string buffCache;
};
