/*
 * Moves a hand from one cell to another in an endless loop, stretching a line behind it.
 * `InitData` turns the cells into world positions and starts `PlayAnimation`, which calls itself
 * again when its sequence completes, until `Hide` or a new `InitData` kills the sequence.
 */
#include "features/chapters/scene/chapter_tip_hand_object.h"

#include <cmath>
#include <numbers>

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "map/board/map_mgr.h"

template class RegisterClass<ChapterTipHandObject>;

namespace {
constexpr float kHandScale = 1.5f;
// Horizontal scale at which the picture of the line is one world unit long.
constexpr float kLinesInAUnit = 3.5f;
constexpr float kHoldSeconds = 0.3f;
}  // namespace

void ChapterTipHandObject::Created() {
    skeleton->Object().SetLocalScale({kHandScale, kHandScale, kHandScale});
}

void ChapterTipHandObject::InitData(Point startPoint, Point endPoint) {
    slide.Kill();
    from = startPoint;
    to = endPoint;
    Object().SetActive(true);
    const Vec3 start = MapMgr::GetWorldPosByPointCenter(from), end = MapMgr::GetWorldPosByPointCenter(to);
    // The slide time grows with the logarithm of the distance: 4 units give about 1.66, and so a
    // slide of 0.5 seconds. Distances below 1 count as 1, which keeps the logarithm from going
    // negative.
    PlayAnimation(start, end, std::log(std::max(Distance(start.XY(), end.XY()), 1.0f)) * 1.2f);
}

void ChapterTipHandObject::Hide() {
    slide.Kill();
    Object().SetActive(false);
}

void ChapterTipHandObject::PlayAnimation(Vec3 startPos, Vec3 endPos, float value) {
    const Vec3 way = endPos - startPos;
    const auto place = [this, startPos, way](float share) {
        skeleton->Object().SetPosition(startPos + way * share);
        // The line's centre lies halfway between start and hand, so its ends touch both.
        lineTran->SetPosition(startPos + way * (share / 2));
        lineTran->SetLocalScale({std::hypot(way.x, way.y) * share * kLinesInAUnit, 1, 1});
    };
    skeleton->Play(0, "Slide", false);
    lineTran->SetAngle(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    // Resets hand and line before the first hold; otherwise a repeat would hold at the end
    // position.
    place(0);
    slide = Sequence::Start();
    slide.Wait(kHoldSeconds).Append(TweenValue(0.0f, 1.0f, value * 0.3f, place).SetEase(Ease::Linear));
    slide.Wait(kHoldSeconds).SetTarget(*this).OnComplete([=, this] { PlayAnimation(startPos, endPos, value); });
}
