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

/// The panel at the bottom of each screen with a board: what the selected object is, and the buttons that sell it,
/// destroy it, look it up or have all of its kind harvested. Its window tells it what is selected.
class MapObjectDetail : public BindableComponent {
public:
    /// The creatures no longer harvest one kind first.
    static constinit Event<void()> Event_ResetButton;

    void ShowItemDetailInformation(MapObject* mapObject);  ///< null: nothing is selected
    void Event_MapObjectRemove(MapObject& obj);
    void ResetButtonHandler();

    void OnToggleButtonClick();
    void OnDestroyButtonClick();
    void OnSellObjectButtonClick();
    void OnHandbookButtonClick();
    void OnFocusCollectButtonClick();

    /// Folds a panel away or out again, and turns its arrow. False while that is under way.
    static bool Fold(const Ref<AlphaGroup>& content, SceneObject& arrow);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);

    void Created() override;
    void Step(float seconds) override;

    Ref<Button> backButton;
    Ref<SceneObject> directionIcon;
    Ref<AlphaGroup> content;
    Ref<SceneObject> haveObject, noObject;
    Ref<Label> noObjectText, objectName, objectDes, objectRariryText;
    Ref<Image> objectRarityIcon;
    Ref<Button> destroyButton, sellButton, handbookButton, focusCollectButton;
    Ref<Label> sellObjectText, sellObjectPriceText;
    Ref<Image> focusCollectBG, focusCollectImage;

private:
    void ShowName();
    void ShowRemovalButtons(const MapObject& mapObject);
    void ShowPrice();
    void ShowFocusCollect(bool isCollecting);
    /// The selected object, if the player may give it away; else null, and he is told why.
    MapObject* ObjectToGiveAway() const;

    Ref<MapObject> selectedMapObject;
    std::string shownName;  ///< that the player has given to it

    BOOST_DESCRIBE_CLASS(MapObjectDetail, (BindableComponent),
                         (backButton, directionIcon, content, haveObject, noObject, noObjectText, objectName, objectDes,
                          objectRariryText, objectRarityIcon, destroyButton, sellButton, handbookButton,
                          focusCollectButton, sellObjectText, sellObjectPriceText, focusCollectBG, focusCollectImage),
                         (), ())
};
