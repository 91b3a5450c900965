/*
 * Fills the window that ranks either the members by damage to one boss or the alliances by damage
 * to all bosses. InitData stores the choice in shownLevel and draws what the model holds at that
 * moment. When a reply arrives later, the model's event leads to RefreshUI, which redraws the list
 * if the reply matches shownLevel. Step keeps the countdown text current.
 */
#include "features/league/rankings/alliance_damage_ranking_ui_ctrl.h"

#include "account/web/text_filter.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "features/league/rankings/alliance_damage_ranking_model.h"
#include "features/player/avatars/avatar_component.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/reward_row.h"

template class RegisterClass<AlliaceDamageRankingItem>;
template class RegisterClass<AllianceDamageRankingUICtrl>;

using DamageRanking = AllianceDamageRankingModel;

// Draws both kinds of entry with the same controls: `type` decides between the member fields and
// the alliance fields. The avatar is switched off for an alliance and the badge gets no picture
// for a member.
void AlliaceDamageRankingItem::Show(const AllianceDamageRankingItemData& data) {
    constexpr std::array kColorOfPlace{HexColor(0xFFDC3B), HexColor(0xD5DEF1), HexColor(0xEC9C62), HexColor(0xFFFFFF)};
    const bool isMember = data.type == AllianceDamageRankingType::Boss;
    stripe->SetActive(data.index % 2 == 1);
    LeagueView::ShowPlace(*medalImage, *placeText, data.index);
    hurtText->SetText(data.Hurt());
    // Places 1 to 3 have their own colours and later places share the last one: place 7 gives
    // min(6, 3) = 3. An index of 0 becomes a huge number in the cast and also ends at 3.
    hurtText->SetColor(kColorOfPlace[std::min(static_cast<std::size_t>(data.index - 1), kColorOfPlace.size() - 1)]);
    nameText->SetText(TextFilter::FilterBlockWords(isMember ? data.name : data.allncName, true));
    avatar->Object().SetActive(isMember);
    if (isMember) avatar->ShowAvatar(data.avatarAndFrame, data.avatarUrl);
    ShowPictureIfAny(*badgeImage, isMember ? nullptr : LeagueView::Badge(data.allncIcon));
    rewards->Show(data.rewardList);
}

void AllianceDamageRankingUICtrl::OnCreate() {
    places.Bind(*rankingList);
    DamageRanking::Event_AllianceDamageRankRefresh.Add(this, &AllianceDamageRankingUICtrl::RefreshUI);
}

void AllianceDamageRankingUICtrl::InitData(AllianceDamageRankingType type, int bossLevelId) {
    struct Wording {
        std::array<int, 4> columns;
        int empty;
        const char* picture;
    };
    constexpr Wording kOfBoss{{25500049, 25500050, 25500051, 25500052}, 25500053, "alliancedamageranking_maskbg_Boss"},
        kOfAlliances{{25500056, 25500057, 25500058, 25500059}, 25500060, "alliancedamageranking_maskbg_Alliance"};
    const bool isOfBoss = type == AllianceDamageRankingType::Boss;
    const Wording& wording = isOfBoss ? kOfBoss : kOfAlliances;
    countdown->SetActive(!isOfBoss);
    rewardExplanation->SetActive(isOfBoss);
    describeImage->SetPicture(UISpriteAtlasMgr::LoadSprite(wording.picture, AtlasDef::AllianceDamageRanking));
    describeImage->SetNativeSize();
    // `at` throws if the scene supplies fewer than four column labels.
    for (std::size_t i = 0; i < wording.columns.size(); ++i)
        columnTitles.at(i)->SetText(L10NMgr::GetText(wording.columns[i]));
    emptyTip->SetText(L10NMgr::GetText(wording.empty));
    // Must be set before RefreshUI, which ignores a level other than shownLevel.
    shownLevel = isOfBoss ? bossLevelId : DamageRanking::kOfAlliances;
    RefreshUI(shownLevel);
    places.ScrollTo(0);
}

void AllianceDamageRankingUICtrl::RefreshUI(int bossLevelId) {
    if (bossLevelId != shownLevel) return;  // the reply is about another ranking
    if (shownLevel == DamageRanking::kOfAlliances) return places.Show(DamageRanking::AlliaceDamageRankList());
    const auto& rankings = DamageRanking::PlayerDamageRankDict();
    // A boss with no entry yet gives an empty list, so rows of an earlier ranking do not stay.
    places.Show(rankings.contains(shownLevel) ? rankings.at(shownLevel) : DamageRanking::Ranking());
}

void AllianceDamageRankingUICtrl::Step(float) {
    const int seconds = SecondsLeftOn(DamageRanking::AllianceRankEndTimer());
    // The text is written only when the number of seconds changes. shownSeconds starts at -1, so a
    // first value of 0 still writes the dashes.
    if (std::exchange(shownSeconds, seconds) != seconds)
        timeText->SetText(seconds > 0 ? GlobalVariable::GetBlackTimeStr(seconds) : "--:--");
}
