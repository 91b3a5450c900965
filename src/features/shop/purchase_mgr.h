#pragma once

#include <string>
#include <string_view>
#include <vector>

class Reply;

namespace RechargeProto {
enum Recharge_type : int;
}

/// The present order, or the last one.
struct PurchaseItem {
    RechargeProto::Recharge_type purchaseType{};
    int purchaseTypeValue = 0;  ///< the goods; the meaning depends on the type
    int productIdentifier = 0;  ///< row of ProductIdData
    unsigned ticketId = 0;      ///< stays until the next ticket has been made
    std::string detail;         ///< what the store calls goods that have no row
    int weChatOrAliPay = 0;     ///< as the player chose: 1 or 2; 0: the login platform decides
    /// Price and name for the choice of how to pay; whoever sells goods without a row sets them before he starts.
    std::string prcie, describe;
};

/// Purchases with real money, one at a time: the server opens a ticket, the platform's store takes the payment and
/// hands the receipt to the server, and the goods come as a push. The store keeps a ticket until its goods are here.
class PurchaseMgr {
public:
    static void StartPurchase(RechargeProto::Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                              std::string_view detail);
    static bool CheckPurchaseAmount(int price);
    static void CreateTicket();
    static void EndPurchase();
    /// The goods of this ticket have come. False if they had come before, and must not be given again.
    static bool FinishTicket(unsigned ticketId);
    /// Every delivery of paid goods calls it: minors may spend only so much in a month.
    static void CountSpending(int yuan);
    static void CountSpendingOn(int productId);  ///< row of ProductIdData

    static bool IsPurchasing();  ///< an order is open
    static bool IsPayBegin();    ///< the store has taken over
    static bool IsRestoring();
    static bool IsManuallyRestore();
    static void SetIsManuallyRestore(bool isManual);
    static bool CanStartPurchase() { return !IsPurchasing() && !IsRestoring(); }
    static PurchaseItem CurrentItem() { return currentItem(); }
    static PurchaseItem& currentItem();

    // --- what the store reports
    /// The reason is a code of one character, a colon and a text.
    static void PurchaseFailed(std::string_view reason);
    static void SendReceiptFinish(bool isSucceed, std::string_view info);
    static void CheckTickets(const std::vector<unsigned>& ticketIds);
    static void CompleteEnterGameRestore();

    // --- tickets that were left unfinished
    static void BeginRestore(bool showRestoreUI);
    static void RestoreAfterReconnect();
    /// The player is back in the game, perhaps from a store's web page.
    static void ComeBackFromPage();
    /// The board asks the store only at the first login of a run; this asks again when the next map has loaded.
    static void RestoreAfterNextLoad();
    static void ManuallyRestore();
    static void QueryTicket();
    static void EndRestore(bool isSucceed, std::string_view info);
    static void SendCancelPurchase(std::string_view reason);
    static void CancelPurchase();

    // --- replies; a lost one counts as failed
    static void RequestPayKindFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCreateTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void QueryTicketFinish(int msgID, const Reply& response, bool isSucceed);
    static void RequestCancelPurchaseFinish(int msgID, const Reply& response, bool isSucceed);

    static void Forget();
};
