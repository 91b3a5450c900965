/*
 * Plays the part of a store: an order is parsed, ended in the chosen way, and answered by a
 * message through NativeMessages rather than by a return value. A paid order takes the path
 * Purchase, Pay, Continue: the receipt is first written to the player's JSON file, then read back
 * and posted to the web service. It stays in that file until Delete or Clear removes it, so
 * ReportUnfinished can list it after a restart and Continue can send it again.
 */
#include "account/platform/pretend_store.h"

#include <algorithm>
#include <filesystem>

#include "account/platform/native_messages.h"
#include "account/web/server_choice.h"
#include "core/app/login_state.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/files.h"
#include "engine/device/web.h"
#include "engine/scene/queue.h"
#include "protocol/messages.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kTitle = 92600030, kQuestion = 92600031, kPay = 92600032, kCancel = 92600033;
constexpr float kReceiptSeconds = 15;

/// Text ids to translate the Chinese descriptions of some orders.
constexpr std::pair<std::string_view, int> kFeatures[] = {{"活动付费", 92600052},
                                                          {"链式付费", 92600053},
                                                          {"年签付费", 92600054},
                                                          {"烟花签到付费", 92600055},
                                                          {"青丘付费", 92600056}};

// Descriptions that are not in the table are shown unchanged.
std::string NameOf(const std::string& description) {
    const auto* feature = std::ranges::find(kFeatures, description, &std::pair<std::string_view, int>::first);
    return feature == std::end(kFeatures) ? description : L10NMgr::GetText(feature->second);
}

// In this store's messages, the digit before the colon is 1 for a cancelled order and 2 for a
// failed one.
void TellCancelled() {
    NativeMessages::ReceiveSoon("PurchaseFailed", "1:cancelled");
}

}  // namespace

void PretendStore::ReportUnfinished() {
    std::string list;
    // The comma goes before each ticket but the first, so tickets A and B give "A,B". An empty
    // list therefore means that there are no receipts.
    for (const auto& [ticket, receipt] : Load()) list.append(list.empty() ? "" : ",").append(ticket);
    NativeMessages::ReceiveSoon(list.empty() ? "HasZeroUnFinishedPurchase" : "CheckUnFinishedTickets", list);
}

void PretendStore::Purchase(const std::string& ticket, const std::string& detailJson, PretendPayment outcome) {
    // Parsing throws on malformed JSON, and so does a lookup of an absent ticketMessage. This
    // happens before the outcome is chosen, so even Hang needs valid details.
    const boost::json::value detail = boost::json::parse(detailJson);
    const std::string receipt = detail.at("ticketMessage").as_string().c_str();
    switch (outcome) {
        case PretendPayment::Ask:
            // Only this case reads desc and price, so the other outcomes work without them.
            return AskThePlayer(ticket, receipt,
                                Format(L10NMgr::GetText(kQuestion), NameOf(detail.at("desc").as_string().c_str()),
                                       detail.at("price").to_number<float>()));
        case PretendPayment::Succeed:
            return Pay(ticket, receipt);
        case PretendPayment::Cancel:
            return TellCancelled();
        case PretendPayment::Fail:
            return NativeMessages::ReceiveSoon("PurchaseFailed", "2:declined by the pretend store");
        case PretendPayment::Hang:
            return;
    }
}

void PretendStore::AskThePlayer(const std::string& ticket, const std::string& receipt, const std::string& question) {
    auto* window = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    // Without a window nobody could answer, so the order ends here instead of staying open.
    if (!window) return TellCancelled();
    window->SetTitleText(L10NMgr::GetText(kTitle));
    window->SetContentText(question);
    window->SetYesButtonText(L10NMgr::GetText(kPay));
    window->SetNoButtonText(L10NMgr::GetText(kCancel));
    // Shared by the button's callback and the delayed check, which both run after this function
    // has returned.
    const auto isPaid = std::make_shared<bool>(false);
    window->SetCallback([ticket, receipt, isPaid](bool yes) {
        *isPaid = yes;
        if (yes) Pay(ticket, receipt);
    });
    // Cancel the order if the window closes without a payment. The callback above sets `isPaid` just after the window
    // has closed, so check `isPaid` later.
    window->Event_Hide.Add({window, [window, isPaid] {
                                RunOnMainThread([isPaid] {
                                    if (!*isPaid) TellCancelled();
                                });
                                // Otherwise the next time this window hides, the handler of this
                                // finished order would run again.
                                window->Event_Hide.RemoveOwner(window);
                            }});
}

void PretendStore::Pay(const std::string& ticket, const std::string& receipt) {
    // Loads the whole file first, because Save replaces it and would drop the other tickets.
    // Paying a ticket twice keeps only the newer receipt.
    Receipts receipts = Load();
    receipts[ticket] = receipt;
    if (!Guarded([&] { Save(receipts); }))
        return NativeMessages::ReceiveSoon("PurchaseFailed", "2:the receipt cannot be saved");
    // Must come after saving, since Continue takes the receipt from the file and not from here.
    Continue(ticket);
}

void PretendStore::Continue(const std::string& ticket) {
    const Receipts receipts = Load();
    // The receipt is absent if it was deleted, or if there is no persistent folder, as Save then
    // writes nothing.
    if (!receipts.contains(ticket)) return TellCancelled();
    RechargeProto::Web_verification_request request;
    request.set_ticket_id(ticket);
    request.set_receipt(receipts.at(ticket));
    request.set_platform_user_id(std::to_string(LoginState::UserID()));
    // The lambda copies the user id at the time of sending, to compare it with the id when the
    // answer comes.
    WebRequest::Send({.address = ServerChoice::GetWebServiceURL("pretend_receipt"),
                      .body = request.SerializeAsString(),
                      .timeout = kReceiptSeconds},
                     [player = LoginState::UserID()](const WebAnswer& answer) {
                         // Drop the report if another player has signed in, who may be paying, too. During a sign-in,
                         // the user id is 0: the same player may be coming back, and waits for the report.
                         if (LoginState::UserID() != 0 && player != LoginState::UserID()) return;
                         // Neither answer removes the receipt. That takes a separate call of
                         // Delete.
                         if (answer.IsGood())
                             return NativeMessages::ReceiveSoon("SendVerifyDataToServerSucceed", answer.text);
                         NativeMessages::ReceiveSoon("SendVerifyDataToServerFailed", answer.Problem());
                     });
}

void PretendStore::Delete(const std::string& ticket) {
    Receipts receipts = Load();
    // An unknown ticket leaves the file untouched.
    if (receipts.erase(ticket) > 0) Guarded([&] { Save(receipts); });
}

std::string PretendStore::File() {
    // Each user id has its own file: user 7 gets pretend_tickets_7.json. The id is read on each
    // call, so the same ticket is not found after another player has signed in.
    return Format("{0}/pretend_tickets_{1}.json", Folders::persistent, LoginState::UserID());
}

PretendStore::Receipts PretendStore::Load() {
    Receipts receipts;
    // The map is assigned only after reading, parsing and converting have all worked. A file that
    // fails in any of these steps counts as having no receipts.
    if (!Folders::persistent.empty() && std::filesystem::exists(File()))
        Guarded([&] { receipts = boost::json::value_to<Receipts>(boost::json::parse(ReadFile(File()))); });
    return receipts;
}

void PretendStore::Save(const Receipts& receipts) {
    if (!Folders::persistent.empty()) WriteFile(File(), boost::json::serialize(boost::json::value_from(receipts)));
}
