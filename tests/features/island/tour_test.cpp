// Visits the windows of the island that no other test opens through the game's buttons; see scripts/check-reached.

#include "engine/ui/slider.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "island_game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

class IslandTour : public IslandGame {};

// The objects are put on the board before the player enters, and each later block uses some of
// them to open a window. Payments, hires and merges carry over from one block to the next.
TEST_F(IslandTour, SignsSeatsAndQuestionsOpenTheirWindows) {
    constexpr int kUniversalStone = 97004, kMoonstone = 93306, kSeat = 97701, kCape = 301;
    Order("island-glory 4");  // the destroy button appears at this level
    Put(kUniversalStone, {8, 6});
    for (const Point cell : {Point(7, 6), Point(7, 7)}) Put(kSeedling, cell);
    Put(kUniversalStone, {8, 7});
    // makes five, with the three tokens that the island already has
    for (const Point cell : {Point(6, 6), Point(6, 7)}) Put(kToken, cell);
    Put(kMoonstone, {4, 6});
    Put(kSeat, {5, 8});
    Enter();

    Press("foxBarButton");
    WaitForWindow("MSWorkerUI");
    EXPECT_THAT(Text("payButton"), testing::StartsWith("¥"));
    EXPECT_FALSE(IsShown("MSWorkerUI/timeBlock"));
    PayWith("payButton");
    EXPECT_FALSE(IsOpen("MSWorkerUI"));
    EXPECT_EQ(Text("foxBarText"), "3/3");
    // The same button now shows the time left. Just after the payment it is a little under seven
    // days, hence 6 days and 23 hours.
    Press("foxBarButton");
    EXPECT_THAT(Texts(Find("MSWorkerUI/timeBlock")), testing::Contains("6天23小时")) << "how long the hired fox stays";
    Visit("MSWorkerUI");
    Press("MSUI/currencyBar/button");
    EXPECT_THAT(Texts(Row(0)), testing::Contains("x50")) << "spirit stones";
    Press("MSShopUI/closeButton");
    Press("MSUI/gemBar/button");
    EXPECT_TRUE(IsShown("payShopTagComponent"));
    Press("MSShopUI/closeButton");

    // Dropped on one of two seedlings, the stone stands in for the third, and the merge leaves a
    // single crop.
    Drag(At({8, 6}), {7, 6});
    Visit("MSUniversalStoneConfirmUI", "okButton");
    WaitForRest();
    EXPECT_EQ(CountOf(kCrop), 1);
    // Two tokens from the test, three from the island and the stone would allow a larger merge,
    // but the window must offer one that yields a single islander.
    Drag(At({8, 7}), {6, 6});
    WaitForWindow("MSUniversalStoneConfirmUI");
    EXPECT_EQ(Text("tagertCount"), "1") << "an islander comes only once";
    EXPECT_EQ(Text("mergeCount"), "2") << "the other three stay";
    EXPECT_FALSE(IsShown("leftOver")) << "the universal stone is used up";
    Press("cancelButton");

    Touch(At({4, 6}));
    Press("destroyButton");
    Visit("DestroyGoodWindowUI", "cancelButton");

    Tap(At({5, 8}));
    Visit("MiracleRuinUI");

    const auto& areas = MapMgr::msmapUnlockCacheDict();
    // Areas without a slider are skipped before the lock is read. The first area whose glory lock
    // is active in the scene is the one wanted.
    const auto ofPass = std::ranges::find_if(areas, [](const auto& area) {
        return area.second.slider && area.second.slider->lockGlorySceneObject->IsActiveInTree();
    });
    ASSERT_NE(ofPass, areas.end());
    const SceneObject& signOfPass = ofPass->second.slider->Object();
    LookAt(signOfPass.Position(), signOfPass.Position() + Vec3(0, 3));
    Press(signOfPass, "lockGloryTipButton");
    Visit("MSActivateGloryUI");

    const SceneObject& sign = MapMgr::msmapUnlockCacheDict().at(kCape).slider->Object();
    LookAt(sign.Position(), sign.Position() + Vec3(0, 3));
    Press(sign, "lockCostTipButton");
    WaitForWindow("MSUnlockHighAreaUI");
    EXPECT_THAT(Texts(), testing::AllOf(testing::Contains("¥68"), testing::Contains(testing::HasSubstr("18块土地"))));
    // Looks the slider up at each call, because the window is closed and opened again in between
    // and an old reference would not survive that.
    const auto clouds = [] { return Find("MSUnlockHighAreaUI/slider").Get<Slider>()->Value(); };
    EXPECT_LT(clouds(), 0.9f) << "the clouds move by themselves";
    // A press on the slider moves the clouds below 0.6. After reopening, the value must be above
    // 0.7 again, so the window has not kept the old position.
    Press("MSUnlockHighAreaUI/slider");
    EXPECT_LT(clouds(), 0.6f);
    Press("MSUnlockHighAreaUI/closeButton");
    Press(sign, "lockCostTipButton");
    EXPECT_GT(clouds(), 0.7f) << "the preview begins again";
    EXPECT_EQ(FindAll("gemSkeleton").size(), 1u) << "the lock of the cape";
    EXPECT_EQ(FindAll("glorySkeleton").size(), 1u) << "the lock of the pass's area";
    PayWith("lockButton");
    // The area leaves the dictionary when it opens. `sign` belongs to that entry, so nothing uses
    // it after the payment.
    WaitFor("the open cape", [&] { return !MapMgr::msmapUnlockCacheDict().contains(kCape); });
    EXPECT_FALSE(IsOpen("MSUnlockHighAreaUI"));
    ExpectIslandAgreement();
}
