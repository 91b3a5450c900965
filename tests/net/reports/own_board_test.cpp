#include "net/reports/own_board.h"

#include "engine/scene/frame.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/storage_test.h"

namespace {

class OwnBoards : public BoardTest {
protected:
    OwnBoards() { LocalCache::Init(kPlayer); }

    /// Runs a frame, and returns the opponent of the saved raid; 0 if no raid is saved.
    static int SavedOpponent(double seconds = 0.1) {
        ClockControl::UseFixedStep(seconds, WallClock::Utc());
        RunFrame();
        const auto saved = PlayerProfile::LoadLeagueRewardData();
        return saved && !saved->plunder_abnormal.empty() ? saved->plunder_abnormal[0].enemyId : 0;
    }
    static void Raid(int opponent) { PlunderInProgressModel::abnormalExitList = {{.enemyId = opponent}}; }
};

TEST_F(OwnBoards, AreSavedOnEntryWithEachBookingAndRegularly) {
    Raid(1);
    OwnBoard::SaveSoon();
    EXPECT_EQ(SavedOpponent(), 0) << "the server has the home map";
    GlobalVariable::SetGameState(GameState::PlunderMode);
    EXPECT_EQ(SavedOpponent(), 1);

    Raid(2);
    EXPECT_EQ(SavedOpponent(), 1);
    OwnBoard::SaveSoon();
    EXPECT_EQ(SavedOpponent(), 2);

    Raid(3);
    EXPECT_EQ(SavedOpponent(OwnBoard::kLongestUnsaved - 1), 2);
    EXPECT_EQ(SavedOpponent(1), 3);
}

}  // namespace
