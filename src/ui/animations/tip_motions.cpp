/*
 * Shows short messages and supplies the animations for them. The shorter overloads for first-level
 * tips fill in default size, colour and outline and pass the call on to the longest one, which
 * takes a tip from the pool. Gains take a detour: they are added up in static members until
 * `ShowGains` turns each sum into one tip. Damage numbers are also kept in a list, so that all of
 * them can be cleared together.
 */
#include "ui/animations/tip_motions.h"

#include <array>
#include <utility>

#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "ui/animations/timeline.h"
#include "ui/notices/fighting_tip.h"
#include "ui/notices/first_level_tip.h"
#include "ui/notices/secondlevel_tip_ui.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

// Sums that have not been shown yet; 0 means that there is nothing to show. Both kinds share
// `position`, so the latest gain of either kind decides where both tips appear.
constinit int TipMotions::expCount = 0;
constinit int TipMotions::majorfestivalScore = 0;
constinit Vec3 TipMotions::position;

// --- first level

static FirstLevelTip& FreshTip() {
    return *CommonObjectMgr::FirstLevelTipPool()->GetInstance();
}

void TipMotions::PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, Action callBack) {
    PlayFirstLevelTipFromMap(content, position, FirstLevelTip::Default_MapTip_Size, FirstLevelTip::Default_MapTip_Color,
                             true, std::move(callBack));
}
void TipMotions::PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, int textSize, Color textColor,
                                          Action callBack) {
    PlayFirstLevelTipFromMap(content, position, textSize, textColor, true, std::move(callBack));
}
void TipMotions::PlayFirstLevelTipFromMap(std::string_view content, Vec3 position, int textSize, Color textColor,
                                          bool outline, Action callBack) {
    FreshTip().ShowMapTip(content, position, textSize, textColor, outline, std::move(callBack));
}

void TipMotions::PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, Action callBack) {
    PlayFirstLevelTipFromUI(content, position, FirstLevelTip::Default_UITip_Size, FirstLevelTip::Default_UITip_Color,
                            true, std::move(callBack));
}
void TipMotions::PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, int textSize, Color textColor,
                                         Action callBack) {
    PlayFirstLevelTipFromUI(content, position, textSize, textColor, true, std::move(callBack));
}
void TipMotions::PlayFirstLevelTipFromUI(std::string_view content, Vec3 position, int textSize, Color textColor,
                                         bool outline, Action callBack) {
    FreshTip().ShowUITip(content, position, textSize, textColor, outline, std::move(callBack));
}

void TipMotions::PlayExpFirstLevelTip(int count, Vec3 place) {
    // Gains of 5 and 3 before the next `ShowGains` appear as a single "+8". The parameter is
    // called `place` because the name `position` would hide the static member that is set here.
    expCount += count;
    position = place;
}
void TipMotions::PlayMajorfestivalsScoreFirstLevelTip(int count, Vec3 place) {
    majorfestivalScore += count;
    position = place;
}

void TipMotions::ShowGains() {
    const auto show = [](int& gained, Color color) {
        if (gained == 0) return;
        // reset first: if showing the tip fails, it must not fail again in every frame
        const int count = std::exchange(gained, 0);
        PlayFirstLevelTipFromMap(Format("+{0}", count), position, FirstLevelTip::Default_MapTip_Size, color, nullptr);
    };
    show(expCount, FirstLevelTip::Score_MapTip_Color);
    show(majorfestivalScore, FirstLevelTip::MajorfestivalScore_MapTip_Color);
}

void TipMotions::PlayCurrencyDecreaseAnimation(PlayerDataType type, Vec3 position, int count, Action callBack) {
    const std::string_view icon = ComUtil::GetCurrencyExpression(static_cast<int>(type));
    // An unknown currency is only logged. The tip still appears, with the amount but without an
    // icon.
    if (icon.empty()) Debug::LogError(Format("货币中不包含该类型：{0}", static_cast<int>(type)));
    PlayFirstLevelTipFromUI(Format("<size=35>{0}</size> -{1}", icon, count), position, 30,
                            FirstLevelTip::Default_UITip_Color, std::move(callBack));
}

