/*
 * Reads JSON straight from the caller's string: a cursor moves through it, and the read functions
 * skip blanks and comments, take one value, or throw a JsonError with the line. The text must
 * outlive the reader and stay unchanged, because the cursor and the names returned by ReadName
 * point into it. Many checks look at the current character without comparing the cursor with the
 * end. They rely on the terminating zero of c_str(), which matches no token.
 */
#include "config/json_reader.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>

#include "config/row.h"
#include "engine/base/parts.h"

namespace {
bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

void AppendUtf8(std::string& text, unsigned code) {
    if (code < 0x80) {
        text += static_cast<char>(code);
        return;
    }
    // Counts the bytes after the lead byte. For 0x20AC this is 2: the lead byte is 0xE0 | 0x2 =
    // 0xE2, and the loop adds 0x82 and 0xAC.
    const int following = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    constexpr unsigned char kLead[] = {0, 0xC0, 0xE0, 0xF0};
    text += static_cast<char>(kLead[following] | code >> (6 * following));
    for (int i = following - 1; i >= 0; --i) text += static_cast<char>(0x80 | (code >> (6 * i) & 0x3F));
}
}  // namespace

JsonError::JsonError(int line, std::string_view expected)
    : std::runtime_error("line " + std::to_string(line) + ": expected " + std::string(expected)) {}

JsonReader::JsonReader(const std::string& text)
    : position(text.c_str()), end(position + text.size()), begin(position) {}

void JsonReader::Fail(std::string_view expected) const {
    throw JsonError(1 + static_cast<int>(std::count(begin, std::min(position, end), '\n')), expected);
}

bool JsonReader::SkipBlank() {
    switch (*position) {
        case ' ':
        case '\t':
        case '\n':
        case '\r':
            ++position;
            return true;
        case '/':
            SkipComment();
            return true;
        default:
            return false;
    }
}

void JsonReader::SkipComment() {
    if (position[1] == '/') {
        while (position != end && *position != '\n' && *position != '\r') ++position;
        return;
    }
    if (position[1] != '*') Fail("a value or a comment");
    const std::string_view rest(position + 2, end);
    const std::size_t length = rest.find("*/");
    // The cursor still stands at the slash, so the error gives the line where the comment begins.
    if (length == rest.npos) Fail("the end of the comment that starts here");
    position += length + 4;
}

// A mismatch consumes only blanks, so callers can try several words in turn. strncmp stops at the
// terminating zero, which makes a word that is cut off by the end of the text a mismatch.
bool JsonReader::TakeWord(std::string_view word) {
    SkipBlanks();
    if (std::strncmp(position, word.data(), word.size()) != 0) return false;
    position += word.size();
    return true;
}

bool JsonReader::TakeNull() {
    return TakeWord("null");
}

// Returns the name as it is written: an escaped quote does not end it, and its backslash remains
// in the result.
std::string_view JsonReader::ReadName() {
    if (!Take('"')) Fail("a name in double quotes");
    const char* quote = position;
    while ((quote = FindQuote(quote)) > position && quote[-1] == '\\') ++quote;
    const std::string_view name(position, quote);
    position = quote + 1;
    if (!Take(':')) Fail("a colon");
    return name;
}

int JsonReader::ReadNumericName() {
    // The leading colons select the function from parts.h; without them, the name would find the
    // member ReadNumber, which takes no argument.
    const auto number = ::ReadNumber<int>(ReadName());
    if (!number) Fail("a whole number as name");
    return *number;
}

const char* JsonReader::FindQuote(const char* from) const {
    const void* quote = std::memchr(from, '"', end - from);
    if (!quote) Fail("the closing quote of the text that starts here");
    return static_cast<const char*>(quote);
}

template <class Number>
void JsonReader::ReadWhole(Number& value) {
    SkipBlanks();
    // Stops at the first character that is not part of a whole number: "1.5" gives 1 and leaves
    // ".5" at the cursor. A number too large for the type is an error and is not cut down.
    const auto [stop, error] = std::from_chars(position, end, value);
    if (error != std::errc()) Fail(sizeof(Number) == 4 ? "a whole number of 32 bits" : "a whole number of 64 bits");
    position = stop;
}

void JsonReader::Read(std::int32_t& value) {
    ReadWhole(value);
}
void JsonReader::Read(std::int64_t& value) {
    ReadWhole(value);
}

