#include "features/player/payment/purchase_mgr.h"

#include <deque>
#include <map>
#include <set>

#include "account/analytics/tdga_model.h"
#include "account/platform/channel_name_convert.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/anti_addiction_mgr.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/device/device.h"
#include "features/player/payment/choice_payment_ui_ctrl.h"
#include "features/player/payment/restore_purchase_ui_ctrl.h"
#include "map/board/map_mgr.h"
#include "net/bookings/booking_queue.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/link_server_data.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using namespace RechargeProto;
using Bridge = ZorvGameCallNative;

namespace {

constexpr int kRestoreCancelled = 31500013, kRestored = 31500016, kReceiptFailed = 31500017, kCancelled = 31500018,
              kFailed = 31500019, kStillPurchasing = 31500020, kStillRestoring = 31500021, kRestoreFailed = 31500022,
              kNotPossible = 31500023, kNoAnswer = 92600040;
constexpr std::string_view kReceiptReceived = "3";

constexpr std::pair<GameProto::Platform_type, Recharge_platform> loginPlatformToRechargePlatformDict[] = {
    {GameProto::PLATFORM_TYPE_WECHAT, RECHARGE_PLATFORM_WECHAT},
    {GameProto::PLATFORM_TYPE_TAPTAP, RECHARGE_PLATFORM_WECHAT},
    {GameProto::PLATFORM_TYPE_HYKB, RECHARGE_PLATFORM_WECHAT},
    {GameProto::PLATFORM_TYPE_APPLE, RECHARGE_PLATFORM_IOS},
    {GameProto::PLATFORM_TYPE_HUAWEI, RECHARGE_PLATFORM_HUAWEI_CN},
    {GameProto::PLATFORM_TYPE_OPPO, RECHARGE_PLATFORM_OPPO_CN},
    {GameProto::PLATFORM_TYPE_VIVO, RECHARGE_PLATFORM_VIVO_CN},
    {GameProto::PLATFORM_TYPE_XIAOMI, RECHARGE_PLATFORM_MI_CN},
    {GameProto::PLATFORM_TYPE_APP360, RECHARGE_PLATFORM_360_CN},
    {GameProto::PLATFORM_TYPE_MYAPP_QQ, RECHARGE_PLATFORM_MYAPP_CN},
    {GameProto::PLATFORM_TYPE_MYAPP_WECHAT, RECHARGE_PLATFORM_MYAPP_CN},
    {GameProto::PLATFORM_TYPE_BILIBILI, RECHARGE_PLATFORM_BILIBILI_CN},
    {GameProto::PLATFORM_TYPE_JIUYOU, RECHARGE_PLATFORM_JIUYOU_CN},
    {GameProto::PLATFORM_TYPE_4399, RECHARGE_PLATFORM_4399_CN},
    {GameProto::PLATFORM_TYPE_MEIZU, RECHARGE_PLATFORM_MEIZU_CN},
    {GameProto::PLATFORM_TYPE_LENOVO, RECHARGE_PLATFORM_LENOVO_CN},
    {GameProto::PLATFORM_TYPE_SAMSUNG, RECHARGE_PLATFORM_SAMSUNG_CN},
    {GameProto::PLATFORM_TYPE_BLUESTACKS, RECHARGE_PLATFORM_BLUESTACKS_CN},
    {GameProto::PLATFORM_TYPE_ZORV_CLOUD_GAME, RECHARGE_PLATFORM_CLOUD_GAMES},
    {GameProto::PLATFORM_TYPE_HONOR, RECHARGE_PLATFORM_HONOR},
};

/// Identifies what an order sells: the type of the goods, and their id in the table for this type.
using Goods = std::pair<Recharge_type, int>;

struct Orders {
    bool isPurchasing = false, isPayBegin = false, isRestoring = false, isManuallyRestore = false;
    PurchaseItem currentItem;
    std::set<unsigned> pendingTicketIdList, deliveredTickets;
    std::map<unsigned, Goods> undelivered;  ///< tickets that are paid, but whose goods have not arrived yet
    /// The ticket of `undelivered` whose goods the player waits for, after having tried to buy them again; 0 if none.
    unsigned awaitedTicket = 0;
    std::deque<unsigned> waitingCheckTicketIdList;
    Request<Restore_ticket_response> query;
    unsigned queriedTicket = 0;
    /// Number of older tickets that the store was asked to continue, and whose results it has not reported yet. A
    /// report doesn't name its ticket, so no payment may begin until then. The first report also ends a manual restore.
    int continuing = 0;
    bool mayLackGoods = false;  ///< true after a reconnect, when a push with goods may have been lost
    /// True if the player may have paid on a web page. There is no ticket for such a purchase, so if the push with the
    /// goods is lost, the game's data must be loaded again.
    bool mayHavePaidOnPage = false;
};

Orders& State() {
    static auto& orders = PlayerState<Orders>();
    return orders;
}

void Log(const std::string& line) {
    Debug::Log("", "PurchaseMgr", line);
}

/// Returns the same `Goods` for all orders that sell the same area, or the festival's pass. The player needs these only
/// once, but they are sold in several ways. An offer sells an area if its product is that of the area.
Goods GoodsOf(Recharge_type type, int value, int productIdentifier) {
    if (type == RECHARGE_TYPE_FESTIVAL) return {type, 0};
    if (type != RECHARGE_TYPE_ACTIVITY) return {type, value};
    for (const auto& row : TableDataMgr::GetAllPurchaseDatas()) {
        if (row->unlock > 0 && row->productId == productIdentifier) return {RECHARGE_TYPE_NORMAL, row->id};
    }
    return {type, value};
}

void ShowToastWithReason(int textId, std::string_view detail) {
    AnimMgr::PlayThirdLevelTip(Format("{0} : {1}", L10NMgr::GetText(textId), detail));
}

void HideRestoreWindow() {
    if (UIMgr::IsOpen("RestorePurchaseUI")) UIMgr::HideUI("RestorePurchaseUI");
}

/// Converts a reply handler of `PurchaseMgr` into a callback for requests.
auto To(void (*finish)(int, const Reply&, bool)) {
    return [finish](const auto& answer) { finish(answer.msgID, answer.reply, answer.isSucceed); };
}

std::string PlatformUid() {
    return LoginState::UserAccount() ? LoginState::UserAccount()->platformUID : std::string();
}

/// Returns the payment service that the player has chosen. Without a choice, returns the service of the login platform,
/// or nullopt if the platform has none.
std::optional<Recharge_platform> PlatformOf(int weChatOrAliPay) {
    if (weChatOrAliPay == ChoicePaymentUICtrl::kWeChat) return RECHARGE_PLATFORM_WECHAT;
    if (weChatOrAliPay == ChoicePaymentUICtrl::kAliPay) return RECHARGE_PLATFORM_ALI;
    if (weChatOrAliPay != 0) return RECHARGE_PLATFORM_NIL;
    for (const auto& [login, platform] : loginPlatformToRechargePlatformDict) {
        if (login == RunningGame::FinalPlatformType) return platform;
    }
    return {};
}

void OpenPaymentPage(const std::string& url) {
    State().mayHavePaidOnPage = true;
    Bridge::OpenNativeBrowser(Format("{0}user_id={1}&package={2}&product_id={3}&version={4}&country={5}", url,
                                     LoginState::UserID(), Device::Get().packageId,
                                     State().currentItem.productIdentifier, Bridge::GetAppVersionNumber(),
                                     Bridge::GetCountryShortName()));
}

void LetThePlayerChooseHowToPay() {
    auto* window = UIMgr::ShowUI<ChoicePaymentUICtrl>("ChoicePaymentUI");
    if (!window) return PurchaseMgr::EndPurchase();
    const auto confirm = [](int rechargePlatform) {
        // A lost connection has ended the purchase. Older orders may be checked since then.
        if (!PurchaseMgr::IsPurchasing() && !PurchaseMgr::CanStartPurchase()) return ShowToast(kStillRestoring);
        State().isPurchasing = true;
        GlobalVariable::ShowLinkServer({LinkServerEnum::Shop_BuyObject});
        State().currentItem.weChatOrAliPay = rechargePlatform;
        PurchaseMgr::CreateTicket();
    };
    // `purchaseTypeValue` is the id of a `PurchaseData` row only for the two types below.
    const PurchaseItem& item = State().currentItem;
    const bool hasRow = item.purchaseType == RECHARGE_TYPE_NORMAL || item.purchaseType == RECHARGE_TYPE_DAVIDIV;
    PurchaseItem shown = item;
    if (item.purchaseType == RECHARGE_TYPE_FESTIVAL) {
        shown.prcie = TextOf(TableDataMgr::GetSingleProductIdData(item.productIdentifier)->priceCN);
        shown.describe = item.detail;
    }
    window->RefreshUI(hasRow ? TableDataMgr::GetSinglePurchaseData(item.purchaseTypeValue) : nullptr, shown, confirm,
                      &PurchaseMgr::EndPurchase);
}

void BeginPayment(const Create_ticket_response& ticket) {
    // Don't log the ticket's message: it is secret.
    Log(Format("创建订单成功：{0}，发起支付", ticket.ticket_id()));
    PurchaseItem& item = State().currentItem;
    item.ticketId = ticket.ticket_id();
    State().pendingTicketIdList.insert(item.ticketId);
    State().isPayBegin = true;

    const auto product = TableDataMgr::GetSingleProductIdData(item.productIdentifier);
    const auto goods = item.purchaseType == RECHARGE_TYPE_NORMAL
                           ? TableDataMgr::GetSinglePurchaseData(item.purchaseTypeValue)
                           : nullptr;
    const auto quoted = [](const std::string& text) { return boost::json::serialize(boost::json::string(text)); };
    const std::string detail =
        "{" +
        Format(R"("price":{0},"name":"游戏充值","platformUID":{1},"ticketMessage":{2},"desc":{3})", product->priceCN,
               quoted(PlatformUid()), quoted(ticket.ticket_message()),
               quoted(goods ? L10NMgr::GetText(goods->productName) : item.detail)) +
        "}";
    Bridge::Purchase(std::to_string(item.ticketId), product->productId, detail, item.weChatOrAliPay);
}

void TellWhyItFailed(std::string_view reason) {
    const std::string_view text = reason.substr(std::min<std::size_t>(reason.size(), 2));
    if (reason.starts_with('1')) ShowToast(kCancelled);
    if (reason.starts_with('2')) ShowToastWithReason(kFailed, text);
    if (reason.starts_with('3') || reason.starts_with('4')) AnimMgr::PlayThirdLevelTip(std::string(text));
}

void ReportFailure(const PurchaseItem& item) {
    if (const auto product = TableDataMgr::GetSingleProductIdData(item.productIdentifier)) {
        Bridge::EventPurchase(TextOf(product->id), DisplayName(item.purchaseType), product->productId, product->priceCN,
                              false);
    }
    if (IsIn(GameState::AnniversaryScene)) TDGAModel::UserRightEvent(SelfEvent::Anniversary_Close_Purchase, "", "");
}

void Restore() {
    PurchaseMgr::BeginRestore(false);
    Bridge::RestorePurchase();
}

void RestoreOnce() {
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&RestoreOnce);
    State().mayLackGoods = State().mayHavePaidOnPage = false;
    MapMgr::EnterGame();  // also begins a restore, and tells the platform who is signed in
}

