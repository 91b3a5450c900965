#pragma once

#include <string>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/object.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class MapObject;

/// The panel at the bottom of the screen on the home map, on the anniversary map, and in chapters and festivals. It
/// describes the selected object, and has buttons to sell it, destroy it, show it in the handbook, or let creatures
/// harvest all objects of its kind first. Call `ShowTapped` when the selection changes.
class MapObjectDetail : public BindableComponent {
public:
    /// Raised when creatures stop giving priority to the kind of object that the player has marked for harvesting,
    /// because the time has run out.
    static constinit Event<void()> Event_ResetButton;

    void ShowItemDetailInformation(MapObject* mapObject);  ///< pass null if nothing is selected
    /// Does the same for an object that has just been pressed, but not before it is clear that this is no drag.
    void ShowTapped(MapObject* pressed);
    void Event_MapObjectRemove(MapObject& obj);
    void ResetButtonHandler();

    void OnToggleButtonClick();
    void OnDestroyButtonClick();
    void OnSellObjectButtonClick();
    void OnHandbookButtonClick();
    void OnFocusCollectButtonClick();

    /// Opens or closes a panel and turns its arrow. If the panel is still moving, does nothing and returns false.
    static bool Fold(const Ref<AlphaGroup>& content, SceneObject& arrow);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);

    void Created() override;
    void Step(float seconds) override;

    Ref<Button> backButton;
    Ref<SceneObject> directionIcon;
    Ref<AlphaGroup> content;
    Ref<SceneObject> haveObject, noObject;
    Ref<Label> objectName, objectDes, objectRariryText;
    Ref<Image> objectRarityIcon;
    Ref<Button> destroyButton, sellButton, handbookButton, focusCollectButton;
    Ref<Label> sellObjectPriceText;
    Ref<Image> focusCollectBG, focusCollectImage;

private:
    void ShowName();
    void ShowRemovalButtons(const MapObject& mapObject);
    void ShowPrice();
    void ShowFocusCollect(bool isCollecting);
    /// Returns the selected object if the player may sell or destroy it. Otherwise tells the player the reason and
    /// returns null.
    MapObject* ObjectToGiveAway() const;

    Ref<MapObject> selectedMapObject;
    std::string shownName;  ///< `MonsterName` of the selected object when `objectName` was last set

    BOOST_DESCRIBE_CLASS(MapObjectDetail, (BindableComponent),
                         (backButton, directionIcon, content, haveObject, noObject, objectName, objectDes,
                          objectRariryText, objectRarityIcon, destroyButton, sellButton, handbookButton,
                          focusCollectButton, sellObjectPriceText, focusCollectBG, focusCollectImage),
                         (), ())
};
