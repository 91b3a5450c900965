#pragma once

class Label;
struct Color;

/// If the price is too high, gives its label a white outline, which makes red text readable on a green button.
/// Otherwise restores the label's own outline.
void SetPriceOutline(Label& price, bool isTooHigh);
/// Sets the colour and outline of a price. Also adds a `PriceTag` to its label, so that `Glance` can ignore taps by
/// players who have not yet noticed the price.
void ColourPrice(Label& price, bool canPay, const Color& affordable, const Color& tooDear);
