#pragma once

#include <memory>
#include <string_view>

#include "core/app/dm_data_id.h"
#include "engine/ui/button.h"

class Image;
class Label;
class Picture;

/// A button that shows a price. If the player has too little, the button is pale and the number is red. It updates
/// itself when the player's money changes. A pale button can still be pressed, so that its window can say what is
/// missing.
class PriceButton : public Button {
public:
    static constexpr bool kOptionalRefs = true;

    void Show(int currencyId, int amount);
    void Show(DMDataID currency, int amount) { Show(static_cast<int>(currency), amount); }
    /// Shows a text instead of a price, for items that are free or cost real money.
    void ShowText(std::string_view text);

    /// Makes another button look like a price button, bright or pale. For buttons whose price is a part of their text.
    static void ShowFace(const Button& button, bool canPay);

    int Currency() const { return currency; }  ///< 0 while the button shows a text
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
