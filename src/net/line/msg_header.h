#pragma once

#include <array>
#include <string_view>

/// The 15 bytes before every message. They are kept as they travel, numbers in network order.
class MsgHeader {
public:
    static constexpr int HEADER_LENGTH = 15;
    static constexpr std::string_view FLAG = "AC";

    MsgHeader(int cmd, int flow);
    static MsgHeader Parse(std::string_view bytes);
    std::string_view GetBytes() const { return {image.data(), image.size()}; }

    /// Bytes of the frame after this number.
    int TotalLength() const;
    void SetTotalLength(int length);
    std::string_view Flag() const;
    int Cmd() const;
    /// With it, all bytes of the body add up to 0.
    unsigned char EncryptCode() const;
    void SetEncryptCode(unsigned char code);
    int Flow() const;

private:
    MsgHeader() = default;
    std::array<char, HEADER_LENGTH> image{};
};
