/*
 * Shows a long list with only about as many row objects as the view needs. A refresh computes the
 * sizes of the rows, their starts and the length of the content, in this order. Then, and whenever
 * the list scrolls, a search in `starts` finds the visible range, and rows that left it are given
 * the new indices. Rows are shown, waiting for an index, or recycled and inactive. Distances count
 * from the start of the list, and `Sign()` turns them into coordinates. Nothing is laid out before
 * `InitializeWrapContent` has succeeded.
 */
#include "ui/lists/qel_wrap_content.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <ranges>

#include "engine/scene/register.h"
#include "engine/ui/glance.h"
#include "engine/ui/scroll_view.h"
#include "ui/lists/qel_wrap_content_item.h"

template class RegisterClass<QelWrapContent>;

namespace {
/// Anchors and pivot of the content, and the content's corner where the rows start.
struct Anchoring {
    Vec2 min, max, pivot, corner;
};
// The entries must keep the order of `QelDirection`, whose value is the index. The last one, for
// example, stretches the content across the top edge of the view and starts the rows in the top
// left corner.
constexpr Anchoring kAnchorings[] = {
    {{0, 0}, {0, 1}, {0, 0.5f}, {0, 1}},  // LeftToRight
    {{1, 0}, {1, 1}, {1, 0.5f}, {1, 1}},
    {{0, 0}, {1, 0}, {0.5f, 0}, {0, 0}},
    {{0, 1}, {1, 1}, {0.5f, 1}, {0, 1}},  // TopToBottom
};
const Anchoring& AnchoringOf(QelDirection direction) {
    return kAnchorings[static_cast<std::size_t>(direction)];
}

Vec2 Rounded(Vec2 v) {
    // Compares in whole hundredths: 0.123 and 0.118 both become 12.
    return {std::round(v.x * 100), std::round(v.y * 100)};
}
}  // namespace

// --- the scroll view

ScrollView* QelWrapContent::ScrollRect() const {
    return Object().Get<ScrollView>();
}
Rectangle* QelWrapContent::Content() const {
    const ScrollView* scroll = ScrollRect();
    return scroll ? scroll->content.Get() : nullptr;
}
void QelWrapContent::SetContent(Rectangle* content) {
    ScrollRect()->content = content;
}
Vec2 QelWrapContent::ContentOffset() const {
    return ScrollRect()->ContentPosition();
}
void QelWrapContent::SetContentOffset(Vec2 offset) {
    const Vec2 old = ContentOffset();
    ScrollRect()->SetContentPosition(offset);
    // Updates the visible rows for the new offset. The argument is the distance moved.
    CheckScroll(offset - old);
}
Vec2 QelWrapContent::ViewSize() const {
    return ScrollRect()->Viewport().Size();
}
unsigned QelWrapContent::PointerUses() const {
    const ScrollView* scroll = ScrollRect();
    return scroll ? scroll->PointerUses() : TakesNothing;
}

float QelWrapContent::StartPadding() const {
    // In the order of `QelDirection`; `EndPadding` lists the opposite edges.
    const float edges[] = {padding.left, padding.right, padding.bottom, padding.top};
    return edges[static_cast<std::size_t>(direction)];
}
float QelWrapContent::EndPadding() const {
    const float edges[] = {padding.right, padding.left, padding.top, padding.bottom};
    return edges[static_cast<std::size_t>(direction)];
}
/// Returns the length of the whole list, including its padding.
float QelWrapContent::Length() const {
    // Rounds up, so a last line that is only partly filled counts: 10 rows in 3 lines take (10 +
    // 2) / 3 = 4 steps.
    const int steps = (dataCount + Lines() - 1) / Lines();
    const auto count = static_cast<float>(steps);
    float length = Along(itemSize) * count;
    if (!IsGrid()) {
        // Without a grid, rows can differ in size, so their lengths are added up.
        length = std::accumulate(sizes.begin(), sizes.end(), 0.0f, [&](float sum, Vec2 s) { return sum + Along(s); });
    }
    return length + Along(spacing) * (count - 1) + StartPadding() + EndPadding();
}
float QelWrapContent::FirstStart() const {
    // A list of length 200 in a view of 300 has 100 to spare and starts 50 later. A list longer
    // than the view gets no extra room.
    const float room = centersFew ? std::max(ViewLength() - Length(), 0.0f) : 0;
    return StartPadding() + room / 2;
}
float QelWrapContent::Pivot() const {
    // The pivot as a share of the row's length, counted from the end where the list starts. A
    // pivot at the top gives 0 in a list that runs from top to bottom.
    return IsForward(direction) ? Along(itemPivot) : 1 - Along(itemPivot);
}
float QelWrapContent::Clamped(float scrolled) const {
    // A content of 1000 in a view of 300 can scroll from 0 to 700, and a content shorter than the
    // view stays at 0.
    return Clamp(scrolled, 0, std::max(Along(Content()->Size()) - ViewLength(), 0.0f));
}
/// Returns the content's offset for this scroll distance; the other axis does not change.
Vec2 QelWrapContent::OffsetFor(float scrolled) const {
    // The content moves against the direction of the list, hence the minus sign below.
    Vec2 offset = ContentOffset();
    (IsHorizontal(direction) ? offset.x : offset.y) = -Sign() * scrolled;
    return offset;
}

