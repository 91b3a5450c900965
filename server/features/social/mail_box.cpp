#include "config/agreed_values.h"
#include "server/feature.h"

namespace Server {
namespace {

using GameProto::Mail_data;

constexpr std::int64_t kKeptFor = 31 * kDay, kKeptAfterAbsence = 7 * kDay;
constexpr int kFullBox = 100;  // the client's title shows "count/100"
constexpr unsigned kFirstEgg = 55001;

auto& MailsOf(Call& call) {
    return *call.player.Mail().mutable_common_list()->mutable_list();
}

bool HoldsGift(const Mail_data& mail) {
    return mail.reward_list_size() > 0 && mail.status() != GameProto::MAIL_STATUS_RECEIVED;
}

Mail_data* FindMail(Call& call, const GameProto::Mail_identity& identity) {
    return FindIf(MailsOf(call),
                  [&](const Mail_data& each) { return each.identity().only_id() == identity.only_id(); });
}

/// Sets the mail's `expire_time` if its month has ended. A gift can still be claimed for a week after the player's next
/// login, because the player may have been away, or the computer's date may have been wrong.
void SetEnd(Mail_data& mail, std::int64_t now) {
    if (now < static_cast<std::int64_t>(mail.time()) + kKeptFor) {
        mail.clear_expire_time();
    } else if (mail.expire_time() == 0) {
        mail.set_expire_time(now + (HoldsGift(mail) ? kKeptAfterAbsence : 0));
    }
}

/// Deletes the oldest read mails without an unclaimed gift until at most `kFullBox` mails are left.
void MakeRoom(Call& call) {
    int surplus = MailsOf(call).size() - kFullBox;
    EraseIf(MailsOf(call), [&](const Mail_data& each) {
        return !HoldsGift(each) && each.status() != GameProto::MAIL_STATUS_NOT_READ && surplus-- > 0;
    });
}

GameProto::Get_mail_list_response List(Call& call) {
    const bool isOpen = call.player.Level() >= AgreedValues::RightDoorsLevel;
    for (Mail_data& mail : MailsOf(call)) {
        if (!isOpen) mail.set_time(call.Now());
        SetEnd(mail, call.Now());
    }
    EraseIf(MailsOf(call), [&](const Mail_data& each) {
        return each.expire_time() != 0 && std::cmp_less_equal(each.expire_time(), call.Now());
    });
    MakeRoom(call);
    GameProto::Get_mail_list_response reply;
    *reply.mutable_list() = call.player.Mail().common_list();
    // The client calculates the days left from `time`. Let it show 0 on the last day.
    for (Mail_data& mail : *reply.mutable_list()->mutable_list()) {
        if (mail.expire_time() != 0) mail.set_time(mail.expire_time() - kKeptFor);
    }
    *reply.mutable_month_record() = call.player.Mail().month_record();
    return reply;
}

template <class Event, GameProto::MAIL_STATUS status>
void Open(Call& call, const Event& event) {
    Mail_data* mail = FindMail(call, event.identity());
    if (mail && mail->status() == GameProto::MAIL_STATUS_NOT_READ) mail->set_status(status);
}

/// Moves the mail's gifts to `taken`. Leaves gold and stone in the mail if `room` is too small for them.
void TakeGifts(Mail_data& mail, std::map<unsigned, std::int64_t>& room, Items& taken) {
    Items left;
    for (const auto& [id, count] : ToItems(mail.reward_list())) {
        std::int64_t fitting = count;
        if (const auto store = room.find(id); store != room.end()) {
            fitting = std::clamp<std::int64_t>(store->second, 0, count);
            store->second -= fitting;
        }
        if (fitting > 0) taken.push_back({id, fitting});
        if (fitting < count) left.push_back({id, count - fitting});
    }
    if (left.empty()) return mail.set_status(GameProto::MAIL_STATUS_RECEIVED);
    mail.set_status(GameProto::MAIL_STATUS_NOT_RECEIVED);
    *mail.mutable_reward_list() = ToMessages(left);
}

/// Grants the gifts of these mails, the oldest first. The client expects this order if a gift has to stay in its mail.
template <class Reply>
Reply GiveGifts(Call& call, const std::vector<Mail_data*>& mails) {
    const GameProto::Game_data& game = call.player.Game();
    std::map<unsigned, std::int64_t> room{{kGold, std::int64_t{game.limit_money()} - Amount(call, kGold)},
                                          {kStone, std::int64_t{game.limit_stone()} - Amount(call, kStone)}};
    Items taken;
    for (Mail_data* mail : mails) {
        if (HoldsGift(*mail)) {
            TakeGifts(*mail, room, taken);
        } else {
            mail->set_status(GameProto::MAIL_STATUS_RECEIVED);
        }
    }
    Reply reply;
    if (taken.empty()) {
        const bool isFull = std::ranges::any_of(mails, [](const Mail_data* mail) { return HoldsGift(*mail); });
        reply.set_status(isFull ? GameProto::GAME_COMMON_STATUS_CANT_RECEIVED
                                : GameProto::GAME_COMMON_STATUS_DATA_ERROR);
    }
    *reply.mutable_list() = ToMessages(taken);
    Grant(call, taken);
    return reply;
}

GameProto::Get_mail_reward_response Claim(Call& call, const GameProto::Get_mail_reward_event& event) {
    std::vector<Mail_data*> mails;
    if (Mail_data* mail = FindMail(call, event.identity())) mails.push_back(mail);
    return GiveGifts<GameProto::Get_mail_reward_response>(call, mails);
}

GameProto::Get_all_mail_reward_response ClaimAll(Call& call) {
    std::vector<Mail_data*> mails;
    for (Mail_data& mail : MailsOf(call)) mails.push_back(&mail);
    return GiveGifts<GameProto::Get_all_mail_reward_response>(call, mails);
}

/// Deletes a mail, unless it still holds a gift.
void Delete(Call& call, const GameProto::Delete_mail_event& event) {
    EraseIf(MailsOf(call), [&](const Mail_data& each) {
        return each.identity().only_id() == event.identity().only_id() && !HoldsGift(each);
    });
}

void DeleteAll(Call& call) {
    EraseIf(MailsOf(call), [](const Mail_data& each) { return !HoldsGift(each); });
}

void Welcome(Call& call) {
    SendMail(
        call,
        {.titleCn = "欢迎来到花园",
         .titleEn = "Welcome to the garden",
         .contentCn = "园丁你好！\n精灵们等你很久了。这是大家凑的一点心意，愿你的花园早日开满鲜花。",
         .contentEn =
             "Dear gardener,\nthe spirits have long been waiting for you. Here is a little something from all of us.",
         .gifts = {{kDiamond, 50}, {kGold, 500}, {kFirstEgg, 2}}});
}

void SendByOrder(Call& call, Words& words) {
    Letter letter{"来自花园的信", "A letter from the garden", "谢谢你一直照顾这里。",
                  "Thank you for looking after this place."};
    while (!words.IsEmpty()) {
        const auto id = static_cast<unsigned>(words.Number());
        letter.gifts.push_back({id, words.Number()});
    }
    SendMail(call, letter);
}

void RegisterMailBox(Registry& on) {
    on.Command(CmdProto::MessageCmdGetMailList, List);
    on.Command(CmdProto::MessageCmdStatusRead, Open<GameProto::Update_status_read_event, GameProto::MAIL_STATUS_READ>);
    on.Command(CmdProto::MessageCmdStatusNotReceived,
               Open<GameProto::Update_status_not_received_event, GameProto::MAIL_STATUS_NOT_RECEIVED>);
    on.Command(CmdProto::MessageCmdReceivedMail, Claim);
    on.Command(CmdProto::MessageCmdReceivedAll, ClaimAll);
    on.Command(CmdProto::MessageCmdDeleteMail, Delete);
    on.Command(CmdProto::MessageCmdDeleteAll, DeleteAll);
    on.NewPlayer(Welcome);
    on.Control("mail [ID COUNT]...", "send the player a mail with these gifts", SendByOrder);
}
const Feature mailBoxPart("social", RegisterMailBox);

}  // namespace
}  // namespace Server
