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
    Own,      ///< the child keeps its own size
    Content,  ///< the preferred size of the child's text or inner layout
    Fill,     ///< along the row or column: an equal share of the space; across it: all of the space
};
BOOST_DESCRIBE_ENUM(ChildSize, Own, Content, Fill)

/// Arranges the active children of an object in a row, a column or a grid, in the order of the tree. Changes take
/// effect before the next frame is drawn, or as soon as a size or position is read.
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
    /// Chooses whether the rectangle takes the width and height of its content.
    void SetFits(bool width, bool height);

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    bool FitsWidth() const override { return fitsWidth; }
    bool FitsHeight() const override { return fitsHeight; }

    void TurnedOn() override;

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
    int columns = 0;  ///< only for grids; 0 means as many as fit
    ChildSize childWidth = ChildSize::Own, childHeight = ChildSize::Own;
    bool fitsWidth = false, fitsHeight = false;

    BOOST_DESCRIBE_CLASS(AutoLayout, (Component),
                         (kind, spacing, padding, alignment, cellSize, columns, childWidth, childHeight, fitsWidth,
                          fitsHeight),
                         (), ())
};
