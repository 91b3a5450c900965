#pragma once

#include <span>
#include <string_view>

class UIBase;

/// Closes the windows that were opened from `window`. Windows about the player, a payment or the connection stay open:
/// their depth is greater than that of any activity's window.
void CloseWhatCovers(UIBase& window);

/// For an activity that has ended: closes those of its windows that are open, together with everything opened from
/// them.
void CloseWindows(std::span<const std::string_view> names);
