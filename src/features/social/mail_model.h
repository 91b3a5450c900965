#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "features/social/mail_data.h"

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
class Message;
}  // namespace google::protobuf

namespace GameProto {
class Common_item;
class Get_mail_list_response;
class Mail_identity;
class Month_mail_record;
enum MAIL_STATUS : int;
}  // namespace GameProto

/// The player's mails and their counts, and the days left on the month cards.
class MailModel {
public:
    using Mails = std::vector<std::shared_ptr<MailData>>;
    using Undo = std::function<void()>;

    static constexpr int MAIL_EXPIRE_TIME = 2'592'000;

    static void RequestMailList();
    static void LoadDataFromServer() { RequestMailList(); }
    /// Replaces the list of mails. While the mail window is open, the old list stays, and a new one is requested when
    /// the window closes.
    static void RequestMailListCallback(const GameProto::Get_mail_list_response& response);
    static void RequestMissedList();

    /// Tells the server the new status of a mail; `MAIL_STATUS_RECEIVED` claims the rewards. `undo` takes back what the
    /// caller has marked as claimed before the reply. It runs when the reply arrives or fails to arrive; then the mails
    /// that the server has emptied are marked, and all mails are counted again.
    static void RequestServerUpdateMailStatus(GameProto::MAIL_STATUS status, const GameProto::Mail_identity& identity,
                                              Undo undo = nullptr);
    static void RequestServerRecieveAllMail(Undo undo = nullptr);
    static void RequestServerDeleteAllMail();
    static void ReciveRewardCallback(const google::protobuf::RepeatedPtrField<GameProto::Common_item>& rewards);

    /// Deletes all mails without unclaimed rewards.
    static void DeleteMailData();
    static void RemoveMailData(const MailData& mail, bool isDeleteAll);

    static bool HasMail() { return !mailDataList.empty(); }
    static int MailCount() { return static_cast<int>(mailDataList.size()); }
    /// Applies the order of the last `SortAllMail`, and returns the mails.
    static const Mails& MailDataList();
    static void SortAllMail();
    static void SortAllMailForInit();
    /// Returns true if `a` comes before `b`. Unclaimed mails that are about to expire come first, then unread ones,
    /// then all others. Within each group, the newest comes first.
    static bool MailSortMethod(const MailData& a, const MailData& b, int now);

    static int UnReadMailCount() { return unReadMailCount; }
    static void SetUnReadMailCount(int count);
    static int WillExpireMailCount() { return willExpireMailCount; }
    static void SetWillExpireMailCount(int count);
    static int UnReciveMailCount();                                       ///< number of mails with unclaimed rewards
    static int JuniorMonthCardRemain() { return juniorMonthCardRemain; }  ///< days left on the junior month card
    static int SeniorMonthCardRemain() { return seniorMonthCardRemain; }

    static constinit inline Event<void()> Event_MailUnReadCountChange;
    static constinit inline Event<void()> Event_MailWillExpireCountChange;
    static constinit inline Event<void()> Event_MailDataRefresh;  ///< also raised if mails have expired

private:
    /// Claims the gifts of the mails with these values of `MailData::index`.
    template <class Response>
    static void Claim(int cmd, const google::protobuf::Message& event, std::vector<int> mails, Undo undo);
    /// Marks the mails as claimed, except those that still hold coins or stone because the player's store is full.
    static void MarkClaimed(const std::vector<int>& mails,
                            const google::protobuf::RepeatedPtrField<GameProto::Common_item>& granted);
    static void DropUnclaimed(const std::vector<int>& mails);
    static void TakeMonthCard(const GameProto::Month_mail_record& record);
    static void ZeroCounts();
    static void CountMails();

    static inline auto& mailDataList = PlayerState<Mails>();
    static inline auto& changedDataList = PlayerState<Mails>();
    static inline auto& hasMissedList = PlayerState<bool>();
    static inline auto& unReadMailCount = PlayerState<int>();
    static inline auto& willExpireMailCount = PlayerState<int>();
    static inline auto& juniorMonthCardRemain = PlayerState<int>();
    static inline auto& seniorMonthCardRemain = PlayerState<int>();
};
