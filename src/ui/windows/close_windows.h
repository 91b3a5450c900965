#pragma once

#include <span>
#include <string_view>

class UIBase;

/// Closes the windows that were opened after `window` and cover it. Windows with a depth of 1300 or more (see `UIDef`)
/// stay open, for example those about a payment or the connection.
void CloseWhatCovers(UIBase& window);

/// Closes these windows, and what `CloseWhatCovers` closes for each of them. Call this when an activity has ended.
void CloseWindows(std::span<const std::string_view> names);
