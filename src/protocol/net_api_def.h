/*
 * Names the numbers that tell commands apart, as compile-time integers without code or state. Most
 * commands come in pairs: the eCTS or _S name has an odd number, and its eSTC or _R partner has
 * the next one, as with 4097 and 4098. Apart from the test exchange, each group starts one above a
 * multiple of 4096, and smaller runs inside it often start one above a multiple of 256 or 16. The
 * values are therefore easier to follow in hexadecimal: 12801 is 0x3201. Changing a value compiles
 * without complaint but makes the name stand for another command.
 */
#pragma once

/// Older names for the commands in `CmdProto`. Don't rename them. New code uses the names in `CmdProto`, which lacks
/// only the commands 3, 4, 12548, 12849 and 12850.
struct NetAPIDef {
    // Test exchange
    static constexpr int eCTS_ACCESS_FIRST_TEST = 3, eSTC_ACCESS_FIRST_TEST = 4;

    // Access
    static constexpr int eCTS_ACCESS_HEART_PACKET = 4097, eSTC_ACCESS_HEART_PACKET = 4098;
    static constexpr int eCTS_ACCESS_GET_TIME = 4099, eSTC_ACCESS_GET_TIME = 4100;
    // Has no eCTS partner, and the odd number before it, 4101, has no name here. Code can't assume
    // that each even command belongs to the one just below it.
    static constexpr int eSTC_ACCESS_SEND_LOGIN_ERROR = 4102;

