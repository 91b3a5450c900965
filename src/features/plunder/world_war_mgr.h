#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Rectangle;
class UIBase;

/// Switches the screen to the battle view and back: camera, backdrop, windows and music. The home map stays loaded in
/// the background. The layout, "WarArea", contains the positions of the fighters.
class WorldWarMgr : public Component {
public:
    static constexpr std::size_t kBossSlot = 5;

    /// Null in scenes without battles.
    static WorldWarMgr* Instance() { return instance.Get(); }
    static bool IsBattleViewOn() { return static_cast<bool>(mainUICtrl); }

    void Init();
    void InitLeagueBoss();
    void InitPlunderChallenge();
    /// Returns from the battle view to the home map and the window that led to the battle. Does nothing outside the
    /// battle view.
    void Recovery();
    /// Ends a battle after the connection was lost.
    void AbnormalDisconnectionInit();

    void Created() override;

    std::vector<Ref<SceneObject>> playerPostionList, enemyPostionList;
    Ref<SceneObject> bossParent;
    Ref<AlphaGroup> bossUIBG;
    Ref<Rectangle> bossUIBGDown;

private:
    void EnterBattleView(std::string_view from, std::string_view to);
    void ShowBackdrop(bool show);
    void CoverCameraView();

    static constinit Ref<WorldWarMgr> instance;
    static constinit Ref<UIBase> mainUICtrl;  ///< set while the battle view is on
    std::string hideUIString;
    float enterScale = 0;
    Vec3 enterPostion;

    BOOST_DESCRIBE_CLASS(WorldWarMgr, (Component),
                         (playerPostionList, enemyPostionList, bossParent, bossUIBG, bossUIBGDown), (), ())
};
