/*
 * Declares a row of the activity list, which holds one activity, its selection state and the views
 * that show them. SetData() hands the row its activity, and from then on Step() calls
 * RefreshTime() so that the time on the row keeps up.
 */
#pragma once

#include <memory>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class ActivityTaskData;
class Button;
class Image;
class Label;

/// A row of the activity list.
class ActivityTaskItem : public Component {
public:
    static constexpr Color normolColor{0.9882353f, 0.8f, 0.39215687f, 1};
    static constexpr std::string_view endSoonColor = "badOnDark";

    // Returns a reference to the row's own pointer. Copy it if the activity must outlive the next
    // SetData().
    const std::shared_ptr<ActivityTaskData>& Data() const { return data; }
    void SetData(const std::shared_ptr<ActivityTaskData>& activity);
    bool IsSelect() const { return isSelect; }
    void SetIsSelect(bool selected);
    void PlayChoiceAnimation();
    int ActivityTime() const;  ///< seconds until the activity ends; 0 if it has ended or has no end

    void Created() override;
    void Step(float) override { RefreshTime(); }

    Ref<Button> choiceButton;
    Ref<Image> choiceButtonImage, choiceImage, arrowImage;
    Ref<SceneObject> redDotImage, timeBGImage, hotMark;
    Ref<Label> activityNameText, timeText;

private:
    void RefreshTime();

    std::shared_ptr<ActivityTaskData> data;
    bool isSelect = false;
    // Starts at -1, a value that ActivityTime() doesn't give, as its lowest result is 0.
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(ActivityTaskItem, (Component),
                         (choiceButton, choiceButtonImage, choiceImage, arrowImage, redDotImage, timeBGImage, hotMark,
                          activityNameText, timeText),
                         (), ())
};
