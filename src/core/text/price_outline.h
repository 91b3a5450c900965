#pragma once

class Label;
struct Color;

/// Gives the label a broad white outline while the price is too high, and restores its own outline afterwards. A price
/// that is too high is red, which is hard to read with a dark outline on a green button.
void SetPriceOutline(Label& price, bool isTooHigh);
/// Sets the colour and the outline of a price, and marks the label as a `PriceTag`. Each window has its own two
/// colours.
void ColourPrice(Label& price, bool canPay, const Color& affordable, const Color& tooDear);