    // Game server
    static constexpr int eCTS_GAMESER_GET_GAME_INFO = 12289, eSTC_GAMESER_GET_GAME_INFO = 12290;
    // The island has similar names, MS_GET_SAVEINDEX_S and MS_GET_SAVEINDEX_R, with the numbers
    // 86019 and 86020. The two pairs aren't interchangeable.
    static constexpr int eCTS_GAMESER_GET_SAVE_INDEX = 12291, eSTC_GAMESER_GET_SAVE_INDEX = 12292;
    // The jump from 12292 to 12545 is a step from 0x3004 to 0x3101: a new block of 256 begins, and
    // the low byte starts again at 1.
    static constexpr int eCTS_GAMESER_MODIFY_BASE_INFO = 12545, eSTC_GAMESER_MODIFY_BASE_INFO = 12546;
    // CmdProto lacks this command, so new code has to use this name too. It is the first of three
    // even numbers in a row, 12548, 12550 and 12552, that have no eCTS partner here.
    static constexpr int eSTC_GAMESER_UPDATE_ALLIANCE_ID = 12548;
    static constexpr int eSTC_GAMESER_PUSH_APPLY_DATA = 12550;
    static constexpr int eSTC_GAMESER_ACTIVE_PUSH = 12552;
    static constexpr int eCTS_GAMESER_UPDATE_ARMY_INFO = 12801, eSTC_GAMESER_UPDATE_ARMY_INFO = 12802;
    static constexpr int eCTS_GAMESER_UPDATE_SIGN = 12803, eSTC_GAMESER_UPDATE_SIGN = 12804;
    static constexpr int eCTS_GAMESER_ENTER_LEVEL = 12805, eSTC_GAMESER_ENTER_LEVEL = 12806;
    static constexpr int eCTS_GAMESER_FINISH_LEVEL = 12807, eSTC_GAMESER_FINISH_LEVEL = 12808;
    static constexpr int eCTS_GAMESER_LEVEL_ADD_DATA = 12809, eSTC_GAMESER_LEVEL_ADD_DATA = 12810;
    static constexpr int eCTS_GAMESER_REPORT_LEVEL_ACTION = 12811, eSTC_GAMESER_REPORT_LEVEL_ACTION = 12812;
    // The numbers go from 0x320C to 0x3211, the start of the next run of sixteen. The same kind of
    // step leads to 12833, 12849, 12865 and 12881. A gap here doesn't show that a number is free,
    // so look in CmdProto as well.
    static constexpr int eCTS_GAMESER_UPDATE_OBJECT = 12817, eSTC_GAMESER_UPDATE_OBJECT = 12818;
    // Three groups have a command with this kind of name: 12819 here, 81975 for the anniversary
    // map and 86533 for the island. Choose by group, not by the end of the name.
    static constexpr int eCTS_GAMESER_UPDATE_FLOATING = 12819, eSTC_GAMESER_UPDATE_FLOATING = 12820;
    static constexpr int eCTS_GAMESER_UPDATE_MONSTER = 12821, eSTC_GAMESER_UPDATE_MONSTER = 12822;
    static constexpr int eCTS_GAMESER_RENAME_MONSTER_NAME = 12823, eSTC_GAMESER_RENAME_MONSTER_NAME = 12824;
    // The anniversary map has its own numbers for MONSTER_COLLECT and MONSTER_LAY_DOWN, 81953 and
    // 81955, beside the 12825 and 12837 of this group.
    static constexpr int eCTS_GAMESER_MONSTER_COLLECT = 12825, eSTC_GAMESER_MONSTER_COLLECT = 12826;
    static constexpr int eCTS_GAMESER_MONSTER_BUILT = 12827, eSTC_GAMESER_MONSTER_BUILT = 12828;
    static constexpr int eCTS_GAMESER_MONSTER_ENTER_HOME = 12829, eSTC_GAMESER_MONSTER_ENTER_HOME = 12830;
    static constexpr int eCTS_GAMESER_MONSTER_EXIT_HOME = 12831, eSTC_GAMESER_MONSTER_EXIT_HOME = 12832;
    static constexpr int eCTS_GAMESER_GET_DAILY_BOX = 12833, eSTC_GAMESER_GET_DAILY_BOX = 12834;
    static constexpr int eCTS_GAMESER_ACT_TREASURE_BOX = 12835, eSTC_GAMESER_ACT_TREASURE_BOX = 12836;
    static constexpr int eCTS_GAMESER_MONSTER_LAY_DOWN = 12837, eSTC_GAMESER_MONSTER_LAY_DOWN = 12838;
    // CmdProto has neither half of this pair, though it has the neighbours on both sides. Code
    // that moves to CmdProto must keep these two names.
    static constexpr int eCTS_GAMESER_DEL_DARK_COORD = 12849, eSTC_GAMESER_DEL_DARK_COORD = 12850;
    static constexpr int eCTS_GAMESER_BUY_PROTECT_TIME = 12851, eSTC_GAMESER_BUY_PROTECT_TIME = 12852;
    static constexpr int eCTS_GAMESER_ACT_SHOP = 12853, eSTC_GAMESER_ACT_SHOP = 12854;
    static constexpr int eCTS_GAMESER_UNLOCK_FOGGY = 12865, eSTC_GAMESER_UNLOCK_FOGGY = 12866;
    static constexpr int eCTS_GAMESER_UPDATE_TERRAIN_STATE = 12867, eSTC_GAMESER_UPDATE_TERRAIN_STATE = 12868;
    static constexpr int eCTS_GAMESER_AVATAR_EVENT = 12869, eSTC_GAMESER_AVATAR_EVENT = 12870;
    // Not to be confused with eCTS_FRIEND_ACT_AP, which is 24581. Only the word in the middle
    // tells the names apart.
    static constexpr int eCTS_GAMESER_ACT_AP = 12881, eSTC_GAMESER_ACT_AP = 12882;
    static constexpr int eCTS_GAMESER_UPDATE_MATERIAL = 12883, eSTC_GAMESER_UPDATE_MATERIAL = 12884;
    // Starts the next block of 256, at 0x3301.
    static constexpr int eCTS_GAMESER_CREATE_NEW_TASK = 13057, eSTC_GAMESER_CREATE_NEW_TASK = 13058;
    static constexpr int eCTS_GAMESER_UPDATE_TASK = 13059, eSTC_GAMESER_UPDATE_TASK = 13060;
    static constexpr int eCTS_GAMESER_FINISH_TASK = 13061, eSTC_GAMESER_FINISH_TASK = 13062;
    // A run with a single pair, 0x3311 and 0x3312. The weather commands then start a new run at
    // 0x3321.
    static constexpr int eCTS_GAMESER_OBJECT_MERGE = 13073, eSTC_GAMESER_OBJECT_MERGE = 13074;
    static constexpr int eCTS_GAMESER_CREATE_WEATHER_DATA = 13089, eSTC_GAMESER_CREATE_WEATHER_DATA = 13090;
    static constexpr int eCTS_GAMESER_WEATHER_CHANGE = 13091, eSTC_GAMESER_WEATHER_CHANGE = 13092;
    static constexpr int eCTS_GAMESER_USE_ITEM_WEATHER_CHANGE = 13093, eSTC_GAMESER_USE_ITEM_WEATHER_CHANGE = 13094;
    static constexpr int eCTS_GAMESER_DEBUG_WEATHER_CHANGE = 13095, eSTC_GAMESER_DEBUG_WEATHER_CHANGE = 13096;
    static constexpr int eCTS_GAMESER_GET_VIP_REWARD = 13105, eSTC_GAMESER_GET_VIP_REWARD = 13106;
    static constexpr int eCTS_GAMESER_UPDATE_VIP_SHOP = 13107, eSTC_GAMESER_UPDATE_VIP_SHOP = 13108;
    static constexpr int eCTS_GAMESER_BUY_VIP_SHOP = 13109, eSTC_GAMESER_BUY_VIP_SHOP = 13110;
    static constexpr int eCTS_GAMESER_SAVE_TUTORIAL = 13121, eSTC_GAMESER_SAVE_TUTORIAL = 13122;
    static constexpr int eCTS_GAMESER_FREE_PLUNDER = 13123, eSTC_GAMESER_FREE_PLUNDER = 13124;
    // This value is 0x3400, the block's first number itself and not one above it. It belongs to no
    // pair.
    static constexpr int eSTC_GAMESER_NOTIFY_PURCHASE = 13312;
    // An exception to the usual parity: an eSTC name with an odd number. A test such as cmd % 2 ==
    // 0 would sort 13313 among the eCTS commands, so compare with the name instead.
    static constexpr int eSTC_GAMESER_NOTIFY_UNLOCK_FIRST_ADVANCE_AREA = 13313;
    static constexpr int eCTS_GAMESER_COST_DIAMOND_TOTAL = 13331, eSTC_GAMESER_COST_DIAMOND_TOTAL = 13332;
    static constexpr int eCTS_GAMESER_RESET_PLUNDER_SHOW = 13333, eSTC_GAMESER_RESET_PLUNDER_SHOW = 13334;
    static constexpr int eCTS_GAMESER_SET_URL_ICON = 13345, eSTC_GAMESER_SET_URL_ICON = 13346;
    static constexpr int eCTS_GAMESER_BUY_SPECIAL_ITEM = 13347, eSTC_GAMESER_BUY_SPECIAL_ITEM = 13348;
    static constexpr int eCTS_GAMESER_GET_EXTEND_DATA = 13349, eSTC_GAMESER_GET_EXTEND_DATA = 13350;
    // A different command from eCTS_CMD_ACT_EVOLVE_MONSTER, which is 65577 and stands among the
    // activities.
    static constexpr int eCTS_GAMESER_EVOLVE_MONSTER = 13351, eSTC_GAMESER_EVOLVE_MONSTER = 13352;
    static constexpr int eCTS_GAMESER_UPDATE_SPECIAL_ITEM = 13353, eSTC_GAMESER_UPDATE_SPECIAL_ITEM = 13354;
    static constexpr int eCTS_GAMESER_SIGN_REWARD = 13355, eSTC_GAMESER_SIGN_REWARD = 13356;
    // This pair and the two after it have FESTIVAL or ALLIANCE in their names but lie in the game
    // server's range. A check for the range from 73729 or from 20481 would miss them.
    static constexpr int eCTS_GAMESER_FESTIVAL_EXCHANGE = 13357, eSTC_GAMESER_FESTIVAL_EXCHANGE = 13358;
    // The pair is 0x342F and 0x3430, so it crosses from one run of sixteen into the next. The runs
    // are only a habit of numbering; don't mask off the low four bits to find related commands.
    static constexpr int eCTS_GAMESER_FESTIVAL_MERGE = 13359, eSTC_GAMESER_FESTIVAL_MERGE = 13360;
    static constexpr int eCTS_GAMESER_ALLIANCE_SHOP = 13361, eSTC_GAMESER_ALLIANCE_SHOP = 13362;
    // The anniversary map uses 81969 for its own UNLOCK_PAY_BOX.
    static constexpr int eCTS_GAMESER_UNLOCK_PAY_BOX = 13363, eSTC_GAMESER_UNLOCK_PAY_BOX = 13364;
    // The first pair to use the endings _S and _R in place of the prefixes eCTS and eSTC. The
    // parity stays the same, but a text search for the prefixes misses such names.
    static constexpr int ChangeSkin_S = 13365, ChangeSkin_R = 13366;
    // Starts with sSTC, not eSTC, so a search by the usual prefix passes over it. The value is
    // 0x3FFE, near the top of the game server's range and far from 13366, the last name before it.
    static constexpr int sSTC_GAMESER_LINK_ERROR = 16382;
    // Listed with the game server, but 16384 / 4096 is 4, the same result as for the login
    // commands that start at 16385. Code that sorts commands by this division would put it with
    // them.
    static constexpr int eSTC_ERROR_FLOW = 16384;

