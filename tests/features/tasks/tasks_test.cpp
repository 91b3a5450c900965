/*
 * Checks how tasks count, complete, give rewards and stars, and follow one another. The
 * `TaskRules` tests work on the tables, the models and single windows, while the `Tasks` tests
 * play the game against a server. Those change the server's copy of the player through
 * `Server().Visit` and then restart, because the client reads its tasks when it loads. Progress
 * comes from real drags on the map or from direct calls to `TaskModel`. It is then checked in the
 * counts, the messages and the windows, mostly after a short wait, because reports are gathered
 * before they are sent.
 */
#include <set>

#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/log.h"
#include "engine/draw/window.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/chapter_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "features/tasks/task_star_ui_ctrl.h"
#include "game/alliance_task.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "game/kept.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/released_powers.h"
#include "map/land/sealed_area.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "server/frame/call.h"
#include "server/frame/player.h"
#include "server/game_server.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using testing::ElementsAre;

namespace {
constexpr int kSprout = 20101, kBush = 20103, kSliver = 10101, kMosslet = 50102;

// Columns count from 1, so column 1 is entry 0 of the list, and a column without a task makes `at`
// throw. Tests call this again after a task is completed, because the column may then hold the
// next task and an old reference would not follow it.
TaskGameData& InColumn(int column) {
    return *TaskModel::CurrentTaskList().at(static_cast<std::size_t>(column - 1));
}

// Keeps the messages that create, update or finish a task. Their order stays as sent, so tests can
// compare the whole sequence.
std::vector<int> TaskMessages() {
    std::vector<int> sent = Game::Sent();
    std::erase_if(sent, [](int cmd) {
        return cmd != CmdProto::GenerateTask && cmd != CmdProto::UpdateTask && cmd != CmdProto::FinishTask;
    });
    return sent;
}

class Tasks : public Game {
protected:
    /// Replaces the player's tasks on the server, and restarts the game to load them.
    static void BeginWith(std::vector<unsigned> ids, unsigned reward = kSliver) {
        Server().Visit([&](Server::Call& call) {
            auto& tasks = *call.player.Camp().mutable_task_data();
            tasks.Clear();
            // Only the id and the reward are set. The other fields keep their defaults, so each
            // task starts with a count of 0 and not completed.
            for (const unsigned id : ids) {
                GameProto::Task_data& task = *tasks.Add();
                task.set_id(id);
                task.set_reward(reward);
            }
        });
        Restart();
        // Drops what was sent up to the end of the restart, so that a test sees the messages of
        // its own steps.
        ForgetSent();
    }
    /// Replaces the sprouts on the server. The client does not see the new objects before its next load.
    static void GrowSproutsInto(int id) {
        Server().Visit([id](Server::Call& call) {
            for (auto& cell : *call.player.Camp().mutable_grid()) {
                // Sprouts on cells with any other dead level stay sprouts.
                if (cell.entity().id() == kSprout && cell.dead_level() == 0) {
                    cell.mutable_entity()->set_id(static_cast<unsigned>(id));
                }
            }
        });
    }
    /// Merges sprouts until the first task is complete.
    static void MergeSprouts() {
        // A copy, because merges change the objects on the map while the loop below runs.
        std::vector<MapObject*> sprouts = MapMgr::entityMapObjectDic().at(kSprout);
        std::erase_if(sprouts, [](const MapObject* each) { return !each->IsPurified(); });
        ASSERT_GE(sprouts.size(), 3u);
        // Every other sprout is dragged to the place of the first one. The task is checked before
        // each drag, so no sprout is moved once it is complete.
        for (std::size_t i = 1; i < sprouts.size() && !InColumn(1).IsCompleted(); ++i) {
            Drag(*sprouts[i], sprouts[0]->StaticPos());
            Wait(1);
        }
    }
};

TEST(TaskRules, TipsComeAtFiveEqualStepsAtMost) {
    const WindowScene scene;
    const auto thresholds = [](int taskId, int count) {
        TaskGameData task(taskId, false, count, kSliver);
        task.InitializeTotalCount();
        std::vector<float> left;
        // Walks through the tips by raising the tip count until the next threshold is no longer
        // finite, which means that no tip is left.
        for (; std::isfinite(task.CurrentTipNeedValue()); task.SetCurrentTipCount(task.CurrentTipCount() + 1)) {
            left.push_back(task.CurrentTipNeedValue());
        }
        return left;
    };
    EXPECT_THAT(thresholds(1500, 0), ElementsAre(1, 2, 3));
    EXPECT_THAT(thresholds(1500, -7), ElementsAre(1, 2, 3));
    // The goal of 12 is split into five steps of 2.4. The thresholds 2.4 and 4.8 are already
    // behind a count of 5, so 7.2, 9.6 and 12 remain. Task 1500 above has a goal of 3 and gets
    // just three steps of 1, and a negative count gives the same tips as 0.
    EXPECT_THAT(thresholds(2503, 5), testing::Pointwise(testing::FloatEq(), {7.2f, 9.6f, 12.0f}));
}

TEST(TaskRules, EveryRowCanBeShownAndDone) {
    const WindowScene scene;
    std::set<std::tuple<int, std::string, int>> known;
    for (const auto& row : TableDataMgr::GetAllTaskDatas()) {
        SCOPED_TRACE(row->id);
        const TaskGameData task(row->id);
        EXPECT_NE(task.RewardID(), 0);
        EXPECT_TRUE(task.TargetSprite());
        // A brace left in the text would be a placeholder that was not filled in.
        EXPECT_THAT(task.TaskDes(), testing::AllOf(testing::Ne(""), testing::Not(testing::HasSubstr("{"))));
        // `emplace` reports false if a row with the same level, description and count came before.
        EXPECT_TRUE(known.emplace(row->level, task.TaskDes(), row->count).second)
            << "looks like a task that is already done";
        const auto next = TableDataMgr::GetSingleTaskData(row->nextTask);
        // A `nextTask` of 0 ends a chain. Any other value must lead to an existing row with the
        // same position and level.
        EXPECT_TRUE(row->nextTask == 0 || (next && next->showPos == row->showPos && next->level == row->level));
        const auto target = TableDataMgr::GetSingleMapObjectData(row->tragetIndex);
        const auto type = static_cast<TaskType>(row->targetType);
        // Tasks without a target object have no row here, so the checks on the target are skipped
        // for them.
        if (target && (type == TaskType::Merge || type == TaskType::FiveMerge)) {
            EXPECT_TRUE(TableDataMgr::GetSingleMergeEventData(target->id))
                << "a merge counts for the objects that are merged";
        }
        EXPECT_FALSE(target && target->detachGrid && type == TaskType::Have) << "creatures stand on no cured cell";
        EXPECT_FALSE(target && target->objectType == MapObject::SleepBuilding_ObjectType && type == TaskType::Get)
            << "each house makes the next one dearer, so those that the player has must count";
    }
}

TEST(TaskRules, TheTotalOfStarsCountsEachTaskOfTheHomeMapOnce) {
    const WindowScene scene;
    int stars = 0;
    // Follows each of the three chains from its first task until `nextTask` is 0, and counts one
    // star for each task on the way.
    for (const int first : {1001, 2001, 3001}) {
        for (int id = first; id != 0; id = TableDataMgr::GetSingleTaskData(id)->nextTask) ++stars;
    }
    EXPECT_EQ(TaskModel::TaskTotalStarCount(), stars);
}

TEST(TaskRules, TheLightsBehindTheStarTurnAgainAfterAReload) {
    const WindowScene scene;
    const auto window = UIMgr::ShowUI<TaskStarUICtrl>("TaskStarUI");
    window->Hide();
    // Removes the animations of the first showing. If one runs at the end, the second `Show` must
    // have started it.
    KillAllTweens();
    window->Show();
    WindowScene::Run(1);
    EXPECT_TRUE(IsTweening(*window->bgLight1));
}

TEST(TaskRules, EventsAlsoCountForTheAlliancesTask) {
    const WindowScene scene;
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    const auto& merge = BeginAllianceTask(TaskType::Merge, 9, kSprout);
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 2);
    // A merge of another object must not count, so the total stays at 2 and does not become 3.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSliver, 1);
    EXPECT_EQ(merge.CurrentCount(), 2);
    const auto& cure = BeginAllianceTask(TaskType::PurifyTerrain, 9);
    // This report names no object. It must reach the alliance's task just as the reports with an
    // object do.
    TaskModel::RecordOperateWithTaskType(TaskType::PurifyTerrain, 4);
    EXPECT_EQ(cure.CurrentCount(), 4);
}

