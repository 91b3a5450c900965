#include "features/tutorial/tutorial_model.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/chapter_rows.h"
#include "core/log/debug.h"
#include "features/tutorial/guide_log_up_load.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_section.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"

namespace {

bool IsKnown(TutorialSection section) {
    return TutorialModel::TutorialCurrentIndexDict().contains(section);
}
bool IsPastEnd(TutorialSection section) {
    return !IsKnown(section) ||
           TutorialModel::GetSectionIndex(section) > TutorialModel::TutorialIndexEndDict()[section];
}
bool HasState(TutorialSection section, TutorialState state) {
    const auto found = TutorialModel::TutorialStateDict().find(section);
    return found != TutorialModel::TutorialStateDict().end() && found->second == state;
}
const TutorialTableData* FindRow(TutorialSection section, int index) {
    for (const auto& row : TutorialModel::TutorialDataList()) {
        if (row->section == static_cast<int>(section) && row->id == index) return row.get();
    }
    return nullptr;
}

}  // namespace

std::map<TutorialSection, int>& TutorialModel::TutorialCurrentIndexDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, int>& TutorialModel::TutorialIndexStartDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, int>& TutorialModel::TutorialIndexEndDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
std::map<TutorialSection, TutorialState>& TutorialModel::TutorialStateDict() {
    static std::map<TutorialSection, TutorialState> states;
    return states;
}
std::vector<RowPtr<TutorialTableData>>& TutorialModel::TutorialDataList() {
    static std::vector<RowPtr<TutorialTableData>> rows;
    return rows;
}
std::vector<TutorialSection>& TutorialModel::UnlockSectionList() {
    static std::vector<TutorialSection> sections;
    return sections;
}

void TutorialModel::TutorialLog(std::string_view text) {
    Debug::LogFormat("TutorialLog:{0}", text);
}

// --- questions

int TutorialModel::GetSectionIndex(TutorialSection section) {
    return IsKnown(section) ? TutorialCurrentIndexDict().at(section) : 0;
}

int TutorialModel::GetTutorialStartIndex(TutorialSection section) {
    for (const auto& row : TutorialDataList()) {
        if (row->section == static_cast<int>(section)) return row->id;
    }
    return -1;
}

int TutorialModel::GetTutorialEndIndex(TutorialSection section) {
    int last = -1;
    for (const auto& row : TutorialDataList()) {
        if (row->section == static_cast<int>(section)) last = row->id;
    }
    return last;
}

int TutorialModel::GetNextStepCount(TutorialSection section, int index) {
    const auto* row = FindRow(section, index);
    return row ? row->nextStepCount : 1;
}

int TutorialModel::GetPreviousStepCount(TutorialSection section, int index) {
    const auto* row = FindRow(section, index);
    return row ? row->previousStepCount : 1;
}

bool TutorialModel::IsTutorialComplete(TutorialSection section) {
    return IsPastEnd(section) || HasState(section, TutorialState::Finish);
}

bool TutorialModel::IsTutorialNotComplete(TutorialSection section) {
    return !IsTutorialComplete(section);
}

bool TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection section) {
    return HasState(section, TutorialState::Unlock) && !IsPastEnd(section);
}

bool TutorialModel::IsTutorialLockAndNotComplete(TutorialSection section) {
    return HasState(section, TutorialState::Lock) && !IsPastEnd(section);
}

bool TutorialModel::IsTutorialUnlockAndComplete(TutorialSection section) {
    return HasState(section, TutorialState::Unlock) && IsPastEnd(section);
}

bool TutorialModel::IsRunningAt(TutorialSection section, int index) {
    return IsTutorialUnlockAndNotComplete(section) && GetSectionIndex(section) == index;
}

bool TutorialModel::CheckPlunderTutorialOver() {
    return std::ranges::any_of(std::array{TutorialSection::PlunderWin, TutorialSection::PlunderFail}, [](auto section) {
        return !IsKnown(section) || GetSectionIndex(section) >= TutorialIndexEndDict()[section];
    });
}

bool TutorialModel::CheckAllTutorial() {
    return std::ranges::all_of(AllTutorialSections(), &IsPastEnd, &NamedSection::section);
}

bool TutorialModel::HasAnyNotCompletedTutorial() {
    return std::ranges::any_of(AllTutorialSections(), &TutorialUIModel::ShowsStep, &NamedSection::section);
}

// --- moving

void TutorialModel::LockTutorial(TutorialSection section) {
    TutorialStateDict()[section] = TutorialState::Lock;
}

void TutorialModel::UnLockTutorial(TutorialSection section) {
    if (!IsTutorialLockAndNotComplete(section)) return;
    TutorialStateDict()[section] = TutorialState::Unlock;
    ShowCurrentStep(section);
}

