#pragma once

/// The festivals that come each month.
class MonthlyActivityModel {
public:
    /// Seconds left of the running festival; 0 without one.
    static int GetAcitivtyOverSec();
};