TEST_F(Tasks, ASavedCountAboveTheGoalCompletesTheTask) {
    Server().Visit([](Server::Call& call) {
        GameProto::Task_data& task = *call.player.Camp().mutable_task_data(0);
        // Two above the goal, so a check for an exact match would not complete the task.
        task.set_finish_count(static_cast<unsigned>(InColumn(1).TotalCount()) + 2);
    });
    Restart();
    EXPECT_TRUE(InColumn(1).IsCompleted());
    ExpectSameAfterRestart();
}

TEST_F(Tasks, ProgressOfTheTaskThatOnceAskedForTwoHarvestsStillCounts) {
    constexpr unsigned kHatchASpirit = 3500;
    const auto begin = [](unsigned harvests) {
        Server().Visit([harvests](Server::Call& call) {
            GameProto::Task_data& task = *call.player.Camp().mutable_task_data(0);
            task.set_id(kHatchASpirit);
            // With two harvests, the task is saved as completed and the load must not give its
            // star again. With one, the flag is off, so the load itself has to complete the task
            // and raise the stars from 0 to 1.
            task.set_is_completed(harvests == 2);
            task.set_finish_count(harvests);
        });
        Restart();
    };
    BeginWith({kHatchASpirit});
    EXPECT_EQ(PlayerModel::Data().TaskStar(), 0);
    begin(2);
    EXPECT_TRUE(InColumn(1).IsCompleted());
    EXPECT_EQ(PlayerModel::Data().TaskStar(), 0) << "its star was given when it was completed";
    begin(1);
    EXPECT_TRUE(InColumn(1).IsCompleted());
    EXPECT_EQ(PlayerModel::Data().TaskStar(), 1);
    ExpectSameAfterRestart();
}

