#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/math.h"

enum class TutorialSection : int;
struct TutorialGameData;
struct TutorialTableData;

enum class TutorialState : int { Lock, Unlock, Finish };

/// Stores the current step of each guide. Before the first login, every guide counts as complete.
class TutorialModel {
public:
    static constexpr std::string_view KEY_VERSION = "VERSION", KEY_DATA = "DATA";
    /// Accounts that were registered before this version skip the forced lessons.
    static constexpr std::string_view SKIP_MANDATORY_TUTORIAL = "2.2.4";

    static constinit inline Event<void()> Event_GetTableData, Event_CheckTutorialState, Event_RuntimeAdjustIndex;
    static constinit inline Event<int()> Event_GetTutorialVersionNum;
    /// Asks whether a player without saved progress has to skip all guides.
    static constinit inline Event<bool()> Event_JudgeException;
    static constinit inline Event<void(const TutorialGameData&)> Event_SaveGameData;
    static constinit inline Event<void(int, TutorialSection)> Event_IndexChangeEnd, Event_ShowTutorial;
    static constinit inline Event<void(TutorialSection)> Event_SectionComplete;

    // --- loading and saving
    static void InitTutorialData(std::string_view json);
    static void LoadTableData(std::vector<RowPtr<TutorialTableData>> rows);  ///< replaces the previous rows
    static std::string LoadCacheData();                                      ///< empty if nothing is stored
    static void RequestSaveTutorialData();
    /// Moves each guide to the step at which it resumes after loading (`skipIndex` in the table).
    static void InitAdjustTutorialIndex();
    static void InitAdjustTutorialIndex(TutorialSection only);  ///< moves only this guide

    // --- state
    static constinit inline int VersionNumber = 0;
    /// The guide whose step changed last. After a login, the first guide that is running.
    static constinit inline TutorialSection CurrentActiveSection{};
    static std::map<TutorialSection, int>& TutorialCurrentIndexDict();
    static std::map<TutorialSection, int>& TutorialIndexStartDict();
    static std::map<TutorialSection, int>& TutorialIndexEndDict();
    static std::map<TutorialSection, TutorialState>& TutorialStateDict();
    static std::vector<RowPtr<TutorialTableData>>& TutorialDataList();
    static std::vector<TutorialSection>& UnlockSectionList();  ///< guides that are waiting to be shown

    // --- questions
    static int GetSectionIndex(TutorialSection section);
    static int GetTutorialStartIndex(TutorialSection section);  ///< -1 if the table has no steps of the guide
    static int GetTutorialEndIndex(TutorialSection section);
    static int GetNextStepCount(TutorialSection section, int index);
    static int GetPreviousStepCount(TutorialSection section, int index);
    static bool IsTutorialComplete(TutorialSection section);
    static bool IsTutorialNotComplete(TutorialSection section);
    static bool IsTutorialUnlockAndNotComplete(TutorialSection section);
    static bool IsTutorialLockAndNotComplete(TutorialSection section);
    static bool IsTutorialUnlockAndComplete(TutorialSection section);
    static bool IsRunningAt(TutorialSection section, int index);  ///< true if the guide is unlocked and at this step
    static bool CheckPlunderTutorialOver();
    static bool CheckAllTutorial();
    static bool HasAnyNotCompletedTutorial();  ///< true if a step of any guide is visible now

    // --- moving
    static void LockTutorial(TutorialSection section);
    static void UnLockTutorial(TutorialSection section);
    static void NextStep(TutorialSection section, int index);  ///< does nothing unless the guide is at step `index`
    static void PreviousStep(TutorialSection section, int index);
    static void SetStep(TutorialSection section, int newIndex);
    static void CompleteSection(TutorialSection section, bool sendSaveTutorial);
    static void SkipAllTutorial();
    static void SkipChooseTutorial(TutorialSection section);
    static void CheckTutorialState();
    static void RuntimeAdjustTutorialIndex();

    // --- showing
    static void ShowCurrentStep(TutorialSection section);
    static void HideCurrentStep(TutorialSection section);
    static void HideAllSteps();
    static void CheckToShowTutorial();
    static void CheckToShowUnlockTutorial();
    static void TurnGuideLine(TutorialSection section, Vec3 angles);  ///< turns the line behind the sliding hand

    static void TutorialLog(std::string_view text);

private:
    static void Restore(std::string_view json);
    static void RestoreProgress(std::string_view json);
    static void ResolveGameData(const TutorialGameData& record);
    static void GenerateInitialData();
    static void ApplyRegistrationRule();
    static void TutorialIndexChangeOver(TutorialSection section);
    static void FinishMove(TutorialSection section, int reportedIndex);
};
