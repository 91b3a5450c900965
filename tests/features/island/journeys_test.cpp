/*
 * Plays whole visits to the island and checks what the player sees, what the client's models hold
 * and what the server has booked. A test first prepares the server's island with `Put` and
 * `Order`, because `Enter` loads it from there, and then plays with touches, drags and button
 * presses. Many tests end by comparing the client's island with the server's, or with the one
 * loaded after a restart, which reveals anything the client only showed but did not report. Some
 * tests also cut the connection, hold back replies or let another device take over, to check that
 * nothing is lost or booked twice.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/entry/ms_entrance_guide_tip.h"
#include "features/island/island_tools.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/miracles/seat_sprite_item.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/pieces/reward_icon_item.h"
#include "game/music.h"
#include "game/shown_look.h"
#include "guides/tutorial_section.h"
#include "island_game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/fly_icons/ms_tip_fly_ui.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/objects/widgets/sprite_icon_item.h"
#include "map/touch/scene_object_gesture_mgr.h"
#include "net/reports/held_reports.h"
#include "net/reports/other_device.h"
#include "protocol/messages.h"
#include "server/features/island/island.h"
#include "server/game_server.h"
#include "ui/pools/pool_mgr.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using namespace std::chrono_literals;

// Adds shortcuts for foxes, gems and the signs over objects. They read the running game each time
// and keep nothing themselves, so a result is valid only for the moment of the call.
class Island : public IslandGame {
protected:
    // The touch brings up the object's button, and the view is then moved so that the space above
    // the object, where the button appears, is on the screen. The same button sends a fox to
    // clear, to build and to work in a finished building.
    static void SendFox(const MapObject& object) {
        Touch(object);
        LookAt(object.TipMountPosition(), object.TipMountPosition() + Vec3(0, 3));
        Press(object.Object(), "button");
    }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    /// Returns the picture of the hint over the island's entrance on the home map, or an empty text if there is none.
    static std::string HintOverEntrance() {
        // The pool's list of objects in use holds only the hints that are now on the map, so an
        // empty list means that there is no hint.
        const auto& hints = PoolMgr_MSEntranceGuideTip::MSEntranceGuideTipPool().GetOutPoolList();
        return hints.empty() ? "" : hints.front()->image->GetPicture()->Name();
    }
    /// Returns true if a bubble over the object shows what can be collected.
    static bool ShowsYield(const MapObject& object) { return object.Object().GetBelow<RewardIconItem>() != nullptr; }
    /// Returns true if the object is marked as a site on which a fox can build.
    static bool IsMarkedAsSite(const MapObject& object) {
        // Other icons may hang below the object too, so the mark is recognized by its picture and
        // not merely by the type `SpriteIconItem`.
        return std::ranges::any_of(object.Object().GetAllBelow<SpriteIconItem>(), [](const SpriteIconItem* icon) {
            return icon->sprite->GetPicture() == UISpriteAtlasMgr::LoadSprite("ms_building_icon", "");
        });
    }
};

// Follows a new player from the first merge to the islander's arrival, then home and back. A third
// token lies on `kSpare`, so that the test can see what becomes of a token that is no longer
// needed.
TEST_F(Island, TheFirstVisitBringsAnIslanderAndLeadsHomeAgain) {
    constexpr Point kSpare{8, 6};
    constexpr int kTokenOfNext = 92201, kStone = 10901;
    const auto chipsOnSale = [] {
        // The list has to follow the schedule before it is read, since the goods on sale change as
        // soon as the islander arrives.
        MSShopUIModel::FollowSchedule(MountainsShopTag::Other);
        std::vector<int> ids;
        for (const auto& entry : MSShopUIModel::EntriesOf(MountainsShopTag::Other)) ids.push_back(entry->GoodsId());
        return ids;
    };
    Order("say Chinese hello");
    Put(kToken, kSpare);
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    EXPECT_EQ(HintOverEntrance(), "entrance_strenght3") << "full stamina";
    Enter();
    // Only a change of this number is expected later, so the test does not depend on how many
    // finds a new island starts with.
    const std::string finds = Text("handBookRedCountText");
    EXPECT_EQ(Text("MSUI/chatUnReadCountText"), "1");
    Picture("island");
    EXPECT_THAT(chipsOnSale(), testing::Contains(kToken));
    Merge({6, 5}, {5, 6});
    EXPECT_THAT(chipsOnSale(), testing::Contains(kTokenOfNext)) << "the shop helps to find the next islander";
    EXPECT_EQ(At(kSpare).Id(), kStone) << "a token of an islander who has come is useless";
    EXPECT_THAT(Texts(), testing::Contains("药童小荷"));
    EXPECT_EQ(PictureOf(Find("playerImage")), "role_portrait_" + TextOf(kIslander));
    Press("okButton");
    EXPECT_TRUE(IsShown("orderBubble")) << "the islander's first order";
    EXPECT_NE(Text("handBookRedCountText"), finds) << "the islander is new in the handbook";
    EXPECT_EQ(CountOf(kToken), 0);
    EXPECT_EQ(CountOf(kIslander), 1);
    const int stones = PlayerModel::Data().LingShi();
    Tap(At({8, 4}));
    Wait(0.2);
    // The icon has to be caught in flight: 0.2 seconds after the tap it is still in the pool's
    // list of objects in use.
    const auto& icons = PoolMgr_MSTipFlyUI::MSTipFlyUIPool().GetOutPoolList();
    ASSERT_FALSE(icons.empty());
    // Starts far above the limit of 0.01, so the check also fails if the animation never ends and
    // the callback is never called.
    float miss = 1000;
    icons.front()->Event_AnimationOver = [&](MSTipFly& icon) {
        miss = Distance(icon.Object().Position(), Find("MSUI/currencyBar/icon").Position());
    };
    Wait(1);
    EXPECT_LT(miss, 0.01f) << "the stones fly to their counter";
    EXPECT_GT(PlayerModel::Data().LingShi(), stones);
    EXPECT_EQ(Text("MSUI/currencyBar/text"), TextOf(PlayerModel::Data().LingShi()));

    // Taken before leaving, because the second `Enter` has to bring back exactly this state.
    const Facts left = IslandFacts();
    Leave();
    ExpectAgreement();
    Enter();
    ExpectSameFacts(IslandFacts(), left, "the island that was left");

    // The island closes while the player is on it. The words after the command's name are the
    // notice that the entrance window must show afterwards.
    Order("island-close back soon");
    Press("okButton");
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    EXPECT_EQ(Text("closeTipText"), "back soon");
    EXPECT_FALSE(IsShown("strenghtTip"));
}

// The first player leaves traces of several kinds: a glory level, an islander, a sheaf in the
// supplies and a purchase. Signing out straight from the island gives the game no visit home in
// which to clear them.
TEST_F(Island, TheNextPlayerFindsNothingOfThePreviousOne) {
    Order("island-glory 6");
    Put(kSheaf, {7, 6});
    Enter();
    Merge({6, 5}, {5, 6});
    Press("okButton");
    Touch(Usable(kSheaf));
    Order("buy 4 501");
    SignOut();
    SignInAsNewPlayer();
    Enter();
    EXPECT_EQ(CountOf(kIslander), 0);
    ExpectIslandAgreement();
}

// Covers two purchases: one that arrives while the island is still loading, and one whose goods
// belong to the home map and are kept in balls until the player is back.
TEST_F(Island, GoodsBoughtOnTheWayOpenTheirAreaAndThoseForTheGardenWaitAtHome) {
    constexpr int kBush = 20103, kCape = 301;
    SetOut();
    WaitFor("the load", [] { return island::IsPlayed() && MapMgr::isMapInitializeLoading; });
    Order("buy 4 503");
    // If the load had already ended here, the purchase would have arrived on a finished map and
    // the test would prove nothing about the load.
    ASSERT_TRUE(MapMgr::isMapInitializeLoading);
    WaitFor("the island", [] { return MapMgr::IsInPlay() && CanPress("backBaseCampButton"); });
    // The dictionary holds the areas that are still locked, so the cape is open once its entry is
    // gone.
    WaitFor("the open cape", [=] { return !MapMgr::msmapUnlockCacheDict().contains(kCape); });
    Order("buy 9 3");
    EXPECT_THAT(InBalls(), testing::Contains(kBush));
    Wait(2);
    Press(CommonObjectMgr::GetObjectCtrl()->Object(), "confirmButton");
    Wait(2);
    ExpectIslandAgreement();
    Leave();
    // This runs at home, so the restart also covers the goods that were waiting for the garden.
    ExpectSameAfterRestart();
}

// Follows one job from the untouched ruin to the collected find, with its cost in stamina, the fox
// that is away and the glory it earns. The second half checks how the entrance at home calls the
// player back once the stamina is full.
TEST_F(Island, AClearedRuinCuresTheLandBehindIt) {
    Order("island-area 101");
    Enter();
    // The job takes 2 stamina and adds glory, so both are noted before the fox is sent.
    const int stamina = MSModel::strengthCount, glory = MSGloryModel::Exp();
    ASSERT_FALSE(MapMgr::GetMapGridData(3, 11)->IsCured());
    Touch(At({4, 10}));
    Picture("island_ruin");
    Press(At({4, 10}).Object(), "button");
    Wait(1);
    Picture("island_fox");
    EXPECT_EQ(MSModel::strengthCount, stamina - 2);
    EXPECT_EQ(Text("strengthBarText"), Format("{0}/{1}", stamina - 2, MSModel::StrengthUpperLimit()));
    EXPECT_EQ(Text("foxBarText"), "1/2") << "free foxes of all";
    const QelSlider& work = *Find(At({4, 10}).Object(), "slider").Get<QelSlider>();
    // The slider is read twice, one second apart, because a single value could not show that it
    // moves.
    const float begun = work.Value();
    Wait(1);
    EXPECT_GT(work.Value(), begun) << "how far the fox has got";
    EXPECT_THAT(Texts(At({4, 10}).Object()), testing::Contains(testing::StartsWith("00:0")))
        << "how long the fox still works";
    Press(At({4, 10}).Object(), "skipButton");  // free for such a short job
    Wait(2);
    EXPECT_FALSE(IsShown("skipButton"));
    EXPECT_EQ(Text("foxBarText"), "2/2");
    EXPECT_GT(MSGloryModel::Exp(), glory);
    EXPECT_EQ(Text("prestigeSlider"), Format("{0}/{1}", MSGloryModel::Exp(), MSGloryModel::MaxExp()));
    // Stops the test here if there is no store, since the next line reads its first entry.
    ASSERT_TRUE(PieceAt({4, 10}).HasStore());
    EXPECT_EQ(PictureOf(Find("rewardImage")), TextOf(PieceAt({4, 10}).StoreDataList().at(0).id))
        << "what the fox has found";
    Picture("island_store");
    // This touch collects the find. Only then does the ruin become a hut and the land at {3, 11}
    // is cured.
    Touch(At({4, 10}));
    EXPECT_EQ(At({4, 10}).Id(), kHut);
    EXPECT_TRUE(MapMgr::GetMapGridData(3, 11)->IsCured());
    ExpectSameIslandAfterRestart();

    const auto isCalled = [] { return IsShown("activityEntranceCountText"); };
    Leave();
    // The job has used stamina, so the entrance must stay quiet until an hour has filled it up
    // again.
    EXPECT_FALSE(isCalled());
    EXPECT_EQ(HintOverEntrance(), "");
    Skip(1h);
    Wait(0.5);
    EXPECT_EQ(MSModel::strengthCount, MSModel::StrengthUpperLimit());
    EXPECT_TRUE(isCalled());
    EXPECT_EQ(HintOverEntrance(), "entrance_strenght3");
    Wait(0.5);
    EXPECT_EQ(MusicTitle(), kMusicAtHome) << "the island's music has ended with the visit";
    Press("activityEntranceButton");
    EXPECT_THAT(Text("mSStrenghtText"), testing::HasSubstr(Format("{0}/", MSModel::strengthCount)));
    EXPECT_TRUE(IsShown("strenghtTip"));
}

TEST_F(Island, NothingCoversTheSignOfTheSecondAreaOnArrival) {
    constexpr int kSecondArea = 101;
    // With 100 the second area is still locked. The test needs this, because it looks up the sign
    // in the dictionary of locked areas.
    Order("island-area 100");
    Enter();
    Wait(1);
    Picture("island_second_area");
    const SceneObject& sign = MapMgr::msmapUnlockCacheDict().at(kSecondArea).slider->Object();
    const SceneObject& button = Find(sign, "lockNormolTipButton");
    // The points are fractions of the button's size: on a button 100 wide, 0.02 and 0.98 lie 2
    // from either side. Two points near corners and the middle are enough to notice a counter that
    // covers only an edge.
    for (const Vec2 corner : {Vec2{0.02f, 0.98f}, {0.98f, 0.98f}, {0.5f, 0.5f}}) {
        const Rect bounds = button.GetRectangle()->Local();
        const Vec3 place = button.ToWorld(bounds.Min() + bounds.Size() * corner);
        // A window lying over the sign would be hit first, and the object hit would then not be
        // below the sign.
        EXPECT_TRUE(FirstWindowHit(OnScreen(place)).object->IsBelow(sign)) << corner.x << ", " << corner.y;
    }
    EXPECT_THAT(Texts(sign), testing::ElementsAre("药童小荷:2级", "0/2")) << "the islander who is needed";
    Press(button);
    EXPECT_EQ(Tip(), L10NMgr::GetText(34100040)) << "that islander does not live here yet";
}

// Places a ruin where its panel would open under the counters, and expects the view to make room
// for it.
TEST_F(Island, APanelDoesNotOpenBehindTheCounters) {
    Order("island-area 101");
    Enter();
    const SceneObject& ruin = At({4, 10}).Object();
    LookAt(ruin.Position(), ruin.Position());
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    // The camera moves left and down by this offset, so the ruin appears to the right of the
    // middle and above it. With a half height of 10, it is 5.5 above.
    const Vec3 belowStamina(1.7f, camera.CameraOrthoHalfHeight() * 0.55f);
    camera.MoveCameraInstant(camera.CameraPosition() - belowStamina);
    // Taps a point on the screen, slightly above the ruin's base, so that the view stays where the
    // lines above have put it.
    Game::Tap(camera.gameCamera->WorldToScreen(ruin.Position() + Vec3(0, 0.75f)).XY());
    Wait(1);
    Press(ruin, "button");
}

// Takes a crop through its whole life: a merge of three seedlings, four harvests and the return to
// a seedling. The first wait is ended with gems and the later ones by letting time pass.
TEST_F(Island, ACropCanBeHarvestedUntilItIsSpent) {
    for (const Point cell : {Point(7, 6), Point(7, 7), Point(8, 6)}) Put(kSeedling, cell);
    Enter();
    Merge({8, 6}, {7, 6});
    // Keeps the cell and not the object, because the object on the bed is another one once the
    // crop is spent.
    const Point bed = Usable(kCrop).StaticPos();
    EXPECT_TRUE(ShowsYield(At(bed)));
    const auto ripe = At(bed).entitySprite->GetPicture();
    Touch(At(bed));
    EXPECT_FALSE(ShowsYield(At(bed)));
    EXPECT_NE(At(bed).entitySprite->GetPicture(), ripe) << "the next harvest has to grow";
    Touch(Usable(kSheaf));
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(kSheaf), 5);

    const int gems = Gems();
    // The bed is empty now, so this touch harvests nothing and opens the panel with the time and
    // the remaining harvests.
    Touch(At(bed));
    Picture("island_crop");
    EXPECT_THAT(Texts(At(bed).Object()),
                testing::AllOf(testing::Contains("灵谷"), testing::Contains(testing::StartsWith("01:2"))))
        << "the crop, and the time until its next harvest";
    const auto harvests = [] { return FindAll("mSSlider/fImage").size(); };
    // One of the four harvests has been taken, so three are left. The second follows after the
    // gems are paid, and the loop then expects 2 and 1.
    EXPECT_EQ(harvests(), 3u);
    Press("collectButton");
    Press("gemButton");
    Wait(1);
    EXPECT_EQ(Gems(), gems - 2);
    EXPECT_TRUE(ShowsYield(At(bed)));
    EXPECT_EQ(At(bed).entitySprite->GetPicture(), ripe);
    EXPECT_FALSE(IsShown("collectButton"));
    Touch(At(bed));
    // The crop has just been harvested again, so the restart also has to bring back a wait that is
    // still running.
    ExpectSameIslandAfterRestart();

    for (int harvest = 0; harvest < 2; ++harvest) {
        Touch(At(bed));
        EXPECT_TRUE(IsShown("collectButton"));
        // Each round begins with the crop still growing: its first touch opens the panel and its
        // last one harvests.
        EXPECT_EQ(harvests(), 2u - harvest);
        if (harvest == 1) {
            // In the last round the window for skipping stays open while time passes, to see that
            // its price falls and that it closes by itself.
            Press("collectButton");
            // The wait shows 1:2x at first. After 32 and 3 seconds less than 55 seconds are left,
            // which cost 1 gem. After another 27 and 3 less than 25 are left, which is inside the
            // free half minute.
            Skip(32s);
            Wait(3);  // the window looks at the time every 30 frames
            EXPECT_EQ(Text("MSSkipTimeUI/gemButton"), "1");
            Skip(27s);
            Wait(3);
            EXPECT_TRUE(IsShown("MSSkipTimeUI/freeButton")) << "the last half minute costs nothing";
        }
        Skip(91s);
        if (harvest == 1) Wait(3);
        EXPECT_FALSE(IsShown("collectButton") || IsOpen("MSSkipTimeUI")) << "nothing is left to hurry";
        Touch(At(bed));
    }
    EXPECT_EQ(At(bed).Id(), kSeedling);
    ExpectSameIslandAfterRestart();
}

// Two jobs are started under bad conditions: the connection breaks at the request for the first,
// and the game closes before the reply to the second. Both must be finished after the restart, and
// their stamina must be paid exactly once.
TEST_F(Island, AFoxsJobSurvivesALostConnectionAndARestart) {
    constexpr Point ruin{4, 6};
    for (const Point cell : {Point(7, 6), Point(7, 7), Point(8, 6)}) Put(kHut, cell);
    Put(kBramble, ruin);
    Order("island-glory 4");  // the destroy button appears at this level
    Enter();
    Merge({8, 6}, {7, 6});
    const Point site = Usable(kHouse).StaticPos();
    // Has to be set before the fox is sent, because it waits for the next request of this kind.
    CutAtNext(CmdProto::StartRepairBuilding);
    SendFox(At(site));
    Reconnect();
    EXPECT_TRUE(MSModel::FoxIsWorking(At(site)));
    Press("destroyButton");
    EXPECT_EQ(Tip(), "狐狸正在这里干活");

    // Close the game before the server has acknowledged this second job.
    HoldReplies(CmdProto::StartRepairRuins);
    SendFox(At({8, 8}));
    // Read after both jobs have been paid for. The refused third job must not change it, and
    // neither must the restart.
    const int stamina = MSModel::strengthCount;
    EXPECT_EQ(Text("foxBarText"), "0/2");
    SendFox(At(ruin));
    EXPECT_EQ(Tip(), L10NMgr::GetText(33300012)) << "all foxes are busy";
    Wait(1);
    EXPECT_LT(Distance(CameraGestureMgr::Instance()->CameraPosition().XY(), At(site).Object().Position().XY()), 0.1f)
        << "the view shows a fox at work";
    EXPECT_EQ(MSModel::strengthCount, stamina);
    // The game stays closed for 100 seconds, long enough for both jobs to end without the client
    // watching.
    Restart(100s);
    Enter();
    Wait(3);
    EXPECT_EQ(MSModel::strengthCount, stamina);
    EXPECT_EQ(Text("strengthBarText"), Format("{0}/{1}", stamina, MSModel::StrengthUpperLimit()));
    EXPECT_TRUE(PieceAt(site).IsBuilt());
    EXPECT_TRUE(PieceAt({8, 8}).HasStore());
    EXPECT_EQ(MSModel::specialBallList.size(), 1u);
    Picture("island_offer");
    // The ball's place is noted because the offer must not jump to another spot when the island is
    // loaded again.
    const Vec3 place = MSModel::specialBallList.at(0)->Object().Position();
    ExpectSameIslandAfterRestart();
    EXPECT_LT(Distance(MSModel::specialBallList.at(0)->Object().Position(), place), 0.1f);

    const int gems = Gems(), houses = CountOf(kHouse);
    Touch(*MSModel::specialBallList.at(0));
    // The price is read before the press, since the offer and its window are gone after the
    // purchase. It is compared with the gems that are really missing.
    const std::string price = Text("buyBtn");
    Press("buyBtn");
    EXPECT_EQ(TextOf(gems - Gems()), price);
    EXPECT_EQ(CountOf(kHouse), houses + 1);
    EXPECT_TRUE(MSModel::specialBallList.empty()) << "the offer can be bought only once";
    EXPECT_EQ(CountOf(IslandPiece::kOfferBall), 0);
    ExpectIslandAgreement();
}

// A player who only looks must not take the game away from the other device. The client may show
// the finished job, but it holds back its reports until the player does something.
TEST_F(Island, ALookFromAnotherDeviceShowsAFinishedJobAndBooksNothing) {
    Order("island-glory 4");
    Enter();
    SendFox(At({8, 8}));
    // The server must know of the job before the other device takes over, otherwise there would be
    // nothing to finish.
    CatchUp();
    Server().Control("other-device");
    Restart(100s);
    // The second visit checks that leaving the island does not send the held reports either.
    for (const char* visit : {"first", "second"}) {
        SCOPED_TRACE(visit);
        Enter();
        Wait(3);
        EXPECT_TRUE(PieceAt({8, 8}).HasStore());
        EXPECT_TRUE(HeldReports::HasAnyOf(MapMode::MountainsSeas));
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
        // The `string_view` makes this compare the text; two plain `const char*` would be compared
        // by address.
        if (visit == std::string_view("first")) Leave();
    }
    // Collecting the stones is the first real action. It ends the mere look, and the restart then
    // shows that the held job has reached the server too.
    Touch(At({8, 4}));
    EXPECT_FALSE(OtherDevice::IsOnlyLooking());
    ExpectSameIslandAfterRestart();
}

TEST_F(Island, SendingASecondaryMiracleToItsSeatCountsAsPlaying) {
    constexpr int kMirror = 93307, kSeat = 97701;
    Put(kMirror, {8, 6});
    Put(kSeat, {5, 8});
    Server().Control("other-device");
    Restart();
    Enter();
    // A plain tap, because `Touch` would wait for the effects, and the next line has to see the
    // moment before the miracle arrives.
    Tap(At({8, 6}));
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    Wait(2);
    EXPECT_EQ(CountOf(kMirror), 0);
    const auto& places = At({5, 8}).Object().GetBelow<SeatSpriteItem>()->iconSpriteList;
    // Counts the active icons only, since the list has an entry for each place of the seat, filled
    // or not.
    EXPECT_EQ(std::ranges::count_if(places, [](const auto& icon) { return icon->Object().IsActive(); }), 1)
        << "the seat shows the miracle";
    EXPECT_FALSE(OtherDevice::IsOnlyLooking()) << "the miracle would be lost if the player left now";
    ExpectSameIslandAfterRestart();
}

TEST_F(Island, ASecondaryMiracleReachesItsSeatEvenIfThePlayerLeaves) {
    constexpr int kMirror = 93307, kSeat = 97701;
    Put(kMirror, {8, 6});
    Put(kSeat, {5, 8});
    Enter();
    Tap(At({8, 6}));
    // The mirror is still counted on the board, so the player really leaves in the middle of its
    // way to the seat.
    EXPECT_EQ(CountOf(kMirror), 1);
    Leave();
    Enter();
    EXPECT_EQ(CountOf(kMirror), 0);
    EXPECT_EQ(PieceAt({5, 8}).SeatAddCount(), 1);
    ExpectSameIslandAfterRestart();
}

TEST_F(Island, ANewIslanderStaysEvenIfThePlayerLeavesBeforeTheGreeting) {
    Enter();
    // `Merge` is not used here, because the player has to leave while the merge is still being
    // animated. The next check makes sure that this is so.
    ASSERT_TRUE(Drag(At({6, 5}), {5, 6}));
    ASSERT_EQ(At({5, 6}).CurrentMergeState(), MergeState::MergeAnimation);
    MSModel::GoHome();
    WaitForWindow("MainUI");
    EXPECT_FALSE(IsOpen("MSNewNpcAppearUI")) << "the main screen would cover the window's button";
    Enter();
    EXPECT_EQ(CountOf(kIslander), 1);
    ExpectSameIslandAfterRestart();
}

TEST_F(Island, NothingIsClaimedDuringAReconnect) {
    Enter();
    Press("handBookButton");
    // The skeleton is only the picture of the box; its parent is what the player taps.
    const SceneObject& box = *FindAll("MSHandBookUI/openBoxSkeleton").at(0)->Parent();
    const int stones = PlayerModel::Data().LingShi();
    StayCovered();
    // Taps the box's place on the screen, whatever lies over it now. `Press` is for a button that
    // can be reached, which is the case only after the reconnect.
    Tap(Simulated::ScreenPointOf(box).value());
    EXPECT_EQ(PlayerModel::Data().LingShi(), stones);
    ReleaseReplies();
    UntilPlaying();
    // The same box pays out now, which shows that the first tap failed because of the reconnect
    // and not because the box was empty.
    Press(box);
    EXPECT_GT(PlayerModel::Data().LingShi(), stones);
    ExpectIslandAgreement();
}

// Lets the island close at two awkward moments: while a reconnect covers the screen, and while the
// player waits for the data needed to enter.
TEST_F(Island, ClosingDuringAReconnectLeadsHome) {
    Enter();
    StayCovered();
    GameProto::Island_status_config end;
    end.set_id(GameProto::Island_id_davidiv);
    end.set_status(GameProto::Island_status_close);
    Push(CmdProto::NotifyIslandClose, end);
    // The notice has arrived but must wait behind the reconnect window. It appears once the
    // replies are released.
    EXPECT_EQ(Top(), "AutoReconnectUI");
    ReleaseReplies();
    WaitForWindow("MSNotifyIslandCloseUI");

    // The silent reconnect cannot return to a closed island, so the game asks the player whether to reconnect.
    CutConnection();
    WaitForWindow("AutoReconnectUI");
    EXPECT_FALSE(CanPress("okButton"));
    WaitFor("the question", [] { return Top() == "ReConnectUI"; }, 30);
    Reconnect();
    EXPECT_EQ(GlobalVariable::GetGameState(), GameState::MainSceneMode);
    EXPECT_FALSE(IsOpen("MSUI"));

    // The island closes again while the player waits to enter it.
    CatchUp();
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    // Clearing the flag makes the entrance button ask for the data again. With that reply held
    // back, the closing notice overtakes it.
    MSModel::Initialized = false;
    HoldReplies(CmdProto::GetGameData);
    Press(Row(0), "entranceButton");
    Push(CmdProto::NotifyIslandClose, end);
    ReleaseReplies();
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Wait(1);
    EXPECT_EQ(Top(), "DuplicateEnranceUI");
    // The pushed status carries no text of its own, so the window shows the general one.
    EXPECT_EQ(Text("closeTipText"), L10NMgr::GetText(93000002));
}

// Pays for two crops, losing the connection once before the server gets the request and once
// after. Each purchase must cost its price exactly once.
TEST_F(Island, GemPurchasesAreBookedOnceEvenIfTheConnectionBreaks) {
    constexpr Point kFirst{7, 6}, kSecond{4, 6};
    Put(kCrop, kFirst);
    Put(kCrop, kSecond);
    Enter();
    const int gems = Gems();
    // The first touch harvests the ripe crop and the second opens the panel of the growing one,
    // where the wait can be skipped.
    const auto hurry = [](Point crop) {
        Touch(At(crop));
        Touch(At(crop));
        Press("collectButton");
        Press("gemButton");
    };
    CutAtNext(CmdProto::Harvest);
    hurry(kFirst);
    const int price = gems - Gems();
    EXPECT_GT(price, 0);
    // The lost request is simply sent again, so the client keeps its state and the gems stay paid.
    EXPECT_FALSE(Reconnect()) << "no request is in doubt, so no load is needed";
    EXPECT_EQ(Gems(), gems - price) << "the server had not received the request";
    EXPECT_TRUE(PieceAt(kFirst).HasStore());

    HoldReplies(CmdProto::Harvest);
    hurry(kSecond);
    // Makes sure that the server has handled the request although its reply is held. The restart
    // then discards what the client knew, and the new load must show the purchase.
    CatchUp();
    Restart();
    Enter();
    // With a price of 2, exactly 4 gems are gone: 2 would mean a lost purchase, and 6 one that was
    // booked twice.
    EXPECT_EQ(Gems(), gems - 2 * price) << "the server had received the request";
    EXPECT_TRUE(PieceAt(kSecond).HasStore() && ShowsYield(At(kSecond)));
}

// Leads a seat through all its stages: four mirrors turn it into a building site, a fox builds it,
// and the fifth mirror feeds it. After that come its harvest, its window and the skipping of its
// wait.
TEST_F(Island, ASeatBecomesAMiracleThatGrowsWithItsFood) {
    constexpr int kMirror = 93307, kPalace = 93308, kPeach = 96102;
    const Point mirrors[] = {{4, 4}, {6, 3}, {4, 8}, {6, 8}, {8, 6}}, seat{11, 11};
    Order("island-area 102");
    for (const Point cell : mirrors) Put(kMirror, cell);
    Put(kPeach, {9, 6});
    Enter();
    // The fifth mirror is kept back, to be refused by the site first and eaten by the built
    // miracle later.
    for (const Point cell : std::span(mirrors).first(4)) Touch(At(cell));
    WaitFor("the miracle", [&] { return CountOf(kPalace) == 1; });
    const auto saturation = [&] { return At(seat).entityNode->GetBelow<Drawable>()->GetValue("_Saturation").x; };
    EXPECT_LT(saturation(), 0) << "a building site is pale";
    Touch(At(mirrors[4]));
    EXPECT_EQ(Tip(), L10NMgr::GetText(33300015)) << "the miracle has to be built first";
    EXPECT_TRUE(IsMarkedAsSite(At(seat)));
    EXPECT_TRUE(Drag(At({9, 6}), seat));
    EXPECT_EQ(Tip(), L10NMgr::GetText(33300015)) << "it has to be built before it eats";
    WaitForRest();
    SendFox(At(seat));
    EXPECT_FALSE(IsMarkedAsSite(At(seat))) << "a fox is at work";
    Skip(121s);
    Wait(2);
    EXPECT_FALSE(IsShown("skipButton")) << "the fox has finished";
    EXPECT_EQ(saturation(), 0);
    EXPECT_FALSE(IsMarkedAsSite(At(seat)));
    EXPECT_TRUE(IsTweening(*At(mirrors[4]).entityNode)) << "the miracle asks for the last mirror once it is built";
    const auto isHungry = [&] { return At(seat).Object().GetBelow<MSMiracleSkeleton>() != nullptr; };
    // The mirror is only held over another cell, not dropped. That alone must make the miracle
    // show its hunger.
    EXPECT_TRUE(Hold(At(mirrors[4]), MiddleOf({7, 6})));
    EXPECT_TRUE(isHungry());
    SceneObjectGestureMgr::LetGo();  // ends the touch, as a lost connection does
    // `LetGo` has ended the touch only inside the game, so the simulated finger still has to be
    // lifted.
    Release();
    EXPECT_FALSE(isHungry());
    Touch(At(mirrors[4]));
    EXPECT_FALSE(At(seat).Object().GetBelow<MSMiracleSkeleton>()->tishiSkeleton1->Object().IsActive())
        << "it eats, and no longer asks for food";
    WaitFor("a star", [&] { return PieceAt(seat).MSUpgradeData()->starLevel == 2; });
    Wait(1);
    const auto* stars = At(seat).Object().GetBelow<ObjectGradeStar>();
    ASSERT_TRUE(stars);
    // A star that is still growing is filled partly, so only those with a fill of exactly 1 count
    // as reached.
    EXPECT_EQ(std::ranges::count_if(stars->subList, [](const auto& star) { return star->image->FillAmount() == 1; }),
              2);

    SendFox(At(seat));
    Wait(4);
    Picture("island_miracle");
    Touch(At(seat));
    EXPECT_TRUE(PieceAt(seat).MiracleTimeFormData().IsOpen());
    EXPECT_GT(MSGloryModel::GloryLevel(), 1);

    // Pay gems to skip the wait. This also closes the miracle's window.
    const int gems = Gems();
    Touch(At(seat));
    EXPECT_THAT(Texts(),
                testing::IsSupersetOf({"月宫", "8级", "60/80", "当前产出（间隔10:00）", "下一星产出（间隔10:00）"}))
        << "how far the miracle has grown";
    // Of the interval of 10:00 only a few seconds have passed, so just the beginning of the text
    // is compared.
    EXPECT_THAT(Text("MiracleMsgUI/timeText"), testing::HasSubstr("09:5")) << "until it can be harvested";
    EXPECT_THAT(Texts(Find("currentList")), testing::ElementsAre("", "x1", "", "x2", "", "x1"));
    // Each item gives an empty text and its count. The next star yields one more of the third item
    // than the current one.
    EXPECT_THAT(Texts(Find("nextList")), testing::ElementsAre("", "x1", "", "x2", "", "x2"));
    // 60 of 80 is 0.75, and the third of the five stars below is filled by the same share.
    EXPECT_EQ(Find("MiracleMsgUI/expSlider").Get<QelSlider>()->Value(), 0.75f);
    EXPECT_EQ(Text("MiracleMsgUI/skipButton"), "5");
    std::vector<float> fills;
    for (const SceneObject* star : FindAll("objectGradeStar/image")) fills.push_back(star->Get<Image>()->FillAmount());
    EXPECT_THAT(fills, testing::UnorderedElementsAre(1, 1, 0.75f, 0, 0));
    Press("helpButton");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"月镜", "100", "灵谷穗", "5"})) << "what makes the miracle grow";
    Press("MiracleDesUI/closeButton");
    Press("skipButton");
    Press("gemButton");
    EXPECT_EQ(Top(), "MSUI");
    EXPECT_EQ(Gems(), gems - 5);
    Wait(1);
    Picture("island_miracle_ready");
    Press("harvestButton");
    EXPECT_FALSE(IsShown("harvestButton"));
    EXPECT_TRUE(IsShown("mSSlider"));
    ExpectSameIslandAfterRestart();
}

// Feeds a palace up to its last star, with a rest left over once and with food that comes too
// late. What is not needed must stay on the island and must still be possible to destroy.
TEST_F(Island, AFullyGrownMiracleTakesNoMoreFood) {
    constexpr int kMirror = 93307, kPalace = 93309, kPeach = 96102;
    const Point palace{4, 4}, mirrors[] = {{6, 3}, {4, 8}}, peach{9, 6};
    Put(kPalace - 1, palace);
    Put(kMirror, {8, 6});
    for (const Point cell : mirrors) Put(kMirror, cell);
    Put(kPeach, peach);
    Order("island-glory 4");  // the destroy button appears at this level
    // Changes the server's object directly, which has to happen before `Enter` loads the island.
    Server().Visit([&](Server::Call& call) {
        GameProto::Coord cell;
        cell.set_x(palace.x);
        cell.set_y(palace.y);
        GameProto::Object_item& built = *Server::Island(call).Cell(cell)->mutable_entity();
        built.set_state(GameProto::OBJECT_STATE_NORMAL);
        built.set_star(4);
        // Leaves the palace 50 short of its next star. A mirror gives 100, so 110 + 100 - 160 = 50
        // are carried over, as checked below.
        built.set_exp(160 - 50);
        (*built.mutable_stock())[kPeach] = 1;
    });
    Enter();
    ASSERT_EQ(PieceAt(palace).MapObjectExp(), PieceAt(palace).MapObjectMaxExp() - 50);
    // Read before the star is reached, to compare what the window promises with what the palace
    // then really yields.
    const auto announced = MSModel::GetNextBuildingData(PieceAt(palace).MSUpgradeData())->output;
    EXPECT_TRUE(Tap(At({8, 6})));
    Wait(3);
    ASSERT_EQ(At(palace).Id(), kPalace);
    ExpectIslandAgreement();
    EXPECT_TRUE(PieceAt(palace).HasStore()) << "what waits to be collected stays";
    EXPECT_THAT(PieceAt(palace).MSUpgradeData()->output, testing::ElementsAreArray(announced));
    EXPECT_EQ(PieceAt(palace).MapObjectExp(), 50) << "the rest of the food counts for the next star";
    EXPECT_TRUE(Drag(At(peach), palace));
    Wait(2);
    // The peach adds 8 to the 50 that were carried over.
    EXPECT_EQ(PieceAt(palace).MapObjectExp(), 58) << "food can also be dragged to the miracle";
    EXPECT_EQ(CountOf(kPeach), 0);
    MapMgr::AddMapObjectOnGrid(peach, kPeach);
    // leaves the palace one mirror short of its last star
    PieceAt(palace).SetMapObjectExp(PieceAt(palace).MapObjectMaxExp() - 50);
    EXPECT_TRUE(IsTweening(*At(mirrors[0]).entityNode));
    // Both taps are accepted, but the first mirror already completes the palace, so the second
    // must be left over.
    for (const Point cell : mirrors) EXPECT_TRUE(Tap(At(cell)));
    Wait(2);
    EXPECT_TRUE(PieceAt(palace).IsTopMapObject());
    EXPECT_EQ(CountOf(kMirror), 1) << "the palace needed only the first mirror";
    const Point spare = Usable(kMirror).StaticPos();
    EXPECT_FALSE(IsTweening(*At(spare).entityNode)) << "no miracle asks for the mirror";
    const std::string full = L10NMgr::GetText(93000216);
    Touch(At(spare));
    EXPECT_EQ(Tip(), full);
    EXPECT_TRUE(Drag(At(peach), palace));
    EXPECT_EQ(Tip(), full);
    WaitForRest();
    // The refused mirror and the refused peach are both still there, one of each.
    EXPECT_EQ(CountOf(kMirror) + CountOf(kPeach), 2);
    Touch(At(spare));
    Press("destroyButton");
    Press("DestroyGoodWindowUI/okButton");
    WaitForRest();
    EXPECT_EQ(CountOf(kMirror), 0) << "the player must be able to destroy a spare mirror";

    // Opened directly, because the test only wants to see how the window looks when there is no
    // next star.
    UIMgr::ShowUI("MiracleMsgUI", Ref(&At(palace)));
    Wait(1);
    Picture("island_miracle_full");
    EXPECT_FALSE(IsShown("helpButton"));
}

TEST_F(Island, BoughtLandCanBeUsedBeforeTheFoxesHaveCome) {
    constexpr int kChest = 97101, kBigStone = 10904;
    // With these guides open again, the player owns the land while the orders and the foxes have
    // not been introduced yet.
    ReopenGuides({TutorialSection::MSNpcOrderGuide, TutorialSection::MSWorkerGuide});
    Order("island-area 301");
    Enter();
    const int stones = PlayerModel::Data().LingShi(), chests = CountOf(kChest);
    Touch(Usable(kBigStone));
    EXPECT_GT(PlayerModel::Data().LingShi(), stones);
    Touch(At({3, 14}));
    Press("openButton");
    Wait(1);
    EXPECT_EQ(CountOf(kChest), chests - 1);
    // What needs no fox has worked so far; this house does need one, so the player gets an
    // explanation instead of a job.
    Touch(At({4, 13}));
    EXPECT_EQ(Tip(), L10NMgr::GetText(93000217)) << "a house that a fox has to build";
    Picture("island_without_foxes");
    ExpectIslandAgreement();
}

// Checks three things that a reload could lose: the contents of an opened chest, a fox hired for
// some time, and a mill that is built twice. The first build is finished by waiting and the second
// by paying gems.
TEST_F(Island, AChestAHiredFoxAndARebuiltFactoryAreKept) {
    constexpr int kChest = 97101, kInvitation = 97401, kMoonstone = 93306;
    const Point mill{14, 5};
    Order("island-area 103");
    Put(kChest, {7, 6});
    Put(kInvitation, {4, 4});
    Enter();
    Touch(At({4, 4}));
    EXPECT_EQ(MSModel::GetFoxCount(), 3);
    EXPECT_EQ(Text("foxBarText"), "3/3");
    EXPECT_TRUE(IsShown("foxBarTimeText")) << "the hired fox stays for some time";
    Touch(At({7, 6}));
    Picture("island_chest");
    EXPECT_EQ(PictureOf(Find(Row(0), "cellIcon")), TextOf(kMoonstone)) << "the best thing that may be inside";
    // The number of free cells is noted first, because the treasure takes up land when the chest
    // opens.
    const int room = MapMgr::GetEmptyPlotCount(), chests = CountOf(kChest);
    Press("openButton");
    Wait(1);
    EXPECT_EQ(CountOf(kChest), chests - 1);
    EXPECT_LT(MapMgr::GetEmptyPlotCount(), room) << "the treasure lies on the land";

    for (int build = 0; build < 2; ++build) {
        SendFox(At(mill));
        if (build == 0) {
            Skip(10min);
        } else {
            const int gems = Gems();
            Touch(At(mill));
            const std::string price = Text("MSSkipTimeUI/gemButton");
            Press("MSSkipTimeUI/gemButton");
            EXPECT_EQ(TextOf(gems - Gems()), price);
            EXPECT_EQ(Text("foxBarText"), "3/3") << "the fox is free again";
        }
        Wait(2);
        // Uses the mill until its first build is spent. `HasFailure` ends the loop after a failed
        // check, which could otherwise repeat forever if the mill never wears out.
        while (build == 0 && PieceAt(mill).IsBuilt() && !HasFailure()) {
            SendFox(At(mill));
            Wait(4);
            ExpectIslandAgreement();  // the server must know the yield, in case the player leaves now
            Touch(At(mill));
        }
        // After the first round the mill is a building site again. After the second it is left
        // standing, with the second star that the rebuilding brought.
        EXPECT_EQ(IsMarkedAsSite(At(mill)), build == 0) << "the first build has been used up";
    }
    EXPECT_EQ(PieceAt(mill).MSUpgradeData()->starLevel, 2);
    Picture("island_factory");
    ExpectSameIslandAfterRestart();
    // Comes after the restart, so the hired fox's time must have been kept as well; it now runs
    // out and leaves the two foxes of the start.
    Skip(24h);
    Wait(1);
    EXPECT_EQ(Text("foxBarText"), "2/2") << "the hired fox has left";
    EXPECT_FALSE(IsShown("foxBarTimeText"));
}
