#pragma once

#include <memory>
#include <string>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "map/land/terrain_editor_model.h"
#include "ui/lists/list_of.h"

class Button;
class DropDown;
class Image;
class Label;
class TextInput;

/// Base class of the rows in both palettes. Shows a picture, a name and an id. The button is red while the row is
/// selected.
class PaletteRow : public Component {
public:
    bool IsSelect() const { return isSelect; }
    void IsSelect(bool selected);
    void Created() override;

    Ref<Image> iconImage;
    Ref<Label> nameText, idText;
    Ref<Button> button;

protected:
    virtual void OnClickItem() = 0;

private:
    bool isSelect = false;

    BOOST_DESCRIBE_CLASS(PaletteRow, (Component), (iconImage, nameText, idText, button), (), ())
};

class TerrainEditorSelectItem : public PaletteRow {
public:
    Event<void(TerrainEditorSelectItem&)> Event_SelectObject;

    const RowPtr<MapObjectData>& Data() const { return data; }
    void Data(RowPtr<MapObjectData> row);

    Ref<Label> initNameText;

private:
    void OnClickItem() override { Event_SelectObject(*this); }

    RowPtr<MapObjectData> data;

    BOOST_DESCRIBE_CLASS(TerrainEditorSelectItem, (PaletteRow), (initNameText), (), ())
};

class TerrainEditorVegetation : public PaletteRow {
public:
    Event<void(TerrainEditorVegetation&)> Event_SelectObject;

    const RowPtr<VegetationData>& Data() const { return data; }
    void Data(RowPtr<VegetationData> row);

    Ref<Label> infoText;

private:
    void OnClickItem() override { Event_SelectObject(*this); }

    RowPtr<VegetationData> data;

    BOOST_DESCRIBE_CLASS(TerrainEditorVegetation, (PaletteRow), (infoText), (), ())
};

/// The terrain editor's side panel, for choosing the layer, the brush and what to paint.
class TerrainEditorContentEditorInterface : public Component {
public:
    /// Fired when another entry is chosen in one of the three drop-down lists. The text is that entry.
    Event<void(DropDownSelectType, const std::string&)> Event_BrushStyleChange;
    Event<void(DropDownSelectType, TerrainEditorSelectItem&)> Event_SelectObjectItem;
    Event<void(TerrainEditorVegetation&)> Event_SelectVegetationItem;
    Event<void()> Event_SaveEditor;

    /// Fills the palettes and resets the drop-down lists. Call this whenever a layout is opened.
    void InitData(const std::string& title);
    void EnableVegetationSelect();
    void DisableVegetationSelect();
    void EnableObjectSelect();
    void DisableObjectSelect();
    void OnSearchButtonClick();
    /// Returns the chosen level of dead land, or the id of the chosen seal.
    int ChosenId() const;

    Ref<DropDown> layoutSelectDropDown, objectSelectDropDown, brushStyleDropDown;
    Ref<SceneObject> objectPalette, vegetationPalette;
    Ref<QelWrapContent> objectContent, vegetationContent;
    Ref<Button> searchButton, saveButton;
    Ref<TextInput> searchInputField;
    Ref<Label> tipText;
    ListOf<TerrainEditorSelectItem, RowPtr<MapObjectData>> selectDataList;
    ListOf<TerrainEditorVegetation, RowPtr<VegetationData>> selectVegetationList;

private:
    void Bind();
    void LayoutSelectDropDownValueChange(int index);
    void EventObjectSelect(TerrainEditorSelectItem& row);
    void EventVegetationSelect(TerrainEditorVegetation& row);

    bool isBound = false;

    BOOST_DESCRIBE_CLASS(TerrainEditorContentEditorInterface, (Component),
                         (layoutSelectDropDown, objectSelectDropDown, brushStyleDropDown, objectPalette,
                          vegetationPalette, objectContent, vegetationContent, searchButton, saveButton,
                          searchInputField, tipText),
                         (), ())
};
