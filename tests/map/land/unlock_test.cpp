/*
 * Opens closed map areas by power, level, purchase, diamonds or a grant, and checks the seals,
 * signs, windows and server reports that follow. A test loads a map through BoardScene, changes
 * the state of static managers such as MapMgr, lets simulated time pass and reads the managers
 * again. The moment of a check matters: the state of a cell changes at once, while its seal
 * vanishes seconds later. Areas are table rows whose cells form a flat list x, y, x, y, so half
 * the size of the list is the number of cells.
 */
#include <gmock/gmock.h>

#include "account/real_name/anti_addiction_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/log.h"
#include "engine/input/simulate.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "features/creatures/handbook/monster_power_unlock_tip_ui_ctrl.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/ms_hand_book_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "frames.h"
#include "map/board_scene.h"
#include "map/land/advanced_area_unlock_tip_ui_ctrl.h"
#include "map/land/player_level.h"
#include "map/land/sealed_area.h"
#include "map/objects/producers/derivative_progressbar.h"
#include "map/panels/map_unlock_slider.h"
#include "protocol/messages.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

using enum MapGridState;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Areas : testing::Test, BoardScene {
    static void LoadHome() { Load(TestMap::Named("Map_BaseCamp")); }
    static RowPtr<MapUnlockData> Row(int id) { return TableDataMgr::GetSingleMapUnlockData(id); }
    // The area must exist and have a sign: `at` throws for an unknown id, and the slider is
    // dereferenced unchecked.
    static MapUnlockSlider& Sign(int id) { return *MapMgr::mapUnlockCacheDict().at(id).slider; }
    // Generic, because the home map and the island keep separate dictionaries.
    static std::vector<int> WithSigns(const auto& areas) {
        std::vector<int> ids;
        for (const auto& [id, area] : areas) {
            if (area.slider) ids.push_back(id);
        }
        return ids;
    }
    // Counts the cells whose sealLock is not null. The pointer stays set while a seal opens, so
    // the number falls only after the land itself is unlocked.
    static auto Seals(const RowList<int>& area) {
        return std::ranges::count_if(sealed_area::CellsOf(area), &MapGrid::sealLock);
    }
    // The assignment is evaluated before the call, so a listener that reads biologicalPower during
    // the event finds the new value.
    static void SetPower(int power) { MapMgr::Event_BiologicalPowerChange(MapMgr::biologicalPower = power); }
    /// Moves the camera to the component and taps it.
    static void Tap(const Component& part) {
        LookAt(part.Object().Position());
        // The screen point depends on the camera, so the movement must take effect before the
        // point is computed.
        RunFrames(2);
        Simulated::Tap(*Simulated::ScreenPointOf(part.Object()));
        RunFrames(3);
    }
    static AdvancedAreaUnlockTipUICtrl* Offer() {
        return UIMgr::GetUI<AdvancedAreaUnlockTipUICtrl>("AdvancedAreaUnlockTipUI");
    }
    std::vector<unsigned> Reported() {
        std::vector<unsigned> ids;
        for (const auto& event : TakeSent<GameProto::Unlock_foggy_event>(CmdProto::UnlockFoggyCoord)) {
            ids.push_back(event.id());
        }
        return ids;
    }
};

}  // namespace

