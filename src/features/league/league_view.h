#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/sprite.h"

class Image;
class Label;
class Picture;
struct LeagueBaseData;
namespace GameProto {
class Alliance_data_response;
}

/// Functions that several of the alliance's windows use.
namespace LeagueView {

template <class... Values>
std::string Text(int textId, const Values&... values) {
    return Format(L10NMgr::GetText(textId), values...);
}
std::string LevelText(int level);
/// Opens the window of another alliance, or says that the alliance no longer exists. Does nothing if `answer` is null.
void ShowDetail(const GameProto::Alliance_data_response* answer);

std::shared_ptr<Picture> Sprite(std::string_view name);
/// Returns the badge with this index, or the first badge if there is none.
std::shared_ptr<Picture> Badge(int index);
void ShowAnnouncement(Label& label, const LeagueBaseData& league);
/// Shows whether the user is leader, vice leader or member of `league`, or of the player's own alliance if `league` is
/// null. Vice leaders of other alliances are shown as members.
void ShowPost(Label& label, int userId, const LeagueBaseData* league = nullptr);
/// Shows a medal for the first three places, else the number on a tinted medal.
void ShowPlace(Image& medal, Label& number, int place);
/// Returns the character to insert into one of the alliance's text inputs, or 0 to drop it. Also sets the global length
/// limit again, because other windows change it.
char32_t FilterInput(const std::string& text, int index, char32_t character);
/// Returns `part` / `whole`, limited to [0, 1].
float Share(std::int64_t part, std::int64_t whole);

}  // namespace LeagueView
