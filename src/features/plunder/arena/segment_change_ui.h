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

/// Celebrates a change of tier. The parameter is the old number of trophies. The window first shows the badge for the
/// old number, which then turns into the badge for the current one. The player can close the window at any time.
class SegmentChangeUI : public UIBase {
public:
    enum class Occasion : int { Raid, EndOfWeek };
    /// Sets `ShowUI` and `CloseUI`, and opens the window. Also makes the next settlement count from the current
    /// trophies.
    static void Open(int oldTrophies, Occasion occasion);

    /// True if the window shows the result of a week, and stays until the player closes it. False if it shows the
    /// result of a raid, and closes by itself after some seconds.
    static constinit bool ShowUI;
    static constinit bool CloseUI;  ///< if false, the window stays open and shows a panel for testers

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void HideUI();
    void OnCommentButtonClick();

    Ref<SceneObject> panel, bigPanel, smallPanel, testPanel;
    Ref<Rectangle> badgeGroup;
    std::vector<Ref<Skeleton>> spinData;  ///< one badge for each segment; the label "Image/Text" shows the level
    Ref<SceneObject> segmentH, segmentS;  ///< flashes for a new segment and a new level
    Ref<SceneObject> segmentC;            ///< glows if the player has risen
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

    // Timers and animations that are started by these functions end when the window closes.
    void After(float seconds, std::function<void()> action);
    Sequence Motion();
    void StopEverything();

    std::vector<int> timers;
    Tier oldTier, newTier;
    bool downOrUp = false;  ///< true if the player has risen

    BOOST_DESCRIBE_CLASS(SegmentChangeUI, (UIBase),
                         (panel, bigPanel, smallPanel, testPanel, badgeGroup, spinData, segmentH, segmentS, segmentC,
                          upCaption, downCaption, tierText, sliderText, sliderImage, commentButton, replayButton,
                          oldScoreInput, newScoreInput),
                         (), ())
};
