/*
 * Fills one cell with an icon and text; callers that pass no tick, such as those for rewards, get
 * it hidden.
 */
#include "features/island/orders/ms_order_reward_item.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<MSOrderRewardItem>;

void MSOrderRewardItem::Init(std::shared_ptr<Picture> icon, std::string_view words, bool isTicked) {
    image->SetPicture(std::move(icon));
    text->SetText(words);
    correctImage->SetActive(isTicked);
}
