#include "engine/base/clock.h"
#include "engine/base/parts.h"
#include "server/features/shop/shop.h"
#include "server/features/shop/shop.pb.h"
#include "server/frame/dispatch.h"

// Orders for real money. The goods are granted when the client's pretend store sends the receipt.

using namespace GameProto;

namespace Server::Shop {
namespace {

using namespace RechargeProto;
using ServerSave::ShopOrders, ServerSave::ShopTicket;

constexpr unsigned kAreaOfFirstPayment = 501;

int ThisMonth(Call& call) {
    const CalendarTime today = ToCalendar((call.Now() + kServerZone) * 1000);
    return today.year * 100 + today.month;
}

unsigned SpentThisMonth(Call& call) {
    const auto& orders = call.Saved<ShopOrders>();
    return orders.month() == ThisMonth(call) ? orders.spent() : 0;
}

ShopTicket* FindTicket(Call& call, unsigned id) {
    return FindById(*call.Saved<ShopOrders>().mutable_tickets(), id);
}

Create_ticket_status Judge(Call& call, const Ticket_info& info) {
    const bool isKnown = call.tables.Find("ProductIdDataTable", info.identifier()) &&
                         call.world.Features().deliveries.contains(info.type());
    if (!isKnown) return CREATE_TICKET_STATUS_FAILED;
    if (info.type() != RECHARGE_TYPE_NORMAL) return CREATE_TICKET_STATUS_SUCCESS;
    const Row goods = call.tables.Find("PurchaseDataTable", info.value());
    if (goods.Number("productId") != static_cast<int>(info.identifier())) return CREATE_TICKET_STATUS_FAILED;
    const auto limit = static_cast<unsigned>(goods.Number("limitBuyCount"));
    const bool isSoldOut = limit != 0 && EntryOf(call, DIAMOND_SHOP, info.value()).buy_count() >= limit;
    return isSoldOut ? CREATE_TICKET_STATUS_LIMIT_COUNT : CREATE_TICKET_STATUS_SUCCESS;
}

Create_ticket_response CreateTicket(Call& call, const Create_ticket_request& request) {
    Create_ticket_response reply;
    reply.set_status(Judge(call, request.info()));
    if (reply.status() != CREATE_TICKET_STATUS_SUCCESS) return reply;
    auto& tickets = *call.Saved<ShopOrders>().mutable_tickets();
    ShopTicket& ticket = *tickets.Add();
    ticket.set_id(tickets.size());
    *ticket.mutable_info() = request.info();
    ticket.set_status(TICKET_STATUS_WAIT);
    ticket.set_receipt(Format("pretend-{0}-{1}", ticket.id(), call.Now()));
    reply.set_ticket_id(ticket.id());
    reply.set_ticket_message(ticket.receipt());
    return reply;
}

Cancel_ticket_response CancelTicket(Call& call, const Cancel_ticket_request& request) {
    ShopTicket* ticket = FindTicket(call, request.ticket_id());
    const bool isOpen = ticket && ticket->status() != TICKET_STATUS_FINISH;
    if (isOpen) ticket->set_status(TICKET_STATUS_CANCELED);
    Cancel_ticket_response reply;
    reply.set_status(isOpen ? CANCEL_TICKET_STATUS_SUCCESS : CANCEL_TICKET_STATUS_FAILED);
    return reply;
}

Restore_ticket_response TellStatus(Call& call, const Restore_ticket_request& request) {
    Restore_ticket_response reply;
    reply.set_status(RESTORE_TICKET_STATUS_SUCCESS);
    reply.set_ticket_status(TICKET_STATUS_RECEIPT_ILLEGAL);
    const ShopTicket* ticket = FindTicket(call, request.ticket_id());
    if (!ticket) return reply;
    *reply.mutable_info() = ticket->info();
    reply.set_ticket_status(ticket->status());
    return reply;
}

void Book(Call& call, ShopTicket& ticket) {
    const Ticket_info& info = ticket.info();
    ticket.set_status(TICKET_STATUS_FINISH);
    Deliver(call, {.type = info.type(), .value = info.value(), .ticketId = ticket.id()});

    auto& orders = call.Saved<ShopOrders>();
    const double price = call.tables.Find("ProductIdDataTable", info.identifier()).Real("priceCN");
    orders.set_spent(SpentThisMonth(call) + static_cast<unsigned>(price));
    orders.set_month(ThisMonth(call));
    if (!orders.has_paid() && Board(call.player.Camp()).OpenArea(kAreaOfFirstPayment))
        call.world.pushes.push_back({call.player.Id(), CmdProto::FreeAreaUnlockNotify, Registry::PlainReply(0)});
    orders.set_has_paid(true);
}

std::optional<std::string> TakeReceipt(World& world, const WebRequest& page) {
    Web_verification_request request;
    if (!request.ParseFromString(page.body)) return TextOf(int{WEB_VERIFICATION_STATUS_FORMAT_ERROR});
    Player* player = world.Find(ReadNumber<unsigned>(request.platform_user_id()).value_or(0));
    if (!player) return TextOf(int{WEB_VERIFICATION_STATUS_DATA_ERROR});
    Call call{world, *player};
    ShopTicket* ticket = FindTicket(call, ReadNumber<unsigned>(request.ticket_id()).value_or(0));
    if (!ticket || ticket->receipt() != request.receipt()) return TextOf(int{WEB_VERIFICATION_STATUS_DATA_ERROR});
    if (ticket->status() != TICKET_STATUS_FINISH) Book(call, *ticket);
    return TextOf(int{WEB_VERIFICATION_STATUS_DATA_RECEIVED});
}

/// Opens the areas that players have paid for. In gardens that were older than the area, the payment opened nothing.
void OpenPaidAreas(Call& call) {
    for (const ShopTicket& ticket : call.Saved<ShopOrders>().tickets()) {
        const Ticket_info& info = ticket.info();
        if (ticket.status() != TICKET_STATUS_FINISH || info.type() != RECHARGE_TYPE_NORMAL) continue;
        const int area = call.tables.Find("PurchaseDataTable", info.value()).Number("unlock");
        Board(call.player.Camp()).OpenArea(static_cast<unsigned>(area));
    }
}

}  // namespace

void RegisterTickets(Registry& on) {
    on.Command(CmdProto::LoginCmdGetThirdPayFlag, [](Call&) { return Third_party_pay_flag_response(); });
    on.Command(CmdProto::LoginCmdCreateTicket, CreateTicket);
    on.Command(CmdProto::LoginCmdCancelTicket, CancelTicket);
    on.Command(CmdProto::LoginCmdGetTicketStatus, TellStatus);
    on.Page("pretend_receipt", TakeReceipt);
    on.Greeting([](Call& call, Login_response& answer) { answer.set_month_recharge(SpentThisMonth(call)); });
    on.EachStart(OpenPaidAreas);
}

}  // namespace Server::Shop
