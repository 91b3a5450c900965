// Plays the island with random moves. Environment variables: HAND_MINUTES=60 sets the minutes of game time (the
// newcomer's test needs at least 30), PLAY_SEEDS="4 5" sets the random seeds, PLAY_TRACE=1 prints each step.
// `scripts/soak --island` tries many seeds.

#include <iostream>

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/clock.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/orders/ms_order_ui.h"
#include "game/board_hand.h"
#include "game/out_of_reach.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "island_game.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/widgets/board_canvas.h"
#include "server/game_server.h"
#include "ui/animations/anim_mgr.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

// Without HAND_MINUTES the game lasts 3 minutes. Text that doesn't start with a number gives 0, so
// no minute is played and the expectation of at least one "gather" fails.
int Minutes() {
    const char* chosen = std::getenv("HAND_MINUTES");
    return chosen ? std::atoi(chosen) : 3;
}

// Picks the sections by their place in the enumeration, both ends included, so a section inserted
// between these two joins the island's guides by itself.
std::vector<TutorialSection> GuidesOfIsland() {
    std::vector<TutorialSection> guides;
    for (const auto& [section, name] : AllTutorialSections()) {
        if (section >= TutorialSection::MSMergeNpcGuide && section <= TutorialSection::MSGetOnceCollectChest)
            guides.push_back(section);
    }
    return guides;
}

// The order of the tests decides. A locked object, one with a store or one where a fox already
// works needs nobody. After that a building waits until it is built, and a miracle waits once its
// remaining time is used up.
bool WaitsForFox(const MapObject& object) {
    const IslandPiece& piece = IslandPiece::Of(object);
    if (!object.IsUnLocked() || piece.HasStore() || MSModel::FoxIsWorking(object)) return false;
    if (piece.IsBuilding()) return !piece.IsBuilt();
    if (piece.IsMiracle()) return piece.MiracleRemainTime() <= 0;
    return piece.IsRuin() || piece.IsRuinedFactory();
}

bool GivesAtATap(const MapObject& object) {
    const IslandPiece& piece = IslandPiece::Of(object);
    if (!object.IsUnLocked() || piece.IsMSSpecialBall()) return false;
    // A built second miracle counts even when its store is empty, unlike other buildings, which
    // need a store to be chosen here.
    const bool isWantedOnSeat = piece.IsSecondMiracle() && piece.IsBuilt();
    return piece.HasStore() || piece.IsMSmaterials() || piece.IsLingshi() || piece.IsTreasureChest() ||
           piece.IsMSBall() || piece.IsMSWorker() || piece.IsMSGuidWorker() || isWantedOnSeat;
}

// Draws weighted random moves and makes them through the touch helpers of BoardHand. The test's
// parameter is the seed. PlayAMinute picks the moves, Step makes one and tidies up after it, and
// ExpectAgreementAtRest compares the client with the server.
class IslandHand : public IslandGame, public BoardHand, public testing::WithParamInterface<unsigned> {
protected:
    // A move returns false if the board offers no chance for it, and Step then leaves it out of
    // the tally. The weight is relative to the sum of the weights in the list that is played.
    struct Move {
        const char* name;
        int weight;
        bool (IslandHand::*make)();
    };

    IslandHand() : BoardHand(GetParam()) {}

