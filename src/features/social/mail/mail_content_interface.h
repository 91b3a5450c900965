#pragma once

#include <map>
#include <vector>

#include "engine/scene/component.h"

class Button;
class ItemCell;
class Label;
struct MailData;

/// Shows the first five gifts of the open mail, and a button that shows all of them.
class MailRewardInterface : public Component {
public:
    /// One gift.
    class RewardItem {
    public:
        void Init(SceneObject& slot);
        void SetIconAndCount(int rewardId, int count, bool received);
        void ReceieveRewared();

        Ref<SceneObject> itemTran;

    private:
        Ref<ItemCell> cell;
        Ref<SceneObject> recevedTran;
    };

    void ShowReward(const MailData& mail);
    void ReceieveRewared();
    void OnShowAllRewardButtonClick();

    void Created() override;

    Ref<Button> showAllRewardButton;
    Ref<SceneObject> separator;
    std::vector<Ref<SceneObject>> rewardTranList;

private:
    std::vector<RewardItem> rewardItemList;
    std::map<int, int> allRewardDict;  ///< maps the item id of each gift to the total count

    BOOST_DESCRIBE_CLASS(MailRewardInterface, (Component), (showAllRewardButton, separator, rewardTranList), (), ())
};

/// Shows the open mail.
class MailContentInterface : public Component {
public:
    void ShowMailInfo(const MailData& mail);
    void ReceieveRewared();

    Ref<MailRewardInterface> rewardInterface;
    Ref<Label> mailTitleText, mailTypeTileText, mailTypeContentText, mailContentText, expireDataText;

    BOOST_DESCRIBE_CLASS(MailContentInterface, (Component),
                         (rewardInterface, mailTitleText, mailTypeTileText, mailTypeContentText, mailContentText,
                          expireDataText),
                         (), ())
};
