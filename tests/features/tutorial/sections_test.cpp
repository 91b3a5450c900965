
#include "account/login/login_ui_model.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/draw/window.h"
#include "engine/ui/canvas.h"
#include "features/island/ms_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_section.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/game.h"
#include "protocol/net_api_def.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

TEST(TutorialProgress, BeginsWithItsVersionAndRefusesWhatIsNoNumber) {
    const TutorialGameData progress{{{NewMandatory_Merge, 48010}, {Save, 20}}, 2};
    EXPECT_EQ(progress.ToText(), R"({"VERSION":"2","Save":20,"NewMandatory_Merge":48010})");
    const auto read = TutorialGameData::FromText(R"({"VERSION":2,"Save":"30","Unknown":1})");
    EXPECT_EQ(read.versionNumber, 2);
    EXPECT_THAT(read.gameDataDic, testing::ElementsAre(testing::Pair(Save, 30)));
    for (const char* text : {"[]", "{", R"({"Save":20})", R"({"VERSION":"2","Save":2.5})", R"({"VERSION":"x"})"}) {
        EXPECT_ANY_THROW(TutorialGameData::FromText(text)) << text;
    }
}

/// A veteran, for whom a test opens single guides again.
class Guides : public VeteranGame {
protected:
    static void Reopen(std::initializer_list<TutorialSection> sections) {
        for (const TutorialSection section : sections) {
            TutorialModel::TutorialCurrentIndexDict()[section] = TutorialModel::GetTutorialStartIndex(section);
            TutorialModel::LockTutorial(section);
        }
    }
    static void WaitForStep(TutorialSection section, int step) {
        WaitFor("the guide's step", [=] {
            const auto* window = TutorialUIModel::WindowOf(section);
            return window && window->tutorialId == step && window->stage->IsActiveInTree();
        });
    }
};

TEST_F(Guides, LeadToTheStoresThroughADialogueAndToTheFirstRaid) {
    for (const auto& [section, name] : AllTutorialSections()) {
        EXPECT_NE(TutorialModel::GetTutorialStartIndex(section), -1) << name;
    }

    Reopen({CoinBlowUP});
    TutorialMgr::OpenGoldBlowUPTutorial(1, true);
    EXPECT_TRUE(TutorialModel::IsTutorialLockAndNotComplete(CoinBlowUP)) << "the gold fits";
    TutorialMgr::OpenGoldBlowUPTutorial(PlayerModel::Data().GoldCeiling(), true);
    WaitForStep(CoinBlowUP, 24010);
    Wait(2);
    Picture("guide_hint");
    Press("shopButton");
    Press("ShopUI/closeButton");
    WaitFor("the guide's end", [] { return TutorialModel::IsTutorialComplete(CoinBlowUP); });

    Reopen({PlunderWin, PlunderFail});
    TutorialMgr::PlunderFightingValue = 0;
    TutorialMgr::StopFinghtTutorial();
    TutorialMgr::CheckToShowTutorialUI();
    WaitForStep(PlunderFail, 23010);
    EXPECT_FALSE(CanPress("shopButton"));
    Wait(3);
    Picture("guide_dialogue");
    Press("speech/endButton");
    EXPECT_TRUE(TutorialModel::IsTutorialComplete(PlunderFail));
    EXPECT_FALSE(TutorialModel::IsTutorialComplete(PlunderWin));

    Reopen({UnlockingPlunder});
    Press("plunderUIButton");
    WaitForStep(UnlockingPlunder, 14050);
    Press("battleUIButton");
    WaitFor("the hint at the team", [] { return TutorialModel::GetSectionIndex(UnlockingPlunder) >= 14060; });
    WaitForStep(UnlockingPlunder, TutorialModel::GetSectionIndex(UnlockingPlunder));
    Wait(2);
    Picture("guide_team");
}

TEST_F(Guides, LeadFromTheFirstIslanderToTheFirstLand) {
    const auto readPage = [] {
        WaitForWindow("MSGuideUI");
        Wait(4);
        Tap(GameWindow::Size() * Vec2{0.5f, 0.97f});
    };
    Reopen({MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide, MSCollectTipGuide,
            MSCollectTipFinishGuide, MSOpenTreasureChestGuide, MSSecondaryMiracleGuide});
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    Press(Row(0), "entranceButton");
    readPage();

    WaitForStep(MSMergeNpcGuide, 32010);
    Wait(1.5f);
    const auto way = TutorialUIModel::WindowOf(MSMergeNpcGuide)->movePostion;
    const auto pixels = [](Vec2 point) { return GameWindow::Size() / 2 + point * Canvas::PixelsPerUnit(); };
    Pan(pixels(way.at(0)), pixels(way.at(1)));
    WaitForRest();
    // Who closes the greeting in another way finds the step again at his next visit.
    UIMgr::HideUI("MSNewNpcAppearUI");
    TutorialMgr::CheckToShowTutorialUI();
    WaitForStep(MSMergeNpcGuide, 32020);
    Wait(1.5f);
    Tap(Usable(TutorialMgr::MS_MERGE_TagertNPC_ID));
    readPage();
    WaitForStep(MSMergeNpcGuide, 32040);
    EXPECT_TRUE(CanPress("backBaseCampButton"));
}

TEST_F(Guides, StoredProgressIsTakenUpOrSkipped) {
    const auto load = [](std::string_view text) {
        TutorialModel::InitTutorialData(text);
        return TutorialModel::CheckAllTutorial();
    };
    const auto rows = TutorialModel::TutorialDataList().size();
    EXPECT_FALSE(load(R"({"VERSION":"2","Save":30,"PlunderWin":99999,"UnlockingPlunder":14080})"));
    EXPECT_EQ(TutorialModel::TutorialDataList().size(), rows);
    EXPECT_TRUE(TutorialModel::IsTutorialComplete(PlunderWin));
    TutorialModel::NextStep(UnlockingPlunder, 14070);
    EXPECT_EQ(TutorialModel::GetSectionIndex(UnlockingPlunder), 14080) << "a stale step moves nothing";

    EXPECT_FALSE(load(R"({"VERSION":"1"})")) << "a new player's version does not count";
    EXPECT_TRUE(load(R"({"VERSION":"1","Save":20})"));
    EXPECT_TRUE(load("{broken"));
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));

    LoginUIModel::registerVersion = "2.2.3";
    EXPECT_FALSE(load(""));
    EXPECT_TRUE(TutorialModel::IsTutorialComplete(NewMandatory_FiveNerge));

    CatchUp();
    ForgetSent();
    TutorialModel::RequestSaveTutorialData();
    CatchUp();
    EXPECT_EQ(CountSent(CmdProto::SaveTutorial), 0) << "nothing has changed";
}

}  // namespace