// --- set-up

void QelWrapContent::InitializeWrapContent() {
    ScrollView* scroll = ScrollRect();
    // A second call does nothing, so the handler below is added only once and the data count is
    // not lost.
    if (isInitailized || !scroll || !scroll->content || !item) return;
    isInitailized = true;
    sizeChanged = false;
    dataCount = 0;
    isScrollStop = true;
    scroll->moved.Add(this, &QelWrapContent::CheckScroll);
    viewPortSize = ViewSize();
    MeasurePattern();
    LayOutContent();
    // `Length` and the grid layout divide by the number of lines, so it must not be 0.
    row = std::max(row, 1), column = std::max(column, 1);
    // Rows of different sizes are possible only in a single line, because a grid computes its
    // starts from one common size.
    supportChangeSize = Lines() < 2;
    // A pattern that is part of the scene would otherwise be visible beside its copies.
    if (!item->IsTemplate()) item->SetActive(false);
}

/// Measures `item`, the pattern of the rows. A template has no position, so a copy of it is measured.
void QelWrapContent::MeasurePattern() {
    SceneObject& pattern = item->IsTemplate() ? item->Clone(&Content()->Object()) : *item;
    Rectangle& box = *pattern.GetRectangle();
    itemSize = box.Size();
    itemPivot = box.Pivot();
    const Vec2 min = box.AnchorMin(), max = box.AnchorMax(), corner = AnchoringOf(direction).corner;
    // The position is read with both anchors in the corner where the rows start, because
    // `MakeItem` anchors its rows there too. The pattern gets its own anchors back afterwards.
    box.SetAnchorsInPlace(corner, corner);
    patternPlace = box.AnchoredPosition();
    box.SetAnchorsInPlace(min, max);
    if (item->IsTemplate()) pattern.DestroyNow();
}

void QelWrapContent::LayOutContent() {
    const Anchoring& anchoring = AnchoringOf(direction);
    Rectangle& content = *Content();
    content.SetAnchors(anchoring.min, anchoring.max);
    content.SetPivot(anchoring.pivot);
    content.SetAnchoredPosition({});
    // Only the axis of the list scrolls.
    ScrollRect()->SetAxes(IsHorizontal(direction), !IsHorizontal(direction));
}

/// Updates the rows and the scroll position if the size of the view has changed.
void QelWrapContent::FitToView() {
    if (!isInitailized || !TakeViewSize()) return;
    if (!useGalleryMode) {
        ResetContentPosition();
        return UpdateItemInViewRange(true);
    }
    const std::optional<int> middle = MiddleIndex();
    if (!middle) return;
    // In gallery mode, the row in the middle stays in the middle when the view changes its size.
    JumpTo(CalculateContentCenterOnPosition(*middle));
    ForceRefreshItemForGallery();
}

