#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Rectangle;
class UIBase;

/// Turns the screen into the battle view and back: camera, backdrop, windows and music. The home map stays loaded
/// behind it. Its layout, "WarArea", holds the places of the fighters.
class WorldWarMgr : public Component {
public:
    static constexpr std::size_t kBossSlot = 5;

    /// Null where no battle can take place.
    static WorldWarMgr* Instance() { return instance.Get(); }
    static bool IsBattleViewOn() { return static_cast<bool>(mainUICtrl); }

    void Init();
    void InitLeagueBoss();
    void InitPlunderChallenge();
    /// Shows the home map and the window that led to the battle again; nothing happens outside the battle view.
    void Recovery();
    /// Ends a battle that lost its connection.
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
    static constinit Ref<UIBase> mainUICtrl;  ///< while the battle view is on
    std::string hideUIString;
    float enterScale = 0;
    Vec3 enterPostion;

    BOOST_DESCRIBE_CLASS(WorldWarMgr, (Component),
                         (playerPostionList, enemyPostionList, bossParent, bossUIBG, bossUIBGDown), (), ())
};
