/*
 * Checks the small widgets that accompany map objects, such as stars, tips, popups, sliders and
 * seals, partly by their values and partly by photographs. Each test first creates a BoardScene,
 * which then advances the time by frames or seconds, so the expectations depend on the sum of the
 * preceding runs. Widgets come from their templates through Make or from their pools. Those taken
 * from a pool must go back in a state that suits the next user.
 */
#include <gmock/gmock.h>

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture_drawing.h"
#include "engine/draw/sprite.h"
#include "engine/input/gestures.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/miracles/seat_sprite_item.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/pieces/reward_icon_item.h"
#include "features/island/ruins/building_item.h"
#include "features/island/ruins/collect_ruin_item.h"
#include "features/island/ruins/panel_pools.h"
#include "map/board_scene.h"
#include "map/creatures/focus_collect.h"
#include "map/objects/producers/collecting_sprite.h"
#include "map/objects/producers/derivative_progressbar.h"
#include "map/objects/widgets/completely_dead_tip.h"
#include "map/objects/widgets/monster_tip.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/objects/widgets/pollute_slider.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/objects/widgets/survival_slider.h"
#include "map/objects/widgets/water_shadow_effect.h"
#include "map/panels/seallock_unlock_effect.h"
#include "map/touch/finger_mgr.h"
#include "protocol/messages.h"
#include "ui/motion/ui_tween.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

