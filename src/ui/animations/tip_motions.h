#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/text/hex_color.h"
#include "engine/motion/tween.h"

class FightingTip;
enum class PlayerDataType : int;

/// Short messages: texts that rise from a place on the board or in a window (first level), a text that fades in and out
/// at the top of the screen (second), a toast (third), and damage numbers.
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
    /// The next two functions collect gains. At the end of the frame, the sum of each kind is shown at the position of
    /// the last gain.
    static void PlayExpFirstLevelTip(int count, Vec3 position);
    static void PlayMajorfestivalsScoreFirstLevelTip(int count, Vec3 position);
    /// Shows how much a purchase has cost.
    static void PlayCurrencyDecreaseAnimation(PlayerDataType type, Vec3 position, int count, Action callBack = nullptr);

    static void PlaySecondLevelTip(std::string_view text);
    static void PlayThirdLevelTip(std::string_view text);

    /// Shows a damage number. If `higher` is true, nothing on the board covers it.
    static void PlayFightingTipAnimation(std::string_view text, Color color, Vec3 position, bool higher);
    static void RecycleAllFightingTipList();
    static std::vector<Ref<FightingTip>>& fightingTipList();  ///< the visible damage numbers

    // --- called by the tips to animate themselves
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