    // These weights add up to 458, so "gather" is drawn in about 22 of 100 steps when the newcomer
    // plays this list alone. None of these moves may spend gems while isThrifty is set.
    static std::vector<Move> MovesWithPurpose() {
        using H = IslandHand;
        return {{"gather", 100, &H::Gather},
                {"collect", 100, &H::Collect},
                {"send a fox", 80, &H::SendFox},
                {"deliver", 80, &H::Deliver},
                {"unlock", 80, &H::Unlock},
                {"feed", 10, &H::Feed},
                {"read the handbook", 8, &H::ReadHandbook}};
    }
    static std::vector<Move> AllMoves() {
        using H = IslandHand;
        std::vector<Move> moves = MovesWithPurpose();
        // The additions weigh 209, which makes 667 in all. "restart" is therefore drawn about 3
        // times in 1000 steps and "gather" about 15 times in 100. Rare moves are the slow ones
        // that load the island again.
        moves.insert(moves.end(), {{"hurry", 30, &H::Hurry},
                                   {"browse", 25, &H::Browse},
                                   {"destroy", 8, &H::Destroy},
                                   {"buy", 15, &H::Buy},
                                   {"receive a present", 8, &H::ReceivePresent},
                                   {"use the stone", 15, &H::UseUniversalStone},
                                   {"handle a ball", 10, &H::HandleBall},
                                   {"drop anywhere", 30, &H::DropAnywhere},
                                   {"move by two taps", 10, &H::MoveByTwoTaps},
                                   {"tap anything", 25, &H::TapAnything},
                                   {"dither", 8, &H::Dither},
                                   {"look around", 5, &H::LookAround},
                                   {"use two fingers", 8, &H::UseTwoFingers},
                                   {"go home", 4, &H::GoHome},
                                   {"lose the connection", 6, &H::LoseConnection},
                                   {"restart", 2, &H::CloseAndOpen}});
        return moves;
    }

    /// Plays for a minute, and returns the number of moves made.
    int PlayAMinute(const std::vector<Move>& moves) {
        std::vector<int> weights;
        // The weights keep the sequence of the moves, because the number that the distribution
        // draws is used as the index into `moves`.
        for (const Move& move : moves) weights.push_back(move.weight);
        std::discrete_distribution<std::size_t> choose(weights.begin(), weights.end());
        int made = 0;
        // The end is checked only between steps, so the last move may run past the minute. A
        // failure stops the play at once, which keeps the failing step the last one.
        for (const double end = FrameClock::RealTime() + 60; FrameClock::RealTime() < end && !HasFailure();) {
            if (Step(moves[choose(dice)])) {
                ++made;
            } else if (OneIn(8)) {
                // Lets game time pass now and then when moves are refused. Without it, a board on
                // which nothing can be done could keep the clock, and so this loop, from ever
                // reaching the end.
                Wait(1, kIdleFrameSeconds);
            }
        }
        // After a failure the comparison would only add further errors that follow from the first.
        if (!HasFailure()) ExpectAgreementAtRest();
        return made;
    }

    static void ReadGuide() {
        WaitForWindow("MSGuideUI");
        Wait(4, kIdleFrameSeconds);
        // Taps in the middle near the bottom edge: in a window of 1000 by 2000 that is the point
        // 500, 1940. The position is relative, so it suits each window size.
        Tap(GameWindow::Size() * Vec2{0.5f, 0.97f});
        Wait(1, kIdleFrameSeconds);
    }

    void PrintTally() const {
        std::cout << "played:";
        for (const auto& [what, count] : tally) std::cout << " " << what << " " << count << ",";
        std::cout << " glory " << MSGloryModel::GloryLevel() << std::endl;
    }

    // Counts the successful moves by name. LoseConnection and the newcomer's test add entries of
    // their own, which PrintTally prints among the moves in alphabetical order.
    std::map<std::string, int> tally;
    bool isThrifty = false;  ///< true if the player spends no gems

private:
    // Makes one move, then answers the windows it opened and checks for logged errors. A refused
    // move returns early and skips all of that, so a move must not return false after it has
    // changed something that needs tidying.
    bool Step(const Move& move) {
        // The number also counts refused moves, so the printed numbers have gaps. The trace
        // attaches this text to a failure anywhere inside the step.
        const std::string name = Format("step {0} at {1} s: {2}", ++steps, FrameClock::RealTime(), move.name);
        SCOPED_TRACE(name);
        // The value comes from `dice` and not from the clock, so that a run can be repeated with
        // the same seed.
        Seed(dice());
        if (!(this->*move.make)()) return false;
        if (trace) std::cout << name << std::endl;
        ++tally[move.name];
        // Usually wait for the move's animations, but sometimes start the next move during them.
        if (!OneIn(3)) WaitUnheard(0.7);
        AnswerWindows();
        if (OneIn(3)) Wait(1 + Below(5), kIdleFrameSeconds);
        CatchUp();
        ExpectSoundBoard();
        // The only allowed error: two taps tried to move a large object to a place where it would stick out over the
        // map's edge.
        EXPECT_THAT(TakeLoggedFailures(), testing::Each(testing::EndsWith("寻找到的格子信息为NUll")));
        // PLAY_TRACE=2 also compares with the server after each successful move. That is slower,
        // but it shows the first step after which the two differ instead of only the minute.
        if (trace && trace[0] == '2') ExpectAgreementAtRest();
        return true;
    }

