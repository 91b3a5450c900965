// The stars of miracles and factories, and the experience that earns them.

#include <numeric>

#include "config/rows/island_rows.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/objects/widgets/object_grade_star.h"

namespace {
// Tracks an object's experience towards its stars and shows the result on a star bar.
// `InitUpGradeData` has to run first, because it loads the star data and the list of experience
// per star that the calculations read. The state stores the total over all stars, while
// `SetServerMapObjectExp` and `ServerMapObjectExp` deal in the part inside the current star and
// convert with the sums from `ExpOfStars`. This timer is a single variable for all pieces, so a
// new delayed close replaces the one held for an earlier piece.
constinit OwnedTimer closeUpgradeTimer;
}

void IslandPiece::InitUpGradeData(int star, std::int64_t exp) {
    const int id = Owner().Id();
    state.mSUpgradeData = state.ruinFactoryData = MSModel::GetUpgradeData(id, std::max(star, 1));
    state.upgradeSmallLevelList = MSModel::GetUpGradeProgress(id).second;
    // Has to follow the two loads above, since the setter adds the experience of the earlier
    // stars. With a list of 10, 20, 30, a `starLevel` of 3 and an `exp` of 5, it stores 10 + 20 +
    // 5 = 35.
    SetServerMapObjectExp(std::max<std::int64_t>(exp, 0));
    if (star >= (IsMiracle() ? MSModel::kTopMiracleStar : MSModel::kTopFactoryStar)) state.isTopMapObject = true;
    InitUpgrade();
}

std::int64_t IslandPiece::ExpOfStars(int count) const {
    const auto first = state.upgradeSmallLevelList.begin();
    // The clamp makes a negative count sum nothing and a huge one sum the whole list, which
    // `MapObjectMaxExp` relies on.
    return std::accumulate(first, first + std::clamp(count, 0, static_cast<int>(state.upgradeSmallLevelList.size())),
                           std::int64_t{0});
}

std::int64_t IslandPiece::MapObjectMaxExp() const {
    return ExpOfStars(std::numeric_limits<int>::max());
}

std::int64_t IslandPiece::MapObjectMaxExpForStar() const {
    return ExpOfStars(state.mSUpgradeData ? state.mSUpgradeData->starLevel : 0);
}

void IslandPiece::GainStar() {
    // Needs loaded star data. The stored total stays as it is, so surplus carries over: with 10
    // for the first star, a total of 12 reads as 2 after the step to star 2.
    state.mSUpgradeData = MSModel::GetUpgradeData(Owner().Id(), state.mSUpgradeData->starLevel + 1);
}

std::int64_t IslandPiece::ServerMapObjectExp() const {
    return std::max<std::int64_t>(
        state.mapObjectExp - ExpOfStars(state.mSUpgradeData ? state.mSUpgradeData->starLevel - 1 : 0), 0);
}

void IslandPiece::SetServerMapObjectExp(std::int64_t exp) {
    state.mapObjectExp = exp + ExpOfStars(state.mSUpgradeData ? state.mSUpgradeData->starLevel - 1 : 0);
}

float IslandPiece::MapObjectExpProgress() const {
    const auto stars = static_cast<int>(state.upgradeSmallLevelList.size());
    if (!state.mSUpgradeData || state.mSUpgradeData->targetProgress == 0 || state.mSUpgradeData->starLevel > stars)
        return 1;
    // Finished stars count whole and the current one by its share: star 2 of 4, half full, gives
    // (1 + 0.5) / 4 = 0.375.
    return (static_cast<float>(state.mSUpgradeData->starLevel - 1) + MapObjectExpStarProgress()) /
           static_cast<float>(stars);
}

float IslandPiece::MapObjectExpStarProgress() const {
    if (!state.mSUpgradeData || state.mSUpgradeData->targetProgress == 0) return 1;
    return std::min(static_cast<float>(ServerMapObjectExp()) / static_cast<float>(state.mSUpgradeData->targetProgress),
                    1.0f);
}

void IslandPiece::InitUpgrade() {
    ObjectGradeStar& bar = GradeStar();
    bar.Object().SetActive(true);
    if (state.isTopMapObject)
        return bar.Init(1, (IsMiracle() ? MSModel::kTopMiracleStar : MSModel::kTopFactoryStar) - 1);
    bar.Init(MapObjectExpProgress(), static_cast<int>(state.upgradeSmallLevelList.size()));
}

void IslandPiece::CloseUpgrade() {
    if (gradeStar) gradeStar->Object().SetActive(false);
}

void IslandPiece::CloseUpgrade(float delay) {
    closeUpgradeTimer = TimerMgr::OpenOneTimerWithSecond(delay, [piece = PooledRef(this)] {
        if (piece) piece->CloseUpgrade();
    });
}
