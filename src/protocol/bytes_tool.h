#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// Reads and writes values one after another: each call moves `index` past the value. Throws std::out_of_range if too
/// few bytes are left. Numbers are little-endian.
class BytesTool {
public:
    static unsigned char ReadByte(std::string_view bytes, std::size_t& index);
    static char ReadChar(std::string_view bytes, std::size_t& index);
    static std::string ReadChars(std::string_view bytes, std::size_t& index);  ///< always two characters
    static std::int32_t ReadInt32(std::string_view bytes, std::size_t& index);
    static float ReadFloat(std::string_view bytes, std::size_t& index);
    static bool ReadBoolean(std::string_view bytes, std::size_t& index);
    /// Reads an int32 length, and then a text of this length.
    static std::string ReadString(std::string_view bytes, std::size_t& index);

    static void Write(std::span<char> bytes, std::size_t& index, char value);
    static void Write(std::span<char> bytes, std::size_t& index, std::string_view characters);
    static void Write(std::span<char> bytes, std::size_t& index, std::int32_t value);
    static void Write(std::span<char> bytes, std::size_t& index, float value);
    static void WriteBoolean(std::span<char> bytes, std::size_t& index, bool value);
    static void WriteString(std::span<char> bytes, std::size_t& index, std::string_view text);

    /// For the numbers of a message frame, which are big-endian.
    static std::int32_t ReadBigEndian(std::string_view bytes, std::size_t index);
    static void WriteBigEndian(std::span<char> bytes, std::size_t index, std::int32_t value);

    static std::string_view Take(std::string_view bytes, std::size_t index, std::size_t count);
    static std::span<char> Take(std::span<char> bytes, std::size_t index, std::size_t count);
};
