/*
 * Keeps the player's mails, counts the unread and expiring ones, and exchanges their state with
 * the server. There are two lists of the same mail objects: `mailDataList` holds the order on the
 * screen, and `changedDataList` is the one that gets sorted; `MailDataList` copies the second over
 * the first. Mails have to be removed from both. A claim goes through `Claim`, which applies the
 * answer to the mails with `MarkClaimed` and hands the gifts to the player in
 * `ReciveRewardCallback`. A new list replaces the old one only while the window is closed.
 */
#include "features/social/mail_model.h"

#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_model.h"
#include "core/scene/show_object_data.h"
#include "core/text/l10n_mgr.h"
#include "core/text/language_type.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/activities/activity_rewards.h"
#include "features/player/monthly_card_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/net_mgr.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using GameProto::Mail_data;

namespace {

constexpr std::int64_t kDay = 86'400;
constexpr unsigned kJuniorCard = 201;
constexpr int kGold = 1, kStone = 2, kDiamonds = 3, kObjectsAbove = 10'000;
constexpr int kGoldStoreIsFull = 22900005, kStoneStoreIsFull = 22900006;
// One reward delivers at most this many objects, even if the server sends a larger count.
constexpr int kMostOfAKind = 10'000;

bool IsChinese() {
    return L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese;
}

bool IsUrgent(const MailData& mail, int now) {
    // Holds from a day before the expiry to a day after it, both ends excluded, as long as the
    // mail is unclaimed.
    return !mail.isReceive && std::abs(mail.SecondsLeft(now)) < kDay;
}

std::string TextFrom(std::uint64_t id, const std::string& chinese, const std::string& english) {
    if (id != 0) return L10NMgr::GetText(static_cast<int>(id));
    // Without a text id the server's own text is used, and each language other than Chinese gets
    // the English one.
    return IsChinese() ? chinese : english;
}

std::string ContentOf(const Mail_data& sent) {
    const std::string content = TextFrom(sent.content_id(), sent.content_cn(), sent.content_en());
    const auto& values = sent.template_data();
    if (values.size() == 1) return Format(content, values[0]);
    if (values.size() == 2) return Format(content, values[0], values[1]);
    if (values.size() == 3) return Format(content, values[0], values[1], values[2]);
    // With no values, or more than three, the placeholders stay; `ReadMail` can fill those of a
    // monthly card later.
    return content;
}

void ReadMonthCard(const GameProto::Month_mail_record& record, MailData& mail) {
    const std::int64_t end = Saturated(record.expire_time());
    // Whole days from the mail's display time to the end, less the mail's own day: 30 days give
    // 29, and 29.5 days give 28.
    mail.remainingDay = static_cast<int>(std::floor(static_cast<double>(end - mail.displayTime) / kDay)) - 1;
    // The end itself is no longer covered: if it falls on midnight at the start of 1 May, the last
    // day is 30 April.
    const CalendarTime last = TimerMgr::GetDateTime(end - 1);
    mail.monthcardExpireDate =
        Format(IsChinese() ? "{0}年{1}月{2}日" : "{0}-{1:00}-{2:00}", last.year, last.month, last.day);
}

std::shared_ptr<MailData> ReadMail(const Mail_data& sent, const GameProto::Get_mail_list_response& response) {
    const auto mail = std::make_shared<MailData>();
    mail->identity = std::make_shared<GameProto::Mail_identity>(sent.identity());
    mail->index = static_cast<int>(sent.identity().only_id());
    mail->sendTime = static_cast<int>(sent.time());
    mail->displayTime = static_cast<int>(sent.display_time());
    // `ReadMonthCard` needs `displayTime`, and the monthly card's text below needs its results, so
    // this order matters.
    for (const auto& record : response.month_record()) {
        if (record.month_card_id() == sent.month_card_id()) ReadMonthCard(record, *mail);
    }
    mail->content = ContentOf(sent);
    mail->title = TextFrom(sent.title_id(), sent.title_cn(), sent.title_en());
    if (sent.title_id() != 0 && sent.type() == GameProto::MAIL_TYPE_MONTHLY_CARD) {
        const auto card = TableDataMgr::GetSinglePurchaseData(static_cast<int>(sent.month_card_id()));
        const std::string name = card ? L10NMgr::GetText(card->productName) : "";
        mail->title = Format(mail->title, name);
        mail->content = Format(mail->content, name, mail->monthcardExpireDate, mail->remainingDay);
    }
    mail->isRead = sent.status() != GameProto::MAIL_STATUS_NOT_READ;
    mail->isReceive = sent.status() == GameProto::MAIL_STATUS_RECEIVED;
    // A type that the protocol does not know leaves the mail a `SystemMail`.
    if (GameProto::MAIL_TYPE_IsValid(sent.type())) mail->type = static_cast<MailType>(sent.type());
    for (const auto& item : sent.reward_list())
        mail->rewardList.push_back({Saturated(item.id()), Saturated(item.count())});
    return mail;
}

void Sort(MailModel::Mails& mails) {
    // One time for the whole sort, because the order would be inconsistent if a mail became urgent
    // between two comparisons.
    const int now = TimerMgr::GetSeconds();
    std::ranges::stable_sort(mails,
                             [now](const auto& a, const auto& b) { return MailModel::MailSortMethod(*a, *b, now); });
}

/// Subtracts the mail's gifts from `granted`. Returns the coins and stone that were not granted.
std::vector<MailData::ItemStruct> TakeFrom(std::map<int, std::int64_t>& granted, const MailData& mail) {
    std::vector<MailData::ItemStruct> left;
    for (const auto& [id, count] : mail.rewardList) {
        // If a mail holds 100 coins and 60 are left in `granted`, 60 are taken and 40 returned. A
        // shortfall of other items is not returned, so it does not keep the mail unclaimed.
        const auto taken = static_cast<int>(std::min<std::int64_t>(granted[id], count));
        granted[id] -= taken;
        if (taken < count && (id == kGold || id == kStone)) left.push_back({id, count - taken});
    }
    return left;
}

template <class Event>
Event About(const GameProto::Mail_identity& identity) {
    Event event;
    *event.mutable_identity() = identity;
    return event;
}

}  // namespace

