/*
 * Tests what a tap on the board does. Depending on the object, the map and the time since the last
 * tap, it selects, moves, collects, produces, calls a creature or opens a window. The tests load a
 * map with Play, tap through Hand and then look at objects, outlines, messages or windows. Tap
 * with a cell waits until a double tap is no longer possible, while Tap with a screen position
 * does not, so the two cannot be exchanged here.
 */
#include <SDL.h>

#include "assets/sound/sound_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/audio/sound_source.h"
#include "engine/draw/window.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/life.h"
#include "engine/scene/touch_box.h"
#include "engine/ui/button.h"
#include "features/festival/cat_butler_trigger_ui.h"
#include "features/festival/major_festivals_model.h"
#include "map/creatures/purify_progressbar.h"
#include "map/last_tip.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/object_kind.h"
#include "map/objects/widgets/completely_dead_tip.h"
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/double_click_mgr.h"
#include "map/touch/finger_mgr.h"
#include "map/touch/hand.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "map/weather/weather_trigger_ui.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Tapping = Hand;

// Looks through the tips in use for the one with the button to confirm, since the pool also serves
// other types. Returns null if no object is waiting for a confirmation.
ClickToCollectTip* ConfirmTip() {
    for (const auto& tip : MapMgr::clickToCollectTipPool().GetOutPoolList()) {
        if (tip->tipType == SenceTipEnum::ClickConfirmButton) return tip.Get();
    }
    return nullptr;
}

TEST_F(Tapping, SelectsAnObjectAndItsEqualsUntilTheNextTap) {
    constexpr int kLastPlant = 20107;
    Play(TestMap::Lawn(6, 6)
             .With({1, 1}, kPlant)
             .With({4, 1}, kPlant)
             .With({1, 4}, kStore)
             .With({4, 4}, kRock)
             .With({0, 5}, kLastPlant)
             .With({5, 5}, kLastPlant));
    std::vector<int> selected;
    // Notes 0 for a tap that ends the selection, as the event then has no object.
    ClickObjectMgr::Event_ClickObject.Add([&](Vec3, MapObject* each) { selected.push_back(each ? each->Id() : 0); });
    const auto& outlines = ObjectOutlines::mapObjectOutLine;
    Tap(Point(1, 1));
    // Both plants are outlined, the one that was tapped and its equal at (4, 1).
    EXPECT_EQ(CountOutlines(outlines, DragOutline::CAN_MOVE_CAN_MERGE), 2);
    MapMgr::RemoveMapObjectEntity(4, 1);
    EXPECT_EQ(outlines.size(), 1u) << "outlines must not go into the pool with their object";
    EXPECT_EQ(ObjectOutlines::DragOutlinePool().GetOutPoolList().size(), 1u);
    // A second tap on the selected plant ends the selection, which is the 0 in the list below.
    Tap(Point(1, 1));
    EXPECT_THAT(outlines, IsEmpty());
    Tap(Point(1, 4));
    // The store covers 2 by 2 cells, which gives four outlines for one object.
    EXPECT_EQ(outlines.size(), 4u);
    Tap(Point(4, 4));
    EXPECT_EQ(CountOutlines(outlines, DragOutline::NO_MOVE_NO_MERGE), 1);
    EXPECT_EQ(At(1, 4)->CurrentStatusName(), StatusName::Idle);
    Tap(Point(0, 5));
    EXPECT_EQ(outlines.size(), 1u) << "the last object of a chain merges with none of its equals";
    // There is no 0 between the store and the rock: tapping another object replaces the selection
    // in one step.
    EXPECT_THAT(selected, ElementsAre(kPlant, 0, kStore, kRock, kLastPlant));

    const MapObject& plant = *At(1, 1);
    Tap(Point(1, 1));
    EXPECT_TRUE(plant.IsSelected());
    Tap(Point(5, 0));
    EXPECT_FALSE(plant.IsSelected());
    EXPECT_THAT(outlines, IsEmpty());
}

TEST_F(Tapping, OnlyAShortPressWithoutMovementProduces) {
    Play(TestMap::Lawn(6, 6).With({1, 1}, kFlower));
    MapObject& flower = *At(1, 1);
    const int charges = flower.ClickOutPutCurrentMount();
    Press(OnScreen(Point(1, 1)));
    // Three presses that must not count: one that is too long, one that becomes a drag, and one
    // during which the app loses the focus.
    RunSeconds(1.05);
    Release();
    Drag({1, 1}, {3, 3});
    Press(OnScreen(Point(3, 3)));
    Life::AppFocused(false);
    Release();
    Life::AppFocused(true);
    EXPECT_EQ(flower.ClickOutPutCurrentMount(), charges);

    Press(OnScreen(Point(3, 3)));
    // Still short enough. With the 1.05 seconds above, this puts the limit for a tap between the
    // two times.
    RunSeconds(0.9);
    Release();
    EXPECT_EQ(flower.ClickOutPutCurrentMount(), charges - 1);
}

