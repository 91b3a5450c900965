/*
 * Writes a number on the label and tints the background either opaque gray or opaque red; callers
 * decide when each tint applies.
 */
#include "map/panels/sealock_item.h"

#include "engine/base/format.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<SealockItem>;

void SealockItem::SetTextIndex(int id) {
    indexText->SetText(TextOf(id));
}
void SealockItem::SetInitColor() {
    background->SetColor({0.5f, 0.5f, 0.5f, 1});
}
void SealockItem::SetSelectColor() {
    background->SetColor({1, 0, 0, 1});
}
