/*
 * Turns requests for flying icons into pooled icons and starts them. The public methods build a
 * message, and `Launch` converts its positions, takes an icon from the pool that suits the type of
 * flight, and queues it. `Step` empties the queue later, which leaves callers time to set
 * `DelayForSamePoint` or `Event_AnimationOver` on an icon they got back. Icons return through
 * `RecycleTipFly` when they land, or together through `ClearAllTipFly`.
 */
#include "map/fly_icons/ms_tip_fly_mgr.h"

#include "core/player/com_util.h"
#include "engine/draw/camera.h"
#include "engine/scene/pooled_ref.h"
#include "engine/scene/register.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/fly_icons/ms_tip_fly_ui.h"
#include "map/fly_icons/ms_tip_fly_world.h"
#include "map/objects/map_object.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<MSTipFlyMgr>;

constinit Ref<MSTipFlyMgr> MSTipFlyMgr::instance;

namespace {
using enum MSTipFlyType;
using Icons = std::vector<Ref<MSTipFly>>;

constexpr float kNamedScale = 0.6f, kItemScale = 0.9f, kLargeScale = 1.2f;

/// Icons that start in the next frame.
constinit std::vector<PooledRef<MSTipFly>> tipList;

// Converts the positions in `message` to the space in which the icon will fly, and takes an icon
// from the matching pool. Flights that end on the map stay in world coordinates, and the others
// change to positions on `flyCanvas`.
Ref<MSTipFly> Take(MSTipFlyMessage& message, MSTipFlyType type) {
    const CameraGestureMgr& cameras = *CameraGestureMgr::Instance();
    if (type == UIToMap)
        message.startPos = cameras.gameCamera->ScreenToWorld(cameras.uiCamera->WorldToScreen(message.startPos));
    if (type == UIToMap || type == MapToMap) return PoolMgr_MSTipFlyWorld::GetMSTipFlyWorld();

    const MSTipFlyMgr& layer = *MSTipFlyMgr::Instance();
    // The start needs the camera that shows it. Both types that get here end in a window, so the
    // end uses the camera of the windows.
    const Camera& startCamera = type == MapToUI ? *cameras.gameCamera : *cameras.uiCamera;
    message.startPos = ComUtil::WorldToCanvasPosition(*layer.flyCanvas, startCamera, message.startPos);
    message.endPos = ComUtil::WorldToCanvasPosition(*layer.flyCanvas, *cameras.uiCamera, message.endPos);
    return PoolMgr_MSTipFlyUI::GetMSTipFlyUI(layer.flyParent.Get());
}

/// Creates an icon that starts in the next frame. Returns null if the main scene is not loaded.
Ref<MSTipFly> Launch(MSTipFlyMessage message, MSTipFlyType type, float scale) {
    if (!MSTipFlyMgr::Instance() || !CameraGestureMgr::Instance()) return nullptr;
    const Ref<MSTipFly> icon = Take(message, type);
    // A pooled icon may still hold the handler of its last flight, which would otherwise run for
    // this one.
    icon->Event_AnimationOver = nullptr;
    icon->SetData(std::make_shared<MSTipFlyMessage>(std::move(message)), scale);
    MSTipFlyMgr::AddTipFly(*icon);
    return icon;
}

Icons Burst(MSTipFlyMessage message, int count, MSTipFlyType type, float scale) {
    // Replaces the amount of the item with the number of icons, from which `MSTipFlyUI` computes
    // the radius of the burst. Callbacks of a burst therefore see the number of icons here.
    message.count = count;
    message.IsBurstEffect = true;
    Icons icons;
    for (int i = 0; i < count; ++i) {
        // `Launch` takes the message by value, so each icon converts its own copy of the
        // positions. With one shared message, the second icon would convert positions that are
        // already converted.
        if (const auto icon = Launch(message, type, scale)) icons.push_back(icon);
    }
    return icons;
}

MSTipFlyMessage OfItem(Article item, Vec3 start, Vec3 end, MSTipFlyMgr::Action callback, MapObject* source = nullptr) {
    return {start, end, item.id, "", std::move(callback), item.count, false, source};
}

MSTipFlyMessage OfPicture(std::string_view name, Vec3 start, Vec3 end, MSTipFlyMgr::Action callback) {
    // The id 0 makes `MSTipFlyUI` look up the picture by name.
    return {start, end, 0, std::string(name), std::move(callback), 1, false, nullptr};
}

// Hands out the icon's own message, not a copy, so a position changed before the next `Step` still
// applies to the flight. The result is null if no icon was launched.
MSTipFlyMgr::Message MessageOf(const Ref<MSTipFly>& icon) {
    return icon ? icon->data : nullptr;
}
}  // namespace

// --- one icon

MSTipFlyMgr::Message MSTipFlyMgr::PlayFlyAnimation(Article item, Vec3 start, Vec3 end, MSTipFlyType type,
                                                   Action callback) {
    return PlayFlyAnimation(item.id, item.count, start, end, type, std::move(callback), kItemScale);
}

