/*
 * Finds the layout for a guide's step and keeps one pooled window per guide to show it in.
 * `GuideProgress` raises the show and hide events, which the listeners pass to `ShowUI` and
 * `CloseUI`. `ShowUI` reads the layout from a cache that is filled from the guide's JSON on first
 * use, takes a window from the pool if the guide has none, and hands the layout over. `CloseUI`
 * only hides the window; `RecycleInstance` gives it back to the pool. Designer edits go the other
 * way, from `DataInput` through the cache into the file.
 */
#include "features/tutorial/tutorial_ui_model.h"

#include <filesystem>
#include <map>

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/assets/asset.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/listener.h"
#include "features/tutorial/steps/tuorial_load_res.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_widgets.h"
#include "map/board/widget_pool.h"
#include "map/reports/guide_log_up_load.h"
#include "storage/player_profile.h"

namespace {

using Layouts = std::vector<TutorialUIData>;
constexpr int kLastStepBeforeRaid = 14120;
constexpr const char* kNoWindow = "设置拖动动画异常 词典中不存在此帮助区间";

std::map<TutorialSection, Layouts>& BothLoadDataDic() {
    // Built on the first call, so that its use does not depend on the order in which globals of
    // different files are initialized.
    static std::map<TutorialSection, Layouts> layouts;
    return layouts;
}
std::map<TutorialSection, Ref<TutorialUIDataEditor>>& TutorialUIDic() {
    static std::map<TutorialSection, Ref<TutorialUIDataEditor>> windows;
    return windows;
}
std::string FilePath(TutorialSection section) {
    return Format("{0}/Guide/{1}.json", Folders::content, NameOf(section));
}

const Listener listeners[] = {
    {GuideProgress::Event_ShowStep, &TutorialUIModel::ShowUI},
    {GuideProgress::Event_HideStep, &TutorialUIModel::CloseUI},
    {BoardWidgets::Event_InitializePool, [] { BoardWidgets::guideMarkerPool(); }},
};

}  // namespace

ComponentPool<TutorialUIDataEditor>& BoardWidgets::guideMarkerPool() {
    return PoolOf<TutorialUIDataEditor>("GuidanCanvasUI", &CommonObjectMgr::GuidanCanvasUI);
}

void TutorialUIModel::Init() {
    // Open windows are not touched and keep the step they already show.
    BothLoadDataDic().clear();
}

RowPtr<TutorialTableData>& TutorialUIModel::currentTableData() {
    static RowPtr<TutorialTableData> row;
    return row;
}

ITutorialUILoadMessage& TutorialUIModel::loadDataInterface() {
    static TuorialLoadRes loader;
    return loader;
}

// --- layouts

Layouts TutorialUIModel::Deserialize(std::string_view name) {
    const std::string resource = "Guide/" + std::string(name);
    // A missing resource gives an empty list without an error, while malformed JSON is logged and
    // also gives an empty list.
    const auto file = HasResource(resource, typeid(TextFile)) ? LoadResource<TextFile>(resource) : nullptr;
    try {
        return file ? FromJson<Layouts>(file->text) : Layouts();
    } catch (const BadJson& error) {
        Debug::LogErrorFormat("{0}: {1}", resource, error.what());
        return {};
    }
}

Layouts& TutorialUIModel::LayoutsOf(TutorialSection section) {
    // The entry is created even if nothing could be read, so a guide without a file is looked up
    // once and not again until `Init`. The returned reference stays valid while other guides are
    // added, because map entries do not move.
    const auto [entry, isNew] = BothLoadDataDic().try_emplace(section);
    if (isNew) entry->second = Deserialize(NameOf(section));
    return entry->second;
}

std::optional<TutorialUIData> TutorialUIModel::FindUIdata(TutorialSection section, int id) {
    for (const TutorialUIData& layout : LayoutsOf(section)) {
        // Both numbers must match, so an entry stored in this guide's file under another
        // `intervalId` is ignored. The first match is returned as a copy, which `Init` cannot
        // invalidate.
        if (layout.intervalId == static_cast<int>(section) && layout.tutorialId == id) return layout;
    }
    return std::nullopt;
}

void TutorialUIModel::GetCurrentTableData(TutorialSection section, int id) {
    const auto row = TableDataMgr::GetSingleTutorialTableData(id);
    // If the row is missing or belongs to another guide, the row of an earlier step stays in
    // place.
    if (row && row->section == static_cast<int>(section)) currentTableData() = row;
}

void TutorialUIModel::DataInput(const TutorialUIData& data) {
    const auto section = static_cast<TutorialSection>(data.intervalId);
    const std::string path = FilePath(section);
    // Starts from the file and not from the cache. Malformed JSON is not caught here, so the
    // exception leaves before the cache or the file changes.
    Layouts layouts = std::filesystem::exists(path) ? FromJson<Layouts>(ReadFile(path)) : Layouts();
    // Removing the old entry before appending keeps one layout per step; an edited step moves to
    // the end of the list.
    std::erase_if(layouts, [&](const TutorialUIData& old) {
        return old.intervalId == data.intervalId && old.tutorialId == data.tutorialId;
    });
    layouts.push_back(data);
    // Must come before `Serialize`, which writes what the cache holds.
    BothLoadDataDic()[section] = std::move(layouts);
    Serialize(data.intervalId);
}