// Checks the form and returns the characters, but leaves the cursor at the first of them; the
// caller must move it on. Digits are required in each place, so "-", "1." and "1e" fail.
std::string_view JsonReader::ReadNumber() {
    SkipBlanks();
    const char* p = position;
    const auto digits = [&] {
        if (!IsDigit(*p)) Fail("a number");
        while (IsDigit(*p)) ++p;
    };
    if (*p == '-') ++p;
    digits();
    if (*p == '.') ++p, digits();
    if (*p == 'e' || *p == 'E') {
        ++p;
        if (*p == '+' || *p == '-') ++p;
        digits();
    }
    return {position, p};
}

void JsonReader::Read(float& value) {
    const std::string_view number = ReadNumber();
    // from_chars alone would also accept "inf" and "nan", which ReadNumber has already refused. A
    // value such as 1e39 has the right form but does not fit into a float.
    const auto result = std::from_chars(number.begin(), number.end(), value);
    if (result.ec != std::errc() || !std::isfinite(value)) Fail("a number in the range of a float");
    position = number.end();
}

void JsonReader::Read(bool& value) {
    value = TakeWord("true");
    if (!value && !TakeWord("false")) Fail("true or false");
}

void JsonReader::Read(RowText& value) {
    if (TakeNull()) {
        value = RowText();
        return;
    }
    std::string text;
    Read(text);
    value = std::move(text);
}

void JsonReader::Read(std::string& value) {
    if (!Take('"')) Fail("a text in double quotes");
    const char* quote = FindQuote(position);
    value.clear();
    // Copies the stretches between escapes in one piece each. In a\"b" the first quote found is
    // the escaped one; ReadEscape consumes it, the cursor is then past it, and the next quote is
    // searched. Without that search, the length quote - position would be negative and wrap to a
    // huge size.
    while (const void* found = std::memchr(position, '\\', quote - position)) {
        const char* escape = static_cast<const char*>(found);
        value.append(position, escape);
        position = escape + 1;
        ReadEscape(value);
        if (position > quote) quote = FindQuote(position);
    }
    value.append(position, quote);
    position = quote + 1;
}

void JsonReader::ReadEscape(std::string& text) {
    // Both strings are matched by position, so a new escape must be inserted at the same place in
    // each.
    constexpr std::string_view kNames = "\"\\/bfnrt", kMeanings = "\"\\/\b\f\n\r\t";
    const char name = *position++;
    if (name != 'u') {
        const std::size_t index = kNames.find(name);
        if (index == kNames.npos) Fail("one of \" \\ / b f n r t u after a backslash");
        text += kMeanings[index];
        return;
    }
    unsigned code = ReadHex();
    const bool high = code >= 0xD800 && code < 0xDC00;
    if (high && position[0] == '\\' && position[1] == 'u') {
        position += 2;
        const unsigned low = ReadHex();
        // Joins the two halves of a surrogate pair: D83D and DE00 give 0x10000 + 0xF400 + 0x200 =
        // 0x1F600. If the second escape is not a low half, it has been consumed already, and both
        // become one replacement character.
        code = low >= 0xDC00 && low < 0xE000 ? 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00) : 0xFFFD;
    } else if (high || (code >= 0xDC00 && code < 0xE000)) {
        code = 0xFFFD;  // replacement character, because half a surrogate pair is invalid
    }
    AppendUtf8(text, code);
}

unsigned JsonReader::ReadHex() {
    unsigned code = 0;
    const char* const stop = std::min(position + 4, end);
    // Comparing the stop position demands exactly four digits, as from_chars ends early at any
    // other character and takes no sign or "0x" for an unsigned number.
    if (std::from_chars(position, stop, code, 16).ptr != position + 4) Fail("four hexadecimal digits");
    position += 4;
    return code;
}

// Keeps the open brackets in a string instead of calling itself, so deep nesting does not use up
// the call stack. For {"a":[1]} the string grows to "}]" and shrinks to empty, which ends the
// loop; a simple value ends it after one round. Commas and colons are passed over without checking
// their places.
void JsonReader::SkipValue() {
    std::string closers;  // closing characters of the objects and arrays that are open
    do {
        SkipBlanks();
        const char next = *position;
        if (next == '{' || next == '[') {
            closers += next == '{' ? '}' : ']';
            ++position;
        } else if (!closers.empty() && next == closers.back()) {
            closers.pop_back();
            ++position;
        } else if (!closers.empty() && (next == ',' || next == ':')) {
            ++position;
        } else if (next == '"') {
            std::string ignored;
            // Reads the whole text so that brackets inside it are not counted.
            Read(ignored);
        } else if (!TakeNull() && !TakeWord("true") && !TakeWord("false")) {
            // Text that ends inside an open bracket also arrives here: ReadNumber fails at the
            // terminating zero, which keeps the loop from running on.
            position = ReadNumber().end();
        }
    } while (!closers.empty());
}
