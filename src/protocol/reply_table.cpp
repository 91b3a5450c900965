// The table behind `FindReplyRow` in `reply_rules.h`: the type of each reply, what counts as a success, and what
// happens if the reply is lost.

#include <algorithm>

#include "protocol/messages.h"
#include "protocol/net_api_def.h"
#include "protocol/reply_rules.h"

using namespace CmdProto;
using namespace ReplyRules;

namespace {

// --- what a lost answer does

/// The request is a booking: it changes the player's data, for example by a payment or a reward. If its answer is lost,
/// the game is loaded again. Such requests are sent one at a time.
constexpr LostAnswer Books{LostAnswer::kAll};
/// Like `Books`, but these requests need not be sent one at a time: after the game is loaded again, the feature can
/// tell from the data named `record` whether the server has carried out a lost request.
constexpr LostAnswer BooksFor(std::string_view record) {
    // The first list is `kAll`, so `ReplyRow::Books` is true for any type, and the second is
    // empty, so `ReplyRow::Asks` is false. `BooksFor("SpecialItems")` thus differs from the
    // constant `Books` only in `settledBy`. The type must be named in the return statement,
    // because an explicit constructor can't be used by a bare braced list. `record` is kept as a
    // view and not copied, so it has to refer to text that lives as long as the table, as the
    // string literals in the rows do.
    return LostAnswer{LostAnswer::kAll, {}, record};
}
/// The request changes nothing, or can safely be repeated. If its answer is lost while the game loads, the request is
/// sent again.
constexpr LostAnswer Asks{{}, LostAnswer::kAll};
/// Like `Books` or `Asks`, depending on the `type` of the request's message. With any other type, a lost answer does no
/// harm.
constexpr LostAnswer BooksOrAsks(LostAnswer::Types bookings, LostAnswer::Types questions) {
    // Each list has room for two types, and a third one does not compile. A shorter list is filled
    // up with 0: the row for the alliance boss passes one booking,
    // ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT, and stores that value followed by 0. `IsAmong` makes sure
    // that this 0 never matches a request. The two lists should not share a type, since
    // `ReplyRow::Books` and `ReplyRow::Asks` would then both be true for it. `settledBy` keeps its
    // empty default, so bookings of such a row still wait for other bookings.
    return LostAnswer{bookings, questions};
}
/// If the answer is lost, the game is not loaded again: the feature can tell from the data named `record` whether the
/// server has carried out the request.
constexpr LostAnswer SettledBy(std::string_view record) {
    // Both lists are empty, so `ReplyRow::Books` and `ReplyRow::Asks` return false for any type,
    // just as they do for `Report`, `Nothing` and `Unasked`. Only `settledBy` sets such a row
    // apart, and code that needs the difference has to read that field. The choice between this
    // and `BooksFor` decides whether the game is loaded again: `SettledBy("PrizePools")` leaves
    // the game running, while `BooksFor("SpecialItems")` loads it again and lets the feature
    // compare its data afterwards. The empty braces are needed to reach the third parameter.
    return LostAnswer{{}, {}, record};
}
/// The journal sends the report again until it is answered.
constexpr LostAnswer Report{};
/// A lost answer does no harm: the player can tap again, or the next login repeats the request.
constexpr LostAnswer Nothing{};
/// The server sends this command unasked.
constexpr LostAnswer Unasked{};

/// One row for each command that the server may send, in the order of their numbers.
struct ReplyTable {
    using enum GameProto::Game_common_status;

