#pragma once

#include <boost/describe/class.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/regex.h"

/// A list of words. The rule matches if a text contains any of them.
struct SingleRule {
    bool matchPinYin = false;  ///< if true, searches the message's pinyin: lower case, without tones and spaces
    bool useRegex = false;
    std::vector<std::string> wordList;

    bool Match(std::string_view text);
    std::string matchedWord;            ///< word found by the last match
    std::vector<TextPattern> patterns;  ///< the words as compiled regular expressions, filled when first needed

    BOOST_DESCRIBE_CLASS(SingleRule, (), (matchPinYin, useRegex, wordList), (), (matchedWord, patterns))
};

/// Recognises an advert if at least `minMatchCount` of its rules match.
struct CombineRule {
    int minMatchCount = 0;
    std::vector<SingleRule> rules;

    BOOST_DESCRIBE_CLASS(CombineRule, (), (minMatchCount, rules), (), ())
};

/// The rules that recognise adverts, downloaded from the resource server.
struct AdRule {
    double similarityThreshold = 0;  ///< not used
    std::vector<SingleRule> singleRule;
    std::vector<CombineRule> combineRule;

    /// Returns the words that matched if the message is an advert, else nullopt.
    std::optional<std::string> Find(std::string_view message);

    BOOST_DESCRIBE_CLASS(AdRule, (), (similarityThreshold, singleRule, combineRule), (), ())
};
