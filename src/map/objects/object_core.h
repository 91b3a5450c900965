#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "config/rows/row_values.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "map/objects/object_constants.h"
#include "map/objects/object_enums.h"
#include "map/objects/object_kind.h"

class MapObject;
struct MapObjectData;
struct MapObjectGameData;

namespace GameProto {
enum MAP_OBJECT_STATUS : int;
}

/// The basics of an object: its table row, its saved values and its set-up. Land, turf, bridges and seals (the cover of
/// locked areas) have no row: their id is 0, they cover one cell, and all their flags are false.
class ObjectCore : public ObjectConstants {
public:
    /// Raised when a creature has been set up. The handler returns true if the creature belongs in
    /// `MapMgr::activeMonsterList()`.
    static Event<bool(MapObject&)> Event_MonsterInitializeGameDataFinish;
    static Event<void(MapObject&)> Event_AddMonsterWhenGameProgress, Event_RemoveMonsterWhenGameProgress;

    // --- set-up
    void InitializeTableData(int id);  ///< call this whenever the object leaves its pool
    void RefreshTableData(int id);     ///< reads another table row and changes nothing else
    /// Finishes the setup of an object that was just created. Call this after `InitializeTableData`. Reused objects
    /// need this only with `LoadBoss`, which gives a creature the attributes of a boss; `id` then selects these
    /// attributes.
    void CreatInitializeTableData(int id, bool LoadBoss);
    void InitializeGameData(const MapObjectGameData& data, bool sendServer);  ///< restores the saved state
    void InitializeExtraGameData();                                           ///< sets up a new object
    /// sets up a combo ball, the reward for a chain of merges, and opens it after a short animation
    void Init(int onlyID);
    void InitMonsterSkin();
    void OnBatterballClick();
    void PutAway() { state = {}; }
    void AssignmentData(MapObject&) {}
    void SetGodTipPos() {}

    // --- table row
    const RowPtr<MapObjectData>& BasicData() const { return basicData; }
    int Id() const { return id; }
    int ObjectType() const { return objectType; }
    const ObjectKind& Kind() const { return *kind; }
    int Level() const;
    int Describe() const;  ///< a text id
    Handbook HandBook() const { return handbook; }
    ::DestructType DestructType() const { return destructType; }
    ::Rarity Rarity() const { return rarity; }
    Point Area() const;
    Vec2 CenterPos() const;                             ///< in cells
    bool IsFloatingObject() const { return floating; }  ///< true if the object stands on no cells
    bool IsGroundObject() const { return !floating; }
    bool IsMonster() const { return floating && handbook == Handbook::Monster; }
    bool IsZombies() const { return objectType == OBJECT_TYPE_EVIL_MONSTER; }
    bool IsEggNest() const { return objectType >= 7000 && objectType <= 7009; }
    /// True for the universal stone, which merges with objects of other kinds.
    bool IsSyntheticStone() const { return id == OBJECT_ID_UNIVERSAL_STONE; }
    bool IsPortal() const { return tableID == EVENTOBJECT_PORTAL_ID; }
    bool SaveData() const;
    bool SavePosition() const;
    bool SaveAll() const;
    bool CanDoubleClick() const;

    // --- saved values
    int MonsterOnlyId() const { return state.onlyId; }
    void SetMonsterOnlyId(int value) { state.onlyId = value; }
    int SkyOnlyId() const { return state.onlyId; }
    void SetSkyOnlyId(int value) { state.onlyId = value; }
    int MapObjectSignState() const { return state.mapObjectSignState; }
    void SetMapObjectSignState(int bits) { state.mapObjectSignState = bits; }
    GameProto::MAP_OBJECT_STATUS MapObjectStatus() const { return state.mapObjectStatus; }
    void SetMapObjectStatus(GameProto::MAP_OBJECT_STATUS status);  ///< also saves the object if it stands on cells
    /// Sets the status without saving the object.
    void RestoreMapObjectStatus(GameProto::MAP_OBJECT_STATUS status) { state.mapObjectStatus = status; }
    int Remain_amount() const { return state.remain_amount; }
    void SetRemain_amount(int amount) { state.remain_amount = amount; }
    int Placement() const { return state.placement; }
    void SetPlacement(int bits) { state.placement = bits; }
    bool IsInAnniversary() const { return (state.placement & PLACEMENT_ANNIVERSARY) != 0; }

    /// True if the object reacts to touch.
    bool IsCanBeSelected() const { return state.isCanBeSelected && !state.awaitsAnswer; }
    void SetIsCanBeSelected(bool can) { state.isCanBeSelected = can; }
    /// True while a request about this object waits for its reply. Until then the object must stay where it is, because
    /// the server looks for it there.
    bool AwaitsAnswer() const { return state.awaitsAnswer; }
    void SetAwaitsAnswer(bool awaits) { state.awaitsAnswer = awaits; }
    MapObejctSourcesType MapObjectSourcesType() const { return state.mapObjectSourcesType; }
    void SetMapObjectSourcesType(MapObejctSourcesType source) { state.mapObjectSourcesType = source; }
    int BatterBallOnlyID() const { return state.batterBallOnlyID; }
    bool IsCopyMapObject() const { return state.isCopyMapObject; }
    void SetIsCopyMapObject(bool isCopy) { state.isCopyMapObject = isCopy; }

    int tableID = 0;  ///< id of the template from which this object was created

    BOOST_DESCRIBE_CLASS(ObjectCore, (), (tableID), (), ())

private:
    void RestoreCreature(const MapObjectGameData& data);
    void RestoreProducers(const MapObjectGameData& data, bool sendServer);
    void AnnounceCreature();
    void LockAsNew();

    RowPtr<MapObjectData> basicData;
    // These values are copied from `basicData`, because searches of the board read them all the time.
    int id = 0, objectType = 0;
    const ObjectKind* kind = &ObjectKind::Of(0);
    bool floating = false;
    Handbook handbook{};
    ::DestructType destructType{};
    ::Rarity rarity{};

    /// What the object does not share with others of its kind. `PutAway` clears all of it.
    struct State {
        int onlyId = 0;         ///< unique number of a creature, or of a floating object with a saved position
        int remain_amount = 0;  ///< the amount in a pile of stones or coins
        int mapObjectSignState = 1;
        GameProto::MAP_OBJECT_STATUS mapObjectStatus{1};
        int placement = 0;
        MapObejctSourcesType mapObjectSourcesType = MapObejctSourcesType::None;
        int batterBallOnlyID = 0;
        bool isCanBeSelected = true;
        bool awaitsAnswer = false;
        bool isCopyMapObject = false;
    };
    State state;
};
