// Moves that the player makes too early: leaving while something is in progress, and tapping without looking.
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/frame.h"
#include "engine/scene/life.h"
#include "engine/text/label.h"
#include "engine/ui/glance.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "game/recall.h"
#include "game/relay.h"
#include "hand.h"
#include "lockstep.h"
#include "protocol/messages.h"

namespace {

/// Returns the object that would receive a tap, and its text. Digits are left out, so that a clock does not count as a
/// change.
std::pair<const SceneObject*, std::string> Under(Vec2 point) {
    const SceneObject* taker = FindTaker(FirstWindowHit(point).object, TakesPress | TakesClick);
    std::string words;
    if (taker) {
        for (const Label* label : taker->GetAllBelow<Label>()) words += label->Text() + "|";
    }
    std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });
    return {taker, words};
}

/// The amounts of all currencies that the player had when this `Purse` was created.
struct Purse {
    std::array<std::int64_t, 4> amounts{PlayerModel::Data().CurrentGem(), PlayerModel::Data().CurrentGold(),
                                        PlayerModel::Data().CurrentStone(), PlayerModel::Data().CurrentAP()};

    bool IsLessThan(const Purse& other) const {
        return !std::ranges::equal(amounts, other.amounts, std::greater_equal());
    }
};

/// True if no request that moves money or goods was sent since message number `sinceSent`. Requests that need not wait
/// for each other don't count, nor do those for festival tickets, because creatures find tickets at any moment.
bool HasBookedNothing(std::size_t sinceSent) {
    const std::vector<int> requests = Recall::RequestsSent(sinceSent);
    return Recall::CountInQueue(sinceSent) == std::ranges::count(requests, CmdProto::FestivalGetDailyTicket);
}

}  // namespace

/// Leaves the home map while purification powers are flying. Checks that they have cured the land nevertheless.
bool Hand::LeaveWhilePowersFly() {
    if (!IsPlaying() || !Sight::IsAtHome() || WillRaidDarkenLand()) return false;
    const int need = NeedOfLand();
    tell(Format("leave while powers fly; the land needs {0}", need));
    for (const Control& control : Sight::Controls()) {
        const auto door = control.name == "MainUI/chapterButton" ? Sight::Reach(control) : std::nullopt;
        if (door) Game::Tap(*door);
    }
    Lockstep::Play(0.5 + dice.Part());
    if (Sight::IsAtHome() || !RestAtHome() || !trustsServer) return true;
    EXPECT_LE(NeedOfLand(), need) << "the land must not need more than before";
    return true;
}

/// Makes a touch, and sends the game to the background soon after it. Checks in a second game that nothing would be
/// lost if the phone closed this one.
bool Hand::CloseAfterTap() {
    if (!IsPlaying() || !trustsServer) return false;
    Recall recall;
    Touch();
    Lockstep::Play(0.2 * (1 + dice.Below(5)));
    if (!IsPlaying() || WouldLoadSettle()) return true;
    recall.Look();
    tell("close the game");
    Life::AppPaused(true);
    Lockstep::Settle();
    const Shown found = Game::ShownAfterKill();
    Life::AppPaused(false);
    Lockstep::Play(10);
    recall.Expect(found, "closing the game", {}, Shown::Now());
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

/// Taps twice. Checks that the second tap does not pay for anything that the player had no time to read, and that a
/// double tap does not pay twice.
void Hand::TapTwice(Vec2 point) {
    const bool wasPlaying = IsPlaying();
    const double begin = FrameClock::RealTime();
    const auto before = Under(point);
    const Purse full;
    std::size_t sent = Game::TheRelay().Sent().size();
    Game::Tap(point);
    Game::Frame(0.01 * dice.Below(20));
    Lockstep::Settle();
    const Purse left;
    const bool hasCost = left.IsLessThan(full) || !HasBookedNothing(sent);
    const bool isMeant = FrameClock::RealTime() - begin >= Glance::kDoubleTap;
    const bool isRead = Under(point) == before && (isMeant || !hasCost);
    sent = Game::TheRelay().Sent().size();
    HastyTap(point);
    // not checked if the player was not in the game before: a login changes the currencies and sends requests by itself
    if (isRead || !trustsServer || !wasPlaying) return;
    EXPECT_FALSE(Purse().IsLessThan(left)) << "the second tap paid for something that the player had no time to read";
    EXPECT_TRUE(HasBookedNothing(sent)) << "the second tap booked something that the player had no time to read";
}
