// Moves of the simulated player (see `Gardener`) in windows and chapters.

#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "features/chapters/chapter_game.h"
#include "features/chapters/solution.h"
#include "features/creatures/handbook/monster_handbook_item.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/main/screen/main_screen_doors.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "features/shop/tabs/common_shop_item.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/beginner.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "pace/garden.h"
#include "pace/moves.h"

using namespace garden;

namespace {

constexpr double kGlance = 1;                    // seconds
constexpr int kDen = 101, kSacredSapling = 104;  // ids in the building shop
constexpr int kRoomToBuild = 16;                 // free cells

void Glance() {
    Game::Wait(kGlance, Game::kIdleFrameSeconds);
}

// --- the first lessons

struct Newcomer : Beginner {
    using Beginner::kLessons, Beginner::HandOf, Beginner::PixelsOf;
};

/// Does what the lesson's hand shows: `taps` taps, or a drag if `taps` is 0.
void DoAsTheHandShows(TutorialSection lesson, int taps) {
    // The order follows the screen: the guide page opens, gets its reading time, and goButton
    // starts the lesson. Only then does the hand appear that the taps or the drag need.
    Game::WaitForWindow("NewMandatoryGuideUI");
    Game::Wait(4, Game::kIdleFrameSeconds);  // time to read the page
    Game::Press("goButton");
    // The window may not exist yet, so the null check comes first. A drag also waits for the
    // finger animation, while a lesson with taps starts without it.
    Game::WaitFor("the guide's hand", [=] {
        const auto* window = TutorialUIModel::WindowOf(lesson);
        return window && window->stage->IsActiveInTree() && !TutorialMgr::Instance()->guildMask->IsActive() &&
               (taps > 0 || Game::IsShown("fingerSkeleton"));
    });
    // The wait above ended with a window for this lesson, so the pointer can be dereferenced here.
    const auto& window = *TutorialUIModel::WindowOf(lesson);
    const auto isDone = [=] { return GuideProgress::IsTutorialComplete(lesson); };
    // One attempt may have no effect, so there are up to four. The loop ends early when the lesson
    // is complete or its stage has closed.
    for (int tries = 0; tries < 4 && !isDone() && window.stage->IsActiveInTree(); ++tries) {
        Game::Wait(kGlance);
        // The hand's place is read again for each attempt, after the pause, not kept from the
        // first one.
        const Vec2 hand = Newcomer::HandOf(window);
        // The drag ends at the second entry of movePostion; `at` throws if there is none. With 0
        // taps, the loop below does nothing.
        if (taps == 0) Game::Pan(hand, Newcomer::PixelsOf(window.movePostion.at(1)));
        for (int tap = 0; tap < taps; ++tap) Game::Tap(hand);
        Game::Wait(2);
    }
    // Completion can come later than the last gesture, and the loop also ends when the stage
    // closes, so the lesson's record has the last word.
    Game::WaitFor("the lesson's end", isDone);
}

// --- the shop

bool CanPay(const CommonShopGameData& goods) {
    const auto currency = static_cast<PlayerDataType>(goods.Currency());
    // The state is tested before the price, so locked or sold-out goods are refused however much
    // the player owns.
    if (goods.State() == ShopItemState::Locked || goods.State() == ShopItemState::SoldOut) return false;
    if (currency == PlayerDataType::CurrentGold) return goods.Price() <= Player().CurrentGold();
    // A currency other than gold or stone gives false here. That is what keeps diamonds from being
    // spent. A price equal to the balance can be paid.
    return currency == PlayerDataType::CurrentStone && goods.Price() <= Player().CurrentStone();
}

/// Buys up to `most` pieces of the goods. Never spends diamonds, which are saved for chests.
bool Buy(const std::string& tab, const ShopUIModel::Entry& goods, int most) {
    // Tested before the shop opens, so a hopeless purchase leaves the main screen free for the
    // next move.
    if (!CanPay(*goods)) return false;
    const int before = goods->BuyCount();
    Game::Press("shopButton");
    Game::WaitForWindow("ShopUI");
    Glance();
    // If the tab button cannot be pressed, the search below uses the tab that is already showing.
    if (Game::CanPress(tab + "/tabButton")) Game::Press(tab + "/tabButton");
    // Looks the card up anew at each call, so no reference to a card is held across a purchase.
    const auto card = [](int row) {
        return Game::Row(row, "commonTagComponent/scrollComponent").Get<CommonShopItem>();
    };
    // The row is found by comparing the cards' data with the goods. The tab must list them,
    // because the search has no other end.
    int row = 0;
    while (card(row)->Data() != goods) ++row;
    // Payment is tested again before each piece, because the last one has used up money or stock.
    // With 70 gold and a steady price of 30, two of three pieces are bought (70, 40, 10). The loop
    // also stops when another window covers the shop.
    for (int bought = 0; bought < most && CanPay(*goods) && Game::Top() == "ShopUI"; ++bought) {
        Game::Press(card(row)->Object(), "buyButton");
        Glance();
    }
    // Success is read from the purchase counter, not from the presses. The shop stays open; the
    // gardener's next round closes it.
    return goods->BuyCount() > before;
}

// --- chapters

struct Traveller : ChapterGame {
    static void Win(int chapter) {
        Play(chapter);
        Glance();
        if (IsShown("speech")) Press("speech/endButton");
        // Read while the chapter is still being played, and kept for the choice of buttons after
        // the billing page.
        const bool isChallenge = ChapterModel::IsChallengeChaper();
        PlaySolution(chapter);
        WaitForWindow("ChapterBillingPageUI");
        // A challenge ends with one button. Another chapter first wants two cards picked, and then
        // passes through the chapter selection on its way home.
        if (isChallenge) {
            Press("challengeInterface/continueButton");
        } else {
            GoToCards();
            for (const char* card : {"card1", "card2"}) Press(Find(card), "bgImage");  // two of the four free cards
            Glance();
            Press("selectRewardInterface/continueButton");
            WaitForWindow("ChapterSelectUI");
        }
        GoHome();
    }
};

/// Returns the unlocked chapter with the fewest wins; the first one if several are equal. Skips challenges that the
/// player has won. Null if no chapter is left.
RowPtr<LevelData> NextChapter() {
    RowPtr<LevelData> next;
    for (const auto& row : ChapterModel::ChapterTableDataList()) {
        // The record is dereferenced at once, so each row of the chapter table must have one.
        const LocalChapterInfo& record = *ChapterModel::FindChapterInfo(row->id);
        // Only challenges drop out after a win; ordinary chapters can be chosen again and again.
        // So the result is null only if each unlocked chapter is a challenge already won, or none
        // is unlocked.
        if (!record.IsUnlocked() || (row->challengeLevel && record.pass_count > 0)) continue;
        // The strict comparison keeps the earlier row on a tie: with 2, 1 and 1 wins, the second
        // chapter is chosen.
        if (!next || record.pass_count < ChapterModel::FindChapterInfo(next->id)->pass_count) next = row;
    }
    return next;
}

}  // namespace

