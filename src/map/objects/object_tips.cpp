// The part of `ObjectDisplay` that shows tips.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/sprite.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/animations/anim_mgr.h"
#include "ui/pools/component_pool.h"

namespace {
constexpr int kTapText = 22900003, kHarvestText = 22900004;
constexpr int kLastBeginnerLevel = 14, kReminderSeconds = 5;

/// Values of `TapEventData::showArrow` and `HarvestEventData::harvestTip`. With the two `kOnce` values, only the first
/// hint for each kind of object stays. Later hints disappear after `kReminderSeconds`.
enum HintRule : int { kOnce = 1, kAlways, kOnceForBeginners, kAlwaysForBeginners };

// Hints wait until the map has finished loading, and appear only in these four game states.
bool ShowsHints() {
    using enum GameState;
    const GameState state = GlobalVariable::GetGameState();
    return !MapMgr::isMapInitializeLoading &&
           (state == MainSceneMode || state == LevelModel || state == EventTemplate || state == AnniversaryScene);
}
}  // namespace

Vec3 ObjectDisplay::TipMountPosition() const {
    return (tipMountPosition ? *tipMountPosition : Self(this).Object()).Position();
}

/// Returns the object's tip, or takes a new one from the pool. A new tip stays hidden until it gets a text.
ClickToCollectTip& ObjectDisplay::TakeTip() {
    if (!clickToCollectTip) clickToCollectTip = MapMgr::clickToCollectTipPool().GetInstanceActiveFalse();
    return *clickToCollectTip;
}

void ObjectDisplay::ShowTipText(std::string_view text, SenceTipEnum type) {
    // A tip from the pool is inactive, so it must be switched on here before it can show the text.
    // An object has one such tip, so a later text replaces an earlier one.
    TakeTip().Object().SetActive(true);
    clickToCollectTip->ShowTip(TipMountPosition(), text, type, tipMountPosition.Get());
}

void ObjectDisplay::HideTip() {
    // The field is emptied first, so a second call finds nothing and cannot recycle the same tip
    // twice.
    const auto tip = std::exchange(clickToCollectTip, nullptr);
    if (!tip) return;
    // A delay started by `HideAfterDelay` must not run on in the pool, where the tip may be handed
    // to another object.
    tip->ClearHideTimer();
    MapMgr::clickToCollectTipPool().RecycleInstance(tip);
}

void ObjectDisplay::ShowChapterTip(std::string_view text, SenceTipEnum type) {
    // The chapter tip has its own field, so it can be shown along with the ordinary tip. It is
    // placed at the object's own position, not at `TipMountPosition`.
    if (!chapterTip) chapterTip = MapMgr::clickToCollectTipPool().GetInstance();
    chapterTip->ShowTip(Self(this).Object().Position(), text, type, tipMountPosition.Get());
}

void ObjectDisplay::HideChapterTip() {
    if (chapterTip) MapMgr::clickToCollectTipPool().RecycleInstance(std::exchange(chapterTip, nullptr));
}

void ObjectDisplay::ShowSight() {
    SceneObject* sight = MapMgr::ShowAttackSight(Self(this));
    Sprite* sprite = sight ? sight->GetBelow<Sprite>(true) : nullptr;
    if (!sprite) return;
    // The list holds the sights that are still showing, and `MoveSights` moves them. The callback
    // recycles a sight only if it could still erase it from this list, so one that has already
    // been taken off is left alone.
    doublePFXList.emplace_back(sight);
    AnimMgr::PlaySightAnimation(*sprite, [target = Ref(&Self(this)), sight = UseRef(sight)] {
        if (sight && std::erase(target->doublePFXList, Ref(sight.Get())) > 0) {
            sight->SetActive(false);
            MapMgr::DoubleClickSightTipPool().RecycleInstance(sight.Get());
        }
    });
}

void ObjectDisplay::MoveSights(Vec2 position) {
    for (const auto& sight : doublePFXList) {
        if (sight) sight->SetPosition(position);
    }
}

void ObjectDisplay::ShowProducerHint(int rule, int textId) {
    const bool forBeginners = rule == kOnceForBeginners || rule == kAlwaysForBeginners;
    // Callers pass only rules above 0. With `kOnceForBeginners`, a player of level 14 still gets
    // the hint and one of level 15 does not.
    if (rule > kAlwaysForBeginners || (forBeginners && PlayerModel::Data().Level() > kLastBeginnerLevel)) return;
    ShowTipText(L10NMgr::GetText(textId), SenceTipEnum::TextAndIcon);
    if (rule != kOnce && rule != kOnceForBeginners) return;
    const int id = Self(this).Id();
    // The key is the table id, so all objects with the same id share one entry. `ShowTipText` must
    // have run before this, because it makes sure that `clickToCollectTip` is set.
    if (MapMgr::AlreadyClickTip(id)) {
        clickToCollectTip->HideAfterDelay(kReminderSeconds);
    } else {
        MapMgr::AddClickTip(id);
    }
}

void ObjectDisplay::ShowMapObjectTip(SenceTipEnum type) {
    MapObject& self = Self(this);
    const auto& row = self.BasicData();
    if (!row || MapKind::Current().PlayerControl() != MapKind::Control::Full) return;

    // Objects on cells count only when purified, while floating objects always do. Everything
    // below that depends on this flag is skipped for the others.
    const bool isWithinReach = self.IsFloatingObject() || self.IsPurified();
    if (isWithinReach) {
        if (row->id == MapObject::OBJECT_ID_SPILLING_STONE || row->id == MapObject::OBJECT_ID_SPILLING_COIN)
            ShowTipText(Format("x{0}", self.Remain_amount()), type);
        if (row->objectType == MapObject::OBJECT_TYPE_BATTER_BALL) TakeTip();
        if (row->id == MapObject::EVENTOBJECT_PORTAL_ID) ShowTipText(L10NMgr::GetText(kTapText), SenceTipEnum::Text);
    }
    // The check of `magicBookTip` keeps a repeated call from starting a second endless tween on
    // the same sign. The sign takes 0.8 seconds for each way.
    if (SceneObject* sign = isMagicBookTip && !magicBookTip ? self.Object().Child("tipAnimation") : nullptr)
        magicBookTip =
            TweenLocalPosition(*sign, Axis::Y, 1.89f, 0.8f).SetLoops(-1, LoopType::Yoyo).SetEase(Ease::Linear);
    // What comes before this line is also shown while the map loads and in other game states; the
    // hints and the description are not.
    if (!ShowsHints()) return;

    const auto tap = isWithinReach && row->canClick ? TableDataMgr::GetSingleTapEventData(row->id) : nullptr;
    const auto harvest = isWithinReach && row->canHarvest ? TableDataMgr::GetSingleHarvestEventData(row->id) : nullptr;
    // Tap comes before harvest, so an object with both shows only the tap hint. A `showArrow` of 0
    // falls through to the harvest, but a beginners' rule takes this branch even at level 20,
    // where `ShowProducerHint` shows nothing and no other text follows.
    if (tap && tap->showArrow > 0) {
        ShowProducerHint(tap->showArrow, kTapText);
    } else if (harvest && harvest->harvestTip > 0) {
        ShowProducerHint(harvest->harvestTip, kHarvestText);
    } else if (isWithinReach && type == SenceTipEnum::Text) {  // a guide wants to explain the object
        ShowTipText(L10NMgr::GetText(row->describe), type);
    }
}
