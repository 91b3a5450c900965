/*
 * Keeps one shared list of foxes and runs their jobs, the stay of the extra fox, and the restoring
 * of both from saved data. Loading has a fixed order: InitFoxFormServer fills the list, BoundFox
 * attaches saved jobs to its entries, and the handler for the loaded map then finishes or resumes
 * those jobs and starts the farewell timer. A new job takes a free fox in FoxStartWorking and ends
 * in WorkingOverCallBack, which a skip reaches as well. End times are server timestamps in
 * milliseconds.
 */
#include "features/island/foxes/island_foxes.h"

#include "account/analytics/tdga_model.h"
#include "core/app/const_value_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/foxes/ms_worker_animation.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/pieces/island_piece.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

constinit std::vector<std::shared_ptr<FoxData>> IslandFoxes::foxList;
constinit Event<void()> IslandFoxes::Event_FoxCountChange, IslandFoxes::Event_FoxBuildMiracleOver;

namespace {
constexpr int kAllAreBusy = 33300012;

// When the stay ends, the fox remains in the list and only the count event is raised. GetFoxCount
// leaves it out through IsLive.
void AwaitFarewell(FoxData& extra) {
    extra.overTimer.StartTiming([] { IslandFoxes::ExtraFoxTimeOver(); });
}

int SecondsOfStay(BuyFoxType type) {
    if (type == BuyFoxType::Recharge) return ConstValueMgr::ValueOf(ConstValues::DavidivBuyWorkerDuration);
    // Types other than Recharge and Merge give 0 seconds, so AddOneFox then leaves a running stay
    // as long as it was.
    return type == BuyFoxType::Merge ? ConstValueMgr::ValueOf(ConstValues::DavidivExtraWorkerDuration) : 0;
}

// BoundFox receives no action with a saved job, so the action is deduced from the target. A
// miracle that is not built yet means Build, while a built one means Collect.
FoxActionType SavedJobAt(const MapObject& target) {
    const IslandPiece& piece = IslandPiece::Of(target);
    const bool isBuildingSite =
        piece.IsBuilding() || ((piece.IsMiracle() || piece.IsRuinedFactory()) && !piece.IsBuilt());
    return isBuildingSite ? FoxActionType::Build : FoxActionType::Collect;
}
}  // namespace

int IslandFoxes::GetFoxCount() {
    return static_cast<int>(std::ranges::count_if(foxList, &FoxData::IsLive));
}

int IslandFoxes::GetAtWorkFoxCount() {
    return static_cast<int>(
        std::ranges::count_if(foxList, [](const auto& fox) { return fox->IsLive() && fox->working; }));
}

std::shared_ptr<FoxData> IslandFoxes::GetFoxData(int index) {
    return index >= 0 && index < std::ssize(foxList) ? foxList[index] : nullptr;
}

// Returns the first match, so of several foxes with the type Normol only the earliest in the list
// can be found this way.
std::shared_ptr<FoxData> IslandFoxes::GetFoxData(FoxType type) {
    const auto found = std::ranges::find(foxList, type, &FoxData::foxType);
    return found == foxList.end() ? nullptr : *found;
}

FoxData* IslandFoxes::FoxIsWorking(const MapObject& target) {
    const auto found = std::ranges::find(foxList, &target, &FoxData::MapObject);
    return found == foxList.end() ? nullptr : found->get();
}

// --- jobs

bool IslandFoxes::FoxStartWorking(MapObject& target, FoxActionType action) {
    // Each fox applies its own result when it ends, so two foxes on one target would produce the
    // output twice.
    if (FoxIsWorking(target)) return false;
    // Check `working` too: a timer can be over a moment before its callback runs.
    const auto free = std::ranges::find_if(
        foxList, [](const auto& fox) { return fox->IsLive() && !fox->timer.IsOpen() && !fox->working; });
    if (free == foxList.end()) return false;
    (*free)->StartWorking(target, action, &WorkingOverCallBack);
    return true;
}

// Stops at the first working fox that has an object. If there is none, the view stays where it is
// and no toast appears.
void IslandFoxes::FindWorkerFox() {
    for (const auto& fox : foxList) {
        if (!fox->working || !fox->MapObject()) continue;
        island::LookAt(fox->MapObject()->Object().Position());
        return ShowToast(kAllAreBusy);
    }
}

void IslandFoxes::WorkingOverCallBack(FoxData& fox) {
    // The result is applied while the fox still holds its job, before StopWork ends it. The 0
    // means that no gems were paid.
    FoxOutPut(fox, 0);
    fox.StopWork();
}

void IslandFoxes::MSCollectFactoryOrMiracleServer(const MapObject& object, int needStrength, int addExp) {
    GameProto::Davidiv_collect_factory_or_miracle_event event;
    *event.mutable_coord() = island::CoordOf(object);
    event.set_reduce_ap(needStrength);
    event.set_exp(addExp);
    island::WriteStore(object, *event.mutable_stock());
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::CollectFactoryOrMiracle, event, "采集废墟或者奇迹工厂");
}

