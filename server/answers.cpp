/*
 * Builds reply bodies from a player's save without changing it. `AnswerTo` looks up the request's
 * command in a table and calls the function beside it, which returns a serialized protobuf
 * message. Some functions copy parts of the save, while the instances of `Status` write a fixed
 * status and ignore the player. Supporting another command takes a new row, and a function if none
 * of the present ones fits.
 */
#include "server/answers.h"

#include <algorithm>

#include "net/msg_data.h"
#include "protocol/messages.h"
#include "save.pb.h"

using ServerSave::Player;

namespace {

// Uses the same message type as the full game data but fills in only a few parts, so the map is
// not sent. Of the essential data, only the trophies are set and the other fields stay absent.
std::string SaveIndex(const Player& player) {
    GameProto::Login_data answer;
    const GameProto::Login_data& home = player.home();
    answer.set_data_save_index(home.data_save_index());
    answer.mutable_plunder_data()->CopyFrom(home.plunder_data());
    answer.mutable_vip_data()->CopyFrom(home.vip_data());
    answer.mutable_essential_data()->set_trophy(home.essential_data().trophy());
    return answer.SerializeAsString();
}

std::string Bag(const Player& player) {
    GameProto::Get_extend_data_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    *answer.mutable_extend_data() = player.bag();
    return answer.SerializeAsString();
}

std::string SpentDiamonds(const Player& player) {
    GameProto::Get_total_consume_diamond_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    answer.set_total(player.spent_diamonds());
    return answer.SerializeAsString();
}

// Unlike most replies here, the two anniversary replies set no status.
std::string AnniversaryIndex(const Player& player) {
    GameProto::Get_anniversary_flow_response answer;
    answer.set_flow(player.anniversary_index());
    return answer.SerializeAsString();
}

std::string AnniversaryMap(const Player& player) {
    GameProto::Get_anniversary_data_response answer;
    *answer.mutable_data() = player.anniversary();
    return answer.SerializeAsString();
}

std::string IslandIndex(const Player& player) {
    GameProto::Get_davidiv_save_index_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    answer.set_save_index(player.island_index());
    return answer.SerializeAsString();
}

std::string Island(const Player&) {
    GameProto::Get_davidiv_game_data_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    // Merely asking for the mutable field marks it as present, so the client receives empty game
    // data instead of none.
    answer.mutable_game_data();
    return answer.SerializeAsString();
}

// Serves the commands that change the weather as well: they all get the saved weather, unchanged.
std::string Weather(const Player& player) {
    GameProto::Weather_data_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    *answer.mutable_data() = player.home().game_data().weather_data();
    return answer.SerializeAsString();
}

/// Only the status, which is a small number in the first or second field.
template <int status, int field = 1>
std::string Status(const Player&) {
    // A protobuf key is the field number shifted by three bits, plus the wire type, which is 0 for
    // a varint. Field 1 gives 0x08 and field 2 gives 0x10. The field must be below 16 for the key
    // to fit in one byte.
    std::string body{static_cast<char>(field << 3)};
    // Writes the status as a varint: seven bits per byte, lowest first, with the top bit set while
    // more bytes follow. For example, 300 becomes 0xAC 0x02.
    for (int rest = status; rest > 0; rest >>= 7) body += static_cast<char>((rest & 0x7F) | (rest > 0x7F ? 0x80 : 0));
    return body;
}

constexpr int kSuccess = GameProto::GAME_COMMON_STATUS_SUCCESS;
// Plain function pointers suffice, because the lambda captures nothing. The order of rows matters
// only if a command is listed twice, as the first row wins.
constexpr std::pair<int, std::string (*)(const Player&)> kAnswers[] = {
    {CmdProto::GetGameInfo, [](const Player& player) { return player.home().SerializeAsString(); }},
    {CmdProto::GetDataSaveIndex, SaveIndex},
    {CmdProto::GetExtendData, Bag},
    {CmdProto::GetTotalConsumeDiamond, SpentDiamonds},
    {CmdProto::GenerateWeatherData, Weather},
    {CmdProto::ChangeWeather, Weather},
    {CmdProto::ChangeWeatherByProp, Weather},
    {CmdProto::DebugWeatherChange, Weather},
    {CmdProto::AnniversaryCmdGetFlow, AnniversaryIndex},
    {CmdProto::AnniversaryCmdGetData, AnniversaryMap},
    {CmdProto::GetSaveIndex, IslandIndex},
    {CmdProto::GetGameData, Island},

    {CmdProto::EnterLevel, Status<kSuccess>},
    {CmdProto::AnniversaryCmdMonsterCollect, Status<kSuccess>},
    {CmdProto::AnniversaryCmdCollectCurrency, Status<kSuccess>},
    {CmdProto::AnniversaryCmdMonsterRestoreAp, Status<kSuccess>},
    {CmdProto::AnniversaryCmdSkipRestTime, Status<kSuccess>},
    {CmdProto::ActAp, Status<kSuccess>},
    {CmdProto::GetSkinPieceData, Status<kSuccess>},
    {CmdProto::ActivityCmdGetSigInData, Status<kSuccess>},
    {CmdProto::ActivityCmdGetActivityInfo, Status<kSuccess, 2>},
    {CmdProto::ActivityCmdGetLimitedTimePackage, Status<GameProto::GAME_COMMON_STATUS_NO_ELIGIBLE_ACTIVITIES>},
    {CmdProto::FestivalGetOpenData, Status<GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN>},
    {CmdProto::RankSerCmdRank, Status<GameProto::GAME_COMMON_STATUS_RANK_EMPTY>},
    {CmdProto::RankSerCmdAllianceTaskRank, Status<kSuccess>},
    {CmdProto::AllianceCmdRecommend, Status<kSuccess>},
    {CmdProto::MessageCmdGetMailList, Status<kSuccess>},
    {CmdProto::LoginCmdGetChatConfig, Status<kSuccess>},
    {CmdProto::LoginCmdCancelDeleteAccount, Status<GameProto::DELETE_ACCOUNT_CODE_SUCCESS>},
    {CmdProto::GetOpenActivity, Status<kSuccess>},
    {CmdProto::LoginCmdCreateTicket, Status<RechargeProto::CREATE_TICKET_STATUS_FAILED>},
};

}  // namespace

std::string AnswerTo(const MsgData& request, const Player& player) {
    // The projection compares the command with the first half of each row. Without a match the
    // result points past the table, so it must be checked before it is used.
    const auto* known = std::ranges::find(kAnswers, request.cmd, [](const auto& each) { return each.first; });
    return known == std::end(kAnswers) ? "" : known->second(player);
}