void moves::FollowFirstLessons() {
    // The lessons run in the order of the table, and each must be complete before the next one
    // starts.
    for (const auto& [lesson, taps] : Newcomer::kLessons) DoAsTheHandShows(lesson, taps);
    // Complete these guides, because they would keep pointing to other maps, which this player never visits.
    for (const auto guide : {TutorialSection::MSEntranceGuide, TutorialSection::Anniversary})
        GuideProgress::CompleteSection(guide, true);
}

// The shop button serves as a probe: even with MainUI on top, something may lie over it and block
// touches. Gardener's `Try` uses this test to tell an interruption from a real failure.
bool moves::IsScreenCovered() {
    return Game::Top() != "MainUI" || !Game::CanPress("MainUI/shopButton");
}

void moves::CloseWindows() {
    constexpr int kMostTries = 20;
    // The order is a priority, because the first button that can be pressed wins. A speech is
    // therefore paged on before it is ended.
    const std::string ways[] = {"speech/nextButton",    "speech/endButton", "MSGuideUI/entranceButton",
                                "closeButton",          "okButton",         "GetObjectUI/confirmButton",
                                "easterEggsCloseButton"};
    for (int tries = 0; IsScreenCovered(); ++tries) {
        // Gives up after twenty failed tries, numbered 0 to 19. `PlayUntil` does not catch this
        // error, so a window that will not close stops the run instead of hanging it.
        if (tries == kMostTries) throw std::runtime_error("cannot leave " + Game::Top());
        Game::Wait(Game::kIdleFrameSeconds, Game::kIdleFrameSeconds);
        if (const auto* way = std::ranges::find_if(ways, Game::CanPress); way != std::end(ways)) {
            // Not `Press(*way)`, which expects the same texts when the window is opened again: meanwhile, creatures may
            // have harvested what a task asks for.
            Game::Press(Game::Find(*way));
        } else if (tries % 4 == 3) {
            // Reached only on tries 3, 7, 11 and so on, so a window that is still opening gets
            // time to show its buttons first.
            Game::Tap(GameWindow::Size() * Vec2{0.5f, 0.97f});  // closes a page that has no buttons
        }
        // Gives the press or tap time to take effect before the loop tests the screen again.
        Game::Wait(Game::kIdleFrameSeconds, Game::kIdleFrameSeconds);
    }
}

bool moves::TakeNewTasks() {
    const auto isWaiting = [] {
        return std::ranges::any_of(TaskModel::CurrentTaskList(), &TaskGameData::AwaitsSuccessor);
    };
    if (!isWaiting()) return false;
    Game::Press("taskButton");
    Game::Wait(4, Game::kIdleFrameSeconds);
    // True only if no task is waiting any more; one that still waits makes the move count as
    // failed.
    return !isWaiting();
}

