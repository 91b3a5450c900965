/*
 * Wraps ICU regular expressions for searching and replacing in UTF-8 text. The constructor
 * translates the pattern and compiles it once; IsIn and All pass a callback to Compiled::Search,
 * which runs the matcher, and Replace builds on All. Copies of a TextPattern share the compiled
 * pattern, while each search creates its own matcher, which holds the state of that search. Time
 * and memory limits end a costly search with a warning, and matches found until then are kept.
 */
#include "engine/base/regex.h"

#include <unicode/regex.h>

#include <limits>

#include "engine/base/format.h"
#include "engine/base/log.h"

namespace {

/// The time limit of one search, in ICU's own unit: about half a second on a phone.
constexpr int kTimeLimit = 200;
// The most memory, in bytes, that one search may use for backtracking: 1 MiB. A search that needs
// more fails like one that runs out of time.
constexpr int kStackLimit = 1 << 20;

/// Translates a pattern for the library. In our patterns, a brace that is not part of a repetition such as {2,3} stands
/// for itself, and \v is one character, the vertical tab.
std::string ToLibraryDialect(std::string_view pattern) {
    // Accepts {2}, {2,} and {2,3}, but not {}, {,3} or a brace at the very start, where there is
    // nothing to repeat.
    const auto isRepeat = [&](std::size_t open) {
        const std::size_t close = pattern.find_first_not_of("0123456789,", open + 1);
        return open > 0 && close != std::string_view::npos && pattern[close] == '}' && close > open + 1 &&
               pattern[open + 1] != ',';
    };
    std::string out;
    bool isSet = false, inRepeat = false;
    for (std::size_t at = 0; at < pattern.size(); ++at) {
        const char c = pattern[at];
        if (c == '\\' && at + 1 < pattern.size()) {
            const char next = pattern[++at];
            out += next == 'v' ? std::string("\\x0B") : std::string{c, next};
            // Copies the braces of escapes such as \p{L} or \x{41} unchanged; the code below would
            // escape them. For \p{L}, at is on the p and close on the }, so {L} is added and the
            // loop goes on after it.
            if ((next == 'p' || next == 'P' || next == 'x') && at + 1 < pattern.size() && pattern[at + 1] == '{') {
                const std::size_t close = std::min(pattern.find('}', at), pattern.size() - 1);
                out += pattern.substr(at + 1, close - at);
                at = close;
            }
            continue;
        }
        if (isSet) {
            if (c == ']') isSet = false;
            // ICU gives these characters a meaning inside a set, such as nested sets and the
            // intersection &&. Escaped, they stand for themselves: [a[b] becomes [a\[b].
            if (c == '[' || c == '{' || c == '}' || c == '&') out += '\\';
        } else if (c == '[') {
            isSet = true;
        } else if (c == '{') {
            inRepeat = isRepeat(at);
            if (!inRepeat) out += '\\';
        } else if (c == '}') {
            // Only the brace that closes a repetition stays bare: a{2}{x} becomes a{2}\{x\}.
            if (!inRepeat) out += '\\';
            inRepeat = false;
        }
        out += c;
    }
    return out;
}

/// Lets ICU read a UTF-8 text without copying it.
class OpenText {
public:
    // ICU reads straight from these bytes, so the text must outlive this object.
    explicit OpenText(std::string_view text) {
        UErrorCode status = U_ZERO_ERROR;
        utext_openUTF8(&opened, text.data(), static_cast<std::int64_t>(text.size()), &status);
    }
    ~OpenText() { utext_close(&opened); }
    UText* Get() { return &opened; }

private:
    UText opened = UTEXT_INITIALIZER;
};

}  // namespace

struct TextPattern::Compiled {
    std::unique_ptr<icu::RegexPattern> pattern;