namespace {

// Relies on the template having the same name as the widget class, and on the widget sitting on
// the root node of that template. The position is set even if the caller gives none, so a widget
// with a parent then moves to the origin.
template <class Widget>
Widget& Make(SceneObject* parent = nullptr, Vec3 place = {}) {
    SceneObject& node = ResMgr::Load<Template>(ClassOf<Widget>().name)->Create(parent);
    node.SetPosition(place);
    return *node.Get<Widget>();
}

TEST(ObjectWidgets, StarsAreFilledInTurn) {
    BoardScene scene;
    auto& stars = Make<ObjectGradeStar>();
    // Returns the fill of the stars that are switched on and leaves out the hidden ones.
    const auto fills = [&](float progress, int needStar) {
        stars.Init(progress, needStar);
        std::vector<float> shown;
        for (const auto& star : stars.subList) {
            if (star->IsOn()) shown.push_back(star->image->FillAmount());
        }
        return shown;
    };
    // One star more than needStar is shown, and the first is always full. The progress is spread
    // over the rest: 0.75 * 2 = 1.5 fills the second star and half of the third. A progress of 7
    // is cut off at five full stars.
    EXPECT_THAT(fills(0.75f, 2), testing::ElementsAre(1, 1, 0.5f));
    EXPECT_THAT(fills(0, 2), testing::ElementsAre(1, 0, 0));
    EXPECT_THAT(fills(7, 4), testing::ElementsAre(1, 1, 1, 1, 1));
}

TEST(ObjectWidgets, TipsDisappearByThemselves) {
    BoardScene scene;
    scene.Load(TestMap::Lawn(3, 3));
    EXPECT_EQ(MapMgr::AddMapObjectOnPosition(Point(1, 1), 50102).MountingMonsterTip(0), 4);
    auto& deadLand = Make<CompletelyDeadTip>(CommonObjectMgr::MapObjectTipParent());
    deadLand.ShowTip();
    scene.RunSeconds(1.5);
    // Showing the tip again restarts its time. At the next check 3.4 seconds have passed since the
    // first call but 1.9 since this one, so the tip is still at full size; after 2.6 seconds it
    // has shrunk to nothing.
    deadLand.ShowTip();
    scene.RunSeconds(1.9);
    EXPECT_EQ(deadLand.animTrans->LocalScale().x, 1);
    EXPECT_EQ(MapMgr::MonsterTipPool().GetOutPoolList().size(), 1u);
    // This makes 4.1 seconds since the monster tip was mounted, just past the 4 that
    // MountingMonsterTip returned, so the tip must be back in its pool.
    scene.RunSeconds(0.7);
    EXPECT_EQ(deadLand.animTrans->LocalScale().x, 0);
    EXPECT_THAT(MapMgr::MonsterTipPool().GetOutPoolList(), testing::IsEmpty());
}

TEST(ObjectWidgets, APopupClosesWhenTheMapIsTouchedOrAWindowOpens) {
    BoardScene scene;
    scene.Load(TestMap::Lawn(3, 3).With({1, 1}, 93101));
    // Finger events carry screen positions, so the place on the map is converted with the game
    // camera first.
    const auto press = [](FingerMgrOperation on, Vec3 place) {
        Gesture gesture;
        gesture.position = CameraGestureMgr::Instance()->gameCamera->WorldToScreen(place).XY();
        FingerMgr::Event_FingerDown(on, gesture);
    };
    // Runs one action against a fresh popup. The frame in between lets the popup settle before it
    // is touched. Its state must be read before the recycling, which ends every case so that the
    // next one starts without an old popup.
    const auto staysAfter = [&](std::function<void(BuildingItem&)> action) {
        BuildingItem& popup = *PoolMgr_BuildingItem::GetBuildingItem();
        popup.Init(*scene.At(1, 1));
        RunFrame();
        action(popup);
        const bool stays = popup.IsOn();
        PoolMgr_BuildingItem::RecycleAllBuildingItem();
        return stays;
    };
    EXPECT_TRUE(staysAfter([&](auto&) { press(FingerMgrOperation::OperationObject, {}); }));
    // A press on the popup's own button must not close it, or the button could not be used. The
    // reconnect window is likewise an exception among windows, while an ordinary one such as
    // ConfirmUI closes the popup.
    EXPECT_TRUE(staysAfter([&](auto& popup) { press(FingerMgrOperation::None, popup.button->Object().Position()); }));
    EXPECT_TRUE(staysAfter([](auto&) { UIMgr::ShowUI("AutoReconnectUI"); }));
    EXPECT_FALSE(staysAfter([&](auto&) { press(FingerMgrOperation::OperationMap, {-5, 0}); }));
    EXPECT_FALSE(staysAfter([](auto&) { FingerMgr::Event_Pinch(FingerMgrOperation::None, {}); }));
    EXPECT_FALSE(staysAfter([](auto&) { FingerMgr::Event_Drag(FingerMgrOperation::OperationMap, {}); }));
    EXPECT_FALSE(staysAfter([](auto&) { UIMgr::ShowUI("ConfirmUI"); }));
}

TEST(ObjectWidgets, AFadedSealIsRestoredForItsNextCell) {
    BoardScene scene;
    SceneObject& node = SceneObject::Create("seal");
    const auto& picture = node.Add<Sprite>();
    int opened = 0;
    node.Add<SeallockUnlockEffect>().PlayUnlockAnimation([&] { ++opened; });
    scene.RunSeconds(0.1);
    EXPECT_NE(node.LocalScale().x, 1) << "the seal must stir at once";
    // At 2.35 seconds the seal is still opaque. The callback has not come at 2.55 and must have
    // come at 2.7, when the picture is fully transparent. It runs once.
    scene.RunSeconds(2.25);
    EXPECT_EQ(picture.Alpha(), 1);
    scene.RunSeconds(0.2);
    EXPECT_EQ(opened, 0);
    scene.RunSeconds(0.15);
    EXPECT_EQ(std::pair(opened, picture.Alpha()), std::pair(1, 0.0f));
    // Switching the node off puts back alpha and scale. Otherwise the next cell to reuse the node
    // would get an invisible or distorted seal.
    node.SetActive(false);
    EXPECT_EQ(std::pair(picture.Alpha(), node.LocalScale().x), std::pair(1.0f, 1.0f));
}

TEST(ObjectWidgets, WaterShadowsAreRedrawnOnlyWhenTheCameraMoves) {
    BoardScene scene(BoardScene::kWithPictures);
    SceneObject& eye = SceneObject::Create("camera");
    auto& camera = eye.Add<Camera>();
    camera.SetHalfHeight(6.5f);
    auto& effect = eye.Add<WaterShadowEffect>();
    SceneObject& farAway = SceneObject::Create("rock");
    farAway.Add<Sprite>().SetPicture(LoadResource<Picture>("missing"));
    // The rock is outside a view that reaches 6.5 up from its centre, but inside one that reaches
    // 13. The effect switches off targets that are out of view, which is why the rock changes its
    // state below.
    farAway.SetLocalY(11);
    effect.targetObjects = {&farAway};
    scene.Run(3);
    EXPECT_FALSE(farAway.IsActive());
    const float reach = effect.ShadowInView().reach.x;

    // The second number is the total of redraws so far. A shift of 0.005 is too small to count, so
    // the total stays at the 1 of the first drawing, while 0.02 causes another.
    for (const auto& [x, redraws] : {std::pair{0.005f, 1}, {0.02f, 2}}) {
        eye.SetLocalX(x);
        RunFrame();
        EXPECT_EQ(effect.CountRedraws(), redraws);
    }
    camera.SetHalfHeight(13);
    RunFrame();
    EXPECT_TRUE(farAway.IsActive());
    // The reach is measured relative to the view, so it halves when the visible height doubles.
    EXPECT_FLOAT_EQ(effect.ShadowInView().reach.x, reach / 2);
}

TEST(ObjectWidgets, AreDrawnOnOnePicture) {
    BoardScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Lawn(14, 14));
    MapObject& house = scene.Put({3, 9}, 30102);
    Make<SleepSlider>(CommonObjectMgr::SleepSliderParent(), house.HpPosition())
        .Initialize(TimerMgr::OpenOneTimerWithSecond(90), 120, 0.25f, 2);
    MapObject& plant = scene.Put({3, 6}, 20104);
    Make<PolluteSlider>(CommonObjectMgr::PolluteSliderParent(), MapMgr::GetWorldPosByPointCenter({2, 4}))
        .InitializeSlider(4);
    Make<SurvivalSlider>(nullptr, MapMgr::GetWorldPosByPointCenter({2, 3}))
        .Refresh(TimerMgr::OpenOneTimerWithSecond(100), 73101);
    Make<CompletelyDeadTip>(CommonObjectMgr::MapObjectTipParent(), MapMgr::GetWorldPosByPoint({4, 1})).ShowTip();
    MapMgr::AddMapObjectOnPosition(Point(4, 4), 50102).MountingMonsterTip(1);
    FocusCollect::FindSameMapObjectToCollect(plant);

