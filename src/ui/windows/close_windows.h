#pragma once

#include <span>
#include <string_view>

class UIBase;

/// Closes what was opened from a window. What speaks of the player, his payment or his connection lies higher than any
/// window of an activity, and stays.
void CloseWhatCovers(UIBase& window);

/// For an activity that has ended: closes those of its windows that are open, each with what was opened from it.
void CloseWindows(std::span<const std::string_view> names);