/// Returns true if the size of the view has changed since the last call. Also resizes all rows if they are stretched
/// across the view.
bool QelWrapContent::TakeViewSize() {
    if (viewPortSize == ViewSize()) return false;
    // Stored at once, so one change is reported to only one caller.
    viewPortSize = ViewSize();
    // The size and place along the list are kept from before. Only the values across it are taken
    // from the new measurement.
    const Vec2 size = itemSize, place = patternPlace;
    MeasurePattern();
    (IsHorizontal(direction) ? itemSize.x : itemSize.y) = Along(size);
    (IsHorizontal(direction) ? patternPlace.x : patternPlace.y) = Along(place);
    if (itemSize == size) return true;
    const auto stretch = [this](const Ref<QelWrapContentItem>& made) {
        Rectangle& box = *made->Object().GetRectangle();
        box.SetSize(IsHorizontal(direction) ? Vec2{box.Width(), itemSize.y} : Vec2{itemSize.x, box.Height()});
    };
    // Waiting and recycled rows are resized too, because they come back without another
    // measurement.
    for (const Shown& shown : usingWrapContentItemList) stretch(shown.item);
    std::ranges::for_each(willUsingWrapContentItemList, stretch);
    std::ranges::for_each(recycledWrapContentItemList, stretch);
    return true;
}

QelWrapContentItem& QelWrapContent::MakeItem() {
    SceneObject& made = item->Clone(&Content()->Object());
    made.SetActive(true);
    made.SetLocalScale({1, 1, 1});
    const Vec2 corner = AnchoringOf(direction).corner;
    made.GetRectangle()->SetAnchorsInPlace(corner, corner);
    made.GetRectangle()->SetSize(itemSize);
    // The pattern does not need the component itself; it is added to the copy if necessary.
    auto& added = made.GetOrAdd<QelWrapContentItem>();
    added.Event_OnWrapContentItemSizeChanged.Add(this, &QelWrapContent::Response_ItemSizeChanged);
    return added;
}

void QelWrapContent::Preview() {
    // Saved first, because the initialization sets `dataCount` to 0.
    const int count = dataCount;
    InitializeWrapContent();
    RefreshWrapContent(count, true);
}

void QelWrapContent::Clear() {
    for (const Shown& shown : usingWrapContentItemList) shown.item->Object().DestroyNow();
    for (const auto& spare : recycledWrapContentItemList) spare->Object().DestroyNow();
    usingWrapContentItemList.clear();
    recycledWrapContentItemList.clear();
}

// --- layout

void QelWrapContent::RefreshWrapContent(int count, bool forceUpdateData) {
    if (count < 0 || !isInitailized) return;
    // `TakeViewSize` stands first so that it runs in any case. Otherwise a changed view could go
    // unnoticed here when the count differs as well.
    if (TakeViewSize() || count != dataCount || forceUpdateData) {
        dataCount = count;
        // Each step needs the ones before it: the starts and the length are sums of the sizes, and
        // the scroll position is limited by the length.
        ResetAllItemSizeDict();
        ResetAllItemPosition(0);
        ResetContentSize();
        ResetContentPosition();
    }
    // Forced, so the visible rows are filled again even if the layout has not changed.
    UpdateItemInViewRange(true);
    if (useGalleryMode) ForceRefreshItemForGallery();
}

void QelWrapContent::ResetAllItemSizeDict() {
    sizes.assign(static_cast<std::size_t>(dataCount), itemSize);
    if (!supportChangeSize || !Event_OnCalculateItemSize.HasHandlers()) return;
    for (int index = 0; index < dataCount; ++index) {
        // A handler that returns no size leaves the row at the size of the pattern.
        sizes[static_cast<std::size_t>(index)] = Event_OnCalculateItemSize(index).value_or(itemSize);
    }
}

void QelWrapContent::ResetAllItemPosition(int first) {
    starts.resize(sizes.size());
    const float gap = Along(spacing), firstStart = FirstStart();
    // Entries before `first` stay as they are, and a single line continues from the last of them.
    for (auto index = static_cast<std::size_t>(first); index < starts.size(); ++index) {
        if (IsGrid()) {
            const std::size_t line = index / static_cast<std::size_t>(Lines());
            starts[index] = firstStart + (Along(itemSize) + gap) * static_cast<float>(line);
        } else {
            starts[index] = index == 0 ? firstStart : starts[index - 1] + Along(sizes[index - 1]) + gap;
        }
    }
}