// Follows one task from the merge on the map to the hint of its successor. The steps build on each
// other: the merge completes the first task, opening the window fetches the next one, and the
// counts of that one go from 0 to 1 inside the window and to 2 after it is closed.
TEST_F(Tasks, AMergeEarnsAStarAndTheWindowBringsTheNextTask) {
    MergeSprouts();
    Picture("task_tip");
    EXPECT_THAT(Text("taskProgress"), testing::StartsWith("1/"));
    Wait(3);
    // The count has to be reported before the finish. The next task is not requested yet, because
    // that happens when the window is opened.
    EXPECT_THAT(TaskMessages(), ElementsAre(CmdProto::UpdateTask, CmdProto::FinishTask));
    EXPECT_TRUE(Sent<GameProto::Complete_task_event>(CmdProto::FinishTask).at(0).has_reward_object());
    EXPECT_EQ(Text("taskStarsText"), "1");
    EXPECT_FALSE(IsShown("taskTip")) << "the hint has gone";
    const auto sizeOf = [](const char* star) { return Find(star).GetRectangle()->Size(); };
    EXPECT_EQ(sizeOf("taskStar2"), sizeOf("taskStar1")) << "an empty star is as big as a filled one";
    const auto pictureOf = [](const char* star) { return Find(star).Get<Image>()->GetPicture(); };
    EXPECT_NE(pictureOf("taskStar1"), pictureOf("taskStar2")) << "only the star of the completed task is filled";
    EXPECT_TRUE(IsTweening(Find("starBreath")));
    Picture("task_star");

    Press("taskButton");
    Wait(3);
    EXPECT_EQ(TaskMessages().back(), CmdProto::GenerateTask);
    EXPECT_EQ(Text("card1/progressText"), "0/3");
    EXPECT_EQ(Text("card1/taskdescribe"), InColumn(1).TaskDes());
    EXPECT_EQ(Text("card1/skipButton"), TextOf(InColumn(1).TableData()->skipNeed));
    EXPECT_EQ(Text("taskStar"), Format("1/{0}", PlayerModel::TotalTaskStar()));
    EXPECT_FALSE(IsShown("TaskUI/title")) << "at home, the stars stand in its place";
    EXPECT_EQ(pictureOf("card1/taskImage"), InColumn(1).TargetSprite());
    EXPECT_EQ(IsShown("card1/helpButton"), InColumn(1).TableData()->helpText != 0);
    // Reports a merge to the model without one on the map, so the window is the only thing tested
    // here.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 1);
    Wait(0.2);
    EXPECT_EQ(Text("card1/progressText"), "1/3") << "the open window counts on";
    EXPECT_NEAR(Find("card1/progressSlider").Get<QelSlider>()->Value(), 1 / 3.0f, 0.01f);
    Press("card2/helpButton");
    EXPECT_EQ(Text("taskHelp"), L10NMgr::GetText(InColumn(2).TableData()->helpText));
    Picture("task_window");
    Tap(Simulated::ScreenPointOf(Find("TaskUI/taskStar")).value());
    EXPECT_FALSE(IsShown("taskHelp")) << "any touch closes the explanation";
    Press("TaskUI/closeButton");
    EXPECT_FALSE(IsShown("taskStarsText"));
    // Equal pictures now mean that both stars are empty, since they differed while the first task
    // was complete.
    EXPECT_EQ(pictureOf("taskStar1"), pictureOf("taskStar2")) << "the next task is not completed";
    EXPECT_FALSE(IsTweening(Find("starBreath"))) << "nothing is left to look at";
    // The count was 1 in the window, so this report makes it 2, and the hint must show it within 8
    // seconds.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 1);
    WaitFor("the next hint", [] { return IsShown("taskProgress") && Text("taskProgress").starts_with("2/"); }, 8);
    ExpectSameAfterRestart();
}