void TutorialUIModel::Serialize(int intervalId) {
    // If the guide is not cached yet, `LayoutsOf` loads it first, and that content is what gets
    // written.
    const auto section = static_cast<TutorialSection>(intervalId);
    Debug::Log(static_cast<int>(LayoutsOf(section).size()));
    WriteFile(FilePath(section), ToJson(LayoutsOf(section)));
}

// --- windows

TutorialUIDataEditor* TutorialUIModel::WindowOf(TutorialSection section) {
    // Uses `find` and not `[]`, so that asking about a guide adds no empty entry.
    const auto found = TutorialUIDic().find(section);
    return found == TutorialUIDic().end() ? nullptr : found->second.Get();
}

void TutorialUIModel::ShowUI(TutorialSection intervalGuidId, int id) {
    // The stored flag makes this event go out once per profile and not at each step.
    if (PlayerProfile::LoadFristTutorial() == 0) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_TUTORIAL, "");
        PlayerProfile::SaveFristTutorial(1);
    }
    Debug::LogFormat("显示引导UI:{0}Id:{1}", NameOf(intervalGuidId), id);
    // Runs before the layout lookup, so a step without a layout still updates the current row.
    GetCurrentTableData(intervalGuidId, id);
    const auto layout = FindUIdata(intervalGuidId, id);
    // Leaves before any window is touched and before the step is counted in the statistics.
    if (!layout) return Debug::LogFormat("UI配置表里不存在 intervalGuidId:{0} id:{1}", NameOf(intervalGuidId), id);

    if (!WindowOf(intervalGuidId)) {
        // The instance comes inactive and gets its parent and its entry first; `ShowUI` on the
        // window then activates it.
        const auto window = BoardWidgets::guideMarkerPool().GetInstanceActiveFalse();
        window->Object().SetParent(CommonObjectMgr::GuidanCanvasUI(), Keep::Local);
        TutorialUIDic()[intervalGuidId] = window;
    }
    WindowOf(intervalGuidId)->ShowUI(*layout);
    TDGAModel::StatisticalGuidance(id);
    // For APNotEnough the step is logged only in ChooseLevelMode; for other guides it is logged in
    // every state.
    if (intervalGuidId != TutorialSection::APNotEnough || IsIn(GameState::ChooseLevelMode)) {
        GuideLogUpLoad::GuideLogGuideEvent(TextOf(id));
    }
}

void TutorialUIModel::CloseUI(TutorialSection intervalGuidId, int id) {
    if (auto* window = WindowOf(intervalGuidId)) window->CloseUI();
    // Raised even if the guide has no window, so listeners also hear about steps that had no
    // layout.
    Event_OneTutorialClose(intervalGuidId, id);
    if (intervalGuidId == TutorialSection::UnlockingPlunder && id == kLastStepBeforeRaid) {
        TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_14130, "");
    }
}

bool TutorialUIModel::IsUIActive(TutorialSection section) {
    const auto* window = WindowOf(section);
    // This can be true while the player sees nothing, because `FollowTarget` hides the stage and
    // leaves the window active. Use `ShowsStep` to ask about visibility.
    return window && window->Object().IsActive();
}

bool TutorialUIModel::ShowsStep(TutorialSection section) {
    const auto* window = WindowOf(section);
    return window && window->stage->IsActiveInTree();
}

void TutorialUIModel::RecycleInstance(TutorialSection section) {
    auto* window = WindowOf(section);
    if (!window) return Debug::Log("归池异常词典中不存在此帮助区间");
    // The entry goes first, so that `WindowOf` cannot return a window that is already back in the
    // pool. The next `ShowUI` for this guide takes an instance from the pool again.
    TutorialUIDic().erase(section);
    BoardWidgets::guideMarkerPool().RecycleInstance(window);
}

void TutorialUIModel::ChangDragAnimation(TutorialSection section, const std::vector<Vec2>& movingInterval, float time) {
    auto* window = WindowOf(section);
    if (!window) return Debug::Log(kNoWindow);
    // The type is set when a step is really shown, so during a start delay this still tests the
    // preceding step.
    if (window->tutorialType != TutorialType::Move) {
        return Debug::LogFormat("{0}该区间当前类型不属于拖动类型 但是在播放拖动动画", NameOf(section));
    }
    window->ChangeDragAnimation(movingInterval, time);
}

void TutorialUIModel::ChangeClickPostion(TutorialSection section, Vec3 clickPostion, Vec3 indicatingPostion) {
    auto* window = WindowOf(section);
    if (!window) return Debug::Log(kNoWindow);
    // Refuses Move, Dialogue and LimitRaycastPenetrate, which do not use the pointing hand that
    // this call would place.
    if (!window->ShowsHand()) {
        return Debug::LogFormat("{0}该区间当前类型不属于点击类型 但是在播放拖动动画", NameOf(section));
    }
    window->ChangeClickPostion(clickPostion, indicatingPostion);
}
