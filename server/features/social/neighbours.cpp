#include <random>

#include "engine/base/clock.h"
#include "server/feature.h"
#include "server/features/festival/schedule.h"
#include "server/features/social/chat.h"
#include "server/features/social/social.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

// Lets the bots write in the chats. content/neighbours.json has their lines, and explains its columns.

namespace Server {
namespace {

using ServerSave::ChatRoom, ServerSave::SharedLeague;
using Dice = std::mt19937;  // not `World::Random`, or the chat would change the results of draws and fights

constexpr unsigned kChatLevel = 6;
// a player who has reached one of these two levels may write messages
constexpr unsigned kWriterLevel = 15, kWriterVip = 1;
// ids of the two chats for everybody; an alliance's chat has the alliance's id
constexpr unsigned kWorldChat = 0, kAreaChat = 1;

constexpr std::int64_t kMinute = 60;
/// The bots look at the chats at least this often while somebody is connected.
constexpr std::int64_t kBetweenLooks = kMinute;
/// After this time without a look, nobody was connected.
constexpr std::int64_t kAbsence = 150;
/// A bot writes a line that belongs to it only if it was not seen within this time. Otherwise, it could write in two
/// chats at once.
constexpr std::int64_t kBetweenLines = 10 * kMinute;
/// No line is written again within this time.
constexpr std::int64_t kRest = 2 * kDay;
/// A returning player sees lines from up to this long ago.
constexpr std::int64_t kRecent = 4 * kHour;

/// A chat in which bots write.
struct Chat {
    World& world;
    ChatRoom& room;
    unsigned id;
    const char* list;      ///< the key of the chat's lines in content/neighbours.json
    SharedLeague* league;  ///< null in the chats for everybody
};

/// Something that has happened in an alliance.
struct News {
    const char* list = nullptr;  ///< the key of the lines about it; null if nothing has happened
    std::string detail;          ///< replaces "{0}" in the line
    Player* newcomer = nullptr;  ///< the bot who writes the line; null for any other member
};

// --- who writes and reads

bool IsWriter(const Player& bot) {
    return bot.Level() >= kWriterLevel || bot.View().player_data().vip_level() >= kWriterVip;
}

/// Returns any bot who can write in this chat, or null if there is none. Nobody writes twice in a row. Prefers bots who
/// have been away for long, because the line may be a greeting.
Player* AnyWriter(const Chat& chat, Dice& dice) {
    std::vector<Player*> bots = chat.world.Bots();
    std::erase_if(bots, [&](const Player* bot) {
        const bool isStranger =
            chat.league && bot->View().player_data().alliance_id() != chat.league->base().alliance_id();
        return isStranger || !IsWriter(*bot) || bot->Id() == chat.room.last_writer();
    });
    if (bots.empty()) return nullptr;
    std::ranges::sort(bots, {}, [](const Player* bot) { return bot->View().essential_data().offline_time(); });
    return bots[dice() % ((bots.size() + 1) / 2)];
}

/// Returns the bot who writes this line, or null if nobody can write it now.
Player* WriterOf(const Chat& chat, const Row& line, Dice& dice) {
    if (!line.Child("who")) return AnyWriter(chat, dice);
    const std::string name = chat.world.tables.Say(line.Text("who"));
    const std::vector<Player*> bots = chat.world.Bots();
    const auto bot =
        std::ranges::find(bots, name, [](const Player* each) { return each->View().player_data().name(); });
    if (bot == bots.end()) return nullptr;
    const auto lastSeen = static_cast<std::int64_t>((*bot)->View().essential_data().offline_time());
    // negative after the computer's date was wrong
    const std::int64_t away = chat.world.Now() - lastSeen;
    return away >= 0 && away < kBetweenLines ? nullptr : *bot;
}

/// Returns the players who can read the chat, connected or not.
std::vector<Player*> Readers(const Chat& chat) {
    std::vector<Player*> readers = chat.world.People();
    std::erase_if(readers, [&](const Player* player) {
        return player->Level() < kChatLevel || (chat.league && !MemberOf(*chat.league, player->Id()));
    });
    return readers;
}

// --- which line

/// Returns true if `value` is in the range [first, last], or if there is no range. If `first` is greater than `last`,
/// the range continues after midnight or New Year.
bool IsWithin(const std::vector<int>& range, int value) {
    if (range.size() != 2) return true;
    const bool isFromFirst = value >= range[0], isToLast = value <= range[1];
    return range[0] <= range[1] ? isFromFirst && isToLast : isFromFirst || isToLast;
}

/// Returns the time on the player's clock, because this server runs on the player's computer.
CalendarTime LocalTime(const World& world) {
    return ToCalendar(world.NowMs() + WallClock::LocalOffset(world.NowMs()));
}

bool HasBoss(const SharedLeague& league) {
    const auto& bosses = league.data().level_data().level_list();
    // the list is empty until somebody looks at the new week's bosses
    return bosses.empty() || !std::ranges::all_of(bosses, [](const auto& boss) { return boss.is_dead(); });
}

bool FitsNow(const Chat& chat, const Row& line) {
    const CalendarTime time = LocalTime(chat.world);
    if (!IsWithin(line.Numbers("hours"), time.hour) || !IsWithin(line.Numbers("months"), time.month)) return false;
    const std::string activity = line.Text("during");
    if (!activity.empty() && !PeriodOf(chat.world, activity).isOpen) return false;
    const Festival festival = FestivalOf(chat.world);
    if (line.Child("festival") && (!festival.isOpen || festival.kind != line.Number("festival"))) return false;
    return !line.Child("boss") || HasBoss(*chat.league);
}

bool IsTopical(const Row& line) {
    return line.Child("hours") || line.Child("months") || line.Child("during") || line.Child("festival");
}

std::string TextOf(const Row& line, const char* column) {
    if (!line.Child("emoji")) return line.Text(column);
    return Format("<a Sprite=expression_{0}>expression_{0}</a>", line.Number("emoji"));
}

std::vector<Row> LinesOf(World& world, const char* list) {
    return world.tables.File("neighbours.json").Children(list);
}

std::vector<Row> FittingLines(const Chat& chat, const char* list) {
    std::vector<Row> lines = LinesOf(chat.world, list);
    std::erase_if(lines, [&](const Row& line) { return !FitsNow(chat, line); });
    return lines;
}

/// Returns how long ago the line was last written.
std::int64_t AgeOf(World& world, const Row& line) {
    const auto& written = world.Saved<ServerSave::ChatRooms>().written();
    const auto last = written.find(TextOf(line, "CN"));
    // ignore a time in the future: it was saved while the computer's date was wrong
    const bool isKnown = last != written.end() && last->second <= world.Now();
    return isKnown ? world.Now() - last->second : world.Now();
}

/// Chooses a line that fits the moment and has not been written lately, or returns an empty row. Half of the time,
/// prefers lines about the time of day, the season or an event.
Row Choose(const Chat& chat, const char* list, Dice& dice) {
    std::vector<Row> lines = FittingLines(chat, list);
    std::erase_if(lines,
                  [&](const Row& line) { return AgeOf(chat.world, line) < kRest || !WriterOf(chat, line, dice); });
    if (lines.empty()) return Row();
    std::ranges::shuffle(lines, dice);
    const bool wantsTopical = dice() % 2 == 0;
    return std::ranges::max(lines, {}, [&](const Row& line) {
        const std::int64_t weeks = AgeOf(chat.world, line) / kWeek;
        return std::tuple(weeks > 0, wantsTopical && IsTopical(line), weeks);
    });
}

// --- writing

/// Returns the column with the line's text in the language of the writer's alliance.
const char* ColumnFor(const Chat& chat, Player& writer) {
    const SharedLeague* home = LeagueOf(chat.world, writer);
    const bool isEnglish = chat.world.tables.isEnglish || (home && home->base().language() != "Chinese");
    return isEnglish ? "EN" : "CN";
}

void Write(Chat& chat, Player& writer, const Row& line, const std::string& detail = "") {
    (*chat.world.Saved<ServerSave::ChatRooms>().mutable_written())[TextOf(line, "CN")] = chat.world.Now();
    chat.room.set_last_writer(writer.Id());
    Call bot = Speaker(chat.world, writer);
    const auto send = [&](const char* column, const char* language) {
        const GameProto::Chat_event event = LineOf(bot, Format(TextOf(line, column), detail), language);
        const int cmd = chat.league ? int{CmdProto::AllianceCmdBroadcastChatMessage} : CmdProto::MessageCmdWorldChatMsg;
        for (const Player* reader : Readers(chat)) chat.world.Push(reader->Id(), cmd, event);
    };
    if (chat.id == kAreaChat) {
        // send both languages, because the client's area chat shows only messages in the player's language
        send("CN", "Chinese");
        return send("EN", "English");
    }
    send(ColumnFor(chat, writer), "");
}

/// Returns the time until the next line: 2 to 24 minutes, longer if many lines have been written lately, and four times
/// as long at night.
std::int64_t DrawPause(const Chat& chat, Dice& dice) {
    const std::vector<Row> lines = FittingLines(chat, chat.list);
    const std::int64_t fresh =
        std::ranges::count_if(lines, [&](const Row& line) { return AgeOf(chat.world, line) >= kRest; });
    const std::int64_t all = std::ssize(lines), usual = (2 + dice() % 7) * (kMinute + dice() % (2 * kMinute));
    const std::int64_t pause = usual * all / std::max(fresh, all / 10 + 1);
    const bool isNight = IsWithin({23, 5}, LocalTime(chat.world).hour);
    return isNight ? 4 * pause : pause;
}

/// Lets a bot write a line, or the reply to the last one.
void Talk(Chat& chat, Dice& dice) {
    const std::string asked = std::exchange(*chat.room.mutable_answers_to(), "");
    chat.room.set_next_time(chat.world.Now() + DrawPause(chat, dice));
    Row line;
    if (asked.empty()) {
        line = Choose(chat, chat.list, dice);
    } else {
        for (const Row& each : LinesOf(chat.world, chat.list)) {
            if (TextOf(each, "CN") == asked) line = each.Child("reply");
        }
    }
    Player* writer = line ? WriterOf(chat, line, dice) : nullptr;
    if (!writer) return;
    Write(chat, *writer, line);
    if (!line.Child("reply")) return;
    chat.room.set_answers_to(TextOf(line, "CN"));
    chat.room.set_next_time(chat.world.Now());
}

/// Returns one thing that has happened in the alliance since the last look, and remembers that the bots know it.
News Notice(Chat& chat) {
    ChatRoom& room = chat.room;
    const std::int64_t now = chat.world.Now();
    const unsigned level = chat.league->base().level();
    const auto& bosses = chat.league->data().level_data().level_list();
    const auto beaten =
        static_cast<unsigned>(std::ranges::count_if(bosses, [](const auto& boss) { return boss.is_dead(); }));
    if (room.level() == 0) {  // the first look
        room.set_level(level);
        room.set_beaten_bosses(beaten);
        room.set_newest_member(now - 5 * kMinute);
    }

    const unsigned knownBeaten = room.beaten_bosses(), knownLevel = room.level();
    room.set_beaten_bosses(beaten);
    if (beaten > knownBeaten) return {.list = "beaten"};
    room.set_level(level);
    if (level > knownLevel) return {.list = "level", .detail = std::to_string(level)};
    const auto& newest = *chat.league->data().member_data().list().rbegin();
    // a time in the future was saved while the computer's date was wrong
    const std::int64_t known = std::min(room.newest_member(), now);
    room.set_newest_member(newest.join_time());
    if (newest.join_time() <= known) return {};
    Player* member = chat.world.Find(newest.user_id());
    if (member->IsBot()) return {.list = "newcomer", .newcomer = member};
    return {.list = "welcome", .detail = member->Profile().name()};
}

void Tell(Chat& chat, const News& news, Dice& dice) {
    chat.room.clear_last_writer();  // news can't wait for another writer
    const Row line = Choose(chat, news.list, dice);
    Player* writer = news.newcomer ? news.newcomer : AnyWriter(chat, dice);
    if (line && writer && IsWriter(*writer)) Write(chat, *writer, line, news.detail);
}

std::vector<Chat> Chats(World& world) {
    auto& rooms = *world.Saved<ServerSave::ChatRooms>().mutable_rooms();
    std::vector<Chat> chats{{world, rooms[kWorldChat], kWorldChat, "world", nullptr},
                            {world, rooms[kAreaChat], kAreaChat, "area", nullptr}};
    for (SharedLeague* league : Leagues(world)) {
        const unsigned id = league->base().alliance_id();
        chats.push_back({world, rooms[id], id, "alliance", league});
    }
    return chats;
}

void LetBotsTalk(Call& call) {
    auto& rooms = call.world.Saved<ServerSave::ChatRooms>();
    if (IsWaiting(call, rooms.next_look(), kBetweenLooks)) return;
    Dice dice(static_cast<unsigned>(call.Now()));
    // also true after the computer's date was wrong
    const bool wasAbsent = std::abs(call.Now() - rooms.next_look()) > kAbsence;
    if (wasAbsent)
        rooms.set_absent_since(std::clamp<std::int64_t>(rooms.next_look(), call.Now() - kRecent, call.Now()));
    rooms.set_next_look(call.Now() + (wasAbsent ? kBetweenLooks : 10 + dice() % 30));
    for (Chat& chat : Chats(call.world)) {
        if (wasAbsent) {
            chat.room.clear_answers_to();
            chat.room.clear_last_writer();
            chat.room.set_next_time(call.Now() + kAbsence + dice() % (4 * kMinute));
            continue;
        }
        const News news = chat.league ? Notice(chat) : News();
        if (Readers(chat).empty()) continue;
        if (news.list) {
            Tell(chat, news, dice);
        } else if (call.Now() >= chat.room.next_time()) {
            Talk(chat, dice);
        }
    }
}

/// Sends a returning player up to four lines that bots might have written to the world's chat during the absence, with
/// earlier times. Otherwise, the chat would be empty for some minutes, because the client does not save it.
void SendMissedLines(Call& call, const GameProto::Get_chat_config_event&) {
    auto& rooms = call.world.Saved<ServerSave::ChatRooms>();
    const Chat chat{call.world, (*rooms.mutable_rooms())[kWorldChat], kWorldChat, "world", nullptr};
    auto& chatter = call.Saved<ServerSave::Chatter>();
    if (chatter.told_since() == rooms.absent_since()) return;  // the client asks again after a lost reply
    chatter.set_told_since(rooms.absent_since());

    Dice dice(static_cast<unsigned>(call.Now()));
    std::vector<Row> lines = FittingLines(chat, chat.list);
    std::erase_if(lines, [&](const Row& line) { return IsTopical(line) || AgeOf(call.world, line) < kRest; });
    std::ranges::shuffle(lines, dice);
    std::ranges::sort(lines, std::greater(), [&](const Row& line) { return AgeOf(call.world, line); });

    constexpr std::size_t kMostLines = 4;
    lines.resize(std::min(lines.size(), kMostLines));

    std::vector<std::int64_t> times;  // the latest first; at least one
    const std::int64_t half = (call.Now() - rooms.absent_since()) / 2;
    std::int64_t time = call.Now() - std::min(DrawPause(chat, dice), half);
    for (; time > rooms.absent_since() && times.size() < lines.size(); time -= DrawPause(chat, dice))
        times.push_back(time);
    for (std::size_t i = times.size(); i-- > 0;) {
        Player* writer = AnyWriter(chat, dice);
        if (!writer) return;
        chat.room.set_last_writer(writer->Id());
        // These lines rest for a few hours only, or frequent visits would use up the bots' stock.
        (*rooms.mutable_written())[TextOf(lines[i], "CN")] = call.Now() - kRest + 3 * kHour;
        Call bot{call.world, *writer};  // not `Speaker`, which would mark the bot as just seen
        GameProto::Chat_event event = LineOf(bot, TextOf(lines[i], ColumnFor(chat, *writer)), "");
        event.set_time(times[i]);
        call.Push(CmdProto::MessageCmdWorldChatMsg, event);
    }
}

const Feature neighboursPart("social", [](Registry& on) {
    on.CatchUp(LetBotsTalk);
    on.After(CmdProto::LoginCmdGetChatConfig, SendMissedLines);
});

}  // namespace
}  // namespace Server
