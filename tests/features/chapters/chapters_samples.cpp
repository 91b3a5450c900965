/*
 * Prepares sample pictures of the chapter windows. PlayAWhile() first puts the shared records, the
 * current chapter and the chests into a known condition, then each sample opens its window and,
 * where needed, lets the scene run for a while. As the samples share this state, each must call
 * PlayAWhile() before it makes its own changes.
 */
#include "core/time/timer_mgr.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chests/chapter_chest_ui.h"
#include "map/board/map_index.h"
#include "windows/sample_sheet.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

namespace {

/// Fills the records as if four chapters were won, and the sixth was left midway.
void PlayAWhile(int presentChapter) {
    auto& records = ChapterModel::ChapterDBDataDict();
    records.clear();
    for (int index = 1; index <= 12; ++index) {
        // Chapters 1 to 4 count as won once. The stars vary between 1 and 3: chapter 1 gets 2,
        // chapter 2 gets 3 and chapter 3 gets 1.
        records[index] = {.index = index, .pass_count = index < 5, .str_count = index < 6 ? index % 3 + 1 : 0};
    }
    records[5].str_count = 1;
    records[4].maximum_pass_count = 1280;
    records[6].has_cache = Cache_Have;
    MapIndex::CurrentChapterIndex = presentChapter;

    // The chests of an earlier sample must go first, or the new ones would not lie in the slots
    // that are changed below.
    ChapterChestModel::VariableReset();
    ChapterChestModel::CreateNewChest(1);
    ChapterChestModel::CreateNewChest(3);
    ChapterChestModel::ChapterChestDic()[1].state = ChapterChestState::Unlocking;
    ChapterChestModel::ChapterChestDic()[1].delayTimer = TimerMgr::OpenOneTimerWithSecond(4000);
}

const WindowSample gallery{"ChapterSelectUI", [] {
                               PlayAWhile(5);
                               UIMgr::ShowUI("ChapterSelectUI");
                               WindowScene::Run(8);
                           }};

const WindowSample scene{"ChapterSceneUI", [] {
                             PlayAWhile(6);
                             UIMgr::ShowUI("ChapterSceneUI")->OnSetActiveTrue();
                         }};

const WindowSample god{"AncientGodGuideUI", [] {
                           PlayAWhile(2);
                           UIMgr::ShowUI("AncientGodGuideUI");
                           WindowScene::Run(90);
                       }};

const WindowSample settlement{"ChapterBillingPageUI", [] {
                                  PlayAWhile(4);
                                  // Less than the record of 1280 that PlayAWhile() has given
                                  // chapter 4, so the page shows a lost run without a new best
                                  // score.
                                  ChapterModel::ResetChapterScore(860);
                                  ChapterModel::SetChapterStatus(ChapterState::ChapterFailed);
                                  UIMgr::ShowUI("ChapterBillingPageUI");
                                  WindowScene::Run(20);
                              }};

void ShowChests() {
    // No chapter has the number 0, so none is the current one.
    PlayAWhile(0);
    PlaceOnSheet<ChapterChestUI>("ChapterChestUI").ShowUI();
}
const WindowSample chests{"ChapterChestUI", &ShowChests};

}  // namespace
