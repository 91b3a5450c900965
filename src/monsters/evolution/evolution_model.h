#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

class MapObject;
struct MapObjectData;
struct MonsterAttributesData;
struct MonsterEvolveData;

enum class EvolutionSelectSwichType : int { None, Equa, Collect, Build, Attack, Defend };
BOOST_DESCRIBE_ENUM(EvolutionSelectSwichType, None, Equa, Collect, Build, Attack, Defend)

/// One recipe of the table.
struct EvolutionMonsterData {
    RowPtr<MapObjectData> objData;  ///< of the result
    RowPtr<MonsterEvolveData> evolveData;
    RowPtr<MonsterAttributesData> monsterAttributesData;  ///< null when the result is no creature
};

/// A recipe of the table, of an activity or of the guide, as the panel shows and sends it.
struct EvolutionMonsterShowInterfaceData {
    struct Item {
        int id = 0, count = 0;
    };
    std::vector<Item> biologicalList, materailList;
    int tableIndex = 0;  ///< the recipe's id, or the activity's
    Item addItem;
    int index = 0;  ///< place among the activity's recipes
};

/// The recipes that turn creatures of the home map and some material into a rarer one.
class EvolutionModel {
public:
    static constexpr int kMaterial = 9;
    static constinit inline int EvolutionOpenLevel = 15;  ///< of the player

    static void InitDataFromTableData();
    /// All of them, the rarest first: the tabs filter nothing.
    static const std::vector<EvolutionMonsterData>& CurrentSelectTagList();
    static constinit inline EvolutionSelectSwichType CurrentSelectType = EvolutionSelectSwichType::Equa;
    static constinit inline int CurrentSelectIndex = 0;
    static RowPtr<MapObjectData> currentMonsterObjectData();
    static RowPtr<MonsterEvolveData> currentMonsterEvolveData();
    static ::EvolutionMonsterShowInterfaceData EvolutionMonsterShowInterfaceData();

    /// The creatures on the board or the items in the bag have changed.
    static void EvolutionStateChange();
    /// Exactly four of its requirements are met; of the materials only the first few are asked.
    static bool IsReady(const MonsterEvolveData& recipe, std::size_t materials);
    /// The creatures that an evolution may use up, those to which the player has given a name last.
    static std::vector<MapObject*> CreaturesAtHand(int id);
    /// How much the player has of a currency or an item of the bag; 0 of everything else.
    static int AmountOf(int id);

    static constinit inline Event<void(EvolutionSelectSwichType, bool)> Event_EvolutionTipStatus;
};
