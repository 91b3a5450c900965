/*
 * Shows, prices and buys the points that a derived window reports as missing. A change of the
 * player's energy leads through `FollowEnergy` either to new numbers or to closing the window.
 * `Buy` closes it too, and a successful answer adds the points before the derived class hears of
 * it.
 */
#include "features/player/energy/energy_offer.h"

#include <algorithm>

#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {
// shared by all windows that sell energy, so that the player cannot buy the same missing points twice
constinit Request<> purchase;
}  // namespace

void EnergyOffer::OnCreate() {
    diamondButton->clicked.Add(this, &EnergyOffer::Buy);
    PlayerModel::Data().Event_ActionPowerChanged.Add({this, [this](int) { FollowEnergy(); }});
}

void EnergyOffer::OnShow() {
    UIBase::OnShow();
    Refresh();
}

void EnergyOffer::FollowEnergy() {
    // A closed window is only refreshed, so energy that arrives after `Buy` has hidden it opens no
    // notice.
    if (MissingPoints() > 0 || !UIMgr::IsOpen(Name())) return Refresh();
    Hide();
    SayEnough();
}

void EnergyOffer::Refresh() {
    // More energy than needed gives a negative number; -2 is shown as 0 points for 0 diamonds.
    const int points = std::max(MissingPoints(), 0);
    const int needGem = points * PlayerModel::PhysicalDiamond();
    countText->SetText(TextOf(points));
    diamondCount->SetText(Format("{0} {1}", ComUtil::Expression_Gem, needGem));
    ComUtil::SetCurrencyCount(DMDataID::Gem, needGem, *diamondCount);
}

void EnergyOffer::Buy() {
    const int points = MissingPoints();
    const int needGem = points * PlayerModel::PhysicalDiamond();
    if (points < 1 || purchase.IsWaiting()) {
        Hide();
        return;
    }
    // Comes before `Buying`, so that no purchase is recorded that the player cannot afford.
    if (PlayerModel::Data().CurrentGem() < needGem) {
        Hide();
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(PlayerDataType::CurrentGem));
        return;
    }
    Buying(points);
    GameProto::AP_act_event event;
    event.set_type(GameProto::AP_ACT_TYPE_USE_DIAMOND_BUY_AP);
    event.set_count(static_cast<std::uint32_t>(points));
    // `points` and `needGem` are copies: energy that recovers before the answer arrives does not
    // change what is booked.
    const auto bought = [this, points, needGem](const Answer<>& answer) {
        if (!answer) return;
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, points);
        Bought(points, needGem);
    };
    purchase.Send(CmdProto::ActAp, event, Awaited(Paying(DMDataID::Gem, needGem, bought)));
    Hide();
}