    // clang-format off
    static constexpr ReplyRow rows[] = {
        {NetAPIDef::eSTC_ACCESS_FIRST_TEST, "Plunder_data", Always, Unasked},
        {AccessCmdHeartResponse, "", Always, Nothing},
        {AccessCmdGetServerTimeResponse, "", Always, Nothing},
        {AccessCmdSendLoginError, "", AboutConnection, Unasked},
        {GetGameInfoResponse, "Login_data", GameData, Nothing},
        {GetDataSaveIndexResponse, "Login_data", Always, Asks},
        {UpdateBaseInfoResponse, "Game_common_response", Strict, Report},
        {NetAPIDef::eSTC_GAMESER_UPDATE_ALLIANCE_ID, "", Always, Unasked},
        {PushApplyData, "Friend_list_response", Strict, Unasked},
        {CommonActivePush, "Active_push_response", Always, Unasked},
        {UpdateArmyInfoResponse, "Game_common_response", Strict, Report},
        {UpdateSignResponse, "Game_common_response", Strict, Report},
        {EnterLevelResponse, "Game_common_response", Strict, Books},
        {FinishLevelResponse, "Game_common_response", Strict, Report},
        {LevelAddDataResponse, "Game_common_response", Strict, Report},
        {ReportLevelActionResponse, "Game_common_response", Strict, Report},
        {UpdateObjectResponse, "Game_common_response", Strict, Report},
        {GameSerUpdateFloatingResponse, "Game_common_response", Strict, Report},
        {UpdateMonsterResponse, "Game_common_response", Strict, Report},
        {RenameMonsterResponse, "Game_common_response", Strict, Report},
        {MonsterCollectResponse, "Game_common_response", Strict, Report},
        {MonsterBuildResponse, "Game_common_response", Strict, Report},
        {MonsterEnterHomeResponse, "Game_common_response", Strict, Report},
        {MonsterExitHomeResponse, "Game_common_response", Strict, Report},
        {GetDailyBoxResponse, "Game_common_response", Strict, Report},
        {ActTreasureBoxResponse, "Game_common_response", Strict, Report},
        {MonsterLayDownResponse, "Game_common_response", Strict, Report},
        {NetAPIDef::eSTC_GAMESER_DEL_DARK_COORD, "Game_common_response", Strict, Unasked},
        {ActShopResponse, "Game_common_response_list", List, Report},
        {UnlockFoggyCoordResponse, "Game_common_response", Strict, Report},
        {UpdateTerrainStateResponse, "Game_common_response", Strict, Report},
        {UpdateAvatarResponse, "Game_common_response", Strict, Report},
        {ActApResponse, "Game_common_response", Strict, Books},
        {UpdateMaterialResponse, "Game_common_response", Strict, Report},
        {GenerateTaskResponse, "Game_common_response", Strict, Report},
        {UpdateTaskResponse, "Game_common_response", Strict, Report},
        {FinishTaskResponse, "Game_common_response", Strict, Report},
        {GameSerMergeObjectResponse, "Game_common_response", Strict, Report},
        {GenerateWeatherDataResponse, "Weather_data_response", Strict, Asks},
        {ChangeWeatherResponse, "Weather_data_response", Strict, Nothing},
        {ChangeWeatherByPropResponse, "Weather_data_response", Strict, Books},
        {DebugWeatherChangeResponse, "Weather_data_response", Strict, Nothing},
        {GetVipRewardResponse, "Game_common_response", Strict, Report},
        {UpdateVipShopResponse, "Game_common_response", Strict, Report},
        {BuyVipShopItemResponse, "Game_common_response", Strict, Report},
        {SaveTutorialResponse, "Game_common_response", Strict, Report},
        {FreePlunderResponse, "Game_common_response", Strict, Report},
        {PurchaseNotify, "Server_send_purchase_reward", Always, Unasked},
        {FreeAreaUnlockNotify, "", Always, Unasked},
        {GetTotalConsumeDiamondResponse, "Get_total_consume_diamond_response", Always, Asks},
        {ResetPlunderFlagResponse, "Game_common_response", Strict, Nothing},
        {SetIconUrlResponse, "Game_common_response", Strict, Report},
        {BuySpecialShopItemResponse, "Buy_special_item_response", Strict, Books},
        {GetExtendDataResponse, "Get_extend_data_response", Strict, Asks},
        {EvolutionMonsterResponse, "Game_common_response", Strict, Books},
        {UpdateSpecialItemResponse, "Game_common_response", Strict, BooksFor("SpecialItems")},
        {GameSerGetSignRewardResponse, "Game_common_response", Strict, Report},
        {ActFestivalExchangeDataResponse, "Game_common_response", Strict, Report},
        {ActFestivalMergeDataResponse, "Game_common_response", Strict, Report},
        {ActAllianceShopResponse, "Game_common_response", Strict, Report},
        {UnlockPayBoxResponse, "Game_common_response", Strict, Report},
        {ChangeSkinResponse, "Game_common_response", Strict, Report},
        {LinkError, "", AboutConnection, Unasked},
        {IndexError, "", AboutConnection, Unasked},
        {LoginCmdAccountPasswordLoginResponse, "Login_response", Always, Nothing},
        {LoginCmdPlatformCheckResponse, "Login_response", Always, Nothing},
        {LoginCmdThirdPartyBindResponse, "Login_response", Always, Nothing},
        {LoginCmdUpdateMailResponse, "Login_response", Always, Nothing},
        {LoginCmdGuestRegisterResponse, "Login_response", Always, Nothing},
        {LoginCmdCreateTicketResponse, "RechargeProto.Create_ticket_response", Ticket, Nothing},
        {LoginCmdGetTicketStatusResponse, "RechargeProto.Restore_ticket_response", Reported, Nothing},
        {LoginCmdCancelTicketResponse, "RechargeProto.Cancel_ticket_response", Reported, Nothing},
        {LoginCmdGetThirdPayFlagResponse, "RechargeProto.Third_party_pay_flag_response", Always, Nothing},
        {LoginCmdIdCardCertificationResponse, "Id_card_cert_response", Always, Nothing},
        {LoginCmdIOSCheckLoginResponse, "Login_response", Always, Nothing},
        {LoginCmdRequestDeleteAccountResponse, "Delete_account_response", Always, Nothing},
        {LoginCmdCancelDeleteAccountResponse, "Delete_account_response", Always, Nothing},
        {LoginCmdGetIslandStatusConfigResponse, "Get_island_status_config_response", Always, Nothing},
        {LoginCmdGetChatConfigResponse, "Get_chat_config_response", Reported, Asks},
        {AllianceCmdChatEventResponse, "Game_common_response", Strict, Nothing},
        {AllianceCmdBroadcastChatMessage, "Chat_event", Always, Unasked},
        {AllianceCmdApplyResponse, "Game_common_response", Strict, Nothing, {GAME_COMMON_STATUS_NOT_NEED_APPLY, GAME_COMMON_STATUS_FORBID_JOIN, GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE}},
        {AllianceCmdJoinResponse, "Join_alliance_response", Strict, Books, {GAME_COMMON_STATUS_MORE_THAN_MAX_MEMBER, GAME_COMMON_STATUS_NEED_APPLY, GAME_COMMON_STATUS_FORBID_JOIN, GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE}},
        {AllianceCmdRecommendResponse, "Recommend_alliance_response", Strict, Asks},
        {AllianceCmdSearchResponse, "Search_alliance_response", Strict, Nothing},
        {AllianceCmdCreateResponse, "Create_alliance_response", Strict, Books, {GAME_COMMON_STATUS_ALLIANCE_NAME_EXIST, GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE}},
        {AllianceCmdGetDataResponse, "Alliance_data_response", Strict, Asks, {GAME_COMMON_STATUS_NOT_EXIST}},
        {AllianceCmdUpdateResponse, "Alliance_update_response", Reported, Nothing, {GAME_COMMON_STATUS_ALLIANCE_NAME_EXIST}},
        {AllianceCmdAgreeApplyResponse, "Alliance_agree_apply_response", Reported, Nothing, {GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE}},
        {AllianceCmdDeleteApplyResponse, "Alliance_delete_apply_response", Reported, Nothing},
        {AllianceCmdAppointLeaderResponse, "Alliance_appoint_leader_response", Reported, Nothing},
        {AllianceCmdKickOutResponse, "Alliance_kick_out_user_response", Reported, Nothing},
        {AllianceCmdQuitResponse, "Game_common_response", Strict, Books, {GAME_COMMON_STATUS_NOT_IN_ALLIANCE}},
        {AllianceCmdDonateResponse, "Alliance_donate_response", Strict, Books, {GAME_COMMON_STATUS_NOT_IN_ALLIANCE, GAME_COMMON_STATUS_STATUS_ERROR}},
        {AllianceCmdActLevelBossResponse, "Alliance_boss_level_response", Reported, BooksOrAsks({GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT}, {GameProto::ACT_BOSS_LEVEL_TYPE_GET_DATA, GameProto::ACT_BOSS_LEVEL_TYPE_RANK}), {GAME_COMMON_STATUS_BOSS_ALREADY_DEAD, GAME_COMMON_STATUS_BOSS_DEAD}},
        {AllianceCmdExtendEventResponse, "Alliance_extend_response", Reported, Nothing},
        {AllianceCmdActTaskResponse, "Alliance_task_response", Reported, BooksOrAsks({GameProto::ACT_TASK_TYPE_FINISH, GameProto::ACT_TASK_TYPE_RECEIVE_ALLIANCE_STAGE_REWARDS}, {GameProto::ACT_TASK_TYPE_GET_DATA, GameProto::ACT_TASK_TYPE_INDIVIDUAL_RANK}), {GAME_COMMON_STATUS_TASK_ALREADY_ACCEPT}},
        {AllianceCmdAppointViceLeaderResponse, "Alliance_appoint_vice_leader_response", Reported, Nothing},
        {AllianceCmdRemoveViceLeaderResponse, "Alliance_remove_vice_leader_response", Reported, Nothing},
        {AllianceCmdTakeOverLeaderResponse, "Alliance_take_over_leader_response", Reported, Nothing},
        {FriendCmdActFriendResponse, "Act_friend_response", Friend, Nothing},
        {FriendCmdGetFriendListResponse, "Friend_list_response", Strict, Nothing},
        {FriendCmdActApResponse, "Friend_ap_response", Friend, Nothing},
        {FriendCmdFindFriendResponse, "Find_friend_response", Strict, Nothing},
        {FriendCmdGetUserMoreInfoResponse, "Get_more_info_response", Always, Nothing},
        {PlunderCmdEventResponse, "Plunder_response", Always, Nothing},
        {PlunderCmdRankEventResponse, "Plunder_rank_response", Always, Asks},
        {PlunderCmdReportPlunderResultResponse, "Report_plunder_result_response", Strict, Books, {GAME_COMMON_STATUS_NOT_EXIST}},
        {MessageCmdWorldChatResponse, "Game_common_response", Strict, Nothing},
        {MessageCmdWorldChatMsg, "Chat_event", Always, Unasked},
        {MessageCmdFullServerNotification, "Full_server_notification_data", Always, Unasked},
        {MessageCmdNoticeDataEventResponse, "Notice_data_response", Reported, Nothing},
        {MessageCmdReportEventResponse, "Game_common_response", Strict, Nothing},
        {MessageCmdGetDealDataResponse, "Get_deal_data_response", Always, Asks},
        {MessageCmdGetMailListResponse, "Get_mail_list_response", Reported, Asks},
        {MessageCmdStatusReadResponse, "Game_common_response", Strict, Nothing},
        {MessageCmdStatusNotReceivedResponse, "Game_common_response", Strict, Nothing},
        {MessageCmdReceivedMailResponse, "Get_mail_reward_response", Reported, Books},
        {MessageCmdDeleteMailResponse, "Game_common_response", Strict, Nothing},
        {MessageCmdReceivedAllResponse, "Get_all_mail_reward_response", Reported, Books},
        {MessageCmdDeleteAllResponse, "Game_common_response", Strict, Nothing},
        {ActivityCmdGetSigInDataResponse, "Response_get_check_activity", Strict, Asks},
        {ActivityCmdActSigInDataResponse, "Response_check_reward", Reported, Books},
        {ActivityCmdGetNoviceRewardResponse, "Novice_reward_response", Reported, Books},
        {ActivityCmdGetActivityInfoResponse, "Get_all_activity_data_response", Strict, Asks},
        {ActivityCmdUpdateActivityInfoResponse, "Act_activity_data_response", Activity, SettledBy("PrizePools")},
        {ActivityCmdGetActivityRewardResponse, "Act_activity_data_response", Activity, Books},
        {ActivityCmdGetSingleActivityResponse, "Get_single_activity_data_response", Reported, Asks},
        {ActivityCmdGetPlunderStageDataResponse, "Get_plunder_stage_data_response", Always, Asks},
        {ActivityCmdReceivePlunderStageRewardResponse, "Game_common_response", Reported, Books},
        {ActivityCmdDealMarketResponse, "Act_activity_data_response", Deal, Books},
        {ActivityCmdDealRouletteResponse, "Act_activity_data_response", Deal, Books},
        {ActivityCmdGetLimitedTimePackageResponse, "Get_limited_time_package_response", Strict, Asks, {GAME_COMMON_STATUS_NO_ELIGIBLE_ACTIVITIES}},
        {ActivityCmdBuyLimitedTimePackageResponse, "Exchange_limited_time_package_response", Strict, Books, {GAME_COMMON_STATUS_ID_ERROR}},
        {ActivityCmdActDiamondExchangeResponse, "Act_activity_data_response", Deal, Books},
        {ActivityCmdActBasicDataExchangeResponse, "Act_activity_data_response", Deal, Books},
        {ActivityCmdActEvolveMonsterResponse, "Act_activity_data_response", Deal, Books},
        {ActivityCmdEasterEggResponse, "Easter_egg_response", Always, BooksOrAsks({GameProto::EASTER_EGG_ACT_TYPE_GET_REWARD}, {GameProto::EASTER_EGG_ACT_TYPE_IS_OPEN})},
        {RankSerCmdRankResponse, "Rank_response", Rank, Asks},
        {RankSerCmdAllianceRankResponse, "Alliance_rank_response", Reported, Asks},
        {RankSerCmdAllianceTaskRankResponse, "Alliance_rank_response", Strict, Asks},
        {FestivalGetEventDataResponse, "Response_large_festival_event_data", Reported, Asks},
        {FestivalBuyTicketResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalIncreaseLevelResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalBuyShopItemResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalBuySpecialOfferResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalGetRewardResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalGetDailyTicketResponse, "Large_festival_event_common_response", Reported, Books},
        {FestivalUpdateScoreResponse, "Large_festival_event_common_response", Fixed, BooksFor("UnansweredScore")},
        {FestivalPlayLotteryResponse, "Event_use_ticket_play_lottery_response", Named, Books},
        {FestivalEnterLevelResponse, "Large_festival_event_common_response", Fixed, SettledBy("the festival\'s data")},
        {FestivalCompleteTaskResponse, "Large_festival_event_common_response", Fixed, Nothing},
        {FestivalGetOpenDataResponse, "Get_festival_open_data_response", Always, Asks},
        {FestivalGetExchangeRewardResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalGetMergeRewardResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalGetMDRewardResponse, "Large_festival_event_common_response", Fixed, Nothing},
        {FestivalNotifyLotteryStageReward, "Common_item", Always, Unasked},
        {FestivalGetTaskActivityEventDataResponse, "Get_activity_task_config_response", Always, Asks},
        {FestivalUpdateTaskActivityProgressResponse, "Game_common_response", Always, SettledBy("SevenDaysProgress")},
        {FestivalFinishActivityTaskResponse, "Game_common_response", Always, Books},
        {FestivalGetTaskActivityDailyRewardResponse, "Game_common_response", Always, Books},
        {FestivalGetTaskActivityRewardResponse, "Game_common_response", Always, Books},
        {FestivalHappinessRefreshPrizePoolResponse, "Happiness_refresh_prize_pool_response", Named, Books},
        {FestivalHappinessUpdateScoreResponse, "Happiness_lottery_response", Named, SettledBy("HappinessScores")},
        {FestivalHappinessSelectRewardResponse, "Happiness_lottery_response", Named, Books},
        {FestivalHappinessLotteryResponse, "Happiness_lottery_response", Named, Books},
        {FestivalHappinessCacheUpdateScoreResponse, "Happiness_lottery_response", Always, SettledBy("HappinessScores")},
        {FestivalHappinessBuyShopItemResponse, "Large_festival_event_common_response", Fixed, Books},
        {FestivalEventNotOpen, "Large_festival_event_common_response", FestivalIsOver, Unasked},
        {AnniversaryCmdGetFlowResponse, "Get_anniversary_flow_response", Always, Nothing},
        {AnniversaryCmdGetDataResponse, "Get_anniversary_data_response", Always, Nothing},
        {AnniversaryCmdMoveUnlockNewAreaResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdUpdateObjectResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdUpdateTerrainResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdSkipRestTimeResponse, "Anniversary_skip_rest_time_response", Strict, BooksFor("the map")},
        {AnniversaryCmdExpandOutpostResponse, "Game_common_response", Strict, Books},
        {AnniversaryCmdReplaceMonsterResponse, "Anniversary_replace_monster_response", Strict, BooksFor("the map")},
        {AnniversaryCmdMonsterCollectResponse, "Anniversary_monster_collect_response", Strict, SettledBy("AnniversaryHarvests")},
        {AnniversaryCmdMonsterLayDownResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdUnlockPayBoxResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdCollectCurrencyResponse, "Game_common_response", Strict, Report},
        {AnniversaryCmdMonsterRestoreApResponse, "Anniversary_monster_restore_ap_response", Strict, BooksFor("the map")},
        {AnniversaryCmdUpdateFloatingResponse, "Game_common_response", Strict, Report},
        {GetGameDataResponse, "Get_davidiv_game_data_response", Named, Nothing},
        {GetSaveIndexResponse, "Get_davidiv_save_index_response", Strict, Nothing},
        {MoveObjectResponse, "Game_common_response", Strict, Report},
        {ReplaceObjectResponse, "Game_common_response", Strict, Nothing},
        {DeleteObjectResponse, "Game_common_response", Strict, Report},
        {MergeObjectResponse, "Game_common_response", Strict, Report},
        {StartBuildFactoryResponse, "Game_common_response", Strict, Report},
        {FinishBuildFactoryResponse, "Game_common_response", Strict, Report},
        {ReleaseResponse, "Game_common_response", Strict, Report},
        {CollectFruitResponse, "Game_common_response", Strict, Report},
        {CollectStoneResponse, "Game_common_response", Strict, Report},
        {BuyShopItemResponse, "Game_common_response", Strict, Report},
        {MoveFloatingResponse, "Game_common_response", Strict, Report},
        {UpdateFloatingResponse, "Game_common_response", Strict, Report},
        {SkipMiracleWaitTimeResponse, "Game_common_response", Strict, Report},
        {FeedMiracleResponse, "Game_common_response", Strict, Report},
        {PutToBuildingBaseResponse, "Game_common_response", Strict, Report},
        {UnlockMapResponse, "Game_common_response", Strict, Report},
        {GetGloryRewardResponse, "Game_common_response", Strict, Report},
        {OpenTreasureBoxResponse, "Game_common_response", Strict, Report},
        {StartRepairBuildingResponse, "Game_common_response", Strict, Report},
        {FinishRepairBuildingResponse, "Game_common_response", Strict, Report},
        {HarvestResponse, "Game_common_response", Strict, Report},
        {StartRepairRuinsResponse, "Game_common_response", Strict, Report},
        {FinishRepairRuinsResponse, "Game_common_response", Strict, Report},
        {GetSignRewardResponse, "Game_common_response", Strict, Report},
        {CreateOrderResponse, "Game_common_response", Strict, Report},
        {OrderExpiredResponse, "Game_common_response", Strict, Report},
        {FinishOrderResponse, "Game_common_response", Strict, Report},
        {RefreshOrderResponse, "Game_common_response", Strict, Report},
        {CollectFactoryOrMiracleResponse, "Game_common_response", Strict, Report},
        {ClickWorkerProductResponse, "Game_common_response", Strict, Report},
        {UnlockSpecialOfferResponse, "Game_common_response", Strict, Report},
        {DeleteSpecialOfferResponse, "Game_common_response", Strict, Report},
        {MoveSpecialOfferResponse, "Game_common_response", Strict, Report},
        {DebugAddObjectResponse, "Game_common_response", Strict, Report},
        {EnterResponse, "Game_common_response", Strict, Nothing},
        {LeaveResponse, "Game_common_response", Strict, Nothing},
        {NotifyPurchase, "Davidiv_recharge_notify_data", Always, Unasked},
        {NotifyIslandClose, "Island_status_config", Always, Unasked},
        {GetSkinPieceDataResponse, "Get_skin_piece_data_response", Named, Asks},
        {MergeSkinResponse, "Game_common_response", Strict, Books},
        {GetOpenActivityResponse, "Get_open_activity_response", Always, Asks},
        {GetSignInActivityDataResponse, "Get_sign_in_activity_data_response", SignIn, Asks},
        {CheckInSignInActivityResponse, "Game_common_response", Strict, Books},
        {MakeUpSignInActivityResponse, "Game_common_response", Strict, Books},
        {GetRouletteLotteryActivityDataResponse, "Get_roulette_lottery_activity_data_response", ServerMessage, Asks},
        {PlayRouletteLotteryResponse, "Play_roulette_lottery_response", Named, Books},
        {GetFireworksActivityDataResponse, "Get_fireworks_activity_data_response", ServerMessage, Asks},
        {SignInFireworksActivityResponse, "Game_common_reward_response", ServerMessage, Books},
        {FiringFireworksActivityResponse, "Game_common_reward_response", ServerMessage, Books},
        {BuyTicketFireworksActivityResponse, "Game_common_response", ServerMessage, Books},
        {MakeUpSignInFireworksActivityResponse, "Game_common_reward_response", ServerMessage, Books},
        {CumulateCostRewardFireworksActivityResponse, "Game_common_reward_response", ServerMessage, Books},
        {GetChainGiftActivityDataResponse, "Get_chain_gift_activity_data_response", ServerMessage, Asks},
        {GetRewardChainGiftActivityResponse, "Game_common_reward_response", ServerMessage, Books},
    };
    // clang-format on
};

// Reads one list of a `LostAnswer`, for bookings and questions alike, so that both follow the same
// rules. A list has one of three shapes: `kAll`, which matches any request; all zeros, which
// matches none; or one or two types, which match only themselves. `type` comes from the request's
// message and is 0 if that message has no such field. A request without a type can therefore match
// only through `kAll`. That is what rows with the plain constants `Books` and `Asks` rely on,
// because many of their requests may have no type to offer.
bool IsAmong(const LostAnswer::Types& types, int type) {
    // The comparison with `kAll` covers the whole array, which holds -1 and a filled-up 0, so -1
    // next to another type would count as an ordinary list. It comes first because `kAll` must
    // also accept type 0. In the other lists a 0 only marks an unused place, and the test for 0
    // keeps it from matching. With the list {7, 0}, type 7 gives true, type 3 gives false, and
    // type 0 gives false although the array contains a 0. Without that test, a request without a
    // type would match each list that is not full. `ReplyRules::Reported` guards `alsoSucceeds` in
    // the same way.
    return types == LostAnswer::kAll || (type != 0 && std::ranges::count(types, type) > 0);
}

}  // namespace

