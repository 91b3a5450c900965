#pragma once

#include <string>
#include <string_view>

/// Checks and cleans texts that players write, for blocked words, repeats and adverts.
class TextFilter {
public:
    /// Call this when the chat starts. Reads which messages were sent recently, and fetches the rules against adverts.
    static void Init();
    /// Fetches the rules, and tries again until that succeeds. Until then, no message counts as an advert.
    static void DownloadMessageFilterRule();

    /// Replaces every blocked word by "***". Set `cache` for names, whose results are needed again, but not for chat
    /// messages.
    static std::string FilterBlockWords(std::string_view text, bool cache);
    static void BuildWorldBlockTree();

    /// True if the text can be the name of a player, a creature or an alliance: it is not blank, has only one line, and
    /// is no advert.
    static bool IsValidName(std::string_view name);
    /// True if the message has only one line, repeats no recent message and is no advert.
    static bool IsValidMessage(std::string_view message);
    static bool IsNewLineMessage(std::string_view message);
    /// True if an equal message was sent within the last half hour. Only the Chinese characters are compared, if there
    /// are any.
    static bool IsRepeatMessage(std::string_view message);
    static bool IsAdMessage(std::string_view message);
    static void RecordChatMessage(std::string_view message);  ///< call this after sending a message

    /// Cuts the text after `maxLength` UTF-16 units. If that splits a character, the half that remains becomes U+FFFD.
    static std::string ClampLength(std::string_view text, int maxLength);
};
