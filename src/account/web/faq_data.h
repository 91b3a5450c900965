#pragma once

#include <boost/describe/class.hpp>
#include <string>

/// A question or an announcement with its text, in Chinese and in English.
struct FAQData {
    std::string title, content;
    std::string title_en, content_en;

    /// These two return the text in the game's language.
    const std::string& Title() const;
    const std::string& Content() const;

    BOOST_DESCRIBE_CLASS(FAQData, (), (title, content, title_en, content_en), (), ())
};
