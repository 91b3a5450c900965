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
    /// Id of the latest ticket. It belongs to the previous order until the server has created a ticket for this one.
    unsigned ticketId = 0;
    std::string detail;      ///< name of the goods; not used for RECHARGE_TYPE_NORMAL
    int weChatOrAliPay = 0;  ///< `kWeChat` or `kAliPay` of `ChoicePaymentUICtrl`; 0 if the player was not asked
    /// Price and name in the payment window. Set them before buying goods that have no row in PurchaseData.
    std::string prcie, describe;
};

/// Handles purchases with real money, one at a time. The server creates a ticket, the platform's store takes the
/// payment, and the server delivers the goods. The store keeps the ticket until the goods have arrived.
class PurchaseMgr {
public:
    static void StartPurchase(RechargeProto::Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                              std::string_view detail);
    static bool CheckPurchaseAmount(int price);
    static void CreateTicket();
    static void EndPurchase();
    /// Hides the waiting sign of a purchase, and that of a restore.
    static void HideWaitingSign();
    /// Removes a ticket whose goods have arrived. If this returns false, the goods were already granted: don't grant
    /// them again.
    static bool FinishTicket(unsigned ticketId);
    /// Adds to the player's spending of this month, which is limited for minors. Call this whenever paid goods are
    /// delivered.
    static void CountSpending(int yuan);
    static void CountSpendingOn(int productId);  ///< `productId` is the id of a row in ProductIdData

    static bool IsPurchasing();  ///< true while an order is open
    static bool IsPayBegin();    ///< true while the store handles the payment
    static bool IsRestoring();
    static bool CanStartPurchase();
    static PurchaseItem& currentItem();

    // --- reports from the store
    /// The reason is a code of one character, followed by a colon and a text.
    static void PurchaseFailed(std::string_view reason);
    static void SendReceiptFinish(bool isSucceed, std::string_view info);
    static void CheckTickets(const std::vector<unsigned>& ticketIds);
    static void CompleteEnterGameRestore();

    // --- unfinished tickets
    static void BeginRestore(bool showRestoreUI);
    static void RestoreQuietly() { BeginRestore(false); }
    static void RestoreAfterReconnect();
    /// Delays bookings until the server has sent any goods that the player has paid for on a web page. Call this
    /// whenever the player returns to the game.
    static void ComeBackFromPage();
    /// Asks the store for unfinished tickets when the next map has loaded.
    static void RestoreAfterNextLoad();
    static void ManuallyRestore();
    static void QueryTicket();
    static void EndRestore(bool isSucceed, std::string_view info);
    static void SendCancelPurchase(std::string_view reason);
    static void CancelPurchase();

    // --- handlers of replies; `isSucceed` is also false if no reply arrived
    static void RequestPayKindFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCreateTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void QueryTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCancelPurchaseFinish(int msgID, const Reply& response, bool isSucceed);
};
