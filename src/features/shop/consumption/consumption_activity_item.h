#pragma once

#include <functional>
#include <memory>

#include "core/text/hex_color.h"
#include "engine/motion/tween.h"
#include "ui/lists/qel_wrap_content_item.h"

class ActivityTaskData;
class AlphaGroup;
class Button;
class Image;

/// The position of the tapped card in the view. It decides to which side the card widens.
enum class ConsumptionAStartDer : int { Left, Mid, Right };

/// The card of a resident activity (a market or a roulette). An unfolded card is wide and contains the activity's own
/// panel.
class ConsumptionActivityItem : public QelWrapContentItem {
public:
    static constexpr Color normolColor = HexColor(0xF2F3E4), endSoonColor = HexColor(0xFF6161);

    Event<void(ConsumptionActivityItem&)> Event_ActivityConsumptionButtonClick;

    const std::shared_ptr<ActivityTaskData>& Data() const { return data; }
    void SetData(std::shared_ptr<ActivityTaskData> activity);
    bool IsExpand() const { return isExpand; }
    int ActivityTime() const;  ///< in seconds

    /// Unfolds the card. `offset` is the scroll position of the list.
    void Expand(ConsumptionAStartDer der, float offset);
    void Fold(std::function<void()> done);
    /// Folds the card without an animation.
    void InitAnimation();
    void SetCatchesTouch(bool catches);

    void Created() override;
    void Step(float seconds) override;

    Ref<Button> choiceButton, enterButton;
    Ref<Image> choiceButtonImage;
    Ref<Label> activityNameText, timeText;
    Ref<SceneObject> lightImage, timeBGImage, enterRedDot, enterButtonArrowImage, leftParent, rightParent,
        activityPanel;
    Ref<Rectangle> body;
    Ref<AlphaGroup> canvasGroup1, canvasGroup2;

private:
    void OnEnterButtonClick();
    void ShowFolded();

    std::shared_ptr<ActivityTaskData> data;
    bool isExpand = false;
    Vec2 originalPostion;
    int shownSeconds = -1;
    Tween rotateTween;
    Sequence moveTween;

    BOOST_DESCRIBE_CLASS(ConsumptionActivityItem, (QelWrapContentItem),
                         (choiceButton, enterButton, choiceButtonImage, activityNameText, timeText, lightImage,
                          timeBGImage, enterRedDot, enterButtonArrowImage, leftParent, rightParent, activityPanel, body,
                          canvasGroup1, canvasGroup2),
                         (), ())
};
