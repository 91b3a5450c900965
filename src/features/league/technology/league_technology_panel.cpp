/*
 * Lets members donate a currency to one of two technologies, and shows the level, bonus and
 * progress of both. A click leads to `Donate`, which checks the price and sends the request; a
 * successful reply goes to `Donated`, which updates the model first and the widgets afterwards.
 * Both technologies share the same code, which takes its getters, text ids and icon from a
 * `Technology` entry. A donation is also recorded when it is sent, so that `SettleDonations` can
 * count it later if its reply never arrived.
 */
#include "features/league/technology/league_technology_panel.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/league_rows.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/activities/qitianle_model.h"
#include "features/activities/seven_days/qitianle_records.h"
#include "features/league/league_model.h"
#include "features/league/league_view.h"
#include "net/requests/overtaken.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueTechnologyTrack>;
template class RegisterClass<LeagueTechnologyUpgradePanel>;
template class RegisterClass<LeagueTechnologyPanel>;

using GameProto::Black_tech_type, GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP;

namespace {

// Describes what differs between the two technologies. The levels and donations are held as
// getters instead of values, so the constant entries below give the current numbers at each call.
struct Technology {
    int (*level)();
    int (*donated)();
    int currentBonusText, nextBonusText, bonusCaption;
    const char* icon;
    SelfEvent levelUp;
};
constexpr Technology kHp{&LeagueModel::HPLevel,
                         &LeagueModel::HPDonateCount,
                         26100002,
                         26100004,
                         26200004,
                         "hp_icon",
                         SelfEvent::League_Technology_HP_Level_Up};
constexpr Technology kAttack{&LeagueModel::AttackLevel,
                             &LeagueModel::AttackDonateCount,
                             26100003,
                             26100005,
                             26200005,
                             "strenth_icon",
                             SelfEvent::League_Technology_Attack_Level_Up};

struct Donation {
    UnansweredPrice price;
};
BOOST_DESCRIBE_STRUCT(Donation, (), (price))

constexpr Unanswered<Donation> kDonations("AllianceDonations");

// Any type other than HP is treated as attack; `TrackOf` follows the same rule, so the texts and
// the track match.
const Technology& TechnologyOf(Black_tech_type type) {
    return type == BLACK_TECH_TYPE_HP ? kHp : kAttack;
}

}  // namespace

// Redraws the whole track from the model. With `animate`, the progress bar is set through
// `SetValue`; otherwise it is set without an animation.
void LeagueTechnologyTrack::Show(Black_tech_type type, bool animate) {
    constexpr int kGoesOnLater = 25500026, kFullyResearched = 92800115;
    const Technology& technology = TechnologyOf(type);
    const int level = technology.level();
    const auto row = LeagueModel::GetTechnologyTableData(type, level);
    // A technology can rise only if the table has a row for its level and the alliance's own
    // ceiling is higher.
    const bool canRise = row && level < LeagueModel::MaxTechnologyLevel();
    levelText->SetText(LeagueView::LevelText(level));
    currentText->SetText(LeagueView::Text(technology.currentBonusText, LeagueModel::GetTechnologyAddOn(type, level)));
    normalGroup->SetActive(canRise);
    maxGroup->SetActive(!canRise);
    // Without a row for the next level the research is complete. Otherwise it is the alliance's
    // level that holds the technology back.
    const bool isLastLevel = !LeagueModel::GetTechnologyTableData(type, level + 1);
    limitText->SetText(L10NMgr::GetText(isLastLevel ? kFullyResearched : kGoesOnLater));
    // The widgets below describe the next level and need `row`, which may be null here.
    if (!canRise) return;

    nextText->SetText(LeagueView::Text(technology.nextBonusText, LeagueModel::GetTechnologyAddOn(type, level + 1)));
    singleButton->Show(row->currency, row->singleCost[0]);
    tenfoldButton->Show(row->currency, row->singleCost[1]);
    // Hide the tenfold offer if it is more than the last level needs, because the rest would be lost.
    const bool canRiseTwice = level + 1 < LeagueModel::MaxTechnologyLevel();
    tenfoldOffer->SetActive(canRiseTwice || technology.donated() + row->singleCost[1] <= row->cost);
    progressText->SetText(Format("{0}/{1}", technology.donated(), row->cost));
    const float share = LeagueView::Share(technology.donated(), row->cost);
    if (animate) return progressSlider->SetValue(share);
    progressSlider->SetValueWithOutAnimation(share);
}

