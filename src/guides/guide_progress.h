#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

enum class TutorialSection : int;
struct TutorialGameData;
struct TutorialTableData;

enum class TutorialState : int { Lock, Unlock, Finish };

/// Knows how far the player has come in each guide. Before the first login, every guide counts as complete. The windows
/// that show the steps listen to `Event_ShowStep` and `Event_HideStep`.
class GuideProgress {
public:
    static constexpr std::string_view KEY_VERSION = "VERSION", KEY_DATA = "DATA";

    static constinit inline Event<void(TutorialSection, int)> Event_ShowStep, Event_HideStep;
    static constinit inline Event<void()> Event_CheckTutorialState, Event_RuntimeAdjustIndex;
    static constinit inline Event<void(const TutorialGameData&)> Event_SaveGameData;
    static constinit inline Event<void(int, TutorialSection)> Event_IndexChangeEnd, Event_ShowTutorial;
    static constinit inline Event<void(TutorialSection)> Event_SectionComplete;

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

    // --- moving
    static void LockTutorial(TutorialSection section);
    static void UnLockTutorial(TutorialSection section);
    static void NextStep(TutorialSection section, int index);  ///< does nothing unless the guide is at step `index`
    static void SetStep(TutorialSection section, int newIndex);
    static void CompleteSection(TutorialSection section, bool sendSaveTutorial);
    static void SkipAllTutorial();
    static void SkipChooseTutorial(TutorialSection section);
    static void CheckTutorialState();
    static void RuntimeAdjustTutorialIndex();
    static void RequestSaveTutorialData();

    // --- showing
    static void ShowCurrentStep(TutorialSection section);
    static void HideCurrentStep(TutorialSection section);
    static void HideAllSteps();
    static void CheckToShowTutorial();
    static void CheckToShowUnlockTutorial();

    static void TutorialLog(std::string_view text);

    /// While this is true, `RequestSaveTutorialData` does nothing.
    static constinit inline bool isRestoring = false;

protected:
    static void FinishMove(TutorialSection section, int reportedIndex);

private:
    static void TutorialIndexChangeOver(TutorialSection section);
};