    // Login and purchases
    static constexpr int eCTS_LOGIN_GUEST_LOGIN = 16385, eSTC_LOGIN_GUEST_LOGIN = 16386;
    static constexpr int eCTS_LOGIN_THIRD_LOGIN = 16387, eSTC_LOGIN_THIRD_LOGIN = 16388;
    // The halves are spelled differently, THRID in the first and THIRD in the second, so a search
    // for one spelling finds only half of the pair.
    static constexpr int eCTS_LOGIN_THRID_BIND = 16389, eSTC_LOGIN_THIRD_BIND = 16390;
    static constexpr int eCTS_LOGIN_UPDATE_MAIL = 16391, eSTC_LOGIN_UPDATE_MAIL = 16392;
    static constexpr int eCTS_LOGIN_GUEST_REGISTER = 16393, eSTC_LOGIN_GUEST_REGISTER = 16394;
    // The names up to 16406 have no LOGIN in them but share the range of the logins. The tickets
    // here are also apart from eCTS_EVENT_BUY_TICKET, which is 73731.
    static constexpr int eCTS_CREATE_TICKET = 16401, eSTC_CREATE_TICKET = 16402;
    static constexpr int eCTS_QUERY_TICKET = 16403, eSTC_QUERY_TICKET = 16404;
    static constexpr int eCTS_CANCEL_PURCHASE = 16405, eSTC_CANCEL_PURCHASE = 16406;
    static constexpr int eCTS_LOGIN_GET_THIRD_PAY_FLAG = 16407, eSTC_LOGIN_GET_THIRD_PAY_FLAG = 16408;
    static constexpr int eCTS_LOGIN_ID_CARD_CERT = 16409, eSTC_LOGIN_ID_CARD_CERT = 16410;
    static constexpr int eCTS_LOGIN_REVIEW_LOGIN = 16417, eSTC_LOGIN_REVIEW_LOGIN = 16418;
    static constexpr int eCTS_DELETE_ACCOUNT = 16419, eSTC_DELETE_ACCOUNT = 16420;
    static constexpr int eCTS_CANCEL_DELETE_ACCOUNT = 16421, eSTC_CANCEL_DELETE_ACCOUNT = 16422;
    // Has the prefix of the island commands but a number among the logins. MS_ is therefore no
    // proof that a value is 86017 or higher.
    static constexpr int MS_GetIslandStatusConfig_S = 16433, MS_GetIslandStatusConfig_R = 16434;
    static constexpr int LoginCmdGetChatConfig_S = 16435, LoginCmdGetChatConfig_R = 16436;

