#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class MonthlyActivityBaseData;
enum class MonthlyActivityType : int;

/// The way to one of the monthly festivals on the main screen: grey with a countdown for the last hours before its
/// start, in colour while it runs.
class MonthMainContrl : public Component {
public:
    void FirstStep() override;
    void TurnedOn() override;
    void Step(float seconds) override;
    void RefreshIcon();

    /// Works also before the door was ever active.
    void Event_MonthlyActivityStatueChange(MonthlyActivityType changed, bool runs);

    Event<void()> Event_ActivityButtonClick;
    MonthlyActivityType type{};
    Ref<Button> activityButton;
    Ref<Label> remainTimeText, redText;
    Ref<Image> majorFestivalsIcon, redImage;
    Ref<AlphaGroup> canvasGroup;

private:
    void RefreshTime(const MonthlyActivityBaseData* record);
    void RefreshBadge(int count);
    void SetShown(bool isShown);

    std::optional<int> shownSeconds, shownCount;

    BOOST_DESCRIBE_CLASS(MonthMainContrl, (Component),
                         (type, activityButton, remainTimeText, redText, majorFestivalsIcon, redImage, canvasGroup), (),
                         ())
};
