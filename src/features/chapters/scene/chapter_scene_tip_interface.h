#pragma once

#include <array>

#include "features/chapters/scene/chapter_scene_panels.h"

enum class ShopTag : int;

/// Which offer of more time to show again when the shop closes.
enum class ChapterSceneHideShopType : int { None, AddTime, ChallengeFailure };

/// Holds the six panels of the chapter window, and raises events for the player's choices.
class ChapterSceneTipInterface : public Component {
public:
    Event<void()> Event_ShowInterface, Event_HideInterface;
    Event<void()> Event_BackBaseCamp, Event_BackChapterSelect;
    Event<void(ShopTag, ChapterSceneHideShopType)> Event_ShowShop;

    void Initialze();  ///< hides all panels
    bool IsAnyPanelShown() const;
    void ShowCheckTaskView();
    void AddTime();
    void ChallengeFaileAddTime();
    void ShowChallengeAskExitInterface();
    void ShowBackBaseCampInterface();

    void Created() override;

    Ref<ChapterSceneAddTimeAndChallengeFaileInterface> addTimeInterface;
    Ref<ChapterSceneExitInterface> exitInterface;
    Ref<ChapterSceneChallengeAskExitInterface> challengeAskExitInterface;
    Ref<ChapterSceneResetInterface> resetInterface;
    Ref<ChapterSceneCheckPassingTaskInterface> checkTaskInterface_Chall, checkTaskInterface_Gener;

private:
    std::array<ChapterPanel*, 6> Panels() const;
    void ShowTimePanel(ChapterSceneAddTimeType type);

    ChapterSceneAddTimeType addTimeType = ChapterSceneAddTimeType::ClickButton;

    BOOST_DESCRIBE_CLASS(ChapterSceneTipInterface, (Component),
                         (addTimeInterface, exitInterface, challengeAskExitInterface, resetInterface,
                          checkTaskInterface_Chall, checkTaskInterface_Gener),
                         (), ())
};
