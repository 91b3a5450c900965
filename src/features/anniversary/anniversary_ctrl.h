#pragma once

#include "engine/scene/pooled_ref.h"
#include "ui/windows/ui_base.h"

class AnniversaryCurrencyBar;
class AvatarComponent;
class Button;
class GemBar;
class Image;
class Label;
class MapObject;
class MapObjectDetail;

/// The screen of the anniversary map, "AnniversaryUI". `BoardHost` loads the map's board when the screen opens, and
/// saves and clears the board when the screen is hidden.
class AnniversaryCtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    Ref<AvatarComponent> avatarComponent;
    Ref<Button> handbookButton, chatButton, backBaseCampButton;
    Ref<Image> handbookIcon;
    Ref<SceneObject> handbookIconAnim;
    Ref<Label> handbookText;  ///< the number in a badge; the badge is its parent object
    Ref<MapObjectDetail> mapObjectDetail;
    Ref<GemBar> gemBar;
    Ref<AnniversaryCurrencyBar> currencyBar;
    PooledRef<MapObject> currentSelectObject;

private:
    void BindButtons();
    void BindEvents();
    void EventSelectItem(Vec3 position, MapObject* mapObject);
    void RefreshAvatar();
    void RefreshHandbookButton();
    void RefreshChatButton();

    BOOST_DESCRIBE_CLASS(AnniversaryCtrl, (UIBase),
                         (avatarComponent, handbookButton, chatButton, backBaseCampButton, handbookIcon,
                          handbookIconAnim, handbookText, mapObjectDetail, gemBar, currencyBar),
                         (), ())
};

/// The window "AnniversaryTipUI", which explains how to open the next area: by putting the right object on its outline.
/// The layout contains all texts and pictures.
class AnniversaryTipCtrl : public UIBase {
    BOOST_DESCRIBE_CLASS(AnniversaryTipCtrl, (UIBase), (), (), ())
};
