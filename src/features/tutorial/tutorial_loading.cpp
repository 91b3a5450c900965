// The part of `TutorialModel` that loads the steps and the player's progress after a login.

#include "account/web/server_choice.h"
#include "config/rows/chapter_rows.h"
#include "core/app/login_state.h"
#include "engine/base/debug.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"

namespace {

/// While an object of this class exists, the progress is not saved.
class Restoring {
public:
    // The destructor clears the flag, so saving resumes however `Restore` ends, also by its early
    // return or an exception. Don't nest these objects: the inner one would clear the flag too
    // early.
    Restoring() { GuideProgress::isRestoring = true; }
    ~Restoring() { GuideProgress::isRestoring = false; }
    Restoring(const Restoring&) = delete;
    Restoring& operator=(const Restoring&) = delete;
};

// Goes through the rows once and keeps comparing with the new value. With the rows 10 -> 20 and 20
// -> 30 in this order, step 10 becomes 30; in the reverse order it stops at 20. A step without a
// row stays as it is.
int StepAfterLoad(int step) {
    for (const auto& row : GuideProgress::TutorialDataList()) {
        if (step == row->id) step = row->skipIndex;
    }
    return step;
}

/// Tells `TutorialMgr` which progress the server already has, so that the login does not send it again. The steps are
/// adjusted by `StepAfterLoad` first, because the login adjusts the current steps in the same way.
void KnowSavedProgress(int version) {
    // Works on a copy, so the current steps are not moved here.
    TutorialGameData saved{GuideProgress::TutorialCurrentIndexDict(), version};
    for (auto& [section, step] : saved.gameDataDic) step = StepAfterLoad(step);
    TutorialMgr::KnowSavedProgress(saved);
}

}  // namespace

void TutorialModel::LoadTableData(std::vector<RowPtr<TutorialTableData>> rows) {
    // Empty rows are logged but still stored, so that `Restore` finds the empty list and stops.
    if (rows.empty()) Debug::LogError("请检查数据是否存在");
    TutorialDataList() = std::move(rows);
}

void TutorialModel::InitTutorialData(std::string_view json) {
    Restore(json);
    // Must follow `Restore`, whose `Restoring` object blocks saving until it returns.
    if (!TutorialDataList().empty()) RequestSaveTutorialData();
}

void TutorialModel::Restore(std::string_view json) {
    const Restoring restoring;
    UnlockSectionList().clear();
    // The listener fills `TutorialDataList`, so this must come before the check for an empty list.
    Event_GetTableData();
    if (TutorialDataList().empty()) return Debug::LogError("游戏数据表无法初始化");
    // The result is empty if nobody listens to the event; `VersionNumber` then keeps its value.
    if (const auto version = Event_GetTutorialVersionNum()) {
        VersionNumber = *version;
    } else {
        Debug::LogWarning("未正确获取版本号");
    }

    HideAllSteps();
    for (const auto& [section, name] : AllTutorialSections()) {
        // `try_emplace` keeps the bounds found by an earlier login, while the state and the
        // current step below are reset each time.
        TutorialIndexStartDict().try_emplace(section, GetTutorialStartIndex(section));
        TutorialIndexEndDict().try_emplace(section, GetTutorialEndIndex(section));
        TutorialStateDict()[section] = TutorialState::Lock;
        TutorialCurrentIndexDict()[section] = TutorialIndexStartDict()[section];
    }
    // Needs the start values from the loop above, because a record overwrites just the sections it
    // contains.
    RestoreProgress(json);
    CheckTutorialState();
    InitAdjustTutorialIndex();

    std::optional<TutorialSection> firstRunning;
    for (const auto& [section, name] : AllTutorialSections()) {
        TutorialLog(Format("{0}index: {1}**", name, GetSectionIndex(section)));
        // The sections come in ascending order, so this finds the lowest one that is unlocked and
        // not complete.
        if (!firstRunning && IsTutorialUnlockAndNotComplete(section)) firstRunning = section;
    }
    CurrentActiveSection = firstRunning.value_or(TutorialSection::Save);
    ApplyRegistrationRule();
}

void TutorialModel::RestoreProgress(std::string_view json) {
    // Forgets what was known from an earlier login. If the record is unreadable or empty, the
    // comparison before sending then starts from an empty record.
    TutorialMgr::KnowSavedProgress({});
    TutorialGameData record;
    try {
        record = TutorialGameData::FromText(json);
    } catch (const std::exception&) {
        Debug::LogError("引导数据解析错误，跳过所有引导");
        return SkipAllTutorial();
    }
    if (record.gameDataDic.empty()) return GenerateInitialData();
    ResolveGameData(record);
}

void TutorialModel::ResolveGameData(const TutorialGameData& record) {
    for (const auto& [section, step] : record.gameDataDic) {
        TutorialCurrentIndexDict()[section] = step;
        // The end step itself still counts as unfinished: with an end of 40, a record at 40 stays
        // open and one at 41 is finished.
        if (step > TutorialIndexEndDict()[section]) TutorialStateDict()[section] = TutorialState::Finish;
    }
    // Must run before `SkipAllTutorial`, so that the skipped progress is compared with what the
    // server really has. For the same reason it gets the record's own version, not the current
    // one.
    KnowSavedProgress(record.versionNumber);
    if (record.versionNumber == VersionNumber) return;
    Debug::Log("引导版本变化，跳过所有引导");
    SkipAllTutorial();
}

void TutorialModel::GenerateInitialData() {
    const auto isAbnormal = Event_JudgeException();
    if (!isAbnormal) Debug::LogWarning("未进行异常错误事件绑定");
    // Without a listener the player counts as normal and keeps the guides.
    if (isAbnormal.value_or(false)) {
        Debug::Log("初始化引导过程中判定为异常，跳过所有引导");
        SkipAllTutorial();
    }
}

void TutorialModel::InitAdjustTutorialIndex() {
    for (const auto& [section, step] : TutorialCurrentIndexDict()) InitAdjustTutorialIndex(section);
}

void TutorialModel::InitAdjustTutorialIndex(TutorialSection only) {
    int& step = TutorialCurrentIndexDict()[only];
    step = StepAfterLoad(step);
}

void TutorialModel::ApplyRegistrationRule() {
    const std::string& version = LoginState::registerVersion;
    Debug::LogWarning("注册版本号:" + version);
    const bool keepsChain = ServerChoice::VersionCompare(version, SKIP_MANDATORY_TUTORIAL);
    for (const auto& [section, name] : AllTutorialSections()) {
        // Relies on the order of the enum: `NewMandatory_Merge` and each section with a higher
        // value are completed. A new section placed after it is therefore skipped for old accounts
        // too.
        if (!keepsChain && section >= TutorialSection::NewMandatory_Merge) CompleteSection(section, true);
    }
    Debug::LogWarning("注册版本号" + version + (keepsChain ? "大于等于2.2.4保持引导" : "小于2.2.4跳过强制引导"));
}
