#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class Skeleton;
struct YokeBonusData;

/// The visual effect on a creature that has an active bond. The layout's name is "YokeEffect_" and the bond's id.
class YokeEffect : public Component {
public:
    void Initialize(std::string_view layerName, std::string_view sortingLayerName, int sortingOrder);

    Ref<Skeleton> skeleton;
    int yokeId = 0;

    BOOST_DESCRIBE_CLASS(YokeEffect, (Component), (skeleton), (), ())
};

/// Fractions that bonds add to a creature's values, such as 0.1 for 10%.
struct YokeBonus {
    float attack = 0, health = 0;
};

/// One bond on one side of a battle: a bonus for having several types of creatures together. Only remove creatures that
/// were added before.
struct YokeBonusGameData {
    explicit YokeBonusGameData(RowPtr<YokeBonusData> row);

    void AddOneMonster(int monsterId) { Count(monsterId, 1); }
    void RemoveOneMonster(int monsterId) { Count(monsterId, -1); }
    void Clear();
    bool Actived() const;
    /// True if the bond is active, and this creature belongs to it and has been added.
    bool Helps(int monsterId) const;

    RowPtr<YokeBonusData> TableData;
    OrderedMap<int, int> typeDic;  ///< number of added creatures, for each of the bond's types
    OrderedMap<int, int> idDic;    ///< number of added creatures, for each of the bond's creature ids
    int CurrentCount = 0;          ///< number of types in `typeDic` with a count above 0

private:
    void Count(int monsterId, int change);
};
using YokeList = std::vector<const YokeBonusGameData*>;

/// The bonds of both sides of a battle. For each battle or line-up, first call `ResetYoke`, which clears both sides,
/// and then add each creature.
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
    static YokeList GetActivatedYoke_Attacker(int monsterId);  ///< bonds that are active and include this creature
    static YokeList GetActivatedYoke_Defender(int monsterId);
    static YokeList GetInactivatedYoke_Attacker();  ///< inactive bonds for which the team has at least one creature
    static YokeList GetInactivatedYoke_Defener();

    /// Reports the attacker's active bonds to the analytics, with the ids of the creatures that benefit from them, each
    /// followed by `afterEachId`. Returns these ids.
    static std::vector<int> ReportActivatedYokes(std::string_view afterEachId);

    static YokeEffect* GetYokeEffect(int yokeId);  ///< null if the bond has no visual effect
    static void RecycleYokeEffect(YokeEffect& effect);
};
