/*
 * Detects a price by any digit from 1 to 9, so "0.00" counts as free.
 */
#include "engine/ui/price_tag.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<PriceTag>;

bool PriceTag::ShowsPrice() const {
    const auto* label = Object().Get<Label>();
    return label && label->Text().find_first_of("123456789") != std::string::npos;
}