    /// Calls `found` for each match, until `found` returns false.
    template <class Found>
    void Search(std::string_view text, Found found) const {
        // The pattern is null if it did not compile. Such a pattern, or a text above the 32-bit
        // limit, gives no matches.
        if (!pattern || text.size() > std::numeric_limits<std::int32_t>::max()) return;
        UErrorCode status = U_ZERO_ERROR;
        const std::unique_ptr<icu::RegexMatcher> matcher(pattern->matcher(status));
        if (U_FAILURE(status)) return;
        matcher->setTimeLimit(kTimeLimit, status);
        matcher->setStackLimit(kStackLimit, status);
        // An empty view may hold a null pointer, so ICU gets a real empty string instead.
        OpenText opened(text.data() ? text : std::string_view(""));
        matcher->reset(opened.Get());
        while (matcher->find(status) && U_SUCCESS(status)) {
            if (!found(*matcher)) return;
        }
        // Reached when there are no more matches or a limit was hit. In the latter case, IsIn
        // answers false, and All returns the matches found so far.
        if (U_FAILURE(status)) LogWarning(Format("pattern search given up: {0}", u_errorName(status)));
    }
};

TextPattern::TextPattern(std::string_view pattern, unsigned options) {
    auto made = std::make_shared<Compiled>();
    UErrorCode status = U_ZERO_ERROR;
    UParseError place{};
    const std::uint32_t flags =
        (options & DotMatchesLines ? UREGEX_DOTALL : 0) | (options & IgnoreCase ? UREGEX_CASE_INSENSITIVE : 0);
    made->pattern.reset(
        icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(ToLibraryDialect(pattern)), flags, place, status));
    if (U_FAILURE(status)) {
        made->pattern.reset();
        LogError(Format("bad pattern \"{0}\" at {1}: {2}", pattern, place.offset, u_errorName(status)));
    }
    // Set even for a bad pattern, so the other methods can use compiled without a null check.
    compiled = std::move(made);
}

bool TextPattern::IsIn(std::string_view text) const {
    bool isIn = false;
    compiled->Search(text, [&](const icu::RegexMatcher&) {
        isIn = true;
        return false;
    });
    return isIn;
}

std::vector<TextMatch> TextPattern::All(std::string_view text) const {
    std::vector<TextMatch> matches;
    compiled->Search(text, [&](const icu::RegexMatcher& matcher) {
        UErrorCode status = U_ZERO_ERROR;
        TextMatch match;
        // Counts up to and including groupCount, which leaves out group 0. The positions are byte
        // offsets, because ICU indexes a UTF-8 text by its bytes.
        for (int group = 0; group <= matcher.groupCount(); ++group) {
            const std::int64_t begin = matcher.start64(group, status), end = matcher.end64(group, status);
            // A group that took no part in the match starts at -1. It is stored as an empty view,
            // so that later groups keep their numbers.
            match.groups.push_back(begin < 0 ? std::string_view() : text.substr(begin, end - begin));
            if (group == 0) match.begin = begin, match.end = end;
        }
        matches.push_back(std::move(match));
        return true;
    });
    return matches;
}

std::string TextPattern::Replace(std::string_view text, std::string_view replacement) const {
    std::string out;
    std::size_t done = 0;
    for (const TextMatch& match : All(text)) {
        out += text.substr(done, match.begin - done);
        for (std::size_t at = 0; at < replacement.size(); ++at) {
            // Reads a single digit: with one group, "$12" inserts group 1 and then a 2. "$0"
            // inserts the whole match, and a digit without a group, such as "$7" here, is copied
            // as it stands.
            const std::size_t group = at + 1 < replacement.size() ? replacement[at + 1] - '0' : 10;
            if (replacement[at] == '$' && group < match.groups.size()) {
                out += match.groups[group];
                ++at;
            } else {
                out += replacement[at];
            }
        }
        // The text between matches is copied as the next match is handled: replacing \d by # in
        // "x1y2" adds x, #, y, #, and then the empty rest.
        done = match.end;
    }
    return out += text.substr(done);
}
