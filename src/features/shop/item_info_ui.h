#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
enum class PlayerDataType : int;

/// Shows how much gold or stone the player has, where it comes from and what it is for. The window's parameter is a
/// `PlayerDataType` as an `int`.
class ItemInfoUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void CloseButtonOnClick() { Hide(); }
    void GotoShop();
    PlayerDataType CurrencyType() const { return currencyType; }

    Ref<Label> title, resourcesCurrentCount, getText, getDes, spendText, spendDes, goStoreText;
    Ref<Image> resourcesIcon;
    Ref<Image> progress;  ///< how much of the player's storage is filled
    Ref<SceneObject> animBg;
    Ref<Button> closeBtn, goStoreBtn;

private:
    void SetPanel();

    PlayerDataType currencyType{};

    BOOST_DESCRIBE_CLASS(ItemInfoUI, (UIBase),
                         (title, resourcesCurrentCount, getText, getDes, spendText, spendDes, goStoreText,
                          resourcesIcon, progress, animBg, closeBtn, goStoreBtn),
                         (), ())
};