std::int64_t MailData::SecondsLeft(int now) const {
    return std::int64_t{sendTime} + MailModel::MAIL_EXPIRE_TIME - now;
}

bool MailData::WillExpireAfterOneDay() const {
    return std::abs(SecondsLeft(TimerMgr::GetSeconds())) < kDay;
}

// --- the list

static const Listener goods{ActivityRewards::Event_GoodsMailed, &MailModel::RequestMailList};

void MailModel::RequestMailList() {
    Ask<GameProto::Get_mail_list_response>(CmdProto::MessageCmdGetMailList, [](const auto& answer) {
        if (answer) RequestMailListCallback(*answer);
    });
}

void MailModel::RequestMailListCallback(const GameProto::Get_mail_list_response& response) {
    // An open window points into these lists, so the answer is dropped and only remembered;
    // `RequestMissedList` requests it again.
    hasMissedList = UIMgr::IsOpen("MailUI");
    if (hasMissedList) return Debug::LogFormat("服务器回应所有邮件的列表！！！ UI打开 进行阻断{0}", true);
    Debug::LogFormat("服务器回应所有邮件的列表！！！ UI未打开 进行数据替换{0}", true);
    ZeroCounts();
    mailDataList.clear();
    juniorMonthCardRemain = seniorMonthCardRemain = 0;
    for (const auto& record : response.month_record()) TakeMonthCard(record);
    for (const Mail_data& sent : response.list().list()) {
        if (UnknownIDHandlerModel::CheckReward(sent.reward_list())) mailDataList.push_back(ReadMail(sent, response));
    }
    CountMails();
    SortAllMailForInit();
    Event_MailDataRefresh();
}

void MailModel::RequestMissedList() {
    // Clears the flag as it reads it, so one missed list leads to one request.
    if (std::exchange(hasMissedList, false)) RequestMailList();
}

void MailModel::TakeMonthCard(const GameProto::Month_mail_record& record) {
    const std::int64_t end = Saturated(record.expire_time());
    // Cuts off part days and stops at 0 for an expired card: 2.5 days left count as 2.
    const auto days = static_cast<int>(std::max<std::int64_t>((end - TimerMgr::GetSeconds()) / kDay, 0));
    if (record.month_card_id() == kJuniorCard) {
        juniorMonthCardRemain = days;
        return;
    }
    seniorMonthCardRemain = days;
    MonthlyCardModel::InitSeniorMonthCardData(end);
}

const MailModel::Mails& MailModel::MailDataList() {
    // Calling this changes the order that an open window shows, because it holds a reference to
    // this list.
    mailDataList = changedDataList;
    return mailDataList;
}

// Urgent mails come first, whether read or not; the others are split into unread before read.
// Within a group the newer mail leads, and equal times fall back to the lower index. A read urgent
// mail thus stands above a newer unread one that is not urgent.
bool MailModel::MailSortMethod(const MailData& a, const MailData& b, int now) {
    const bool isUrgent = IsUrgent(a, now);
    if (isUrgent != IsUrgent(b, now)) return isUrgent;
    if (!isUrgent && a.isRead != b.isRead) return !a.isRead;
    return a.sendTime != b.sendTime ? a.sendTime > b.sendTime : a.index < b.index;
}

