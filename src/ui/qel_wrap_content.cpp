/*
 * Registers the list and its row type, and gives access to the list's scroll position. The
 * position belongs to the content rectangle of the `ScrollView` on the same object. Without that
 * rectangle, setting an offset does nothing.
 */
#include "ui/qel_wrap_content.h"

#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "ui/qel_wrap_content_item.h"

static const RegisterClass<QelWrapContentItem> item;
static const RegisterClass<QelWrapContent> registration;

void QelWrapContent::InitializeWrapContent() {}
void QelWrapContent::RefreshWrapContent(int, bool) {}

Rectangle* QelWrapContent::Content() const {
    const auto* view = Object().Get<ScrollView>();
    return view ? view->content.Get() : nullptr;
}

Vec2 QelWrapContent::ContentOffset() const {
    const Rectangle* content = Content();
    return content ? content->AnchoredPosition() : Vec2();
}

void QelWrapContent::SetContentOffset(Vec2 offset) {
    if (Rectangle* content = Content()) content->SetAnchoredPosition(offset);
}
