#pragma once

#include <string>

#include "config/row.h"
#include "map/board/map_item.h"

class MiracleCollectIconItem;
struct MapObjectData;

/// An object on the board.
class MapObject : public MapItem {
public:
    static constinit bool IsCollectingAnniversayCurrency;

    const RowPtr<MapObjectData>& BasicData() const { return basicData; }
    int Id() const;
    const std::string& MonsterName() const { return monsterName; }  ///< a creature's own name, if it has one
    /// Makes it an object of another id and leaves everything else.
    void RefreshTableData(int id);

    // --- on the island
    bool IsBuilding() const { return false; }
    bool IsRuinedFactory() const { return false; }
    bool IsMiracle() const { return false; }
    void SetMSBuild() {}  ///< shows whether it is closed or being built
    MiracleCollectIconItem& MiracleCollectItem();  ///< made when it is first needed

    std::string monsterName;
    Ref<SceneObject> entityTransform;  ///< carries its picture, if it has one

    BOOST_DESCRIBE_CLASS(MapObject, (MapItem), (), (), ())

private:
    RowPtr<MapObjectData> basicData;
};
