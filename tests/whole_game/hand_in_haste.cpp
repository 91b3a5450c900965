// What the hand does too early: it leaves while something is under way, and taps before it has looked.
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/life.h"
#include "engine/text/label.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "game/recall.h"
#include "game/relay.h"
#include "hand.h"
#include "lockstep.h"

namespace {

/// What would get a tap, and what it says.
std::pair<const SceneObject*, std::string> Under(Vec2 point) {
    const SceneObject* taker = Sight::TakerAt(point);
    std::string words;
    if (taker) {
        for (const Label* label : taker->GetAllBelow<Label>()) words += label->Text() + "|";
    }
    return {taker, words};
}

/// What the player has to pay with.
std::vector<std::int64_t> Purse() {
    const PlayerData& player = PlayerModel::Data();
    return {player.CurrentGem(), player.CurrentGold(), player.CurrentStone(), player.CurrentAP()};
}

}  // namespace

/// HAND_HABITS="leave,close,tap twice"
bool Hand::HasHabit(std::string_view habit) {
    static const char* const wanted = std::getenv("HAND_HABITS");
    return wanted && std::string_view(wanted).find(habit) != std::string_view::npos;
}

/// What has been released is spent: at home he finds the land cured that it would have reached.
bool Hand::LeaveWhilePowersFly() {
    if (!IsPlaying() || !Sight::IsAtHome()) return false;
    const int need = NeedOfLand();
    tell(Format("leave while powers fly; the land needs {0}", need));
    for (const Control& control : Sight::Controls()) {
        const auto door = control.name == "MainUI/chapterButton" ? Sight::Reach(control) : std::nullopt;
        if (door) Game::Tap(*door);
    }
    Lockstep::Play(0.5 + dice.Part());
    if (Sight::IsAtHome() || !RestAtHome() || !trustsServer) return true;
    EXPECT_LE(NeedOfLand(), need) << "what the land still needs";
    return true;
}

/// As a phone does: it tells the game to save, and ends it. This one goes on to show what the player has left behind.
bool Hand::CloseAfterTap() {
    if (!IsPlaying() || !trustsServer) return false;
    Game::ForgetSent();
    Recall recall;
    Touch();
    Lockstep::Play(0.2 * (1 + dice.Below(5)));
    if (!IsPlaying()) return true;
    recall.Look();
    tell("close the game");
    Life::AppPaused(true);
    Lockstep::Settle();
    const Shown found = Game::ShownAfterKill();
    Life::AppPaused(false);
    Lockstep::Play(10);
    recall.Expect(found, "closing the game", Recall::RequestsSent(), Shown::Now());
    return true;
}

void Hand::PlayUnheard() {
    tell("play on a dead line");
    Game::TheRelay().Stall();
    for (int merges = 1 + dice.Below(4); merges > 0; --merges) {
        BringToEquals();
        Lockstep::Play(1);
    }
    Lockstep::Play(3);
}

/// Nothing is paid for what has come under his finger since the first tap.
void Hand::TapTwice(const Control& control, Vec2 point) {
    const double pause = 0.06 + 0.24 * dice.Part();
    tell(Format("press {0} twice within {1:F2} s", control.name, pause));
    const auto before = Under(point);
    Game::Tap(point);
    Game::Frame(pause);
    Lockstep::Settle();
    const bool isSame = Under(point) == before;
    const std::vector<std::int64_t> purse = Purse();
    Game::ForgetSent();
    Game::Tap(point);
    if (isSame || !trustsServer) return;
    const std::vector<std::int64_t> left = Purse();
    for (std::size_t index = 0; index < purse.size(); ++index)
        EXPECT_GE(left[index], purse[index]) << "paid for what he has not read";
    EXPECT_EQ(Recall::CountBookings(Recall::RequestsSent()), 0) << "bought what he has not read";
}
