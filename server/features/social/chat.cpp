#include "server/feature.h"
#include "server/features/social/social.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

using GameProto::Chat_event;

constexpr unsigned kChatLevel = 6;
// a player who has reached one of these two levels may write messages
constexpr unsigned kWriterLevel = 15, kWriterVip = 1;
constexpr std::int64_t kTalkPause = 150;

struct Talk {
    const char* chinese;
    const char* english;
};
constexpr Talk kTalks[] = {
    {"早上好！今天的花开得真好。", "Good morning! The flowers look lovely today."},
    {"五个一起合成最划算，别忘啦。", "Merge five at once, it pays."},
    {"<a Sprite=expression_1>expression_1</a>", "<a Sprite=expression_1>expression_1</a>"},
    {"看看我的 [-50103#spirit]，养了好久。", "Look at my [-50103#spirit], it took me ages."},
    {"今天的任务都做完了，大家呢？", "I have finished all of today's tasks. Have you?"},
    {"我的精灵又睡着了，该给它们盖间新屋子。", "My spirits are asleep again. Time for a new house."},
    {"<a Sprite=expression_7>expression_7</a>", "<a Sprite=expression_7>expression_7</a>"},
    {"下雨的时候记得点点云朵。", "Tap the clouds when it rains."},
};

bool IsBanned(Call& call) {
    return call.Saved<ServerSave::Chatter>().ban().unbanned_time() > call.Now();
}

/// Makes a chat message. The speaker's data comes from the save, because a client could send false data.
Chat_event LineOf(Call& speaker, const std::string& text, const std::string& language) {
    Chat_event line;
    line.set_user_id(speaker.player.Id());
    *line.mutable_player() = speaker.player.Profile();
    line.mutable_essential()->set_level(speaker.player.Level());
    line.mutable_essential()->set_trophy(speaker.player.Essential().trophy());
    line.set_msg_buf(text);
    line.set_language(language);
    line.set_time(speaker.Now());
    for (const auto& card : speaker.player.Mail().month_record()) {
        if (static_cast<std::int64_t>(card.expire_time()) > speaker.Now()) line.set_open_card(true);
    }
    return line;
}

void TellWorld(Call& call, const Chat_event& event) {
    if (IsBanned(call)) return;
    call.world.PushToAll(CmdProto::MessageCmdWorldChatMsg, LineOf(call, event.msg_buf(), event.language()));
}

void TellLeague(Call& call, const Chat_event& event) {
    const ServerSave::SharedLeague* league = LeagueOf(call.world, call.player);
    if (!league || IsBanned(call)) return;
    const Chat_event line = LineOf(call, event.msg_buf(), "");
    for (const auto& member : league->data().member_data().list()) {
        call.world.Push(member.user_id(), CmdProto::AllianceCmdBroadcastChatMessage, line);
    }
}

/// Returns the bots whose level or VIP level allows them to write messages.
std::vector<Player*> Writers(World& world) {
    std::vector<Player*> bots = world.Bots();
    std::erase_if(bots, [](const Player* bot) {
        return bot->Level() < kWriterLevel && bot->View().player_data().vip_level() < kWriterVip;
    });
    return bots;
}

/// Returns a bot of the player's league, or null.
Player* LeagueMate(Call& call, unsigned turn) {
    std::vector<Player*> bots = Writers(call.world);
    const unsigned league = call.player.Profile().alliance_id();
    std::erase_if(bots,
                  [&](const Player* bot) { return league == 0 || bot->View().player_data().alliance_id() != league; });
    return bots.empty() ? nullptr : bots[turn % bots.size()];
}

/// Returns a `Call` that acts for the bot, and marks the bot as just seen online.
Call Speaker(World& world, Player& bot) {
    bot.Essential().set_offline_time(world.Now());
    return {world, bot};
}

