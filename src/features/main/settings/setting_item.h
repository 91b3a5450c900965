/*
 * Declares the component for one switch, which finds its setting through `itemType` and leaves the
 * values themselves in `SettingModel`.
 */
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/main/setting_model.h"

class Button;
class Image;
class Label;

/// One switch in the settings window. If the setting has no title, the title from the layout stays.
class SettingItem : public Component {
public:
    static constexpr const char* kMainField = "itemType";
    // Static, so one subscription hears the help buttons of all items. The argument tells which
    // item was pressed.
    static constinit Event<void(SettingItem&)> Event_ShowSettingItemTip;

    // Looks the entry up on each call, because a stored reference would dangle once `SettingModel`
    // clears its map. The item is const here, but the returned data can be changed.
    SettingLeftItemData& itemData() const { return SettingModel::Item(itemType); }
    void OnSwichButtonClick();

    void Created() override;
    void TurnedOn() override { Refresh(); }

    // Has to be set before `Created` runs, which already reads the setting's texts through it.
    SettingLeftItemType itemType = SettingLeftItemType::Music;
    Ref<Label> itemTitleText, itemONText, itemOFFText, itemHelpButtonText;
    Ref<Image> swichButtonBackGroundImage, swichButtonValueImage;
    Ref<Button> swichButton, helpButton;

private:
    void Refresh();
    void OnHelpButtonClick();

    BOOST_DESCRIBE_CLASS(SettingItem, (Component),
                         (itemType, itemTitleText, itemONText, itemOFFText, itemHelpButtonText,
                          swichButtonBackGroundImage, swichButtonValueImage, swichButton, helpButton),
                         (), ())
};
