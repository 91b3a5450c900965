/*
 * Declares the screen that frames a festival's map: the references to its widgets, which are
 * listed for reflection, and the small private state that its handlers share. The object outlives
 * a single visit, so handlers are bound once in OnCreate, while OnShow and OnSetActiveTrue reset
 * what the last visit left behind. Step adds to `majorRunTime`, and SaveRunTime moves it to the
 * stored total.
 */
#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class GemBar;
class GoldBar;
class Image;
class Label;
class MajorFestivalsSceneChallengingLevelInterface;
class MapObject;
class MapObjectDetail;
class Rectangle;
class ScoreAndExpBar;
class StoneBar;
class TaskComponent;

/// The buttons and displays around a festival's map. Opening this screen loads the board of the current chapter.
class MajorFestivalsScenUICtrl : public UIBase {
public:
    static constexpr Vec2 Passport_Init_Majorfestivals_Pos{16.8f, -1.7f};
    static constexpr Vec2 GoloryLevelObject_Init_Majorfestivals_Pos{56, -48};

    /// Loads the board of the current chapter if a festival's map is open. The old board is not saved.
    static void ReloadBoard();

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void OnSetActiveTrue() override;
    void Step(float seconds) override;
    // Ignores the flag, so gaining focus saves as well as losing it. Nothing is counted twice,
    // because SaveRunTime empties its counter.
    void AppFocused(bool) override { SaveRunTime(); }
    void AppPaused(bool) override { SaveRunTime(); }
    void AppQuits() override { SaveRunTime(); }

    void ShowGetTicketFlyAnimation(Vec3 position);
    void OnIllustrationClick();
    void OnDeleteItemButtonClick();

    Ref<Label> levelText, goloryLevelText, activityTimeText;
    Ref<ScoreAndExpBar> scoreAndExpBar, lotteryInEventTemplate;
    Ref<Image> goloryLevelSlider;
    // These images all show the same emblem; RefreshPassIcon sets them together.
    std::vector<Ref<Image>> passportImage;
    Ref<Rectangle> GoloryLevelObjectTran;
    Ref<SceneObject> gloryRewardRedPoint;
    Ref<Button> buyLevelUpButton, passportButton, majorButton, shopButton, backBaseCampButton, chatButton;
    Ref<GoldBar> goldBar;
    Ref<StoneBar> stoneBar;
    Ref<GemBar> gemBar;
    Ref<TaskComponent> taskComponent;
    Ref<MapObjectDetail> mapObjectDetail;

    Ref<MajorFestivalsSceneChallengingLevelInterface> levelUpInterface;
    Ref<SceneObject> nextChapterInterface, nextChapterBackGround;
    Ref<Button> nextChapterOKButton, nextChapterCancelButton;
    Ref<SceneObject> startInfo, startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans;
    Ref<Label> startInfoText;

private:
    void BindButtons();
    void ListenToGame();
    void RefreshLevel(int level);
    void ShowScore();
    void RefreshPassBar();
    void RefreshPassIcon();
    void RefreshRedPoint();
    void RefreshChatButton();
    void EventClickObject(Vec3 position, MapObject* object);
    void PlayStartBanner();
    void CountDownBanner(float seconds);
    void EventPortalBeClick();
    void RequestNextChapter();
    void EnterNextChapter();
    void BackToBaseCamp();
    void SaveRunTime();

    float mTime = 0;  ///< seconds since the banner's countdown last changed
    // Full seconds to wait before the banner fades: at 0 the next second starts the fade, and a
    // negative value means that it has started.
    int startCountDown = 1;
    float majorRunTime = 0;  ///< play time in seconds that is not saved yet
    // The remaining time last written to `activityTimeText`, or -1 to force the next write.
    int shownSeconds = -1;
    // The object tapped last, or empty. It is cleared at each opening and when that object is
    // removed from the map.
    Ref<MapObject> currentSelectObject;
    // Kept so that an arriving ticket can tell whether the button's last animation still runs.
    Tween punch;
    // The request for the next chapter. While it waits, further presses of the OK button have no
    // effect.
    Request<> entering;

    // Reflection finds only the members named here, so a new widget or bindable handler has to be
    // added and a renamed one changed in this list too. The private state is left out.
    BOOST_DESCRIBE_CLASS(MajorFestivalsScenUICtrl, (UIBase),
                         (levelText, goloryLevelText, activityTimeText, scoreAndExpBar, lotteryInEventTemplate,
                          goloryLevelSlider, passportImage, GoloryLevelObjectTran, gloryRewardRedPoint,
                          buyLevelUpButton, passportButton, majorButton, shopButton, backBaseCampButton, chatButton,
                          goldBar, stoneBar, gemBar, taskComponent, mapObjectDetail, levelUpInterface,
                          nextChapterInterface, nextChapterBackGround, nextChapterOKButton, nextChapterCancelButton,
                          startInfo, startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans, startInfoText,
                          OnIllustrationClick, OnDeleteItemButtonClick),
                         (), ())
};
