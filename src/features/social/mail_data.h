#pragma once

#include <memory>
#include <string>
#include <vector>

namespace GameProto {
class Mail_identity;
}

enum class MailType : int { SystemMail, MonthlyCard, ActivityMail };

/// One mail, with its texts in the game's language.
struct MailData {
    struct ItemStruct {
        int id = 0, count = 0;
    };

    std::shared_ptr<const GameProto::Mail_identity> identity;
    int index = 0;
    std::string title;
    MailType type = MailType::SystemMail;
    bool isReceive = false, isSelect = false, isRead = false;
    int sendTime = 0, displayTime = 0;  ///< server time in seconds
    int remainingDay = 0;               ///< days left on the month card after this mail's day
    std::string monthcardExpireDate;
    std::string content;
    std::vector<ItemStruct> rewardList;

    std::int64_t SecondsLeft(int now) const;
    /// True if the mail expires within a day, or has expired less than a day ago.
    bool WillExpireAfterOneDay() const;
    bool ShowExpireTip() const { return !isReceive && WillExpireAfterOneDay(); }
    bool HasUnclaimedReward() const { return !isReceive && !rewardList.empty(); }
};
