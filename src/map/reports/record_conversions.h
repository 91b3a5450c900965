#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/math.h"

class MapObject;
struct Article;
struct MapObjectGameData;
struct MonsterIDData;
struct ShowObjectData;

namespace GameProto {
class Add_object_info;
class Coord;
class Coord_data;
class Coord_stock_data;
class Davidiv_add_floating;
class Davidiv_object_info;
class Davidiv_special_offer_item;
class Map_object_data;
class Monster_data;
class Monster_identity_data;
class Object_item;
class Sky_data;
}  // namespace GameProto

/// Converts board objects between three forms: the live object, the saved record, and the server's message.
class RecordConversions {
public:
    using Saved = std::shared_ptr<MapObjectGameData>;

    static GameProto::Coord GetCoord(Point itemPoint);
    static GameProto::Coord_data GetCoordData(int id, Point point);
    static GameProto::Coord_stock_data GetCoordStockData(int id, Point point, int count);
    static GameProto::Add_object_info GetAddObjData(const MapObject& obj);
    static GameProto::Sky_data ToSkyData(const MapObject& mapObject);

    static GameProto::Map_object_data GetMapObjectData(const MapObject& mapObject);
    static GameProto::Map_object_data GetMapObjectData(const MapObjectGameData& gameData);
    static GameProto::Map_object_data GetMapObjectData(int id);
    /// Returns a trophy ball that contains these objects.
    static GameProto::Map_object_data GetMapObjectData(const std::vector<int>& rewardList);

    static Saved ToMapObjectGameData(const MapObject& mapObject);
    static Saved ToMapObjectGameData(const GameProto::Map_object_data& data, int x, int y);
    static Saved ToMapObjectGameData(const GameProto::Sky_data& data);
    static Saved ToMapObjectGameData(const GameProto::Monster_data& monster_data, int id);
    static Saved ToMapObjectGameData(const GameProto::Object_item& data, int x, int y);  ///< for the island

    // --- trophy balls
    static GameProto::Map_object_data GetTrophyBallList(Point point, const std::vector<int>& entityIdList, bool newAdd);
    static Saved ConvetTrophyBallDataById(int entityID, int key = 0);
    /// Returns the trophy ball's object id, which depends on the rarest object inside.
    static int CalculateTrophyBallID(const GameProto::Map_object_data& serverData);
    /// Returns one entry for each kind of object in the ball.
    static std::vector<ShowObjectData> GetShowDataFromTrophyBall(const GameProto::Map_object_data& serverData);

    // --- creatures
    static GameProto::Monster_data GetServerMonsterData(const MapObject& obj);
    /// Returns nullopt and logs an error if the object is not a creature.
    static std::optional<GameProto::Monster_identity_data> GetMonsterIdentityData(const MapObject& mapObject);
    static MonsterIDData GetMonsterIDData(const MapObject& mapObject);
    static MonsterIDData GetMonsterIDData(const GameProto::Monster_identity_data& serverData);

    // --- articles
    /// Converts a list of id, count, id, count, …
    static std::vector<Article> GetArticleList(const RowList<int>& itemPoint);
    static std::vector<Article> GetArticleList(const std::vector<int>& dataList);  ///< counts equal ids

    // --- the island
    static GameProto::Object_item GetMSMapObjectData(const MapObject& mapObject);
    static GameProto::Davidiv_object_info GetMSAddObjData(const MapObject& obj);
    /// Describes a new trophy ball. Call this after the ball was added to `allTrophyBallList`.
    static GameProto::Davidiv_add_floating GetMSFloatingData(Vec3 postion, const std::vector<int>& idList);
    static GameProto::Davidiv_special_offer_item GetMSSpecialOfferData(const MapObject& mapobject);
};
