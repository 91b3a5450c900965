/*
 * Parses the markup of chat messages with two patterns, one for emoji and one for links.
 * SetCurrentString stores a message and derives a second text with bare labels from it, while
 * ChatMarks classifies a text, reads or builds an emoji and refreshes a link's label.
 * SetCurrentString and ChangeLinkName both rely on LinkedObject to tell whether a link is valid.
 */
#include "features/social/player_chat_data.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/regex.h"

namespace {

const TextPattern& s_PlayerName() {
    static const TextPattern pattern(R"(<a Sprite=([^>\n\s]+)>(.*?)(</a>))", TextPattern::DotMatchesLines);
    return pattern;
}

const TextPattern& s_LinkName() {
    static const TextPattern pattern(R"(\[(\-{0,1}\d{0,})#(.+?)\])", TextPattern::DotMatchesLines);
    return pattern;
}

/// Returns the id of the linked object, or 0 if the link is invalid. Links contain ids as negative numbers.
int LinkedObject(const TextMatch& link) {
    // The link pattern also accepts an empty number or a lone minus. from_chars then leaves number
    // at 0, as it does on overflow, so "-12" gives 12, while "12" and "-" give 0. The smallest int
    // is refused because negating it would overflow.
    const std::string_view digits = link.groups[1];
    int number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number < 0 && number != std::numeric_limits<int>::min() ? -number : 0;
}

}  // namespace

void PlayerChatData::SetCurrentString(std::string text) {
    currentString = std::move(text);
    willTranslateString.clear();
    std::size_t cursor = 0;
    // With a valid link, "hi [-12#Camp] bye" becomes "hi [Camp] bye"; the tail after the last link
    // is added behind the loop.
    for (const TextMatch& link : s_LinkName().All(currentString)) {
        if (LinkedObject(link) != 0) {
            willTranslateString +=
                Format("{0}[{1}]", currentString.substr(cursor, link.begin - cursor), link.groups[2]);
        }
        cursor = link.end;
    }
    willTranslateString += currentString.substr(cursor);
}

std::string ChatMarks::GetImageString(std::string_view spriteName) {
    return Format(ChatSpriteString, spriteName, spriteName);
}

ChatStringAttributes ChatMarks::JudgingAttributesStringType(std::string_view text) {
    // Links are tested first, so a text with both a link and an emoji counts as ShowLink.
    if (s_LinkName().IsIn(text)) return ChatStringAttributes::ShowLink;
    return s_PlayerName().IsIn(text) ? ChatStringAttributes::Image : ChatStringAttributes::Normal;
}

std::string ChatMarks::JudgingAttributesString(std::string_view text) {
    const std::vector<TextMatch> images = s_PlayerName().All(text);
    return images.empty() ? "" : std::string(images.back().groups[2]);
}

std::string ChatMarks::ChangeLinkName(std::string_view text) {
    std::string line(text);
    const std::vector<TextMatch> links = s_LinkName().All(text);
    const int id = links.empty() ? 0 : LinkedObject(links.back());
    const auto row = id == 0 ? nullptr : TableDataMgr::GetSingleMapObjectData(id);
    if (!row) return line;
    const std::string_view oldLabel = links.back().groups[2];
    const std::string label = Format("{0} LV.{1}", L10NMgr::GetText(row->name), row->level);
    // The search resumes behind the inserted label. Otherwise a new label "Camp LV.3" would match
    // the old "Camp" again without end.
    for (std::size_t at = line.find(oldLabel); at != std::string::npos; at = line.find(oldLabel, at + label.size())) {
        line.replace(at, oldLabel.size(), label);
    }
    return line;
}