void MailModel::SortAllMail() {
    Sort(changedDataList);
}

void MailModel::SortAllMailForInit() {
    Sort(mailDataList);
    changedDataList = mailDataList;
}

// --- the counts

void MailModel::SetUnReadMailCount(int count) {
    unReadMailCount = std::max(count, 0);
    Event_MailUnReadCountChange();
}

void MailModel::SetWillExpireMailCount(int count) {
    // `count` can be -1: claiming a mail subtracts 1 even if the mail entered its last day after the mails were
    // counted.
    willExpireMailCount = std::max(count, 0);
    Event_MailWillExpireCountChange();
}

int MailModel::UnReciveMailCount() {
    return static_cast<int>(std::ranges::count_if(mailDataList, &MailData::HasUnclaimedReward));
}

void MailModel::ZeroCounts() {
    SetUnReadMailCount(0);
    SetWillExpireMailCount(0);
}

void MailModel::CountMails() {
    unReadMailCount = willExpireMailCount = 0;
    for (const auto& mail : mailDataList) {
        if (!mail->isRead) ++unReadMailCount;
        // An unread mail is in the unread count already and joins this one only after it is read.
        // Both counts are set before either event is raised.
        if (mail->isRead && mail->ShowExpireTip()) ++willExpireMailCount;
    }
    Event_MailUnReadCountChange();
    Event_MailWillExpireCountChange();
}

// --- reading, claiming, deleting

template <class Response>
void MailModel::Claim(int cmd, const google::protobuf::Message& event, std::vector<int> mails, Undo undo) {
    Ask<Response>(cmd, event, [mails = std::move(mails), undo](const auto& answer) {
        // `MarkClaimed` skips mails that are marked, because they were claimed before this request.
        if (undo) undo();
        const Response* reply = answer.Message();
        // If a store is full, the reply still lists what was granted, and the mails keep the rest.
        const bool isFull = reply && reply->status() == GameProto::GAME_COMMON_STATUS_CANT_RECEIVED;
        if (answer || isFull) MarkClaimed(mails, reply->list());
        // Raises the event on which `MailInterface` redraws the open mail, so it has to follow
        // `MarkClaimed`.
        CountMails();
        SortAllMail();
        if (answer) return ReciveRewardCallback(reply->list());
        if (!reply || reply->status() != GameProto::GAME_COMMON_STATUS_DATA_ERROR) return;
        // The server no longer has these gifts, for example because a mail has expired while the window was open.
        DropUnclaimed(mails);
        SayThatItHasChanged(&RequestMailList);
    });
}

// Spreads the granted totals over the requested mails, lowest index first. With 150 coins granted
// and 100 in each of two mails, the first is claimed, and the second stays unclaimed with 50 coins
// in its list and a message that the store is full.
void MailModel::MarkClaimed(const std::vector<int>& mails,
                            const google::protobuf::RepeatedPtrField<GameProto::Common_item>& granted) {
    std::map<int, std::int64_t> notAssigned;
    // An item may appear more than once, so the counts are added, in 64 bits.
    for (const auto& item : granted) notAssigned[Saturated(item.id())] += Saturated(item.count());
    Mails oldestFirst = mailDataList;  // the order in which the server empties them
    std::ranges::sort(oldestFirst, {}, &MailData::index);
    int storeIsFull = 0;
    for (const auto& mail : oldestFirst) {
        if (mail->isReceive || std::ranges::count(mails, mail->index) == 0) continue;
        const auto left = TakeFrom(notAssigned, *mail);
        mail->isRead = true;
        mail->isReceive = left.empty();
        if (left.empty()) continue;
        mail->rewardList = left;
        storeIsFull = left.front().id == kGold ? kGoldStoreIsFull : kStoneStoreIsFull;
    }
    if (storeIsFull != 0) ShowToast(storeIsFull);
}

void MailModel::DropUnclaimed(const std::vector<int>& mails) {
    const auto isDropped = [&](const auto& mail) {
        return mail->HasUnclaimedReward() && std::ranges::count(mails, mail->index) > 0;
    };
    std::erase_if(mailDataList, isDropped);
    std::erase_if(changedDataList, isDropped);
    CountMails();
    // An open window is showing the dropped mails and draws itself anew on this event.
    Event_MailDataRefresh();
}

