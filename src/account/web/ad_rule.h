#pragma once

#include <boost/describe/class.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/regex.h"

/// Words of which one is enough.
struct SingleRule {
    bool matchPinYin = false;  ///< looks into the pinyin of a message: lower case, without tones and blanks
    bool useRegex = false;
    std::vector<std::string> wordList;

    bool Match(std::string_view text);
    std::string matchedWord;            ///< by the last match
    std::vector<TextPattern> patterns;  ///< of the words, made on first use

    BOOST_DESCRIBE_CLASS(SingleRule, (), (matchPinYin, useRegex, wordList), (), ())
};

/// Rules that are harmless alone.
struct CombineRule {
    int minMatchCount = 0;
    std::vector<SingleRule> rules;

    BOOST_DESCRIBE_CLASS(CombineRule, (), (minMatchCount, rules), (), ())
};

/// What makes a message an advert, as the resource server describes it.
struct AdRule {
    double similarityThreshold = 0;  ///< unused
    std::vector<SingleRule> singleRule;
    std::vector<CombineRule> combineRule;

    /// The words that give an advert away; none for another message.
    std::optional<std::string> Find(std::string_view message);

    BOOST_DESCRIBE_CLASS(AdRule, (), (similarityThreshold, singleRule, combineRule), (), ())
};
