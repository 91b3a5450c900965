#pragma once

#include <memory>
#include <string_view>

#include "engine/base/math.h"

class Image;
class Label;
class Picture;

/// What the shop's windows and rows draw alike.
namespace ShopLooks {

std::shared_ptr<Picture> Sprite(std::string_view name);
/// At the picture's own size.
void ShowWhole(Image& image, std::string_view name);
/// Green, or red for a price that the player cannot pay.
void ColourPrice(Label& price, bool canPay);
/// Swells and shrinks for ever.
void Pulse(Label& label);

}  // namespace ShopLooks
