#pragma once

#include <boost/describe/enum.hpp>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/ui/content.h"

class Rectangle;

enum class LayoutKind : int { Row, Column, Grid };
BOOST_DESCRIBE_ENUM(LayoutKind, Row, Column, Grid)

/// How a row or column chooses a child's size on one axis.
enum class ChildSize : int {
    Own,      ///< the child's rectangle as it is
    Content,  ///< the size that its text or inner layout prefers
    Fill,     ///< along the layout: an equal share of the room; across it: all of the room
};
BOOST_DESCRIBE_ENUM(ChildSize, Own, Content, Fill)

/// Arranges the active children of an object in a row, a column or a grid, in the order of the tree. Runs once a frame
/// if something has changed, and at once if code reads a size or position that depends on it.
class AutoLayout : public Component, public SizedContent {
public:
    void SetKind(LayoutKind kind);
    Vec2 Spacing() const { return spacing; }
    void SetSpacing(Vec2 spacing);
    void SetPadding(Padding padding);
    /// Aligns the children if there is spare room: 0 is left or bottom, 1 is right or top.
    void SetAlignment(Vec2 alignment);
    Vec2 CellSize() const { return cellSize; }
    void SetCellSize(Vec2 size);
    void SetChildSizes(ChildSize width, ChildSize height);
    /// Gives the rectangle the size of its content.
    void SetFits(bool width, bool height);

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    bool FitsWidth() const override { return fitsWidth; }
    bool FitsHeight() const override { return fitsHeight; }

    void TurnedOn() override;

    /// True if the layout sets the width of its children, whatever they prefer.
    bool DecidesWidth() const { return kind == LayoutKind::Grid || childWidth != ChildSize::Own; }
    bool DecidesHeight() const { return kind == LayoutKind::Grid || childHeight != ChildSize::Own; }

private:
    friend class Rectangle;
    template <class T>
    void Set(T& field, T value);
    void Changed();
    void Arrange(Vec2 size) const;
    void ArrangeGrid(Vec2 size) const;
    void ArrangeLine(Vec2 size) const;
    void SetWidths(float width) const;
    int ColumnsFor(float width, int children) const;
    Vec2 BlockCorner(Vec2 size, Vec2 block) const;

    LayoutKind kind = LayoutKind::Row;
    Vec2 spacing;
    Padding padding;
    Vec2 alignment{0, 1};
    Vec2 cellSize{100, 100};
    int columns = 0;  ///< of a grid; 0: as many as fit
    ChildSize childWidth = ChildSize::Own, childHeight = ChildSize::Own;
    bool fitsWidth = false, fitsHeight = false;

    BOOST_DESCRIBE_CLASS(AutoLayout, (Component),
                         (kind, spacing, padding, alignment, cellSize, columns, childWidth, childHeight, fitsWidth,
                          fitsHeight),
                         (), ())
};