Sequence TipMotions::FirstLevelTipAnimation(Label& label, bool fromMap, Action callBack) {
    SceneObject& node = label.Object();
    Rectangle& place = *node.GetRectangle();
    // The heights below are added to this value, so the label must be in its place before the
    // call.
    const float y = place.AnchoredPosition().y;
    const std::array<float, 3> rise = fromMap ? std::array<float, 3>{40, 60, 80} : std::array<float, 3>{30, 40, 50};
    node.SetLocalScale({0.35f, 0.35f, 0.35f});
    label.SetAlpha(0.35f);

    Timeline line;
    line.Scale(node, {{0, 0.35f, 1}});
    // The text slows down as it rises: on the map it covers 40 units in the first 0.35 s, 20 in
    // the next 0.35 s and 20 in the last second. It fades out during that last second, and the
    // callback runs after 1.7 s.
    line.Rise(place, {{0, 0.35f, y + rise[0], Ease::Linear},
                      {0.35f, 0.35f, y + rise[1], Ease::Linear},
                      {0.7f, 1, y + rise[2], Ease::Linear}});
    line.Fade(label, {{0, 0.35f, 1}, {0.7f, 1, 0}});
    line.OnComplete(std::move(callBack));
    return line;
}

// --- second and third level

void TipMotions::PlaySecondLevelTip(std::string_view text) {
    // Without a tip object the message is dropped silently.
    if (SecondlevelTipUI* tip = CommonObjectMgr::SecondLevelTip()) tip->Show(text);
}
void TipMotions::PlayThirdLevelTip(std::string_view text) {
    // Unlike the second-level text, this one goes through `InGameLanguage` before it is shown.
    if (ThirdLevelTipUI* tip = CommonObjectMgr::ThirdLevelTip()) tip->Show(InGameLanguage(text));
}

Sequence TipMotions::SecondLevelTipAnimation(Label& label, Action callBack) {
    Sequence sequence = Sequence::Start();
    // Fades in for 0.5 s, stays for 2 s and fades out for 0.5 s, so the callback runs after 3 s.
    sequence.Append(TweenAlpha(label, 1, 0.5f).From(0.0f).SetEase(Ease::OutCubic)).Wait(2);
    sequence.Append(TweenAlpha(label, 0, 0.5f).SetEase(Ease::OutCubic)).OnComplete(std::move(callBack));
    return sequence;
}

Sequence TipMotions::ThirdLevelTipAnimation(AlphaGroup& group, Action callback) {
    SceneObject& toast = group.Object();
    // Scale and alpha are set on every call, because the last run left the toast enlarged and
    // transparent. A width of 0 makes it open sideways.
    toast.SetLocalScale({0, 1, 1});
    group.SetAlpha(0.5f);
    Timeline line;
    line.Squash(toast, {{0, 0.2f, {1.2f, 0.8f, 1}}, {0.2f, 0.1f, {1.1f, 1.1f, 1}}});
    // The toast is fully visible from 0.2 s to 1.4 s and gone at 1.8 s.
    line.Fade(group, {{0, 0.2f, 1}, {1.4f, 0.4f, 0}});
    line.OnComplete(std::move(callback));
    return line;
}

// --- battles

std::vector<Ref<FightingTip>>& TipMotions::fightingTipList() {
    // Created on first use. Callers get the list itself, not a copy.
    static std::vector<Ref<FightingTip>> list;
    return list;
}

void TipMotions::PlayFightingTipAnimation(std::string_view text, Color color, Vec3 position, bool higher) {
    const Ref<FightingTip> tip = CommonObjectMgr::FightingTipPool()->GetInstance();
    SceneObject& node = tip->Object();
    node.SetParent(higher ? CommonObjectMgr::FirstLevel_Higher() : CommonObjectMgr::FirstLevel_Lower(), Keep::Local);
    // The position is set after the parent: `Keep::Local` keeps the local values, so changing the
    // parent afterwards would move the tip.
    node.SetPosition(position);
    tip->text->SetColor(color);
    tip->StartPLay(text);
    fightingTipList().push_back(tip);
}

void TipMotions::RecycleAllFightingTipList() {
    // The list is emptied before the loop, which walks over the old contents. Whatever
    // `ClearAnimation` does to the list cannot disturb the iteration.
    for (const Ref<FightingTip>& tip : std::exchange(fightingTipList(), {})) {
        if (tip) tip->ClearAnimation();
    }
}
