/*
 * Plays all twelve chapters through the game's windows, split into tests that each start with the
 * earlier chapters already passed. After each solution the billing page is left in the way that
 * suits the chapter, so that the next one can be opened, and then the stored passes and stars are
 * checked.
 */
#include <cstdlib>

#include "config/rows/chapter_rows.h"
#include "features/chapters/chapter_game.h"
#include "features/chapters/solution.h"

namespace {

/// Proves that every chapter can be won. Each test plays several chapters in a row. The environment variable
/// CHAPTER_SEED sets another random seed.
class Solutions : public ChapterGame, public testing::WithParamInterface<int> {
public:
    static constexpr int kChaptersInATest = 3;
};

TEST_P(Solutions, WinTheirChapters) {
    // The range of start chapters at the end ends at a fixed 13, so a changed table has to be
    // noticed here.
    ASSERT_EQ(ChapterModel::ChapterTableDataList().size(), 12u);
    if (const char* seed = std::getenv("CHAPTER_SEED")) Seed(static_cast<unsigned>(std::atoi(seed)));
    PassAllBefore(GetParam());
    for (int chapter = GetParam(); chapter < GetParam() + kChaptersInATest; ++chapter) {
        Play(chapter);
        Picture(Format("chapter-{0}", chapter));
        PlaySolution(chapter);
        WaitForWindow("ChapterBillingPageUI");
        if (chapter == kChallenge) {
            Press("challengeInterface/continueButton");
            EXPECT_THAT(InBalls(), testing::Contains(ChapterModel::FindLevelData(chapter)->challengeReward[0]));
            OpenPanel(chapter);
            EXPECT_TRUE(IsShown("stage1/winSceneObject"));
            EXPECT_TRUE(IsShown("stage2/kuangImage")) << "the next stage";
            EXPECT_FALSE(IsShown("stage3/kuangImage"));
            Press("challengeChapterInterface/closeButton");
        } else {
            GoToCards();
            LeaveCards();
        }
        EXPECT_EQ(Record(chapter).pass_count, 1);
        // One played solution wins only a single stage of the challenge, hence one star.
        EXPECT_EQ(Record(chapter).str_count, chapter == kChallenge ? 1 : 3) << "the stars of chapter " << chapter;
    }
}

// The end is exclusive, which gives the starts 1, 4, 7 and 10. The group size must divide 12, or
// the last test would run past the final chapter.
INSTANTIATE_TEST_SUITE_P(From, Solutions, testing::Range(1, 13, Solutions::kChaptersInATest),
                         [](const auto& each) { return std::to_string(each.param); });

}  // namespace