TEST_F(Tapping, ASecondTapOnAFreeCellMovesTheObjectThere) {
    Play(TestMap{"......", "......", "......", "......", "......", ".....1"}.With({0, 0}, kPlant).With({3, 0}, kStore));
    // The next tap meets the store and not a free cell, so it selects the store and the plant
    // stays where it is.
    Tap(Point(0, 0));
    // Select the store by its far corner. The next tap moves this corner to (2, 4).
    Tap(Point(4, 1));
    Tap(Point(2, 4));
    // The corner lies one cell right of and one cell above the store's own position, so (2, 4) for
    // the corner means (1, 3) for the store.
    EXPECT_EQ(MapMgr::GetMapObjectEntityByID(kStore)->StaticPos(), Point(1, 3));
    EXPECT_EQ(MapMgr::MoveTip().GetOutPoolList().size(), 1u);
    EXPECT_EQ(TakeReports().size(), 1u);

    Tap(Point(0, 0));
    UIMgr::ShowUI("ConfirmUI");
    RunSeconds(0.5);
    Tap(Point(3, 3));
    UIMgr::HideUI("ConfirmUI");
    Tap(Point(4, 0));
    EXPECT_EQ(IdAt(4, 0), kPlant) << "a tap on a window keeps the selection";

    Tap(Point(4, 0));
    Tap(Point(5, 5));
    EXPECT_TRUE(PurifyProgressbar::DisplayInfoDict().contains({5, 5}));
    Tap(Point(0, 0));
    EXPECT_EQ(IdAt(4, 0), kPlant) << "a tap on dead land ends the selection";
    RunSeconds(1);
    EXPECT_THAT(MapMgr::MoveTip().GetOutPoolList(), IsEmpty());

    // Turning the wheel must leave the selection as it is. Afterwards a tap on the plant still
    // ends the selection, and a tap on a free cell still moves the plant.
    const auto turnWheel = [] {
        Simulated::Wheel(fingertip, 0.1f);
        RunSeconds(0.5);
    };
    Tap(Point(4, 0));
    turnWheel();
    Tap(Point(4, 0));
    Tap(Point(3, 3));
    EXPECT_EQ(IdAt(4, 0), kPlant) << "it no longer looks selected";
    Tap(Point(4, 0));
    turnWheel();
    Tap(Point(3, 3));
    EXPECT_EQ(IdAt(3, 3), kPlant) << "it still looks selected";
    Tap(Point(3, 3));
    // Letting go ends the selection, so the tap on (4, 2) finds nothing to move.
    SceneObjectGestureMgr::LetGo();  // as a lost connection does
    Tap(Point(4, 2));
    EXPECT_EQ(IdAt(3, 3), kPlant) << "it no longer looks selected";
    Tap(Point(3, 3));
    Tap(Point(4, 0));

    // Two more plants in the corner. The tap on (1, 5) brings the third one beside them, and the
    // three become a bush.
    for (const int y : {4, 5}) Put({0, y}, kPlant);
    Tap(Point(4, 0));
    Tap(Point(1, 5));
    RunSeconds(1.5);
    EXPECT_EQ(IdAt(1, 5), kBush) << "it merges with the equals beside its new cell";
    ExpectAllAtRest();
}

TEST_F(Tapping, TheSecondOfTwoQuickTapsIgnoresTheContentOfABubble) {
    constexpr int kCoins = 10201;
    // Makes room for the coins, which could otherwise not be collected at the end.
    PlayerModel::ChangePlayerData(PlayerDataType::GoldCeiling, 1000);
    Play(TestMap::Lawn(5, 5));
    MapObject& bubble = Put({2, 2}, MapObject::OBJECT_ID_SPECIAL_BALL);
    bubble.SpecialBallInit(MergeData(kCoins, GameProto::RANDOM_ACTION_MERGE_SPECIAL, 0));
    bubble.SetMapObjectStatus(GameProto::MAP_OBJECT_STATUS_NORMAl);
    Run(1);
    // The first tap opens the bubble, and its coins appear on the same cell. This call does not
    // wait, so the next tap comes quickly enough to be ignored. The third comes after a pause and
    // collects the coins.
    Tap(OnScreen(Point(2, 2)));
    ASSERT_TRUE(At(2, 2) && At(2, 2)->Id() == kCoins);
    Tap(Point(2, 2));
    ASSERT_TRUE(At(2, 2)) << "the second tap was meant for the bubble";
    Tap(Point(2, 2));
    RunSeconds(1);
    EXPECT_FALSE(At(2, 2));
}