    // Alliances
    static constexpr int eCTS_ALLIANCE_CHAT_EVENT = 20481, eSTC_ALLIANCE_CHAT_EVENT = 20482;
    // Stands alone, since 20483 has no name here. It differs from eSTC_ALLIANCE_CHAT_EVENT, 20482,
    // which completes the pair above.
    static constexpr int eSTC_ALLIANCE_CHAT_MSG = 20484;
    static constexpr int eCTS_ALLIANCE_APPLY = 20497, eSTC_ALLIANCE_APPLY = 20498;
    static constexpr int eCTS_ALLIANCE_JOIN = 20499, eSTC_ALLIANCE_JOIN = 20500;
    static constexpr int eCTS_ALLIANCE_RECOMMEND = 20501, eSTC_ALLIANCE_RECOMMEND = 20502;
    static constexpr int eCTS_ALLIANCE_SEARCH = 20503, eSTC_ALLIANCE_SEARCH = 20504;
    static constexpr int eCTS_ALLIANCE_CREATE = 20505, eSTC_ALLIANCE_CREATE = 20506;
    static constexpr int eCTS_ALLIANCE_GET_DATA = 20507, eSTC_ALLIANCE_GET_DATA = 20508;
    static constexpr int eCTS_ALLIANCE_UPDATE = 20509, eSTC_ALLIANCE_UPDATE = 20510;
    static constexpr int eCTS_ALLIANCE_AGREE_APPLY = 20511, eSTC_ALLIANCE_AGREE_APPLY = 20512;
    static constexpr int eCTS_ALLIANCE_DELETE_APPLY = 20513, eSTC_ALLIANCE_DELETE_APPLY = 20514;
    static constexpr int eCTS_ALLIANCE_APPOINT_LEADER = 20515, eSTC_ALLIANCE_APPOINT_LEADER = 20516;
    static constexpr int eCTS_ALLIANCE_KICKOUT = 20517, eSTC_ALLIANCE_KICKOUT = 20518;
    static constexpr int eCTS_ALLIANCE_QUIT = 20519, eSTC_ALLIANCE_QUIT = 20520;
    static constexpr int eCTS_ALLIANCE_DONATE = 20521, eSTC_ALLIANCE_DONATE = 20522;
    static constexpr int eCTS_ALLIANCE_LEVEL_BOSS = 20523, eSTC_ALLIANCE_LEVEL_BOSS = 20524;
    static constexpr int eCTS_ALLIANCE_EXTEND_EVENT = 20525, eSTC_ALLIANCE_EXTEND_EVENT = 20526;
    // The second name starts with eSTS, unlike the other alliance pairs, yet its number follows
    // the rule: 20529 + 1. The numbers 20527 and 20528 are skipped here.
    static constexpr int eCTS_ALLIANCE_ACT_TASK = 20529, eSTS_ALLIANCE_ACT_TASK = 20530;
    // Only the word VICE separates this name from eCTS_ALLIANCE_APPOINT_LEADER, which is 20515.
    // The pairs with VICE_LEADER are in a later run, from 0x5041.
    static constexpr int eCTS_ALLIANCE_APPOINT_VICE_LEADER = 20545, eSTC_ALLIANCE_APPOINT_VICE_LEADER = 20546;
    static constexpr int eCTS_ALLIANCE_REMOVE_VICE_LEADER = 20547, eSTC_ALLIANCE_REMOVE_VICE_LEADER = 20548;
    static constexpr int eCTS_ALLIANCE_INHERIT_LEADER = 20549, eSTC_ALLIANCE_INHERIT_LEADER = 20550;

    // Friends
    static constexpr int eCTS_FRIEND_ACT_FRIEND = 24577, eSTC_FRIEND_ACT_FRIEND = 24578;
    static constexpr int eCTS_FRIEND_GET_FRIEND_LIST = 24579, eSTC_FRIEND_GET_FRIEND_LIST = 24580;
    static constexpr int eCTS_FRIEND_ACT_AP = 24581, eSTC_FRIEND_ACT_AP = 24582;
    // Both halves are spelled FIRNED, so search for that spelling or for the number.
    static constexpr int eCTS_FRIEND_FIND_FIRNED = 24583, eSTC_FRIEND_FIND_FIRNED = 24584;
    static constexpr int eCTS_FRIEND_GET_USER_MORE_INFO = 24585, eSTC_FRIEND_GET_USER_MORE_INFO = 24586;

