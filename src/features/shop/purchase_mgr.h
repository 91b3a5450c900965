#pragma once

#include <string>
#include <string_view>
#include <vector>

class Reply;

namespace RechargeProto {
enum Recharge_type : int;
}

/// The current order, or the latest one if none is open.
struct PurchaseItem {
    RechargeProto::Recharge_type purchaseType{};
    int purchaseTypeValue = 0;  ///< identifies the goods; the meaning depends on the type
    int productIdentifier = 0;  ///< id of a row in ProductIdData
    unsigned ticketId = 0;      ///< the order's ticket; the old id stays until the server has created the next ticket
    std::string detail;         ///< name in the store of goods that have no row in PurchaseData
    int weChatOrAliPay = 0;     ///< the player's choice, 1 or 2; 0 if the login platform decides
    /// Price and name for the window where the player chooses how to pay. Set them before the purchase if the goods
    /// have no row in PurchaseData.
    std::string prcie, describe;
};

/// Purchases with real money, one at a time: the server creates a ticket, the platform's store takes the payment and
/// sends the receipt to the server, and the goods arrive as a push. The store keeps a ticket until its goods have
/// arrived.
class PurchaseMgr {
public:
    static void StartPurchase(RechargeProto::Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                              std::string_view detail);
    static bool CheckPurchaseAmount(int price);
    static void CreateTicket();
    static void EndPurchase();
    /// Removes a ticket whose goods have arrived. Returns false if the ticket was removed before; its goods must not be
    /// granted again then.
    static bool FinishTicket(unsigned ticketId);
    /// Adds to the player's spending of this month, which is limited for minors. Call this whenever paid goods are
    /// delivered.
    static void CountSpending(int yuan);
    static void CountSpendingOn(int productId);  ///< `productId` is a row of ProductIdData

    static bool IsPurchasing();  ///< true while an order is open
    static bool IsPayBegin();    ///< true while the store handles the payment
    static bool IsRestoring();
    static bool IsManuallyRestore();
    static void SetIsManuallyRestore(bool isManual);
    static bool CanStartPurchase() { return !IsPurchasing() && !IsRestoring(); }
    static PurchaseItem CurrentItem() { return currentItem(); }
    static PurchaseItem& currentItem();

    // --- reports from the store
    /// The reason is a code of one character, followed by a colon and a text.
    static void PurchaseFailed(std::string_view reason);
    static void SendReceiptFinish(bool isSucceed, std::string_view info);
    static void CheckTickets(const std::vector<unsigned>& ticketIds);
    static void CompleteEnterGameRestore();

    // --- unfinished tickets
    static void BeginRestore(bool showRestoreUI);
    static void RestoreAfterReconnect();
    /// Waits for goods that the player may have paid for on a web page. Call this whenever the player returns to the
    /// game.
    static void ComeBackFromPage();
    /// Asks the store for unfinished tickets when the next map has loaded. By itself, the game asks only at the first
    /// login of a run.
    static void RestoreAfterNextLoad();
    static void ManuallyRestore();
    static void QueryTicket();
    static void EndRestore(bool isSucceed, std::string_view info);
    static void SendCancelPurchase(std::string_view reason);
    static void CancelPurchase();

    // --- handlers of replies; a lost answer counts as a failure
    static void RequestPayKindFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCreateTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void QueryTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCancelPurchaseFinish(int msgID, const Reply& response, bool isSucceed);

    static void Forget();
};
