#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/event.h"
#include "features/plunder/battle/battle_enums.h"

class Handbook_GroupData;
class Handbook_IdData;
class Handbook_ObjectTypeData;
enum class HandbookStatus : int;
enum class MonsterType : int;
struct MapObjectData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Login_data;
class Sign_data;
}  // namespace GameProto

/// The tabs of the handbook; each is the id of a group.
enum class HandBookTypeEnum : int { Resource = 1, Miracle, Build, Chest, Monster, Other, Secret = 9 };
/// The points that an entry of a rarity brings.
struct ChainScoreData {
    int rarity = 0, score = 0;
};

/// Where an object stands in the handbook; all null for one that it does not list.
struct HandbookPlace {
    std::shared_ptr<Handbook_GroupData> group;
    std::shared_ptr<Handbook_ObjectTypeData> type;
    std::shared_ptr<Handbook_IdData> entry;
    explicit operator bool() const { return entry != nullptr; }
};

/// The collection handbook. An entry is unlocked when its object first appears and viewed when the player taps it; only
/// viewed entries bring points, and those of creatures strengthen all the player's creatures.
class HandbookModel {
public:
    static constinit Event<void(const Handbook_IdData&)>
        Event_UnlockOneHandbook;  ///< the player has viewed a new entry
    static constinit Event<void()> Event_CanClickCountChanged;

    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Sign_data>& signs,
                                       const GameProto::Login_data& loginData);
    static void Clear();
    static void BindEvent();  ///< once, when the application starts

    // --- the tree; a login builds a new one
    static const std::vector<std::shared_ptr<Handbook_GroupData>>& GroupDataList();
    static const std::map<int, std::shared_ptr<Handbook_GroupData>>& GroupDataDic();
    static HandbookPlace Find(int objectId);
    static HandbookStatus GetHandbookStatus(int objectId);

    // --- changes
    static void UnlockOneHandBook(const MapObjectData& data);
    static void ClickHandBook_Group(Handbook_GroupData& group);
    static void ClickHandBook_ObjectType(Handbook_ObjectTypeData& type);
    static void ClickHandBook_IdData(Handbook_IdData& entry);
    /// The window that has made a view tells the server by this.
    static void ReportView(const Handbook_IdData& entry);

    // --- entries that wait to be viewed
    static int CanClickCount();
    static int GetTagRedCount(HandBookTypeEnum category);
    static std::shared_ptr<Handbook_IdData> GetFirstUnlockHandbook();
    static int GetNewFirstUnlockHandbook();  ///< its object's id, or 0
    /// Index of the group's first chain with such an entry, else 0.
    static int GetTagertPostion(HandBookTypeEnum category);
    /// Index of the object's chain, else as above.
    static int GetTagertPostion(HandBookTypeEnum category, int objectId);

    // --- points and bonus
    static int GetChainScoreValue();
    static int TotalScore();
    static const std::vector<ChainScoreData>& ChainScoreDataList();  ///< the highest rarity first
    static std::pair<int, int> GetCompleteness();                    ///< viewed entries and all entries
    static float HandbookBonus();  ///< the share by which collected creatures strengthen the player's own
    /// The bonus in 1/100000: the server's figure from a login to the next view.
    static std::uint32_t SeverBonus();
    static void GetAllHandbookBonus();

    // --- which role beats which
    static RestraintRelationship GetRestraintRelationship(int attackerId, int targetId);
    /// The role that counters this one.
    static int GetRestraintType(MonsterType type);

private:
    static void InitializeTableData();
};
