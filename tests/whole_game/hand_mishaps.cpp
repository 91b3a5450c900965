// Mishaps of the simulated player, such as lost connections, kills and long pauses.
#include "core/app/running_game.h"
#include "engine/scene/life.h"
#include "engine/ui/button.h"
#include "features/chapters/chapter_model.h"
#include "features/creatures/skin_pieces/skin_pieces_lottery_open_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_lottery_ui_ctrl.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "game/recall.h"
#include "game/relay.h"
#include "hand.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "lockstep.h"
#include "map/board/map_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Control commands that make the server send news, such as a mail. Commands that make no sense at the moment have no
/// effect.
constexpr const char* kNews[] = {"mail 1 500",       "mail 3 300",       "mail 10103 3 50101 3",
                                 "say world Hello",  "say league Hello", "banner A notice",
                                 "league applicant", "ban 60",           "boss-life 10"};

void StayAway(std::chrono::seconds time) {
    Life::AppPaused(true);
    Lockstep::Settle();
    ClockControl::Jump(static_cast<double>(time.count()));
    Life::AppPaused(false);
}

/// True if the server has booked the wheel's prizes, but the player was not shown them yet.
bool IsWheelSpinning() {
    const auto* wheel = UIMgr::GetUI<SkinPiecesLotteryUICtrl>("SkinPiecesLotteryUI");
    return wheel && wheel->IsOn() && wheel->openPanel->IsBusy();
}

}  // namespace

bool Hand::IsPlaying() {
    return NetMgr::GetClientState() == SocketState::Connected && !RunningGame::IsAutoReconnecting &&
           LoginState::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !Game::IsOpen("LoginUI");
}

/// Makes touches while the connection is stalled. Then releases the messages, or simulates a lost connection or a kill.
void Hand::TouchOnSlowLine() {
    if (!IsPlaying() || IsWheelSpinning()) return Touch();
    Game::ForgetSent();
    Game::TheRelay().Stall();
    Recall recall;
    for (int touches = dice.OneIn(3) ? 1 + dice.Below(4) : 1; touches > 0; --touches) {
        Touch();
        Lockstep::Play(0.5);
        recall.Look();
    }
    if (Recall::CountBookings(Recall::RequestsSent()) > 0 && dice.OneIn(2)) BuyOn(recall);
    Lockstep::Settle();
    const bool isBooking = !Recall::RequestsSent().empty(), isReporting = !Game::TheRelay().Sent().empty();
    if (isBooking && !trail.empty()) ++counts["booked by " + trail.back()];
    const bool hasLeft = !Game::TheRelay().IsStalled() || !IsPlaying();
    if (hasLeft || !dice.OneIn(isBooking ? 3 : isReporting ? 20 : 60)) return Game::TheRelay().Release();
    const int heard = dice.OneIn(3) ? 1 + dice.Below(5) : dice.OneIn(2) ? 1000 : 0;
    Game::Frame(0);  // tasks count the last touch only in the next frame
    recall.Look();
    Game::TheRelay().PassOn(heard);
    Lockstep::Settle();
    if (trustsServer && dice.OneIn(2) && !WouldLoadSettle()) {
        LookAfterKill(recall, heard);
    } else {
        LoseConnection(recall, heard);
    }
}

/// True if loading the game would now complete something that is still in progress: an exchange, a won chapter or raid,
/// or the gift for a new map.
bool Hand::WouldLoadSettle() {
    return ExchangeActivityModel::PlayingAnimation || ChapterModel::ChapterStatus() >= ChapterState::ChapterSuccess ||
           PlunderInProgressModel::DecidedReport() || UIMgr::IsOpen("DuplicateEntryUnlockTipUI");
}

/// Uses more controls, mostly those that cost or yield something, without waiting for the earlier replies.
void Hand::BuyOn(Recall& recall) {
    const auto liking = [this](const Control& control) {
        return counts.contains("booked by " + control.name) ? 30 : 1;
    };
    for (int touches = 2 + dice.Below(4); touches > 0; --touches) {
        UseOneOf(liking, true);
        Lockstep::Play(0.5);
        recall.Look();
    }
    if (trustsServer && Game::TheRelay().IsStalled())
        EXPECT_LE(Recall::CountInQueue(), 1) << "several bookings wait for their replies at once";
}

