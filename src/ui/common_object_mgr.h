#pragma once

class GetObjectUICtrl;
class HideRewardUICtrl;

/// Popups and tips that all features share.
class CommonObjectMgr {
public:
    static void ClearTip();  ///< closes all of them

    /// Null until the assets are there.
    static GetObjectUICtrl* GetObjectCtrl();
    static HideRewardUICtrl* HideRewardUI();
};