bool moves::MergeCreatures() {
    constexpr std::size_t kEnoughHands = 10;
    if (Player().Level() < MainScreenDoors::OpenRightButtonLevel) return false;
    // This list is a copy, so its size can be compared with the number of creatures after the
    // merge.
    const Objects all = Creatures();
    const auto found = std::ranges::find_if(all, [&](const MapObject* each) {
        // A crowd makes merging urgent, and the limit grows with the level: at level 8 it takes 19
        // creatures. Above 10, creatures saved for a task are urgent too. Urgent merges need three
        // equal creatures, others wait for five.
        const bool isUrgent =
            all.size() > kEnoughHands + Player().Level() || (all.size() > kEnoughHands && IsSavedForTask(*each));
        return IsFreeToMerge(*each) && std::ranges::count(all, each->Id(), &MapObject::Id) >= (isUrgent ? 3 : 5);
    });
    if (found == all.end()) return false;
    Game::Press("monsterButton");
    Glance();
    const auto& list = MonsterIllustrationMsgModel::currentOperatingMonsterList();
    // The position in this list is also the row of the creature's card, so the list is read after
    // the handbook has opened.
    const auto row = std::ranges::find(list, *found);
    if (row == list.end()) return false;
    const SceneObject& card = Game::Row(static_cast<int>(row - list.begin()), "creatureList");
    const auto& button = card.Get<MonsterHandbookItem>()->mergeButton->Object();
    if (!button.IsActive()) return false;  // may be hidden while creatures enter or leave a house
    Game::Tap(Simulated::ScreenPointOf(button).value());
    Game::Wait(3, Game::kIdleFrameSeconds);
    // A merge leaves fewer creatures than the copy holds; the tap alone proves nothing.
    return Creatures().size() < all.size();
}

bool moves::BuyEggs() {
    constexpr int kClutch = 3;
    ShopUIModel::Entries eggs = ShopUIModel::EggShopList();
    // `CanPay` would also accept stone, so the currency is tested separately: eggs are bought for
    // gold only.
    std::erase_if(eggs, [](const auto& egg) {
        return static_cast<PlayerDataType>(egg->Currency()) != PlayerDataType::CurrentGold || !CanPay(*egg);
    });
    if (eggs.empty() || FreeCells() < 2 * kClutch) return false;
    const auto cheapest = *std::ranges::min_element(eggs, {}, &CommonShopGameData::Price);
    // Waits until the gold covers three eggs or half of what the player can hold, so that a low
    // ceiling cannot block the purchase for good. At a price of 100 and a ceiling of 400, 200 gold
    // is enough, and `Buy` then gets two eggs.
    const bool isWorthTheWay =
        Player().CurrentGold() >= std::min(kClutch * cheapest->Price(), Player().GoldCeiling() / 2);
    return isWorthTheWay && Buy("eggTab", cheapest, kClutch);
}

bool moves::BuyHouse() {
    constexpr int kSleepersInAHouse = 3;
    const Objects houses = Usable([](const MapObject& each) { return each.ObjectType() == kHouses; });
    // Four houses suffice for 12 creatures, and the 13th calls for another. A house that a task
    // wants also justifies a purchase, because it has to be kept or raised.
    const bool isNeeded = std::ssize(houses) * kSleepersInAHouse < std::ssize(Creatures()) ||
                          std::ranges::any_of(houses, [](const MapObject* each) { return IsSavedForTask(*each); });
    // An unfinished foundation blocks the purchase, so one building is started at a time.
    if (!isNeeded || FreeCells() < kRoomToBuild || CountOfKind(MapObject::Foundation_ObjectType) > 0) return false;
    return Buy("buildingTab", ShopUIModel::BuildingShopDic().at(kDen), 1);
}

// Unlike a house, the sapling needs no demand. Room, money and the pause in the gardener's table
// are what limit it.
bool moves::BuySacredTree() {
    if (FreeCells() < kRoomToBuild || CountOfKind(MapObject::Foundation_ObjectType) > 0) return false;
    return Buy("buildingTab", ShopUIModel::BuildingShopDic().at(kSacredSapling), 1);
}

bool moves::TakeDailyChest() {
    const SceneObject& tree = *MapMgr::Instance()->dailyReward;
    if (!tree.IsActiveInTree()) return false;
    const int before = CountOfKind(MapObject::OBJECT_TYPE_PLUNDER_CHEST);
    // The camera has to move first, because the tap below needs the tree's point on the screen.
    Game::LookAt(tree.Position(), tree.Position());
    Game::Tap(Game::OnScreen(tree.Position() + Vec3(0, 0.6f, 0)));
    Glance();
    // This window does not have to appear, so its absence is no failure; the number of chests
    // decides.
    if (Game::CanPress("haveNextChest_ReceiveButton")) Game::Press("haveNextChest_ReceiveButton");
    return CountOfKind(MapObject::OBJECT_TYPE_PLUNDER_CHEST) > before;
}

bool moves::PlayChapter() {
    if (Player().Level() < MainScreenDoors::OpenChapterLevel) return false;
    const auto chapter = NextChapter();
    // The null test must come first. Action points equal to the cost are enough.
    if (!chapter || Player().CurrentAP() < chapter->needAP) return false;
    Traveller::Win(chapter->id);
    return true;
}