// --- the extra fox

void IslandFoxes::AddOneFox(BuyFoxType type) {
    // The guide is marked complete before its window opens, so later arrivals do not show it
    // again. The type Null skips it.
    if (type != BuyFoxType::Null && !GuideProgress::IsTutorialComplete(TutorialSection::MSGetWorkerGuide)) {
        island::CompleteGuide(TutorialSection::MSGetWorkerGuide);
        UIMgr::ShowUI("MSGuideUI", MSGuideEnum::WorkerGuide);
    }
    // A list with exactly the residents has no extra fox yet. With a third entry nothing is added,
    // and the loop below extends that entry even if its time has run out.
    if (std::ssize(foxList) == kResidentFoxes) foxList.push_back(std::make_shared<FoxData>(FoxType::Extra));
    for (const auto& fox : foxList) {
        if (fox->foxType != FoxType::Extra) continue;
        std::int64_t& end = fox->overTimer.overTimeStamp;
        // A running stay is extended from its end, an expired one from now. With one hour left and
        // 86400 more seconds, the end becomes now + 3600000 + 86400000 ms. The product is computed
        // in 64 bits because a 32-bit int would overflow beyond 2147483 seconds.
        end = std::max(end, TimerMgr::MServerTimestampLong()) + std::int64_t{SecondsOfStay(type)} * 1000;
        AwaitFarewell(*fox);
    }
    Event_FoxCountChange();
}

void IslandFoxes::MSClickWorkProductServer(const MapObject& worker) {
    if (!island::IsPlayed()) return;
    GameProto::Davidiv_click_worker_product_event event;
    *event.mutable_coord() = island::CoordOf(worker);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::ClickWorkerProduct, event, "点击获取工人");

    using Profile = PlayerProfile;
    // MSWorkerUICtrl uses the same flag for purchases, so only the first of the two ways is
    // reported.
    if (island::IsFirstTime(Profile::LoadMS_WaysToGetExtraWorkerAtFirst, Profile::SaveMS_WaysToGetExtraWorkerAtFirst))
        TDGAModel::UserRightEvent(SelfEvent::MS_WaysToGetExtraWorkerAtFirst, "首次获得额外工人的方式", "道具");
    if (island::IsFirstTime(Profile::LoadMS_Level_AtFirstGetExtraWorker, Profile::SaveMS_Level_AtFirstGetExtraWorker)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Level_AtFirstGetExtraWorker, "首次获得额外工人时的等级",
                                  MSGloryModel::GloryLevel());
    }
}

// --- loading

void IslandFoxes::InitFoxFormServer(const GameProto::Fox_data& data) {
    // Stops the timers of the previous foxes and prevents duplicates when the data is loaded
    // again.
    ClearFoxData();
    for (const GameProto::Fox_item& item : data.list()) {
        const auto type = static_cast<FoxType>(item.fox_type());
        if (type != FoxType::Normol && type != FoxType::Extra) {
            Debug::LogErrorFormat("There is no fox of the type {0}", static_cast<int>(type));
            continue;
        }
        // Only the end of the stay is stored here. Its timer starts once the map has loaded.
        foxList.emplace_back(std::make_shared<FoxData>(type))->overTimer.overTimeStamp = item.expire_time();
    }
}

// Takes the first fox of the type that is not bound yet, so two jobs saved for the same type go to
// two foxes. Returns false when none is left. No timer starts here; the fields only prepare the
// fox for the handler below.
bool IslandFoxes::BoundFox(MapObject& target, std::int64_t timeStamp, int foxType) {
    for (const auto& fox : foxList) {
        if (fox->bound || fox->foxType != static_cast<FoxType>(foxType)) continue;
        fox->SetMapObject(&target);
        fox->timer.overTimeStamp = timeStamp;
        fox->bound = fox->working = true;
        fox->foxActionType = SavedJobAt(target);
        return true;
    }
    return false;
}

void IslandFoxes::Event_MapInitialzeLoadFinishHandler_Fox() {
    for (const auto& fox : foxList) {
        if (fox->working && fox->MapObject()) {
            // The job may have ended while the game was closed. Its result is then applied at once
            // instead of resuming the work.
            if (fox->timer.TimeArrive()) {
                WorkingOverCallBack(*fox);
            } else {
                fox->ResumeWorking(&WorkingOverCallBack);
            }
            Event_FoxCountChange();
        }
        if (fox->foxType == FoxType::Extra && fox->IsLive()) AwaitFarewell(*fox);
    }
}

void IslandFoxes::ClearFoxData() {
    // Foxes are shared pointers, so one that is held elsewhere outlives the list. Its job and
    // timer must therefore be stopped before the list is cleared.
    for (const auto& fox : foxList) {
        fox->StopWork();
        fox->overTimer.StopTiming();
    }
    foxList.clear();
    // Remove the foxes' figures now, because the objects to which these figures belong are removed next.
    PoolMgr_MSWorkerAnimation::RecycleAllMSWorkerAnimation();
}
