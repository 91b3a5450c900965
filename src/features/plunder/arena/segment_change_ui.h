#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/motion/tween.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Skeleton;
class TextInput;

/// Celebrates a change of tier: shows the badge of the trophies that are its parameter, then turns it into that of the
/// player's present ones. It can be closed at any moment.
class SegmentChangeUI : public UIBase {
public:
    enum class Occasion : int { Raid, EndOfWeek };
    /// Sets both switches and opens it. The next settlement measures from the present trophies.
    static void Open(int oldTrophies, Occasion occasion);

    static constinit bool ShowUI;   ///< the week's result, which waits for its button; else that of a raid
    static constinit bool CloseUI;  ///< false: it stays, with a panel for testers

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void HideUI();
    void OnCommentButtonClick();

    Ref<SceneObject> panel, bigPanel, smallPanel, testPanel;
    Ref<Rectangle> badgeGroup;
    std::vector<Ref<Skeleton>> spinData;  ///< a badge for each segment; its numeral is "Image/Text"
    Ref<SceneObject> segmentH, segmentS;  ///< flashes for a new segment and a new level
    Ref<SceneObject> segmentC;            ///< shines while the change is upward
    Ref<SceneObject> upCaption, downCaption;
    Ref<Label> tierText, sliderText;
    Ref<Image> sliderImage;
    Ref<Button> commentButton, replayButton;
    Ref<TextInput> oldScoreInput, newScoreInput;

private:
    void ChooseLayout();
    void ShowAtRest(Tier tier);
    void StartChange(int oldScore, int tagertScore);
    void PlaySegmentChange(bool isUp);
    void RevealNewSegment(bool isUp);
    void PlayLevelChange(bool isUp);
    void FadeOutLabel(Skeleton& badge, float shrinkDelay);
    void PopInLabel(Skeleton& badge, float delay);
    void ShowResult();
    void ShowPoints(float points);
    void WritePoints(int points);
    void Replay();
    Skeleton& BadgeOf(Tier tier) const;

    // What is begun through these two ends with the window.
    void After(float seconds, std::function<void()> action);
    Sequence Motion();
    void StopEverything();

    std::vector<int> timers;
    Tier oldTier, newTier;
    bool downOrUp = false;  ///< true: up

    BOOST_DESCRIBE_CLASS(SegmentChangeUI, (UIBase),
                         (panel, bigPanel, smallPanel, testPanel, badgeGroup, spinData, segmentH, segmentS, segmentC,
                          upCaption, downCaption, tierText, sliderText, sliderImage, commentButton, replayButton,
                          oldScoreInput, newScoreInput),
                         (), ())
};
