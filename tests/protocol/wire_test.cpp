#include "protocol/messages.h"

#include <gtest/gtest.h>

TEST(Wire, AMessageSurvivesTheWay) {
    GameProto::Login_event sent;
    sent.set_account("gardener");
    GameProto::Login_event received;
    ASSERT_TRUE(received.ParseFromString(sent.SerializeAsString()));
    EXPECT_EQ(received.account(), "gardener");
}
