/*
 * Turns anchors, pivot, position and size delta into a size and a local position, and runs the
 * layouts that depend on them. Changed values pass down at once: `WorkOut` applies the new size
 * and `EdgesMoved` makes the children work out theirs. Changed content is put off: `Wait` queues
 * the rectangle and tells the parent's layout, and the measuring happens in `Settle`, on the next
 * read or in `SettleAll` during the layout phase. The static count `waiting` lets `Settle` return
 * at once when nothing is queued, so it must match the `waits` flags.
 */
#include "engine/ui/rectangle.h"

#include <cmath>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace {
std::vector<Ref<Rectangle>>& WaitingList() {
    static auto* list = new std::vector<Ref<Rectangle>>;
    return *list;
}
}  // namespace

template class RegisterClass<Rectangle>;

Rectangle::~Rectangle() {
    // The entry in the waiting list stays behind and is skipped later, but the count must drop
    // now, or it would never return to 0.
    if (waits) --waiting;
}

Rectangle* Rectangle::ParentRectangle() const {
    const SceneObject* parent = HasObject() ? Object().Parent() : nullptr;
    return parent ? parent->GetRectangle() : nullptr;
}

Rect Rectangle::AnchorArea() const {
    const Rectangle* parent = ParentRectangle();
    // Without a parent the area is empty at (0, 0), so size delta and position act as plain size
    // and place.
    if (!parent) return {};
    // Measured from the parent's pivot: with a parent 200 wide, pivot 0.5 and anchors 0 and 1, the
    // area starts at -100 and spans 200.
    const Vec2 corner = (anchorMin - parent->pivot) * parent->size;
    const Vec2 span = (anchorMax - anchorMin) * parent->size;
    return {corner.x, corner.y, span.x, span.y};
}

// --- keeping size and place up to date

void Rectangle::SettleNow() const {
    // The parent goes first, because the anchor area is a share of its size.
    if (const Rectangle* parent = ParentRectangle()) parent->Settle();
    auto& self = const_cast<Rectangle&>(*this);
    if (fresh) {
        self.WorkOut();
        self.RunLayout();
    }
    if (waits) self.RunLayout();
}

void Rectangle::SettleAncestors(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (at->GetRectangle()) return at->GetRectangle()->Settle();
    }
}

void Rectangle::SettleAll() {
    // A layout may add rectangles to the list. Without a limit, two layouts that keep resizing each other would freeze
    // the game.
    auto& list = WaitingList();
    const std::size_t limit = 20 * list.size() + 1000;
    std::size_t done = 0;
    // Goes by index, because settling can append to the list and move its storage. Entries past
    // the limit stay queued for the next call.
    for (; done < list.size() && done < limit; ++done) {
        if (const Rectangle* rectangle = list[done].Get()) rectangle->Settle();
    }
    list.erase(list.begin(), list.begin() + static_cast<std::ptrdiff_t>(done));
}

void Rectangle::WorkOut() {
    // Cleared first, because `ContentChanged` and `ChildrenChanged` ignore a fresh rectangle and
    // `Settle` would start this work again.
    fresh = false;
    if (const Canvas* canvas = Object().Get<Canvas>(); canvas && canvas->CoversWindow()) canvas->Place(*this);
    const Rect area = AnchorArea();
    ApplySize(area.Size() + sizeDelta);
    ApplyPlace(area.Min() + pivot * area.Size() + position);
}

void Rectangle::ValuesChanged() {
    if (!fresh) WorkOut();
}

void Rectangle::ApplySize(Vec2 newSize) {
    if (size == newSize) return;
    // Stored before the calls below, because the children read it to find their anchor areas.
    size = newSize;
    EdgesMoved();
    ContentChanged();
    if (Rectangle* parent = ParentRectangle(); parent && !outOfLayout) parent->ChildrenChanged();
}

void Rectangle::ApplyPlace(Vec2 local) {
    SceneObject& object = Object();
    if (object.localPosition.XY() == local) return;
    object.localPosition = {local, object.localPosition.z};
    object.MarkMoved();
}

