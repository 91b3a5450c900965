// Loads a garden that was played and saved in December 2026. Players have such files on their computers, so never
// record them again to make this test pass: the new version must read the old files. Change a line of
// saved_garden/shown.json only if the difference is intended, for example because a fact got another name, or because
// sealed land now belongs to another area.

#include <cstdlib>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "game/game.h"
#include "game/kept.h"
#include "server/feature.h"
#include "server/game_server.h"

using testing::Each;
using testing::HasSubstr;

namespace {

constexpr const char* kFolder = SOURCE_DIR "/tests/lifecycle/saved_garden";

class SavedGarden : public Game {
protected:
    SavedGarden() : Game(WithSavedFiles()) {
        unsetenv("SAVED_GAME");
        OpenScreenForPictures();
    }

private:
    /// Lets the constructor of `Game` copy the saved files, as it does for a second process.
    static GameStart WithSavedFiles() {
        setenv("SAVED_GAME", kFolder, 1);
        return {.logsIn = false};
    }
};

TEST_F(SavedGarden, IsCompleteAndCanBePlayedOn) {
    Scene::Load("Main");
    UntilPlaying();
    Press("gloryCloseButton");  // the invitation to a festival
    EXPECT_THAT(TakeLoggedFailures(), Each(HasSubstr("强行关闭兑换活动"))) << "tasks of the previous festival";
    Wait(3);
    Picture("saved_garden");
    Facts shown = Shown::Now().All();
    const auto left = boost::json::value_to<Facts>(ParseJson(ReadFile(std::string(kFolder) + "/shown.json")));
    std::erase_if(shown, [&](const auto& fact) { return !left.contains(fact.first); });  // facts of new features
    ExpectSameFacts(shown, left, "when the garden was saved");
    Server().Visit([](Server::Call& call) {
        constexpr unsigned kCoinForDraws = 21;
        EXPECT_EQ(Server::Amount(call, kCoinForDraws), 3) << "saved with the data of an earlier festival";
    });

    constexpr int kTree = 20201, kPrice = 2;
    const int gold = PlayerModel::Data().CurrentGold();
    Tap(Usable(kTree));
    Press("sellButton");
    Wait(3);
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold + kPrice);
    ExpectSameAfterRestart();
}

}  // namespace
