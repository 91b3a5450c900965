#pragma once

#include "core/scene/bindable_component.h"
#include "engine/scene/object.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class MapObject;

/// The panel that describes the selected object. Its buttons show the object in the handbook, or destroy it.
class MSMapObjectDetail : public BindableComponent {
public:
    static constexpr int OpenChapterLevel = 5;  ///< the player level from which objects can be destroyed

    void ShowItemDetailInformation(MapObject* mapObject);  ///< pass null if nothing is selected
    /// Does the same for an object that has just been pressed, but not before it is clear that this is no drag.
    void ShowTapped(MapObject* pressed);
    void Event_MapObjectRemove(MapObject& removed);
    void OnToggleButtonClick();
    void OnHandbookButtonClick();
    void OnDestroyButtonClick();
    void Created() override;

    Ref<Button> backButton, destroyButton, handbookButton;
    Ref<SceneObject> directionIcon, haveObject, noObject;
    Ref<AlphaGroup> content;
    Ref<Label> objectName, objectDes, objectRariryText;
    Ref<Image> objectRarityIcon;

private:
    void DisappearAnimationFinish(MapObject& gone);

    Ref<MapObject> selectedMapObject;

    BOOST_DESCRIBE_CLASS(MSMapObjectDetail, (BindableComponent),
                         (backButton, destroyButton, handbookButton, directionIcon, haveObject, noObject, content,
                          objectName, objectDes, objectRariryText, objectRarityIcon),
                         (), ())
};