    // Raids
    static constexpr int eCTS_PLUNDER_EVENT = 28673, eSTC_PLUNDER_EVENT = 28674;
    // A rank command that is numbered with the raids, not in the Ranks group, which starts at
    // 69633. The numbers 28675 and 28676 are skipped here.
    static constexpr int eCTS_PLUNDER_RANK_EVENT = 28677, eSTC_PLUNDER_RANK_EVENT = 28678;
    // Combines both naming styles, with eCTS and eSTC in front and _S and _R at the end.
    static constexpr int eCTS_PlunderCmdReportPlunderResult_S = 28679, eSTC_PlunderCmdReportPlunderResult_R = 28680;

    // Chat, mail and notices
    static constexpr int eCTS_MESSAGE_WORLD_CHAT_EVENT = 32769, eSTC_MESSAGE_WORLD_CHAT_EVENT = 32770;
    // Laid out like the alliance chat: a pair at 1 and 2 above the multiple of 4096, then a single
    // command at 4 above it. From this group on, values exceed 32767 and no longer fit a signed
    // 16-bit integer.
    static constexpr int eSTC_MESSAGE_WORLD_CHAT_MSG = 32772;
    // Has only an _R name; 32773 is not named here.
    static constexpr int AllServerNotice_R = 32774;
    static constexpr int eCTS_MESSAGE_NOTICE_DATA_EVENT = 33027, eSTC_MESSAGE_NOTICE_DATA_EVENT = 33028;
    static constexpr int eCTS_MESSAGE_REPORT_EVENT = 33041, eSTC_MESSAGE_REPORT_EVENT = 33042;
    static constexpr int eCTS_MESSAGE_GET_DEAL_DATA = 33043, eSTC_MESSAGE_GET_DEAL_DATA = 33044;
    // Mail starts its own block of 256 at 0x8201. The names ending in _ALL are separate commands
    // from those ending in _MAIL: 33291 beside 33287, and 33293 beside 33289.
    static constexpr int eCTS_MESSAGE_GET_MAIL_LIST = 33281, eSTC_MESSAGE_GET_MAIL_LIST = 33282;
    static constexpr int eCTS_MESSAGE_STATUS_READ = 33283, eSTC_MESSAGE_STATUS_READ = 33284;
    static constexpr int eCTS_MESSAGE_STATUS_NOT_RECEIVED = 33285, eSTC_MESSAGE_STATUS_NOT_RECEIVED = 33286;
    static constexpr int eCTS_MESSAGE_RECEIVED_MAIL = 33287, eSTC_MESSAGE_RECEIVED_MAIL = 33288;
    static constexpr int eCTS_MESSAGE_DELETE_MAIL = 33289, eSTC_MESSAGE_DELETE_MAIL = 33290;
    static constexpr int eCTS_MESSAGE_RECEIVED_ALL = 33291, eSTC_MESSAGE_RECEIVED_ALL = 33292;
    static constexpr int eCTS_MESSAGE_DELETE_ALL = 33293, eSTC_MESSAGE_DELETE_ALL = 33294;

    // Activities and check-in
    static constexpr int eCTS_GET_SIGNIN_DATA = 65537, eSTC_GET_SIGNIN_DATA = 65538;
    // From this group on, a command needs more than 16 bits. Cut down to 16 bits, 65539 would turn
    // into 3, which is eCTS_ACCESS_FIRST_TEST, so keep commands in an int.
    static constexpr int eCTS_ACT_SIGNIN_DATA = 65539, eSTC_ACT_SIGNIN_DATA = 65540;
    static constexpr int eCTS_GET_NOVICE_REWARD = 65541, eSTC_GET_NOVICE_REWARD = 65542;
    static constexpr int eCTS_GET_ACTIVITY_INFO = 65553, eSTC_GET_ACTIVITY_INFO = 65554;
    static constexpr int eCTS_UPDATE_ACTIVITY_INFO = 65555, eSTC_UPDATE_ACTIVITY_INFO = 65556;
    static constexpr int eCTS_GET_ACTIVITY_REWARD = 65557, eSTC_GET_ACTIVITY_REWARD = 65558;
    static constexpr int eCTS_GET_SINGLE_ACTIVITY = 65559, eSTC_GET_SINGLE_ACTIVITY = 65560;
    static constexpr int eCTS_GET_PLUNDER_STAGE_DATA = 65561, eSTC_GET_PLUNDER_STAGE_DATA = 65562;
    static constexpr int eCTS_RECEIVE_PLUNDER_STAGE_REWARD = 65563, eSTC_RECEIVE_PLUNDER_STAGE_REWARD = 65564;
    static constexpr int eCTS_DEAL_MARKET = 65565, eSTC_DEAL_MARKET = 65566;
    static constexpr int eCTS_DEAL_ROULETTE = 65567, eSTC_DEAL_ROULETTE = 65568;
    static constexpr int eCTS_CMD_GET_LIMITED_TIME_PACKAGE = 65569, eSTC_CMD_GET_LIMITED_TIME_PACKAGE = 65570;
    static constexpr int eCTS_CMD_BUY_LIMITED_TIME_PACKAGE = 65571, eSTC_CMD_BUY_LIMITED_TIME_PACKAGE = 65572;
    static constexpr int eCTS_CMD_ACT_DIAMOND_EXCHANGE = 65573, eSTC_CMD_ACT_DIAMOND_EXCHANGE = 65574;
    static constexpr int eCTS_CMD_ACT_BASIC_DATA_EXCHANGE = 65575, eSTC_CMD_ACT_BASIC_DATA_EXCHANGE = 65576;
    static constexpr int eCTS_CMD_ACT_EVOLVE_MONSTER = 65577, eSTC_CMD_ACT_EVOLVE_MONSTER = 65578;
    static constexpr int eCTS_ACTIVITY_EASTER_EGG = 65579, eSTC_ACTIVITY_EASTER_EGG = 65580;

