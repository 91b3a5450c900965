// The windows of the island that its other journeys pass by: scripts/check-reached.

#include "features/island/areas/ms_map_unlock_slider.h"
#include "island_game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

class IslandTour : public IslandGame {};

TEST_F(IslandTour, SignsSeatsAndQuestionsOpenTheirWindows) {
    constexpr int kUniversalStone = 97004, kPavilion = 93103, kSeat = 97701, kCape = 301;
    for (const char* area : {"100", "101", "102"}) Order(Format("island-area {0}", area));
    Put(kUniversalStone, {8, 6});
    for (const Point cell : {Point(7, 6), Point(7, 7)}) Put(kSeedling, cell);
    Put(kPavilion, {4, 6});
    Enter();

    Press("foxBarButton");
    Visit("MSWorkerUI");

    Drag(At({8, 6}), {7, 6});
    Visit("MSUniversalStoneConfirmUI", "okButton");
    WaitForRest();
    EXPECT_EQ(CountOf(kCrop), 1);

    Touch(At({4, 6}));
    Press("destroyButton");
    Visit("DestroyGoodWindowUI", "cancelButton");

    Tap(*MapMgr::GetMapObjectEntityByID(kSeat));
    Visit("MiracleRuinUI");

    const SceneObject& sign = MapMgr::msmapUnlockCacheDict().at(kCape).slider->Object();
    LookAt(sign.Position(), sign.Position() + Vec3(0, 3));
    Press(sign, "lockCostTipButton");
    Visit("MSUnlockHighAreaUI");

    const Vec3 gate = Find("MiraclePlacementEntrance").Position();
    LookAt(gate, gate + Vec3(0, 2));
    Tap(OnScreen(gate + Vec3(0, 0.6f)));
    Visit("MiraclePlacementUI");
}
