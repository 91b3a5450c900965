#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "config/rows/row_values.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "map/objects/object_constants.h"
#include "map/objects/object_enums.h"

class MapObject;
struct MapObjectData;
struct MapObjectGameData;

namespace GameProto {
enum MAP_OBJECT_STATUS : int;
}

/// What an object is: its row, its saved record and how it is set up. Land, turf, seals and bridges have no row: their
/// id is 0, they cover one cell and every flag is off.
class ObjectCore : public ObjectConstants {
public:
    /// The answer says whether the creature counts as active.
    static Event<bool(MapObject&)> Event_MonsterInitializeGameDataFinish;
    static Event<void(MapObject&)> Event_AddMonsterWhenGameProgress, Event_RemoveMonsterWhenGameProgress;

    // --- set-up
    void InitializeTableData(int id);  ///< whenever it leaves its pool
    void RefreshTableData(int id);     ///< takes another row and leaves everything else
    /// Once in its life, after `InitializeTableData`.
    void CreatInitializeTableData(int id, bool LoadBoss);
    void InitializeGameData(const MapObjectGameData& data, bool sendServer);  ///< as it was saved
    void InitializeExtraGameData();                                           ///< as a new one
    void Init(int onlyID);                                                    ///< as a combo ball
    void InitMonsterSkin();
    void OnBatterballClick();
    void AssignmentData(MapObject&) {}
    void SetGodTipPos() {}

    // --- its row
    const RowPtr<MapObjectData>& BasicData() const { return basicData; }
    int Id() const { return id; }
    int ObjectType() const { return objectType; }
    int Level() const;
    int Describe() const;  ///< a text id
    Handbook HandBook() const { return handbook; }
    ::DestructType DestructType() const { return destructType; }
    ::Rarity Rarity() const { return rarity; }
    Point Area() const;
    Vec2 CenterPos() const;                             ///< in cells
    bool IsFloatingObject() const { return floating; }  ///< free of the cells
    bool IsGroundObject() const { return !floating; }
    bool IsMonster() const { return floating && handbook == Handbook::Monster; }
    bool IsZombies() const { return objectType == OBJECT_TYPE_EVIL_MONSTER; }
    bool IsEggNest() const { return objectType >= 7000 && objectType <= 7009; }
    bool IsPortal() const { return tableID == EVENTOBJECT_PORTAL_ID; }
    bool SaveData() const;
    bool SavePosition() const;
    bool SaveAll() const;
    bool CanDoubleClick() const;

    // --- what is saved with it
    int MonsterOnlyId() const { return onlyId; }
    void SetMonsterOnlyId(int value) { onlyId = value; }
    int SkyOnlyId() const { return onlyId; }
    void SetSkyOnlyId(int value) { onlyId = value; }
    int MapObjectSignState() const { return mapObjectSignState; }
    void SetMapObjectSignState(int bits) { mapObjectSignState = bits; }
    GameProto::MAP_OBJECT_STATUS MapObjectStatus() const { return mapObjectStatus; }
    void SetMapObjectStatus(GameProto::MAP_OBJECT_STATUS status);  ///< and stores the object
    int Remain_amount() const { return remain_amount; }
    void SetRemain_amount(int amount) { remain_amount = amount; }
    int Placement() const { return placement; }
    void SetPlacement(int bits) { placement = bits; }
    bool IsInAnniversary() const { return (placement & PLACEMENT_ANNIVERSARY) != 0; }

    /// The object reacts to touch.
    bool IsCanBeSelected() const { return isCanBeSelected && !awaitsAnswer; }
    void SetIsCanBeSelected(bool can) { isCanBeSelected = can; }
    /// The server is being asked for what was done with it. Until the answer nobody taps, moves or merges it, and it
    /// gives way to nothing: the server looks for it where it stands now.
    bool AwaitsAnswer() const { return awaitsAnswer; }
    void SetAwaitsAnswer(bool awaits) { awaitsAnswer = awaits; }
    bool IsCopyMapObject() const { return isCopyMapObject; }
    void SetIsCopyMapObject(bool isCopy) { isCopyMapObject = isCopy; }

    int tableID = 0;  ///< the id that its template was made for
    RowPtr<MapObjectData> basicData;
    Handbook handbook{};
    ::DestructType destructType{};
    ::Rarity rarity{};
    int onlyId = 0;         ///< of a creature, or of a floating object whose position is saved
    int remain_amount = 0;  ///< in a pile of stone or coins
    int mapObjectSignState = 1;
    GameProto::MAP_OBJECT_STATUS mapObjectStatus{1};
    int placement = 0;
    MapObejctSourcesType mapObjectSourcesType = MapObejctSourcesType::None;
    int batterBallOnlyID = 0;
    bool isCanBeSelected = true;
    bool awaitsAnswer = false;

    BOOST_DESCRIBE_CLASS(ObjectCore, (), (tableID), (), ())

private:
    void FindNodes();
    void RestoreCreature(const MapObjectGameData& data);
    void RestoreBuilding(const MapObjectGameData& data);
    void RestoreProducers(const MapObjectGameData& data, bool sendServer);
    void AnnounceCreature();
    void LockAsNew();

    // Copies from the row, which the searches of the board ask for all the time.
    int id = 0, objectType = 0;
    bool floating = false;
    bool isCopyMapObject = false;
};