// The answer belongs to a single request and not to the command as a whole, so the caller has to
// pass the type of the request that was sent, not anything from the reply. In the row
// `AllianceCmdActTaskResponse`, ACT_TASK_TYPE_FINISH is a booking, but ACT_TASK_TYPE_GET_DATA is
// not. Inside this class the name `Books` means this method; in the rows of the table it means the
// `LostAnswer` constant, whose list makes this method return true for any type.
bool ReplyRow::Books(int type) const {
    // `settledBy` plays no part here. A row made with `BooksFor` gives true like one with `Books`,
    // and a caller that wants to know whether the booking may overlap with others has to look at
    // `lost.settledBy` as well. A row made with `SettledBy` gives false although the request may
    // change the player's data, because losing its answer does not call for loading the game
    // again.
    return IsAmong(lost.bookings, type);
}
// Counterpart of `Books` for requests that can be repeated. It is not simply the opposite: for
// `Report`, `Nothing`, `Unasked` and `SettledBy`, both methods return false, and so they do for a
// type that a `BooksOrAsks` row does not list. A caller must therefore not take a false from one
// method as a true from the other. Treating such a request as a question would send it again
// although the table does not say that this can be done.
bool ReplyRow::Asks(int type) const {
    // In the row `ActivityCmdEasterEggResponse`, EASTER_EGG_ACT_TYPE_IS_OPEN gives true here,
    // while EASTER_EGG_ACT_TYPE_GET_REWARD gives false and is found by `Books` instead. Type 0 is
    // in neither list, so a request without a type is not repeated under that row. Under a row
    // with the constant `Asks`, such as `GetMailListResponse` in the mail commands, type 0 gives
    // true as well.
    return IsAmong(lost.questions, type);
}

