/*
 * Tracks the current step of each guide and moves guides forward, back or to completion. A guide
 * is known once it has a current index, and its Lock, Unlock or Finish state is kept apart from
 * that index. `NextStep` and `SetStep` hide the old step, change the index and pass on to
 * `FinishMove`, which shows the new step or completes the guide, then reports and asks for a save.
 * Showing, saving and correcting indexes happen in handlers of events, so these must be bound
 * before guides move.
 */
#include "guides/guide_progress.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/chapter_rows.h"
#include "engine/base/debug.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"

namespace {

bool IsKnown(TutorialSection section) {
    return GuideProgress::TutorialCurrentIndexDict().contains(section);
}
bool IsPastEnd(TutorialSection section) {
    // The end index is itself still a step: with an end of 205, index 205 is running and 206 is
    // past. An unknown guide counts as past its end, so nothing waits for it. `[]` gives 0 for a
    // known guide without an end entry, which puts any positive index past the end.
    return !IsKnown(section) ||
           GuideProgress::GetSectionIndex(section) > GuideProgress::TutorialIndexEndDict()[section];
}
bool HasState(TutorialSection section, TutorialState state) {
    const auto found = GuideProgress::TutorialStateDict().find(section);
    // A guide without a stored state is neither locked, unlocked nor finished, so each of these
    // questions is answered with false.
    return found != GuideProgress::TutorialStateDict().end() && found->second == state;
}
const TutorialTableData* FindRow(TutorialSection section, int index) {
    for (const auto& row : GuideProgress::TutorialDataList()) {
        // The pointer is borrowed from `TutorialDataList` and must not be kept beyond a change of
        // that list.
        if (row->section == static_cast<int>(section) && row->id == index) return row.get();
    }
    return nullptr;
}

}  // namespace

std::map<TutorialSection, int>& GuideProgress::TutorialCurrentIndexDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, int>& GuideProgress::TutorialIndexStartDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, int>& GuideProgress::TutorialIndexEndDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, TutorialState>& GuideProgress::TutorialStateDict() {
    static std::map<TutorialSection, TutorialState> states;
    return states;
}
std::vector<RowPtr<TutorialTableData>>& GuideProgress::TutorialDataList() {
    static std::vector<RowPtr<TutorialTableData>> rows;
    return rows;
}
std::vector<TutorialSection>& GuideProgress::UnlockSectionList() {
    static std::vector<TutorialSection> sections;
    return sections;
}

void GuideProgress::TutorialLog(std::string_view text) {
    Debug::LogFormat("TutorialLog:{0}", text);
}

// --- questions

int GuideProgress::GetSectionIndex(TutorialSection section) {
    // An unknown guide gives 0, which looks the same as a real index of 0.
    return IsKnown(section) ? TutorialCurrentIndexDict().at(section) : 0;
}

int GuideProgress::GetTutorialStartIndex(TutorialSection section) {
    for (const auto& row : TutorialDataList()) {
        // Takes the first row in list order, not the smallest id, so the list must be in step
        // order. With rows 101, 102 and 103 this gives 101, and `GetTutorialEndIndex` gives 103.
        if (row->section == static_cast<int>(section)) return row->id;
    }
    return -1;
}

int GuideProgress::GetTutorialEndIndex(TutorialSection section) {
    int last = -1;
    for (const auto& row : TutorialDataList()) {
        if (row->section == static_cast<int>(section)) last = row->id;
    }
    return last;
}

int GuideProgress::GetNextStepCount(TutorialSection section, int index) {
    const auto* row = FindRow(section, index);
    // A step without a table row advances by one, so a gap in the table does not stop the guide.
    return row ? row->nextStepCount : 1;
}

int GuideProgress::GetPreviousStepCount(TutorialSection section, int index) {
    const auto* row = FindRow(section, index);
    return row ? row->previousStepCount : 1;
}

bool GuideProgress::IsTutorialComplete(TutorialSection section) {
    // Either sign is enough: an index beyond the end, or the Finish state even if the index is
    // lower.
    return IsPastEnd(section) || HasState(section, TutorialState::Finish);
}

