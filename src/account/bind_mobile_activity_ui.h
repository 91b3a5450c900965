#pragma once

/// Gives a gift for a phone number.
class BindMobileActivityUI {
public:
    static void CheckIsMobileBinded();  ///< at every login
};