TEST_F(Tasks, TapsOnADoneTaskDoNotPayToSkipTheNext) {
    MergeSprouts();
    Wait(3);
    Press("taskButton");
    WaitForWindow("TaskUI");
    Wait(0.3);  // until the window has grown to its full size
    // Measured once and used for all taps. The skip button of the next task appears at this same
    // place, so hurried taps on the finished task can land on it.
    const Vec2 place = Simulated::ScreenPointOf(Find("card1/canotRefresh")).value();
    const int gems = PlayerModel::Data().CurrentGem();
    // Ten taps with pauses of 0.3 seconds last about 3 seconds, long enough for the card to change
    // to the next task in between.
    for (int taps = 0; taps < 10; ++taps) {
        HastyTap(place);
        Wait(0.3);
    }
    // Without the button in place, unchanged gems would prove nothing.
    ASSERT_TRUE(IsShown("card1/skipButton"));
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
    Wait(0.5);
    HastyTap(place);
    EXPECT_LT(PlayerModel::Data().CurrentGem(), gems) << "after the pause, the player has seen the price";
}

TEST_F(Tasks, AMergeCountsEvenIfItsReportIsInterrupted) {
    // Has to be set before the merge, so that the connection breaks at the very report of it.
    CutAtNext(CmdProto::GameSerMergeObject);
    MergeSprouts();
    Reconnect();
    Wait(3);
    EXPECT_EQ(PlayerModel::Data().TaskStar(), 1);
}

