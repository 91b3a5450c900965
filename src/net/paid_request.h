#pragma once

/// What gems had paid for on the island and the anniversary map when an earlier version ended: requests, where it is a
/// report now. The next load sends those that the server has not heard.
class PaidRequest {
public:
    /// Once the load has brought the purse. True if something was sent: the rest of the load does not know of it yet.
    static bool SendLost();
};
