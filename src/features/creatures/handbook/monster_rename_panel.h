/*
 * Declares a panel that handles one creature at a time: Show starts a rename, and the button
 * handlers added in Created finish or cancel it.
 */
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"

class Button;
class MapObject;
class SceneObject;
class TextInput;

/// Lets the player rename a creature, and reports the new name to the server.
class MonsterRenamePanel : public Component {
public:
    void Created() override;
    void Show(MapObject& renamed);

    // Fires only after a new name has been stored, not when the player closes the panel or keeps
    // the name.
    Event<void()> Event_Renamed;
    Ref<SceneObject> renameFrame;
    Ref<TextInput> nameInput;
    Ref<Button> okButton, clearButton, closeButton;

private:
    void Confirm();
    void Rename(const std::string& name);
    void Leave();

    // Empty when no rename is under way.
    PooledRef<MapObject> creature;

    BOOST_DESCRIBE_CLASS(MonsterRenamePanel, (Component), (renameFrame, nameInput, okButton, clearButton, closeButton),
                         (), ())
};