void QelWrapContent::ResetContentSize() {
    // Across the list the content is stretched by its anchors, so 0 makes it as large as its
    // parent there.
    Content()->SetSizeDelta(IsHorizontal(direction) ? Vec2{Length(), 0} : Vec2{0, Length()});
}

void QelWrapContent::ResetContentPosition() {
    // Keeps the scroll position if it is still valid. If the list became shorter, it moves back to
    // the new end.
    ScrollRect()->SetContentPosition(OffsetFor(Clamped(Scrolled())));
}

Vec2 QelWrapContent::PositionOf(int index) const {
    const auto number = static_cast<std::size_t>(index);
    // A row that starts at 200 with a length of 50 and a pivot of 0.5 is placed at 225, with the
    // sign of the direction.
    const float along = Sign() * (starts[number] + Along(sizes[number]) * Pivot());
    // The place across the list: with 3 lines, index 7 gives 7 % 3 = 1. Lines of a horizontal list
    // follow each other downwards, those of a vertical list to the right.
    const auto line = static_cast<float>(IsGrid() ? index % Lines() : 0);
    if (IsHorizontal(direction)) {
        return {along, patternPlace.y - padding.top - (itemSize.y + spacing.y) * line};
    }
    return {patternPlace.x + padding.left + (itemSize.x + spacing.x) * line, along};
}

/// Updates the layout after a row has changed its size, for example because of a longer text.
void QelWrapContent::Response_ItemSizeChanged(int index, Vec2 size) {
    // A report of the size already known ends here and causes no new layout.
    if (!supportChangeSize || !IsLaidOut(index) || sizes[static_cast<std::size_t>(index)] == size) return;
    sizes[static_cast<std::size_t>(index)] = size;
    ResetContentSize();
    ResetAllItemPosition(index);
    // `Step` updates the rows later, so several changes before it cost only one update.
    sizeChanged = true;
}

void QelWrapContent::Step(float) {
    FitToView();
    if (std::exchange(sizeChanged, false)) UpdateItemInViewRange(false);
}

// --- visible rows

void QelWrapContent::CheckScroll(Vec2 normalized) {
    const Vec2 offset = ContentOffset();
    // `lastOffset` does not change here, so very slow movements add up until they pass the limit.
    if (std::abs(offset.x - lastOffset.x) < 0.01f && std::abs(offset.y - lastOffset.y) < 0.01f) return;
    lastOffset = offset;
    if (jugeDrag && Rounded(normalized) == Rounded(lastNormalized)) {
        isScrollStop = true;
        return;
    }
    isScrollStop = false;
    const bool grows = Along(normalized) >= Along(lastNormalized);
    // Decides at which end `UpdateItemInstanceCount` takes rows away. A growing value means
    // forward only if coordinates grow in the direction of the list.
    moveDirection = grows == IsForward(direction) ? MoveDirection::Forward : MoveDirection::Backward;
    lastNormalized = normalized;
    if (useGalleryMode) UpdateItemInViewRangeForGallery();
    UpdateItemInViewRange(false);
    Event_OnScrolling();
}

// The next two functions use a binary search, because lists can be long.

int QelWrapContent::CalculateItemStartIndexInViewRange() const {
    const float from = Scrolled();
    const auto indices = std::views::iota(std::size_t{0}, starts.size());
    // Finds the first row that does not end before the view. With rows of 100 without gaps and a
    // scroll distance of 250, rows 0 and 1 end too early and the result is 2. The search needs
    // ends in ascending order.
    const auto found = std::ranges::partition_point(
        indices, [&](std::size_t index) { return starts[index] + Along(sizes[index]) < from; });
    return found == indices.end() ? 0 : static_cast<int>(*found);
}

int QelWrapContent::CalculateItemEndIndexInViewRange() const {
    // The row before the first one that starts beyond the view is the last visible one. In the
    // same list, a view of 300 ends at 550, so the result is 5.
    const auto found = std::ranges::upper_bound(starts, Scrolled() + ViewLength());
    const auto last = static_cast<int>(found - starts.begin()) - 1;
    return last < 0 ? dataCount - 1 : last;
}

