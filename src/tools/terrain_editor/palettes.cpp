/*
 * Runs the terrain editor's side panel and the rows of its two palettes. A row shows the data it
 * is given and reports a click through its event. The panel passes clicks, changes in the
 * drop-down lists and the save button on as events of its own. The selection itself belongs to the
 * editor, and rows are compared with it whenever they get data. InitData is the entry point and
 * connects everything on its first call.
 */
#include "tools/terrain_editor/palettes.h"

#include "config/rows/map_rows.h"
#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "tools/object_search.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"
#include "ui/lists/qel_wrap_content.h"

using Editor = TerrainEditorUICtrl;
using Panel = TerrainEditorContentEditorInterface;

template class RegisterClass<PaletteRow>;
template class RegisterClass<TerrainEditorSelectItem>;
template class RegisterClass<TerrainEditorVegetation>;
template class RegisterClass<Panel>;

namespace {
// A name of "0" counts as missing, just like an empty one.
std::string_view NameOrNone(std::string_view name) {
    return name.empty() || name == "0" ? "暂无名称!!!" : name;
}

// An empty list gives an empty text, where at() would throw.
std::string ShownEntry(const DropDown& list) {
    return list.Options().empty() ? "" : list.Options().at(static_cast<std::size_t>(list.Value()));
}
}  // namespace

void PaletteRow::Created() {
    button->clicked.Add(this, &PaletteRow::OnClickItem);
}

