/*
 * Shows a price and checks in each step whether the player can pay it. `Show` and `ShowText` store
 * the currency and cost before they call `Dress`, which picks the face and the text colour from
 * `CanPay`.
 */
#include "ui/widgets/price_button.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/text/price_outline.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<PriceButton>;

void PriceButton::Show(int currencyId, int amount) {
    currency = currencyId;
    cost = amount;
    icon->SetPicture(ComUtil::GetSprite(TextOf(currencyId)));
    icon->Object().SetActive(icon->GetPicture() != nullptr);
    price->SetText(TextOf(amount));
    Dress();
}

void PriceButton::ShowText(std::string_view text) {
    // A cost of 0 can always be paid, so `Dress` brings back the bright face.
    currency = cost = 0;
    icon->Object().SetActive(false);
    price->SetText(text);
    Dress();
}

void PriceButton::ShowFace(const Button& button, bool canPay) {
    button.Object().Get<Image>()->SetPicture(UISpriteAtlasMgr::LoadSprite(canPay ? "button_M" : "button_plain", ""));
}

bool PriceButton::CanPay() const {
    return cost <= 0 || ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(currency)) >= cost;
}

void PriceButton::Step(float) {
    // The two are equal only when the face is out of date: pale though the player can pay, or
    // bright though not.
    if (isPale == CanPay()) Dress();
}

void PriceButton::Dress() {
    Image& face = *Object().Get<Image>();
    // Saved only while the button is bright; otherwise the pale picture would replace the bright
    // one for good.
    if (!isPale) brightFace = face.GetPicture();
    isPale = !CanPay();
    face.SetPicture(isPale ? paleFace : brightFace);
    ColourPrice(*price, !isPale, ComUtil::Currency_Enough_Color, ComUtil::InsufficientSuppliesColor);
}
