#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Skeleton;
class TextInput;

/// Shows how the badge changes when the player reaches another tier. `OnShow` expects the old number of trophies.
class SegmentChangeUI : public UIBase {
public:
    enum class Occasion : int { Raid, EndOfWeek };
    /// Opens the window. Also stores the current trophies, so that the next `PlunderSettlementUI` does not show this
    /// change again.
    static void Open(int oldTrophies, Occasion occasion);

    /// True to show the result of a week: the player closes the window. False to show the result of a raid: the window
    /// closes by itself.
    static constinit bool ShowUI;
    static constinit bool CloseUI;  ///< if false, the window stays open and shows a panel for testers

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void HideUI();
    void OnCommentButtonClick();

    Ref<SceneObject> panel, bigPanel, smallPanel, testPanel;
    Ref<Rectangle> badgeGroup;
    std::vector<Ref<Skeleton>> spinData;  ///< one badge for each segment; its child "Image/Text" shows the level
    Ref<SceneObject> segmentH, segmentS;  ///< bursts of sparks for a higher segment and for a higher level
    Ref<SceneObject> segmentC;            ///< glow, shown if the player has reached a higher tier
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

    // `After` and `Motion` start timers and animations that stop when the window closes.
    void After(float seconds, std::function<void()> action);
    Sequence Motion();
    void StopEverything();

    std::vector<OwnedTimer> timers;
    Tier oldTier, newTier;
    bool downOrUp = false;  ///< true if the player has reached a higher tier

    BOOST_DESCRIBE_CLASS(SegmentChangeUI, (UIBase),
                         (panel, bigPanel, smallPanel, testPanel, badgeGroup, spinData, segmentH, segmentS, segmentC,
                          upCaption, downCaption, tierText, sliderText, sliderImage, commentButton, replayButton,
                          oldScoreInput, newScoreInput),
                         (), ())
};
