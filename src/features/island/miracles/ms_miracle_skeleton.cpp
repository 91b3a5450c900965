/*
 * Shows one of two effects on a miracle: a hint made of two parts, or a single animation that
 * plays once. `PlaceOn` attaches the widget to the miracle and takes over its layer, and
 * `ShowHint` keeps the two effects from being visible together. After the single animation a timer
 * hands the widget back to its pool.
 */
#include "features/island/miracles/ms_miracle_skeleton.h"

#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/island/island_tools.h"
#include "map/objects/map_object.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<MSMiracleSkeleton>;

void MSMiracleSkeleton::PlaceOn(MapObject& miracle, float height) {
    Object().SetParent(&miracle.Object(), Keep::Local);
    Object().SetLocalScale({1, 1, 1});
    Object().SetLocalPosition({0, height, 0});
    const auto [layer, order] = miracle.GetLayer();
    SetLayer(layer, order);
}

void MSMiracleSkeleton::SetLayer(std::string_view layerName, int order) {
    for (const auto& part : {tishiSkeleton1, tishiSkeleton2, shengxingSkeleton}) {
        part->SetSortingLayer(layerName);
        // With a miracle at order 10, `tishiSkeleton2` is drawn at 9 and the other two at 11.
        part->SetSortingOrder(part == tishiSkeleton2 ? order - 1 : order + 1);
    }
}

void MSMiracleSkeleton::ShowHint(bool isHint) {
    tishiSkeleton1->Object().SetActive(isHint);
    tishiSkeleton2->Object().SetActive(isHint);
    shengxingSkeleton->Object().SetActive(!isHint);
}

void MSMiracleSkeleton::PlayTouWeiAnimation() {
    ShowHint(true);
}

void MSMiracleSkeleton::PlayTiShiSkeleton(bool startUp) {
    ShowHint(false);
    const std::string_view animation = startUp ? "shengxing" : "touwei";
    shengxingSkeleton->Initialize();
    shengxingSkeleton->Play(0, animation, false);
    // The wait equals the length of the chosen animation. Keeping the timer in a member lets
    // `ClearAnimation` drop it.
    timer = TimerMgr::OpenOneTimerWithSecond(
        island::LengthOf(*shengxingSkeleton, animation),
        {this, [this] { PoolMgr_MSMiracleSkeleton::RecycleOneMSMiracleSkeleton(this); }});
}
