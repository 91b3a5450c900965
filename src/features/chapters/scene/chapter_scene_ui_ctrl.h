#pragma once

#include "features/chapters/scene/chapter_guides.h"
#include "ui/windows/ui_base.h"

class Button;
class ChapterSceneTipInterface;
class CountdownSceneObject;
class GemBar;
class GoldBar;
class Label;
class MapObject;
class MapObjectDetail;
class ScoreAndExpBar;
class StoneBar;
class TaskComponent;
enum class ChapterSceneHideShopType : int;
enum class ShopTag : int;

/// The window over the board of a chapter. It runs the clock and handles pauses. A run begins in `OnSetActiveTrue`,
/// after the board has loaded.
class ChapterSceneUICtrl : public UIBase, public ChapterGuides {
public:
    static constexpr int CHAPTER_START_COUNT_DOWN = 3;

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void OnSetActiveTrue() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;

    void OnDeleteItemButtonClick();
    void OnIllustrationClick();

    Ref<Button> backBaseCampButton, passTaskButton, addApButton, shopButton, chatButton;
    Ref<TaskComponent> taskComponent;
    Ref<CountdownSceneObject> chapterCountDown;
    Ref<Label> apText;
    Ref<GoldBar> goldBar;
    Ref<StoneBar> stoneBar;
    Ref<GemBar> gemBar;
    Ref<ScoreAndExpBar> scoreAndExpBar;
    Ref<SceneObject> startInfo, startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans;
    Ref<Label> startInfoText;
    Ref<SceneObject> chapterSceneInterfaceSceneObject, timeSceneObject;
    Ref<ChapterSceneTipInterface> tipInterface;
    Ref<MapObjectDetail> mapObjectDetail;

private:
    // Buttons and events. Defined in chapter_scene_ui_ctrl.cpp, except `RefreshChatButton`.
    void BindButtons();
    void BindBars();
    void ListenToPanels();
    void ListenToGame();
    void RegisterBars();
    void RefreshChatButton();
    void EventClickObject(Vec3 position, MapObject* object);
    void EventShowItemShop(ShopTag tab, ChapterSceneHideShopType returnTo);
    void EventUIShow(UIBase& window);
    void EventUIHide(UIBase& window);
    void ResumeAfterWindow();
    /// Call this during a pause. A merge that ends during the pause may win the chapter: then closes all panels and
    /// resumes the run, so that it ends with the win.
    void ResumeIfWon();

    // Defined in chapter_scene_run.cpp: start, clock and end of a run.
    void InChapterScene();
    void PlayBanner(int textId, std::function<void()> whenRead);
    void StartChallenge();
    void CountDown(float seconds);
    void StartRun();
    void Run(float seconds);
    bool IsNextSecond(float seconds);
    void FinishRun();
    void ChapterSceneInChapterBilling();
    void HideBarsSoon();

    bool isChapterFinish = false;
    Ref<MapObject> currentSelectObject;
    ChapterSceneHideShopType hideShopType{};
    float mTime = 0;  ///< seconds since the last tick of the clock
    int startCountDown = CHAPTER_START_COUNT_DOWN;

    BOOST_DESCRIBE_CLASS(ChapterSceneUICtrl, (UIBase),
                         (backBaseCampButton, passTaskButton, addApButton, shopButton, chatButton, taskComponent,
                          chapterCountDown, apText, goldBar, stoneBar, gemBar, scoreAndExpBar, startInfo,
                          startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans, startInfoText,
                          chapterSceneInterfaceSceneObject, timeSceneObject, tipInterface, mapObjectDetail,
                          OnDeleteItemButtonClick, OnIllustrationClick),
                         (), ())
};
