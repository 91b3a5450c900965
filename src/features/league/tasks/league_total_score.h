#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "ui/widgets/plunder_reward_state.h"

class Button;
class Image;
class Label;
class QelSlider;

/// A reward chest on the progress bar of the alliance's points.
class LeagueActivityTaskLeageStageRewardItem : public Component {
public:
    void Initialize();
    void RefreshUI(PlunderRewardState newState, int newStage);

    Event<void(int stage, PlunderRewardState)> Event_Click;
    Ref<Button> chestButton;
    Ref<Image> glowImage, itemImage;
    Ref<Label> stageText;

private:
    int stage = 0;
    PlunderRewardState state{};
    Tween glow;

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskLeageStageRewardItem, (Component),
                         (chestButton, glowImage, itemImage, stageText), (), ())
};

/// Shows the points of the whole alliance, which unlock three reward chests. Each member who has earned points can open
/// every unlocked chest once.
class LeagueActivityTaskPanel_LeagueTotalScoreComponent : public Component {
public:
    void Initialize();
    void ShowUI();
    void ShowTotalScoreTip();

    Ref<QelSlider> totalSlider;
    Ref<Label> totalText;
    Ref<Button> totalIconButton;
    std::vector<Ref<LeagueActivityTaskLeageStageRewardItem>> chests;

private:
    void RefreshUI();

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskPanel_LeagueTotalScoreComponent, (Component),
                         (totalSlider, totalText, totalIconButton, chests), (), ())
};