    // Ranks
    static constexpr int eCTS_RANK_REQUEST_RANK_EVENT = 69633, eSTC_RANK_REQUEST_RANK_EVENT = 69634;
    // Cut down to 16 bits, this one would become 4099, which is eCTS_ACCESS_GET_TIME.
    static constexpr int eCTS_RANK_REQUEST_ALLIANCE_RANK = 69635, eSTC_RANK_REQUEST_ALLIANCE_RANK = 69636;
    static constexpr int eCTS_RANK_ALLIANCE_TASK_RANK = 69637, eSTC_RANK_ALLIANCE_TASK_RANK = 69638;

    // Festivals and the seven-day activity
    static constexpr int eCTS_GET_LARGE_FESTIVAL_EVENT_DATA = 73729, eSTC_GET_LARGE_FESTIVAL_EVENT_DATA = 73730;
    static constexpr int eCTS_EVENT_BUY_TICKET = 73731, eSTC_EVENT_BUY_TICKET = 73732;
    static constexpr int eCTS_EVENT_INCREASE_LEVEL = 73733, eSTC_EVENT_INCREASE_LEVEL = 73734;
    static constexpr int eCTS_EVENT_BUY_SHOP_PRODUCT = 73735, eSTC_EVENT_BUY_SHOP_PRODUCT = 73736;
    static constexpr int eCTS_EVENT_SPECIAL_OFFER_PRODUCT = 73737, eSTC_EVENT_SPECIAL_OFFER_PRODUCT = 73738;
    static constexpr int eCTS_EVENT_GET_REWARD = 73745, eSTC_EVENT_GET_REWARD = 73746;
    static constexpr int eCTS_EVENT_GET_DAILY_TICKET = 73747, eSTC_EVENT_GET_DAILY_TICKET = 73748;
    static constexpr int eCTS_EVENT_UPDATE_EXP = 73749, eSTC_EVENT_UPDATE_EXP = 73750;
    static constexpr int eCTS_EVENT_PLAY_LOTTERY = 73761, eSTC_EVENT_PLAY_LOTTERY = 73762;
    // The game server has its own ENTER_LEVEL, 12805.
    static constexpr int eCTS_EVENT_ENTER_LEVEL = 73763, eSTC_EVENT_ENTER_LEVEL = 73764;
    static constexpr int eCTS_EVENT_COMPLETE_TASK = 73765, eSTC_EVENT_COMPLETE_TASK = 73766;
    // The step from 73766 to 73985 leads to the next block of 256, at 0x12101. Further blocks
    // follow at 74241 and 74497.
    static constexpr int eCTS_EVENT_GET_OPEN_DATA = 73985, eSTC_EVENT_GET_OPEN_DATA = 73986;
    static constexpr int eCTS_EVENT_EXCHANGE_SCORE_REWARD = 73987, eSTC_EVENT_EXCHANGE_SCORE_REWARD = 73988;
    static constexpr int eCTS_EVENT_MERGE_REWARD = 73989, eSTC_EVENT_MERGE_REWARD = 73990;
    static constexpr int eCTS_EVENT_MD_ACTIVITY = 73991, eSTC_EVENT_MD_ACTIVITY = 73992;
    // Spelled LOTTER, without the final Y of eCTS_EVENT_PLAY_LOTTERY. It has no partner, as 73993
    // is not named here.
    static constexpr int eSTC_NOTIFY_LOTTER_STAGE_REWARD = 73994;
    static constexpr int eCTS_GET_ACTIVITY_TASK_EVENT_DATA = 74241, eSTC_GET_ACTIVITY_TASK_EVENT_DATA = 74242;
    static constexpr int eCTS_UPDATE_ACTIVITY_TASK_PROGRESS = 74243, eSTC_UPDATE_ACTIVITY_TASK_PROGRESS = 74244;
    static constexpr int eCTS_FINISH_ACTIVITY_TASK = 74245, eSTC_FINISH_ACTIVITY_TASK = 74246;
    static constexpr int eCTS_GET_ACTIVITY_TASK_DAILY_REWARD = 74247, eSTC_GET_ACTIVITY_TASK_DAILY_REWARD = 74248;
    static constexpr int eCTS_GET_ACTIVITY_TASK_REWARD = 74249, eSTC_GET_ACTIVITY_TASK_REWARD = 74250;
    static constexpr int FestivalHappinessRefreshRewardPool_S = 74497, FestivalHappinessRefreshRewardPool_R = 74498;
    static constexpr int FestivalHappinessUpdateScore_S = 74499, FestivalHappinessUpdateScore_R = 74500;
    static constexpr int FestivalHappinessSelectReward_S = 74501, FestivalHappinessSelectReward_R = 74502;
    static constexpr int FestivalHappinessLottery_S = 74503, FestivalHappinessLottery_R = 74504;
    // Has a number of its own beside FestivalHappinessUpdateScore_S, which is 74499. The names
    // differ only by the word Cache.
    static constexpr int FestivalHappinessCacheUpdateScore_S = 74505, FestivalHappinessCacheUpdateScore_R = 74506;
    static constexpr int FestivalHappinessBuyShopItem_S = 74507, FestivalHappinessBuyShopItem_R = 74508;
    // This is 19 * 4096, while the rest of this group divides to 18. A range check for the
    // festival commands therefore needs this value as a separate case.
    static constexpr int eSTC_EVENT_NOT_OPEN = 77824;

