/*
 * Checks three ways of turning protocol values into text: short names for enum values, JSON with
 * every field, and a shorter form for the log. The two message forms differ on purpose: JSON
 * writes enums as numbers and includes unset fields, while the log uses enum names and leaves out
 * passwords and identity card data.
 */
#include "protocol/print.h"

#include <gtest/gtest.h>

#include "protocol/messages.h"

TEST(Print, EnumValuesHaveShortNames) {
    EXPECT_EQ(DisplayName(GameProto::GAME_COMMON_STATUS_LESS_DIAMOND), "LessDiamond");
    EXPECT_EQ(DisplayName(GameProto::GAME_COMMON_STATUS_NOT_OPEN2), "NotOpen2");
    // The underscore keeps the name from starting with a digit.
    EXPECT_EQ(DisplayName(GameProto::PLATFORM_TYPE_4399), "_4399");
    EXPECT_EQ(DisplayName(GameProto::ECMT_BUY_LEVEL_TIME), "EcmtBuyLevelTime");
    EXPECT_EQ(DisplayName(GameProto::MAP_OBJECT_STATUS_NORMAl), "Normal");
    EXPECT_EQ(DisplayName(ConfProto::Happiness_Behavior_TYPE_SINGLE_DRAW), "SingleDraw");
    EXPECT_EQ(DisplayName(GameProto::HarmonyOSNextCheckTokenResponse::TokenExpired), "TokenExpired");
    // A value without a name is shown as its number.
    EXPECT_EQ(DisplayName(static_cast<GameProto::Game_common_status>(9999)), "9999");
}

TEST(Print, JsonHoldsEveryField) {
    GameToken::Push_token_request request;
    // Too large for a signed 32-bit number, so a wrong conversion would show up as a negative id.
    request.set_userid(4000000000);
    request.set_platform(GameToken::PUSH_PLATFORM_GOOGLE);
    request.set_token("a\"b");
    EXPECT_EQ(MessageJson(request),
              R"({"userId":4000000000,"platform":1,"token":"a\"b","system":"","country":"","packageName":""})");

    GameProto::Phone_response reply;
    reply.add_rewards()->set_id(7);
    EXPECT_EQ(MessageJson(reply), R"({"status":0,"message":"","rewards":[{"id":7,"count":0}]})");

    GameProto::Anniversary_data map;
    (*map.mutable_monster_map())[12].set_ap(3);
    // An unset message becomes null, an empty list [], and the number that is a map key becomes a
    // string.
    EXPECT_EQ(MessageJson(map),
              R"({"mapSize":null,"grid":[],"floating":[],"monsterMap":{"12":{"monsterId":0,"ap":3,"mountId":0}},)"
              R"("flow":0,"progress":0})");
}

TEST(Print, TheLogContainsNoSecrets) {
    GameProto::Login_event login;
    login.set_type(GameProto::PLATFORM_TYPE_ACCOUNT);
    login.set_account("gardener");
    login.set_password("secret");
    login.set_time(1700000000000);
    EXPECT_EQ(MessageLogText(login), R"({"type":"PLATFORM_TYPE_ACCOUNT","account":"gardener","time":1700000000000})");

    GameProto::Id_card_cert_event card;
    card.set_name("secret");
    card.set_id_card("secret");
    // Both fields are set, yet neither their values nor their names may appear.
    EXPECT_EQ(MessageLogText(card), "{}");
}
