#pragma once

#include <memory>
#include <string_view>

#include "config/dm_data_id.h"
#include "engine/ui/button.h"

class Image;
class Label;
class Picture;

/// A button that shows a price, and updates itself when the player's money changes. If the player has too little, the
/// button is pale but can still be pressed.
class PriceButton : public Button {
public:
    static constexpr bool kOptionalRefs = true;

    void Show(int currencyId, int amount);
    void Show(DMDataID currency, int amount) { Show(static_cast<int>(currency), amount); }
    /// Shows a text instead of a price, for items that are free or cost real money.
    void ShowText(std::string_view text);

    /// Gives another button the look of a price button, which is pale if `canPay` is false.
    static void ShowFace(const Button& button, bool canPay);

    int Currency() const { return currency; }  ///< 0 if the button shows a text instead of a price
    bool CanPay() const;

    void Step(float seconds) override;

    Ref<Image> icon;
    Ref<Label> price;

private:
    void Dress();

    std::shared_ptr<Picture> paleFace, brightFace;
    int currency = 0, cost = 0;
    bool isPale = false;

    BOOST_DESCRIBE_CLASS(PriceButton, (Button), (icon, price, paleFace), (), ())
};
