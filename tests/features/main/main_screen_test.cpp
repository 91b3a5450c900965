#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "game/game.h"

class MainScreen : public Game {};
class VeteranScreen : public VeteranGame {};

TEST_F(MainScreen, Look) {
    Wait(1);
    Picture("main-1");
    ExpectSameAfterRestart();
}
TEST_F(VeteranScreen, Look) {
    Press("expandButton");
    Wait(1);
    Picture("main-20");
}
