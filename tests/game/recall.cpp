#include "game/recall.h"

#include <google/protobuf/descriptor.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "account/login/login_ui_model.h"
#include "core/app/game_mgr.h"
#include "core/app/game_state.h"
#include "engine/base/files.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "net/reply_rules.h"
#include "protocol/messages.h"

namespace fs = std::filesystem;

namespace {

/// By the beginning of their names.
constexpr std::string_view kLooseFacts[] = {
    "dot of activity",      // is saved when the game leaves the screen, so a kill brings it back
    "chat switches",        // the same
    "league technologies",  // the other members donate meanwhile
    "league member",        // and others join
    "league shop",          // is drawn anew when its time is over
    "vip shop",             // offers a free draw then
};

std::string NameOf(int cmd) {
    const google::protobuf::FileDescriptor& file = *CmdProto::AccessCmd_descriptor()->file();
    std::string name = Format("0x{0:X}", cmd);
    for (int index = 0; index < file.enum_type_count(); ++index) {
        const google::protobuf::EnumDescriptor& part = *file.enum_type(index);
        for (int each = 0; each < part.value_count(); ++each) {
            if (part.value(each)->number() == cmd) name = part.value(each)->name();  // the first may only be "…Begin"
        }
    }
    return name;
}

constexpr const char* kNothing = "nothing";

std::string At(const Facts& facts, const std::string& place) {
    const auto fact = facts.find(place);
    return fact == facts.end() ? kNothing : fact->second;
}

/// The server pays or grants something.
bool IsBooking(int cmd) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    return row && row->lost.bookings != LostAnswer::Types{};
}

/// Of jars and tasks, which the device counts.
bool IsProgress(const std::string& place) {
    return place.starts_with("activity") || place.starts_with("jar") || place.starts_with("seven");
}

/// What moves on the board has its reports, and stays whatever becomes of a purchase at the same time. Only a request
/// that counts such moves belongs to them. What has left the board is no longer among what was shown there.
bool IsPlay(const std::string& place, const Shown& shown) {
    constexpr std::string_view kMoves[] = {"object", "land", "creature", "handbook", "guide"};
    return shown.ofMap.contains(place) || place == "experience" || place == "stars" || IsProgress(place) ||
           std::ranges::any_of(kMoves, [&](std::string_view start) { return place.starts_with(start); });
}

bool IsCoin(const std::string& held) {
    return held.starts_with(TextOf(MapObject::OBJECT_TYPE_ANNIVERSARY_CURRENCY));
}
std::ptrdiff_t CoinsOn(const Facts& board) {
    return std::ranges::count_if(
        board, [](const auto& fact) { return fact.first.starts_with("object") && IsCoin(fact.second); });
}

/// Of a map that only the device has. A kill may cost the last seconds of play there.
bool IsOwnBoard(const std::string& map) {
    const auto state = static_cast<GameState>(std::atoi(map.c_str()));
    return state == GameState::LevelModel || state == GameState::EventTemplate || state == GameState::PlunderMode;
}

/// Reports have even numbers; they have their journal. Of the others, questions change nothing.
bool MayBook(const MsgData& frame) {
    if (frame.flow % 2 == 0 || frame.cmd < CmdProto::AccessCmdEnd) return false;
    return IsBooking(frame.cmd) || NameOf(frame.cmd).find("Get") == std::string::npos;
}

/// At home a guide may begin, and what has come there meanwhile is entered in the handbook.
Facts WithoutArrival(Facts facts) {
    std::erase_if(facts, [](const auto& fact) {
        return fact.first.starts_with("handbook entry") || fact.first.starts_with("guide");
    });
    return facts;
}

struct Losses {
    std::string lost, undone, done;  ///< a line for each fact
};

/// One fact at the moments that count.
struct Moments {
    std::string place;
    std::string first;  ///< before the first request
    std::string was;    ///< when the line broke or the game was killed
    std::string is;     ///< afterwards
    std::string will;   ///< with all answers, where that is known; else as it was
};

class Comparison {
public:
    const Facts& found;
    const std::vector<Facts>& before;    ///< begins with what was shown before the first request
    const std::optional<Facts>& booked;  ///< what the answers would bring; known after a kill only
    const std::vector<int>& requests;
    const Shown& shown;

