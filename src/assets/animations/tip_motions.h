#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/text/hex_color.h"
#include "engine/motion/tween.h"

class FightingTip;
enum class PlayerDataType : int;

/// Short messages to the player without a window: texts that rise where something has happened (first level), one
/// banner (second level), one toast (third level), and the numbers of a battle. `CommonObjectMgr` has to create the
/// objects for these messages first.
class TipMotions {
public:
    using Action = std::function<void()>;

    static void PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, Action callBack = nullptr);
    static void PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, int textSize, Color textColor,
                                         Action callBack);
    static void PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, int textSize, Color textColor,
                                         bool outline, Action callBack);
    static void PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, Action callBack = nullptr);
    static void PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, int textSize, Color textColor,
                                        Action callBack);
    static void PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, int textSize, Color textColor,
                                        bool outline, Action callBack);
    /// The next two functions add up everything that is gained in one frame, and show the sum as one number at the
    /// position of the last gain.
    static void PlayExpFirstLevelTip(int count, Vec3 position);
    static void PlayMajorfestivalsScoreFirstLevelTip(int count, Vec3 position);
    /// Shows how much a purchase has cost.
    static void PlayCurrencyDecreaseAnimation(PlayerDataType type, Vec3 position, int count, Action callBack = nullptr);

    static void PlaySecondLevelTip(std::string_view text);
    static void PlayThirdLevelTip(std::string_view text);

    /// Shows a text or number of a fight. If `higher` is true, it covers everything on the board.
    static void PlayFightingTipAnimation(std::string_view text, Color color, Vec3 position, bool higher);
    static void RecycleAllFightingTipList();
    static std::vector<Ref<FightingTip>>& fightingTipList();  ///< the tips that are visible

    // --- how the tips themselves move
    static Sequence FirstLevelTipAnimation(Label& label, bool fromMap, Action callBack);
    static Sequence SecondLevelTipAnimation(Label& label, Action callBack);
    static Sequence ThirdLevelTipAnimation(AlphaGroup& group, Action callback);

    static constexpr Color Self_Destruct_Color = HexColor(0xae242e), Enemy_Destruct_Color = HexColor(0xf6c141),
                           Restraint_Color = HexColor(0xd7c8a3), BeRestraint_Color = HexColor(0xfe58c9);

protected:
    static void ShowGains();

private:
    static constinit int expCount, majorfestivalScore;
    static constinit Vec3 position;
};
