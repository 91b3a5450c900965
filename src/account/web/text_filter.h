#pragma once

#include <string>
#include <string_view>

/// Checks and cleans what players write: blocked words, repeats and adverts.
class TextFilter {
public:
    /// When the chat starts: reads what was sent lately, and fetches the rules against adverts.
    static void Init();
    /// Tries until there is an answer; meanwhile nothing is an advert.
    static void DownloadMessageFilterRule();

    /// Every blocked word becomes "***". Results for names are worth keeping, those for chat are not.
    static std::string FilterBlockWords(std::string_view text, bool cache);
    static void BuildWorldBlockTree();

    /// Whether this can be the name of a player, a creature or an alliance: not blank, on one line, and no advert.
    static bool IsValidName(std::string_view name);
    static bool IsValidMessage(std::string_view message);  ///< none of the next three
    static bool IsNewLineMessage(std::string_view message);
    /// The message's Chinese characters were sent within the last half hour; all others do not count.
    static bool IsRepeatMessage(std::string_view message);
    static bool IsAdMessage(std::string_view message);
    static void RecordChatMessage(std::string_view message);  ///< it has been sent

    /// At most so many 16-bit units; half of a character becomes U+FFFD.
    static std::string ClampLength(std::string_view text, int maxLength);
};