    void ExpectAgreementAtRest() {
        // The server is not told about the foxes' short jobs, so wait until they are finished.
        Wait(3, kIdleFrameSeconds);
        // Windows may have opened during the wait, and answering them can start new animations, so
        // the wait for rest has to come after this.
        AnswerWindows();
        WaitForRest();
        ExpectIslandAgreement();
        ExpectNoStrays();
    }

    /// Taps where the button is. Anything that covers the button receives the tap.
    static void Click(const SceneObject& button) {
        if (const auto point = Simulated::ScreenPointOf(button)) Tap(*point);
    }
    /// Calls `press`. Returns false if its button can no longer be pressed, for example because a window has opened
    /// over it.
    static bool IsInTime(const std::function<void()>& press) {
        // Only OutOfReach counts as being late. Other exceptions pass through and fail the test.
        try {
            press();
            return true;
        } catch (const OutOfReach& why) {
            std::cout << "too late: " << why.what() << std::endl;
            return false;
        }
    }
    static bool ClickIfThere(const std::string& name) {
        // The button may be covered between the check and the press, so both are needed. The
        // result is true only if the press went through.
        return CanPress(name) && IsInTime([&] { Press(name); });
    }
    // Presses the button in the popup that a tap has opened over the object. If no popup has
    // appeared after half a second, it does nothing, and the calling move still counts.
    static void ClickPopupOver(const MapObject& object) {
        WaitUnheard(0.5);
        const auto* popup = object.Object().GetBelow<ObjectPopup>();
        if (!popup) return;
        // Click works out the button's point on the screen, so the camera has to be turned to the
        // popup before it. The second point lies 3 units higher to take in the space above the
        // object.
        LookAt(object.TipMountPosition(), object.TipMountPosition() + Vec3(0, 3));
        Click(popup->Object().GetBelow<Button>()->Object());
    }

    // --- moves that only the island has

    bool Collect() {
        const MapObject* source = AnyThat(GivesAtATap);
        if (!source || !TapVisiblePart(*source)) return false;
        // For other objects the tap is the whole move. A chest first opens a window whose button
        // must be pressed, and if that window doesn't come, the move counts all the same.
        if (!IslandPiece::Of(*source).IsTreasureChest()) return true;
        WaitUnheard(0.7);
        ClickIfThere("openButton");
        return true;
    }

    bool SendFox() {
        const bool canWork = MSModel::GetAtWorkFoxCount() < MSModel::GetFoxCount();
        // With all foxes at work the move is usually refused, but one time in ten it goes on, to
        // see how the game answers. A thrifty player never tries that.
        if (!canWork && (isThrifty || !OneIn(10))) return false;
        Objects sites = AllThat([](const MapObject& each) {
            // A site that isn't built yet qualifies whatever the strength is. A built one
            // qualifies only if CheckStrength(6) agrees.
            return WaitsForFox(each) && (!IslandPiece::Of(each).IsBuilt() || MSModel::CheckStrength(6));
        });
        const auto leadsToMiracle = [](const MapObject* each) {
            return IslandPiece::Of(*each).IsSecondMiracle() || IslandPiece::Of(*each).IsMiracle();
        };
        // Favours miracles, which random choice would reach slowly. With one such site among five,
        // its chance rises from 1 in 5 to 1/2 + 1/2 x 1/5 = 3 in 5. The test with any_of keeps the
        // list from becoming empty.
        if (OneIn(2) && std::ranges::any_of(sites, leadsToMiracle)) std::erase_if(sites, std::not_fn(leadsToMiracle));
        // First clear the two heaps that the guide points at, because the orders stay closed until then.
        const auto isPointedAt = [](const MapObject* each) { return each->Id() == 94513 || each->Id() == 94514; };
        if (!island::AreOrdersOpen() && std::ranges::any_of(sites, isPointedAt))
            std::erase_if(sites, std::not_fn(isPointedAt));
        const MapObject* site = AnyOf(sites);
        if (!site || !TapVisiblePart(*site)) return false;
        ClickPopupOver(*site);
        return true;
    }

