/*
 * Prepares windows about creatures for pictures, each with just enough state to show something
 * typical. A WindowSample pairs the name of a window with a function that fills the models and
 * then opens it. The state comes first in each function, so that the window finds it when it
 * opens. The models are shared static state, so what one sample sets can still be there for the
 * next.
 */
#include <tuple>
#include <utility>

#include "config/row.h"
#include "config/rows/map_rows.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "features/creatures/evolution/evolution_windows.h"
#include "features/creatures/handbook/monster_five_merge_model.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_merge_animation_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {
// Gives the player one skin and pieces in different amounts. Each id joins the list of known
// pieces before its count is changed.
void OwnSkins() {
    GameProto::Monster_skin_data owned;
    (*owned.mutable_skin_map())[5011] = true;
    MonsterSkinModel::Initialize(owned);
    for (const auto& [id, count] : {std::pair(5741, 3), {5742, 12}, {5743, 4}, {5747, 1}}) {
        SkinPiecesModel::skinPiecesIdList.push_back(id);
        SkinPiecesModel::ChangeSkinPiecesCount(id, count);
    }
}

// Fills the wheel but does not open its window; the sample does that afterwards. The skins come
// first, because the prizes include pieces such as 5741 and 5742.
void OpenWheel() {
    OwnSkins();
    PlayerProfile::Save_OpenSkinPieceLotteryUI(true);
    SkinPiecesModel::lotteryOpen = true;
    SkinPiecesModel::lotteryState = SkinPiecesLotteryActvityState::Opening;
    SkinPiecesModel::lotteryCoinCount = 4;
    SkinPiecesModel::rewardProgress = 12;
    SkinPiecesModel::timeForm().Init(200'000);
    for (const unsigned id : {5747, 5741, 9, 5742, 5743, 1, 5741, 3}) {
        // The reference points into the message, so the setters below fill the new prize in place.
        ConfProto::LotteryOutputData& prize = *SkinPiecesModel::rouletteActivityConfigServerData().add_rewards();
        prize.set_id(id);
        prize.set_count(2);
        // The same prizes also serve as the list of recent rewards, stamped with the current time.
        SkinPiecesModel::showRewardList().push_back({static_cast<int>(id), 2, TimerMgr::GetMillisecond()});
    }
}

void OpenMergeActivity() {
    GameProto::Response_large_festival_event_data reply;
    GameProto::Festival_merge_data& data = *reply.mutable_data()->mutable_merge();
    data.set_reward_id(50801);
    // Shows three different states side by side: a task with 30 merges and three stages claimed,
    // one with two merges and nothing claimed, and one not begun.
    for (const auto& [level, count, claimed] : {std::tuple(0, 30u, 3u), {1, 2u, 0u}, {2, 0u, 0u}}) {
        GameProto::Single_merge_data& task = *data.add_merge_data();
        task.set_level(static_cast<GameProto::MERGE_MONSTER_LEVEL>(level));
        task.set_count(count);
        task.set_received_index(claimed);
    }
    // Passes the made-up reply through the model's own handler, so the window shows data that took
    // the usual path from the server.
    MonsterMergeActivityModel::RequestCallBack(reply);
    UIMgr::ShowUI("MergeMonsterActivityUI");
}

const WindowSample bond{"YokeDetailUI", [] { UIMgr::ShowUI("YokeDetailUI", 1); }};
const WindowSample evolved{"EvolutionGetRewardUI", [] { UIMgr::ShowUI("EvolutionGetRewardUI", 51902); }};
// The data are static and must be set before the window opens: two creatures and 20 of item 9 go
// in, and one 50802 comes out.
const WindowSample offered{"EvolutionActivityUI", [] {
                               EvolutionActivityUICtrl::ShowData = {{{50102, 1}, {50202, 1}}, {{9, 20}}, 1, {50802, 1}};
                               UIMgr::ShowUI("EvolutionActivityUI");
                           }};
// The player's power of 74 is below the 120 of the area, so the window appears in the state where
// the area is still locked.
const WindowSample power{"MonsterPowerUnlockTipUI", [] {
                             const auto area = boost::make_local_shared<MapUnlockData>();
                             area->type = 1;
                             area->count = 120;
                             MapMgr::biologicalPower = 74;
                             UIMgr::ShowUI("MonsterPowerUnlockTipUI", RowPtr<MapUnlockData>(area));
                         }};
const WindowSample store{"SkinPiecesUI", [] {
                             OwnSkins();
                             PlayerProfile::Save_OpenSkinPieceUI(true);
                             // Close the animation, which an earlier sample may have left open.
                             UIMgr::HideUI("SkinPiecesMergeAnimationUI");
                             UIMgr::ShowUI("SkinPiecesUI");
                         }};
const WindowSample wheel{"SkinPiecesLotteryUI", [] {
                             OpenWheel();
                             UIMgr::ShowUI("SkinPiecesLotteryUI");
                         }};
const WindowSample payment{"SkinPiecesCoinsNotEnoughUI", [] { UIMgr::ShowUI("SkinPiecesCoinsNotEnoughUI", false); }};
const WindowSample reveal{"SkinPiecesMergeAnimationUI", [] {
                              SkinPiecesMergeAnimationUICtrl::Reveal(5031, [] {});
                              // Moves the animation on by 30 * 0.1 = 3 seconds in small steps, so
                              // that the picture shows a later moment than its first frame.
                              for (int step = 0; step < 30; ++step) StepTweens(0.1f, 0.1f);
                          }};
/// Fills the list with 2000 empty references, so that the progress bar is still moving when the picture is taken.
const WindowSample merging{
    "MergeMonsterMergingBarUI", [] {
        MonsterFiveMergeModel::fiveMergDataList() = {{std::vector<PooledRef<MapObject>>(2000), 50102}};
        UIMgr::ShowUI("MergeMonsterMergingBarUI");
    }};
const WindowSample tasks{"MergeMonsterActivityUI", &OpenMergeActivity};
}  // namespace