void QelWrapContent::UpdateItemInViewRange(bool force) {
    if (!isInitailized) return;
    const int first = CalculateItemStartIndexInViewRange(), last = CalculateItemEndIndexInViewRange();
    // An empty list gives first 0 and last -1, so 0 rows are needed and those still shown are
    // recycled.
    const int needed = std::clamp(last - first + 1, 0, dataCount);
    UpdateItemInstanceCount(needed);
    if (needed > 0) UpdateItemsWithIndex(first, last, force);
}

void QelWrapContent::UpdateItemInstanceCount(int needed) {
    auto& shown = usingWrapContentItemList;
    const auto count = static_cast<std::size_t>(needed);
    while (shown.size() > count) {
        // When the list moves backward, rows leave at its end, otherwise at its start.
        const auto surplus = moveDirection == MoveDirection::Backward ? std::prev(shown.end()) : shown.begin();
        surplus->item->Object().SetActive(false);
        recycledWrapContentItemList.push_back(surplus->item);
        shown.erase(surplus);
    }
    // Waiting rows count as well. `UpdateItemsWithIndex` relies on having one row for each index
    // in the range.
    while (shown.size() + willUsingWrapContentItemList.size() < count) {
        if (recycledWrapContentItemList.empty()) {
            QelWrapContentItem& made = MakeItem();
            willUsingWrapContentItemList.emplace_back(&made);
            // Raised once per new object and before it gets its first index, so handlers can
            // connect controls but have no data yet.
            Event_OnCreateWrapContentItem(made.Object());
        } else {
            recycledWrapContentItemList.front()->Object().SetActive(true);
            willUsingWrapContentItemList.push_back(recycledWrapContentItemList.front());
            recycledWrapContentItemList.pop_front();
        }
    }
}

void QelWrapContent::UpdateItemsWithIndex(int first, int last, bool force) {
    auto& shown = usingWrapContentItemList;
    std::erase_if(shown, [&](const Shown& s) {
        const bool leaves = s.index < first || s.index > last;
        // The row stays active, because it is about to show another index.
        if (leaves) willUsingWrapContentItemList.push_back(s.item);
        return leaves;
    });
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const auto [index, kept] = shown[i];
        // Rows that stay can still move, for example after a row before them has changed its size.
        kept->Object().GetRectangle()->SetAnchoredPosition(PositionOf(index));
        if (force || forceRefresh) UpdateOneItemData(*kept, index);
    }
    auto place = shown.begin();
    // Walks through the indices and the sorted rows together and inserts a row wherever an index
    // is missing. If 2, 3 and 4 are shown and the range becomes 3 to 5, the row of 2 is inserted
    // behind 4 as 5.
    for (int index = first; index <= last; ++index, ++place) {
        if (place != shown.end() && place->index == index) continue;
        const Ref<QelWrapContentItem> taken = willUsingWrapContentItemList.front();
        willUsingWrapContentItemList.pop_front();
        place = shown.insert(place, {index, taken});
        taken->Object().GetRectangle()->SetAnchoredPosition(PositionOf(index));
        taken->Object().SetName(item->Name() + "_" + std::to_string(index));
        // Comes after the insertion and the placing, so a handler finds the row with `GetItem` and
        // in its position.
        UpdateOneItemData(*taken, index);
    }
}

void QelWrapContent::UpdateOneItemData(QelWrapContentItem& shown, int index) {
    // Set before the event, because handlers may ask the row for its index.
    shown.SetIndex(index);
    if (useGalleryMode) shown.SetSize(sizes[static_cast<std::size_t>(index)]);
    Event_OnRefreshWrapContentItem(shown.Object(), index);
}

QelWrapContentItem* QelWrapContent::GetItem(int index) const {
    // Only visible rows are searched, so an index outside the view gives null.
    const auto found = std::ranges::find(usingWrapContentItemList, index, &Shown::index);
    return found == usingWrapContentItemList.end() ? nullptr : found->item.Get();
}

std::vector<QelWrapContentItem*> QelWrapContent::ItemList() const {
    std::vector<QelWrapContentItem*> items;
    for (const Shown& shown : usingWrapContentItemList) items.push_back(shown.item.Get());
    return items;
}

