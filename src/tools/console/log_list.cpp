/*
 * Shows a long list with a small, fixed set of rows. The rows are cloned once, when the list is
 * initialised, and a change in the number of entries only resizes the content. In every step, rows
 * that have left the view are hidden and become spare, and cells that have come into view take a
 * spare row, which then renders its entry. A row is spare exactly when it has no `DRect`, so
 * position and visibility always change together.
 */
#include "tools/console/log_list.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"

using Universal::QelDevceConsole::DeviceConsoleLogItem;
using List = DeviceConsoleDynamicScrollList;

template class RegisterClass<DeviceConsoleDynamicItem>;
template class RegisterClass<DeviceConsoleLogItem>;
template class RegisterClass<List>;

bool DynamicRect::Overlaps(const Rect& other) const {
    return mRect.x < other.Max().x && other.x < mRect.Max().x && mRect.y < other.Max().y && other.y < mRect.Max().y;
}

void DeviceConsoleDynamicItem::DRect(std::optional<DynamicRect> place) {
    mDRect = place;
    Object().SetActive(place.has_value());
}

// A null entry is ignored, and the row keeps what it showed before. The update handler runs before
// the row draws itself.
void DeviceConsoleDynamicItem::SetData(Entry data) {
    if (!data) return;
    mData = std::move(data);
    if (OnUpdateDataHandler) OnUpdateDataHandler(*this);
    OnRenderer();
}

void DeviceConsoleLogItem::Created() {
    itemButton->clicked.Add({this, [this] {
                                 // Set before the handler runs, so that the row already knows its
                                 // selected entry when the console reacts.
                                 selectIndex = GetData()->index;
                                 if (OnSelectHandler) OnSelectHandler(*this);
                             }});
}

// The row may have shown another entry before, so text, colour and selection are all set again,
// even for an ordinary white line.
void DeviceConsoleLogItem::OnRenderer() {
    constexpr Color kRed{1, 0, 0, 1}, kYellow{1, 0.92156863f, 0.015686275f, 1};
    const LogCacheData& entry = *GetData();
    Color color{1, 1, 1, 1};
    if (entry.logType == LogKind::Error) color = kRed;
    if (entry.logType == LogKind::Warning) color = kYellow;
    itemInfoText->SetText(Format("编号{0}: {1}", entry.index, entry.condition));
    itemInfoText->SetColor(color);
    IsSelect(entry.index == selectIndex);
}

void DeviceConsoleLogItem::IsSelect(bool selected) {
    constexpr Color kBlue{0, 0, 1, 1}, kGrey{0.21568628f, 0.21568628f, 0.21568628f, 1};
    isSelect = selected;
    itemButton->Object().Get<Image>()->SetColor(selected ? kBlue : kGrey);
}

// Only the first call has an effect; later handlers are ignored. The parent must hold the scroll
// view, and its size is the visible area.
void List::InitRendererList(Item::Handler OnSelect, Item::Handler OnUpdate) {
    if (mHasInited) return;
    if (!RenderGO->Get<Item>()) throw std::logic_error("Render must extend DynamicInfinityItem");
    mRectContainer = Object().GetRectangle();
    mMaskSize = Object().Parent()->GetRectangle()->Size();
    mScrollView = Object().Parent()->Get<ScrollView>();
    // The extra row covers a view that cuts through rows at both ends. With a view of 100 and
    // blocks of 30, ceil(3.33) + 1 = 5; scrolled by 25, the view spans 25 to 125 and touches five
    // rows.
    mRendererCount = ColumnCount * (static_cast<int>(std::ceil(mMaskSize.y / GetBlockSizeY())) + 1);
    for (int i = 0; i < mRendererCount; ++i) {
        Item& item = *RenderGO->Clone(&Object()).Get<Item>();
        item.OnSelectHandler = OnSelect;
        item.OnUpdateDataHandler = OnUpdate;
        item.DRect(std::nullopt);
        mList_items.emplace_back(&item);
    }
    SizeFor(mRendererCount);
    mHasInited = true;
}

void List::SetDataProvider(Data& datas) {
    mDataProviders = &datas;
    RefreshDataProvider();
}

void List::RefreshDataProvider() {
    if (!mDataProviders) throw std::logic_error("dataProviders 为空！请先使用SetDataProvider ");
    SizeFor(static_cast<int>(mDataProviders->size()));
}

