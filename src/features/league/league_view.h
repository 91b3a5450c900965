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

/// What the alliance's windows show alike.
namespace LeagueView {

template <class... Values>
std::string Text(int textId, const Values&... values) {
    return Format(L10NMgr::GetText(textId), values...);
}
std::string LevelText(int level);
/// Opens the window of another alliance, or says that it is gone. Null when the server has not answered.
void ShowDetail(const GameProto::Alliance_data_response* answer);

std::shared_ptr<Picture> Sprite(std::string_view name);
/// The first badge stands in for a number that has none.
std::shared_ptr<Picture> Badge(int index);
void ShowAnnouncement(Label& label, const LeagueBaseData& league);
/// Leader, vice leader or member; without a league, in the player's own.
void ShowPost(Label& label, int userId, const LeagueBaseData* league = nullptr);
/// A medal for the first three places, else the number on a tinted one.
void ShowPlace(Image& medal, Label& number, int place);
/// Filter of the alliance's text inputs. They share a limit with other windows, which leave theirs behind.
char32_t FilterInput(const std::string& text, int index, char32_t character);
/// From 0 to 1 whatever the numbers are.
float Share(std::int64_t part, std::int64_t whole);

}  // namespace LeagueView
