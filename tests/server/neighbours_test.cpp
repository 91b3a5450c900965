/*
 * Lets bots chat in a small world on a simulated clock, and checks when they write, what they
 * react to and whether they repeat themselves. Listen advances the clock in steps and gathers what
 * CatchUp has caused, while Return asks for the chat settings and gathers the lines that come with
 * them. Both read the world's queue of pushes through TakeLines, which empties it, so a line is
 * returned only once. Several tests call Restart in between, because what the bots remember has to
 * outlast it. The last test checks the list of lines itself.
 */
#include "account/web/ad_rule.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "features/social/player_chat_data.h"
#include "server/basics/fixed_pages.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

// Tests what the bots write in the chats.

using namespace Server;

namespace {

struct Heard {
    // The world's clock when the line was taken from the queue. The time that the line itself
    // carries is line.time().
    std::int64_t time;
    int cmd;
    GameProto::Chat_event line;
};

class Neighbours : public SmallWorld {
protected:
    Neighbours() {
        // The greeting test changes this offset. Others derive the hour directly from the time and
        // need it to be zero.
        ClockControl::SetLocalOffset(0);
        Me().Essential().set_level(20);
    }

    // A league with this language must exist, because the search result is dereferenced directly.
    // Tests change the league through the returned reference, and get it anew from LeagueOf after
    // a Restart.
    ServerSave::SharedLeague& Join(const std::string& language) {
        const auto leagues = Leagues(*world);
        ServerSave::SharedLeague& league =
            **std::ranges::find(leagues, language, [](const auto* each) { return each->base().language(); });
        JoinLeague(*world, Me(), league);
        return league;
    }

    /// Stays connected for so long, and returns what the bots wrote.
    std::vector<Heard> Listen(std::int64_t seconds) {
        std::vector<Heard> lines;
        // The end is fixed before the first step: Listen(120) catches up six times, at 0, 20, ...
        // 100 seconds, and leaves the clock at 120.
        for (const std::int64_t end = world->Now() + seconds; world->Now() < end; ClockControl::Jump(20)) {
            CatchUp(*world, Me());
            std::ranges::copy(TakeLines(), std::back_inserter(lines));
        }
        return lines;
    }

    /// Returns the lines that the server has sent since the last call.
    std::vector<Heard> TakeLines() {
        std::vector<Heard> lines;
        // The exchange empties the whole queue, so pushes with other commands are dropped here,
        // too.
        for (const World::Pushed& push : std::exchange(world->pushes, {})) {
            if (push.cmd != CmdProto::MessageCmdWorldChatMsg && push.cmd != CmdProto::AllianceCmdBroadcastChatMessage)
                continue;
            lines.push_back({world->Now(), push.cmd, {}});
            lines.back().line.ParseFromString(push.body);
        }
        return lines;
    }

    /// Loads the chat's settings as the client does at each start, and returns the lines that come with them.
    std::vector<Heard> Return() {
        Send(CmdProto::LoginCmdGetChatConfig, GameProto::Get_chat_config_event());
        return TakeLines();
    }

    std::vector<std::uint64_t> TimesWhenSeen() {
        std::vector<std::uint64_t> times;
        for (const Player* bot : world->Bots()) times.push_back(bot->View().essential_data().offline_time());
        return times;
    }

    /// Returns how many of the lines stand in this list of content/neighbours.json.
    int CountOf(const std::vector<Heard>& lines, const char* list, const std::string& detail = "") {
        const std::vector<Row> rows = world->tables.File("neighbours.json").Children(list);
        return static_cast<int>(std::ranges::count_if(lines, [&](const Heard& heard) {
            // Only the Chinese text is compared, so lines in an alliance are counted only if its
            // language is Chinese.
            return std::ranges::any_of(
                rows, [&](const Row& row) { return heard.line.msg_buf() == Format(row.Text("CN"), detail); });
        }));
    }
};

}  // namespace

TEST_F(Neighbours, WriteNothingTwiceWithinADay) {
    Join("Chinese");
    std::map<std::string, std::int64_t> last;
    std::map<std::string, int> count;
    // Six half days make three days with a restart after each half, so a repetition is also
    // noticed across restarts.
    for (int half = 0; half < 6; ++half) {
        for (const auto& [time, cmd, line] : Listen(kDay / 2)) {
            // The language is part of the key, so the same words in two languages' chats count as
            // different lines.
            const std::string text = line.language() + line.msg_buf();
            if (last.contains(text)) EXPECT_GT(time - last.at(text), kDay) << text;
            last[text] = time;
            ++count[cmd == CmdProto::AllianceCmdBroadcastChatMessage ? "alliance" : line.language()];
        }
        Restart();
    }
    // The empty name stands for the world's chat, whose lines have no language. The minimum
    // ensures that the check for repetitions had enough lines to compare.
    for (const char* chat : {"", "Chinese", "English", "alliance"}) EXPECT_GT(count[chat], 40) << chat;
    EXPECT_EQ(count["Chinese"], count["English"]) << "in the area's chat, each line comes in both languages";
}

