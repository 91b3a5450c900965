#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "game/game.h"

class Veteran : public VeteranGame {};

TEST_F(Veteran, ArrivesWithCreaturesAndMoneyAndAsksNothingUnknown) {
    EXPECT_EQ(PlayerModel::Data().Level(), 20);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 5000);
    Wait(20);
    ExpectSameAfterRestart();
}
