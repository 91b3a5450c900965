#include "game/recall.h"

#include <google/protobuf/descriptor.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <ranges>

#include "core/app/game_state.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "engine/base/files.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/board/map_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/reply_rules.h"

namespace fs = std::filesystem;

namespace {

std::string NameOf(int cmd) {
    const google::protobuf::FileDescriptor& file = *CmdProto::AccessCmd_descriptor()->file();
    std::string name = Format("0x{0:X}", cmd);
    for (int index = 0; index < file.enum_type_count(); ++index) {
        const google::protobuf::EnumDescriptor& part = *file.enum_type(index);
        for (int each = 0; each < part.value_count(); ++each) {
            // the last match wins, because the first may be a marker such as "LoginCmdBegin"
            if (part.value(each)->number() == cmd) name = part.value(each)->name();
        }
    }
    return name;
}

constexpr const char* kNothing = "nothing";

std::string At(const Facts& facts, const std::string& place) {
    const auto fact = facts.find(place);
    return fact == facts.end() ? kNothing : fact->second;
}

bool MayBeUnknown(Kept::Kind kind) {
    return kind == Kept::Fetched || kind == Kept::Counted;
}

bool IsMore(const std::string& count, const std::string& than) {
    return std::atoll(count.c_str()) > std::atoll(than.c_str());
}

/// True if requests with this command can be bookings, which move money or goods.
bool IsBooking(int cmd) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    return row && row->lost.bookings != LostAnswer::Types{};
}

/// True if requests with this command can change something although they are no bookings, such as the search for an
/// opponent, which uses up a free raid.
bool ChangesWithoutBooking(int cmd) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    return row && !IsBooking(cmd) && !row->Asks(0) && row->lost.settledBy.empty();
}

/// True for boards that exist only on the device. A kill may cost the last seconds of play there.
bool IsOwnBoard(const std::string& map) {
    const auto state = static_cast<GameState>(std::atoi(map.c_str()));
    return state == GameState::LevelModel || state == GameState::EventTemplate || state == GameState::PlunderMode;
}

/// Returns the first field of the message. If one command serves a whole feature, this field says what is requested.
int TypeOf(const MsgData& frame) {
    GameProto::Easter_egg_event event;  // can read the first field of any message
    return event.ParseFromString(frame.data.value_or("")) ? event.type() : 0;
}

/// True if the message is a request that may change something on the server. Reports, which have even flow numbers,
/// don't count.
bool MayBook(const MsgData& frame) {
    if (frame.flow % 2 == 0 || frame.cmd < CmdProto::AccessCmdEnd) return false;
    if (IsBooking(frame.cmd)) return !FindReplyRow(frame.cmd + 1)->Asks(TypeOf(frame));
    return NameOf(frame.cmd).find("Get") == std::string::npos;
}

/// True if an area was sealed at the interruption and is open now. A bought area opens only when the camera has reached
/// it, or at the next load.
bool HasAreaOpened(const Shown& before, const Shown& now) {
    const Facts &land = before.kinds[Kept::Cured], &found = now.kinds[Kept::Cured];
    // cured cells without a seal have no fact
    return !found.empty() && std::ranges::any_of(land, [&](const auto& fact) {
        return fact.second.starts_with("dead 0") && !found.contains(fact.first);
    });
}

struct Losses {
    /// Each text lists facts, one per line: those that were lost, those that the requests left unchanged, and those
    /// that the requests changed.
    std::string lost, undone, done;
};

/// The values of one fact at the moments that are compared.
struct Moments {
    Kept::Kind kind;
    std::string place;
    std::string first;  ///< before the first request
    std::string was;    ///< when the connection ended or the game was killed
    std::string is;     ///< afterwards
    std::string will;   ///< once all replies have arrived; equal to `was` if unknown

    bool IsClaimed() const { return kind == Kept::Counted && IsMore(first, is); }
    bool HasStayed() const { return is == was; }
    /// True if the value rose before the interruption and stayed. Requests without a reply can't cause that.
    bool IsEarnedBefore() const { return HasStayed() && IsMore(was, first); }
    /// True if the player's moves changed the value, not a purchase or a claim.
    bool IsPlay() const {
        return kind == Kept::OnMap || kind == Kept::Cured || kind == Kept::Played ||
               (kind == Kept::Counted && !IsClaimed()) || IsEarnedBefore();
    }
};

class Comparison {
public:
    const Shown& found;
    /// what the player was shown, from before the first request until the interruption
    const std::vector<Shown>& before;
    const std::optional<Shown>& booked;  ///< what the player would have seen after all replies; known only after a kill
    const std::vector<int>& requests;
    const bool mayTasksEnd;  ///< true if flying powers or a new area may have completed tasks