MSTipFlyMgr::Message MSTipFlyMgr::PlayFlyAnimation(int id, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                                   Action callback, float zoom, MapObject* source) {
    return MessageOf(Launch(OfItem({id, count}, start, end, std::move(callback), source), type, zoom));
}

MSTipFlyMgr::Message MSTipFlyMgr::PlayFlyAnimation(std::string_view iconName, Vec3 start, Vec3 end, MSTipFlyType type,
                                                   Action callback) {
    return MessageOf(Launch(OfPicture(iconName, start, end, std::move(callback)), type, kNamedScale));
}

std::pair<Ref<MSTipFly>, MSTipFlyMgr::Message> MSTipFlyMgr::PlayFlyAnimationBackTipFly(int id, int count, Vec3 start,
                                                                                       Vec3 end, MSTipFlyType type,
                                                                                       Action callback) {
    const auto icon = Launch(OfItem({id, count}, start, end, std::move(callback)), type, kLargeScale);
    return {icon, MessageOf(icon)};
}

// --- several

int MSTipFlyMgr::IconsFor(int count) {
    // Amounts up to 25 give 1 to 3 icons, and larger ones give one icon for every 25, from 4 to
    // 20: 0 gives 1, 25 gives 3, 26 gives 4, 250 gives 10, and 500 or more gives 20.
    return count < 26 ? std::clamp(count, 1, 3) : std::clamp(count / 25, 4, 20);
}

void MSTipFlyMgr::PlayFlyAnimations(Article item, Vec3 start, Vec3 end, MSTipFlyType type, Action callback, float zoom,
                                    bool, MapObject* source) {
    Burst(OfItem(item, start, end, std::move(callback), source), IconsFor(item.count), type, zoom);
}

void MSTipFlyMgr::PlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                    Action callback) {
    Burst(OfPicture(iconName, start, end, std::move(callback)), IconsFor(count), type, kNamedScale);
}

Icons MSTipFlyMgr::PlayFlyAnimationsBackTipFlys(Article item, Vec3 start, Vec3 end, MSTipFlyType type,
                                                Action callback) {
    return Burst(OfItem(item, start, end, std::move(callback)), IconsFor(item.count), type, kLargeScale);
}

void MSTipFlyMgr::PlayRealFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                        Action callback) {
    // Takes the count itself instead of `IconsFor`: a count of 10 shows 10 icons here, but 3 in
    // `PlayFlyAnimations`.
    Burst(OfPicture(iconName, start, end, std::move(callback)), std::clamp(count, 1, 20), type, kNamedScale);
}

void MSTipFlyMgr::HappyPlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                         Action callback) {
    Burst(OfPicture(iconName, start, end, std::move(callback)), std::clamp(count, 1, 25), type, kNamedScale);
}

// --- the queue

void MSTipFlyMgr::AddTipFly(MSTipFly& icon) {
    tipList.emplace_back(&icon);
}

void MSTipFlyMgr::RecycleTipFly(MSTipFly& icon) {
    // Stops the flight first, so that it cannot go on moving the icon after the pool has given it
    // to another caller.
    icon.ClearAnimation();
    // The casts are not checked, so `isUI` has to be true for icons of class `MSTipFlyUI` and
    // false for those of `MSTipFlyWorld`.
    if (icon.isUI) return PoolMgr_MSTipFlyUI::RecycleOneMSTipFlyUI(static_cast<MSTipFlyUI*>(&icon));
    PoolMgr_MSTipFlyWorld::RecycleOneMSTipFlyWorld(static_cast<MSTipFlyWorld*>(&icon));
}

// Leaves `tipList` as it is, because `Step` skips the entries whose icons were recycled.
void MSTipFlyMgr::ClearAllTipFly() {
    PoolMgr_MSTipFlyUI::RecycleAllMSTipFlyUI();
    PoolMgr_MSTipFlyWorld::RecycleAllMSTipFlyWorld();
}

/// Starts the new icons. Those with `DelayForSamePoint` start one after the other if they are at the same position as
/// the first new icon.
void MSTipFlyMgr::Step(float) {
    if (tipList.empty()) return;
    const MSTipFly* first = nullptr;
    int followers = 0;
    // Empties the queue before the loop, so that an icon added while others start goes into the
    // next round and does not change the list being walked.
    for (const auto& icon : std::exchange(tipList, {})) {
        if (!icon) continue;  // the icon has returned to its pool before it started
        // Distances below 1 count as the same position. With a `delayTime` of 0.06, three such
        // icons start after 0, 0.06 and 0.12 seconds. An icon elsewhere starts at once and does
        // not lengthen the wait of the others.
        const bool follows =
            first && icon->DelayForSamePoint && Distance(icon->data->startPos, first->data->startPos) < 1;
        if (!first) first = icon.Get();
        icon->MoveToTagert(follows ? delayTime * static_cast<float>(++followers) : 0);
    }
}