TEST_F(Neighbours, HaveWrittenSomeLinesToTheWorldWhenAPlayerReturns) {
    EXPECT_EQ(Return().size(), 4u);
    std::set<std::string> recent;
    for (int visit = 0; visit < 4; ++visit) {
        SCOPED_TRACE(visit);
        for (const auto& [time, cmd, line] : Listen(kHour / 2)) {
            // The lines that came with the previous return must not be written again soon
            // afterwards. In the first round the set is still empty.
            if (line.language().empty()) EXPECT_FALSE(recent.contains(line.msg_buf())) << line.msg_buf();
        }
        Restart();
        ClockControl::Jump(60);
        EXPECT_THAT(Return(), testing::IsEmpty()) << "the player was away for a minute only";
        ClockControl::Jump(5 * 60);
        EXPECT_THAT(Return(), testing::Not(testing::IsEmpty()));

        // The lines must be dated within the absence: each later than the one before, the first
        // later than this moment, and the last earlier than the return.
        std::int64_t last = world->Now();
        ClockControl::Jump(2 * kHour);
        // Taken before the request and compared after it: inventing lines for the past must not
        // change when the bots were last seen.
        const auto seen = TimesWhenSeen();
        const std::vector<Heard> lines = Return();
        EXPECT_EQ(lines.size(), 4u);
        recent.clear();
        for (const auto& [time, cmd, line] : lines) {
            EXPECT_EQ(cmd, CmdProto::MessageCmdWorldChatMsg);
            EXPECT_GT(line.time(), last) << "the oldest line comes first";
            last = line.time();
            EXPECT_TRUE(recent.insert(line.msg_buf()).second) << line.msg_buf();
        }
        EXPECT_LT(last, world->Now());
        EXPECT_EQ(TimesWhenSeen(), seen);
        EXPECT_THAT(Return(), testing::IsEmpty()) << "the reply was lost, so the client asks again";
    }
    StartNewGame(*world, world->Add(++me), false);
    EXPECT_EQ(Return().size(), 4u) << "another player starts while the first is connected";
    Me().Essential().set_level(5);
    for (int visit = 0; visit < 2; ++visit) {
        ClockControl::Jump(kDay);
        EXPECT_EQ(Return().size(), 4u) << "the player may soon reach level 6 and open the chat";
    }
}

TEST_F(Neighbours, GreetByThePlayersClock) {
    const struct {
        // The English words lack their first letter, so that "Morning" and "morning" both match.
        // The hours include both limits.
        const char *chinese, *english;
        int first, last;
    } greetings[] = {{"早", "orning", 5, 10}, {"晚上好", "ood evening", 17, 22}};
    for (const std::int64_t zone : {-5, 8}) {
        ClockControl::SetLocalOffset(zone * kHour * 1000);
        const std::vector<Heard> lines = Listen(4 * kDay);
        for (const auto& [chinese, english, first, last] : greetings) {
            int count = 0;
            for (const auto& [time, cmd, line] : lines) {
                if (!line.msg_buf().starts_with(chinese) && line.msg_buf().find(english) == std::string::npos) continue;
                // Converts the time to the player's hour: 2 o'clock with zone -5 gives 21, and 23
                // o'clock with zone 8 gives 7.
                const std::int64_t hour = (time / kHour + zone + 24) % 24;
                EXPECT_TRUE(hour >= first && hour <= last) << hour << ": " << line.msg_buf();
                ++count;
            }
            EXPECT_GT(count, 2) << english;
        }
    }
}

TEST_F(Neighbours, PauseForAnIrregularTimeAndLongerAtNight) {
    std::set<std::int64_t> pauses;
    int byDay = 0, atNight = 0;
    std::int64_t last = 0;
    for (const auto& [time, cmd, line] : Listen(3 * kDay)) {
        if (!line.language().empty()) continue;
        // Pauses are collected in whole minutes. The first is measured from 0 and adds one huge
        // value, so more than 15 different values mean at least 15 real pauses.
        pauses.insert((time - last) / 60);
        last = time;
        const std::int64_t hour = time / kHour % 24;
        // Day and night are both counted over six hours, so that the two numbers can be compared.
        byDay += hour >= 12 && hour < 18 ? 1 : 0;
        atNight += hour < 6 ? 1 : 0;
    }
    EXPECT_GT(pauses.size(), 15u);
    EXPECT_GT(byDay, 2 * atNight);
    // The bots write less at night, but they do not fall silent.
    EXPECT_GT(atNight, 0);
}