    bool Hurry() {
        // Looks for anything with time left to skip: a fox's job, a growing plant or a miracle.
        // This move is absent from MovesWithPurpose, because it presses a button that costs gems.
        const MapObject* slow = AnyThat([](const MapObject& each) {
            const IslandPiece& piece = IslandPiece::Of(each);
            return MSModel::FoxIsWorking(each) || piece.PlantRemainTime() > 0 || piece.MiracleRemainTime() > 0;
        });
        if (!slow || !Tap(*slow)) return false;
        ClickPopupOver(*slow);
        WaitUnheard(0.5);
        // Only some objects show this window in between. For the others the press is skipped and
        // the next window is tried directly.
        if (ClickIfThere("MiracleMsgUI/skipButton")) WaitUnheard(0.5);
        ClickIfThere("MSSkipTimeUI/gemButton");
        return true;
    }

    bool Feed() {
        // Food is a movable object for which the model names a miracle to drag it to, and that
        // miracle must be built already. The same question is asked again below to get the
        // target's cell.
        const MapObject* food = AnyThat([](const MapObject& each) {
            const MapObject* miracle = IsMovable(each) ? MSModel::GetTagertMiracleForDrag(each.Id()) : nullptr;
            return miracle && IslandPiece::Of(*miracle).IsBuilt();
        });
        return food && Drag(*food, MSModel::GetTagertMiracleForDrag(food->Id())->StaticPos());
    }

    /// Scrolls to the order in the window, and returns its row. Don't calculate the row's index from the model: the
    /// window keeps its sequence when an area opens behind it and another islander becomes the most important one.
    static const SceneObject& RowOf(const std::shared_ptr<NPCOrderData>& slot) {
        auto* window = UIMgr::GetUI<MSOrderUI>("MSOrderUI");
        // Thrown as OutOfReach so that IsInTime in Deliver takes it as being late and not as an
        // error of the test.
        if (!window) throw OutOfReach("the window of orders has closed");
        window->RefreshSpecifiedOrder(slot);
        Frame(0);
        for (const MSOrderItem* row : window->Object().GetAllBelow<MSOrderItem>()) {
            // The row must show this very order, and its button must be active, because a row that
            // is hidden can't be pressed.
            if (row->OrderRow() == slot->data && row->orderButton->IsActiveInTree()) return row->Object();
        }
        throw OutOfReach("the order is not in the window");
    }

    bool Deliver() {
        constexpr int kTapIslander = 32020;
        // At this step the guide waits for a tap on the islander, so that tap takes the place of a
        // delivery.
        if (GuideProgress::IsRunningAt(TutorialSection::MSMergeNpcGuide, kTapIslander)) return Tap(Usable(kIslander));
        if (!island::AreOrdersOpen()) return false;
        const auto slots = MSNpcModel::GetOrderList();
        const auto isReady = [](const auto& slot) {
            // A slot in the state RefreshOrder is still waiting for its next order, so there is
            // nothing to deliver to it.
            return slot->State() != OrderState::RefreshOrder && MSNpcModel::OrderCanFinish(*slot);
        };
        if (std::ranges::none_of(slots, isReady) || !ClickIfThere("orderButton")) return false;
        Wait(0.5);
        // Another window has come up instead. The button was pressed, so the move counts, and
        // AnswerWindows deals with what is open.
        if (Top() != "MSOrderUI") return true;
        WaitFor("the end of the last order's celebration", [] { return !AnimMgr::animationItem; });
        // Searches again instead of keeping an earlier result, because time has passed since the
        // first check and an order may have run out or been replaced.
        const auto ready = std::ranges::find_if(slots, isReady);
        if (ready != slots.end() && !IsInTime([&] { Press(RowOf(*ready), "completeButton"); }))
            EXPECT_EQ(Top(), "RoleLevelUpUI") << "only the window of a new level may cover the orders";
        Wait(3, kIdleFrameSeconds);
        return true;
    }

