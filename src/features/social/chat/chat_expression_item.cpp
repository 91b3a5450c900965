/*
 * Names the emojis `expression_0` to `expression_14`, shows one per list cell and turns such a
 * name back into its picture.
 */
#include "features/social/chat/chat_expression_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

template class RegisterClass<ChatExpressionItem>;
template class RegisterClass<ChatPicItem>;

namespace {
std::string NameOf(int number) {
    return Format("expression_{0}", number);
}
}  // namespace

void ChatExpressionItem::Created() {
    clickButton->clicked.Add(this, [this] { Event_ButtonClick(std::string(spriteName)); });
}

void ChatExpressionItem::Show(int number) {
    spriteName = NameOf(number);
    iconImage->SetPicture(PictureOf(spriteName));
    iconImage->SetNativeSize();
}

std::shared_ptr<Picture> ChatExpressionItem::PictureOf(std::string_view name) {
    // Runs down from 14 and stops at 0 without comparing it, so an unmatched name ends up as
    // `expression_0`.
    int number = kCount - 1;
    while (number > 0 && NameOf(number) != name) --number;
    return UISpriteAtlasMgr::LoadSprite(NameOf(number), "Chat");
}
