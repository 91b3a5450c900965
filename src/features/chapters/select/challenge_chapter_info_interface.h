#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/task.h"
#include "features/chapters/chapter_panel.h"

class Button;
class Image;
class Label;
struct LocalChapterInfo;

/// One of the three stages on the panel of a challenge: won, to be played now, or still ahead.
class ChallengeStage : public Component {
public:
    enum class Progress : int { Won, Current, Ahead };

    void Show(Progress progress, int seconds, int rewardId, Vec2 rewardBox);
    void Created() override;

    Ref<SceneObject> stageSceneObject, winSceneObject, kuangImage, pointer;
    Ref<Button> stageButton;
    Ref<Label> needTimeText, winTimeText;
    Ref<Image> lightImage;  ///< a light that runs along the arrow to the next stage

private:
    Task PlayAnimation();
    Task PointerMove();

    int reward = 0;
    TaskHandle flowing, turning;

    BOOST_DESCRIBE_CLASS(ChallengeStage, (Component),
                         (stageSceneObject, winSceneObject, kuangImage, pointer, stageButton, needTimeText, winTimeText,
                          lightImage),
                         (), ())
};

/// Shows the stages of an unfinished challenge, with a button that starts the first stage not yet won.
class ChallengeChapterInfoInterface : public ChapterPanel {
public:
    Event<void(const LocalChapterInfo&)> Event_OnPlayGameButtonClick;

    /// Shows the panel. `level` must be the index of the current chapter.
    void InitData(int level);
    void Created() override;

    Ref<Label> titleText, needApCountText;
    std::vector<Ref<ChallengeStage>> stages;
    Ref<Button> startButton, closeButton;

    BOOST_DESCRIBE_CLASS(ChallengeChapterInfoInterface, (ChapterPanel),
                         (titleText, needApCountText, stages, startButton, closeButton), (), ())
};