TEST_F(Tapping, DeadLandShowsHowToCureIt) {
    TestMap hopeless = TestMap::Lawn(6, 6);
    hopeless.At({2, 2}).purificationLevel = 99;
    Play(hopeless);
    Tap(Point(2, 2));
    EXPECT_TRUE(CommonObjectMgr::MapObjectTipParent()->GetBelow<CompletelyDeadTip>());

    constexpr int kRuin = 94501;
    Play(TestMap{"......", ".111..", "......"}.With({0, 1}, kRuin).With({4, 1}, kRuin), GameState::MountainsSeas);
    // The tapped cell is one step from the ruin at x = 4 and three steps from the one at x = 0, so
    // the arrow belongs above the first.
    Tap(Point(3, 1));
    EXPECT_EQ(Toast(), L10NMgr::GetText(33300014));
    const auto hasArrow = [](int x) { return At(x, 1)->Object().GetBelow<MSGuideArrowTip>() != nullptr; };
    EXPECT_TRUE(hasArrow(4) && !hasArrow(0)) << "the nearest ruin";
    RunSeconds(1);
    // The next tap elsewhere must find the arrow gone.
    Tap(Point(2, 0));
    EXPECT_FALSE(hasArrow(4));
}

TEST_F(Tapping, ObjectsOfTheIslandCanHaveAKindOfTheirOwn) {
    constexpr int kMoonRock = 94502;
    struct Kind final : ObjectKind {
        using ObjectKind::ObjectKind;
        void SetUp(MapObject&) const override { calls.emplace_back("set up"); }
        void Restore(MapObject&, const MapObjectGameData&) const override { calls.emplace_back("restored"); }
        void Tapped(MapObject&) const override { calls.emplace_back("tapped"); }
        // Mutable, because the functions that fill it are const.
        mutable std::vector<std::string> calls;
    };
    // Nothing below passes this object to the game, so creating it is what links it with the id.
    // Being static, it also stays alive after the test.
    static const Kind rocks(kMoonRock);
    MapObjectGameData saved(kMoonRock);
    saved.x = saved.y = 2;
    Play(TestMap::Lawn(6, 6).With({2, 2}, kMoonRock).With(saved), GameState::MountainsSeas);
    Put({4, 4}, kMoonRock);
    Tap(Point(2, 2));
    // The rock with saved data is restored, and the one put down later is set up. Neither gets
    // both calls.
    EXPECT_THAT(rocks.calls, ElementsAre("restored", "set up", "tapped"));
}

TEST_F(Tapping, ADoubleTapCallsACreature) {
    MapObjectGameData site(73201);
    site.x = site.y = 3, site.shop_id = 101;
    Play(TestMap::Lawn(6, 6).With({1, 1}, kTree).With({4, 1}, kRock).With({3, 3}, site.id).With(site));
    for (const Point cell : {Point(4, 1), Point(1, 1)}) {
        // Uses the overload without a pause, since the two taps must be close together to count as
        // one double tap.
        Tap(OnScreen(cell));
        Tap(OnScreen(cell));
        EXPECT_EQ(LastTip(), L10NMgr::GetText(22900001)) << "no creature is free";
        RunSeconds(2);
    }
    At(1, 1)->CollectTimeClear();
    Tap(OnScreen(Point(1, 1)));
    Tap(OnScreen(Point(1, 1)));
    EXPECT_EQ(LastTip(), L10NMgr::GetText(22900014)) << "nothing to harvest yet";
    // Gives the tree its harvest back, so that a creature can be called to it later.
    At(1, 1)->CollectInit();
    RunSeconds(2);
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(1, 5), 50102);
    // The pause makes the second tap on the tree too late. It is followed quickly by a tap on the
    // rock, but these are two objects. Only the next tap completes a pair on the rock.
    Tap(Point(1, 1));
    Tap(OnScreen(Point(1, 1)));
    Tap(OnScreen(Point(4, 1)));
    EXPECT_EQ(creature.TargetObject(), nullptr) << "the taps were too slow, or on different objects";
    Tap(OnScreen(Point(4, 1)));
    EXPECT_EQ(creature.TargetObject(), At(4, 1));
    EXPECT_EQ(At(4, 1)->DoublePFXList().size(), 1u);
    RunSeconds(2.5);
    EXPECT_THAT(MapMgr::DoubleClickSightTipPool().GetOutPoolList(), IsEmpty());

    const auto hurries = [](const MapObject& each) {
        const Vec3 start = each.Object().Position();
        RunSeconds(0.3);
        // Compares the distance covered in 0.3 seconds with one and a half times the normal speed.
        // At a speed of 2, the creature must get further than 0.3 * 2 * 1.5 = 0.9.
        return Distance(each.Object().Position().XY(), start.XY()) > 0.3f * each.MoveSpeed() * 1.5f;
    };
    MapObject& second = MapMgr::AddMapObjectOnPosition(Point(1, 5), 50202);
    Tap(OnScreen(Point(1, 1)));
    Tap(OnScreen(Point(1, 1)));
    EXPECT_EQ(second.TargetObject(), At(1, 1));
    EXPECT_TRUE(hurries(second));

    MapObject& builder = MapMgr::AddMapObjectOnPosition(Point(1, 5), 50302);
    Tap(OnScreen(Point(3, 3)));
    Tap(OnScreen(Point(3, 3)));
    EXPECT_EQ(builder.TargetObject(), At(3, 3));
    EXPECT_TRUE(hurries(builder));
}

