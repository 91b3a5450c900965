#pragma once

#include <string>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "ui/lists/list_of.h"

class Button;
class Image;
class Label;
class TextInput;
struct MapObjectData;

/// A row in the developers' list of board objects. A tap adds the object to the map.
class AddItem : public Component {
public:
    Event<void(const std::string& name)> Event_AddItem;

    const RowPtr<MapObjectData>& Data() const { return data; }
    void Data(RowPtr<MapObjectData> row);
    void Created() override;

    Ref<Image> itemImage;
    Ref<Label> itemText, idText, initName;
    Ref<Button> button;

private:
    void Place();

    RowPtr<MapObjectData> data;

    BOOST_DESCRIBE_CLASS(AddItem, (Component), (itemImage, itemText, idText, initName, button), (), ())
};

/// Lists all kinds of board objects, with a search field.
class AddItemUICtrl : public Component {
public:
    static constinit inline Ref<AddItemUICtrl> Instance;

    void InitData();
    void OnSearchButtonClick();
    /// Collapses or expands the list.
    void OnCloseButton();
    void EventAddDone(const std::string& name);
    void Created() override;

    Ref<QelWrapContent> content;
    Ref<Button> button, findButton;
    Ref<Label> addText;
    Ref<TextInput> findField;

private:
    ListOf<AddItem, RowPtr<MapObjectData>> selectDataList;

    BOOST_DESCRIBE_CLASS(AddItemUICtrl, (Component), (content, button, findButton, addText, findField), (), ())
};
