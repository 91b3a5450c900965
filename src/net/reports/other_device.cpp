#include "net/reports/other_device.h"

#include <algorithm>
#include <boost/json.hpp>

#include "core/app/running_game.h"
#include "core/player/player_record.h"
#include "core/player/unanswered/own_deed.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/parts.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/dialogs/question.h"
#include "ui/notices/news.h"

namespace {

constexpr std::string_view kMarkMember = "MARK";

/// What this device knows about other devices' changes to the garden. `OtherDevice` explains the marks.
struct Garden {
    std::string found;       ///< the latest mark that was seen on the server
    std::string left;        ///< this device's newer mark, until it has been seen on the server; else empty
    bool isInDoubt = false;  ///< true if another device may have changed the garden
    bool hasGoneOn = false;  ///< true if another device's changes still have to be loaded
    bool needsMark = false;  ///< true if this device must save a new mark before it changes the garden
    bool isShared = false;   ///< true if another device has logged in at least once
    bool hasLost = false;    ///< true if the player must still be told that unsent changes were dropped
    bool isVisited = true;   ///< true if another device may have logged in since this one last created a mark
    std::string Mark() const { return left.empty() ? found : left; }
};
BOOST_DESCRIBE_STRUCT(Garden, (), (found, left, isInDoubt, hasGoneOn, needsMark, isShared, hasLost, isVisited))

constexpr PlayerRecord<Garden> kGarden("Garden");

/// Name of a preference that is set while a login waits for its answer. All players share it, because the game may not
/// know the player before the answer arrives.
constexpr std::string_view kAwaitedLogin = "AwaitedLogin";
constinit bool hasLostLogin = false;

struct Memory {
    int user = 0;
    Garden garden;
    bool wasInDoubt = false;     ///< `isInDoubt` before the current login
    bool hasNoMark = false;      ///< true if `FindOut` found no mark on the server, so `FindOutBy` has to decide
    bool isMarkMissing = false;  ///< true if the loaded game has no mark or an unexpected one, so a new one is needed
    std::string guides;          ///< the tutorials' progress on the server, without the mark
};

/// Returns what is known about the player who is logging in or playing.
Memory& Now() {
    static Memory memory;
    const int user = PlayerModel::Data().UserID();
    if (memory.user == user) return memory;
    // Assume that another device may have changed the garden. The answer to an earlier login may have been lost, and
    // `BeforeLogin` could not record this without knowing the player.
    memory = {.user = user, .garden = kGarden.Load().value_or(Garden()), .wasInDoubt = true};
    return memory;
}

void Save() {
    kGarden.Save(Now().garden);
}

boost::json::object MembersOf(std::string_view guides) {
    boost::system::error_code error;
    const boost::json::value document = boost::json::parse(guides, error);
    return document.is_object() ? document.get_object() : boost::json::object();
}

std::string TakeMark(boost::json::object& members) {
    const auto* mark = members.if_contains(kMarkMember);
    const std::string text = mark && mark->is_string() ? std::string(mark->get_string()) : "";
    members.erase(kMarkMember);
    return text;
}

/// Stores the server's mark. If it has changed, also clears `left`: the server has either received `left`, or `left` is
/// out of date.
void Find(const std::string& mark) {
    Garden& garden = Now().garden;
    if (garden.found == mark) return;
    garden.found = mark;
    garden.left.clear();
}

/// Returns the report number at the end of a mark. It belongs to the home map's last report at the time when the mark
/// was created.
std::optional<int> CountIn(const std::string& mark) {
    return ReadNumber<int>(std::string_view(mark).substr(mark.rfind(' ') + 1));
}

void EndDoubt(const std::string& mark, bool hasGoneOn) {
    if (hasGoneOn) {
        const std::optional<int> heard = CountIn(mark);
        Now().garden.hasLost |= heard && NetMgr::LastKeptNumber(MapMode::Normol) > *heard;
        Debug::Log("The garden has gone on elsewhere, and what waits here is dropped");
        if (RunningGame::IsAutoReconnecting) RunningGame::Event_ReloadWanted();
        // clear the reports last, because the game has just left the map, which creates more reports
        NetMgr::ClearAllMessages();
    }
    Find(mark);
    Garden& garden = Now().garden;
    if (hasGoneOn) garden.left.clear();
    garden.hasGoneOn |= hasGoneOn;
    garden.isShared |= hasGoneOn;
    garden.isInDoubt = false;
    // no new mark is needed if `left` already holds one
    garden.needsMark = garden.left.empty();
    Save();
}

void TellWhatIsLost() {
    constexpr int kTitle = 20300017, kContent = 20300029, kUnderstood = 23800031;
    if (!std::exchange(Now().garden.hasLost, false)) return;
    Save();
    Information{L10NMgr::GetText(kTitle), L10NMgr::GetText(kContent), L10NMgr::GetText(kUnderstood)}.Show();
}

}  // namespace