TEST_F(Tapping, ATapThatStopsTheGlidingMapUsesNoObject) {
    constexpr int kCrystal = 10101;
    Play(TestMap::Lawn(30, 30));
    for (int x = 0; x < 30; ++x) {
        // Fills all 900 cells: 899 crystals, and a rock in the middle, where the camera starts.
        // Whatever is pressed while the map glides, there is an object under the finger.
        for (int y = 0; y < 30; ++y) Put({x, y}, x == 15 && y == 15 ? kRock : kCrystal);
    }
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    // Calculated anew for each touch, because the camera keeps moving between them.
    const auto inTheMiddle = [&] { return OnScreen(MapMgr::GetPointByWorldPos(camera.CameraPosition())); };
    for (const char* start : {"the rock", "a crystal that glides past"}) {
        const float before = camera.CameraPosition().x;
        Press(inTheMiddle());
        MoveTo(fingertip + Vec2{100, 0});
        // Lets go while the finger is still moving, so the map glides on. The second round catches
        // it in this state and pushes it again.
        Release();
        Run(2);
        EXPECT_LT(camera.CameraPosition().x, before - 1) << start;
    }
    // The first tap stops the map and collects nothing, so 899 crystals remain. The second finds
    // the map at rest and collects one.
    for (const int left : {899, 898}) {
        Tap(inTheMiddle());
        RunSeconds(1);
        EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kCrystal), left);
        EXPECT_FALSE(camera.shouldMoveAfterDragEnd);
    }
}

TEST_F(Tapping, EachKindOfObjectAnswersWithItsSound) {
    Play(TestMap::Lawn(6, 6).With({1, 1}, 10301).With({4, 1}, kRock).With({1, 4}, 30101));
    std::vector<int> ids{kPlant};
    MapObject& ball = *TrophyBallMgr::AddTrophyBall(Point(4, 4), ids);
    RunSeconds(1);
    const std::pair<Vec2, int> cases[] = {{OnScreen(Point(4, 1)), 1},
                                          {OnScreen(Point(1, 4)), 1},
                                          {OnScreen(ball.Object().Position()), 1},
                                          {OnScreen(Point(1, 1)), 2}};
    for (const auto& [place, sounds] : cases) {
        // Silences what is left from the last round, so that the count belongs to this tap alone.
        SoundMgr::StopAllSound();
        Tap(place);
        EXPECT_EQ(CountPlayingSounds(), sounds);
        RunSeconds(1);
    }
    Tap(OnScreen(Point(4, 1)));
    EXPECT_TRUE(IsTweening(*At(4, 1)->entityNode)) << "the rock moves a little";
}