    MapObject &ruin = scene.Put({7, 2}, 94513), &miracle = scene.Put({7, 9}, 93308), &seat = scene.Put({10, 4}, 97701);
    ruin.UpdateMapObjectItemLayer();
    PoolMgr_CollectRuinItem::GetCollectRuinItem()->Init(ruin);
    PoolMgr_BuildingItem::GetBuildingItem()->Init(scene.Put({6, 5}, 93101));
    IslandPiece::Of(miracle).GradeStar().Init(0.6f, 4);
    miracle.UpdateMapObjectItemLayer();
    IslandPiece::Of(seat).SeatInit(2);
    seat.UpdateMapObjectItemLayer();
    MapObject& field = scene.Put({10, 8}, 95304);
    // The store is filled before the icon is initialised from the same piece.
    IslandPiece::Of(field).SetStoreDataList({{96101, 2}});
    Make<RewardIconItem>(nullptr, field.TipMountPosition()).Init(IslandPiece::Of(field));

    scene.LookAt({0, 10.5f}, 7.5f);
    // The tips must still be visible in the photograph: a CompletelyDeadTip keeps its full size
    // for at least 1.9 seconds, so 1.3 is early enough.
    scene.RunSeconds(1.3);
    scene.Photograph("object_widgets");
}

TEST(ObjectTemplates, AreDrawnOnOnePicture) {
    BoardScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Lawn(14, 14));
    const int ids[] = {10101, 10105, 10203, 20102, 20105, 20204, 40101, 70001, 71801, 71901, 70004,
                       70022, 70024, 70027, 72001, 20602, 30101, 30302, 80401, 73201, 70013, 72903};
    int place = 0;
    for (const int id : ids) {
        // Eight places form a diagonal on which x + y is constant, and the next diagonal lies two
        // cells further in both directions. Place 0 is cell 0,7 and place 9 is 3,8. The lawn of 14
        // by 14 has room for 32 places, the last being 13,6.
        const int row = place / 8 * 2, column = place++ % 8;
        const Point cell(row + column, row + 7 - column);
        // Detached objects occupy no cell and are added at a position instead. The others need a
        // free cell.
        if (TableDataMgr::GetSingleMapObjectData(id)->detachGrid) {
            MapMgr::AddMapObjectOnPosition(cell, id);
        } else if (!scene.At(cell.x, cell.y)) {
            scene.Put(cell, id);
            // A wide object also covers the places beside it: one with a width of 2 moves the next
            // id one place further.
            place += scene.At(cell.x, cell.y)->Area().x - 1;
        }
    }
    scene.LookAt({0, 12}, 7.5f);
    scene.RunSeconds(1.3);
    scene.Photograph("object_templates");

    // Counts the alpha tweens below an object, which make it glow.
    const auto glows = [&](int id) {
        return MapMgr::GetMapObjectEntityByID(id)->Object().GetAllBelow<UITweenAlpha>(false).size();
    };
    EXPECT_EQ(glows(40101), 1u) << "a full chest";
    EXPECT_EQ(glows(10203), 0u);
}

TEST(ObjectWidgets, ProductionBarsFollowTheirTimerAndObject) {
    BoardScene scene;
    auto& object = SceneObject::Create("tree").Add<MapObject>();
    object.Object().SetPosition({2, 3});
    auto& bar = Make<DerivativeProgressbar>();
    // The timer has 30 of 120 seconds left. Right after Init the bar shows 30 / 120 = 0.25, and
    // once it runs it shows the elapsed share, (120 - 30) / 120 = 0.75. The tolerance of 0.01
    // allows for 1.2 seconds of running time.
    bar.Init(TimerMgr::OpenOneTimerWithSecond(30), 120, object);
    EXPECT_FLOAT_EQ(bar.qelSlider->Value(), 0.25f);
    scene.Run(2);
    EXPECT_NEAR(bar.qelSlider->Value(), 0.75f, 0.01f);
    EXPECT_EQ(bar.Object().Position().XY(), Vec2(2, 3));
}

}  // namespace