// Fills in the old and new values before the popup appears. The sparks are switched off first,
// because they may still be on from an earlier level-up, and come on after a delay.
void LeagueTechnologyUpgradePanel::ShowUI(Black_tech_type type, int oldLevel, int newLevel) {
    oldLevelText->SetText(LeagueView::LevelText(oldLevel));
    newLevelText->SetText(LeagueView::LevelText(newLevel));
    oldBonusText->SetText(TextOf(LeagueModel::GetTechnologyAddOn(type, oldLevel)));
    newBonusText->SetText(TextOf(LeagueModel::GetTechnologyAddOn(type, newLevel)));
    technologyIcon->SetPicture(LeagueView::Sprite(TechnologyOf(type).icon));
    bonusCaption->SetText(L10NMgr::GetText(TechnologyOf(type).bonusCaption));
    sparks->SetActive(false);
    Timer::AddDelayFunc(0.2f, [] { SoundMgr::PlayTechnologyUpgrade(); });
    Timer::AddDelayFunc(1, {this, [this] { sparks->SetActive(true); }});
    Appear();
}

// --- the tab

void LeagueTechnologyPanel::Initialize() {
    // The second argument of `Donate` is the index into `singleCost`, the same one that `Show`
    // uses for the price on that button.
    for (const Black_tech_type type : {BLACK_TECH_TYPE_HP, BLACK_TECH_TYPE_ATTACK}) {
        TrackOf(type).singleButton->clicked.Add({this, [this, type] { Donate(type, 0); }});
        TrackOf(type).tenfoldButton->clicked.Add({this, [this, type] { Donate(type, 1); }});
    }
}

void LeagueTechnologyPanel::ShowUI() {
    RefreshTracks();
    technologyUpgradePanel->Hide();
}

LeagueTechnologyTrack& LeagueTechnologyPanel::TrackOf(Black_tech_type type) const {
    return type == BLACK_TECH_TYPE_HP ? *hpTrack : *attackTrack;
}

void LeagueTechnologyPanel::RefreshTracks() {
    hpTrack->Show(BLACK_TECH_TYPE_HP, false);
    attackTrack->Show(BLACK_TECH_TYPE_ATTACK, false);
}

// Takes the price from the row of the current level, which is read again at each click because
// other members' donations can change it.
void LeagueTechnologyPanel::Donate(Black_tech_type type, std::size_t size) {
    const auto row = LeagueModel::GetTechnologyTableData(type, TechnologyOf(type).level());
    if (!row) return;
    // Both tracks and both amounts share one request, so a second click does nothing until the
    // first donation is answered.
    if (interacting.IsWaiting()) return;
    const int currency = row->currency, amount = row->singleCost[size];
    // If the player has too little of the currency, nothing is sent and the window for missing
    // currency opens instead.
    if (PlayerModel::GetCurrencyCountByType(currency) < amount) {
        UIMgr::ShowUI("CurrencyNotEnoughUI", currency);
        return;
    }
    GameProto::Alliance_donate_event event;
    event.set_black_type(type);
    event.set_count(static_cast<std::uint64_t>(amount));
    const auto donated = [this, type](const auto& answer) {
        // Without an answer, the outcome is unknown, so neither the model nor the event's progress
        // changes here.
        if (!answer) return;
        // the server refuses the donation if the player is no longer in the alliance, or if another member has just
        // completed the technology's last level
        if (answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) {
            return SayThatItHasChanged(&LeagueModel::ClientRequest_OwnerLeagueData);
        }
        Donated(type, *answer);
    };
    // The record keeps the currency and the amount, from which `SettleDonations` can later tell
    // whether the price was paid.
    const auto record = [=] { return Donation{UnansweredPrice::Of(currency, amount)}; };
    kDonations.Send(interacting, CmdProto::AllianceCmdDonate, event, record,
                    Paying(DMDataID{currency}, amount, donated));
}

void LeagueTechnologyPanel::SettleDonations() {
    kDonations.SettleEach([](const Donation& donation) {
        // Counts the same single step of progress as `Donated`. The level and the donation total
        // are not touched here.
        if (donation.price.IsPaid()) QitianleModel::UpdateTaskProGress(Qitianle_TaskType::AllianceDonate, 1, 0);
    });
}

// Everything up to the visibility check has to happen even if the tab is closed, because the
// donation has already been accepted. Only sounds, effects and widgets depend on the tab being
// visible.
void LeagueTechnologyPanel::Donated(Black_tech_type type, const GameProto::Alliance_donate_response& reply) {
    const Technology& technology = TechnologyOf(type);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::AllianceDonate, 1, 0);
    // The getter reads the model, so the old level must be taken before the reply is applied.
    const int oldLevel = technology.level();
    LeagueModel::DonateCurrencyForTechnology(type, reply);
    const int newLevel = technology.level();
    if (newLevel > oldLevel) TDGAModel::UserDefineEvent(technology.levelUp, TextOf(newLevel));
    TDGAModel::UserDefineEvent(SelfEvent::LEAGUE_TECH_LOW_LEVEL_UPGRADE, "");

    if (!Object().IsActiveInTree()) return;  // the player has closed the window or opened another tab
    SoundMgr::PlaySfxUnionDonate();
    VFXMgr::PlayDonateVFX(TrackOf(type).effectPoint->Position());
    TrackOf(type).Show(type, true);
    // Passes both levels, because the model now holds only the new one.
    if (newLevel > oldLevel) technologyUpgradePanel->ShowUI(type, oldLevel, newLevel);
}
