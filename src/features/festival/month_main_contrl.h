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

/// The button of a monthly festival on the main screen. It is grey with a countdown during the last 8 hours before the
/// start, and coloured while the festival runs.
class MonthMainContrl : public Component {
public:
    /// Returns the button of this festival, or null if the main screen is closed.
    static MonthMainContrl* Find(MonthlyActivityType type);

    void FirstStep() override;
    void TurnedOn() override;
    void Step(float seconds) override;
    void RefreshIcon();

    /// Colours the button when the festival begins, and greys it when the festival ends.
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