TEST_F(Areas, TheFirstAreaOpensGraduallyAndTheNextGetsItsSign) {
    LoadHome();
    EXPECT_THAT(WithSigns(MapMgr::mapUnlockCacheDict()), ElementsAre(100, 101, 102, 501, 502, 503, 504, 505));
    EXPECT_NE(Sign(100).unlockButtonImage->GetPicture(), Sign(502).unlockButtonImage->GetPicture())
        << "areas that must be bought look different";
    // The row asks for 20, so this sets 19, one short: the text reads 19/20 and the bar below
    // stands at 0.95.
    SetPower(Row(100)->count - 1);
    EXPECT_EQ(Sign(100).powerProgressText->Text(), "19/20");
    EXPECT_FALSE(Sign(100).unlockGroup->IsActive());
    Tap(*Sign(100).unlockTipButton);
    const auto* tip = UIMgr::GetUI<MonsterPowerUnlockTipUICtrl>("MonsterPowerUnlockTipUI");
    ASSERT_TRUE(tip && UIMgr::IsOpen("MonsterPowerUnlockTipUI"));
    const std::string onlyPower = tip->desText1->Text();
    EXPECT_FLOAT_EQ(tip->powerBar->Object().Get<QelSlider>()->Value(), 19 / 20.f);
    UIMgr::HideUI("MonsterPowerUnlockTipUI");
    Tap(*Sign(502).unlockTipButton);
    EXPECT_NE(tip->desText1->Text(), onlyPower) << "this area must also be bought";
    UIMgr::HideUI("MonsterPowerUnlockTipUI");
    // Reaches 20 and falls to 0 at once. The sign must remember that the goal was met instead of
    // comparing the current power again.
    SetPower(Row(100)->count);
    SetPower(0);
    ASSERT_TRUE(Sign(100).unlockGroup->IsActive()) << "an area stays available once its power was reached";

    Tap(*Sign(100).unlockButton);
    // The tap above and this call both ask for area 100, but together they may cause just one
    // report.
    MapMgr::UnlockTerrain(Row(100), false);
    EXPECT_THAT(Reported(), ElementsAre(100));
    EXPECT_EQ(Cell(7, 7).Status(), UnlockAndCured);
    EXPECT_EQ(Cell(7, 9).Status(), UnlockButDead);
    // 2.2 s is short of 2.65 s, so the full number of seals is left. After 3.7 s in total some are
    // gone and some remain, because the cells don't finish together. After 6.7 s none is left.
    RunSeconds(2.2);
    EXPECT_EQ(Seals(Row(100)->area), std::ssize(Row(100)->area) / 2) << "a seal takes 2.65 s to open";
    RunSeconds(1.5);
    EXPECT_THAT(Seals(Row(100)->area), testing::AllOf(testing::Gt(0), testing::Lt(std::ssize(Row(100)->area) / 2)));
    RunSeconds(3);
    EXPECT_EQ(Seals(Row(100)->area), 0);
    EXPECT_THAT(WithSigns(MapMgr::mapUnlockCacheDict()), ElementsAre(101, 102, 103, 501, 502, 503, 504, 505));
    EXPECT_TRUE(Sign(103).lockGroup->IsActive());
    EXPECT_EQ(Sign(103).unlockGroup->LocalScale().x, 1);

    // Feeds the saved scene back into the loader. The same signs and cell states must come out, or
    // an opened area would be lost at the next start.
    BaseCampModel::SaveSceneData();
    const GameSceneData& saved = BaseCampModel::SceneData();
    MapMgr::LoadMapInitialzeData(saved.entityAndMonsterData, true, saved.mapData, saved.purificationData, "");
    FinishLoad();
    EXPECT_THAT(WithSigns(MapMgr::mapUnlockCacheDict()), ElementsAre(101, 102, 103, 501, 502, 503, 504, 505));
    EXPECT_EQ(Cell(7, 7).Status(), UnlockAndCured);
    EXPECT_EQ(Cell(7, 9).Status(), UnlockButDead);
}

