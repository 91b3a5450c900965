#pragma once

#include <string>
#include <string_view>

#include "core/player/army_report.h"
#include "core/player/currency_amounts.h"
#include "core/player/reward_grant.h"
#include "core/resources/item_looks.h"
#include "engine/base/format.h"
#include "engine/base/math.h"

class Camera;
class Label;
class Rectangle;

/// Helpers that almost every feature calls. Those for rewards, currencies, the looks of items and reports of armies are
/// declared in the base classes.
class ComUtil : public RewardGrant, public CurrencyAmounts, public ItemLooks, public ArmyReport {
public:
    /// Shows how long ago `time` was. `time` is in seconds of the server clock.
    static void ShowTimeText(Label& timeText, int time);

    /// Converts a world position to a position on the canvas, relative to the canvas's pivot.
    static Vec2 WorldToCanvasPosition(const Rectangle& canvas, const Camera& camera, Vec3 position);
    /// Converts a position on the canvas to a world position. Returns the zero vector if the camera sees the canvas
    /// edge-on.
    static Vec3 CanvasToWorldPosition(const Rectangle& canvas, const Camera& camera, Vec2 anchoredPosition);

    /// Joins texts and numbers into one text.
    template <class... Parts>
    static std::string GetStringAdd(const Parts&... parts) {
        std::string text;
        (FormatValue(parts).AppendTo(text), ...);
        return text;
    }

    static constexpr std::string_view Text_Cusomize_Color = "<color=#{0}FF>{1}</color>";
    static constexpr Vec2 BaseCampCameraInitPos{7.5f, 8}, AnniversaryCameraInitPos{-2, 7.7f},
        MSCameraInitPos{-1.3f, 9.967f};
    static constexpr float Camera_InitSize = 6.5f, Camera_Dragon_Dead_Size = 3, Camera_Plunder_Enter_Battle_Size = 5.5f;

    static constexpr Color Currency_Enough_Color = HexColor(0xF2F3E4), Currency_Insufficient_Color = HexColor(0xED4671);
    static constexpr Color InsufficientSuppliesColor = HexColor(0xE3574D);
    static constexpr Color Color_A{1, 1, 1, 0}, ColorA{1, 1, 1, 0};
    static constexpr Color Color_ChapterStartCountdown = HexColor(0xFFD247),
                           Color_ChapterStartCountdown_A{1, 210 / 255.0f, 71 / 255.0f, 0};
    static constexpr Color Color_ChapterRewaredButtonColor = HexColor(0x88A158);

    static constexpr int Item_Type_LifeEffect = 701;
    static constexpr std::string_view SortingLayerObjectEffect = "ObjectEffect";

    /// Tags that show pictures in texts.
    static constexpr std::string_view Expression_AP = "<sprite name=icon_ap>",
                                      Expression_Gem = "<sprite name=icon_diamond>",
                                      Expression_Gold = "<sprite name=icon_coin>",
                                      Expression_Stone = "<sprite name=icon_stone>",
                                      Expression_Warning_1 = "<sprite name=icon_warning_1>",
                                      Expression_Warning = "<sprite name=tip_icon>",
                                      Expression_Horn = "<sprite name=announcements_icon>",
                                      Expression_Change = "<sprite name=icon_change>",
                                      Expression_Flash = "<sprite name=flash_star>",
                                      Expression_Star = "<sprite name=icon_star_2_filled>",
                                      Expression_Refresh = "<sprite name=icon_refresh>";

    static constexpr std::string_view TextContext = "No Text", TextNull = "", Text_x = "x", Text_M = "M", Text_m = "m",
                                      Text_S = "S", Text_s = "s", Text_H = "H", Text_h = "h", Text_Space = " ",
                                      Text_Colon = ":", Text_Zone_Zone = "00";
};
