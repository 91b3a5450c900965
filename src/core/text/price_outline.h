#pragma once

class Label;
struct Color;

/// A price that cannot be paid is red, and red with a dark edge cannot be read on a green button. This gives an
/// outlined label a broad white edge while the price is too high, and its own edge again afterwards.
void SetPriceOutline(Label& price, bool isTooHigh);
/// Sets the colour and the edge together, and marks the label as a `PriceTag`; each window has its own two colours.
void ColourPrice(Label& price, bool canPay, const Color& affordable, const Color& tooDear);
