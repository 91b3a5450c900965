/*
 * Turns alliance records and server answers into texts, pictures and colours. Most of the work
 * lands on widgets that the caller passes in, and the wording comes from the localisation table by
 * number. Nothing is remembered between calls, except that `FilterInput` writes the global input
 * limit.
 */
#include "features/league/league_view.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

std::string LeagueView::LevelText(int level) {
    constexpr int kLevel = 26100001;
    return Text(kLevel, level);
}

void LeagueView::ShowDetail(const GameProto::Alliance_data_response* answer) {
    constexpr int kLeagueIsGone = 26400004;
    if (!answer) return;
    // A status other than these two passes both checks, so the player then sees neither a window
    // nor a toast.
    if (answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS) UIMgr::ShowUI("LeagueDetailUI", *answer);
    if (answer->status() == GameProto::GAME_COMMON_STATUS_NOT_EXIST) ShowToast(kLeagueIsGone);
}

std::shared_ptr<Picture> LeagueView::Sprite(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(name, AtlasDef::LeagueUI);
}

std::shared_ptr<Picture> LeagueView::Badge(int index) {
    return GlobalVariable::GetLeagueIcon(index >= 0 && index < LeagueModel::League_Icon_Count ? index : 0);
}

void LeagueView::ShowAnnouncement(Label& label, const LeagueBaseData& league) {
    constexpr int kNothingAnnounced = 25500021;
    label.SetText(league.Announcement.empty() ? L10NMgr::GetText(kNothingAnnounced) : league.Announcement);
}

void LeagueView::ShowPost(Label& label, int userId, const LeagueBaseData* league) {
    struct Post {
        int textId;
        Color color;
    };
    constexpr Post kLeader{25500019, HexColor(0xA85F10)}, kViceLeader{25500087, HexColor(0x2B6D92)},
        kMember{25500020, HexColor(0x56677F)};
    Post post = LeagueModel::IsViceLeader(userId) ? kViceLeader : kMember;
    // Checked last so that leadership wins if the id also counts as a vice leader.
    if (LeagueModel::IsLeader(userId, league)) post = kLeader;
    label.SetText(L10NMgr::GetText(post.textId));
    label.SetColor(post.color);
}

void LeagueView::ShowPlace(Image& medal, Label& number, int place) {
    constexpr int kMedals = 3;
    const bool hasMedal = place >= 1 && place <= kMedals;
    // Place 2 gets sprite 2 untinted and hides the number; place 7, or 0, gets sprite 4 with the
    // tint and shows it. Both branches set the tint and the visibility, so a reused row keeps
    // nothing from its former place.
    medal.SetPicture(GlobalVariable::GetRankSprite(hasMedal ? place : kMedals + 1));
    medal.SetColor(HexColor(hasMedal ? 0xFFFFFF : 0x914478));
    number.Object().SetActive(!hasMedal);
    number.SetText(TextOf(place));
}

char32_t LeagueView::FilterInput(const std::string& text, int index, char32_t character) {
    GlobalVariable::inputTextMaxLimit = 50;
    return GlobalVariable::OnValidateInput(text, index, character);
}

float LeagueView::Share(std::int64_t part, std::int64_t whole) {
    // Keeps the division away from zero. 30 of 120 gives 0.25, 150 of 120 gives 1.
    if (whole <= 0) return 0;
    return std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0f, 1.0f);
}
