#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace GameProto {
class Essential_data;
class Player_data;
}  // namespace GameProto

/// The channels of the chat.
enum class ChatUIType : int { World, Area, Alliance };

/// The kind of a message: plain text, one emoji, or text with a link to a board object.
enum class ChatStringAttributes : int { Normal, Image, ShowLink };

/// One message in the chat.
class PlayerChatData {
public:
    /// The text as it is shown. For an emoji, the name of its picture.
    const std::string& CurrentString() const { return currentString; }
    void SetCurrentString(std::string text);
    /// The text with each valid link reduced to `[label]`. An invalid link is left out, together with the text between
    /// it and the previous link.
    const std::string& WillTranslateString() const { return willTranslateString; }

    ChatStringAttributes type = ChatStringAttributes::Normal;
    int userId = 0;
    std::shared_ptr<GameProto::Player_data> playerData;
    std::shared_ptr<GameProto::Essential_data> essentialData;
    int time = 0;  ///< server time in seconds; 0 for the player's own messages
    bool showMonthCard = false;
    std::string language;

private:
    std::string currentString, willTranslateString;
};

/// The markup of chat messages: `<a Sprite=name>name</a>` is an emoji, and `[-id#label]` is a link to the object `id`.
class ChatMarks {
public:
    static constexpr std::string_view ChatSpriteString = "<a Sprite={0}>{1}</a>";

    static std::string GetImageString(std::string_view spriteName);
    static ChatStringAttributes JudgingAttributesStringType(std::string_view text);
    /// Returns the name of the last emoji, or an empty text if there is none.
    static std::string JudgingAttributesString(std::string_view text);
    /// Replaces every occurrence of the last link's label by the name and level of the linked object. Returns the text
    /// unchanged if there is no link or the object is unknown.
    static std::string ChangeLinkName(std::string_view text);
};
