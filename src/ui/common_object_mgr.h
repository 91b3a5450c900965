#pragma once

#include <string_view>

class GetObjectUICtrl;
class HideRewardUICtrl;

/// Popups and tips that all features share.
class CommonObjectMgr {
public:
    /// Takes a window out of the popups that are still to be shown.
    static void RemoveUIToList(std::string_view name);

    /// Null until the assets are there.
    static GetObjectUICtrl* GetObjectCtrl();
    static HideRewardUICtrl* HideRewardUI();
};