void List::SizeFor(int count) {
    // If the list has become shorter, as when the log is cleared, hide all rows. Otherwise they would go on showing old
    // entries.
    if (count < cellCount) {
        for (const Ref<Item>& item : mList_items) item->DRect(std::nullopt);
        // The old scroll position may lie beyond the end of the shorter content.
        mRectContainer->SetAnchoredY(0);
    }
    cellCount = count;
    // Rounds up, so a partly filled last row gets its height: 7 entries in 3 columns give (7 + 2)
    // / 3 = 3 rows.
    const int rows = (count + ColumnCount - 1) / ColumnCount;
    mRectContainer->SetHeight(GetBlockSizeY() * static_cast<float>(rows));
    mScrollView->SetAxes(false, mRectContainer->Height() > mMaskSize.y);
}

// The rectangle's y is its bottom edge. With cells 20 high, spacing 5 and one column, index 2 has
// y = -50 - 20 = -70 and its top at -50.
DynamicRect List::CellOf(int index) const {
    const int row = index / ColumnCount, column = index % ColumnCount;
    return {{GetBlockSizeX() * static_cast<float>(column), -GetBlockSizeY() * static_cast<float>(row) - CellSize.y,
             CellSize.x, CellSize.y},
            index};
}

void List::Step(float) {
    if (!mHasInited) return;
    const float scrolled = mRectContainer->AnchoredPosition().y;
    mRectMask = {0, -mMaskSize.y - scrolled, mMaskSize.x, mMaskSize.y};
    // Rows must be released before new cells are shown, or `Show` could find no spare row and
    // throw.
    for (const Ref<Item>& item : mList_items) {
        if (item->DRect() && !item->DRect()->Overlaps(mRectMask)) item->DRect(std::nullopt);
    }
    // `scrolled` can be negative while the content is pulled below its top, hence the lower limit
    // of 0.
    const int first = std::max(0, static_cast<int>(scrolled / GetBlockSizeY())) * ColumnCount;
    for (int index = first; index < std::min(cellCount, first + mRendererCount); ++index) {
        if (const DynamicRect cell = CellOf(index); cell.Overlaps(mRectMask)) Show(cell);
    }
}

void List::Show(const DynamicRect& cell) {
    const auto showsIt = [&](const Ref<Item>& item) { return item->DRect() && item->DRect()->Index == cell.Index; };
    // A row that already has this index is not rendered again, so an entry must not be replaced in
    // place.
    if (std::ranges::any_of(mList_items, showsIt)) return;
    const auto spare = std::ranges::find_if(mList_items, [](const Ref<Item>& item) { return !item->DRect(); });
    if (spare == mList_items.end()) throw std::logic_error("Error");
    Item& item = **spare;
    item.DRect(cell);
    // The row is placed by its top edge, while `mRect.y` is the bottom.
    item.Object().GetRectangle()->SetAnchoredPosition({cell.mRect.x, cell.mRect.Max().y});
    if (mDataProviders && cell.Index < std::ssize(*mDataProviders)) {
        item.SetData((*mDataProviders)[static_cast<std::size_t>(cell.Index)]);
    }
}

// Finds the same shared entry, not one with equal text. A missing entry becomes -1, which makes
// the call below throw. The data must have been set.
void List::LocateRenderItemAtTarget(const Item::Entry& target, float delay) {
    const auto found = std::ranges::find(*mDataProviders, target);
    LocateRenderItemAtIndex(found == mDataProviders->end() ? -1 : static_cast<int>(found - mDataProviders->begin()),
                            delay);
}

void List::LocateRenderItemAtIndex(int index, float delay) {
    if (index < 0 || index >= cellCount) throw std::out_of_range(Format("Locate Index Error {0}", index));
    // Stops early near the end of the list: with 100 entries, 12 rows and one column, index 95
    // scrolls to min(95, 90) = row 90. In short lists the limit can be negative and becomes 0.
    const int row = std::max(0, std::min(index, cellCount - mRendererCount + 2)) / ColumnCount;
    TweenAnchored(*mRectContainer, Axis::Y, GetBlockSizeY() * static_cast<float>(row), delay)
        .SetEase(Ease::Linear)
        .SetUnscaled();
}