std::optional<int> QelWrapContent::MiddleIndex() const {
    // Takes the row with the smallest distance to the centre, on either side; there is none while
    // no rows are shown.
    const auto middle = std::ranges::min_element(
        usingWrapContentItemList, {}, [](const Shown& shown) { return std::abs(shown.item->RelativePosToCenter()); });
    if (middle == usingWrapContentItemList.end()) return std::nullopt;
    return middle->index;
}

// --- jumps

bool QelWrapContent::PrepareMove(int index) {
    // Takes in a changed view first, because the target is computed from its size. If the result
    // is false, the callers do not scroll.
    FitToView();
    return IsLaidOut(index);
}

/// Returns how far to scroll to bring the row to the start of the view. A horizontal list keeps a gap of half its
/// padding before the row.
float QelWrapContent::CalculateContentPositionByIndex(int index) const {
    if (useGalleryMode) return GalleryScale(1) * Along(itemSize) * static_cast<float>(index);
    // Whole numbers: a padding of 15 keeps 7. The start of the row already includes the padding.
    const int kept = IsHorizontal(direction) ? static_cast<int>(StartPadding()) / 2 : 0;
    return starts[static_cast<std::size_t>(index)] - static_cast<float>(kept);
}

float QelWrapContent::CalculateContentCenterOnPosition(int index) const {
    if (useGalleryMode) return GalleryCenter(index);
    const float length = Along(sizes[static_cast<std::size_t>(index)]);
    const float pivot = length * (IsHorizontal(direction) ? 1 - Pivot() : Pivot());
    // In a vertical list with a pivot of 0.5, a row at 1000 with a length of 100 is centred in a
    // view of 300 by scrolling to 1000 + 50 - 150 = 900. Rows near the ends stay off centre,
    // because the result is limited to the scroll range.
    return Clamped(CalculateContentPositionByIndex(index) + pivot - ViewLength() / 2);
}

Vec2 QelWrapContent::JumpTo(float scrolled) {
    constexpr float kUnnoticed = 5;
    // Ends a movement of the scroll view that could carry the content away from the target.
    ScrollRect()->Stop();
    if (std::abs(scrolled - Scrolled()) > kUnnoticed) Glance::Changed(Content()->Object());
    ScrollRect()->SetContentPosition(OffsetFor(scrolled));
    // Updates the rows at once, so the caller can get the target row right after the jump.
    UpdateItemInViewRange(false);
    return ContentOffset();
}

Tween QelWrapContent::GlideTo(float scrolled, float shortest, float longest) {
    ScrollRect()->Stop();
    // The distance in lengths of the view. A tenth of a view gives 0.1 * 4 = 0.4, which limits of
    // 0.1 and 0.2 reduce to 0.2.
    const float way = std::abs(scrolled - Scrolled()) / ViewLength();
    const Axis axis = IsHorizontal(direction) ? Axis::X : Axis::Y;
    const Ref<QelWrapContent> self = this;
    return TweenAnchored(*Content(), axis, Along(OffsetFor(scrolled)), Clamp(way * 4, shortest, longest))
        .OnUpdate([self] { self->MovingTweenerUpdate(); });
}

Vec2 QelWrapContent::MoveToTargetPosition(int index, bool) {
    // For an index without a layout, the content stays in place and its present offset is
    // returned.
    return PrepareMove(index) ? JumpTo(Clamped(CalculateContentPositionByIndex(index))) : ContentOffset();
}
Tween QelWrapContent::MoveToTargetPositionAnimated(int index, bool) {
    // For an index without a layout, the tween is empty and nothing moves.
    return PrepareMove(index) ? GlideTo(Clamped(CalculateContentPositionByIndex(index)), 0.1f, 0.2f) : Tween();
}
Vec2 QelWrapContent::MoveTargetToCenter(int index) {
    return PrepareMove(index) ? JumpTo(CalculateContentCenterOnPosition(index)) : ContentOffset();
}
Tween QelWrapContent::MoveTargetToCenterAnimated(int index) {
    // The limits are higher than for a move to the start of the view, so the same distance can
    // take longer.
    return PrepareMove(index) ? GlideTo(CalculateContentCenterOnPosition(index), 0.3f, 1) : Tween();
}
