/*
 * Describes a pooled text tip with two ways to show it. Both pass through `Write` and then `Rise`,
 * but only `ShowMapTip` shifts the position to stay in view and clear of earlier tips. When the
 * animation ends, the tip is recycled and its callback runs.
 */
#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "core/text/hex_color.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Material;

/// A short text that rises over the board or over a window, such as "+5".
class FirstLevelTip : public Component {
public:
    static constexpr int Default_MapTip_Size = 50, Default_UITip_Size = 24;
    static constexpr Color Default_MapTip_Color = HexColor(0xFFCA28),
                           MajorfestivalScore_MapTip_Color = HexColor(0x7EE4FE),
                           Diamond_MapTip_Color = HexColor(0xE548A8), OreStone_MapTip_Color = HexColor(0xDA90FF),
                           Score_MapTip_Color = HexColor(0xAAE768), Default_UITip_Color = HexColor(0xED4671);

    void ShowMapTip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                    std::function<void()> callBack);
    void ShowUITip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                   std::function<void()> callBack);
    /// Ends the tip without running its callback.
    void ClearAnimation();

    Ref<Label> des;
    // `Write` picks one by its `outline` argument. If that one is null, the label keeps its
    // present material.
    std::shared_ptr<Material> noOutline, haveOutLine;

private:
    void Write(std::string_view content, int textSize, Color textColor, bool outline, std::function<void()> callBack);
    // Measures the label, so `Write` must have set the text and size before.
    Vec3 BesideEarlierTips(Vec3 position) const;
    void Rise(SceneObject* parent, Vec3 position, bool fromMap);
    void CallBack_AnimationOver();

    // Emptied before it is called, so it runs at most once even if the call takes this tip out of
    // the pool again.
    std::function<void()> Event_CallBack;
    Sequence tweenAnimation;

    BOOST_DESCRIBE_CLASS(FirstLevelTip, (Component), (des, noOutline, haveOutLine), (), ())
};