    bool Unlock() {
        // Takes the first area whose sign is active, not a random one, and at most one area for
        // each move.
        for (const auto& [id, area] : MapMgr::msmapUnlockCacheDict()) {
            if (!area.slider || !area.slider->unlockSceneObject->IsActiveInTree()) continue;
            const Vec3 sign = area.slider->Object().Position();
            LookAt(sign, sign + Vec3(0, 3));
            Click(area.slider->unlockButton->Object());
            return true;
        }
        return false;
    }

    bool ReadHandbook() {
        if (MSHandBookModel::GetAllRedDotCount().first == 0 || !ClickIfThere("handBookButton")) return false;
        Wait(0.5);
        // Click taps whatever lies on top, so a window that opens after the first box may receive
        // the taps meant for the others. That is allowed here.
        for (const SceneObject* box : FindAll("MSHandBookUI/openBoxSkeleton")) Click(*box->Parent());
        return true;
    }

    bool Browse() {
        // The shop stands twice in the list, so it is chosen in 2 of 5 cases. The window stays
        // open for AnswerWindows to play with.
        constexpr const char* kDoors[] = {"shopButton", "shopButton", "prestigeButton", "orderButton",
                                          "handBookButton"};
        return ClickIfThere(kDoors[Below(std::size(kDoors))]);
    }

    bool Destroy() {
        // The first tap selects the object, and only then can the button for destroying it be
        // pressed.
        const MapObject* victim =
            AnyThat([](const MapObject& each) { return IsMovable(each) && each.BasicData()->canSell; });
        return victim && Tap(*victim) && ClickIfThere("destroyButton");
    }

    /// Buys directly, because random touches in the shop's window seldom lead to a purchase.
    bool Buy() {
        const MountainsShopTag tab{1 + Below(5)};
        // Brings the tab's entries up to date before they are read, so that the choice is made
        // among the entries on sale now.
        MSShopUIModel::FollowSchedule(tab);
        const auto& entries = MSShopUIModel::EntriesOf(tab);
        if (entries.empty()) return false;
        MSShopUIModel::BuyMSShopData(MSShopUIModel::Entry(entries[Below(static_cast<int>(entries.size()))]));
        return true;
    }

    /// Gives the player some objects, which fill the board in the long run.
    bool ReceivePresent() {
        constexpr int kPresents[] = {92101, 92201, 93101, 93306, 95303, 95403, 97004, 97101, 97401};
        const int id = kPresents[Below(std::size(kPresents))];
        // The game never gives tokens of an islander who already lives on the island.
        if ((id == kToken && MSNpcModel::GetPlayerData(927)) || (id == 92201 && MSNpcModel::GetPlayerData(928)))
            return false;
        // Gives 1 or 2 pieces of 97004 and 97401, and 1 to 20 of the others.
        for (int left = 1 + Below(id == 97004 || id == 97401 ? 2 : 20); left > 0; --left) {
            // PutOut may find no room and return null. Each object that was added is reported to
            // the server, or else the next comparison would find it on the client only.
            if (const MapObject* added = island::PutOut(AnywhereNear(*AnyThat(IsUnsealed)), id))
                MSModel::MS_DebugAddObject_Server(*added);
        }
        return true;
    }

    bool UseUniversalStone() {
        const MapObject* stone =
            AnyThat([](const MapObject& each) { return IsMovable(each) && each.IsSyntheticStone(); });
        const MapObject* partner =
            AnyThat([](const MapObject& each) { return IsMovable(each) && each.BasicData()->canMerge; });
        if (!stone || !Drag(*stone, partner->StaticPos())) return false;
        WaitUnheard(0.5);
        // One time in four the question is left open, and AnswerWindows then presses random
        // buttons in it or closes it.
        if (!OneIn(4)) ClickIfThere("MSUniversalStoneConfirmUI/okButton");
        return true;
    }

    bool HandleBall() {
        const MapObject* ball = AnyThat(std::mem_fn(&MapObject::IsFloatingObject));
        // Without a ball the move is refused. Otherwise half of the tries tap the ball, and the
        // other half carry it to a random place nearby and let go.
        if (!ball || OneIn(2)) return ball && Tap(*ball);
        if (!Hold(*ball, AnywhereNear(*ball))) return false;
        Release();
        return true;
    }

    // --- windows

