// Moves of the simulated player outside the board: signing out, paying, resizing the window and so on.
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "game/game.h"
#include "hand.h"
#include "lifecycle/interruptions.h"
#include "lockstep.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "watch.h"

namespace {

/// Control commands that make the server refuse something, each with the command that cancels it. Refusals of single
/// reports are left out, because client and server would then have different boards.
constexpr std::pair<const char*, const char*> kRefusals[] = {
    {"refuse-login 4", "refuse-login 0"},  {"refuse-login 6", "refuse-login 0"}, {"refuse-login 10", "refuse-login 0"},
    {"refuse-login 12", "refuse-login 0"}, {"index-error", "index-error 0"},
};
/// Requests that the game sends after reconnecting.
constexpr int kQuestions[] = {CmdProto::ActivityCmdGetActivityInfo, CmdProto::FestivalGetOpenData};
/// A phone, a tablet, and windows of odd sizes on a desktop.
constexpr Vec2 kScreens[] = {{1334, 750}, {2340, 1080}, {1024, 768}, {1680, 720}, {800, 450}, {700, 900}};

bool IsGuest() {
    return LoginState::UserAccount()->platformUID.empty();
}

/// Returns the packages that the player can buy now. Prize pools are left out, because they can be bought only when
/// they are full.
ActivityTaskUIModel::Activities PackagesForSale() {
    ActivityTaskUIModel::Activities packages = ActivityTaskUIModel::untimedActivityData;
    std::erase_if(packages, [](const auto& offer) {
        const GameProto::Activity_base_data& record = offer->Data();
        return record.recharge_code().empty() || record.activity_type() == GameProto::ACTIVITY_PRIZE_POOL ||
               ActivityTaskUIModel::CheckActivityMaxMountAchieve(record);
    });
    return packages;
}

/// Clicks a button without a touch, so that no game time passes.
void ClickAtOnce(const std::string& button) {
    if (!Game::IsShown(button)) return;
    Game::Find(button).Get<Button>()->clicked();
    Lockstep::Settle();
}

std::set<std::string> WaysOutInReach() {
    std::set<std::string> names;
    for (const Control& control : Sight::Controls()) {
        if (!control.isSign && Hand::LooksLikeWayOut(control) && Sight::Reach(control)) names.insert(control.name);
    }
    return names;
}

}  // namespace

/// Signs out, then signs in again with the buttons of the login screen. Checks that the player has lost nothing.
bool Hand::SignOutAndReturn() {
    if (!IsPlaying()) return false;
    // tries to bind the guest to a platform account; another player may already have it
    if (IsGuest() && dice.OneIn(3)) {
        ZorvGameCallNative::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose::Bind,
                                                ZorvGameCallNative::GetChannelID());
        Lockstep::Play(1);
    }
    do {
        if (!RestAtHome()) return false;
        // Repeat this until the experience for cured land is granted. Signing out would grant it, and the comparison
        // below would fail.
    } while (MapMgr::purifyingExp > 0);
    const Shown before = Watch::WhatMustBeKept();
    const int player = LoginState::UserID();
    const bool isGuest = IsGuest();
    tell(isGuest ? "sign out as a guest" : "sign out with an account");
    Interruptions::SignOut();
    for (int frames = 0; frames < 10 && !Game::IsShown("logoutPanel"); ++frames) {
        Lockstep::Settle();
        Game::Frame(0);
    }
    for (SceneObject* toggle : Game::FindAll("logoutPanel/privacyToggle")) toggle->Get<Toggle>()->SetChecked(true);
    ClickAtOnce(isGuest ? "logoutPanel/guestButton" : "logoutPanel/ThirdpartyBtn");
    const bool isIn = ComeIn();
    if (!trustsServer) return true;
    EXPECT_TRUE(isIn) << "the player does not get in again: " << Sight::Describe();
    EXPECT_EQ(LoginState::UserID(), player);
    if (isIn) Watch::ExpectKept(before, "sign-out");
    return true;
}