    // Anniversary map
    static constexpr int eCTS_ANNIVERSARY_GET_FLOW = 81921, eSTC_ANNIVERSARY_GET_FLOW = 81922;
    static constexpr int eCTS_ANNIVERSARY_GET_DATA = 81923, eSTC_ANNIVERSARY_GET_DATA = 81924;
    static constexpr int eCTS_ANNIVERSARY_MOVE_UNLOCK_NEW_AREA = 81925, eSTC_ANNIVERSARY_MOVE_UNLOCK_NEW_AREA = 81926;
    // The game server's UPDATE_OBJECT is 12817. Sending one number in place of the other still
    // compiles, because both are plain integers.
    static constexpr int eCTS_ANNIVERSARY_UPDATE_OBJECT = 81927, eSTC_ANNIVERSARY_UPDATE_OBJECT = 81928;
    static constexpr int eCTS_ANNIVERSARY_UPDATE_TERRAIN = 81929, eSTC_ANNIVERSARY_UPDATE_TERRAIN = 81930;
    static constexpr int eCTS_ANNIVERSARY_SKIP_REST_TIME = 81931, eSTC_ANNIVERSARY_SKIP_REST_TIME = 81932;
    static constexpr int eCTS_ANNIVERSARY_EXPAND_OUTPOST = 81933, eSTC_ANNIVERSARY_EXPAND_OUTPOST = 81934;
    // Starts a new run at 0x14011, after 81935 and 81936 are skipped.
    static constexpr int eCTS_ANNIVERSARY_REPLACE_MONSTER = 81937, eSTC_ANNIVERSARY_REPLACE_MONSTER = 81938;
    static constexpr int eCTS_ANNIVERSARY_MONSTER_COLLECT = 81953, eSTC_ANNIVERSARY_MONSTER_COLLECT = 81954;
    static constexpr int eCTS_ANNIVERSARY_MONSTER_LAY_DOWN = 81955, eSTC_ANNIVERSARY_MONSTER_LAY_DOWN = 81956;
    static constexpr int eCTS_ANNIVERSARY_UNLOCK_PAY_BOX = 81969, eSTC_ANNIVERSARY_UNLOCK_PAY_BOX = 81970;
    static constexpr int eCTS_ANNIVERSARY_COLLECT_CURRENCY = 81971, eSTC_ANNIVERSARY_COLLECT_CURRENCY = 81972;
    static constexpr int eCTS_ANNIVERSARY_MONSTER_RESTORE_AP = 81973, eSTC_ANNIVERSARY_MONSTER_RESTORE_AP = 81974;
    static constexpr int eCTS_ANNIVERSARY_UPDATE_FLOATING = 81975, eSTC_ANNIVERSARY_UPDATE_FLOATING = 81976;
    // Neither this command nor eCTS_ANNIVERSARY_LEAVE has an eSTC partner: 81986 and 81988 are not
    // named here. The island differs, since MS_Enter_S and MS_Leave_S both have an _R name.
    static constexpr int eCTS_ANNIVERSARY_ENTER = 81985;
    static constexpr int eCTS_ANNIVERSARY_LEAVE = 81987;

