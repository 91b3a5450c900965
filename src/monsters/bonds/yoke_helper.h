#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class Skeleton;
struct YokeBonusData;

/// Shows on a creature that one of its bonds is in force. Layouts "YokeEffect_ID".
class YokeEffect : public Component {
public:
    void Initialize(std::string_view layerName, std::string_view sortingLayerName, int sortingOrder);

    Ref<Skeleton> skeleton;
    int yokeId = 0;

    BOOST_DESCRIBE_CLASS(YokeEffect, (Component), (skeleton), (), ())
};

/// Fractions by which bonds raise a creature's values.
struct YokeBonus {
    float attack = 0, health = 0;
};

/// One bond on one side of a battle. Callers count out only what they have counted in.
struct YokeBonusGameData {
    explicit YokeBonusGameData(RowPtr<YokeBonusData> row);

    void AddOneMonster(int monsterId) { Count(monsterId, 1); }
    void RemoveOneMonster(int monsterId) { Count(monsterId, -1); }
    void Clear();
    bool Actived() const;
    /// The bond is in force, and such a creature has been counted in.
    bool Helps(int monsterId) const;

    RowPtr<YokeBonusData> TableData;
    OrderedMap<int, int> typeDic;  ///< how many creatures of each type count for it
    OrderedMap<int, int> idDic;    ///< the same by id
    int CurrentCount = 0;          ///< types that are present

private:
    void Count(int monsterId, int change);
};
using YokeList = std::vector<const YokeBonusGameData*>;

/// The bonds of the two sides of a battle. Whoever sets one up resets them, then counts each creature in.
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

    /// Tells the analytics which of the attacker's bonds are in force, and returns the creatures that they help.
    static std::vector<int> ReportActivatedYokes(std::string_view afterEachId);

    static YokeEffect* GetYokeEffect(int yokeId);  ///< null when it has none
    static void RecycleYokeEffect(YokeEffect& effect);
};