void AskHowToPay(auto answered) {
    Third_party_pay_flag_request request;
    request.set_package(Device::Get().packageId);
    Ask<Third_party_pay_flag_response>(CmdProto::LoginCmdGetThirdPayFlag, request, std::move(answered));
}

/// Makes bookings, such as opening a trophy ball, wait until the bought goods have arrived. To find out, sends a
/// request whose content does not matter: the server sends the goods before its answer.
void AwaitGoods() {
    AskHowToPay([open = std::make_shared<BookingQueue::Open>()](const auto&) {});
}

void Continue(unsigned ticketId) {
    ++State().continuing;
    Bridge::ContinueTicket(std::to_string(ticketId));
}

/// Call this at each report of the store.
void CountReport() {
    if (State().continuing > 0) --State().continuing;
}

/// If the player has already paid for these goods, asks the store to send the receipt again, and returns true.
bool FetchPaidGoods(const Goods& goods) {
    const auto& paid = State().undelivered;
    const auto order = std::ranges::find(paid, goods, &std::pair<const unsigned, Goods>::second);
    if (order == paid.end()) return false;
    Log(Format("已付款未到账，继续订单：{0}", order->first));
    GlobalVariable::ShowLinkServer({LinkServerEnum::Shop_Restore});
    PurchaseMgr::BeginRestore(false);
    State().awaitedTicket = order->first;
    Continue(order->first);
    return true;
}

