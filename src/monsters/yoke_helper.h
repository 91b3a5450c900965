#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

struct YokeBonusData;

/// Shows on a creature that one of its bonds is in force.
class YokeEffect : public Component {
public:
    void Initialize(std::string_view layerName, std::string_view sortingLayerName, int sortingOrder);

    int yokeId = 0;
};

/// Fractions by which bonds raise a creature's values.
struct YokeBonus {
    float attack = 0, health = 0;
};

/// One bond on one side of a battle.
struct YokeBonusGameData {
    RowPtr<YokeBonusData> TableData;
    OrderedMap<int, int> idDic;  ///< how many creatures of each id count for it
};
using YokeList = std::vector<const YokeBonusGameData*>;

/// The bonds of the two sides of a battle.
class YokeHelper {
public:
    static void ResetYoke();
    static void AddOneMonster_Attacker(int monsterId);
    static void AddOneMonster_Defener(int monsterId);
    static void RemoveOneMonster_Attacker(int monsterId);
    static void RemoveOneMonster_Defener(int monsterId);

    static YokeBonus GetYokeBonus_Attacker(int monsterId);
    static YokeBonus GetYokeBonus_Defender(int monsterId);
    static YokeList GetActivatedYoke_Attacker();
    static YokeList GetActivatedYoke_Defender();
    static YokeList GetActivatedYoke_Attacker(int monsterId);  ///< those that count this creature
    static YokeList GetActivatedYoke_Defender(int monsterId);
    static YokeList GetInactivatedYoke_Attacker();  ///< those that are begun
    static YokeList GetInactivatedYoke_Defener();

    static YokeEffect* GetYokeEffect(int yokeId);  ///< null when it has none
    static void RecycleYokeEffect(YokeEffect& effect);
};
