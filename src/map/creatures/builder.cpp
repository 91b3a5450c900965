/*
 * Runs construction from both sides: the creature that walks to a foundation and works there, and
 * the foundation that lists its builders and counts the time. Both roles share one class, so a
 * call through `buildingSite` works on the foundation's fields, while an unqualified one works on
 * the object's own. The status handlers enter a creature with `IncreaseBuilder`, then `BeBuild`,
 * and take it off again through `LeaveFoundation`. The remaining time is rescaled as builders join
 * and leave, until `BeBuildUpdate` reaches the total and `BuildSucceed` puts up the building.
 */
#include "map/creatures/builder.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "map/panels/build_slider.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {
constexpr float kWorkDistance = 1;

/// Returns the factor by which the remaining time is multiplied when this creature joins the other builders.
float ShareLeftBy(const MapObject& builder) {
    return builder.BuildRate() * MapObject::Time_Factor;
}

// Connects foundations to the shared handling of object kinds by passing steps, saving and
// restoring on to the object's `Builder` methods.
class BuildingSite final : public ObjectKindWithState {
public:
    BuildingSite() : ObjectKindWithState(MapObject::Foundation_ObjectType) {}

    bool HasSteps() const override { return true; }
    void Step(MapObject& site) const override { site.BeBuildUpdate(); }

    void Restore(MapObject& site, const MapObjectGameData& saved) const override {
        site.InitialzieFoundationData(saved.shop_id, saved.foundation_progress);
    }
    void Save(const MapObject& site, MapObjectGameData& record) const override {
        if (site.FoundationData()) record.shop_id = site.FoundationData()->id;
        record.foundation_progress = site.SavedBuildProgress();
    }
    void PutAway(MapObject& site) const override { site.ClearAllBuilder(); }

    // `RecordConversions` converts `shop_id` for all kinds, and the progress is saved only on the device.
    void Report(const MapObjectGameData&, GameProto::Map_object_data&) const override {}
    void Read(const GameProto::Map_object_data&, MapObjectGameData&) const override {}
};
const BuildingSite buildingSites;
}  // namespace

// --- the creature

void Builder::InitializeBuildData(const MonsterAttributesData& monsterData) {
    MapObject& self = Self(this);
    buildRate = monsterData.buildRate;
    self.InitializeAP(monsterData.ap);
}

void Builder::MoveToBuildStatusEnter() {
    buildingSite = &Self(this).Target();
    buildingSite->IncreaseBuilder(Self(this));
}

void Builder::MoveToBuildStatusUpdate() {
    MapObject& self = Self(this);
    if (self.CalculateDistance() >= kWorkDistance) return self.Move();
    // On arrival the site may have lost its plan through `ClearAllBuilder`, or may be in the
    // middle of a drag; the creature then turns idle instead.
    const bool canBegin = buildingSite->foundationData && buildingSite->CurrentStatusName() != StatusName::Drag;
    self.SwitchStatus(canBegin ? StatusName::Build : StatusName::Idle);
}

void Builder::BuildStatusEnter() {
    MapObject& self = Self(this);
    // Set again, because leaving the walking status has cleared it in `LeaveFoundation`.
    buildingSite = &self.Target();
    buildingSite->BeBuild(self);
    self.PlayCollectAnimation();
}

void Builder::LeaveFoundation() {
    // The pointer is cleared before the call, so leaving twice does not remove the creature twice.
    if (buildingSite) std::exchange(buildingSite, nullptr)->RemoveOneBuilder(Self(this));
}

// --- the foundation

void Builder::InitialzieFoundationData(int shopId, float progress) {
    foundationData = TableDataMgr::GetSingleBuildShopData(shopId);
    // With a value above 1, `BeBuild` would start beyond the total time.
    currentBuildProgress = Clamp01(progress);
}

float Builder::GetBuildProgress() const {
    return buildSlider ? buildSlider->GetSliderValue() : 0;
}

float Builder::SavedBuildProgress() const {
    return buildSlider ? buildSlider->GetSliderValue() : currentBuildProgress;
}

void Builder::CalculateFoudationStatus() {
    // Creatures at work outrank those on their way. `BeBuildUpdate` counts time only in
    // `BeBuilding`, so call this after changing either list.
    Self(this).SwitchItemStatus(!builderList.empty()       ? ItemStatus::BeBuilding
                                : !moveToBuildList.empty() ? ItemStatus::BuildTarget
                                                           : ItemStatus::None);
}

void Builder::IncreaseBuilder(MapObject& creature) {
    moveToBuildList.push_back(&creature);
    CalculateFoudationStatus();
}

void Builder::BeBuild(MapObject& creature) {
    builderList.push_back(&creature);
    CalculateFoudationStatus();
    // The first builder sets the total afresh and resumes at the saved share of it, not at saved
    // seconds. With 100 seconds in the table, a VIP reduction of 0.1, a rate of 2 and a progress
    // of 0.25, the total is 180, of which 45 count as done.
    if (builderList.size() == 1) {
        const auto vip = TableDataMgr::GetSingleVIPData(PlayerModel::Data().VipLevel());
        const auto seconds = static_cast<float>(foundationData ? foundationData->buildTime : 0);
        totalBuildingTime = (1 - (vip ? vip->builtReduceTimeRate : 0)) * (creature.buildRate * seconds);
        currentBuildingTime = totalBuildingTime * currentBuildProgress;
        SoundMgr::PlayBuild();
    } else {
        // Joining shortens only what is left: with 40 of 100 seconds done and a factor of 0.5, the
        // total becomes 40 + 60 * 0.5 = 70.
        totalBuildingTime = currentBuildingTime + (totalBuildingTime - currentBuildingTime) * ShareLeftBy(creature);
    }
    BindBuildSlider();
    Self(this).JoinSteps();
}

