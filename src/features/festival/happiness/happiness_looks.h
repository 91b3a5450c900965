#pragma once

#include <memory>
#include <string_view>

#include "engine/base/math.h"

class Image;
class Picture;
class Skeleton;
enum class SelfEvent : int;

/// Colours, pictures and messages that several windows of the happiness festival share.
namespace HappinessLooks {

constexpr Color kEnough{0.949f, 0.953f, 0.894f, 1}, kTooLittle{0.91764706f, 0.27058825f, 0.5137255f, 1};

std::shared_ptr<Picture> Sprite(std::string_view name);
/// Shows the item's picture in a square with sides of this length.
void ShowIcon(Image& image, int itemId, float side);
/// Shows the glow for this rarity. Only the two highest rarities have one.
void ShowGlow(Skeleton& above, Skeleton& below, int rarity);
void SayScoreIsShort();
/// Opens the window, and reports to analytics that its button was tapped.
void OpenAndCount(std::string_view window, SelfEvent event);

}  // namespace HappinessLooks