TEST_F(Tasks, AMergeIsNeverSavedWithoutItsCount) {
    std::vector<MapObject*> sprouts = MapMgr::entityMapObjectDic().at(kSprout);
    std::erase_if(sprouts, [](const MapObject* each) { return !each->IsPurified(); });
    const auto isReported = [] { return CountSent(CmdProto::GameSerMergeObject) > 0; };
    ForgetSent();
    for (std::size_t i = 1; i < sprouts.size() && !isReported(); ++i) {
        Drag(*sprouts[i], sprouts[0]->StaticPos());
        // Waits frame by frame and stops as soon as the merge is reported. `MergeSprouts` waits a
        // whole second after each drag, and by then the count would have had time to follow.
        for (int frames = 0; frames < 10 && !isReported(); ++frames) Wait(kFrameSeconds);
    }
    ASSERT_TRUE(isReported());
    // Takes what a game killed at this moment would show after its next start. The running game
    // gets 0.2 seconds more to send its count, and both must then agree.
    const Shown afterKill = ShownAfterKill();
    Wait(0.2);
    ExpectSameFacts(afterKill.kinds[Kept::Cured], Shown::Now().kinds[Kept::Cured], "without the kill");
}

TEST_F(Tasks, ReportsAreCombinedAndCountByObjectTagOrKind) {
    constexpr int kDen = 30101;
    // The order of the ids does not decide the column: 1500 is found in column 1, 2500 in column 2
    // and 3508 in column 3.
    BeginWith({2500, 3508, 1500});  // cure 5 cells; own 2 dens; merge any plants 3 times
    const int dens = InColumn(3).CurrentCount();
    // Of these four reports, the two merges of sprouts count for task 1500. The sliver is no plant
    // and the click is no merge. The four cured cells stay below the goal of 5, so that task is
    // not finished.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 1);
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSliver, 1);
    TaskModel::RecordOperateWithTaskTag(TaskType::Click, kSprout, 1);
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 1);
    TaskModel::RecordOperateWithTaskType(TaskType::PurifyTerrain, 4);
    // Loops over a copy, because each removal changes the list in the dictionary.
    for (MapObject* den : std::vector(MapMgr::entityMapObjectDic().at(kDen))) MapMgr::RemoveMapObjectEntity(*den);
    Wait(0.2);
    const auto changes = Sent<GameProto::Change_task_event>(CmdProto::UpdateTask);
    ASSERT_EQ(changes.size(), 3u);
    EXPECT_EQ(changes[0].add_count(), 2u);
    EXPECT_EQ(changes[1].add_count(), 4u);
    // The field is unsigned, so a loss wraps around and the cast brings it back: with one den,
    // 4294967295 becomes -1.
    EXPECT_EQ(static_cast<int>(changes[2].add_count()), -dens);
    EXPECT_EQ(InColumn(3).CurrentCount(), 0);
}

TEST_F(Tasks, ASkipIsPaidOnceAndMayCompleteTheNextTaskToo) {
    BeginWith({1001, 2001, 3507}, 30101);  // the reward is a den, which completes the next task: own two dens
    // With exactly one den at the start, the reward makes two and completes the next task. With
    // none, the skip would not lead to a second completion.
    ASSERT_EQ(std::ranges::count_if(MapMgr::entityMapObjectDic().at(30101), &MapObject::IsPurified), 1);
    const int gems = PlayerModel::Data().CurrentGem(), price = InColumn(3).TableData()->skipNeed;
    Press("taskButton");
    PressTwice("card3/skipButton");
    Wait(4);
    using namespace CmdProto;
    // The first three messages belong to the skipped task and the last three to the one that its
    // reward completes. This also explains the two stars for one payment.
    EXPECT_THAT(TaskMessages(),
                ElementsAre(UpdateTask, FinishTask, GenerateTask, UpdateTask, FinishTask, GenerateTask));
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems - price);
    EXPECT_EQ(PlayerModel::Data().TaskStar(), 2);
    EXPECT_THAT(Text("TaskUI/taskStar"), testing::StartsWith("2/"));
    EXPECT_EQ(Text("card3/taskdescribe"), InColumn(3).TaskDes());
    ExpectSameAfterRestart();

    CutConnection();
    Reconnect();
    // Set after the reconnect, because a reload would bring back the gems that the server has
    // booked.
    PlayerModel::Data().SetCurrentGem(0);
    if (!IsOpen("TaskUI")) Press("taskButton");
    Press("card3/skipButton");
    EXPECT_EQ(Top(), "CurrencyNotEnoughUI");
    EXPECT_FALSE(InColumn(3).IsCompleted());
}

