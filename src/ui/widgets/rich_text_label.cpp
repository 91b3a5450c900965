/*
 * Starts the movement and the fade of pooled labels, and hands each one back to its pool by timer.
 * Both Init methods place the object, call Begin for the text, the fade and the timer, and then
 * start their own upward movement. When the timer fires, the virtual Recycle picks the matching
 * pool.
 */
#include "ui/widgets/rich_text_label.h"

#include "core/text/hex_color.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<RichTextGameLabel>;
template class RegisterClass<RichTextLabel>;

namespace {
constexpr float kRiseSeconds = 0.8f, kFadeDelay = 0.6f, kLifeSeconds = 1.5f;
}  // namespace

void RisingLabel::Begin(std::string_view text, Color color) {
    // Stop the timer and the tweens: they are still running if the label was returned to its pool early.
    Clear();
    KillTweens(*richText);
    richText->SetText(text);
    richText->SetColor(color);
    TweenAlpha(*richText, 0, kRiseSeconds).From(1.0f).SetDelay(kFadeDelay);
    timer = TimerMgr::OpenOneTimerWithSecond(kLifeSeconds, {this, [this] { Recycle(); }});
}

void RisingLabel::Clear() {
    timer = {};
}

void RichTextGameLabel::Init(std::string_view text, Vec3 position) {
    Object().SetPosition(position);
    SceneObject& moved = richText->Object();
    Begin(text, HexColor(0xbfeb54));
    // Begin stops the tweens of the label, but the movement belongs to this object. An old
    // movement has to end before the start position is set.
    KillTweens(moved);
    moved.SetLocalPosition({0, -8, 0});
    TweenLocalPosition(moved, Axis::Y, -2, kRiseSeconds);
}

void RichTextGameLabel::Recycle() {
    PoolMgr_RichTextGameLabel::RecycleOneRichTextGameLabel(this);
}

void RichTextLabel::Init(std::string_view text, Vec3 position, SceneObject& parent) {
    Object().SetParent(&parent, Keep::World);
    Rectangle& place = *Object().GetRectangle();
    place.SetAnchoredPosition(position.XY());
    const Vec3 world = Object().Position();
    // The anchored position sets only x and y, so the depth is brought to 0 in world space
    // afterwards.
    Object().SetPosition({world.x, world.y, 0});
    Begin(text, HexColor(0xfce02b));
    KillTweens(place);
    TweenAnchored(place, Axis::Y, position.y + 20, kRiseSeconds);
}

void RichTextLabel::Recycle() {
    PoolMgr_RichTextLabel::RecycleOneRichTextLabel(this);
}
