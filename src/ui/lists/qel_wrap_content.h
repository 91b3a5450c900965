#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_direction.h"

class QelWrapContentItem;
class ScrollView;

/// A list or grid of any length, which creates only the visible rows and reuses them. Add it to the object of the
/// `ScrollView`, and fill the rows in a handler:
///
///     list->InitializeWrapContent();
///     list->Event_OnRefreshWrapContentItem.Add([this](SceneObject& row, int index) { ... });
///     list->RefreshWrapContent(mails.size(), true);
class QelWrapContent : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Raised once for each new row object, so that a handler can connect its buttons.
    Event<void(SceneObject&)> Event_OnCreateWrapContentItem;
    /// Raised when a row must show the data at the given index.
    Event<void(SceneObject&, int)> Event_OnRefreshWrapContentItem;
    /// The handler returns the size of each row. Needed only if rows have different sizes; ignored in a grid.
    Event<Vec2(int)> Event_OnCalculateItemSize;
    Event<void()> Event_OnScrolling;
    Event<void()> Event_OnBeginDrag;

    /// Sets up the list. Happens by itself when the list first becomes active. Call this to use the list earlier;
    /// further calls do nothing.
    void InitializeWrapContent();
    /// Fills all visible rows. Calculates the layout again if the count has changed or `forceUpdateData` is true.
    void RefreshWrapContent(int count, bool forceUpdateData);

    /// The next four functions scroll a row to the start or to the middle of the view. They do nothing if there is no
    /// such row. Those without an animation return the new position of the content. `isBeginOrEnd` is ignored.
    Vec2 MoveToTargetPosition(int index, bool isBeginOrEnd);
    Tween MoveToTargetPositionAnimated(int index, bool isBeginOrEnd);
    Vec2 MoveTargetToCenter(int index);
    Tween MoveTargetToCenterAnimated(int index);

    /// Returns the row that currently shows the data with this index, or null if none does.
    QelWrapContentItem* GetItem(int index) const;
    std::vector<QelWrapContentItem*> ItemList() const;
    /// Returns the index of the row nearest to the middle of a gallery, or nullopt if it shows none.
    std::optional<int> MiddleIndex() const;

    Rectangle* Content() const;
    void SetContent(Rectangle* content);
    ScrollView* ScrollRect() const;
    QelDirection Direction() const { return direction; }
    bool UseGalleryMode() const { return useGalleryMode; }
    bool IsScrollStop() const { return isScrollStop; }
    void SetIsScrollStop(bool stopped) { isScrollStop = stopped; }
    Vec2 ContentOffset() const;
    void SetContentOffset(Vec2 offset);

    /// Shows as many rows as the layout's `dataCount` says. Works only before `InitializeWrapContent`, which resets the
    /// count.
    void Preview();
    /// Destroys all rows.
    void Clear();
    /// Updates the sizes and positions of all rows in a gallery.
    void ForceRefreshItemForGallery();

    void Created() override { InitializeWrapContent(); }
    void Step(float seconds) override;
    unsigned PointerUses() const override;
    void DragBegins(const PointerEvent&) override { Event_OnBeginDrag(); }

    Ref<SceneObject> item;  ///< the pattern that each row is a copy of

private:
    // In the functions below, distances are measured along the list, from the edge where the list starts.
    float Along(Vec2 v) const { return IsHorizontal(direction) ? v.x : v.y; }
    float Sign() const { return IsForward(direction) ? 1.0f : -1.0f; }
    /// number of items side by side, across the direction of scrolling
    int Lines() const { return IsHorizontal(direction) ? row : column; }
    bool IsGrid() const { return row > 1 || column > 1; }
    float StartPadding() const;
    float EndPadding() const;
    float Length() const;
    float FirstStart() const;
    /// a row's pivot along the list: 0 at the edge nearer to the start of the list, 1 at the opposite edge
    float Pivot() const;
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

    /// Updates the list if its view has changed its size. Returns true if there is a row with this index.
    bool PrepareMove(int index);
    bool IsLaidOut(int index) const { return index >= 0 && index < static_cast<int>(starts.size()); }
    float CalculateContentPositionByIndex(int index) const;
    float CalculateContentCenterOnPosition(int index) const;
    Vec2 JumpTo(float scrolled);
    Tween GlideTo(float scrolled, float shortest, float longest);
    void MovingTweenerUpdate() { UpdateItemInViewRange(false); }

    // For galleries, in which rows shrink and fade with their distance from the middle.
    static constexpr float kLeastGalleryScale = 0.2f;
    float GalleryScale(float distance) const;
    void UpdateItemInViewRangeForGallery();
    float GalleryCenter(int index) const;

    QelDirection direction = QelDirection::LeftToRight;
    /// If true, scrolling fills all visible rows again, not only those that have just appeared.
    bool forceRefresh = true;
    Vec2 spacing;
    Padding padding;
    int dataCount = 0;
    int row = 1, column = 1;
    bool centersFew = false;  ///< centres the rows if they do not fill the view
    bool useGalleryMode = false;
    /// If true, the list reacts to scrolling only when the scroll position, rounded to 1%, has changed.
    bool jugeDrag = false;
    Curve galleryItemScaleCurve{{{0, 1}}}, galleryItemAlphaCurve{{{0, 1}}};

    struct Shown {
        int index;
        Ref<QelWrapContentItem> item;
    };
    std::vector<Shown> usingWrapContentItemList;  ///< sorted by index
    /// active rows that wait for new data: new rows, and rows that have left the view
    std::deque<Ref<QelWrapContentItem>> willUsingWrapContentItemList;
    std::deque<Ref<QelWrapContentItem>> recycledWrapContentItemList;  ///< inactive
    std::vector<Vec2> sizes;
    std::vector<float> starts;  ///< distance of each row's start edge from the start of the list

    Vec2 itemSize, itemPivot;
    Vec2 patternPlace;  ///< position of `item`, from the content's corner where the rows start
    Vec2 viewPortSize;  ///< the size of the view that the layout was made for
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
