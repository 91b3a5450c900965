#pragma once

/// The raid that is going on.
class PlunderInProgressModel {
public:
    /// Stops its clock and records it as broken off.
    static void RefreshDataOnDropped();
};
