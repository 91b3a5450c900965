#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class RedDotComponent;
class RewardRow;
class Skeleton;
struct YearAttendanceSingleData;
struct YearAttendanceTagData;

/// The tab of a day in the calendar. Future days are locked.
class YearAttendanceTag : public Component {
public:
    static constexpr const char* Tab_Active_Name = "year_attendance_button1";
    /// The picture of the selected tab, despite the name.
    static constexpr const char* Tab_Inactive_Name = "year_attendance_button2";
    Event<void(YearAttendanceTag&)> Event_TagClick;

    void SetData(std::shared_ptr<YearAttendanceTagData> newData);
    int DayIndex() const;
    void RefreshContent(bool isChosen);
    void Created() override;

    Ref<Button> button;
    Ref<Image> image;
    Ref<Label> text;
    Ref<SceneObject> unlockedMark, lockedMark;
    Ref<RedDotComponent> redDot;

private:
    void RegisterRedEvent();
    void OnButtonClick();

    std::shared_ptr<YearAttendanceTagData> data;

    BOOST_DESCRIBE_CLASS(YearAttendanceTag, (Component), (button, image, text, unlockedMark, lockedMark, redDot), (),
                         ())
};

/// One of the paid packages of the selected day.
class YearAttendanceRewardArrayItem : public Component {
public:
    /// Whether a package can be bought now, after the previous package, or only after the two previous ones. The price
    /// of a `Secret` package is hidden.
    enum class Expression : int { Buyable, Next, Secret };

    void Init(std::shared_ptr<YearAttendanceSingleData> package, Expression expression);
    void Created() override;

    Ref<Button> button;
    Ref<Image> buttonImage;
    Ref<Label> buttonText;
    Ref<SceneObject> maskImage, soldOutButton;
    Ref<RewardRow> firstRow, secondRow;

private:
    void OnButtonClick();

    std::shared_ptr<YearAttendanceSingleData> data;
    Expression showExpression = Expression::Buyable;

    BOOST_DESCRIBE_CLASS(YearAttendanceRewardArrayItem, (Component),
                         (button, buttonImage, buttonText, maskImage, soldOutButton, firstRow, secondRow), (), ())
};

/// A reward on the progress bar: an item or a creature's skin.
class YearAttendancePrograssRewardItem : public Component {
public:
    void Init(int id, int progress);
    void Created() override;

    Ref<Button> button;
    Ref<Label> prograssText;
    Ref<SceneObject> normalView, avatarView, mask;
    Ref<Image> icon, iconImage;
    Ref<Skeleton> skeleton;

private:
    void OnButtonClick();

    int rewardId = 0;

    BOOST_DESCRIBE_CLASS(YearAttendancePrograssRewardItem, (Component),
                         (button, prograssText, normalView, avatarView, mask, icon, iconImage, skeleton), (), ())
};

/// Decoration for the anniversary. Currently always hidden, because it is out of season.
class YearDecorate : public Component {
public:
    static constexpr const char* YearDecorateVersion = "2.4.0";

    void Created() override;

    BOOST_DESCRIBE_CLASS(YearDecorate, (Component), (), (), ())
};