bool OtherDevice::HasGoneOn() {
    return Now().garden.hasGoneOn;
}

// --- the login

void OtherDevice::BeforeLogin() {
    hasLostLogin |= Preferences::GetInt(kAwaitedLogin) != 0;
    Preferences::SetInt(kAwaitedLogin, 1);
    Preferences::SaveChanges();
    Memory& now = Now();
    if (now.user == 0) return;
    now.wasInDoubt = std::exchange(now.garden.isInDoubt, true);
    if (!now.wasInDoubt) Save();
}

void OtherDevice::AfterLogin(bool wasHereLast) {
    Memory& now = Now();
    now.garden.isInDoubt = now.wasInDoubt || !wasHereLast;
    now.garden.isShared |= !wasHereLast;
    now.garden.isVisited |= std::exchange(hasLostLogin, false) || !wasHereLast;
    Preferences::SetInt(kAwaitedLogin, 0);
    Save();
}

void OtherDevice::AfterRegistration() {
    Now().garden = {};
    Save();
}

bool OtherDevice::IsInDoubt() {
    return Now().garden.isInDoubt;
}

void OtherDevice::FindOutBy(std::string_view guides) {
    boost::json::object members = MembersOf(guides);
    const std::string mark = TakeMark(members);
    const Garden& garden = Now().garden;
    Now().hasNoMark = mark.empty();
    if (!mark.empty()) EndDoubt(mark, mark != garden.found && mark != garden.left);
}

void OtherDevice::FindOutBy(const std::map<MapMode, int>& counts) {
    if (!std::exchange(Now().hasNoMark, false)) return;
    const bool hasGoneOn = std::ranges::any_of(counts, [](const auto& each) {
        const int first = NetMgr::FirstNumber(each.first);
        return first != 0 && first <= each.second;
    });
    EndDoubt("", Now().garden.isShared && hasGoneOn);
}

// --- the load

void OtherDevice::BeginLoad(std::string_view guides) {
    NetMgr::DropHeld();
    OwnDeed::BeginLoad();
    Memory& now = Now();
    boost::json::object members = MembersOf(guides);
    const std::string mark = TakeMark(members);
    now.isMarkMissing = mark.empty() || mark != now.garden.Mark();
    Find(mark);
    now.guides = members.empty() ? "" : boost::json::serialize(members);
    Save();
}

void OtherDevice::EndLoad() {
    if (std::exchange(Now().garden.hasGoneOn, false)) Save();
    if (Now().garden.hasLost) TellWhenFree(&TellWhatIsLost);
    if (!Now().garden.needsMark) LeaveMark();
}

bool OtherDevice::IsOnlyLooking() {
    const Garden& garden = Now().garden;
    return garden.needsMark && garden.isShared && garden.isVisited;
}

// --- marks

void OtherDevice::LeaveMark() {
    const Memory& now = Now();
    NetMgr::SendHeldBehind(now.garden.needsMark || now.isMarkMissing ? now.guides : "");
}

std::string OtherDevice::WithMark(std::string_view guides) {
    Memory& now = Now();
    Garden& garden = now.garden;
    if (garden.needsMark || now.isMarkMissing) {
        garden.needsMark = now.isMarkMissing = garden.isVisited = false;
        garden.left = Format("{0} {1} {2}", Device::UniqueId(), WallClock::Utc(), NetMgr::LastNumber(MapMode::Normol));
        Save();
    }
    now.guides = guides;
    if (garden.Mark().empty()) return now.guides;
    boost::json::object members = MembersOf(guides);
    members[kMarkMember] = garden.Mark();
    return boost::json::serialize(members);
}
