#pragma once

#include <string>

#include "engine/base/math.h"
#include "guides/guide_progress.h"

/// Loads the guides and the player's progress in them, and steps back in them.
class TutorialModel : public GuideProgress {
public:
    /// Accounts that were registered before this version skip the forced lessons.
    static constexpr std::string_view SKIP_MANDATORY_TUTORIAL = "2.2.4";

    static constinit inline Event<void()> Event_GetTableData;
    static constinit inline Event<int()> Event_GetTutorialVersionNum;
    /// Asks whether a player without saved progress has to skip all guides.
    static constinit inline Event<bool()> Event_JudgeException;

    static void InitTutorialData(std::string_view json);
    static void LoadTableData(std::vector<RowPtr<TutorialTableData>> rows);  ///< replaces the previous rows
    static std::string LoadCacheData();                                      ///< empty if nothing is stored
    /// Moves each guide to the step at which it resumes after loading (`skipIndex` in the table).
    static void InitAdjustTutorialIndex();
    static void InitAdjustTutorialIndex(TutorialSection only);  ///< moves only this guide

    static void PreviousStep(TutorialSection section, int index);
    static bool HasAnyNotCompletedTutorial();                         ///< true if a step of any guide is visible now
    static void TurnGuideLine(TutorialSection section, Vec3 angles);  ///< turns the line behind the sliding hand

private:
    static void Restore(std::string_view json);
    static void RestoreProgress(std::string_view json);
    static void ResolveGameData(const TutorialGameData& record);
    static void GenerateInitialData();
    static void ApplyRegistrationRule();
};
