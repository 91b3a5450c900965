// The part of `MSNpcModel` that picks a random order for an islander.

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"

namespace {
constexpr int kNormal = 1, kTimed = 2;
// A draw from 0 to 99 is compared with this number, so 76 of 100 orders use the surplus fruit
// while there is one.
constexpr int kSurplusPercent = 76;
constexpr Article kGuideNeed{96101, 2};

// Normal orders pass the first test for everyone. Timed orders need a positive weight in the
// islander's date row, which is read only for them. The level range includes both ends: {3, 5}
// admits levels 3, 4 and 5. With fewer than two entries there is no level limit.
bool Fits(const OrderData& order, const MSNpcData& npc) {
    if (order.type != kNormal && !(order.type == kTimed && npc.date->timeOrderWeight > 0)) return false;
    const auto& levels = order.characterLevel;
    return levels.size() < 2 || (levels[0] <= npc.level && npc.level <= levels[1]);
}

// Draws one fitting row, with a chance proportional to its weight, or returns null if no row fits.
// With weights 10, 30 and 60, a lot of 25 is not below 10, becomes 15, and is below 30, so the
// second row wins.
RowPtr<OrderData> DrawRow(const MSNpcData& npc) {
    std::vector<RowPtr<OrderData>> candidates;
    int total = 0;
    for (const auto& order : TableDataMgr::GetAllOrderDatas()) {
        if (!Fits(*order, npc)) continue;
        candidates.push_back(order);
        total += order->weight;
    }
    if (candidates.empty()) return nullptr;
    int lot = RandomInt(0, total);
    for (const auto& order : candidates) {
        if (lot < order->weight) return order;
        lot -= order->weight;
    }
    // Reached when no lot falls below a weight, for example when all the candidates weigh 0.
    return candidates.front();
}

/// Picks the kinds of fruit that the order needs. If the player has too much of one kind, the order usually needs only
/// this kind.
std::vector<Article> DrawNeeds(const OrderData& order) {
    const int surplus = MSModel::CheckData();
    const bool usesSurplus = surplus > 0 && RandomInt(0, 100) < kSurplusPercent;
    const std::vector<int> fruits = MSHandBookModel::GetCanOutPutCropFruit();
    std::vector<int> unused = fruits;
    std::vector<Article> needs;
    for (const int count : order.needItemCount) {
        // Kinds do not repeat until each fruit has been used. With two fruits and three counts,
        // the third count draws from the full list again.
        const std::vector<int>& choice = unused.empty() ? fruits : unused;
        const int drawn = RandomInt(0, static_cast<int>(choice.size()));
        const int material = usesSurplus ? surplus : choice[drawn];
        // `choice` refers to `unused` here, so the material must be read before this line erases
        // it.
        if (!unused.empty()) unused.erase(unused.begin() + drawn);
        // Equal kinds share one line: with a surplus fruit, the counts {2, 3} become a single need
        // of 5.
        if (const auto line = std::ranges::find(needs, material, &Article::id); line != needs.end()) {
            line->count += count;
        } else {
            needs.push_back({material, count});
        }
    }
    return needs;
}
}  // namespace

// The guide islander gets fixed orders while its tutorials are open, and other cases go to the
// weighted draw. The row of the result is null if nothing fits or a fixed row is missing, so
// callers must check it.
MSNpcModel::DrawnOrder MSNpcModel::RandCreateOrder(const MSNpcData& npc) {
    const bool learnsOrders = !GuideProgress::IsTutorialComplete(TutorialSection::MSNpcOrderGuide);
    const bool learnsRuins = !GuideProgress::IsTutorialComplete(TutorialSection::MSCollectTipFinishGuide);
    DrawnOrder order;
    if (npc.npcType == kGuideNpc && learnsOrders && npc.level == 1) {
        order = {TableDataMgr::GetSingleOrderData(kFirstGuideOrder), {kGuideNeed}};
    } else if (npc.npcType == kGuideNpc && ((learnsOrders && npc.level == 2) || learnsRuins)) {
        order = {TableDataMgr::GetSingleOrderData(kSecondGuideOrder), {kGuideNeed}};
    } else if (const auto row = DrawRow(npc)) {
        order = {row, DrawNeeds(*row)};
    }
    if (order.row) {
        TDGAModel::UserRightEvent(SelfEvent::MS_GetOrderCount, "统计玩家获取该订单的次数", TextOf(order.row->id));
    } else {
        Debug::LogErrorFormat("No order fits the islander {0}", npc.npcId);
    }
    return order;
}