    // Island
    static constexpr int MS_GET_GAMEDATA_S = 86017, MS_GET_GAMEDATA_R = 86018;
    static constexpr int MS_GET_SAVEINDEX_S = 86019, MS_GET_SAVEINDEX_R = 86020;
    static constexpr int MS_MoveObject_S = 86021, MS_MoveObject_R = 86022;
    static constexpr int MS_ReplaceObject_S = 86023, MS_ReplaceObject_R = 86024;
    static constexpr int MS_DeleteObject_S = 86025, MS_DeleteObject_R = 86026;
    static constexpr int MS_MergeObject_S = 86027, MS_MergeObject_R = 86028;
    // From here the island's runs start exactly 256 apart: 86273, 86529, 86785, 87041, 87297,
    // 87553 and 87809. Related commands can be found by the second-last byte, which is 0x51 in
    // 0x15101.
    static constexpr int MS_StartBuildFactory_S = 86273, MS_StartBuildFactory_R = 86274;
    static constexpr int MS_FinishBuildFactory_S = 86275, MS_FinishBuildFactory_R = 86276;
    static constexpr int MS_Release_S = 86277, MS_Release_R = 86278;
    static constexpr int MS_CollectCrop_S = 86279, MS_CollectCrop_R = 86280;
    static constexpr int MS_CollectStone_S = 86281, MS_CollectStone_R = 86282;
    static constexpr int MS_BuyShopItem_S = 86529, MS_BuyShopItem_R = 86530;
    static constexpr int MS_MoveFloating_S = 86531, MS_MoveFloating_R = 86532;
    static constexpr int MS_UpdateFloating_S = 86533, MS_UpdateFloating_R = 86534;
    static constexpr int MS_SkipMiracleWaitTime_S = 86535, MS_SkipMiracleWaitTime_R = 86536;
    static constexpr int MS_FeedMiracle_S = 86537, MS_FeedMiracle_R = 86538;
    static constexpr int MS_PutToBuildingBase_S = 86539, MS_PutToBuildingBase_R = 86540;
    static constexpr int MS_UnlockMap_S = 86785, MS_UnlockMap_R = 86786;
    static constexpr int MS_GetGloryReward_S = 86787, MS_GetGloryReward_R = 86788;
    static constexpr int MS_OpenTreasureBox_S = 86789, MS_OpenTreasureBox_R = 86790;
    // Repairs of buildings and of ruins have separate numbers: 86791 and 86793 here, 87047 and
    // 87049 for the ruins.
    static constexpr int MS_StartRepairBuilding_S = 86791, MS_StartRepairBuilding_R = 86792;
    static constexpr int MS_FinishRepairBuilding_S = 86793, MS_FinishRepairBuilding_R = 86794;
    static constexpr int MS_Harvest_S = 87041, MS_Harvest_R = 87042;
    // The numbers 87043 to 87046 are skipped inside this run.
    static constexpr int MS_StartRepairRuins_S = 87047, MS_StartRepairRuins_R = 87048;
    static constexpr int MS_FinishRepairRuins_S = 87049, MS_FinishRepairRuins_R = 87050;
    static constexpr int MS_AchieveSignReward_S = 87051, MS_AchieveSignReward_R = 87052;
    static constexpr int MS_CreateOrder_S = 87297, MS_CreateOrder_R = 87298;
    static constexpr int MS_OrderExpired_S = 87299, MS_OrderExpired_R = 87300;
    static constexpr int MS_FinishOrder_S = 87301, MS_FinishOrder_R = 87302;
    static constexpr int MS_RefreshOrder_S = 87303, MS_RefreshOrder_R = 87304;
    static constexpr int MS_CollectFactoryOrMiracle_S = 87553, MS_CollectFactoryOrMiracle_R = 87554;
    static constexpr int MS_ClickWorkerProduct_S = 87555, MS_ClickWorkerProduct_R = 87556;
    static constexpr int MS_UnlockSpecialOffer_S = 87557, MS_UnlockSpecialOffer_R = 87558;
    static constexpr int MS_DeleteSpecialOffer_S = 87559, MS_DeleteSpecialOffer_R = 87560;
    static constexpr int MS_MoveSpecialOffer_S = 87561, MS_MoveSpecialOffer_R = 87562;
    static constexpr int MS_DebugAddObject_S = 87809, MS_DebugAddObject_R = 87810;
    // Follows the debug pair after a gap of two numbers, 87811 and 87812.
    static constexpr int MS_Enter_S = 87813, MS_Enter_R = 87814;
    static constexpr int MS_Leave_S = 87815, MS_Leave_R = 87816;
    // Has no _S partner and sits on the block's first number, 0x15800. The game server's
    // eSTC_GAMESER_NOTIFY_PURCHASE, 13312, is a different command.
    static constexpr int MS_NotifyPurchase_R = 88064;
    // Skips 88065 and so keeps the even number of an _R name, unlike 13313 in the game server's
    // group.
    static constexpr int MS_NotifyIslandClose_R = 88066;

    // Skin pieces
    static constexpr int SkinPieceGetData_S = 90113, SkinPieceGetDataResponse_R = 90114;
    // The _R names here end in Response_R, so one name can't be made from the other by changing
    // the last letter. The numbers still differ by one.
    static constexpr int SkinPieceMergeSkin_S = 90115, SkinPieceMergeSkinResponse_R = 90116;

    // Operational activities
    static constexpr int GetOpenedActivity_S = 94209, GetOpenedActivityResponse_R = 94210;
    // The activities group has a similar name, eCTS_GET_SIGNIN_DATA, with the number 65537.
    static constexpr int GetSignInActivityData_S = 94211, GetSignInActivityDataResponse_R = 94212;
    static constexpr int CheckInSignInActivity_S = 94213, CheckInSignInActivityResponse_R = 94214;
    static constexpr int MakeUpSignInActivity_S = 94215, MakeUpSignInActivityResponse_R = 94216;
    // Starts a new run at 0x17011. The other command with ROULETTE in its name,
    // eCTS_DEAL_ROULETTE, is 65567.
    static constexpr int GetRouletteLotteryActivityData_S = 94225, GetRouletteLotteryActivityDataResponse_R = 94226;
    // Named after skin pieces but numbered here, outside the range that starts at 90113.
    static constexpr int SkinPiecePlayRouletteLottery_S = 94227, SkinPiecePlayRouletteLotteryResponse_R = 94228;
};