/// Remembers what a paid ticket is for, unless the goods have already arrived.
void KeepUndelivered(unsigned ticketId, const Goods& goods) {
    if (!State().deliveredTickets.contains(ticketId)) State().undelivered[ticketId] = goods;
}

/// Call this when the store or the server has refused the ticket that the player waits for. The goods can then be
/// bought again.
void ForgetAwaitedTicket() {
    State().undelivered.erase(std::exchange(State().awaitedTicket, 0));
}

/// Ends a ticket whose goods the server has sent. If the push with the goods was lost, loads the game's data again.
void EndBookedTicket(unsigned ticketId) {
    const bool isUnheard = PurchaseMgr::FinishTicket(ticketId);
    if (isUnheard && State().mayLackGoods) ReloadNow("购买通知丢失");
}

void ActOnTicket(unsigned ticketId, Ticket_status status) {
    switch (status) {
        case TICKET_STATUS_RECEIPT_CONFLICT:
        case TICKET_STATUS_RECEIPT_ILLEGAL:
        case TICKET_STATUS_IDENTIFIER_CONFLICT:
            Log("删除订单");
            State().undelivered.erase(ticketId);
            return Bridge::DeleteTicket(std::to_string(ticketId));
        case TICKET_STATUS_FINISH:
        case TICKET_STATUS_FINISH_AGAIN:
            return EndBookedTicket(ticketId);
        case TICKET_STATUS_WAIT:
        case TICKET_STATUS_CANCELED:
            Log("尝试重新发送订单凭据");
            State().pendingTicketIdList.insert(ticketId);
            return Continue(ticketId);
        default:
            return Log("继续等待");
    }
}

}  // namespace

