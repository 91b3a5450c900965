#pragma once

#include <span>
#include <string_view>

class UIBase;

/// Closes the windows that were opened after `window` and cover it. Windows about the player, a payment or the
/// connection stay open.
void CloseWhatCovers(UIBase& window);

/// Closes these windows, and the windows that were opened from them. Call this when an activity has ended.
void CloseWindows(std::span<const std::string_view> names);
