/*
 * Ties a wrap content to the data and the selection of a list. New rows get their tap handler
 * once, and each refresh marks and fills a row for its current index. `Attach` has to come first,
 * because the other calls use `view`.
 */
#include "ui/lists/list_of.h"

#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"

void ListBinding::Attach(QelWrapContent& list) {
    view = &list;
    list.InitializeWrapContent();
    list.Event_OnCreateWrapContentItem.Add([this](SceneObject& row) {
        if (Button* button = row.Get<Button>()) {
            // Rows are reused for other data, so the index is looked up at the time of the tap.
            button->clicked.Add([this, tapped = Ref(&row)] { Select(IndexOf(*tapped)); });
        }
        Prepare(row);
    });
    list.Event_OnRefreshWrapContentItem.Add([this](SceneObject& row, int index) {
        Mark(row, index);
        Fill(row, index);
    });
}

void ListBinding::SetCount(int newCount) {
    count = newCount;
    // Index 4 survives a count of 5, but not a count of 4.
    if (chosen >= count) chosen = -1;
    if (SceneObject* tip = view->Object().Child("emptyTip")) tip->SetActive(count == 0);
    view->RefreshWrapContent(count, true);
}

void ListBinding::Refresh() {
    view->RefreshWrapContent(count, false);
}

void ListBinding::ScrollTo(int index) {
    view->MoveToTargetPosition(index, true);
}

int ListBinding::IndexOf(const SceneObject& row) const {
    const auto* item = row.Get<QelWrapContentItem>();
    return item && row.IsActive() && item->Index() < count ? item->Index() : -1;
}

void ListBinding::Select(int index) {
    chosen = index >= 0 && index < count ? index : -1;
    for (const QelWrapContentItem* item : view->ItemList()) Mark(item->Object(), item->Index());
    // Comes after the marks, because a handler may replace the data.
    if (chosen >= 0) TellSelected(chosen);
}

void ListBinding::Mark(const SceneObject& row, int index) const {
    if (SceneObject* mark = row.Child("selectedMark")) mark->SetActive(index == chosen);
}
