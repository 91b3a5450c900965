#pragma once

class GetObjectUICtrl;
class HideRewardUICtrl;

/// Popups and tips that all features share.
class CommonObjectMgr {
public:
    /// Null until the assets are there.
    static GetObjectUICtrl* GetObjectCtrl();
    static HideRewardUICtrl* HideRewardUI();
};