// Reverses `WorkOut`: derives size delta and position from the given area, so that working them
// out later gives the same result. With a parent 200 wide, both pivots and all anchors at 0.5,
// corner 10 and width 50 give a local x of 10 - 100 + 25 = -65. Needs a parent rectangle.
void Rectangle::TakeArea(Vec2 corner, Vec2 newSize) {
    const Rectangle& parent = *ParentRectangle();
    const Rect area = AnchorArea();
    const Vec2 local = corner - parent.pivot * parent.size + pivot * newSize;
    sizeDelta = newSize - area.Size();
    position = local - area.Min() - pivot * area.Size();
    ApplySize(newSize);
    ApplyPlace(local);
}

// --- layout

void Rectangle::ContentChanged() {
    if (!fresh && Object().Get<SizedContent>()) Wait();
}

void Rectangle::ChildrenChanged() {
    if (!fresh && Object().Get<AutoLayout>()) Wait();
}

void Rectangle::Wait() {
    // Changes that a layout makes to its own rectangle while it runs must not queue it again.
    if (waits || running) return;
    waits = true;
    ++waiting;
    WaitingList().emplace_back(this);
    if (Rectangle* parent = ParentRectangle(); parent && !outOfLayout) parent->ChildrenChanged();
}

void Rectangle::RunLayout() {
    // Cleared before measuring, because the setters used there call `Settle`, which would
    // otherwise run this layout again.
    if (std::exchange(waits, false)) --waiting;
    running = true;
    Guarded([this] { MeasureAndArrange(); }, this);
    running = false;
}

/// Sets widths before heights, because the height of a text depends on its width.
void Rectangle::MeasureAndArrange() {
    const auto* content = Object().Get<SizedContent>();
    const auto* layout = Object().Get<AutoLayout>();
    const Rectangle* parent = ParentRectangle();
    // A parent layout that decides an axis has the last word on it, so the preferred size is not
    // applied there.
    const auto* outer = parent && !outOfLayout ? parent->Object().Get<AutoLayout>() : nullptr;
    if (content && content->FitsWidth() && !(outer && outer->DecidesWidth())) SetWidth(content->PreferredWidth());
    if (layout) layout->SetWidths(size.x);
    if (content && content->FitsHeight() && !(outer && outer->DecidesHeight())) {
        SetHeight(content->PreferredHeight(size.x));
    }
    if (layout) layout->Arrange(size);
}

// --- called by the scene object

void Rectangle::LocalPositionWasSet() {
    // Settles only the parent. Settling this rectangle while it is fresh would replace the
    // position just set with one worked out from the anchors.
    if (const Rectangle* parent = ParentRectangle()) parent->Settle();
    const Rect area = AnchorArea();
    position = Object().localPosition.XY() - area.Min() - pivot * area.Size();
}

void Rectangle::ParentWasSet() {
    ValuesChanged();
}

// --- values

void Rectangle::SetAnchors(Vec2 min, Vec2 max) {
    if (anchorMin == min && anchorMax == max) return;
    Settle();
    anchorMin = min, anchorMax = max;
    ValuesChanged();
}

void Rectangle::SetAnchorsInPlace(Vec2 min, Vec2 max) {
    Settle();
    anchorMin = min, anchorMax = max;
    // Keeps the actual size: 100 wide in a parent of 200, going from anchors 0.5 and 0.5 to 0 and
    // 1, the delta changes from 100 to -100.
    sizeDelta = size - AnchorArea().Size();
    LocalPositionWasSet();
}

void Rectangle::SetPivot(Vec2 newPivot) {
    if (pivot == newPivot) return;
    Settle();
    pivot = newPivot;
    // Needed because the size stays the same, so `ApplySize` returns early and would not update
    // drawables and children.
    EdgesMoved();
    ValuesChanged();
    if (Rectangle* parent = ParentRectangle(); parent && !outOfLayout) parent->ChildrenChanged();
}

void Rectangle::SetPivotInPlace(Vec2 newPivot) {
    if (pivot == newPivot) return;
    Settle();
    const Affine place = Object().LocalPlacement();
    // Finds where the new pivot lies now in the parent's space, with the object's rotation and
    // scale included, so the rectangle does not appear to move.
    const Vec2 local = place.Apply((newPivot - pivot) * size);
    pivot = newPivot;
    EdgesMoved();
    ApplyPlace(local);
    LocalPositionWasSet();
}