TEST_F(Areas, ObjectsAppearWhenTheCloudsPartAndAreOutOfReachBefore) {
    constexpr int kFlower = 20101, kNest = 70001;
    Load(TestMap({"....SS", "....SS"})
             .With({3, 0}, kFlower)
             .With({4, 0}, kFlower)
             .With({5, 0}, kFlower)
             .With({4, 1}, kNest));
    // The cells (4, 0), (5, 0) and (4, 1), as x and y alternate.
    const RowList<int> area{4, 0, 5, 0, 4, 1};
    // Unlocks the land first and lifts the seals afterwards. The checks after the 2 s look at the
    // state in between, in which cells are open but their objects are still covered.
    for (MapGrid* cell : sealed_area::CellsOf(area)) sealed_area::Open(*cell);
    sealed_area::RunAnimation(sealed_area::LiftSeals(area));
    RunSeconds(2);
    const auto* progressOfNest = Scene::Find<DerivativeProgressbar>();
    ASSERT_TRUE(progressOfNest);
    MapGridList cells;
    EXPECT_FALSE(At(4, 0)->IsOn()) << "its top would stand over the clouds";
    EXPECT_FALSE(progressOfNest->qelSlider->IsOn());
    EXPECT_FALSE(At(3, 0)->CheckCanMerge(Cell(4, 0)));
    EXPECT_FALSE(MapMgr::IsLegalMovement({4, 0}, {1, 1}, cells));
    // Stops at the step in which the object appears, so that the next check proves its seal to be
    // gone by then, not some frames later.
    RunUntil([] { return At(4, 0)->IsOn(); });
    EXPECT_EQ(Cell(4, 0).sealLock, nullptr);
    RunSeconds(1);
    EXPECT_TRUE(At(5, 0)->IsOn());
    EXPECT_TRUE(progressOfNest->qelSlider->IsOn());
    EXPECT_TRUE(MapMgr::IsLegalMovement({4, 0}, {1, 1}, cells));
    EXPECT_TRUE(At(3, 0)->CheckCanMerge(Cell(4, 0)));
}

// An animation that outlived its map would remove seals from the newly loaded one. The 6 s go well
// beyond the 2.65 s of a seal, so a full number of seals shows that the old animations have ended.
TEST_F(Areas, AnimationsEndWhenTheMapIsLeft) {
    LoadHome();
    MapMgr::UnlockTerrain(Row(100), false);
    MapMgr::UnlockTerrain(Row(101), false);
    RunFrames(3);
    LoadHome();
    RunSeconds(6);
    for (const int id : {100, 101}) {
        EXPECT_EQ(Seals(Row(id)->area), std::ssize(Row(id)->area) / 2);
        // True means that the area is still closed; the tests below wait for false to see it
        // opened.
        EXPECT_TRUE(MapMgr::IsUnlockHighEndArea(id));
    }
}

TEST_F(Areas, GrantedAreasOpenOnTheHomeMapWithoutAReport) {
    Load({"..."}, GameState::LevelModel);
    // These grants arrive while a chapter is loaded, so they must be kept until the home map is
    // there.
    MapMgr::UnlockHighEndArea(503);
    MapMgr::UnlockHighEndArea(501);
    LoadHome();
    RunUntil([] { return !MapMgr::IsUnlockHighEndArea(501) && !MapMgr::IsUnlockHighEndArea(503); });
    EXPECT_THAT(Reported(), IsEmpty());
    MapMgr::ShowUnlockHighEndArea(Sign(502));
    MapMgr::UnlockHighEndArea(502);
    EXPECT_FALSE(UIMgr::IsOpen("AdvancedAreaUnlockTipUI")) << "the player sees the new land";
    RunUntil([] { return !MapMgr::IsUnlockHighEndArea(502); });
    // Area 503 is open already, so a second grant can't be carried out and must leave a logged
    // failure with the id.
    MapMgr::UnlockHighEndArea(503);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("请检查！！！503")));

    MapMgr::ClearAllMapData();
    MapMgr::UnlockHighEndArea(502);  // no map is loaded now, so the area must open after the next load
    LoadHome();
    RunUntil([] { return !MapMgr::IsUnlockHighEndArea(502); });
}

TEST_F(Areas, TheTopUpAreaIsFreeFromLevelTwenty) {
    LoadHome();
    // Takes the power condition out of play, so that the level decides what a tap does.
    SetPower(1000);
    PlayAtLevel(19);
    Tap(*Sign(502).unlockButton);
    ASSERT_TRUE(Offer());
    EXPECT_EQ(Offer()->vipExpText->Text(), "680");
    EXPECT_EQ(Offer()->titleText->Text(), L10NMgr::GetText(23800001));
    EXPECT_THAT(Offer()->desText->Text(), testing::HasSubstr(TextOf(Row(502)->area.size() / 2))) << "its cells";
    Offer()->Hide();
    // The same window now serves another area. What it showed for 502, such as the VIP group, must
    // be switched off.
    Tap(*Sign(501).unlockButton);
    ASSERT_TRUE(Offer());
    EXPECT_FALSE(Offer()->vipGroup->IsActive()) << "the window must not show the previous offer";
    EXPECT_EQ(Offer()->buyButtonText->Text(), L10NMgr::GetText(23800025));
    Offer()->Hide();
    EXPECT_THAT(Reported(), IsEmpty());
    // At level 19 the tap on 501 opened the window and sent nothing. At level 20 the same tap
    // opens the area directly, which the report proves.
    PlayAtLevel(20);
    Tap(*Sign(501).unlockButton);
    EXPECT_THAT(Reported(), ElementsAre(501));
}

