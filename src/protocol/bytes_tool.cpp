/*
 * Reads and writes numbers and texts in a buffer that belongs to the caller. Numbers pass through
 * `Load` and `Store`, texts through `Take`, so the range is checked before the bytes are touched.
 * `Next` and `Put` add the step that moves the index, which comes after the access: if the check
 * throws, the index is unchanged.
 */
#include "protocol/bytes_tool.h"

#include <algorithm>
#include <bit>
#include <boost/endian/conversion.hpp>
#include <stdexcept>

using boost::endian::order;

namespace {

void CheckRange(std::size_t size, std::size_t index, std::size_t count) {
    // Compares with the rest instead of adding `index + count`, which could overflow. With size 10
    // and index 8, a count of 3 exceeds the remaining 2. The first test keeps the subtraction from
    // wrapping around.
    if (index > size || count > size - index) throw std::out_of_range("the data ends too early");
}

template <class T, order Order>
T Load(std::string_view bytes, std::size_t index) {
    const std::string_view value = BytesTool::Take(bytes, index, sizeof(T));
    return boost::endian::endian_load<T, sizeof(T), Order>(reinterpret_cast<const unsigned char*>(value.data()));
}

// `Order` comes first so that callers name only the byte order, and `T` follows from the value.
// `T` also sets the number of bytes written.
template <order Order, class T>
void Store(std::span<char> bytes, std::size_t index, T value) {
    const std::span<char> place = BytesTool::Take(bytes, index, sizeof(T));
    boost::endian::endian_store<T, sizeof(T), Order>(reinterpret_cast<unsigned char*>(place.data()), value);
}

/// Reads the value at `index`, and moves `index` past it. If too few bytes are left, throws and leaves `index`
/// unchanged.
template <class T>
T Next(std::string_view bytes, std::size_t& index) {
    const T value = Load<T, order::little>(bytes, index);
    index += sizeof(T);
    return value;
}

template <class T>
void Put(std::span<char> bytes, std::size_t& index, T value) {
    Store<order::little>(bytes, index, value);
    index += sizeof(T);
}

}  // namespace

// The result points into the caller's buffer and is valid only as long as that buffer is.
std::string_view BytesTool::Take(std::string_view bytes, std::size_t index, std::size_t count) {
    CheckRange(bytes.size(), index, count);
    return bytes.substr(index, count);
}
std::span<char> BytesTool::Take(std::span<char> bytes, std::size_t index, std::size_t count) {
    CheckRange(bytes.size(), index, count);
    return bytes.subspan(index, count);
}

unsigned char BytesTool::ReadByte(std::string_view bytes, std::size_t& index) {
    return Next<std::uint8_t>(bytes, index);
}
char BytesTool::ReadChar(std::string_view bytes, std::size_t& index) {
    return static_cast<char>(ReadByte(bytes, index));
}
// No length precedes these characters, unlike those of `ReadString`.
std::string BytesTool::ReadChars(std::string_view bytes, std::size_t& index) {
    const std::string characters(Take(bytes, index, 2));
    index += 2;
    return characters;
}
std::int32_t BytesTool::ReadInt32(std::string_view bytes, std::size_t& index) {
    return Next<std::int32_t>(bytes, index);
}
float BytesTool::ReadFloat(std::string_view bytes, std::size_t& index) {
    // Takes the four bytes as an integer first, so that the byte order is handled there, and then
    // reinterprets the bits without converting the number.
    return std::bit_cast<float>(ReadInt32(bytes, index));
}
bool BytesTool::ReadBoolean(std::string_view bytes, std::size_t& index) {
    return ReadByte(bytes, index) != 0;
}
std::string BytesTool::ReadString(std::string_view bytes, std::size_t& index) {
    // Works on a copy of the index, so that a text that is cut off leaves `index` before its
    // length. A length of 5 at index 10 puts the text at 14 and moves `index` to 19.
    std::size_t at = index;
    const std::int32_t length = ReadInt32(bytes, at);
    // A negative length gives an empty text; cast directly, it would become a huge size.
    const std::string text(Take(bytes, at, static_cast<std::size_t>(std::max(length, 0))));
    index = at + text.size();
    return text;
}

void BytesTool::Write(std::span<char> bytes, std::size_t& index, char value) {
    Put(bytes, index, static_cast<std::uint8_t>(value));
}
// Writes the characters alone. A reader must know their number, as `ReadChars` does.
void BytesTool::Write(std::span<char> bytes, std::size_t& index, std::string_view characters) {
    std::ranges::copy(characters, Take(bytes, index, characters.size()).begin());
    index += characters.size();
}
void BytesTool::Write(std::span<char> bytes, std::size_t& index, std::int32_t value) {
    Put(bytes, index, value);
}
void BytesTool::Write(std::span<char> bytes, std::size_t& index, float value) {
    Put(bytes, index, std::bit_cast<std::int32_t>(value));
}
void BytesTool::WriteBoolean(std::span<char> bytes, std::size_t& index, bool value) {
    // The cast picks one byte, which `ReadBoolean` expects.
    Put(bytes, index, static_cast<std::uint8_t>(value));
}
void BytesTool::WriteString(std::span<char> bytes, std::size_t& index, std::string_view text) {
    // Checks the room for both parts first, so that no length is written without its text. Three
    // characters need 7 bytes.
    Take(bytes, index, sizeof(std::int32_t) + text.size());
    Write(bytes, index, static_cast<std::int32_t>(text.size()));
    Write(bytes, index, text);
}

// Takes the index by value, so the caller's position does not move.
std::int32_t BytesTool::ReadBigEndian(std::string_view bytes, std::size_t index) {
    return Load<std::int32_t, order::big>(bytes, index);
}
void BytesTool::WriteBigEndian(std::span<char> bytes, std::size_t index, std::int32_t value) {
    Store<order::big>(bytes, index, value);
}