bool PurchaseMgr::IsPurchasing() {
    return State().isPurchasing;
}
bool PurchaseMgr::IsPayBegin() {
    return State().isPayBegin;
}
bool PurchaseMgr::IsRestoring() {
    return State().isRestoring;
}
bool PurchaseMgr::CanStartPurchase() {
    // Until the server has said what an unfinished ticket is for, the player could pay for the same goods again.
    return !IsPurchasing() && !IsRestoring() && !State().query.IsWaiting() && State().continuing == 0;
}
PurchaseItem& PurchaseMgr::currentItem() {
    return State().currentItem;
}

// --- an order

bool PurchaseMgr::CheckPurchaseAmount(int price) {
    return AntiAddictionMgr::MayPay(price);
}

void PurchaseMgr::StartPurchase(Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                                std::string_view detail) {
    const auto product = TableDataMgr::GetSingleProductIdData(productIdentifier);
    if (!product) {
        Debug::LogErrorFormat("no such product: {0}", productIdentifier);
        return ShowToast(kNotPossible);
    }
    if (CanStartPurchase() && FetchPaidGoods(GoodsOf(purchaseType, purchaseTypeValue, productIdentifier))) return;
    const bool mayPay = CheckPurchaseAmount(static_cast<int>(product->priceCN));
    if (IsPurchasing()) {
        Log("无法开始内购：上一次内网进行中");
        return ShowToast(kStillPurchasing);
    }
    if (!CanStartPurchase()) {
        Log("无法开始内购：正在恢复购买");
        return ShowToast(kStillRestoring);
    }
    if (!mayPay) return;

    Log("开始内购：创建订单");
    State().isPurchasing = true;
    PurchaseItem& item = currentItem();
    item.purchaseType = purchaseType;
    item.purchaseTypeValue = purchaseTypeValue;
    item.productIdentifier = productIdentifier;
    item.detail = detail;
    item.weChatOrAliPay = 0;
    GlobalVariable::ShowLinkServer({LinkServerEnum::Shop_BuyObject});
    AskHowToPay(To(RequestPayKindFinish));
}

void PurchaseMgr::RequestPayKindFinish(int, const Reply& response, bool isSucceed) {
    if (!IsPurchasing()) return;  // a lost connection has already ended the purchase
    if (!isSucceed) return EndPurchase();
    const auto& kind = response.As<Third_party_pay_flag_response>();
    if (kind.is_on()) {
        OpenPaymentPage(kind.url());
        EndPurchase();
    } else if (ChannelNameConvert::ShowPayDialog()) {
        LetThePlayerChooseHowToPay();
    } else {
        CreateTicket();
    }
}

void PurchaseMgr::CreateTicket() {
    const PurchaseItem& item = currentItem();
    const auto platform = PlatformOf(item.weChatOrAliPay);
    if (!platform) {
        ShowToast(kNotPossible);
        return EndPurchase();
    }
    Create_ticket_request request;
    Ticket_info& info = *request.mutable_info();
    info.set_type(item.purchaseType);
    info.set_value(item.purchaseTypeValue);
    info.set_identifier(item.productIdentifier);
    info.set_is_sandbox(GameConfig::IsSandbox());
    info.set_platform(*platform);
    request.set_version(Bridge::GetAppVersionNumber());
    request.set_country(Bridge::GetCountryShortName());
    request.set_device(Device::Get().model);
    request.set_system(Device::Get().system);
    request.set_open_id(PlatformUid());
    Ask<Create_ticket_response>(CmdProto::LoginCmdCreateTicket, request, To(RequestCreateTicketFinish));
}

