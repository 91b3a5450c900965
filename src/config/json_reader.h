#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

class RowText;

/// Says in which line a JSON text is wrong and what was expected there.
class JsonError : public std::runtime_error {
public:
    JsonError(int line, std::string_view expected);
};

/// Reads a JSON text token by token. Skips comments. The text must outlive the reader and the names that it returns.
class JsonReader {
public:
    explicit JsonReader(const std::string& text);

    /// If `character` comes next, skips it and returns true.
    bool Take(char character) {
        SkipBlanks();
        if (*position != character) return false;
        ++position;
        return true;
    }
    bool TakeNull();
    /// Reads a member's name and the colon after it. Escapes in the name are not decoded.
    std::string_view ReadName();
    int ReadNumericName();
    void SkipValue();

    void Read(std::int32_t& value);
    void Read(std::int64_t& value);
    void Read(float& value);
    void Read(bool& value);
    void Read(RowText& value);
    void Read(std::string& value);
    /// Reads an array. `readItem` must read one item from this reader.
    void ReadArray(auto readItem) {
        if (!Take('[')) Fail("an array");
        for (bool isFirst = true; !Take(']'); isFirst = false) {
            if (!isFirst && !Take(',')) Fail("a comma or a closing bracket");
            readItem();
        }
    }

    [[noreturn]] void Fail(std::string_view expected) const;

private:
    void SkipBlanks() {
        while (*position <= '/' && SkipBlank()) {
        }
    }
    bool SkipBlank();
    void SkipComment();
    bool TakeWord(std::string_view word);
    const char* FindQuote(const char* from) const;
    std::string_view ReadNumber();
    void ReadEscape(std::string& text);
    unsigned ReadHex();
    template <class Number>
    void ReadWhole(Number& value);

    const char* position;  // next character; at the end of the text, its terminating zero
    const char* end;
    const char* begin;
};