    Losses Run() const {
        Losses losses;
        for (int kind = 0; kind < Kept::kKinds; ++kind) {
            Facts places = found.kinds[kind];
            for (const Shown& each : before) places.insert(each.kinds[kind].begin(), each.kinds[kind].end());
            for (const auto& [place, any] : places) Judge(FactAt(static_cast<Kept::Kind>(kind), place), losses);
        }
        return losses;
    }

private:
    Moments FactAt(Kept::Kind kind, const std::string& place) const {
        const auto at = [&](const Shown& shown) { return At(shown.kinds[kind], place); };
        const std::string was = at(before.back()), will = booked ? at(*booked) : was;
        const bool isUnknown = will == kNothing && MayBeUnknown(kind);
        return {kind, place, at(before.front()), was, at(found), isUnknown ? was : will};
    }

    void Judge(const Moments& fact, Losses& losses) const {
        if (IsExplained(fact)) return;
        const std::string line = Format("\n  {0}: {1}; the player was shown: {2}", fact.place, fact.is, fact.was);
        if (IsNeitherBookedNorNot(fact)) {
            if (!MayBePlayedAgain(fact)) losses.lost += line;
            return;
        }
        // A guide's step is saved by a request of its own, so it may be missing although the others were booked.
        if (fact.place.starts_with("guide ")) return;
        if (fact.is == fact.first) {
            losses.undone += line;
        } else if ((fact.is == fact.was || fact.is == fact.will) && BelongsToRequests(fact)) {
            losses.done += line;
        }
    }

    bool IsExplained(const Moments& fact) const {
        if (fact.first == fact.was && fact.was == fact.will && fact.is == fact.was) return true;
        if (MayBeUnknown(fact.kind) && fact.was == kNothing) return true;
        // The player still has the count that was shown, so nothing is lost, even if the missing reply would have
        // raised it.
        if (fact.kind == Kept::Counted && fact.is == fact.was && !fact.IsClaimed()) return true;
        // Returning to the home map may complete tasks, which adds stars.
        if (fact.kind == Kept::Played && found.map != before.back().map && IsMore(fact.is, fact.was)) return true;
        // A completed task adds a star, and puts its reward on the map.
        if (mayTasksEnd && fact.kind == Kept::Played && IsMore(fact.is, fact.was)) return true;
        if (mayTasksEnd && fact.kind == Kept::OnMap && fact.was == kNothing) return true;
        return fact.kind == Kept::Energy && Asked(CmdProto::EnterLevel) > 0;
    }

    bool IsNeitherBookedNorNot(const Moments& fact) const {
        if (requests.empty() && !IsPaidWithMoney()) return fact.is != fact.was && fact.is != fact.will;
        const auto shows = [&](const Shown& each) { return At(each.kinds[fact.kind], fact.place) == fact.is; };
        return booked && CountsPlay() && fact.is != fact.will && std::ranges::none_of(before, shows);
    }

    bool MayBePlayedAgain(const Moments& fact) const {
        return booked && IsOwnBoard(before.back().map) && fact.IsPlay();
    }

    /// True if the value after the interruption shows that the requests were carried out. If the player was already
    /// shown this value before, a report may have caused it instead, because reports are never lost.
    bool BelongsToRequests(const Moments& fact) const {
        if (fact.IsEarnedBefore() || (!CountsPlay() && fact.IsPlay())) return false;
        return !fact.HasStayed() || before.front().reports == before.back().reports ||
               before.back().prices.contains(fact.place);
    }

    std::ptrdiff_t Asked(int cmd) const { return std::ranges::count(requests, cmd); }
    bool CountsPlay() const { return std::ranges::none_of(requests, &IsBooking); }
    bool IsPaidWithMoney() const { return found.kinds[Kept::Payment] != before.back().kinds[Kept::Payment]; }
};

}  // namespace

Recall::Recall(Shown now) : seen{std::move(now)} {}

void Recall::Look(Shown now) {
    seen.push_back(std::move(now));
}

std::vector<int> Recall::RequestsSent(std::size_t from) {
    std::vector<int> requests;
    const std::vector<MsgData> sent = Game::TheRelay().Sent();
    for (const MsgData& frame : sent | std::views::drop(from)) {
        if (MayBook(frame)) requests.push_back(frame.cmd);
    }
    return requests;
}

std::ptrdiff_t Recall::CountBookings(const std::vector<int>& requests) {
    return std::ranges::count_if(requests, &IsBooking);
}

std::ptrdiff_t Recall::CountInQueue(std::size_t from) {
    const std::vector<MsgData> sent = Game::TheRelay().Sent();
    return std::ranges::count_if(sent | std::views::drop(from), [](const MsgData& frame) {
        const ReplyRow* row = FindReplyRow(frame.cmd + 1);
        return row && row->lost.settledBy.empty() && row->Books(TypeOf(frame));
    });
}

