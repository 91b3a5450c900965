#include "server/features/social/chat.h"

#include "server/feature.h"
#include "server/features/social/social.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

using GameProto::Chat_event;

bool IsBanned(Call& call) {
    return call.Saved<ServerSave::Chatter>().ban().unbanned_time() > call.Now();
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
    on.Control("ban SECONDS [REASON]", "ban the player from the chat; 0 lifts it", Ban);
    on.Control("say world|league|LANGUAGE TEXT", "a bot writes to the player", Say);
    on.Control("banner TEXT", "run a notice across every screen", ShowBanner);
}
const Feature chatPart("social", RegisterChat);

}  // namespace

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

Call Speaker(World& world, Player& bot) {
    bot.Essential().set_offline_time(world.Now());
    return {world, bot};
}

}  // namespace Server