TEST_F(Tasks, TheLastOneOfAColumnLeavesTheBarAtRest) {
    constexpr unsigned kLastOfColumn = 1528;
    BeginWith({kLastOfColumn});
    // Completed through the model, so no window is opened whose closing could stop the animation.
    TaskModel::CompleteTaskWithDiamond(InColumn(1));
    Wait(4);
    EXPECT_FALSE(IsTweening(Find("starBreath"))) << "nothing is left to look at";
}

TEST_F(Tasks, ARewardAppearsWhereThePlayerLooksExceptInTheFirstLessons) {
    constexpr Point kEast{13, 2}, kBeyondTheMap{12, -2};
    const auto isRewardInView = [](int column, Point middle) {
        // The camera moves before the task is completed, because the place of the reward depends
        // on the view at that moment.
        CameraGestureMgr::Instance()->MoveCameraInstant(MiddleOf(middle));
        TaskModel::CompleteTaskWithDiamond(InColumn(column));
        // The latest finish message, since earlier calls in this test have sent theirs too.
        const auto report = Sent<GameProto::Complete_task_event>(CmdProto::FinishTask).back();
        const GameProto::Coord& cell = report.reward_object().coord();
        const Vec2 place = OnScreen(MiddleOf({static_cast<int>(cell.x()), static_cast<int>(cell.y())}));
        return Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(place);
    };
    BeginWith({1500, 2500, 3508});
    EXPECT_TRUE(isRewardInView(1, kEast));
    EXPECT_TRUE(isRewardInView(2, kBeyondTheMap));
    ExpectSameAfterRestart();
    ReopenGuides({TutorialSection::NewMandatory_FiveNerge});
    // Same camera position as in the first check, so the open lesson is what makes the difference.
    EXPECT_FALSE(isRewardInView(3, kEast)) << "the reward must not land among the cells of a lesson";
}

TEST_F(Tasks, ARewardCountsOnceForTheNextTask) {
    constexpr unsigned kBeforeHaveBushes = 1504;
    BeginWith({kBeforeHaveBushes}, kBush);
    TaskModel::CompleteTaskWithDiamond(InColumn(1));
    TaskModel::RefreshTheTask(InColumn(1));  // the task window also does this if it opens in the same frame
    Wait(0.2);
    // One bush was there before and the reward is the second. If the reward were counted again by
    // the refresh, this would be 3.
    EXPECT_EQ(InColumn(1).CurrentCount(), 2);
}

TEST_F(Tasks, TheRewardOfATaskCompletedByALoadCountsOnceForTheNext) {
    constexpr int kTallBush = 20104;
    constexpr unsigned kHaveTallBushes = 1510, kHaveBushes = 1505;
    BeginWith({kHaveTallBushes, kHaveBushes}, kBush);
    ASSERT_EQ(InColumn(2).CurrentCount(), 1);
    // The server's sprouts become tall bushes, so the next load finds the goal of the first task
    // reached and gives its reward, a bush.
    GrowSproutsInto(kTallBush);
    Restart();
    Wait(0.2);
    ASSERT_TRUE(InColumn(1).IsCompleted());
    // The bush from before plus the reward. The load counts the objects on the map and the reward
    // is also reported, and only one of the two may add it.
    EXPECT_EQ(InColumn(2).CurrentCount(), 2);
}