void Builder::RemoveOneBuilder(MapObject& creature) {
    // A creature on its way has not changed the building time, so only the status needs an update.
    if (Unlist(moveToBuildList, creature)) return CalculateFoudationStatus();
    if (!Unlist(builderList, creature)) {
        return Debug::LogErrorFormat("Creature {0} is not listed at the foundation that it leaves",
                                     creature.MonsterOnlyId());
    }
    if (builderList.empty()) {
        RecycleBuildSlider();
    } else if (ShareLeftBy(creature) > 0) {
        // Reverses the step in `BeBuild`: 40 of 70 seconds done and a factor of 0.5 give 40 + 30 /
        // 0.5 = 100. The condition above keeps a factor of 0 out of the division.
        totalBuildingTime = currentBuildingTime + (totalBuildingTime - currentBuildingTime) / ShareLeftBy(creature);
        RunBuildSlider();
    }
    CalculateFoudationStatus();
}

void Builder::ClearBuilder() {
    SendAllToIdle(builderList);
    RecycleBuildSlider();
    CalculateFoudationStatus();
}

void Builder::ClearAllBuilder() {
    SendAllToIdle(moveToBuildList);
    ClearBuilder();
    // Reset these after `ClearBuilder`, because recycling the slider writes its value into
    // `currentBuildProgress`.
    foundationData = nullptr;
    currentBuildProgress = currentBuildingTime = totalBuildingTime = 0;
}

void Builder::BeBuildUpdate() {
    if (Self(this).CurrentItemStatus() != ItemStatus::BeBuilding) return;
    currentBuildingTime += FrameClock::Seconds();
    if (currentBuildingTime >= totalBuildingTime) BuildSucceed(false);
}

void Builder::BuildSucceed(bool paid) {
    // Copied, because `PutAway` clears `foundationData` through `ClearAllBuilder`, while the plan
    // is still needed after the removal.
    const RowPtr<BuildShopData> plan = foundationData;
    if (!plan) return;
    MapObject& self = Self(this);
    const Point cell = self.StaticPos();
    SoundMgr::PlayBuildFinish();

    GameProto::Monster_built_event report;
    *report.mutable_coord() = DataConvert::GetCoord(cell);
    if (paid) {
        report.set_diamond_count(static_cast<unsigned>(plan->skipNeedDiamond));
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -plan->skipNeedDiamond);
    }
    // Creatures at work pay an action point, those on their way do not. This must come before the
    // removal, because putting the foundation away stops its builders.
    for (MapObject* builder : builderList) {
        builder->SpendActionPoint();
        GameProto::Change_monster_ap& change = *report.add_monster_list();
        if (const auto identity = DataConvert::GetMonsterIdentityData(*builder)) *change.mutable_identity() = *identity;
        change.set_ap(-1);
    }

    MapMgr::RemoveMapObjectEntity(self);
    if (const MapObject* building = MapMgr::AddMapObjectOnGrid(cell, plan->buildingID)) {
        *report.mutable_new_building() = DataConvert::GetMapObjectData(*building);
    }
    Event_BuildSucceed(plan->id);
    NetMgr::CacheSend(CmdProto::MonsterBuild, report, MapMode::Normol);
}

// --- the progress bar

void Builder::BindBuildSlider() {
    MapObject& self = Self(this);
    // Later builders share the slider, so the handler of the skip button is added once.
    if (!buildSlider) {
        buildSlider = MapMgr::buildSliderPool().GetInstance();
        buildSlider->ShowSliderWithOutAnimation(currentBuildProgress);
        PlaceWidget(buildSlider->Object(), CommonObjectMgr::BuildSliderParent(), self.HpPosition());
        buildSlider->Event_OnSkipButtonClick.Add(&self, &Builder::Respone_SkipBuildTime);
        VFXMgr::PlayBuildingSmoke(self);
    }
    RunBuildSlider();
}

void Builder::RunBuildSlider() {
    buildSlider->SetTotalTime(totalBuildingTime - currentBuildingTime);
    buildSlider->ShowSliderWithAnimation(1);
    buildSlider->Object().SetPosition(Self(this).HpPosition());
}

void Builder::RecycleBuildSlider() {
    if (!buildSlider) return;
    MapObject& self = Self(this);
    // Read this before the slider goes back to the pool; the next first builder resumes from it.
    currentBuildProgress = buildSlider->GetSliderValue();
    // Otherwise the pooled slider could still call this foundation after another one has taken it.
    buildSlider->Event_OnSkipButtonClick.RemoveOwner(&self);
    MapMgr::buildSliderPool().RecycleInstance(std::exchange(buildSlider, nullptr));
    VFXMgr::RemoveBuildingSmoke(self);
    SoundMgr::StopBuild();
}

void Builder::Respone_SkipBuildTime() {
    OfferToSkipTime(Self(this));
}
