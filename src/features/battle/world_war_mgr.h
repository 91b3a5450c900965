#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Rectangle;
class UIBase;

/// Switches between the home map and the battle view, which shows wars. Its layout, "WarArea", contains the positions
/// of the fighters.
class WorldWarMgr : public Component {
public:
    static constexpr std::size_t kBossSlot = 5;

    /// Returns null if the scene does not contain "WarArea".
    static WorldWarMgr* Instance() { return instance.Get(); }
    static bool IsBattleViewOn() { return static_cast<bool>(mainUICtrl); }
    /// Returns the point of the home map that the player will see after the battle, or nullopt outside the battle view.
    static std::optional<Vec3> ViewBehindBattle() {
        return IsBattleViewOn() ? std::optional(Vec3(instance->enterPostion.XY())) : std::nullopt;
    }

    void Init();
    void InitLeagueBoss();        ///< defined in `league/boss/boss_war.cpp`
    void InitPlunderChallenge();  ///< defined in `plunder/arena/challenge.cpp`
    /// Leaves the battle view and reopens the window that led to the battle. Does nothing outside the battle view.
    void Recovery();
    /// Ends the battle without a result. Call `Recovery` afterwards to leave the battle view.
    void AbnormalDisconnectionInit();

    void Created() override;

    std::vector<Ref<SceneObject>> playerPostionList, enemyPostionList;
    Ref<SceneObject> bossParent;
    Ref<AlphaGroup> bossUIBG;
    Ref<Rectangle> bossUIBGDown;

private:
    /// Hides the window `from`, and shows `to` with the battle.
    void EnterBattleView(std::string_view from, std::string_view to);
    void ShowBackdrop(bool show);
    void CoverCameraView();

    static constinit Ref<WorldWarMgr> instance;
    /// The main screen while the battle view hides it, otherwise null.
    static constinit Ref<UIBase> mainUICtrl;
    std::string hideUIString, battleUIString;
    float enterScale = 0;
    Vec3 enterPostion;

    BOOST_DESCRIBE_CLASS(WorldWarMgr, (Component),
                         (playerPostionList, enemyPostionList, bossParent, bossUIBG, bossUIBGDown), (), ())
};
