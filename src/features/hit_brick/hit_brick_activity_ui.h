/*
 * Declares a page that draws its content from the brick-breaker's own models. Both forms of `Init`
 * lead to the same refresh.
 */
#pragma once

#include "features/activities/activity_page.h"

class Button;
class Label;

/// The brick-breaker's page in the activity list.
class HitBrickActivityUI : public ActivityPage {
public:
    void Init();
    /// Calls `Init` if the page has been created.
    static void InitIfMade();

    // The activity passed in is ignored.
    void Init(const Activity&) override { Init(); }
    void Created() override;

    Ref<SceneObject> hitBrickOpening, hitBrickClosed, scoreProgress, scoreGift;
    Ref<Label> titleText, gameContentText, playButtonText, scoreLevelText, scoreProgressText, bindedText;
    Ref<Button> playButton;

private:
    // Set in `Created`, so it is null until a page exists; `InitIfMade` relies on that.
    static constinit inline Ref<HitBrickActivityUI> made;

    BOOST_DESCRIBE_CLASS(HitBrickActivityUI, (ActivityPage),
                         (hitBrickOpening, hitBrickClosed, scoreProgress, scoreGift, titleText, gameContentText,
                          playButtonText, scoreLevelText, scoreProgressText, bindedText, playButton),
                         (), ())
};
