/*
 * Measures the children of a layout object and gives them their places in a row, a column or a
 * grid. PreferredWidth and PreferredHeight work out the space that the content needs without
 * moving a child. SetWidths hands out widths, and Arrange then sets positions and heights. That
 * order matters, because a child's preferred height is asked for at its current width, and
 * ArrangeLine takes the widths as it finds them. The setters store a value and report a real
 * change to the object's rectangle.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

namespace {
// Skips children that are inactive, have no rectangle or are out of the layout. Counting,
// measuring and placing all go through here, so that they agree on which children take part.
template <class F>
void ForEachChild(const SceneObject& object, F f) {
    for (const SceneObject* child : object.Children()) {
        Rectangle* rectangle = child->IsActive() ? child->GetRectangle() : nullptr;
        if (rectangle && !rectangle->IsOutOfLayout()) f(*rectangle);
    }
}

int CountChildren(const SceneObject& object) {
    int count = 0;
    ForEachChild(object, [&](Rectangle&) { ++count; });
    return count;
}

/// Returns the width that a child needs. A `Fill` child without a preferred width needs 0.
float AskedWidth(const Rectangle& child, ChildSize rule) {
    if (rule == ChildSize::Own) return child.Width();
    if (const auto* content = child.Object().Get<SizedContent>()) return content->PreferredWidth();
    // Without a `SizedContent` component there is nothing to measure, so `Content` falls back to
    // the child's own width.
    return rule == ChildSize::Fill ? 0 : child.Width();
}

// Content is measured at the child's current width, so the width has to be final before this is
// called.
float AskedHeight(const Rectangle& child, ChildSize rule) {
    if (rule == ChildSize::Own) return child.Height();
    if (const auto* content = child.Object().Get<SizedContent>()) return content->PreferredHeight(child.Width());
    return rule == ChildSize::Fill ? 0 : child.Height();
}

// Three children with a spacing of 10 have two gaps, so 20. The lower limit keeps an empty layout
// from getting a negative length.
constexpr float Gaps(int count, float spacing) {
    return static_cast<float>(std::max(count - 1, 0)) * spacing;
}

/// How the children of a row or column share the room along one axis.
struct Lengths {
    float total = 0;  ///< length of all children and gaps together
    float share = 0;  ///< length of each child with `ChildSize::Fill`
};
// With `Fill`, three children in a room of 320 with a spacing of 10 get (320 - 20) / 3 = 100 each.
// If the gaps alone exceed the room, the share is 0. With the other rules `room` is not used, and
// the total is what the children ask for.
template <class Asked>
Lengths Share(const SceneObject& object, float room, float spacing, ChildSize rule, Asked asked) {
    const int count = CountChildren(object);
    Lengths lengths{.total = Gaps(count, spacing), .share = 0};
    if (rule == ChildSize::Fill && count > 0) {
        lengths.share = std::max(0.0f, room - lengths.total) / static_cast<float>(count);
        lengths.total += lengths.share * static_cast<float>(count);
    } else {
        ForEachChild(object, [&](Rectangle& child) { lengths.total += asked(child, rule); });
    }
    return lengths;
}
}  // namespace

template class RegisterClass<AutoLayout>;

// Returns at least 1, so callers can divide by it. A fixed number of columns wins, even if there
// are fewer children.
int AutoLayout::ColumnsFor(float width, int children) const {
    if (columns > 0) return columns;
    const float step = cellSize.x + spacing.x;
    // If the rectangle takes its width from the content, the width cannot limit the columns, so
    // all children go into one row. A step of 0 or less must not reach the division below.
    if (fitsWidth || step <= 0) return std::max(children, 1);
    // Add 0.01 because of rounding errors, so that a width of exactly five cells holds five cells.
    const float fitting = std::floor((width - padding.left - padding.right + spacing.x + 0.01f) / step);
    // The last cell has no gap after it, which is why one spacing was added to the width: five
    // cells of 100 with gaps of 10 need 540, and (540 + 10) / 110 = 5.
    return static_cast<int>(Clamp(fitting, 1, static_cast<float>(std::max(children, 1))));
}

float AutoLayout::PreferredWidth() const {
    const SceneObject& object = Object();
    const float edges = padding.left + padding.right;
    const int count = CountChildren(object);
    if (kind == LayoutKind::Grid) {
        // Without a fixed number of columns, the grid asks for room for all children side by side.
        // Columns that would stay empty are not counted.
        const int across = std::min(columns > 0 ? columns : count, count);
        return edges + static_cast<float>(across) * cellSize.x + Gaps(across, spacing.x);
    }
    float sum = 0, widest = 0;
    ForEachChild(object, [&](Rectangle& child) {
        const float width = AskedWidth(child, childWidth);
        sum += width;
        widest = std::max(widest, width);
    });
    return edges + (kind == LayoutKind::Row ? sum + Gaps(count, spacing.x) : widest);
}

float AutoLayout::PreferredHeight(float width) const {
    const SceneObject& object = Object();
    const float edges = padding.top + padding.bottom;
    const int count = CountChildren(object);
    if (kind == LayoutKind::Grid) {
        const int across = ColumnsFor(width, count);
        // Rounds up, so that an incomplete last row counts: 7 children in 3 columns give (7 + 2) /
        // 3 = 3 rows.
        const int rows = (count + across - 1) / across;
        return edges + static_cast<float>(rows) * cellSize.y + Gaps(rows, spacing.y);
    }
    float sum = 0, highest = 0;
    ForEachChild(object, [&](Rectangle& child) {
        const float height = AskedHeight(child, childHeight);
        sum += height;
        highest = std::max(highest, height);
    });
    // Along a column the heights add up; in a row the highest child decides.
    return edges + (kind == LayoutKind::Column ? sum + Gaps(count, spacing.y) : highest);
}

void AutoLayout::Arrange(Vec2 size) const {
    if (kind == LayoutKind::Grid) {
        ArrangeGrid(size);
    } else {
        ArrangeLine(size);
    }
}

void AutoLayout::ArrangeGrid(Vec2 size) const {
    const int count = CountChildren(Object());
    const int across = ColumnsFor(size.x, count), rows = (count + across - 1) / across;
    // Only occupied columns count for the block's width; otherwise two children in a grid of five
    // columns would not be centred.
    const int used = std::min(across, count);
    const Vec2 block{static_cast<float>(used) * cellSize.x + Gaps(used, spacing.x),
                     static_cast<float>(rows) * cellSize.y + Gaps(rows, spacing.y)};
    const Vec2 corner = BlockCorner(size, block);
    int column = 0, row = 0;
    ForEachChild(Object(), [&](Rectangle& child) {
        const Vec2 way = (cellSize + spacing) * Vec2{static_cast<float>(column), static_cast<float>(row)};
        // Rows fill from the top, but y grows upwards. With two rows of 100 and a gap of 10 the
        // block is 210 high, so the first row starts at 110 above the corner and the second at 0.
        child.TakeArea({corner.x + way.x, corner.y + block.y - cellSize.y - way.y}, cellSize);
        if (++column == across) column = 0, ++row;
    });
}

/// Aligns a block of children inside the padding and returns the block's bottom-left corner.
Vec2 AutoLayout::BlockCorner(Vec2 size, Vec2 block) const {
    // With a room of 300, a block of 200 and an alignment of 0.5, the block starts 50 after the
    // padding. If the block is larger than the room, the difference is negative and the block
    // sticks out on the side away from the alignment.
    const Vec2 room{size.x - padding.left - padding.right, size.y - padding.top - padding.bottom};
    return Vec2{padding.left, padding.bottom} + (room - block) * alignment;
}

// Grids are left out because ArrangeGrid gives each child the cell size. In a column, a `Fill`
// child gets the whole room instead of a share.
void AutoLayout::SetWidths(float width) const {
    if (kind == LayoutKind::Grid || childWidth == ChildSize::Own) return;
    const float room = width - padding.left - padding.right;
    const float filling =
        kind == LayoutKind::Row ? Share(Object(), room, spacing.x, childWidth, &AskedWidth).share : room;
    ForEachChild(Object(), [&](Rectangle& child) {
        child.SetWidth(childWidth == ChildSize::Fill ? filling : AskedWidth(child, childWidth));
    });
}

void AutoLayout::ArrangeLine(Vec2 size) const {
    const bool isRow = kind == LayoutKind::Row;
    const float room = size.y - padding.top - padding.bottom;
    const Lengths heights = Share(Object(), room, spacing.y, childHeight, &AskedHeight);
    const float fillingHeight = isRow ? room : heights.share;
    // Adds up the widths that the children have now, whatever `childWidth` says, because SetWidths
    // has already applied that rule. The room of 0 has no effect with `Own`.
    const float rowWidth = isRow ? Share(Object(), 0, spacing.x, ChildSize::Own, &AskedWidth).total : 0;
    float x = BlockCorner(size, {rowWidth, 0}).x;
    // The upper edge of the next child in a column. From a top of 300, a child of height 40 starts
    // at 260, and with a spacing of 10 the next top is 250.
    float top = BlockCorner(size, {0, heights.total}).y + heights.total;
    ForEachChild(Object(), [&](Rectangle& child) {
        const Vec2 area{child.Width(),
                        childHeight == ChildSize::Fill ? fillingHeight : AskedHeight(child, childHeight)};
        // Aligns each child by itself across the line: its y in a row, its x in a column. The
        // other coordinate comes from `x` or `top`.
        const Vec2 corner = BlockCorner(size, area);
        child.TakeArea(isRow ? Vec2{x, corner.y} : Vec2{corner.x, top - area.y}, area);
        x += area.x + spacing.x;
        top -= area.y + spacing.y;
    });
}

void AutoLayout::Changed() {
    if (Rectangle* rectangle = Object().GetRectangle()) rectangle->ContentChanged();
}

void AutoLayout::TurnedOn() {
    Changed();
}

template <class T>
void AutoLayout::Set(T& field, T value) {
    // An equal value must not cause a new layout.
    if (field == value) return;
    field = value;
    Changed();
}

void AutoLayout::SetKind(LayoutKind value) {
    Set(kind, value);
}
void AutoLayout::SetSpacing(Vec2 value) {
    Set(spacing, value);
}
void AutoLayout::SetPadding(Padding value) {
    Set(padding, value);
}
void AutoLayout::SetAlignment(Vec2 value) {
    Set(alignment, value);
}
void AutoLayout::SetCellSize(Vec2 value) {
    Set(cellSize, value);
}
void AutoLayout::SetChildSizes(ChildSize width, ChildSize height) {
    Set(childWidth, width);
    Set(childHeight, height);
}
void AutoLayout::SetFits(bool width, bool height) {
    Set(fitsWidth, width);
    Set(fitsHeight, height);
}
