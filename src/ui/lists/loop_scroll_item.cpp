/*
 * Shows a text and fits its rectangles to it, or acts as an empty gap.
 */
#include "ui/lists/loop_scroll_item.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<LoopScrollItem>;

void LoopScrollItem::Show(const std::string& content, float width) {
    data = content;
    text->SetText(content);
    if (!content.empty()) {
        const Vec2 size{text->PreferredWidth(), textRect->Height()};
        textRect->SetSize(size);
        itemRect->SetSize(size);
    }
    // Comes last, so the given width wins over the measured one.
    itemRect->SetWidth(width);
}
