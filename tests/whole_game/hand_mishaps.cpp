// What happens to the hand while it plays.
#include "account/login/login_ui_model.h"
#include "core/app/game_mgr.h"
#include "engine/scene/life.h"
#include "game/game.h"
#include "game/relay.h"
#include "hand.h"
#include "lockstep.h"
#include "net/net_mgr.h"
#include "server/game_server.h"
#include "storage/player_profile.h"

namespace {

/// Control commands of the server; one that makes no sense just now is refused, and nothing happens.
constexpr const char* kNews[] = {"mail 1 500",       "mail 3 300",       "mail 10103 3 50101 3",
                                 "say world Hello",  "say league Hello", "banner A notice",
                                 "league applicant", "ban 60",           "boss-life 10"};

void StayAway(std::chrono::seconds time) {
    Life::AppPaused(true);
    Lockstep::Settle();
    ClockControl::Jump(static_cast<double>(time.count()));
    Life::AppPaused(false);
}

}  // namespace

bool Hand::IsPlaying() {
    return NetMgr::GetClientState() == SocketState::Connected && !GameMgr::IsAutoReconnecting &&
           LoginUIModel::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !Game::IsOpen("LoginUI");
}

/// The replies come when he has long gone on to something else.
bool Hand::TouchOnSlowLine() {
    Lockstep::isLineStalled = true;
    for (int touches = 1 + dice.Below(4); touches > 0; --touches) {
        Touch();
        Lockstep::Play(0.5);
    }
    Lockstep::isLineStalled = false;
    tell("the line is back");
    return true;
}

/// What he does last is not heard, or heard and not answered.
bool Hand::LoseConnection() {
    if (NetMgr::GetClientState() != SocketState::Connected) return false;
    TouchOnSlowLine();
    const bool isHeard = dice.OneIn(2), isLong = dice.OneIn(6);
    if (isHeard) {
        Game::TheRelay().Hold(Relay::kEveryCommand);
        Lockstep::Settle();
    }
    tell(Format("cut{0}{1}", isHeard ? ", heard" : "", isLong ? ", for long" : ""));
    if (isLong) Game::Server().Control("web-down 1");
    Game::CutConnection();
    Game::TheRelay().Release();
    Lockstep::Play(isLong ? 30 : 1);
    Game::Server().Control("web-down 0");
    return true;
}

bool Hand::LeaveInBackground() {
    StayAway(dice.OneIn(2) ? 5s : 300s);
    return true;
}

/// With the game on the screen, or in the background.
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

/// A guest has no button for it: the platform signs him out, in whatever window. A new player follows, or the last one.
bool Hand::ChangePlayer() {
    if (!IsPlaying()) return false;
    const std::optional<AccountData> next = std::exchange(formerPlayer, *LoginUIModel::UserAccount());
    GameMgr::SignOut();
    Lockstep::Play(1);
    if (next && next->platformUID.empty()) {
        PlayerProfile::SaveGuestAccountData(*next);
    } else if (next) {
        PlayerProfile::SaveThirdpartyAccount(*next);
    } else {
        PlayerProfile::DeleteKey(PlayerProfile::KeySignedOutGuest);  // the next guest is a new one
    }
    LoginUIModel::SetUserAccount(nullptr);
    GameMgr::RequestGameControl();
    return true;
}
