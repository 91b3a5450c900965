/*
 * Adds mails to the list in the player's save. The functions for late and unclaimed rewards supply
 * fixed texts and pass through `SendMail`, after `Sum` has merged gifts with the same id. Gifts
 * are only attached to the mail here, and no amounts change.
 */
#include "server/frame/mail.h"

#include "server/frame/goods.h"
#include "server/frame/save.pb.h"

namespace Server {

GameProto::Mail_data& SendMail(Call& call, const Letter& letter) {
    ServerSave::Player& record = call.player.Record();
    // The last id is saved and only counts up, so a new mail does not reuse the id of one that was
    // removed. The first mail gets 1.
    record.set_last_mail_id(record.last_mail_id() + 1);
    GameProto::Mail_data& mail = *call.player.Mail().mutable_common_list()->add_list();
    mail.mutable_identity()->set_only_id(record.last_mail_id());
    mail.set_time(call.Now());
    mail.set_display_time(call.Now());
    mail.set_title_cn(letter.titleCn);
    mail.set_title_en(letter.titleEn);
    mail.set_content_cn(letter.contentCn);
    mail.set_content_en(letter.contentEn);
    *mail.mutable_reward_list() = ToMessages(letter.gifts);
    return mail;
}

void SendLateRewards(Call& call, const Items& rewards) {
    SendMail(call, {"迟到的奖励", "Your late rewards", "你的订单送到时，活动已经结束。这是它为你赢得的一切。",
                    "Your order arrived when the event was over. Here is all that it has earned you.", Sum(rewards)});
}

void SendUnclaimedRewards(Call& call, const Items& rewards, int name) {
    if (rewards.empty()) return;
    GameProto::Mail_data& mail =
        SendMail(call, {"未领取的奖励", "Your unclaimed rewards", "领取时间已经结束。这是你赢得、但还没领取的奖励。",
                        "The time to claim is over. Here is what you have won and not claimed.", Sum(rewards)});
    mail.set_title_id(name);
}

}  // namespace Server
