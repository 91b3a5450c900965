/*
 * Lays texts out as rows of a wrap content, with empty rows as gaps, and moves the content to the
 * left in each step until it starts again at 0. `InitializeUI` has to come before `SetData`, which
 * compares and measures with the width of the view.
 */
#include "ui/lists/loop_scroll_display_text.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/loop_scroll_item.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<LoopScrollDisplayText>;

void LoopScrollDisplayText::Created() {
    templateTextHeight = templateItem->itemRect->Height();
    wrapContent->InitializeWrapContent();
    wrapContent->Event_OnCalculateItemSize.Add(this, &LoopScrollDisplayText::SizeOf);
    wrapContent->Event_OnRefreshWrapContentItem.Add(this, &LoopScrollDisplayText::FillRow);
}

void LoopScrollDisplayText::InitializeUI(float newViewWidth, float newItemGap, float newScrollSpeed) {
    viewWidth = newViewWidth;
    itemGap = newItemGap;
    scrollSpeed = newScrollSpeed;
}

void LoopScrollDisplayText::SetData(const std::vector<std::string>& texts) {
    disableScroll = texts.empty() || (texts.size() == 1 && MeasureStringWidth(texts[0]) <= viewWidth);
    if (disableScroll) {
        dataList = texts;
        StopScroll();
    } else {
        // Texts A and B become "", A, "", B, "", so texts have odd positions and gaps even ones.
        dataList.assign(1, "");
        for (const std::string& text : texts) dataList.insert(dataList.end(), {text, ""});
    }
    wrapContent->RefreshWrapContent(static_cast<int>(dataList.size()), true);
    // The refresh keeps the old scroll position where it can, so new texts need this to start from
    // the beginning.
    wrapContent->SetContentOffset({});
}

float LoopScrollDisplayText::MeasureStringWidth(std::string_view text) {
    // Measuring overwrites the template's own text.
    templateItem->text->SetText(text);
    return templateItem->text->PreferredWidth();
}

Vec2 LoopScrollDisplayText::SizeOf(int position) {
    const auto place = static_cast<std::size_t>(position);
    // A list with one entry does not scroll and has no gaps, so its text is at position 0.
    const bool isText = dataList.size() == 1 || position % 2 == 1;
    const bool isEnd = position == 0 || place + 1 == dataList.size();
    // The outer gaps are as wide as the view, so the texts enter from its right edge and leave it
    // completely.
    return {isText ? MeasureStringWidth(dataList.at(place)) : isEnd ? viewWidth : itemGap, templateTextHeight};
}

void LoopScrollDisplayText::FillRow(SceneObject& row, int position) {
    if (auto* item = row.Get<LoopScrollItem>()) {
        item->Show(dataList.at(static_cast<std::size_t>(position)), SizeOf(position).x);
    }
}

void LoopScrollDisplayText::StartScroll() {
    if (!disableScroll) isScrolling = true;
}

void LoopScrollDisplayText::Step(float seconds) {
    if (!isScrolling) return;
    const Vec2 offset = wrapContent->ContentOffset();
    const float next = offset.x - scrollSpeed * seconds;
    // With a content of 900 and a view of 300, the loop restarts at -600. The view then shows only
    // the last gap, which looks like the first one at offset 0.
    const bool isThrough = wrapContent->Content()->Width() <= std::abs(next) + viewWidth;
    wrapContent->SetContentOffset({isThrough ? 0 : next, offset.y});
}