void PurchaseMgr::RequestCreateTicketFinish(int, const Reply& response, bool isSucceed) {
    if (!IsPurchasing()) return;
    if (!isSucceed) return EndPurchase();
    const auto& ticket = response.As<Create_ticket_response>();
    switch (ticket.status()) {
        case CREATE_TICKET_STATUS_SUCCESS:
            return BeginPayment(ticket);
        case CREATE_TICKET_STATUS_LIMIT_COUNT:
            Log("创建订单失败：禁止内购");
            ShowToast(kNotPossible);
            break;
        case CREATE_TICKET_STATUS_TIME_OUT:
            Log("创建订单失败：TimeOut");
            break;
        default:
            Log("创建订单失败：Failed");
            break;
    }
    EndPurchase();
}

void PurchaseMgr::EndPurchase() {
    Log("EndPurchase");
    State().isPurchasing = false;
    GlobalVariable::HideLinkServer(LinkServerEnum::Shop_BuyObject);
}

void PurchaseMgr::HideWaitingSign() {
    GlobalVariable::HideLinkServer(LinkServerEnum::Shop_BuyObject);
    GlobalVariable::HideLinkServer(LinkServerEnum::Shop_Restore);
}

void PurchaseMgr::PurchaseFailed(std::string_view reason) {
    Log(Format("支付失败: {0}", reason));
    CountReport();
    TellWhyItFailed(reason);
    if (IsPayBegin()) {
        EndPurchase();
        State().isPayBegin = false;
        SendCancelPurchase(reason);
        QueryTicket();
    } else if (IsRestoring()) {
        // An older order has failed. Only end the restore: `SendCancelPurchase` would cancel the latest order, which
        // may be paid.
        ForgetAwaitedTicket();
        CancelPurchase();
    }
    ReportFailure(currentItem());
}

void PurchaseMgr::SendCancelPurchase(std::string_view reason) {
    Log(Format("发送取消内购消息：{0}", reason));
    Cancel_ticket_request request;
    request.set_ticket_id(currentItem().ticketId);
    request.set_reason(std::string(reason));
    Ask(CmdProto::LoginCmdCancelTicket, request, To(RequestCancelPurchaseFinish));
}

void PurchaseMgr::RequestCancelPurchaseFinish(int, const Reply&, bool isSucceed) {
    Log(isSucceed ? "取消内购成功" : "取消内购失败");
    // if an order is open, it is a newer one and must continue
    if (isSucceed && !IsPurchasing()) CancelPurchase();
}

void PurchaseMgr::CancelPurchase() {
    Log("取消内购与恢复购买");
    State().isRestoring = State().isPurchasing = false;
    State().awaitedTicket = 0;
    HideWaitingSign();
    HideRestoreWindow();
    if (std::exchange(State().isManuallyRestore, false)) ShowToast(kRestoreCancelled);
}

void PurchaseMgr::SendReceiptFinish(bool isSucceed, std::string_view info) {
    Log(Format("发送凭据完成：{0}, {1}", isSucceed ? "True" : "False", info));
    AwaitGoods();
    CountReport();
    // The goods may have arrived although the answer to the receipt was lost.
    if (State().deliveredTickets.contains(IsPurchasing() ? currentItem().ticketId : State().awaitedTicket)) {
        isSucceed = true;
        info = kReceiptReceived;
    }
    const bool isRefused = isSucceed && info != kReceiptReceived;
    if (IsPurchasing()) {
        // before the payment, a report can only be about an older order
        if (!IsPayBegin()) return;
        State().isPayBegin = false;
        EndPurchase();
        const PurchaseItem& item = currentItem();
        if (!isRefused) {
            KeepUndelivered(item.ticketId, GoodsOf(item.purchaseType, item.purchaseTypeValue, item.productIdentifier));
        }
        if (!isSucceed || isRefused) ShowToastWithReason(kReceiptFailed, info);
        QueryTicket();
    } else if (IsRestoring()) {
        if (isRefused) ForgetAwaitedTicket();
        EndRestore(isSucceed && !isRefused, info);
    }
}

bool PurchaseMgr::FinishTicket(unsigned ticketId) {
    Log(Format("完成订单：{0}", ticketId));
    State().mayHavePaidOnPage = false;
    State().pendingTicketIdList.erase(ticketId);
    State().undelivered.erase(ticketId);
    Bridge::DeleteTicket(std::to_string(ticketId));
    return ticketId == 0 || State().deliveredTickets.insert(ticketId).second;
}

