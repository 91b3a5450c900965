// The stars of miracles and factories, and the experience that earns them.

#include <numeric>

#include "config/rows/island_rows.h"
#include "core/time/timer_mgr.h"
#include "features/island/ms_model.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/object_grade_star.h"

namespace {
constinit int closeUpgradeTimer = -1;
}

void IslandPiece::InitUpGradeData(int star, std::int64_t exp) {
    const int id = Self(this).Id();
    mSUpgradeData = ruinFactoryData = MSModel::GetUpgradeData(id, std::max(star, 1));
    upgradeSmallLevelList = MSModel::GetUpGradeProgress(id).second;
    SetServerMapObjectExp(std::max<std::int64_t>(exp, 0));
    if (star >= (IsMiracle() ? MSModel::kTopMiracleStar : MSModel::kTopFactoryStar)) isTopMapObject = true;
    InitUpgrade();
}

std::int64_t IslandPiece::ExpOfStars(int count) const {
    const auto first = upgradeSmallLevelList.begin();
    return std::accumulate(first, first + std::clamp(count, 0, static_cast<int>(upgradeSmallLevelList.size())),
                           std::int64_t{0});
}

std::int64_t IslandPiece::MapObjectMaxExp() const {
    return ExpOfStars(std::numeric_limits<int>::max());
}

std::int64_t IslandPiece::MapObjectMaxExpForStar() const {
    return ExpOfStars(mSUpgradeData ? mSUpgradeData->starLevel : 0);
}

void IslandPiece::GainStar() {
    mSUpgradeData = MSModel::GetUpgradeData(Self(this).Id(), mSUpgradeData->starLevel + 1);
}

std::int64_t IslandPiece::ServerMapObjectExp() const {
    return std::max<std::int64_t>(mapObjectExp - ExpOfStars(mSUpgradeData ? mSUpgradeData->starLevel - 1 : 0), 0);
}

void IslandPiece::SetServerMapObjectExp(std::int64_t exp) {
    mapObjectExp = exp + ExpOfStars(mSUpgradeData ? mSUpgradeData->starLevel - 1 : 0);
}

float IslandPiece::MapObjectExpProgress() const {
    const auto stars = static_cast<int>(upgradeSmallLevelList.size());
    if (!mSUpgradeData || mSUpgradeData->targetProgress == 0 || mSUpgradeData->starLevel > stars) return 1;
    return (static_cast<float>(mSUpgradeData->starLevel - 1) + MapObjectExpStarProgress()) / static_cast<float>(stars);
}

float IslandPiece::MapObjectExpStarProgress() const {
    if (!mSUpgradeData || mSUpgradeData->targetProgress == 0) return 1;
    return std::min(static_cast<float>(ServerMapObjectExp()) / static_cast<float>(mSUpgradeData->targetProgress), 1.0f);
}

void IslandPiece::InitUpgrade() {
    ObjectGradeStar& bar = GradeStar();
    bar.Object().SetActive(true);
    if (isTopMapObject) return bar.Init(1, (IsMiracle() ? MSModel::kTopMiracleStar : MSModel::kTopFactoryStar) - 1);
    bar.Init(MapObjectExpProgress(), static_cast<int>(upgradeSmallLevelList.size()));
}

void IslandPiece::CloseUpgrade() {
    if (gradeStar) gradeStar->Object().SetActive(false);
}

void IslandPiece::CloseUpgrade(float delay) {
    TimerMgr::CloseOneTimer(closeUpgradeTimer);
    closeUpgradeTimer = TimerMgr::OpenOneTimerWithSecond(delay, [node = UseRef(&Self(this).Object())] {
        if (node) node->Get<MapObject>()->CloseUpgrade();
    });
}
