#pragma once

#include <memory>

#include "engine/base/math.h"

class Label;
class Picture;

/// Colours, pictures and messages that several windows of the festival share.
namespace FestivalLooks {

inline constexpr Color RED_COLOR{0.92941177f, 0.27450982f, 0.52156866f, 1};
inline constexpr Color NORMOL_COLOR{0.9490196f, 0.9529412f, 0.89411765f, 1};

void ColourPrice(Label& price, bool canPay);
/// Returns the emblem of the pass, which is golden if the player owns the glory track.
std::shared_ptr<Picture> Emblem();
/// Returns a picture of this month's tickets. For `kind` 1 to 3, it shows a bundle, from small to large; for 4, the
/// icon.
std::shared_ptr<Picture> Ticket(int kind = 4);
/// Opens the window that sells levels, or says that the highest level is reached.
void OfferLevels();
void SayHighestLevel();

}  // namespace FestivalLooks
