#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// One place where a pattern was found: bytes of the searched text, and its groups (the whole match is group 0). The
/// views point into that text.
struct TextMatch {
    std::size_t begin = 0, end = 0;
    std::vector<std::string_view> groups;
};

/// A regular expression that is searched anywhere in a text. A bad one is logged once and matches nothing, and a search
/// that takes too long ends as if nothing more were found, because patterns and texts also come from outside.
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
