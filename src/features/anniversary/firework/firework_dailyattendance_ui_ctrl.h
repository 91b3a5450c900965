#pragma once

#include <vector>

#include "features/anniversary/firework/firework_activity_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class RewardRow;
class Skeleton;

/// A day of the daily attendance, on the free or the paid track.
class FireworkDailyattendanceItem : public Component {
public:
    void InitFree(const FireworkAttendanceData& day);
    void InitPay(const FireworkAttendanceData& day);
    void Created() override;

    Ref<RewardRow> rewards;
    Ref<Label> dayText, expiredText;
    Ref<Button> receiveButton;
    Ref<SceneObject> expiredBadge, claimedMask, lockImage;
    Ref<Skeleton> firstGlow, secondGlow;

private:
    void Draw();
    void OnReceiveButtonClick();
    FireworkAttendanceState State() const { return free ? data.userfree.state : data.userPay.state; }

    FireworkAttendanceData data;
    bool free = true;

    BOOST_DESCRIBE_CLASS(FireworkDailyattendanceItem, (Component),
                         (rewards, dayText, expiredText, receiveButton, expiredBadge, claimedMask, lockImage, firstGlow,
                          secondGlow),
                         (), ())
};

/// The daily attendance of the firework lottery. It has a free track and a paid one. Buying the paid track also lets
/// the player make up for missed days.
class FireworkDailyattendanceUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    /// One item for each day of the activity; the remaining items are hidden.
    std::vector<Ref<FireworkDailyattendanceItem>> freeItemList, payItemList;
    Ref<Button> buyButton;
    Ref<Label> buyText;

private:
    void Refresh();

    BOOST_DESCRIBE_CLASS(FireworkDailyattendanceUICtrl, (UIBase), (freeItemList, payItemList, buyButton, buyText), (),
                         ())
};
