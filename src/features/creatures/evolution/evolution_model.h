#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "map/board/evolution_entrance.h"

class MapObject;
struct MapObjectData;
struct MonsterAttributesData;
struct MonsterEvolveData;

enum class EvolutionSelectSwichType : int { None, Equa, Collect, Build, Attack, Defend };
BOOST_DESCRIBE_ENUM(EvolutionSelectSwichType, None, Equa, Collect, Build, Attack, Defend)

/// One recipe of the evolution table.
struct EvolutionMonsterData {
    RowPtr<MapObjectData> objData;  ///< the creature or item that the recipe gives
    RowPtr<MonsterEvolveData> evolveData;
    RowPtr<MonsterAttributesData> monsterAttributesData;  ///< null if the result is not a creature
};

/// A recipe for `EvolutionShowMonsterInterface`. It comes from the table, an activity or the guide.
struct EvolutionMonsterShowInterfaceData {
    struct Item {
        int id = 0, count = 0;
    };
    std::vector<Item> biologicalList, materailList;
    int tableIndex = 0;  ///< id of the table's recipe, or of the activity that offers the recipe
    Item addItem;
    int index = 0;  ///< index in the activity's list of recipes
};

/// The recipes that turn creatures of the home map and some material into a rarer creature.
class EvolutionModel : public EvolutionEntrance {
public:
    static constexpr int kMaterial = 9;

    static void InitDataFromTableData();
    /// Returns all recipes, not only those of the selected tab. The rarest results come first.
    static const std::vector<EvolutionMonsterData>& CurrentSelectTagList();
    static constinit inline EvolutionSelectSwichType CurrentSelectType = EvolutionSelectSwichType::Equa;
    static constinit inline int CurrentSelectIndex = 0;
    static RowPtr<MapObjectData> currentMonsterObjectData();
    static RowPtr<MonsterEvolveData> currentMonsterEvolveData();
    static ::EvolutionMonsterShowInterfaceData EvolutionMonsterShowInterfaceData();

    /// Raises `Event_EvolutionTipStatus` to tell whether an evolution is possible. Call this when the creatures on the
    /// board or the items in the bag have changed.
    static void EvolutionStateChange();
    /// True if the player meets exactly four requirements of the recipe. Every recipe has four. Only the first
    /// `materials` items of `evolveMaterial` count.
    static bool IsReady(const MonsterEvolveData& recipe, std::size_t materials);
    /// Returns the creatures of kind `id` that an evolution may use up. Those that the player has named come last.
    static std::vector<MapObject*> CreaturesAtHand(int id);
    /// Returns how much the player has of a currency or bag item; 0 for anything else.
    static int AmountOf(int id);

    static constinit inline Event<void(EvolutionSelectSwichType, bool)> Event_EvolutionTipStatus;
};
