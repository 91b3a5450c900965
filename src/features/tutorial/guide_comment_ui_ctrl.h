#pragma once

#include "config/row.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
struct MapUnlockData;

/// Gives the player a present for unlocking an area, and then opens a popup that asks for a rating in the app store.
/// `OnShow` takes the area's row.
class GuideCommentUICtrl : public UIBase {
public:
    static RowPtr<MapUnlockData>& data();  ///< row of the area for which the window was shown last

    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<Image> icon;
    Ref<Label> countText;
    Ref<Button> receiveButton;

private:
    void OnReceiveButtonClick();

    int iconId = -1, count = 0;

    BOOST_DESCRIBE_CLASS(GuideCommentUICtrl, (UIBase), (icon, countText, receiveButton), (), ())
};
