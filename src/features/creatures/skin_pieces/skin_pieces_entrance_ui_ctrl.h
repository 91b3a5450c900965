#pragma once

#include "engine/scene/component.h"
#include "engine/scene/task.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class QelWrapContent;

enum class SkinPiecesEntranceEnum : int { SkinPieces = 1, SkinLottery, Wait };

/// A card that opens the player's skin pieces or the lucky wheel, or only says "coming soon".
class SkinPiecesEntranceItem : public Component {
public:
    void Created() override;
    void Show(SkinPiecesEntranceEnum door);

    Ref<Button> button;
    Ref<Image> buttonImage;
    Ref<Label> titleText, enterText, waitText;

private:
    void Enter() const;

    SkinPiecesEntranceEnum value{};

    BOOST_DESCRIBE_CLASS(SkinPiecesEntranceItem, (Component), (button, buttonImage, titleText, enterText, waitText), (),
                         ())
};

/// The window from which the player opens the skin pieces and the lucky wheel.
class SkinPiecesEntranceUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> doorList;

private:
    void RefreshUI();

    ListOf<SkinPiecesEntranceItem, SkinPiecesEntranceEnum> doors;

    BOOST_DESCRIBE_CLASS(SkinPiecesEntranceUICtrl, (UIBase), (doorList), (), ())
};
