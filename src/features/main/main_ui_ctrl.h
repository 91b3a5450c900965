#pragma once

#include "features/main/screen/main_screen_badges.h"
#include "features/main/screen/main_screen_doors.h"
#include "features/main/screen/main_screen_menu.h"
#include "features/main/screen/main_screen_player.h"
#include "features/main/screen/main_screen_timed_doors.h"
#include "ui/windows/ui_base.h"

class MapObject;
class MapObjectDetail;
enum class WeatherEnum : int;

/// The main screen on the home map, with buttons for all features. Showing this window loads the home map, and hiding
/// it removes that map from the board. Each base class, in `screen/`, handles one part of the screen.
class MainUICtrl : public UIBase,
                   public MainScreenPlayer,
                   public MainScreenDoors,
                   public MainScreenBadges,
                   public MainScreenTimedDoors,
                   public MainScreenMenu {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnBecameTopCauseByOtherUIClose() override;
    void OnHide() override;
    void TurnedOn() override;
    void FirstStep() override;
    void Step(float seconds) override;

    /// Calls `action` whenever the event is raised, and ignores the event's arguments. The base classes bind their
    /// handlers with this function.
    template <class... Args, class Facet>
    void On(Event<void(Args...)>& event, void (Facet::*action)()) {
        event.Add({this, [this, action](Args...) { (this->*action)(); }});
    }

    Ref<MapObjectDetail> mapObjectDetail;
    Ref<SceneObject> weatherTip;
    Ref<Image> weatherImage;
    Ref<Label> weatherTipText;

private:
    void Event_WeatherWillChangeHandler(WeatherEnum weatherEnum, float showTime);
    void Event_BuyBackPackArticle(Vec3 position, int id);
    void MakeWayForField(bool isFieldShown);
    void ShowTapped(Vec3 position, MapObject* tapped);
    void AfterWindowHid(UIBase& hidden);

    BOOST_DESCRIBE_CLASS(MainUICtrl,
                         (UIBase, MainScreenPlayer, MainScreenDoors, MainScreenBadges, MainScreenTimedDoors,
                          MainScreenMenu),
                         (mapObjectDetail, weatherTip, weatherImage, weatherTipText), (), ())
};
