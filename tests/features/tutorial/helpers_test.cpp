// Tests the smaller parts of the guides: their log, the hand over a ball, the reward for a rating, and the tools for
// designers.
#include <boost/json.hpp>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/assets/template.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/zip.h"
#include "engine/device/web.h"
#include "features/tutorial/steps/step_buttons.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guided_game.h"
#include "guides/guide_progress.h"
#include "map/objects/map_object.h"
#include "map/reports/guide_log_up_load.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;
using testing::ContainsRegex;
using testing::SizeIs;

namespace {

class GuideHelpers : public GuidedGame {};

// The fake server refuses the first upload with a 500 and accepts the later ones. This shows what
// a piece of the log contains and what happens to it after a failure.
TEST_F(GuideHelpers, TheLogOfANewPlayerIsUploadedPieceByPiece) {
    static std::vector<std::string> uploads;
    WebRequest::AnswerWith([](const WebCall& call) {
        if (!call.address.ends_with("?platform=GuideLog")) return WebAnswer{};
        const ZipReader archive(call.form.at(0).file);
        uploads.push_back(archive.Read(archive.Names().at(0)));
        // The upload is stored before this line, so the size is 1 for the first call, which gets
        // the 500, and larger for the others.
        return WebAnswer{uploads.size() == 1 ? 500 : 200, ""};
    });
    const auto save = [] {
        GuideLogUpLoad::SaveFile();
        Wait(0.2);
    };
    ASSERT_FALSE(GuideLogUpLoad::IsStop());

    Tap(Usable(TutorialMgr::EGG_ID));
    GuideLogUpLoad::GuideLogMapObjectEvent(GameProto::OBJECT_ACT_TYPE_TAP, "10101");
    GuideLogUpLoad::GuideLogMapObjectEvent(GameProto::OBJECT_ACT_TYPE_COLLECT_UPDATE, "20102");
    GuideLogUpLoad::SaveFile();
    // This event comes after the first SaveFile, so it must be missing from the first upload and
    // turn up in the second.
    GuideLogUpLoad::GuideLogGuideEvent("51010");
    save();  // starts no second upload while the first one is still running
    ASSERT_THAT(uploads, SizeIs(1));
    // The screen's size and its ratio end each of the expected entries before the id: 1334 / 750
    // is about 1.78.
    const std::string screen = R"(\|\[1334,750\]\|1\.78\|)";
    EXPECT_THAT(uploads[0],
                ContainsRegex(R"(10001\|1\|1\|102\|3\|[0-9]{13}\|1\|-?[0-9]+\|\[[0-9]+,[0-9]+\]\|\[[0-9]+,[0-9]+\])" +
                              screen + "55001\n"));
    // The `$` makes 10101 the last entry of the first upload, so neither the update event for
    // 20102 nor the guide event 51010 may follow it.
    EXPECT_THAT(uploads[0], ContainsRegex(R"(\|2\|205\|3\|[0-9]+\|1\|-?[0-9]+\|\|)" + screen + "10101\n$"));

    save();  // a failed upload does not stop the next
    ASSERT_THAT(uploads, SizeIs(2));
    // MatchesRegex compares the whole text, so the second upload holds this one entry and does not
    // repeat those of the failed upload.
    EXPECT_THAT(uploads[1], testing::MatchesRegex(R"(10001\|1\|3\|51010\|\|[0-9]+\|1\|-?[0-9]+\|\|)" + screen + "\n"));

    Order("level 9");
    WebRequest::AnswerWith(nullptr);
    Restart();
    EXPECT_TRUE(GuideLogUpLoad::IsStop());
}

TEST_F(GuideHelpers, AHandMarksTheBallWithACreatureAndTheRatingRewardComesOnce) {
    const auto hasHand = [](const MapObject& ball) { return ball.Object().Child("TutorialTipObject") != nullptr; };
    const MapObject& withCrystal = Receive({10101});
    MapObject& withCreature = Receive({TutorialMgr::DRAGON_ID});
    TutorialMgr::CheckToShowTutorialUI();
    EXPECT_FALSE(hasHand(withCreature)) << "the first area has been opened";
    // Before this line neither ball may have a hand. With the section reopened, the same call must
    // mark the creature's ball and still leave the other one alone.
    ReopenGuides({Evilforest});
    TutorialMgr::CheckToShowTutorialUI();
    EXPECT_FALSE(hasHand(withCrystal));
    EXPECT_TRUE(hasHand(withCreature) && IsShown("TutorialTipObject/hand"));
    Aim(withCreature);
    Wait(0.5);
    Picture("guide_ball");
    // Taps until the creature has left its ball, at most three times. If it is still inside then,
    // the check below fails instead of the loop running on.
    for (int taps = 0; taps < 3 && std::ranges::count(InBalls(), TutorialMgr::DRAGON_ID) > 0; ++taps) {
        Tap(withCreature);
        Wait(1);
    }
    EXPECT_THAT(InBalls(), testing::ElementsAre(10101));
    EXPECT_FALSE(IsShown("TutorialTipObject/hand"));

    const auto area = TableDataMgr::GetSingleMapUnlockData(102);
    UIMgr::ShowUI("GuideCommentUI", area);
    PressTwice("receiveButton");
    Wait(3);
    Picture("guide_rating");
    Press("guideComentButton");
    WaitForWindow("MainUI");
    // The reward is an id followed by an amount. The button was pressed twice, so a reward given
    // twice would show up here as too many balls.
    EXPECT_EQ(std::ranges::count(InBalls(), area->commentReward[0]), area->commentReward[1]);
    ExpectAgreement();
}

TEST_F(GuideHelpers, ALayoutCanMoveAGuideAndADesignerCanSaveAStep) {
    const Template layout(std::make_shared<boost::json::value>(ParseJson(R"({
        "TutorialTrigger": {"intervalId": 25, "itemList": [{"id": 20000, "responseTime": 0.5, "whetherGoStep": true}]},
        "TutorialButtonEvent": {"intervalId": 25, "index": 20010}})")));
    auto& buttons = *layout.Create().Get<TutorialButtonEvent>();
    const auto step = [] { return GuideProgress::GetSectionIndex(PurificationHouse); };
    ReopenGuides({PurificationHouse});
    GuideProgress::UnLockTutorial(PurificationHouse);
    TutorialUIDataEditor& window = *TutorialUIModel::WindowOf(PurificationHouse);

    // The layout asks for 0.5 seconds before a click counts. This click comes at once and must
    // leave the step at 20000, while the one after the 0.6 second wait moves on to 20010.
    window.OnButtonClick();
    EXPECT_EQ(step(), 20000) << "the step must not end so early";
    Wait(0.6);
    window.OnButtonClick();
    EXPECT_EQ(step(), 20010);
    buttons.TimeOutTutorial();
    EXPECT_FALSE(TutorialUIModel::IsUIActive(PurificationHouse));
    buttons.RollbackNoMandatoryTutorial();
    // The rollback has returned the section to 20000, but this button was laid out with index
    // 20010, so pressing on must change nothing.
    buttons.GoNextStepTutorial();
    EXPECT_EQ(step(), 20000) << "the button belongs to another step";

    window.OpenTip();
    Picture("guide_designer");
    Press("GuidanCanvasUI/cancelButton");
    // Sends the designer's output to the test's own folder. The old path is put back before the
    // checks, so a failing ASSERT cannot leave the wrong folder behind for later tests.
    const std::string content = std::exchange(Folders::content, Folder());
    window.moveTime = 3;
    // Saving twice must replace the entry, not add a second one, hence the expected size of 1.
    for (int saves = 0; saves < 2; ++saves) window.OnReplaceButtonClick();
    Folders::content = content;
    const auto saved = FromJson<std::vector<TutorialUIData>>(ReadFile(Folder() + "/Guide/PurificationHouse.json"));
    ASSERT_THAT(saved, SizeIs(1));
    EXPECT_EQ(saved[0].moveTime, 3);
    EXPECT_EQ(saved[0].dialogue.sizeDelta, "900,270");
    EXPECT_THAT(saved[0].dialogue.dataList, SizeIs(7));
}

}  // namespace