void TutorialModel::NextStep(TutorialSection section, int index) {
    if (IsPastEnd(section) || (index != GetSectionIndex(section) && IsTutorialNotComplete(section))) return;
    CurrentActiveSection = section;
    HideCurrentStep(section);
    TutorialLog(Format("区间{0} : 当前索引{1}", NameOf(section), GetSectionIndex(section)));
    const int count = GetNextStepCount(section, index);
    TutorialCurrentIndexDict()[section] += count;
    TutorialLog(Format("区间{0} :变化后索引 {1}", NameOf(section), GetSectionIndex(section)));
    if (count > 0) RuntimeAdjustTutorialIndex();
    FinishMove(section, index);
}

void TutorialModel::PreviousStep(TutorialSection section, int index) {
    if (!IsKnown(section) || index != GetSectionIndex(section)) {
        return Debug::LogErrorFormat("区间{0} : 当前索引{1}  与传入索引 {2} 不匹配", NameOf(section),
                                     GetSectionIndex(section), index);
    }
    CurrentActiveSection = section;
    Debug::LogFormat("引导回退一步 :  PreviousStep{0}", index);
    GuideLogUpLoad::GuideLogGuideEvent(TextOf(index));
    HideCurrentStep(section);
    TutorialCurrentIndexDict()[section] -= GetPreviousStepCount(section, index);
    FinishMove(section, index);
}

void TutorialModel::SetStep(TutorialSection section, int newIndex) {
    if (!IsKnown(section)) return;
    TutorialLog(Format("强行将教程改为区间{0} : 索引{1}", NameOf(section), newIndex));
    CurrentActiveSection = section;
    HideCurrentStep(section);
    if (std::exchange(TutorialCurrentIndexDict()[section], newIndex) < newIndex) RuntimeAdjustTutorialIndex();
    FinishMove(section, newIndex);
}

void TutorialModel::FinishMove(TutorialSection section, int reportedIndex) {
    TutorialIndexChangeOver(section);
    TDGAModel::UserDefineEvent(SelfEvent::TUTORIAL, TextOf(reportedIndex));
    RequestSaveTutorialData();
}

void TutorialModel::TutorialIndexChangeOver(TutorialSection section) {
    if (IsPastEnd(section)) {
        CompleteSection(section, true);
        CheckTutorialState();
        CheckToShowTutorial();
    } else {
        TutorialUIModel::ShowUI(section, GetSectionIndex(section));
    }
    Event_IndexChangeEnd(GetSectionIndex(section), section);
}

void TutorialModel::CompleteSection(TutorialSection section, bool sendSaveTutorial) {
    if (!IsKnown(section)) return;
    const int end = TutorialIndexEndDict()[section];
    TutorialCurrentIndexDict()[section] = end + GetNextStepCount(section, end);
    TutorialStateDict()[section] = TutorialState::Finish;
    ZorvGameCallNative::EventCompleteTutorial(NameOf(section));
    Event_SectionComplete(section);
    if (sendSaveTutorial) RequestSaveTutorialData();
}

void TutorialModel::SkipAllTutorial() {
    for (const auto& [section, name] : AllTutorialSections()) {
        HideCurrentStep(section);
        CompleteSection(section, false);
    }
    RequestSaveTutorialData();
}

void TutorialModel::SkipChooseTutorial(TutorialSection section) {
    HideCurrentStep(section);
    CompleteSection(section, true);
    RequestSaveTutorialData();
}

void TutorialModel::CheckTutorialState() {
    if (!Event_CheckTutorialState.HasHandlers()) Debug::LogWarning("未绑定引导状态检查事件");
    Event_CheckTutorialState();
}

void TutorialModel::RuntimeAdjustTutorialIndex() {
    if (!Event_RuntimeAdjustIndex.HasHandlers()) Debug::LogWarning("该教程未绑定校正索引时间");
    Event_RuntimeAdjustIndex();
}

// --- showing

void TutorialModel::ShowCurrentStep(TutorialSection section) {
    if (!IsKnown(section)) return;
    TutorialUIModel::ShowUI(section, GetSectionIndex(section));
    Event_ShowTutorial(GetSectionIndex(section), section);
}

void TutorialModel::HideCurrentStep(TutorialSection section) {
    if (IsKnown(section)) TutorialUIModel::CloseUI(section, GetSectionIndex(section));
}

void TutorialModel::HideAllSteps() {
    for (const auto& [section, name] : AllTutorialSections()) HideCurrentStep(section);
}

void TutorialModel::CheckToShowTutorial() {
    auto& queue = UnlockSectionList();
    for (const auto& [section, name] : AllTutorialSections()) {
        if (IsTutorialUnlockAndNotComplete(section) && std::ranges::count(queue, section) == 0)
            queue.push_back(section);
    }
    CheckToShowUnlockTutorial();
}

void TutorialModel::CheckToShowUnlockTutorial() {
    auto& queue = UnlockSectionList();
    while (!queue.empty()) {
        const TutorialSection section = queue.front();
        queue.erase(queue.begin());
        if (IsTutorialNotComplete(section)) ShowCurrentStep(section);
    }
}

void TutorialModel::TurnGuideLine(TutorialSection section, Vec3 angles) {
    if (auto* window = TutorialUIModel::WindowOf(section)) window->TurnGuideLine(angles.z);
}