void PaletteRow::IsSelect(bool selected) {
    isSelect = selected;
    button->Object().Get<Image>()->SetColor(selected ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}

void TerrainEditorSelectItem::Data(RowPtr<MapObjectData> row) {
    data = std::move(row);
    iconImage->SetPicture(Editor::GetSpriteByName(std::to_string(data->id)));
    nameText->SetText(NameOrNone(data->currentName));
    initNameText->SetText(NameOrNone(data->standbyName));
    idText->SetText(std::to_string(data->id));
}

void TerrainEditorVegetation::Data(RowPtr<VegetationData> row) {
    constexpr int kLastIdWithHue = 20000;
    data = std::move(row);
    // Ids up to and including 20000 share one picture per type, coloured by the hue. From 20001
    // on, each id has its own picture.
    if (data->id > kLastIdWithHue) {
        iconImage->SetPicture(Editor::GetSpriteByName(std::to_string(data->id)));
        // If the row showed a coloured entry before, its material would otherwise stay and tint
        // this picture.
        iconImage->SetMaterial(nullptr);
    } else {
        // Works on a copy, so that setting this row's hue leaves the loaded material unchanged.
        const auto mat = ResMgr::Load<Material>("SpriteHSVMaterial")->Copy();
        mat->SetValue("_Hue", static_cast<float>(data->hueValue));
        iconImage->SetPicture(Editor::GetSpriteByName(Format("{0}_b", data->type)));
        iconImage->SetMaterial(mat);
    }
    nameText->SetText(data->des);
    idText->SetText(std::to_string(data->id));
    infoText->SetText(Format("Hue:{0}", data->hueValue));
}

// Must run only once, or each handler would be attached again and answer twice. InitData sees to
// this with isBound.
void Panel::Bind() {
    searchButton->clicked.Add(this, &Panel::OnSearchButtonClick);
    saveButton->clicked.Add({this, [this] { Event_SaveEditor(); }});
    layoutSelectDropDown->SetOptions(
        TerrainEditorModel::GetTerrainEditorDropDownOptionData(TerrainEditorModel::editoryLayouts));
    brushStyleDropDown->SetOptions(
        TerrainEditorModel::GetTerrainEditorDropDownOptionData(TerrainEditorModel::brushStyleElements));
    layoutSelectDropDown->changed.Add(this, &Panel::LayoutSelectDropDownValueChange);
    objectSelectDropDown->changed.Add(
        {this, [this](int) { Event_BrushStyleChange(DropDownSelectType::Object, ShownEntry(*objectSelectDropDown)); }});
    brushStyleDropDown->changed.Add(
        {this,
         [this](int) { Event_BrushStyleChange(DropDownSelectType::BrushStyle, ShownEntry(*brushStyleDropDown)); }});

    // Subscribed before the list is bound, so that no row is created without its click handler.
    selectDataList.rowCreated.Add([this](auto& row) { row.Event_SelectObject.Add(this, &Panel::EventObjectSelect); });
    selectDataList.Bind(*objectContent, [](auto& row, const auto& data) {
        row.Data(data);
        // Set again with each new data, so the red mark follows the entry and not the row that
        // happens to show it.
        row.IsSelect(data == Editor::Instance->currentSelectObjectItemData);
    });
    selectVegetationList.rowCreated.Add(
        [this](auto& row) { row.Event_SelectObject.Add(this, &Panel::EventVegetationSelect); });
    selectVegetationList.Bind(*vegetationContent, [](auto& row, const auto& data) {
        row.Data(data);
        row.IsSelect(data == Editor::Instance->currentSelectVegetationItemData);
    });
}

void Panel::InitData(const std::string& title) {
    tipText->SetText(title);
    // Both palettes are active while their lists are bound and filled, and are hidden again
    // afterwards.
    EnableVegetationSelect();
    EnableObjectSelect();
    if (!std::exchange(isBound, true)) Bind();
    selectDataList.Show(TerrainEditorModel::AllOjbectElements());
    selectVegetationList.Show(TerrainEditorModel::AllVegetationElements());
    DisableVegetationSelect();
    DisableObjectSelect();
    layoutSelectDropDown->SetValue(static_cast<int>(EditoryLayoutType::Purification));
    brushStyleDropDown->SetValue(0);
    objectSelectDropDown->SetValue(0);
}

// The index is cast to the enum, so the options must be in the order of EditoryLayoutType.
void Panel::LayoutSelectDropDownValueChange(int index) {
    using enum EditoryLayoutType;
    const auto layout = static_cast<EditoryLayoutType>(index);
    DisableVegetationSelect();
    DisableObjectSelect();
    // Goes back to the first entry before the options change. An index from a longer list could
    // lie past the end of the new one, and ShownEntry would throw.
    objectSelectDropDown->SetValue(0);
    objectSelectDropDown->Object().SetActive(layout == Purification || layout == SealLock);
    if (layout == Vegetation && Editor::IsEditor()) EnableVegetationSelect();
    if (layout == EditoryLayoutType::Object && Editor::IsEditor()) EnableObjectSelect();
    if (layout == Purification) objectSelectDropDown->SetOptions(TerrainEditorModel::PurificationElements());
    if (layout == SealLock) objectSelectDropDown->SetOptions(TerrainEditorModel::SealLockElements());
    // Comes last, so that listeners find the palettes and options already matching the new layer.
    Event_BrushStyleChange(DropDownSelectType::Layout, ShownEntry(*layoutSelectDropDown));
}

int Panel::ChosenId() const {
    // An empty list or an entry that is no number gives 0, the same value the brush writes when it
    // erases a mask or seal.
    return ReadNumber<int>(ShownEntry(*objectSelectDropDown)).value_or(0);
}

void Panel::EnableVegetationSelect() {
    vegetationPalette->SetActive(true);
}

void Panel::DisableVegetationSelect() {
    vegetationPalette->SetActive(false);
}

void Panel::EnableObjectSelect() {
    objectPalette->SetActive(true);
    searchInputField->SetText("");
}

void Panel::DisableObjectSelect() {
    objectPalette->SetActive(false);
    searchInputField->SetText("");
}

void Panel::OnSearchButtonClick() {
    // Passes false, so the names that players see are not searched.
    selectDataList.Show(FindObjectRows(searchInputField->Text(), false));
}

void Panel::EventObjectSelect(TerrainEditorSelectItem& row) {
    Debug::Log("选中了" + row.nameText->Text());
    Event_SelectObjectItem(DropDownSelectType::Object, row);
}

void Panel::EventVegetationSelect(TerrainEditorVegetation& row) {
    Debug::Log("选中了" + row.nameText->Text());
    Event_SelectVegetationItem(row);
}