TEST_F(Neighbours, MentionOnceAndSoonWhatHappensInTheAlliance) {
    ServerSave::SharedLeague& league = Join("Chinese");
    // The name looks like a placeholder itself, and has to appear unchanged in the greeting.
    Me().Profile().set_name("小雨{0}");
    EXPECT_EQ(CountOf(Listen(300), "welcome", "小雨{0}"), 1);

    auto& bosses = *league.mutable_data()->mutable_level_data()->mutable_level_list();
    bosses.Add()->set_is_dead(true);
    league.mutable_base()->set_level(5);
    const std::vector<Heard> soon = Listen(120);
    EXPECT_EQ(CountOf(soon, "beaten"), 1);
    EXPECT_EQ(CountOf(soon, "level", "5"), 1);

    Restart();
    Listen(300);
    // The league is fetched again because the world was restarted since Join returned its
    // reference.
    ServerSave::SharedLeague& same = *LeagueOf(*world, Me());
    same.mutable_data()->clear_level_data();  // as at the end of the week
    const std::vector<Heard> later = Listen(kHour / 2);
    // Neither the restart nor the cleared list of bosses may cause old news to be told again.
    EXPECT_EQ(CountOf(later, "beaten") + CountOf(later, "level", "5") + CountOf(later, "welcome", "小雨{0}"), 0);
    same.mutable_data()->mutable_level_data()->add_level_list()->set_is_dead(true);
    EXPECT_EQ(CountOf(Listen(120), "beaten"), 1) << "the boss returned and was beaten again";

    // a bot joins
    Player& bot = *world->Find(World::kFirstBot + kLoners - 1);
    JoinLeague(*world, bot, same);
    for (const auto& [time, cmd, line] : Listen(120)) {
        // The bot that joined must introduce itself. CountOf gets a list with this single line to
        // tell whether it is such an introduction.
        if (CountOf({{time, cmd, line}}, "newcomer") > 0) EXPECT_EQ(line.user_id(), bot.Id());
    }
}

TEST_F(Neighbours, GoOnAfterAWrongDate) {
    Join("Chinese");
    // The second date is relative to the first, so the clock returns to about where it began, and
    // the times noted meanwhile lie some 400 days in the future.
    for (const int days : {400, -400}) {
        ClockControl::SetDate((world->Now() + days * kDay) * 1000);
        EXPECT_GT(Listen(kDay / 4).size(), 10u) << days;
    }
}

TEST_F(Neighbours, KeepTheRulesOfTheChat) {
    constexpr int kLongestTyped = 100;
    AdRule adverts = FromJson<AdRule>(kAdvertRules);
    std::istringstream blocked(ReadFile(SOURCE_DIR "/content/tables/WordBlockListTable.txt"));
    // The empty second iterator marks the end of the stream, so the file is split at white space.
    const std::vector<std::string> blockedWords{std::istream_iterator<std::string>(blocked), {}};
    const auto names = [](const Player* bot) { return bot->View().player_data().name(); };
    // Shared by all calls of check, so a text may occur only once in all lists, replies and both
    // languages. The test for repetitions relies on this, as it recognizes lines by their text.
    std::set<std::string> texts;
    const auto check = [&](const Row& line) {
        SCOPED_TRACE(line.Text("CN"));
        const std::string who = line.Text("who"), activity = line.Text("during");
        if (!who.empty()) {
            const auto bots = world->Bots();
            const auto bot = std::ranges::find(bots, who, names);
            // A failure leaves only this lambda, before the iterator is dereferenced, and the loop
            // goes on with the next line.
            ASSERT_NE(bot, bots.end());
            EXPECT_TRUE((*bot)->Level() >= 15 || (*bot)->View().player_data().vip_level() >= 1);
        }
        if (!activity.empty()) EXPECT_GT(Plan(*world, activity).Number("days"), 0);
        // An emoji is sent without text, so the rules for texts do not apply to it.
        if (line.Child("emoji")) {
            EXPECT_TRUE(line.Number("emoji") > 0 && line.Number("emoji") <= 14);
            return;
        }
        for (const char* column : {"CN", "EN"}) {
            const std::string text = line.Text(column);
            SCOPED_TRACE(text);
            EXPECT_TRUE(texts.insert(text).second);
            EXPECT_GT(UnitCount(text), 0);
            EXPECT_LE(UnitCount(text), kLongestTyped);
            EXPECT_FALSE(adverts.Find(text));
            for (const std::string& word : blockedWords) EXPECT_EQ(text.find(word), std::string::npos);
            EXPECT_EQ(text.find_first_of("?<\n\t"), std::string::npos) << "nobody listens to an answer";
            // The wide question mark needs its own search: it has several bytes in UTF-8, and
            // find_first_of would compare each of them alone and hit parts of other characters.
            EXPECT_EQ(text.find("？"), std::string::npos);
            if (text.find('[') == std::string::npos) continue;
            EXPECT_EQ(ChatMarks::JudgingAttributesStringType(text), ChatStringAttributes::ShowLink);
            EXPECT_EQ(std::ranges::count(text, '*'), 1) << "the client replaces all of them by the object's name";
            // The id follows "[-", and stoi stops at the first character that is no digit:
            // "[-123]" gives 123.
            const std::string id = text.substr(text.find("[-") + 2);
            EXPECT_TRUE(world->tables.Find("MapObjectDataTable", std::stoi(id)));
        }
    };
    for (const char* list : {"world", "area", "alliance", "beaten", "level", "welcome", "newcomer"}) {
        const std::vector<Row> lines = world->tables.File("neighbours.json").Children(list);
        EXPECT_FALSE(lines.empty());
        for (const Row& line : lines) {
            check(line);
            // A reply must keep the same rules as the line it answers.
            if (const Row reply = line.Child("reply")) check(reply);
        }
    }
}
