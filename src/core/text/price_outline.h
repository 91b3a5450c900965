#pragma once

class Label;
struct Color;

/// Gives an outlined label a broad white edge while the price is too high, and later its own edge again. Such a price
/// is red, which cannot be read with a dark edge on a green button.
void SetPriceOutline(Label& price, bool isTooHigh);
/// Sets the colour and the edge of a price, and marks the label as a `PriceTag`. Each window has its own two colours.
void ColourPrice(Label& price, bool canPay, const Color& affordable, const Color& tooDear);