// Finds the row by binary search, which takes about eight steps for a table of this size. The
// result points into the constant table, so it stays valid for the whole run, and the caller must
// not delete it. Null means only that the command has no row. A known command whose body nobody
// reads still gets a row, with an empty `message`, so a caller has to tell these two cases apart.
// Check for null before reading the rule or calling `Books` or `Asks`.
const ReplyRow* FindReplyRow(int cmd) {
    // The search below works only on sorted rows, so the compiler checks the order and a misplaced
    // row stops the build. What counts is the number behind each constant, not its name or its
    // group. With the commands 10, 30, 20, a search for 20 would first look at 30, go left, and
    // stop at 30 again, so the command would seem unknown. Equal neighbours pass this check; the
    // search then finds the first of them and never the second, so each command should have just
    // one row.
    static_assert(std::ranges::is_sorted(ReplyTable::rows, {}, &ReplyRow::cmd));
    // Gives the first row whose command is not less than `cmd`, which need not be an exact match.
    // With the commands 10, 20 and 30, looking for 20 gives the row 20, looking for 15 gives the
    // row 20 too, and looking for 40 gives the end of the array. The empty braces stand for the
    // default "less than", and the projection `&ReplyRow::cmd` lets the search compare plain
    // numbers. Both must match those in the check above, or the checked order would not be the one
    // that the search uses.
    const auto* row = std::ranges::lower_bound(ReplyTable::rows, cmd, {}, &ReplyRow::cmd);
    // Turns the nearest row into an exact answer. The test for the end has to come first: if `cmd`
    // is greater than all commands in the table, `row` points behind the last element and must not
    // be read. The second test rejects a gap between two commands. With the commands 10, 20 and
    // 30, the number 15 arrives here with the row 20 and gives null; without this test, the reply
    // would be read and judged by the rules of another command.
    return row != std::end(ReplyTable::rows) && row->cmd == cmd ? row : nullptr;
}
