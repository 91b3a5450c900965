/*
 * Looks up animation durations in a map that lasts as long as the program, and lends countdown
 * objects from one shared pool. The map is keyed by figure rather than by skin, and an entry is
 * filled on its first request.
 */
#include "ui/pools/pool_mgr.h"

#include <map>
#include <optional>

#include "assets/scenery/skeleton_animation_time.h"
#include "core/time/time_form_data.h"
#include "engine/base/parts.h"
#include "engine/motion/skeleton_plan.h"

namespace {
/// Returns the part of a skeleton's name that all skins of a creature have in common: "50101" for "50101_5011". Returns
/// the whole name if it does not begin with a number.
std::string FigureKey(const std::string& name) {
    // Without an underscore, `find` returns `npos` and `substr` keeps the whole name.
    const std::string start = name.substr(0, name.find('_'));
    return ReadNumber<int>(start) ? start : name;
}
}  // namespace

std::shared_ptr<SkeletonAnimationTime> PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(
    const std::shared_ptr<SkeletonPlan>& plan) {
    if (!plan) {
        Debug::LogError("传入的骨骼数据为空");
        return nullptr;
    }
    static std::map<std::string, std::shared_ptr<SkeletonAnimationTime>> timeDic;
    const std::string key = FigureKey(plan->Name());
    // A new key gets a null entry here; the reference lets the code below fill it in place.
    auto& times = timeDic[key];
    if (!times) {
        times = std::make_shared<SkeletonAnimationTime>();
        times->SetData(key, *plan);
    }
    return times;
}

GenericPool<TimeFormData>& PoolMgr_TimeFormData::TimeFormDataPool() {
    static GenericPool<TimeFormData> pool;
    return pool;
}

std::shared_ptr<TimeFormData> PoolMgr_TimeFormData::GetTimeFormData() {
    return TimeFormDataPool().GetInstance();
}

void PoolMgr_TimeFormData::RecycleOneTimeFormData(const std::shared_ptr<TimeFormData>& item) {
    const auto inUse = TimeFormDataPool().GetOutPoolList();
    // An object that is not in use, such as one already returned, is ignored here, before the pool
    // would log an error.
    if (std::ranges::find(inUse, item) == inUse.end()) return;
    const auto kept = item;
    TimeFormDataPool().RecycleInstance(kept);
    kept->Clear();
}

void PoolMgr_TimeFormData::RecycleAllTimeFormData() {
    TimeFormDataPool().RecycleAllInstance();
}