void PurchaseMgr::CountSpending(int yuan) {
    if (const auto& account = LoginState::UserAccount()) account->MothlyRecharge += yuan;
}

void PurchaseMgr::CountSpendingOn(int productId) {
    if (const auto product = TableDataMgr::GetSingleProductIdData(productId))
        CountSpending(static_cast<int>(product->priceCN));
}

// --- unfinished tickets

void PurchaseMgr::BeginRestore(bool showRestoreUI) {
    Log(Format("开始恢复购买：{0}", showRestoreUI ? "True" : "False"));
    if (showRestoreUI) UIMgr::ShowUI("RestorePurchaseUI");
    State().isRestoring = true;
}

void PurchaseMgr::RestoreAfterReconnect() {
    if (std::exchange(State().mayHavePaidOnPage, false)) return ReloadNow("网页支付后重连");
    State().mayLackGoods = true;
    Restore();
}

void PurchaseMgr::ComeBackFromPage() {
    if (State().mayHavePaidOnPage) AwaitGoods();
}

void PurchaseMgr::RestoreAfterNextLoad() {
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&RestoreOnce);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&RestoreOnce);
}

void PurchaseMgr::CompleteEnterGameRestore() {
    Log("CompleteEnterGameRestore");
    // A player who waits for paid goods, or for a restore by hand, goes on waiting until the store has reported.
    State().isRestoring = State().awaitedTicket != 0 || State().isManuallyRestore;
}

void PurchaseMgr::CheckTickets(const std::vector<unsigned>& ticketIds) {
    State().waitingCheckTicketIdList.assign(ticketIds.begin(), ticketIds.end());
    QueryTicket();
}

void PurchaseMgr::ManuallyRestore() {
    Log("手动发起恢复购买");
    Orders& orders = State();
    orders.isRestoring = orders.isManuallyRestore = true;
    orders.waitingCheckTicketIdList.assign(orders.pendingTicketIdList.begin(), orders.pendingTicketIdList.end());
    QueryTicket();
}

void PurchaseMgr::QueryTicket() {
    Orders& orders = State();
    // The reply to the current query, or the end of the payment, continues with the next ticket.
    if (orders.query.IsWaiting() || orders.isPayBegin) return;
    if (orders.waitingCheckTicketIdList.empty()) {
        if (orders.isManuallyRestore && orders.continuing == 0) EndRestore(true, "");
        return;
    }
    orders.queriedTicket = orders.waitingCheckTicketIdList.front();
    Log(Format("查询订单：{0}", orders.queriedTicket));
    Restore_ticket_request request;
    request.set_ticket_id(orders.queriedTicket);
    orders.query.Send(CmdProto::LoginCmdGetTicketStatus, request, To(QueryTicketFinish));
}

void PurchaseMgr::QueryTicketFinish(int, const Reply& response, bool isSucceed) {
    Orders& orders = State();
    if (!isSucceed) {
        if (orders.isManuallyRestore) EndRestore(false, L10NMgr::GetText(kNoAnswer));
        return;
    }
    const auto& ticket = response.As<Restore_ticket_response>();
    const Ticket_status status = ticket.ticket_status();
    Log(Format("订单的状态为：{0}", DisplayName(status)));
    // remove the ticket by its id, because the list may have been replaced while the request was waiting
    std::erase(orders.waitingCheckTicketIdList, orders.queriedTicket);
    if (status != TICKET_STATUS_CANCELED) {
        const Ticket_info& info = ticket.info();
        KeepUndelivered(orders.queriedTicket,
                        GoodsOf(info.type(), static_cast<int>(info.value()), static_cast<int>(info.identifier())));
    }
    ActOnTicket(orders.queriedTicket, status);
    QueryTicket();
}

void PurchaseMgr::EndRestore(bool isSucceed, std::string_view info) {
    Log("结束恢复购买");
    State().isRestoring = State().isManuallyRestore = false;
    State().awaitedTicket = 0;
    GlobalVariable::HideLinkServer(LinkServerEnum::Shop_Restore);
    if (isSucceed) {
        HideRestoreWindow();
        return ShowToast(kRestored);
    }
    if (auto* window = UIMgr::GetUI<RestorePurchaseUICtrl>("RestorePurchaseUI")) window->RestoreFailed(info);
    ShowToast(kRestoreFailed, info);
}