std::string Recall::WhatIsLost(const Shown& now, const std::vector<int>& requests,
                               const std::optional<Shown>& answered) const {
    if (now.map.empty()) return "";
    const Shown& last = seen.back();
    const auto isLandAtRest = [](const Shown& shown) { return !shown.kinds[Kept::Cured].empty(); };
    const bool hasAreaOpened = HasAreaOpened(last, now);
    const bool canCompareLand =
        !hasAreaOpened && isLandAtRest(last) && isLandAtRest(now) && (!answered || isLandAtRest(*answered));
    // Makes facts that can't be compared count as unchanged, such as those of another map.
    const auto onSameMap = [&](Shown shown) {
        const bool isOther = shown.map != now.map;
        if (isOther) shown.kinds[Kept::OnMap] = last.kinds[Kept::OnMap];
        if (isOther || !isLandAtRest(shown)) shown.kinds[Kept::Cured] = last.kinds[Kept::Cured];
        if (last.map != now.map) shown.kinds[Kept::OnMap].clear();
        if (last.map != now.map || !canCompareLand) shown.kinds[Kept::Cured].clear();
        shown.kinds[Kept::Loose].clear();
        return shown;
    };
    std::vector<Shown> before;
    for (const Shown& each : seen) before.push_back(onSameMap(each));
    Shown found = onSameMap(now);
    ForgetNews(found, before.back());
    std::optional<Shown> booked;
    if (answered) ForgetGrownEnergy(booked.emplace(onSameMap(*answered)), before.back());
    const Losses losses = Comparison{found, before, booked, requests, hasAreaOpened || !isLandAtRest(last)}.Run();
    // A request was carried out only in part if some of its changes are missing and others are there. With several
    // requests that change something, this is normal, because the server may have received only some of them.
    const auto changing = CountBookings(requests) + (std::ranges::any_of(requests, &ChangesWithoutBooking) ? 1 : 0);
    const bool isHalf = !requests.empty() && !losses.undone.empty() && !losses.done.empty() && changing <= 1;
    if (!isHalf) return losses.lost;
    return losses.lost + "\n half of it is there; undone:" + losses.undone + "\n but:" + losses.done;
}

void Recall::Expect(const Shown& now, const std::string& afterWhat, const std::vector<int>& requests,
                    const std::optional<Shown>& answered) const {
    const std::string lost = WhatIsLost(now, requests, answered);
    if (lost.empty()) return;
    std::string text = Format("LOST after {0}, on map {1} then {2}, open:", afterWhat, seen.back().map, now.map);
    for (const int cmd : requests) text += " " + NameOf(cmd);
    text += lost;
    const char* wish = std::getenv("HAND_RECALLS");
    if (wish && wish == std::string_view("tell")) {
        std::cerr << text << std::endl;
    } else {
        ADD_FAILURE() << text;
    }
}

// --- in journeys

namespace {

bool MayBeKilled() {
    return NetMgr::GetClientState() == SocketState::Connected && !RunningGame::IsAutoReconnecting &&
           !MapMgr::isMapInitializeLoading && !Game::TheRelay().IsHolding() &&
           LoginState::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !Game::IsOpen("LoginUI");
}

/// Returns true for the first two calls with each command. Files in the folder count the calls of all tests.
bool IsWorthTrying(int cmd, const std::string& folder) {
    constexpr int kTries = 2;
    for (int count = 0; count < kTries; ++count) {
        const std::string file = Format("{0}/{1}.{2}", folder, NameOf(cmd), count);
        if (fs::exists(file)) continue;
        WriteFile(file, testing::UnitTest::GetInstance()->current_test_info()->name());
        return true;
    }
    return false;
}

}  // namespace

void Recall::KillDuringJourney(void (*deliver)()) {
    static const char* const folder = std::getenv("JOURNEY_KILLS");
    static std::optional<Recall> recall;
    static bool isTrying = false;
    if (!folder || isTrying || std::getenv("SAVED_GAME")) return;
    if (!MayBeKilled()) return recall.reset();
    isTrying = true;
    Relay& relay = Game::TheRelay();
    const std::size_t sentBefore = relay.Sent().size();
    relay.Stall();
    deliver();
    const std::vector<int> requests = RequestsSent(sentBefore);
    bool isWorthTrying = false;
    for (const int cmd : requests) isWorthTrying = IsWorthTrying(cmd, folder) || isWorthTrying;
    if (isWorthTrying && recall) {
        recall->Look();
        const Shown unheard = Game::ShownAfterKill();
        relay.PassOn(1000);
        deliver();
        const Shown heard = Game::ShownAfterKill();
        relay.Release();
        deliver();
        const Shown answered = Shown::Now();
        const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
        recall->Expect(unheard, "a kill before the server hears, in " + test, requests, answered);
        recall->Expect(heard, "a kill before it answers, in " + test, requests, answered);
    } else {
        relay.Release();
        deliver();
    }
    if (relay.Sent().size() != sentBefore || !recall) recall.emplace();
    isTrying = false;
}
