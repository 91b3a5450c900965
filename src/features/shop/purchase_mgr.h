#pragma once

/// Purchases with money.
class PurchaseMgr {
public:
    /// The player has received what this order paid for.
    static void FinishTicket(unsigned ticketId);
};