TEST_F(Tasks, AMergedHouseCountsForTheTaskThatAsksForASmallerOne) {
    constexpr int kManor = 30103;
    constexpr unsigned kHaveCottage = 3506;
    BeginWith({kHaveCottage});
    EXPECT_EQ(InColumn(1).TaskDes(), "拥有蘑菇小屋");
    // The house comes in a ball, and the tap opens it. The task names a smaller house, so the
    // finish message shows that a larger one counts as well.
    ASSERT_TRUE(Tap(Receive({kManor})));
    Wait(0.2);
    EXPECT_EQ(CountSent(CmdProto::FinishTask), 1);
}

TEST_F(Tasks, ACreatureAsRewardComesInABallAndAnUnknownTaskIsSkipped) {
    BeginWith({1500, 999'999}, kMosslet);
    // The unknown id must be logged exactly once, while the other task still loads and works.
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    // Three merges reach the goal of task 1500.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kSprout, 3);
    Wait(0.2);
    // A creature is reported as a floating reward, whereas the reward of a usual merge task is
    // reported as an object on a cell.
    EXPECT_TRUE(Sent<GameProto::Complete_task_event>(CmdProto::FinishTask).at(0).has_reward_floating());
    EXPECT_THAT(InBalls(), ElementsAre(kMosslet));
    ExpectAgreement();

    // Each call receives a new ball and then opens and closes the task window, so the second ball
    // differs from the first in that a hint has been shown before.
    const auto hasHint = [](int content) {
        const MapObject& ball = Receive({content});
        Press("taskButton");
        Wait(3);  // until the next task is shown
        Press("TaskUI/closeButton");
        return !!ball.Tip();
    };
    EXPECT_TRUE(hasHint(kBush)) << "a tap opens the ball";
    EXPECT_FALSE(hasHint(kSliver)) << "the player has already been told";
}

TEST_F(Tasks, ATaskCompletedByALoadGivesOneBall) {
    BeginWith({1505}, kMosslet);
    GrowSproutsInto(kBush);
    Restart();
    EXPECT_THAT(InBalls(), ElementsAre(kMosslet));
    // Checks the list of balls itself as well, so a second ball would be noticed even if it were
    // missing from `InBalls()`.
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), testing::SizeIs(1));
}

TEST_F(Tasks, GreenLandCountsTheSameBeforeAndAfterALoad) {
    BeginWith({2507});
    const auto expectCount = [](int count) {
        Wait(0.2);
        EXPECT_EQ(InColumn(1).CurrentCount(), count);
    };
    const int before = InColumn(1).CurrentCount();
    const auto area = TableDataMgr::GetSingleMapUnlockData(100);
    MapMgr::UnlockTerrain(area, false);
    const auto opened = sealed_area::CellsOf(area->area);
    // The expected count is worked out from the cells themselves: those that counted before plus
    // the cured ones in the newly opened area.
    const int all = before + static_cast<int>(std::ranges::count_if(opened, &MapGrid::IsCured));
    ASSERT_GT(all, before);
    expectCount(all);

    // The assertion above guarantees that the area has a cured cell, so the search finds one. The
    // first star gives the pointer and the second the cell.
    MapGrid& raided = **std::ranges::find_if(opened, &MapGrid::IsCured);
    MapMgr::SealOneLand(raided.point);
    expectCount(all - 1);
    raided.SetStatus(MapGridState::UnlockAndCured);
    expectCount(all);
    ExpectSameAfterRestart();
    // Forgets the messages of the steps above, so that anything found afterwards was sent by the
    // restart.
    ForgetSent();
    Restart();
    EXPECT_THAT(TaskMessages(), testing::IsEmpty()) << "a mere look from another device would count as playing";
}

