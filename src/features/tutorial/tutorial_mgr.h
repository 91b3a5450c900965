#pragma once

#include <functional>
#include <string>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/tutorial/triggers/feature_guides.h"
#include "features/tutorial/triggers/island_guides.h"
#include "features/tutorial/triggers/mandatory_chain.h"

struct TutorialGameData;

/// Decides when guides run and what the player may do meanwhile, and sends their progress to the server.
class TutorialMgr : public Component, public MandatoryChain, public FeatureGuides, public IslandGuides {
public:
    static constexpr int EGG_ID = 55001, DRAGON_ID = 55002;
    static constexpr int SAVE_MERGE = 20, APNotEnough_Wait = 10000, APNotEnough_Show = 10010,
                         APNotEnough_Tip = GuideStep::EnergyHint, EVOLUTIARY_OVER = 20010;

    static TutorialMgr* Instance() { return instance.Get(); }
    /// Raised after each map load, and when a guide moves to another step.
    static constinit inline Event<void()> Event_TutorialLoadOver;
    static constinit inline Event<void()> Event_AllTutorialCompleted;

    static void CheckToShowTutorialUI();  ///< runs after each map load; shows the guides that are due
    static void UnLockTutorial(TutorialSection section);
    /// Pauses the checks that show and end guides until the next map load. Visible steps stay visible.
    static void RestInitValue();
    /// Call this with the progress that the server has. Later progress is only sent if it differs.
    static void KnowSavedProgress(const TutorialGameData& data);

    // --- what a running guide allows
    static bool CanDrag(Point start, Point end);
    static bool ShowsDrag();  ///< true if a guide shows a drag and allows no other
    static bool CanOperationObject();
    static bool CheckShowTutorialOver();  ///< true if the player may move the map
    /// Blocks input for `seconds`. Then runs the callback, unless `RestInitValue` has paused the guides' checks by
    /// then.
    static void OpenGuidMask(float seconds, std::function<void()> callback);

    // --- called when something has happened on the board
    static void HearOfMerge(int madeId);
    static void HearOfHarvest(MapObject& worker);
    static void HearOfBreak(const MapObject& worker);
    static void HearOfMovedView();
    static void HearOfNewObject(MapObject& object);
    static void HearOfRemovedObject(MapObject& object);

    // --- the hand over a ball that holds a creature
    static void ShowTip();
    static void ShowTipObject(MapObject* mapObject, Vec3 offset);
    static void RecycleTipObject(const MapObject& mapObject);

    void Created() override;
    void Step(float seconds) override;

    Ref<SceneObject> guildMask;

private:
    static void RuntimeAdjustIndex();
    static void CheckTutorialState();
    static void LoadTableData();
    static void SaveGameDataToLocal(const TutorialGameData& data);
    static void SaveGameDataToServer(const std::string& text);
    static void AfterIndexChange(int index, TutorialSection section);
    static void SectionCompleted(TutorialSection section);
    static void TutorialModel_Event_ShowTutorial(int index, TutorialSection section);
    static void ResponseUIShow(UIBase& shown);
    static void ResponseUIHide(UIBase& hidden);

    static constinit Ref<TutorialMgr> instance;

    BOOST_DESCRIBE_CLASS(TutorialMgr, (Component), (guildMask), (), ())
};