void Hand::LoseConnection(Recall& recall, int heard) {
    const std::vector<int> requests = Recall::RequestsSent();
    const bool isLong = dice.OneIn(6);
    tell(Format("cut after {0} messages{1}", heard, isLong ? ", for long" : ""));
    if (isLong) Game::Server().Control("web-down 1");
    Game::CutConnection();
    if (isLong) Lockstep::Play(30);
    Game::Server().Control("web-down 0");
    if (ComeBackAtOnce(recall) && trustsServer) recall.Expect(Shown::Now(), "a lost connection", requests);
}

/// Reconnects. Lets game time pass only if the reconnect window opens, because its button works only after a countdown.
/// Returns false if the player does not get back into the game.
bool Hand::ComeBackAtOnce(Recall& recall) {
    for (int frames = 0; frames < 200; ++frames) {
        Game::Frame(0);
        Lockstep::Settle();
        if (IsPlaying() && !MapMgr::isMapInitializeLoading && !Game::IsOpen("ReConnectUI")) return true;
        if (Game::Top() != "ReConnectUI") continue;
        Lockstep::Play(6);
        recall.Look();
        Game::Find("ReConnectUI/closeBtn").Get<Button>()->clicked();
    }
    return false;
}

/// Checks that the player would lose nothing if the game was killed now. Starts a second game from the saved files for
/// this.
void Hand::LookAfterKill(const Recall& recall, int heard) {
    tell(Format("killed after {0} messages", heard));
    const bool areSparksInTheAir = ArePowersInTheAir();
    const Shown found = Game::ShownAfterKill();
    Game::TheRelay().Release();
    Lockstep::Settle();
    for (int frames = 0; frames < 3; ++frames) {  // several frames, because a reply may lead to another request
        Game::Frame(0);
        Lockstep::Settle();
    }
    const std::vector<int> requests = Recall::RequestsSent();
    // If something seems lost, let flying sparks land in this game, too. In the second game, they have already taken
    // effect.
    if (areSparksInTheAir && !recall.WhatIsLost(found, requests, Shown::Now()).empty()) Lockstep::Play(5);
    recall.Expect(found, "a kill", requests, Shown::Now());
}

bool Hand::LeaveInBackground() {
    StayAway(dice.OneIn(2) ? 5s : 300s);
    return true;
}

/// Lets hours or days pass with the game on the screen or in the background.
bool Hand::LetDaysPass() {
    const std::chrono::seconds time = dice.OneIn(3) ? 24h * (1 + dice.Below(6)) : 1h * (1 + dice.Below(24));
    const bool isAway = dice.OneIn(2);
    tell(Format("{0} hours{1}", time / 1h, isAway ? " away" : ""));
    if (isAway) {
        StayAway(time);
    } else {
        ClockControl::Jump(static_cast<double>(time.count()));
    }
    return true;
}

bool Hand::HearNews() {
    if (!IsPlaying()) return false;
    const std::string news = dice.AnyOf(kNews);
    tell(news);
    return Game::Server().Control(news).empty();
}

void Hand::Remember(const AccountData& account) {
    if (account.platformUID.empty()) {
        PlayerProfile::SaveGuestAccountData(account);
    } else {
        PlayerProfile::SaveThirdpartyAccount(account);
    }
}

/// Signs the player out, as the platform can do at any time. Then signs in the previous player, or a new one.
bool Hand::ChangePlayer() {
    if (!IsPlaying()) return false;
    const std::optional<AccountData> next = std::exchange(formerPlayer, *LoginState::UserAccount());
    Interruptions::SignOut();
    Lockstep::Play(1);
    if (next) {
        Remember(*next);
    } else {
        PlayerProfile::DeleteKey(PlayerProfile::KeySignedOutGuest);  // makes the next guest a new player
    }
    LoginUIModel::SetUserAccount(nullptr);
    VersionControl::RequestGameControl();
    return true;
}