TEST_F(Areas, TheBuyButtonBuysTheAreaThatIsShown) {
    AntiAddictionMgr::Initialize(true, true);  // without this, the player may not pay
    LoadHome();
    // Each pair holds an area and the goods that its button must buy.
    for (const auto& [area, goods] : {std::pair(502, 302), {503, 301}}) {
        MapMgr::ShowUnlockHighEndArea(Sign(area));
        RunSeconds(1);
        const auto price = TableDataMgr::GetSinglePurchaseData(goods)->priceText;
        EXPECT_EQ(Offer()->buyButtonText->Text(), L10NMgr::GetText(price));
        Tap(*Offer()->buyButton);
        EXPECT_TRUE(PurchaseMgr::IsPurchasing());
        EXPECT_EQ(PurchaseMgr::currentItem().purchaseTypeValue, goods);
        ASSERT_TRUE(Offer()) << "the window stays until the purchase has ended";
        Offer()->Hide();
        PurchaseMgr::EndPurchase();
    }
}

TEST_F(Areas, TheDiamondAreaLoadsItsProgressAndItsPreviewStopsAtATouch) {
    LoadHome();
    // Discards what loading has sent, so that the first message taken below is the request caused
    // by the tap.
    TakeSent();
    Tap(*Sign(505).slider);
    GameProto::Get_total_consume_diamond_response reply;
    reply.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    reply.set_total(300);
    // An answer has the command number of its request plus one. The total of 300 meets the goal of
    // 300, so the sign becomes available and the offer opens.
    Answer(TakeSent().at(0), CmdProto::GetTotalConsumeDiamond + 1, reply);
    EXPECT_TRUE(Sign(505).unlockGroup->IsActive());
    ASSERT_TRUE(Offer());
    EXPECT_EQ(Offer()->sliderText->Text(), "300 / 300");

    RunSeconds(1);
    const Slider& wiper = *Offer()->treePreviewSlider;
    Simulated::Tap(*Simulated::ScreenPointOf(wiper.Object()));
    // The touch holds the preview: 2.8 s later it still stands near 0.5. Then it must go on by
    // itself, past 0.59.
    RunSeconds(2.8);
    EXPECT_NEAR(wiper.Value(), 0.5f, 0.01f);
    RunUntil([&] { return wiper.Value() > 0.59f; }, 40);
    EXPECT_FLOAT_EQ(Offer()->objectPreviewSlider->Value(), 1 - wiper.Value());
}

TEST_F(Areas, ForestEffectsMoveAroundButAvoidOpenedAreas) {
    LoadHome();
    const std::size_t effects = MapMgr::CountForestEffects(), all = MapMgr::allLockMapGridList().size();
    // Counts the locked cells without an effect. A locked cell is either in one of these lists or
    // carries an effect, so this number plus the effects gives all locked cells.
    const auto resting = [] {
        return MapMgr::seallockNormalMapGridList().size() + MapMgr::seallockAdvanceMapGridList().size();
    };
    const auto before = MapMgr::seallockAdvanceMapGridList();
    EXPECT_GT(effects, 10u);
    Skip(70);
    EXPECT_NE(MapMgr::seallockAdvanceMapGridList(), before);
    EXPECT_EQ(MapMgr::CountForestEffects(), effects);
    MapMgr::UnlockTerrain(Row(505), false);
    Skip(70);
    // The sum must shrink by exactly the cells of 505. An effect on opened land, or an opened cell
    // left in a list, would make it too large.
    EXPECT_EQ(resting() + MapMgr::CountForestEffects(), all - Row(505)->area.size() / 2);
}