TEST_F(Tasks, ObjectsUncoveredByCuringCountOnceEvenAfterASignOut) {
    constexpr unsigned kGetBush = 1501, kHaveBushes = 1505, kCureLand = 2500;
    constexpr int kPower = 70101, kNeed = 20;
    static constexpr struct {
        const char* name;
        Point bush;
        void (*go)();
    } kWays[] = {{"the player stays", {18, 3}, [] { Wait(5); }},
                 {"the player signs out", {18, 4}, [] { SignOut(), SignInAgain(); }}};
    for (const auto& [name, bush, go] : kWays) {
        SCOPED_TRACE(name);
        BeginWith({kGetBush, kHaveBushes, kCureLand});
        // Read again in each round, because the earlier round may have left one more bush than at
        // the start.
        const int bushes = InColumn(2).CurrentCount();
        MapMgr::AddMapObjectOnPosition(Point{2, 2}, kPower)
            .PurificationPowerMoveTo(*MapMgr::GetMapGridData(bush), kNeed, {});
        ReleasedPowers::KeepNow();  // saves the curing power that is still flying, as the game does after a tap
        // Taken while the power is still flying. A game killed now must end up with the same facts
        // as the one that goes on.
        const Shown afterKill = ShownAfterKill();
        go();
        // One cured cell has to count for three tasks: the bush is gained, it is owned, and the
        // land is cured.
        EXPECT_TRUE(InColumn(1).IsCompleted());
        EXPECT_EQ(InColumn(2).CurrentCount(), bushes + 1);
        EXPECT_EQ(InColumn(3).CurrentCount(), 1);
        ExpectSameFacts(afterKill.kinds[Kept::Cured], Shown::Now().kinds[Kept::Cured], "without the kill");
    }
    ExpectSameAfterRestart();
}

TEST_F(Tasks, ObjectsOnRaidedLandAreSubtractedOnce) {
    constexpr unsigned kHaveBushes = 1505;
    constexpr Point kBush{18, 3};
    BeginWith({kHaveBushes});
    MapMgr::GetMapGridData(kBush)->SetStatus(MapGridState::UnlockAndCured);
    MapMgr::SetPurificationPowerGridAllChangeList({.point = kBush, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED});
    Wait(0.2);
    // The bush on the newly cured cell joins the one from before.
    ASSERT_EQ(InColumn(1).CurrentCount(), 2);
    // The raid is entered on the server only, so the client learns of it at the restart and
    // darkens the cell as it loads.
    Server().Visit([&](Server::Call& call) {
        GameProto::Coord& raided = *call.player.Home().mutable_plunder_data()->add_coord_list();
        raided.set_x(kBush.x), raided.set_y(kBush.y);
    });
    Restart();
    Wait(0.2);
    // Back from 2 to 1. If the load and a later report both subtracted the bush, this would be 0.
    EXPECT_EQ(InColumn(1).CurrentCount(), 1);
}

TEST_F(Tasks, AChaptersTasksStayOnTheDeviceUntilItIsLeft) {
    LeaveForChapter(2);
    ForgetSent();
    ASSERT_EQ(InColumn(1).Id(), 201);
    // Reports the target of the task itself, so the count does rise. The empty list of messages
    // then shows that the progress stays on the device.
    TaskModel::RecordOperateWithTaskTag(TaskType::FiveMerge, InColumn(1).TableData()->tragetIndex, 1);
    Wait(0.2);
    EXPECT_THAT(TaskMessages(), testing::IsEmpty());

    ChapterModel::Event_ChapterEventNotice(ChapterEventType::CacheChapter);
    TaskModel::SaveLevelTaskToPlayerProfile();
    // Loads an empty answer from the server. The count of 1 must therefore come from the saved
    // profile.
    TaskModel::LoadGameDataFromServer({});
    EXPECT_EQ(TaskModel::AllTaskDic().at(201)->CurrentCount(), 1);

    LeaveForChapter(2);
    // Leaving for good drops the chapter's tasks, unlike the caching above, which keeps them.
    ChapterModel::Event_ChapterEventNotice(ChapterEventType::ExitChapter);
    EXPECT_FALSE(TaskModel::AllTaskDic().contains(201));

    LeaveForChapter(10);
    // In this chapter the goal is not a fixed number but follows the size of the map that was
    // loaded.
    EXPECT_EQ(InColumn(2).TotalCount(), MapMgr::EffectiveBlocksCount());
}
}  // namespace