/// Call this when the edges have moved relative to the pivot. Updates drawables and children.
void Rectangle::EdgesMoved() {
    for (const auto& component : Object().Components()) {
        if (auto* drawable = dynamic_cast<Drawable*>(component.get())) drawable->MarkChanged();
    }
    for (const SceneObject* child : Object().Children()) {
        // Goes one level down. Deeper rectangles follow only if a child's size changes, because
        // their places are relative to that child's pivot.
        if (Rectangle* inner = child->GetRectangle()) inner->ValuesChanged();
    }
}

Vec2 Rectangle::AnchoredPosition() const {
    Settle();
    return position;
}

void Rectangle::SetAnchoredPosition(Vec2 newPosition) {
    Settle();
    if (position == newPosition) return;
    position = newPosition;
    const Rect area = AnchorArea();
    ApplyPlace(area.Min() + pivot * area.Size() + position);
}

Vec2 Rectangle::Size() const {
    Settle();
    return size;
}

void Rectangle::SetSize(Vec2 newSize) {
    Settle();
    SetSizeDelta(newSize - AnchorArea().Size());
}

Vec2 Rectangle::SizeDelta() const {
    Settle();
    return sizeDelta;
}

void Rectangle::SetSizeDelta(Vec2 delta) {
    Settle();
    if (sizeDelta == delta) return;
    sizeDelta = delta;
    ValuesChanged();
}

Padding Rectangle::Insets() const {
    Settle();
    // The lower-left corner relative to that of the anchor area. Size delta -20, pivot 0.5 and
    // position 0 give low 10 and high -10, so left and right insets are both 10.
    const Vec2 low = position - pivot * sizeDelta, high = low + sizeDelta;
    return {.left = low.x, .right = -high.x, .top = -high.y, .bottom = low.y};
}

void Rectangle::SetInsets(Padding insets) {
    Settle();
    const Vec2 low{insets.left, insets.bottom}, high{-insets.right, -insets.top};
    sizeDelta = high - low;
    position = low + pivot * sizeDelta;
    ValuesChanged();
}

void Rectangle::SetOutOfLayout(bool out) {
    if (outOfLayout == out) return;
    outOfLayout = out;
    // Told in both cases, because the parent's layout must also close the gap when a child leaves.
    if (Rectangle* parent = ParentRectangle()) parent->ChildrenChanged();
}

Rect Rectangle::Local() const {
    Settle();
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

Rect Rectangle::BoxIn(const SceneObject& ancestor) const {
    Rect box = Local();
    // Convert step by step: a single transform through the whole window would lose precision.
    for (const SceneObject* at = &Object(); at && at != &ancestor; at = at->Parent()) {
        const Affine place = at->LocalPlacement();
        const Vec2 middle = place.Apply(box.Center());
        // Size of the box around the turned box: 100 by 20, turned by 90 degrees, becomes 20 by
        // 100.
        const Vec2 size{std::abs(place.a) * box.width + std::abs(place.c) * box.height,
                        std::abs(place.b) * box.width + std::abs(place.d) * box.height};
        box = {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
    }
    return box;
}

std::array<Vec3, 4> Rectangle::WorldCorners() const {
    const Rect r = Local();
    const SceneObject& object = Object();
    return {object.ToWorld({r.x, r.y}), object.ToWorld({r.x, r.Max().y}), object.ToWorld(r.Max()),
            object.ToWorld({r.Max().x, r.y})};
}

std::optional<Vec2> Rectangle::ScreenToLocal(Vec2 screenPoint, const Camera* camera) const {
    if (camera) return camera->ScreenToLocal(screenPoint, Object());
    return Object().ToLocal(screenPoint).XY();
}

bool Rectangle::ContainsScreenPoint(Vec2 screenPoint, const Camera* camera) const {
    const auto point = ScreenToLocal(screenPoint, camera);
    return point && Local().Contains(*point);
}

Canvas* Rectangle::GetCanvas() const {
    return Object().GetAbove<Canvas>();
}

namespace {
const FrameSystem layouts{Phase::Layout, &Rectangle::SettleAll};
}
