#pragma once

#include <string>
#include <string_view>

/// Masks blocked words in texts that players write, and recognises adverts and repeated messages.
class TextFilter {
public:
    /// Call this at login. Loads the recently sent messages and the rules against adverts.
    static void Init();
    /// Downloads the rules against adverts, and tries again until the server sends a file. If that file is invalid, the
    /// old rules stay in use.
    static void DownloadMessageFilterRule();

    /// Replaces each blocked word by "***". With `cache`, keeps the result in memory: use this for texts that are shown
    /// often, such as names.
    static std::string FilterBlockWords(std::string_view text, bool cache);
    static void BuildWorldBlockTree();

    /// True if the text can be the name of a player, a creature or an alliance: it is not blank, has no "<", tabs
    /// or line breaks, and is no advert.
    static bool IsValidName(std::string_view name);
    /// True if the message has no tabs or line breaks, repeats no recent message and is no advert.
    static bool IsValidMessage(std::string_view message);
    static bool IsNewLineMessage(std::string_view message);
    /// True if nearly the same message was sent from this device within the last half hour.
    static bool IsRepeatMessage(std::string_view message);
    static bool IsAdMessage(std::string_view message);
    static void RecordChatMessage(std::string_view message);  ///< call this for each text message that has been sent

    /// Shortens the text to `maxLength` UTF-16 units. A character that is cut in half becomes U+FFFD.
    static std::string ClampLength(std::string_view text, int maxLength);
};