/// Lets a bot write a message. `turn` selects the text, and the chat: area, world or league.
void LetBotTalk(Call& call, unsigned turn) {
    const Talk& talk = kTalks[turn % std::size(kTalks)];
    Player* mate = turn % 3 == 2 ? LeagueMate(call, turn) : nullptr;
    const bool isChinese = mate ? LeagueOf(call.world, call.player)->base().language() == "Chinese" : turn % 2 == 0;
    const char* eitherLanguage = isChinese && !call.tables.isEnglish ? talk.chinese : talk.english;
    const std::vector<Player*> writers = Writers(call.world);
    Call bot = Speaker(call.world, mate ? *mate : *writers[turn * 7 % writers.size()]);
    if (mate) return call.Push(CmdProto::AllianceCmdBroadcastChatMessage, LineOf(bot, eitherLanguage, ""));
    if (turn % 3 == 1) return call.Push(CmdProto::MessageCmdWorldChatMsg, LineOf(bot, eitherLanguage, ""));
    // Send both languages, because the client's area chat shows only messages in the player's language.
    call.Push(CmdProto::MessageCmdWorldChatMsg, LineOf(bot, talk.chinese, "Chinese"));
    call.Push(CmdProto::MessageCmdWorldChatMsg, LineOf(bot, talk.english, "English"));
}

void TalkWhenDue(Call& call) {
    if (call.player.Level() < kChatLevel) return;
    auto& chatter = call.Saved<ServerSave::Chatter>();
    if (IsWaiting(call, chatter.next_talk_time(), kTalkPause)) return;
    const bool wasAway = call.Now() > chatter.next_talk_time() + kTalkPause;
    chatter.set_next_talk_time(call.Now() + kTalkPause);
    if (wasAway) return;
    LetBotTalk(call, chatter.lines_heard());
    chatter.set_lines_heard(chatter.lines_heard() + 1);
}

GameProto::Get_chat_config_response ChatConfig(Call&) {
    GameProto::Get_chat_config_response reply;
    reply.set_is_open(true);
    return reply;
}

GameProto::Get_deal_data_response BanState(Call& call) {
    GameProto::Get_deal_data_response reply;
    if (IsBanned(call)) *reply.mutable_data() = call.Saved<ServerSave::Chatter>().ban();
    return reply;
}

void Ban(Call& call, Words& words) {
    GameProto::Deal_data& ban = *call.Saved<ServerSave::Chatter>().mutable_ban();
    ban.set_unbanned_time(call.Now() + words.Number());
    ban.set_reason_type(words.IsEmpty() ? GameProto::REPORT_TYPE_ADVERTISING
                                        : static_cast<GameProto::Report_type>(words.Number()));
    GameProto::Active_push_response push;
    push.set_type(GameProto::ACTIVE_PUSH_TYPE_BANNED_CHAT);
    call.Push(CmdProto::CommonActivePush, push);
}

void Say(Call& call, Words& words) {
    const std::string channel = words.Word();
    Call bot = Speaker(call.world, *call.world.Bots().back());
    if (channel == "league") return call.Push(CmdProto::AllianceCmdBroadcastChatMessage, LineOf(bot, words.Rest(), ""));
    call.Push(CmdProto::MessageCmdWorldChatMsg, LineOf(bot, words.Rest(), channel == "world" ? "" : channel));
}

void ShowBanner(Call& call, Words& words) {
    GameProto::Full_server_notification_data banner;
    banner.mutable_administrator()->set_message(words.Rest());
    call.world.PushToAll(CmdProto::MessageCmdFullServerNotification, banner);
}

void RegisterChat(Registry& on) {
    on.Command(CmdProto::LoginCmdGetChatConfig, ChatConfig);
    on.Command(CmdProto::MessageCmdGetDealData, BanState);
    on.Command(CmdProto::MessageCmdWorldChat, TellWorld);
    on.Command(CmdProto::AllianceCmdChatEvent, TellLeague);
    on.CatchUp(TalkWhenDue);
    on.Control("ban SECONDS [REASON]", "ban the player from the chat; 0 lifts it", Ban);
    on.Control("say world|league|LANGUAGE TEXT", "a bot writes to the player", Say);
    on.Control("banner TEXT", "run a notice across every screen", ShowBanner);
}
const Feature chatPart("social", RegisterChat);

}  // namespace
}  // namespace Server