TEST_F(Areas, TheAnniversaryMapOffersItsAreasInOrder) {
    // This static id selects the area that is offered next. Setting it before the load starts the
    // chain at its first area, whatever an earlier test has left here.
    NextSeal::SeallockId = 100;
    Load(TestMap::Named("Map_ExpansionData"), GameState::AnniversaryScene);
    const MapObject* last = nullptr;
    for (int id = 100; id <= 103; ++id) {
        const auto row = TableDataMgr::GetSingleExpansionMapUnlockData(id);
        ASSERT_TRUE(NextSeal::IsSeallockEffective);
        last = MapMgr::anniversaryUnlockMapObject;
        EXPECT_EQ(MapMgr::anniversaryUnlockMapObject->Id(), row->needItems);
        EXPECT_EQ(MapMgr::anniversaryUnlockMapObject->StaticPos(), Point(row->itemsPlace[0], row->itemsPlace[1]));
        EXPECT_EQ(At(row->itemsPlace[0], row->itemsPlace[1]), nullptr);
        MapMgr::UnlockTerrain(row);
        RunSeconds(12);
        EXPECT_EQ(Seals(row->area), 0);
    }
    EXPECT_FALSE(last->IsOn());
    // Area 103 is open already, so asking again must leave the id at 104 and not advance it to
    // 105. No area follows, so none is on offer.
    MapMgr::UnlockTerrain(TableDataMgr::GetSingleExpansionMapUnlockData(103));
    EXPECT_EQ(NextSeal::SeallockId, 104);
    EXPECT_FALSE(NextSeal::IsSeallockEffective);
}

TEST_F(Areas, TheIslandsAreasOpenInOrderAndFinishedIslandersBecomeStatues) {
    MSModel::SeallockId = 100;
    Load(TestMap::Named("Map_ExpansionData_MS").With({11, 7}, 92705), GameState::MountainsSeas);
    const auto first = TableDataMgr::GetSingleGreenHillMapUnlockData(100);
    const auto gems = TableDataMgr::GetSingleGreenHillMapUnlockData(301);
    EXPECT_THAT(WithSigns(MapMgr::msmapUnlockCacheDict()), ElementsAre(100, 201, 301));
    EXPECT_EQ(Seals(gems->area), 0);
    std::vector<int> next;
    MapMgr::Event_UnLockHighAreaOver.Add([&](int id) { next.push_back(id); });

    // Lists the islander who stands at (11, 7). Opening an area must replace it with the statue
    // 10905 at once, before any time passes.
    MSHandBookModel::changeNpcList = {92705};
    MapMgr::MSUnlockTerrain(first, true);
    MapMgr::MSUnlockTerrain(gems, false);
    EXPECT_EQ(IdAt(11, 7), 10905);
    RunSeconds(3);
    // These are the successors of the opened areas: 302 follows 301, and 101 follows 100. 302
    // comes first although 301 was opened second; 301 has no seals to lift.
    EXPECT_THAT(next, ElementsAre(302, 101));
    EXPECT_EQ(MSModel::SeallockId, 101);
    EXPECT_THAT(WithSigns(MapMgr::msmapUnlockCacheDict()), ElementsAre(101, 201));
}

TEST_F(Areas, EveryLayoutNamedInATableLoads) {
    std::map<std::string, GameState> layouts = {{"900", GameState::LevelModel}};  // the test chapter has no row
    for (const auto& chapter : TableDataMgr::GetAllLevelDatas()) {
        if (chapter->id > 0) layouts[std::to_string(chapter->id)] = GameState::LevelModel;
    }
    for (const auto& chapter : TableDataMgr::GetAllEventLevelDatas()) {
        layouts[std::string(chapter->fileName)] = GameState::EventTemplate;
    }
    // Keeps the test from passing without a check if the tables are empty.
    EXPECT_GT(layouts.size(), 10u);
    for (const auto& [name, state] : layouts) {
        SCOPED_TRACE(name);
        Load(TestMap::Named(name), state);
        EXPECT_TRUE(MapMgr::HasEmptyPlot());
        EXPECT_THAT(TakeLoggedFailures(), IsEmpty());
    }
}
