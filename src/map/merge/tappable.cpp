/*
 * Turns taps on board objects into actions. A short press goes to the object's kind, which by
 * default passes it on to the current map; there it opens a window, knocks on the object, or uses
 * a producer or chest. A double tap sends a creature to build, attack or harvest. Tutorials limit
 * both: while a lesson is unfinished, objects other than the lesson's own may not react.
 */
#include "map/merge/tappable.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/unanswered/own_deed.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/producer_rules.h"
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/engine_object_pool.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kNobodyFree = 22900001;

void OfferChest(MapObject& chest, const RowPtr<TapEventData>& row) {
    using Window = NotEnoughDiamondBuyTreasureChestUI;
    MapKind::Current().ChestWindowOpens();
    chest.Bounce();
    OverChat::ShowOverChat("NotEnoughDiamondBuyTreasureChestUI", row);
    Window::mapObject = &chest;
    // Charge the player only if the chest still exists: a chain of merges may use it up while the window is open.
    const auto buy = [chest = Ref(&chest), use = UseRef(&chest.Object())] {
        if (use) {
            chest->Event_BuyTreasure();
        } else {
            chest->Event_CloseUIHandler();
        }
    };
    // The window's object and events are static and shared by all chests, so they must be set
    // again at each opening. Otherwise a button would act on the chest shown before.
    Window::Event_BuyTreasure.Set({&chest, buy});
    Window::Event_CloseUI.Set({&chest, &MapObject::Event_CloseUIHandler});
    Window::Event_OnDelButtonClick.Set({&chest, &MapObject::Event_OnDelButtonClickHandler});
}

void TapProducerOrChest(MapObject& object) {
    const int type = object.ObjectType();
    const bool isBubble =
        type == MapObject::OBJECT_TYPE_PURIFY_BALL || type == MapObject::OBJECT_TYPE_ANNIVERSARY_PURIFY_BALL;
    if (isBubble) {
        SoundMgr::PlayClickBubble();
    } else {
        SoundMgr::PlayClickItem();
    }
    const auto row = TableDataMgr::GetSingleTapEventData(object.Id());
    if (!row) return Debug::Log("", "Plunder", Format("点击事件物品id:{0} 点击事件表中不存在", object.Id()));
    // A locked object never produces anything. It offers the purchase if the price is at least one
    // diamond; at a price of 0 the tap only plays its sound.
    if (object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK) {
        if (row->needDiamond >= 1) OfferChest(object, row);
        return;
    }
    DataConvert::ClearAllList();
    object.ClickOutPut();
}

/// Sends a creature to the target. If none is free, tells the player and returns false.
bool CallCreatureTo(MapObject& target, std::string_view logLine) {
    // The map chooses the creature. `DoubleClick` uses the result to decide whether an attack has
    // really begun.
    MapObject* creature = MapMgr::GetOneMonsterForDoubleClick(target);
    if (!creature) {
        AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNobodyFree), target.TipMountPosition());
        return false;
    }
    creature->ObeyPlayer(target, true);
    Debug::Log(Format("{0}{1}", logLine, creature->Id()));
    return true;
}

bool GuideLetsHarvest(const MapObject& object) {
    constexpr TutorialSection guide = TutorialSection::NewMandatory_DoubleCollect;
    // While the lesson's step runs, only the lesson's object may be harvested. At any other time
    // the answer is the same for all objects: false until the lesson is done, and true afterwards.
    if (GuideProgress::IsRunningAt(guide, GuideStep::DoubleCollect))
        return object.Id() == LessonObjects::doubleCollectId;
    return IsDone(guide);
}
}  // namespace

void Tappable::Bounce() {
    // An object without an `entityNode` has nothing to move, so it stays still.
    if (const auto& body = Self(this).entityNode) AnimMgr::PlayClickAnimation(*body, 1);
}

void Tappable::Knock() {
    SoundMgr::PlayClickItem();
    Bounce();
}

void Tappable::ClickInPeriodTimeLiftUp() {
    MapObject& self = Self(this);
    // Until the crystal lesson is complete, taps on objects other than the lesson's crystal are
    // ignored.
    const bool isGuided = !GuideProgress::IsTutorialComplete(TutorialSection::NewMandatory_ClickCrystal);
    if (isGuided && self.Id() != LessonObjects::clickCrystalId) return;
    // An object in its merge animation ignores taps, since the merge is about to use it.
    if (self.CurrentMergeState() != MergeState::MergeAnimation) self.Kind().Tapped(self);
}

// The default for kinds that do not override `Tapped`. Kinds such as the bubble handle the tap
// themselves and do not reach the map's rules.
void ObjectKind::Tapped(MapObject& object) const {
    MapKind::Current().Tapped(object);
}

void MapKind::Tapped(MapObject& object) const {
    // This test comes before `canClick`, so the object opens its window even if its row says that
    // it cannot be clicked.
    if (&object == MapMgr::anniversaryUnlockMapObject) {
        UIMgr::ShowUI("AnniversaryTipUI");
    } else if (!object.BasicData()->canClick) {
        object.Knock();
    } else {
        TapProducerOrChest(object);
    }
}

void Tappable::DoubleClick() {
    MapObject& self = Self(this);
    if (!self.CanDoubleClick()) {
        const bool isEmpty = self.CanCollected() == CanNoBeCollectedReasonEnum::MountNotEnough;
        // Of all the reasons for a refusal, only an empty object gets a message, and only when the
        // tutorial would allow harvesting it.
        if (isEmpty && !self.FoundationCanHarvest() && GuideLetsHarvest(self)) SayNothingToHarvest(self);
        return;
    }
    if (!MapKind::Current().CreaturesWork()) return Debug::Log("", "MapObject", "双击操作未找到空闲的龙");
    Debug::Log("触发双击");
    // Mark the following changes as the player's own, so that they are saved.
    OwnDeed::TakeHold();

    // The three cases below do not exclude each other. A foundation also goes through the tests
    // for attacking and harvesting, and an object that was attacked can still be harvested by the
    // same double tap.
    if (self.ObjectType() == MapObject::Foundation_ObjectType) {
        VFXMgr::PlayDoubleClickVFX(self);
        CallCreatureTo(self, "双击建造，龙ID：");
    }
    // The right side sends the creature, so it must stay behind the type check. `ShowSight` runs
    // only if a creature was found.
    if (self.DestructType() == DestructType::DestroyedByAlly && CallCreatureTo(self, "双击攻击，龙ID："))
        self.ShowSight();
    if (GuideLetsHarvest(self)) self.FindOneMonsterCollect();
}
