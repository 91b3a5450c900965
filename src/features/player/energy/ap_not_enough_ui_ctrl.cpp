/*
 * Supplies the base class with the energy still missing for one chapter, measured against the cost
 * passed to `OnShow`, and handles what surrounds a sale: analytics before it, an event after it,
 * and a notice if none is needed.
 */
#include "features/player/energy/ap_not_enough_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<APNotEnoughUICtrl>;

constinit Event<void()> APNotEnoughUICtrl::Event_BuyAPSucceed;

namespace {
constexpr int kNotEnoughTip = 22100003;
}

void APNotEnoughUICtrl::OnCreate() {
    EnergyOffer::OnCreate();
    tipText->SetText(Format("{0} {1}", ComUtil::Expression_Warning, L10NMgr::GetText(kNotEnoughTip)));
}

void APNotEnoughUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold an `int`, or the cast throws. `Refresh` needs the new `needAP` for
    // its price.
    needAP = std::any_cast<int>(param1);
    Refresh();
}

int APNotEnoughUICtrl::MissingPoints() const {
    // Zero or negative once the energy suffices: a cost of 5 with 7 points gives -2, and
    // `EnergyOffer` then sells nothing.
    return needAP - PlayerModel::Data().CurrentAP();
}

void APNotEnoughUICtrl::SayEnough() const {
    // without a parameter, "APEnoughUI" would open without its backdrop
    UIMgr::ShowUI("APEnoughUI", needAP);
}

void APNotEnoughUICtrl::Buying(int points) {
    TDGAModel::UserDefineEvent(SelfEvent::AP_BUY_COUNT, "");
    TDGAModel::UserDefineEvent(SelfEvent::AP_BUY_POINT_COUNT, TextOf(points));
    TDGAModel::UserDefineEvent(SelfEvent::AP_USE_POINT_COUNT, TextOf(needAP));
}

void APNotEnoughUICtrl::Bought(int points, int gems) {
    Debug::Log("", "GamePlayer", Format("体力补充足够，扣除钻石{0}，增加体力{1}", gems, points));
    Event_BuyAPSucceed();
}
