/*
 * Takes objects off the board for windows that sell or destroy them, and pays for the sales. A
 * window asks `MayGo` first, then either calls `PayPrice` and `Remove`, or hands its own removal
 * function to `ShrinkAway`, which runs it after the animation. During that delay, the object's
 * merge state marks it as busy. Removal reports before it takes the object away, because the
 * report reads the object's id, cell and kind.
 */
#include "map/removal/object_removal.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/draw/picture.h"
#include "engine/ui/image.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/merge_data.h"
#include "map/objects/i_status.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/unfinished.h"
#include "map/touch/scene_object_gesture_mgr.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/toast.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_util.h"

namespace {
constexpr int kLastCreature = 23200005, kSleepingCreature = 22900034, kStoreIsFull = 22900005;
constexpr float kShrinkSeconds = 0.5f;

bool IsAtHome(const MapObject& creature) {
    // An object without a status counts as not at home, so this alone never keeps it on the board.
    const IStatus* status = creature.CurrentStatus();
    if (!status) return false;
    const StatusName name = status->Name();
    return name == StatusName::EnterHomeAnimation || name == StatusName::Sleeping;
}
}  // namespace

bool ObjectRemoval::MayGo(const MapObject& mapObject) {
    // The creature itself is still counted: with 2 on the map one may go, with 1 it must stay. If
    // the last creature also sleeps, the toast gives the first reason.
    const bool isLast = mapObject.IsMonster() && MonsterMgr::AllMonsterCount() <= 1;
    if (!isLast && !IsAtHome(mapObject)) return true;
    ShowToast(isLast ? kLastCreature : kSleepingCreature);
    return false;
}

void ObjectRemoval::Remove(MapObject& mapObject) {
    SceneObjectGestureMgr::RecycleInstanceAllOutLine();
    RemoveKeepingOutlines(mapObject);
}

void ObjectRemoval::RemoveKeepingOutlines(MapObject& mapObject) {
    // The general report is sent only if the current map's `ReportVanished` returns false. Both
    // take the object, so it leaves the board afterwards.
    if (!MapKind::Current().ReportVanished(mapObject)) SendRemoveMapObjectInfoToServer(mapObject);
    MapMgr::RemoveMapObjectEntity(mapObject);
}

void ObjectRemoval::ShrinkAway(MapObject& mapObject, std::function<void(MapObject&)> remove) {
    // The state set below also guards against a second call: a double press neither plays the
    // sound again nor removes twice. `remove` is not called in that case.
    if (mapObject.CurrentMergeState() == MergeState::MergeAnimation) return;
    // Count all later changes as made by the player: the removal comes only after the animation, and changes that the
    // game makes by itself may never be saved.
    OwnDeed::TakeHold();
    SceneObject& node = mapObject.Object();
    SoundMgr::PlaySellAndKill();
    mapObject.SetIsCanBeSelected(false);
    mapObject.SetCurrentMergeState(MergeState::MergeAnimation);
    AnimMgr::PlayDisappearAnimation(mapObject.entityNode ? *mapObject.entityNode : node, kShrinkSeconds, true);
    VFXMgr::PlayBatterballVFX(node.Position(), SortingLayerDef::MAP_EFFECT);
    // Use a separate timer for the removal: another animation can stop the shrinking, whose `OnComplete` would then
    // never run.
    Unfinished::Add(
        Sequence::Start().Wait(kShrinkSeconds).OnComplete([shrunk = UseRef(&node), remove = std::move(remove)] {
            // Something else may take the object away during the half second; the reference is
            // then null and nothing is left to remove.
            if (shrunk) remove(*shrunk->Get<MapObject>());
        }));
}

int ObjectRemoval::Proceeds(const MapObject& mapObject) {
    return Proceeds(*mapObject.BasicData());
}

int ObjectRemoval::Proceeds(const MapObjectData& kind) {
    const PlayerData& player = PlayerModel::Data();
    // The result is the room left in the store, but never below 0 or above the price. With a
    // ceiling of 1000 and a price of 80, a player with 950 coins gets 50, and one with 1020 gets
    // 0. The price must not be negative, as `std::clamp` needs ordered bounds.
    return std::clamp(player.GoldCeiling() - player.CurrentGold(), 0, kind.price);
}

bool ObjectRemoval::PayPrice(const MapObject& mapObject) {
    const int amount = Proceeds(mapObject);
    const bool isPaidInFull = amount == mapObject.BasicData()->price;
    if (!isPaidInFull) ShowToast(kStoreIsFull);
    if (amount > 0) AnimMgr::PlayFirstLevelTipFromMap(Format("+{0}", amount), mapObject.TipMountPosition());
    // Above the ceiling, the amount is 0 and the method stops here. At exactly the ceiling it is
    // also 0, but the steps below still run.
    if (PlayerModel::Data().CurrentGold() > PlayerModel::Data().GoldCeiling()) return isPaidInFull;
    if (const Ref<GoldBar> bar = GlobalVariable::ActiveGoldBar()) bar->PlayFlyInAnimationFromMap(mapObject, amount);
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, GameProto::ECMT_BUY_LEVEL_TIME, amount);
    return isPaidInFull;
}

void ObjectRemoval::ShowObject(const MapObject& mapObject, Image& icon, Image& content) {
    const auto show = [](Image& image, int id, float size) {
        UIUtil::SetSpritePreserveAspectAndSize(image, ComUtil::GetSprite(TextOf(id)), {size, size});
    };
    show(icon, mapObject.Id(), 218);
    // Both tests are needed: a special ball may have no offered data, which the second picture
    // reads.
    const bool isBubble = mapObject.IsSpecialBall() && mapObject.OfferedData();
    content.SetEnabled(isBubble);
    if (isBubble) show(content, mapObject.OfferedData()->originData->id, 80);
}

void ObjectRemoval::SendRemoveMapObjectInfoToServer(const MapObject& mapObject) {
    // Kinds that stay on the grid are reported as a cell with an id, and detached creatures by
    // their own message. Other detached kinds send nothing from here.
    if (!mapObject.BasicData()->detachGrid) {
        DataConvert::removeList().push_back(DataConvert::GetCoordData(mapObject.Id(), mapObject.StaticPos()));
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
    } else if (mapObject.IsMonster()) {
        DataConvert::DelMonsterToServer(mapObject);
    }
}
