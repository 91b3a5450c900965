#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/event.h"
#include "map/battle/restraint.h"

class Handbook_GroupData;
class Handbook_IdData;
class Handbook_ObjectTypeData;
enum class HandbookStatus : int;
struct MapObjectData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Login_data;
class Sign_data;
}  // namespace GameProto

/// The tabs of the handbook. The values are ids of rows in `ChainGroupData`.
enum class HandBookTypeEnum : int { Resource = 1, Miracle, Build, Chest, Monster, Other, Secret = 9 };
/// The points that a handbook entry of one rarity brings.
struct ChainScoreData {
    int rarity = 0, score = 0;
};

/// The position of an object in the handbook. All pointers are null if the handbook does not list the object.
struct HandbookPlace {
    std::shared_ptr<Handbook_GroupData> group;
    std::shared_ptr<Handbook_ObjectTypeData> type;
    std::shared_ptr<Handbook_IdData> entry;
    explicit operator bool() const { return entry != nullptr; }
};

/// The collection handbook. An entry's status becomes `UnlockButNoClick` when the player first gains its object on the
/// home map, in a chapter or on the anniversary's map. It becomes `Unlocked` when the player views the entry by a tap.
/// Viewed entries bring points, and viewed creatures also strengthen all of the player's creatures.
class HandbookModel : public Restraint {
public:
    static constinit Event<void(const Handbook_IdData&)>
        Event_UnlockOneHandbook;  ///< raised when the player has viewed a new entry
    static constinit Event<void()> Event_CanClickCountChanged;

    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Sign_data>& signs,
                                       const GameProto::Login_data& loginData);
    static void BindEvent();  ///< call this once, when the application starts

    // --- the tree of entries; each login builds a new one
    static const std::vector<std::shared_ptr<Handbook_GroupData>>& GroupDataList();
    static const std::map<int, std::shared_ptr<Handbook_GroupData>>& GroupDataDic();
    static HandbookPlace Find(int objectId);
    static HandbookStatus GetHandbookStatus(int objectId);

    // --- changes
    static void UnlockOneHandBook(const MapObjectData& data);
    static void ClickHandBook_Group(Handbook_GroupData& group);
    static void ClickHandBook_ObjectType(Handbook_ObjectTypeData& type);
    static void ClickHandBook_IdData(Handbook_IdData& entry);
    /// Tells the server that the player has viewed the entry. Call `ClickHandBook_IdData` first, because it updates the
    /// bonus, which is sent too.
    static void ReportView(const Handbook_IdData& entry);

    // --- new entries, whose status is `UnlockButNoClick`
    static int CanClickCount();
    static int GetTagRedCount(HandBookTypeEnum category);
    static std::shared_ptr<Handbook_IdData> GetFirstUnlockHandbook();
    static int GetNewFirstUnlockHandbook();  ///< object id of the first new entry, or 0
    /// Returns the index of the category's first chain with a new entry, or 0.
    static int GetTagertPostion(HandBookTypeEnum category);
    /// Returns the index of the object's chain, or `GetTagertPostion(category)` if the category does not contain the
    /// object.
    static int GetTagertPostion(HandBookTypeEnum category, int objectId);

    // --- points and bonus
    static int GetChainScoreValue();
    static int TotalScore();
    static const std::vector<ChainScoreData>& ChainScoreDataList();  ///< the highest rarity first
    static std::pair<int, int> GetCompleteness();  ///< number of viewed entries, and number of all entries
    static float HandbookBonus();  ///< fraction by which viewed creatures strengthen all of the player's creatures
    /// The bonus in units of 1/100000, as the server stores it.
    static std::uint32_t SeverBonus();
    static void GetAllHandbookBonus();

private:
    static void InitializeTableData();
};
