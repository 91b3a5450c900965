#pragma once

#include <deque>
#include <vector>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_direction.h"

class QelWrapContentItem;
class ScrollView;

/// A list or grid of any length that has widgets only for what can be seen and uses them again while it scrolls. It
/// stands on the object of the scroll view. Its owner subscribes to the refresh event once, says how much data there
/// is, and fills a row whenever the list asks for one:
///
///     list->InitializeWrapContent();
///     list->Event_OnRefreshWrapContentItem.Add([this](SceneObject& row, int index) { ... });
///     list->RefreshWrapContent(mails.size(), true);
class QelWrapContent : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    Event<void(SceneObject&)> Event_OnCreateWrapContentItem;        ///< once for each new row: wire its buttons here
    Event<void(SceneObject&, int)> Event_OnRefreshWrapContentItem;  ///< the row and the index of its data
    /// Lengths that are known beforehand; in a single line only, as are rows that set their size.
    Event<Vec2(int)> Event_OnCalculateItemSize;
    Event<void()> Event_OnScrolling;
    Event<void()> Event_OnBeginDrag;

    /// Once; owners call it because their window may set the list up before it is first active.
    void InitializeWrapContent();
    /// Fills all visible rows. The layout is made anew for another count, or when asked.
    void RefreshWrapContent(int count, bool forceUpdateData);

    /// Puts the row at the start of the view. Jumps return where the content stands then; an index without data moves
    /// nothing.
    Vec2 MoveToTargetPosition(int index, bool isBeginOrEnd);
    Tween MoveToTargetPositionAnimated(int index, bool isBeginOrEnd);
    Vec2 MoveTargetToCenter(int index);
    Tween MoveTargetToCenterAnimated(int index);

    /// The row that shows this data now, or null.
    QelWrapContentItem* GetItem(int index) const;
    std::vector<QelWrapContentItem*> ItemList() const;

    Rectangle* Content() const;
    void SetContent(Rectangle* content);
    ScrollView* ScrollRect() const;
    QelDirection Direction() const { return direction; }
    bool UseGalleryMode() const { return useGalleryMode; }
    bool IsScrollStop() const { return isScrollStop; }
    void SetIsScrollStop(bool stopped) { isScrollStop = stopped; }
    Vec2 ContentOffset() const;
    void SetContentOffset(Vec2 offset);

    /// Shows as many rows as the layout asks for.
    void Preview();
    /// Destroys all rows.
    void Clear();
    /// Brings sizes and places of a gallery to rest.
    void ForceRefreshItemForGallery();

    void Created() override { InitializeWrapContent(); }
    void Step(float seconds) override;
    unsigned PointerUses() const override;
    void DragBegins(const PointerEvent&) override { Event_OnBeginDrag(); }

    Ref<SceneObject> item;  ///< pattern of the rows, with a `QelWrapContentItem`

private:
    // Distances run along the list, from the edge where it starts; so all four directions share the
    // same formulas.
    float Along(Vec2 v) const { return IsHorizontal(direction) ? v.x : v.y; }
    float Sign() const { return IsForward(direction) ? 1.0f : -1.0f; }
    int Lines() const { return IsHorizontal(direction) ? row : column; }  ///< rows beside each other
    bool IsGrid() const { return row > 1 || column > 1; }
    float StartPadding() const;
    float EndPadding() const;
    float Length() const;
    float FirstStart() const;
    float Pivot() const;  ///< of a row, from its start edge
    Vec2 ViewSize() const;
    float ViewLength() const { return Along(ViewSize()); }
    float Scrolled() const { return -Sign() * Along(ContentOffset()); }
    float Clamped(float scrolled) const;
    Vec2 OffsetFor(float scrolled) const;
    Vec2 PositionOf(int index) const;

    void MeasurePattern();
    void LayOutContent();
    void FitToView();
    bool TakeViewSize();
    void ResetAllItemSizeDict();
    void ResetAllItemPosition(int first);
    void ResetContentSize();
    void ResetContentPosition();

    void CheckScroll(Vec2 normalized);
    void UpdateItemInViewRange(bool force);
    int CalculateItemStartIndexInViewRange() const;
    int CalculateItemEndIndexInViewRange() const;
    void UpdateItemInstanceCount(int needed);
    void UpdateItemsWithIndex(int first, int last, bool force);
    void UpdateOneItemData(QelWrapContentItem& shown, int index);
    QelWrapContentItem& MakeItem();
    void Response_ItemSizeChanged(int index, Vec2 size);

    /// Whether there is such a row to move to.
    bool PrepareMove(int index);
    bool IsLaidOut(int index) const { return index >= 0 && index < static_cast<int>(starts.size()); }
    float CalculateContentPositionByIndex(int index) const;
    float CalculateContentCenterOnPosition(int index) const;
    Vec2 JumpTo(float scrolled);
    Tween GlideTo(float scrolled, float shortest, float longest);
    void MovingTweenerUpdate() { UpdateItemInViewRange(false); }

    // A gallery: rows shrink and fade with their distance from the middle.
    static constexpr float kLeastGalleryScale = 0.2f;
    float GalleryScale(float distance) const;
    void UpdateItemInViewRangeForGallery();
    float GalleryCenter(int index) const;

    QelDirection direction = QelDirection::LeftToRight;
    bool forceRefresh = true;  ///< fills all visible rows at each step of scrolling, not only the new ones
    Vec2 spacing;
    Padding padding;
    int dataCount = 0;
    int row = 1, column = 1;
    bool centersFew = false;  ///< rows that do not fill the view stand in its middle
    bool useGalleryMode = false;
    bool jugeDrag = false;  ///< counts as stopped when it moves less than a hundredth of its length
    Curve galleryItemScaleCurve{{{0, 1}}}, galleryItemAlphaCurve{{{0, 1}}};

    struct Shown {
        int index;
        Ref<QelWrapContentItem> item;
    };
    std::vector<Shown> usingWrapContentItemList;                       ///< by index
    std::deque<Ref<QelWrapContentItem>> willUsingWrapContentItemList;  ///< active, without data
    std::deque<Ref<QelWrapContentItem>> recycledWrapContentItemList;   ///< spare
    std::vector<Vec2> sizes;
    std::vector<float> starts;  ///< distance of each row's start edge

    Vec2 itemSize, itemPivot;
    Vec2 patternPlace;  ///< of the pattern, from the corner where the content starts
    Vec2 viewPortSize;  ///< that the layout was made for
    bool supportChangeSize = true;
    bool isInitailized = false;
    bool sizeChanged = false;
    bool isScrollStop = true;
    enum class MoveDirection : int { Forward, Backward };
    MoveDirection moveDirection = MoveDirection::Forward;
    Vec2 lastNormalized, lastOffset;

    BOOST_DESCRIBE_CLASS(QelWrapContent, (Component),
                         (item, direction, forceRefresh, spacing, padding, dataCount, row, column, centersFew,
                          useGalleryMode, jugeDrag, galleryItemScaleCurve, galleryItemAlphaCurve),
                         (), ())
};