TEST_F(Tapping, ADoubleTapWorksOnASlowComputer) {
    Play(TestMap::Lawn(6, 6).With({4, 1}, kRock));
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(1, 5), 50102);
    // Shorter than two frames of 0.2 seconds. The taps are made one frame apart, but their presses
    // are handled two frames apart, 0.4 seconds. The double tap must be judged by when the fingers
    // touched, not by when the game got round to it.
    DoubleClickMgr::Instance()->intervalTime = 0.3f;
    ClockControl::UseFixedStep(0.2, WallClock::Utc());
    for (int tap = 0; tap < 2; ++tap) {
        Simulated::Tap(OnScreen(Point(4, 1)));
        Run(1);  // each frame handles only one press or release; the others wait
    }
    Run(3);
    EXPECT_EQ(creature.TargetObject(), At(4, 1));
}

TEST_F(Tapping, ADoubleTapWorksDuringALongFrame) {
    Play(TestMap::Lawn(6, 6).With({4, 1}, kRock));
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(1, 5), 50102);
    const Vec2 place = OnScreen(Point(4, 1)), screen = GameWindow::Size();
    // The events go through SDL itself here and not through Simulated, so its event system must be
    // running.
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    ClockControl::UseFixedStep(0.8, WallClock::Utc());
    for (int tap = 0; tap < 2; ++tap) {  // press and release arrive in the same frame
        for (const Uint32 type : {SDL_FINGERDOWN, SDL_FINGERUP}) {
            // SDL gives finger positions as fractions of the window, with y growing downwards. On
            // the board's screen y grows upwards, hence the 1 minus.
            SDL_Event event{.tfinger = {.type = type, .x = place.x / screen.x, .y = 1 - place.y / screen.y}};
            SDL_PushEvent(&event);
        }
        Run(1);
    }
    // Between the two taps the game clock advances by 0.8 seconds, although the events are pushed
    // almost at the same moment.
    Run(3);
    EXPECT_EQ(creature.TargetObject(), At(4, 1));
}

TEST_F(Tapping, ValuableObjectsRequireAConfirmationAtHome) {
    constexpr int kValuable = 10105, kChest = 40201;
    GlobalVariable::isConfirmClick = true;
    Play(TestMap::Lawn(6, 6).With({2, 2}, kValuable).With({4, 1}, kChest));
    Tap(Point(4, 1));
    ASSERT_TRUE(ConfirmTip());
    // The tip must disappear together with the object that it asks about.
    MapMgr::RemoveMapObjectEntity(4, 1);
    EXPECT_FALSE(ConfirmTip());
    Tap(Point(2, 2));
    // The first tap only brings up the question; the object stays until the button is clicked.
    EXPECT_EQ(IdAt(2, 2), kValuable);
    EXPECT_EQ(ConfirmTip()->confirmClickText->Text(), L10NMgr::GetText(27800007));
    Click(*ConfirmTip()->clickConfirmButton);
    RunSeconds(1);
    EXPECT_EQ(IdAt(2, 2), 0);
    EXPECT_FALSE(ConfirmTip());

    // The setting is still on, but in a level the same tap collects at once.
    Play(TestMap::Lawn(6, 6).With({2, 2}, kValuable), GameState::LevelModel);
    Tap(Point(2, 2));
    RunSeconds(1);
    EXPECT_EQ(IdAt(2, 2), 0);
}

TEST_F(Tapping, ALockedChestIsOfferedForSale) {
    Play(TestMap::Lawn(4, 4).With({1, 1}, 40701));
    Tap(Point(1, 1));
    EXPECT_TRUE(UIMgr::IsOpen("NotEnoughDiamondBuyTreasureChestUI"));
    EXPECT_EQ(IdAt(1, 1), 40701);

    MapMgr::RemoveMapObjectEntity(1, 1);
    // Gives the player plenty of diamonds, so that a lack of them cannot be the reason why nothing
    // is paid.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, 1000);
    const auto gems = PlayerModel::Data().CurrentGem();
    NotEnoughDiamondBuyTreasureChestUI::Event_BuyTreasure();
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems) << "a chest that no longer exists costs nothing";
}

TEST_F(Tapping, TheButlerPausesOnlyWhileAChestIsOffered) {
    Play(TestMap::Lawn(4, 4).With({1, 1}, 40701), GameState::EventTemplate);
    MajorFestivalsModel::CatButlerOpenSwitch();
    // The butler must resume whichever way the offer ends. Buying comes last, because it leads on
    // to the shop.
    for (const bool closes : {true, false}) {
        Tap(Point(1, 1));
        EXPECT_FALSE(MajorFestivalsModel::CatButlerSwitch);
        const auto& offer = *UIMgr::GetUI<NotEnoughDiamondBuyTreasureChestUI>("NotEnoughDiamondBuyTreasureChestUI");
        Click(closes ? *offer.closeButton : *offer.buyTreasureButton);
        EXPECT_TRUE(MajorFestivalsModel::CatButlerSwitch);
        RunSeconds(0.5);
    }
    EXPECT_TRUE(UIMgr::IsOpen("ShopUI")) << "the player has no diamonds";
}