bool GuideProgress::IsTutorialNotComplete(TutorialSection section) {
    return !IsTutorialComplete(section);
}

bool GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection section) {
    return HasState(section, TutorialState::Unlock) && !IsPastEnd(section);
}

bool GuideProgress::IsTutorialLockAndNotComplete(TutorialSection section) {
    return HasState(section, TutorialState::Lock) && !IsPastEnd(section);
}

bool GuideProgress::IsTutorialUnlockAndComplete(TutorialSection section) {
    // Holds for a guide whose index has passed the end before `CompleteSection` has stored Finish.
    return HasState(section, TutorialState::Unlock) && IsPastEnd(section);
}

bool GuideProgress::IsRunningAt(TutorialSection section, int index) {
    return IsTutorialUnlockAndNotComplete(section) && GetSectionIndex(section) == index;
}

bool GuideProgress::CheckPlunderTutorialOver() {
    return std::ranges::any_of(std::array{TutorialSection::PlunderWin, TutorialSection::PlunderFail}, [](auto section) {
        // One of the two guides is enough, and reaching the last step already counts, unlike in
        // `IsPastEnd`: with an end of 205, index 205 passes here.
        return !IsKnown(section) || GetSectionIndex(section) >= TutorialIndexEndDict()[section];
    });
}

bool GuideProgress::CheckAllTutorial() {
    // Looks at indexes only and ignores the stored state; unknown guides count as done.
    return std::ranges::all_of(AllTutorialSections(), &IsPastEnd, &NamedSection::section);
}

// --- moving

void GuideProgress::LockTutorial(TutorialSection section) {
    TutorialStateDict()[section] = TutorialState::Lock;
}

void GuideProgress::UnLockTutorial(TutorialSection section) {
    // Only a locked guide passes, so a second call does not show the step again, and a guide
    // without a stored state stays as it is.
    if (!IsTutorialLockAndNotComplete(section)) return;
    // Set before the step is shown, so that handlers already find the guide running.
    TutorialStateDict()[section] = TutorialState::Unlock;
    ShowCurrentStep(section);
}

void GuideProgress::NextStep(TutorialSection section, int index) {
    // Drops late and repeated reports: at step 102 the first report of 102 moves on to 103, and a
    // second report of 102 no longer matches. A guide in the Finish state whose index is not past
    // the end accepts any index.
    if (IsPastEnd(section) || (index != GetSectionIndex(section) && IsTutorialNotComplete(section))) return;
    CurrentActiveSection = section;
    // Must come before the index changes, because the hide event carries the current index.
    HideCurrentStep(section);
    TutorialLog(Format("区间{0} : 当前索引{1}", NameOf(section), GetSectionIndex(section)));
    const int count = GetNextStepCount(section, index);
    // The count comes from the reported step's row: step 102 with a count of 2 leads to 104.
    TutorialCurrentIndexDict()[section] += count;
    TutorialLog(Format("区间{0} :变化后索引 {1}", NameOf(section), GetSectionIndex(section)));
    // Handlers may correct the index here; `FinishMove` reads it again afterwards, so the
    // corrected step is the one shown.
    if (count > 0) RuntimeAdjustTutorialIndex();
    FinishMove(section, index);
}

void GuideProgress::SetStep(TutorialSection section, int newIndex) {
    if (!IsKnown(section)) return;
    TutorialLog(Format("强行将教程改为区间{0} : 索引{1}", NameOf(section), newIndex));
    CurrentActiveSection = section;
    HideCurrentStep(section);
    // `exchange` returns the old index, so the correction runs only when moving forward: from 102
    // to 105, but not from 105 to 102.
    if (std::exchange(TutorialCurrentIndexDict()[section], newIndex) < newIndex) RuntimeAdjustTutorialIndex();
    FinishMove(section, newIndex);
}

void GuideProgress::FinishMove(TutorialSection section, int reportedIndex) {
    TutorialIndexChangeOver(section);
    // `NextStep` passes the step that was just finished, `SetStep` the one it moved to.
    TDGAModel::UserDefineEvent(SelfEvent::TUTORIAL, TextOf(reportedIndex));
    RequestSaveTutorialData();
}

