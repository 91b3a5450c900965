#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// One match of a pattern: its position in bytes, and its groups (group 0 is the whole match). The groups point into
/// the searched text.
struct TextMatch {
    std::size_t begin = 0, end = 0;
    std::vector<std::string_view> groups;
};

/// A regular expression that may match anywhere in a text. An invalid pattern logs an error and matches nothing. A
/// search that takes too long stops, and finds no more matches.
class TextPattern {
public:
    enum Option : unsigned { None = 0, DotMatchesLines = 1, IgnoreCase = 2 };

    explicit TextPattern(std::string_view pattern, unsigned options = None);

    bool IsIn(std::string_view text) const;
    std::vector<TextMatch> All(std::string_view text) const;
    /// Replaces every match; "$1" in the replacement stands for the first group.
    std::string Replace(std::string_view text, std::string_view replacement) const;

private:
    struct Compiled;
    std::shared_ptr<const Compiled> compiled;
};