TEST_F(Tapping, AWeatherCharmRequiresAConfirmation) {
    constexpr int kRainCharm = 70050;
    Play(TestMap::Lawn(4, 4).With({1, 1}, kRainCharm));
    Tap(Point(1, 1));
    RunSeconds(0.5);
    EXPECT_EQ(IdAt(1, 1), kRainCharm);
    Click(*UIMgr::GetUI<WeatherTriggerUI>("WeatherTriggerUI")->activationButton);
    // The click sends only a request. Until the answer arrives, the charm stays on its cell and
    // waits.
    EXPECT_TRUE(At(1, 1)->AwaitsAnswer()) << "the charm disappears with the reply";
    const auto sent = TakeSent<GameProto::Use_item_weather_type_change_event>(CmdProto::ChangeWeatherByProp);
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(static_cast<int>(sent[0].object().id()), kRainCharm);
}

TEST_F(Tapping, TheEntrancesOnTheHomeMapShowTheirRequirements) {
    Play(TestMap::Lawn(4, 4));
    const MapMgr& board = *MapMgr::Instance();
    const std::pair<Ref<SceneObject>, std::string> cases[] = {
        {board.evolutionaryEntrance, Format(L10NMgr::GetText(22900015), 15)},
        {board.anniversaryEntrance, std::string(L10NMgr::GetText(33200019))},
        {board.skinPiecesEntrance, Format(L10NMgr::GetText(33200015), 8)},
    };
    for (const auto& [entrance, answer] : cases) {
        // OnScreen depends on the camera, so the camera has to reach the entrance before the tap
        // is aimed.
        LookAt(entrance->Position());
        Run(1);
        Tap(OnScreen(entrance->Position() + Vec3{0, 0.6f, 0}));
        EXPECT_EQ(Toast(), answer) << entrance->Name();
        RunSeconds(4);
    }
}

TEST_F(Tapping, TheButlerIsSwitchedOnlyOnceIfTheWindowWasOpenedTwice) {
    Play(TestMap::Lawn(4, 4), GameState::EventTemplate);
    MapObject& butler = MapMgr::AddMapObjectOnPosition(Point(2, 2), MapObject::catButlerID);
    Run(2);
    // Aims at the middle of the box that reacts to touches, which is not necessarily where the
    // object stands.
    Tap(OnScreen(butler.Object().ToWorld(butler.Object().Get<TouchBox>()->Offset())));
    // Asks for the window a second time. If this also connected the button twice, one click would
    // switch the butler on and off again.
    MajorFestivalsModel::ClickCatButle(butler);
    RunSeconds(0.5);
    auto* window = UIMgr::GetUI<CatButlerTriggerUI>("CatButlerTriggerUI");
    Click(*window->activationButton);
    EXPECT_TRUE(MajorFestivalsModel::CatButlerSwitch);
    EXPECT_EQ(butler.objectSkeletonAnimation->PlayingOn(0), "idle2") << "the butler is at work";
    EXPECT_FALSE(UIMgr::IsOpen("CatButlerTriggerUI"));
    MajorFestivalsModel::ClickCatButle(butler);
    // The text means "Cancel": opened while the butler works, the same window offers to stop him.
    EXPECT_EQ(window->activationButtonText->Text(), "取消") << "the butler can be stopped";
}

TEST_F(Tapping, AnEntranceReactsToATapButNotToADrag) {
    Play(TestMap::Lawn(4, 4));
    // The name tells the game which entrance this is, so a plain object with a touch box is
    // enough.
    SceneObject& entrance = SceneObject::Create(FingerMgr::SkinPiecesEntrance);
    entrance.SetLayer("UIInGame");
    entrance.SetPosition({7, 3, 0});
    entrance.Add<TouchBox>().SetSize({3, 3});
    // Remembers the current text, because an earlier message may still be there. A drag must leave
    // it unchanged.
    const std::string silence = Toast();
    Press(OnScreen(entrance.Position()));
    MoveTo(fingertip + Vec2{30, 0});
    Run(5);
    Release();
    EXPECT_EQ(Toast(), silence);
    Tap(OnScreen(entrance.Position()));
    EXPECT_EQ(Toast(), Format(L10NMgr::GetText(33200015), 8));
}

}  // namespace
