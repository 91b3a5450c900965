#pragma once

#include <array>
#include <string_view>

/// The 15 bytes before every message. Numbers are stored in network byte order.
class MsgHeader {
public:
    static constexpr int HEADER_LENGTH = 15;
    static constexpr std::string_view FLAG = "AC";

    MsgHeader(int cmd, int flow);
    static MsgHeader Parse(std::string_view bytes);
    std::string_view GetBytes() const { return {image.data(), image.size()}; }

    /// Returns the frame's length in bytes, not counting the length field itself.
    int TotalLength() const;
    void SetTotalLength(int length);
    std::string_view Flag() const;
    int Cmd() const;
    /// A checksum: the sum of this byte and all bytes of the unencrypted body is 0 (modulo 256).
    unsigned char EncryptCode() const;
    void SetEncryptCode(unsigned char code);
    int Flow() const;

private:
    MsgHeader() = default;
    std::array<char, HEADER_LENGTH> image{};
};