    /// Presses some random buttons in the open windows, then closes them. Buys nothing with real money.
    void AnswerWindows() {
        constexpr std::string_view kForMoney[] = {"ChoicePaymentUI", "ConfirmUI", "ShopUI", "ChatUI"};
        // `presses` falls with each round, including those that end in `continue`, and may become
        // negative. From 0 on, windows are only closed, so the loop comes to its end, which is the
        // return below. A thrifty player starts at 0 and presses no random buttons.
        for (int presses = isThrifty ? 0 : Below(8);; --presses) {
            CommonObjectMgr::GetObjectCtrl()->Clear();
            // A random touch may have opened the home map, so wait until it is loaded.
            WaitFor("the curtain", [] { return !IsOpen("MainAndChapterSwichUI"); });
            if (Top() == "MainUI") Enter();
            // The island without a window over it is the goal. A tutorial is left alone too,
            // because the next moves have to follow it.
            if (Top() == "MSUI" || Top().starts_with("Tutorial")) return;
            if (Top() == "MSGuideUI") {
                ReadGuide();
                continue;
            }
            Wait(0.5, kIdleFrameSeconds);
            // The window may have closed by itself during the wait, and the screens named here
            // must not be closed.
            if (Top() == "MSUI" || Top() == "MainUI" || Top() == "MainAndChapterSwichUI") continue;
            const Button* button = AnyOf(UIMgr::CurrentUI()->Object().GetAllBelow<Button>());
            if (trace) std::cout << "  " << Top() << ": " << (button ? button->Object().Name() : "") << std::endl;
            if (button && presses > 0 && std::ranges::count(kForMoney, Top()) == 0) {
                // Tries the gentlest way first: the window's own close button, then for a thrifty
                // player its OK button, and at last hiding it from outside. Windows in kForMoney
                // always go this way, so no random button is pressed in them.
                Click(button->Object());
            } else if (!ClickIfThere(Top() + "/closeButton") && !(isThrifty && ClickIfThere(Top() + "/okButton"))) {
                if (Top() != "MSUI") UIMgr::HideUI(*UIMgr::CurrentUI());
            }
            const auto tabs = FindAll("MSShopUI/tabs/caption");
            if (!tabs.empty() && OneIn(2)) Click(*AnyOf(tabs));
        }
    }

    // --- interruptions

    /// Usually starts a merge, a fox's job or a collection, which the caller then interrupts.
    void BeginSomething() {
        const int what = Below(4);
        if (what == 0) Gather();
        if (what == 1) SendFox();
        if (what == 2) Collect();
        // Waits 0 to 5 frames, so that the interruption strikes at different points of the
        // animation. The results of the moves above don't matter, as the interruption works
        // without them too.
        WaitUnheard(kFrameSeconds * Below(6));
    }

    bool GoHome() {
        BeginSomething();
        if (Top() != "MSUI" || !ClickIfThere("backBaseCampButton")) return true;
        if (IsOpen("MSUI")) return true;  // a window, such as that of a new islander, has opened during the tap
        WaitForHome();
        // Compares once at home and again after the return, so a difference can be traced to
        // leaving or to entering. Up to 199 seconds pass in between, during which timers on the
        // island may run out.
        ExpectAgreement();
        Skip(std::chrono::seconds(Below(200)));
        Enter();
        ExpectAgreementAtRest();
        return true;
    }

    bool LoseConnection() {
        // Let the server either miss the next moves, or receive them without answering.
        const std::string trouble = OneIn(2) ? "deaf" : "swallow";
        // Choose the object before the trouble starts. Only one with a store will do, so that
        // there is a collection for the server to miss.
        const MapObject* source =
            AnyThat([](const MapObject& each) { return GivesAtATap(each) && IslandPiece::Of(each).HasStore(); });
        Server().Control(trouble + " 1000");
        if (source) Tap(*source);
        Gather();
        WaitUnheard(kFrameSeconds * Below(10));
        // A server that swallows still receives the moves, so give it time to book them before the
        // cut. A deaf one gets nothing to catch up with.
        if (trouble == "swallow") CatchUp();
        CutConnection();
        // The trouble has to end before Reconnect, which needs the server's answers.
        Server().Control(trouble + " 0");
        Frame();
        Frame(0);
        if (Reconnect()) ++tally["islands loaded again"];
        if (!IsOpen("MSUI")) Enter();
        return true;
    }