void MailModel::RequestServerUpdateMailStatus(GameProto::MAIL_STATUS status, const GameProto::Mail_identity& identity,
                                              Undo undo) {
    // Opening a mail leads to one of the first two statuses, by whether it has gifts; both lower
    // the unread count here, without waiting for the server. Only a claim uses `undo`.
    if (status == GameProto::MAIL_STATUS_READ) {
        SetUnReadMailCount(unReadMailCount - 1);
        NetMgr::Send(CmdProto::MessageCmdStatusRead, About<GameProto::Update_status_read_event>(identity));
    } else if (status == GameProto::MAIL_STATUS_NOT_RECEIVED) {
        SetUnReadMailCount(unReadMailCount - 1);
        NetMgr::Send(CmdProto::MessageCmdStatusNotReceived,
                     About<GameProto::Update_status_not_received_event>(identity));
    } else if (status == GameProto::MAIL_STATUS_RECEIVED) {
        auto event = About<GameProto::Get_mail_reward_event>(identity);
        event.set_cur_time(TimerMgr::GetMillisecond());
        Claim<GameProto::Get_mail_reward_response>(CmdProto::MessageCmdReceivedMail, event,
                                                   {static_cast<int>(identity.only_id())}, std::move(undo));
    } else if (status == GameProto::MAIL_STATUS_DELETE) {
        NetMgr::Send(CmdProto::MessageCmdDeleteMail, About<GameProto::Delete_mail_event>(identity));
    }
}

void MailModel::RequestServerRecieveAllMail(Undo undo) {
    ZeroCounts();
    GameProto::Get_all_mail_reward_event event;
    event.set_cur_time(TimerMgr::GetMillisecond());
    std::vector<int> mails;
    // Fixes the mails that this claim covers; those already claimed are skipped when the answer
    // comes.
    for (const auto& mail : mailDataList) mails.push_back(mail->index);
    Claim<GameProto::Get_all_mail_reward_response>(CmdProto::MessageCmdReceivedAll, event, std::move(mails),
                                                   std::move(undo));
}

void MailModel::RequestServerDeleteAllMail() {
    NetMgr::Send(CmdProto::MessageCmdDeleteAll);
}

void MailModel::ReciveRewardCallback(const google::protobuf::RepeatedPtrField<GameProto::Common_item>& rewards) {
    std::vector<CommonRewardData> amounts;
    std::vector<ShowObjectData> shown;
    std::vector<int> objects;
    int diamonds = 0;
    for (const auto& item : rewards) {
        Debug::Log("领取了这些邮件！！！");
        const int id = Saturated(item.id()), count = Saturated(item.count());
        if (id == kDiamonds) {
            // Diamonds are added up into one entry, in 64 bits and then limited: entries of 5 and
            // 10 show as 15.
            diamonds = Saturated(std::uint64_t{item.count()} + diamonds);
            continue;
        }
        shown.emplace_back(id, count);
        // Ids below the limit are added to the player's data; an id above it enters `objects` once
        // for each piece, so a count of 3 enters it three times.
        if (id < kObjectsAbove) amounts.emplace_back(id, count);
        if (id > kObjectsAbove) objects.insert(objects.end(), std::min(count, kMostOfAKind), id);
    }
    if (diamonds > 0) {
        shown.emplace_back(kDiamonds, diamonds);
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, diamonds);
    }
    ComUtil::AddPlayerData(amounts, false, false);
    ComUtil::ShowObtained(std::move(shown));
    TrophyBallMgr::SendHome(objects, TrophyBallMgr::MiddleOfView());
}

void MailModel::DeleteMailData() {
    const int countBefore = MailCount();
    // Goes through a copy, because `RemoveMailData` erases from the list.
    for (const auto& mail : Mails(mailDataList)) {
        if (mail->HasUnclaimedReward()) {
            Debug::Log("这里有东西没领取  所以这封邮件不能够被删除");
        } else {
            RemoveMailData(*mail, true);
        }
    }
    // One request covers all removed mails, so `RemoveMailData` sends none for them; if nothing
    // was removed, none is sent.
    if (MailCount() < countBefore) RequestServerDeleteAllMail();
}

void MailModel::RemoveMailData(const MailData& mail, bool isDeleteAll) {
    const auto identity = mail.identity;  // copied, because erasing the mail from the lists may destroy `mail`
    // Compares addresses, so `mail` has to be the object in the lists and not a copy.
    const auto isThisOne = [removed = &mail](const auto& each) { return each.get() == removed; };
    std::erase_if(mailDataList, isThisOne);
    std::erase_if(changedDataList, isThisOne);
    CountMails();
    if (!isDeleteAll) RequestServerUpdateMailStatus(GameProto::MAIL_STATUS_DELETE, *identity);
}
