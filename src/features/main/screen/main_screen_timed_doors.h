/*
 * Groups the widgets of the main screen's timed activity buttons with the methods that bind,
 * refresh and step them. The class has no base class, so a derived class has to drive it through
 * the three protected methods. Two private templates, chosen by a model type, cover a button
 * together with its image and its countdown. The limited package and the festivals have private
 * methods of their own.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"

class Button;
class CountdownLabel;
class Image;
class Material;
class MonthMainContrl;
// The underlying type is stated so that the enum can be passed by value here without its
// enumerators. It must be the same in the full definition, or the code does not compile.
enum class MonthlyActivityType : int;

/// The main screen's buttons for time-limited activities, with their countdowns. A button is grey until its activity
/// starts.
class MainScreenTimedDoors {
public:
    void RefreshLinkActivityUI();
    void RefreshYearAttendanceActivityUI();
    void RefreshLimitedTimePackageEntrance();
    void Event_MonthlyActivityStatueChange(MonthlyActivityType type, bool open);
    void Event_FireRefreshDataHandler();
    void Event_MarathonRefreshDataHandler();

    Ref<Button> limitedPackageButton, linkActivityButton, yearAttendanceActivityButton, fireFestivalActivityButton,
        marathonActivityButton;
    Ref<Image> linkActivityButtonImage, yearAttendanceActivityButtonImage, fireFestivalActivityButtonImage,
        marathonActivityButtonImage;
    Ref<CountdownLabel> countdown, linkActivityButtonRemainTimeText, yearAttendanceActivityButtonRemainTimeText,
        fireFestivalActivityRemainTimeText, marathonActivityRemainTimeText;
    Ref<SceneObject> fireRedDotSceneObject, marathonRedDotSceneObject;
    std::vector<Ref<MonthMainContrl>> monthMainContrlList;  ///< the buttons for festivals, all in `FestivalColumn`

protected:
    void BindTimedDoors();
    void RefreshTimedDoors();
    void StepTimedDoors();

private:
    void BindFestivals();
    SceneObject& FestivalColumn() const;
    void StepLimitedPackage();
    void SetGrey(Image& picture, bool isGrey) const;
    // `Model` appears in no parameter, so the compiler cannot deduce it and each call has to name
    // it.
    template <class Model>
    void RefreshDoor(Button& door, Image& picture, CountdownLabel& timeLeft) const;
    template <class Model>
    void StepDoor(Button& door, Image& picture, CountdownLabel& timeLeft, bool isWanted) const;

    std::shared_ptr<Material> grey;

    // Boost.Describe records the public fields by name, so a new field has to be added to this
    // list before code that walks the description can find it. The two empty lists at the end are
    // for protected and private members, which leaves `grey` undescribed.
    BOOST_DESCRIBE_CLASS(MainScreenTimedDoors, (),
                         (limitedPackageButton, linkActivityButton, yearAttendanceActivityButton,
                          fireFestivalActivityButton, marathonActivityButton, linkActivityButtonImage,
                          yearAttendanceActivityButtonImage, fireFestivalActivityButtonImage,
                          marathonActivityButtonImage, countdown, linkActivityButtonRemainTimeText,
                          yearAttendanceActivityButtonRemainTimeText, fireFestivalActivityRemainTimeText,
                          marathonActivityRemainTimeText, fireRedDotSceneObject, marathonRedDotSceneObject,
                          monthMainContrlList),
                         (), ())
};
