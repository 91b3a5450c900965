#include "features/chapters/settlement/open_settlement.h"

#include <optional>

#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/settlement/chapter_billing_page_ui_ctrl.h"
#include "features/chapters/settlement/chapter_billing_panels.h"
#include "features/chapters/settlement/chapter_billing_select_reward_interface.h"
#include "map/board/map_index.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/reports/own_board.h"
#include "net/unanswered/unanswered.h"
#include "ui/windows/ui_mgr.h"

using Cards = ChapterBillingSelectRewardInterface;

namespace {
constexpr int kNoStage = -1;

struct SavedWin {
    int chapter = 0, score = 0;
    int stage = kNoStage;  ///< in a challenge: number of stages won before this win
    std::vector<int> rewards;
    int freePicks = 0;  ///< free picks that are still to be made
    int chest = 0;
    bool dropsChest = false;  ///< true if the chest must still be chosen at random
    int gems = 0;             ///< gems spent in the settlement
    int stars = 0;            ///< most stars in one run of the chapter; 0 for a challenge
};
BOOST_DESCRIBE_STRUCT(SavedWin, (), (chapter, score, stage, rewards, freePicks, chest, dropsChest, gems, stars))

constexpr Unanswered<SavedWin> kWins("KeyChapterSettlement");
constinit int present = 0;  ///< number under which `kWins` has saved the current win; 0 if not saved

std::optional<SavedWin> PresentWin() {
    const auto level = ChapterModel::CurrentLevelData();
    const auto* page = UIMgr::GetUI<ChapterBillingPageUICtrl>("ChapterBillingPageUI");
    const bool hasCards =
        page && UIMgr::IsOpen(page->Name()) && ChapterModel::ChapterStatus() == ChapterState::ChapterEnd;
    const bool isWon = hasCards || ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess;
    if (!level || !isWon || !IsIn(GameState::LevelModel)) return {};

    SavedWin win{.chapter = MapIndex::CurrentChapterIndex,
                 .score = ChapterModel::ChapterScore(),
                 .gems = ChapterModel::buyRewaredDiamondCount,
                 .stars = ChapterModel::IsChallengeChaper() ? 0 : ChapterModel::CurrentChapterInfo().str_count};
    if (hasCards) {
        win.rewards = ChapterModel::SelectedRewards();
        win.freePicks = page->selectRewardInterface->FreePicksLeft();
        win.chest = ChapterModel::chestData ? ChapterModel::chestData->id : 0;
    } else if (ChapterModel::IsChallengeChaper()) {
        win.stage = ChapterModel::CurrentChapterInfo().str_count;
        win.rewards.assign(win.gems > 0 ? 2 : 1, PresentStageReward().id);
    } else if (!level->chestList.empty()) {
        win.freePicks = Cards::FREE_PICKS;
        win.dropsChest = true;
    }
    return win;
}

/// Marks the chapter as won, with at least the stars of this win, in case the server has not received the result.
void BookPass(const SavedWin& win, LocalChapterInfo& info) {
    info.pass_count = std::max(info.pass_count, 1);
    const int before = std::exchange(info.str_count, std::max(info.str_count, win.stars));
    PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, info.str_count - before);
}

/// Adds the won stage and its star to the record. Returns false if the player has already won this stage on another
/// device.
bool BookStage(const SavedWin& win, LocalChapterInfo& info) {
    if (win.stage == kNoStage) return true;
    if (info.str_count != win.stage) return false;
    ++info.str_count;
    PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, 1);
    return true;
}

void TakeChest(const SavedWin& win, const LevelData& level) {
    const auto chest = win.dropsChest ? Cards::DrawChest(level) : TableDataMgr::GetSingleTimedChestData(win.chest);
    const bool hasSlot = chest && ChapterChestModel::CreateNewChest(chest->id);
    ChapterModel::chestData = hasSlot ? chest : nullptr;
    // If no chest slot is free, a chest that the player had already received before the game was closed is granted as
    // an object. A chest drawn just now is not granted, because the settlement would only have offered it for sale.
    if (chest && !hasSlot && !win.dropsChest) ++ChapterModel::selectRewaredDict()[chest->outputIndex];
}

void TakeRewards(const SavedWin& win, const LevelData& level) {
    auto& rewards = ChapterModel::selectRewaredDict();
    rewards.clear();
    for (const int id : win.rewards) ++rewards[id];
    for (int pick = 0; pick < win.freePicks; ++pick) {
        if (const auto card = level.freeReward1 ? level.freeReward1->GetOutputResult() : nullptr) ++rewards[card->id];
    }
}

void BookWin(const SavedWin& win) {
    const auto level = ChapterModel::FindLevelData(win.chapter);
    LocalChapterInfo* info = ChapterModel::FindChapterInfo(win.chapter);
    if (!level || !info || !BookStage(win, *info)) return;
    BookPass(win, *info);
    info->maximum_pass_count = std::max(info->maximum_pass_count, win.score);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -win.gems);
    ChapterModel::buyRewaredDiamondCount = win.gems;
    TakeRewards(win, *level);
    TakeChest(win, *level);
    const int chapter = std::exchange(MapIndex::CurrentChapterIndex, win.chapter);
    OpenSettlement::Book();
    MapIndex::CurrentChapterIndex = chapter;
}
}  // namespace

void OpenSettlement::Pay(int gems) {
    ChapterModel::buyRewaredDiamondCount += gems;
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -gems);
    OwnBoard::SaveSoon();
}

void OpenSettlement::Book() {
    std::vector<int> rewards = ChapterModel::SelectedRewards();
    TrophyBallMgr::ReportHome(rewards);
    ChapterModel::ChapterSucceedSendServer(true);
    UnansweredRecords::Drop(std::exchange(present, 0));
    ChapterModel::buyRewaredDiamondCount = 0;
    ChapterModel::chestData = nullptr;
}

void OpenSettlement::Save() {
    if (const auto win = PresentWin()) present = kWins.Keep(*win, present);
}

void OpenSettlement::BookSaved() {
    present = 0;
    kWins.SettleEach(&BookWin);
}
