/*
 * Colours a price and sets its outline. The override is set on the label while the material is
 * only read, so the material's own values remain available for restoring the outline.
 */
#include "core/text/price_outline.h"

#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/price_tag.h"

void SetPriceOutline(Label& price, bool isTooHigh) {
    constexpr Vec4 kWhite{1, 1, 1, 1}, kBroad{0.085f, 0, 0, 0};
    const auto& material = price.GetMaterial();
    // Without a material there are no values to restore, so the outline is left alone in both
    // cases.
    if (!material) return;
    price.SetValue("_OutlineColor", isTooHigh ? kWhite : material->GetValue(MaterialValue::OutlineColor));
    price.SetValue("_OutlineWidth", isTooHigh ? kBroad : material->GetValue(MaterialValue::OutlineWidth));
}

void ColourPrice(Label& price, bool canPay, const Color& affordable, const Color& tooDear) {
    price.Object().GetOrAdd<PriceTag>();
    price.SetColor(canPay ? affordable : tooDear);
    SetPriceOutline(price, !canPay);
}