    Losses Run() const {
        Facts places = found;
        for (const Facts& each : before) places.insert(each.begin(), each.end());
        Losses losses;
        for (const auto& [place, any] : places) {
            const std::string was = At(before.back(), place);
            const Moments fact{place, At(before.front(), place), was, At(found, place),
                               booked ? At(*booked, place) : was};
            if (Recall::IsLoose(place) || IsExplained(fact)) continue;
            const std::string line = Format("\n  {0}: {1}; the player was shown: {2}", place, fact.is, was);
            if (IsNeitherBookedNorNot(fact)) {
                if (!MayBePlayedAgain(fact)) losses.lost += line;
            } else if (fact.is == fact.first) {
                losses.undone += line;
            } else if ((fact.is == was || fact.is == fact.will) && BelongsToRequests(fact)) {
                losses.done += line;
            }
        }
        return losses;
    }

private:
    bool IsExplained(const Moments& fact) const {
        const auto& [place, first, was, is, will] = fact;
        if (first == was && was == will && is == was) return true;
        // Each map asks for the seven days anew. And what an answer would have counted was not shown yet.
        if (place.starts_with("seven") && is == first && was == kNothing) return true;
        if (IsProgress(place) && is == was) return true;
        if (place.starts_with("mail") && (is == kNothing || was == kNothing)) return true;  // a load brings the list
        return place == "energy" && Asked(CmdProto::EnterLevel) > 0;  // the chapter's next start costs no more
    }

    bool IsNeitherBookedNorNot(const Moments& fact) const {
        if (requests.empty() && !IsPaidWithMoney()) return fact.is != fact.was;
        const auto shows = [&](const Facts& each) { return At(each, fact.place) == fact.is; };
        return booked && CountsPlay() && fact.is != fact.will && std::ranges::none_of(before, shows);
    }

    bool MayBePlayedAgain(const Moments& fact) const {
        return booked && IsOwnBoard(shown.map) && IsPlay(fact.place, shown);
    }

    /// A coin of the anniversary goes from its cell to the bag, whatever else has moved; of several, some may go.
    bool BelongsToRequests(const Moments& fact) const {
        const auto coins = Asked(CmdProto::AnniversaryCmdCollectCurrency);
        if (coins == 0) return CountsPlay() || !IsPlay(fact.place, shown);
        const bool takesCoin = CoinsOn(found) < CoinsOn(before.front());
        return coins == 1 && (fact.place.starts_with("bag") || (takesCoin && IsCoin(fact.first)));
    }

    std::ptrdiff_t Asked(int cmd) const { return std::ranges::count(requests, cmd); }
    bool CountsPlay() const { return std::ranges::none_of(requests, &IsBooking); }

    /// No request tells of that.
    bool IsPaidWithMoney() const {
        return std::ranges::any_of(found, [&](const auto& fact) {
            return fact.first.starts_with("paid goods") && At(before.back(), fact.first) != fact.second;
        });
    }
};

}  // namespace

bool Recall::IsLoose(const std::string& fact) {
    return std::ranges::any_of(kLooseFacts, [&](std::string_view start) { return fact.starts_with(start); });
}

Recall::Recall() {
    Look();
}

void Recall::Look() {
    seen.push_back(Shown::Now());
}

std::vector<int> Recall::RequestsSent(std::size_t from) {
    std::vector<int> requests;
    const std::vector<MsgData> sent = Game::TheRelay().Sent();
    for (std::size_t index = std::min(from, sent.size()); index < sent.size(); ++index) {
        if (MayBook(sent[index])) requests.push_back(sent[index].cmd);
    }
    return requests;
}

void Recall::Expect(const Shown& now, const std::string& afterWhat, const std::vector<int>& requests,
                    const std::optional<Shown>& answered) const {
    if (seen.empty() || now.map.empty()) return;
    const bool isSameMap = now.map == seen.back().map;
    const auto factsOf = [&](Shown shown) {
        if (shown.map != seen.back().map) shown.ofMap = seen.back().ofMap;  // he has come from another map since
        return isSameMap ? shown.All() : WithoutArrival(shown.ofPlayer);
    };
    std::vector<Facts> before;
    for (const Shown& each : seen) before.push_back(factsOf(each));
    Facts found = isSameMap ? now.All() : WithoutArrival(now.ofPlayer);
    ForgetNews(found, before.back());
    std::optional<Facts> booked;
    if (answered) booked = factsOf(*answered);
    const Losses losses = Comparison{found, before, booked, requests, seen.back()}.Run();
    // A change that was already shown and is gone, beside one that stays.
    const bool isHalf =
        !losses.undone.empty() && !losses.done.empty() && std::ranges::count_if(requests, &IsBooking) <= 1;
    if (losses.lost.empty() && !isHalf) return;
    std::string text = Format("LOST after {0}, on map {1} then {2}, open:", afterWhat, seen.back().map, now.map);
    for (const int cmd : requests) text += " " + NameOf(cmd);
    text += losses.lost;
    if (isHalf) text += "\n half of it is there; undone:" + losses.undone + "\n but:" + losses.done;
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
    return NetMgr::GetClientState() == SocketState::Connected && !GameMgr::IsAutoReconnecting &&
           !MapMgr::isMapInitializeLoading && !Game::TheRelay().IsHolding() &&
           LoginUIModel::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !Game::IsOpen("LoginUI");
}

/// Each command in two journeys.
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