/// Loses the connection, and makes the server refuse something when the client reconnects.
bool Hand::MeetRefusal() {
    if (!IsPlaying()) return false;
    const int player = LoginState::UserID();
    Lockstep::isLineStalled = true;
    for (int moves = dice.Below(4); moves > 0; --moves) BringToEquals();
    Lockstep::isLineStalled = false;
    const auto [refusal, end] = dice.AnyOf(kRefusals);
    const bool isQuestion = dice.OneIn(3);
    if (isQuestion) {
        const int question = dice.AnyOf(kQuestions);
        tell(Format("the line breaks, and {0} will be refused", question));
        Game::FailNext(question);
    } else {
        tell(Format("the line breaks, and then: {0}", refusal));
        Game::Server().Control(refusal);
        if (dice.OneIn(3)) Game::Server().Control("no-game-data");
    }
    const auto comeBack = [this] {
        Game::CutConnection();
        Lockstep::Play(1);
        return GoHome(&IsPlaying);
    };
    // after a refused request, reconnect again, so that the game repeats it
    const bool isBack = comeBack() && (!isQuestion || comeBack());
    for (const char* order : {end, "no-game-data 0"}) Game::Server().Control(order);
    if (!trustsServer) return true;
    EXPECT_TRUE(isBack) << "the refused player does not get in again: " << Sight::Describe();
    EXPECT_EQ(LoginState::UserID(), player);
    return true;
}

/// Buys gems or a package with real money while the player is not on the home map. Checks only the gems, because
/// everything else arrives at home.
bool Hand::BuyAwayFromHome() {
    if (!IsPlaying() || GlobalVariable::GetGameState() == GameState::MainSceneMode || !PurchaseMgr::CanStartPurchase())
        return false;
    PretendPayment& payment = Game::Platform().payment;
    payment = PretendPayment::Succeed;
    const int before = PlayerModel::Data().CurrentGem();
    int gems = 0;
    const auto packages = PackagesForSale();
    if (!packages.empty() && dice.OneIn(2)) {
        const GameProto::Activity_base_data package = dice.AnyOf(packages)->Data();
        tell("pay for the package " + package.name_en());
        ActivityTaskUIModel::Event_RechargeOneActivity(package);
    } else {
        const auto goods = TableDataMgr::GetSinglePurchaseData(1 + dice.Below(6));
        gems = goods->diamondCount;
        tell(Format("pay for {0} gems", gems));
        PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_NORMAL, goods->id, goods->productId, "");
    }
    Lockstep::Settle();
    ClickAtOnce("ChoicePaymentUI/confirmButton");
    Lockstep::Play(2);
    payment = PretendPayment::Ask;
    if (!trustsServer) return true;
    EXPECT_TRUE(PurchaseMgr::CanStartPurchase()) << "the purchase does not end";
    EXPECT_GE(PlayerModel::Data().CurrentGem(), before + gems);
    return true;
}

/// Resizes the screen, and checks that a finger can still reach all close and back buttons.
bool Hand::ResizeWindow() {
    const Vec2 sizeBefore = GameWindow::Size(), size = dice.AnyOf(kScreens);
    const auto resize = [](Vec2 to) {
        GameWindow::Resize(static_cast<int>(to.x), static_cast<int>(to.y));
        Game::Frame(0);
        return WaysOutInReach();
    };
    const std::set<std::string> before = WaysOutInReach();
    tell(Format("resize to {0} x {1}", size.x, size.y));
    const std::set<std::string> after = resize(size);
    const auto isLost = [&](const std::string& name) { return before.contains(name) && !after.contains(name); };
    // skip this check if the server sends wrong values, because a text that is too long may push buttons out of reach
    if (!trustsServer || std::ranges::none_of(before, isLost)) return true;
    // Check again at the old size. A button that is out of reach there as well is covered by another window, which is
    // no fault.
    for (const std::string& name : resize(sizeBefore)) EXPECT_FALSE(isLost(name)) << name << " is out of reach";
    resize(size);
    return true;
}

bool Hand::PlayOnSlowDevice() {
    Lockstep::isDeviceSlow = true;
    for (int touches = 20 + dice.Below(40); touches > 0; --touches) {
        Touch();
        Lockstep::Play(0.6);
        afterStep();
    }
    Lockstep::isDeviceSlow = false;
    tell("the device is fast again");
    return true;
}
