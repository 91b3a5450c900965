#pragma once

#include <memory>
#include <string_view>

#include "core/app/dm_data_id.h"
#include "engine/ui/button.h"

class Image;
class Label;
class Picture;

/// A button that shows a price. While the player has too little it is pale with a red number; it follows the player's
/// money by itself, and can be pressed all the same, so that its window can say what is missing.
class PriceButton : public Button {
public:
    static constexpr bool kOptionalRefs = true;

    void Show(int currencyId, int amount);
    void Show(DMDataID currency, int amount) { Show(static_cast<int>(currency), amount); }
    /// For what is free or costs real money.
    void ShowText(std::string_view text);

    /// Gives the two faces of a price button to a bright one whose price is a part of its caption.
    static void ShowFace(const Button& button, bool canPay);

    int Currency() const { return currency; }  ///< 0 beside a text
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