    bool CloseAndOpen() {
        BeginSomething();
        // Up to 299 seconds pass while the game is closed, so jobs, plants and orders may come due
        // in the meantime.
        Restart(std::chrono::seconds(Below(300)));
        Enter();
        ExpectAgreementAtRest();
        return true;
    }

    // Null if the variable isn't set. Any value prints the steps, and one that starts with 2 also
    // compares after each step.
    const char* const trace = std::getenv("PLAY_TRACE");
    int steps = 0;
};

TEST_P(IslandHand, AgreesWithTheServerEachMinute) {
    Enter();
    for (int minute = 1; minute <= Minutes() && !HasFailure(); ++minute) {
        SCOPED_TRACE(Format("minute {0}", minute));
        PlayAMinute(AllMoves());
    }
    PrintTally();
    if (HasFailure()) return;
    // Guards against a run that passes only because hardly anything happened.
    EXPECT_GE(tally["gather"], 1);
    // The last comparison is made after loading the island anew, which shows whether the client
    // rebuilds it as the server has it.
    Restart();
    Enter();
    ExpectIslandAgreement();
}

/// Follows the island's guides like a newcomer, and spends no gems.
class IslandNewcomer : public IslandHand {
protected:
    static constexpr int kHalfAnHour = 30;

    void SetUp() override {
        // The skip returns before the base class starts the game, so the usual 3 minutes cost
        // nothing. Longer settings don't lengthen this test: it plays 30 minutes at most.
        if (Minutes() < kHalfAnHour) GTEST_SKIP() << "only in the soak";
        IslandHand::SetUp();
    }
};

TEST_P(IslandNewcomer, IsBusyForHalfAnHourAndRaisesAMiracle) {
    constexpr int kLongestLull = 2;
    isThrifty = true;
    // Has to come before SetOut, so that the guides are open again when the island loads. SetOut
    // is used and not Enter, because the guide's window must be answered first.
    ReopenGuides(GuidesOfIsland());
    SetOut();
    ReadGuide();
    Merge({6, 5}, {5, 6});  // the guide allows only this merge
    Press("okButton");
    // Noted after the opening steps of the guide, so only the minutes of free play are held to
    // spending and gaining no gems.
    const int gems = PlayerModel::Data().CurrentGem();
    int idleMinutes = 0, minuteOfMiracle = 0;
    for (int minute = 1; minute <= kHalfAnHour && !HasFailure(); ++minute) {
        const int moves = PlayAMinute(MovesWithPurpose());
        // Counts idle minutes in a row. Minutes with 0, 0, 5 and 0 moves give 1, 2, 0 and 1, which
        // passes, but a third empty minute in succession fails.
        idleMinutes = moves == 0 ? idleMinutes + 1 : 0;
        EXPECT_LE(idleMinutes, kLongestLull) << "minute " << minute;
        const bool hasMiracle = AnyThat(
            [](const MapObject& each) { return IslandPiece::Of(each).IsMiracle() && IslandPiece::Of(each).IsBuilt(); });
        // Records only the first minute in which a built miracle is seen. Minutes start at 1, so 0
        // still means that there was none.
        if (hasMiracle && minuteOfMiracle == 0) tally["minute of the miracle"] = minuteOfMiracle = minute;
    }
    Picture("island_after_half_an_hour");
    PrintTally();
    EXPECT_NE(minuteOfMiracle, 0);
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(TutorialSection::MSNpcOrderGuide));
    EXPECT_TRUE(IsShown("shopButton") && IsShown("handBookButton")) << "the guides have opened all doors";
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
}

// Runs the test once for each seed, with seed 1 as the default. The seed becomes the end of the
// test's name, as in Seed/IslandHand.AgreesWithTheServerEachMinute/1.
INSTANTIATE_TEST_SUITE_P(Seed, IslandHand, testing::ValuesIn(PlaySeeds("1")), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Seed, IslandNewcomer, testing::ValuesIn(PlaySeeds("1")), testing::PrintToStringParamName());

}  // namespace
