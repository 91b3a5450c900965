/*
 * Sends one login message through the spoiler a thousand times per round and checks the damage
 * through the report, which names each damaged field by its path. A spoiler stays off until Begin
 * gives it a seed, and equal seeds must lead to equal reports.
 */
#include "server/line/spoiler.h"

#include <gmock/gmock.h>
#include <google/protobuf/util/message_differencer.h>

#include "protocol/messages.h"

using google::protobuf::util::MessageDifferencer;
using testing::HasSubstr;
using testing::Not;

namespace {

/// Passes the same game data through the spoiler many times, and returns the spoiler's report. Checks that each changed
/// message differs from the original in its content, not only in its bytes.
std::string SpoilGameData(Server::Spoiler& spoiler) {
    GameProto::Login_data sound;
    // Each kind of damage needs a field to act on, so the message fills a number, a string and a
    // list with a nested entity.
    sound.set_data_save_index(4);
    sound.mutable_game_data()->set_tutorial_data("{}");
    sound.mutable_game_data()->mutable_camp_data()->add_grid()->mutable_entity()->set_id(10101);
    for (int count = 0; count < 1000; ++count) {
        const std::string body = spoiler.Pass(CmdProto::GetGameInfoResponse, sound.SerializeAsString());
        GameProto::Login_data told;
        EXPECT_TRUE(told.ParseFromString(body));
        EXPECT_EQ(body == sound.SerializeAsString(), MessageDifferencer::Equals(told, sound));
    }
    return spoiler.TakeReport();
}

TEST(Spoiler, TriesEveryKindOfDamageInTheOrderOfItsSeed) {
    Server::Spoiler spoiler, twin;
    EXPECT_EQ(SpoilGameData(spoiler), "") << "it is off";
    spoiler.Begin(7);
    twin.Begin(7);
    const std::string report = SpoilGameData(spoiler);
    // Only the first spoiler passed a round while it was off, so that round must not shift the
    // sequence of its seed.
    EXPECT_EQ(SpoilGameData(twin), report);
    for (const char* done :
         {".entity.id=0", ".entity.id=-1", ".entity.id=largest", ".entity.id=unknown", ".entity=missing",
          ".grid[]=missing", ".grid=empty", ".grid=doubled", ".tutorial_data=huge", ".data_save_index="}) {
        EXPECT_THAT(report, HasSubstr(done));
    }
}

TEST(Spoiler, CanSpareFieldsThatWouldEndTheConnection) {
    Server::Spoiler spoiler;
    spoiler.Begin(7);
    spoiler.SpareLine();
    EXPECT_THAT(SpoilGameData(spoiler), Not(HasSubstr("Login_data.data_save_index")));
}

}  // namespace