void GuideProgress::TutorialIndexChangeOver(TutorialSection section) {
    if (IsPastEnd(section)) {
        CompleteSection(section, true);
        // The order matters: the guide is marked finished first, then handlers can unlock others
        // in response, and only then are the unlocked guides collected and shown.
        CheckTutorialState();
        CheckToShowTutorial();
    } else {
        Event_ShowStep(section, GetSectionIndex(section));
    }
    Event_IndexChangeEnd(GetSectionIndex(section), section);
}

void GuideProgress::CompleteSection(TutorialSection section, bool sendSaveTutorial) {
    if (!IsKnown(section)) return;
    const int end = TutorialIndexEndDict()[section];
    // Puts the index just beyond the end from wherever the guide was, so skipping works from any
    // step: an end of 205 with a count of 1 gives 206.
    TutorialCurrentIndexDict()[section] = end + GetNextStepCount(section, end);
    // Stored before the events below, so that their handlers already see the guide as complete.
    TutorialStateDict()[section] = TutorialState::Finish;
    ZorvGameCallNative::EventCompleteTutorial(NameOf(section));
    Event_SectionComplete(section);
    if (sendSaveTutorial) RequestSaveTutorialData();
}

void GuideProgress::SkipAllTutorial() {
    for (const auto& [section, name] : AllTutorialSections()) {
        HideCurrentStep(section);
        // Passing false avoids a save for each guide; one request after the loop covers them all.
        CompleteSection(section, false);
    }
    RequestSaveTutorialData();
}

void GuideProgress::SkipChooseTutorial(TutorialSection section) {
    HideCurrentStep(section);
    CompleteSection(section, true);
    RequestSaveTutorialData();
}

void GuideProgress::CheckTutorialState() {
    // A missing handler only causes a warning, and the guide goes on.
    if (!Event_CheckTutorialState.HasHandlers()) Debug::LogWarning("未绑定引导状态检查事件");
    Event_CheckTutorialState();
}

void GuideProgress::RuntimeAdjustTutorialIndex() {
    if (!Event_RuntimeAdjustIndex.HasHandlers()) Debug::LogWarning("该教程未绑定校正索引时间");
    Event_RuntimeAdjustIndex();
}

// --- showing

void GuideProgress::ShowCurrentStep(TutorialSection section) {
    if (!IsKnown(section)) return;
    Event_ShowStep(section, GetSectionIndex(section));
    // Only this path raises `Event_ShowTutorial`; moving on within a guide raises `Event_ShowStep`
    // alone. The two events take their arguments in opposite order.
    Event_ShowTutorial(GetSectionIndex(section), section);
}

void GuideProgress::HideCurrentStep(TutorialSection section) {
    if (IsKnown(section)) Event_HideStep(section, GetSectionIndex(section));
}

void GuideProgress::HideAllSteps() {
    for (const auto& [section, name] : AllTutorialSections()) HideCurrentStep(section);
}

void GuideProgress::CheckToShowTutorial() {
    auto& queue = UnlockSectionList();
    for (const auto& [section, name] : AllTutorialSections()) {
        // Checks the queue first, so that a guide still waiting there is not added twice.
        if (IsTutorialUnlockAndNotComplete(section) && std::ranges::count(queue, section) == 0)
            queue.push_back(section);
    }
    CheckToShowUnlockTutorial();
}

void GuideProgress::CheckToShowUnlockTutorial() {
    auto& queue = UnlockSectionList();
    while (!queue.empty()) {
        // Copied and removed before the step is shown, because handlers may change the queue
        // during that call.
        const TutorialSection section = queue.front();
        queue.erase(queue.begin());
        // Tested again, because a guide may have been completed while it waited in the queue.
        if (IsTutorialNotComplete(section)) ShowCurrentStep(section);
    }
}

void GuideProgress::RequestSaveTutorialData() {
    // While progress is being restored, changes are not sent back to be saved.
    if (isRestoring) return;
    if (!Event_SaveGameData.HasHandlers()) return Debug::LogWarning("未绑定保存引导数据事件");
    // Only the indexes and the version are passed on; the states are not part of the saved data.
    Event_SaveGameData({TutorialCurrentIndexDict(), VersionNumber});
}
