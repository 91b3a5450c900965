#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Image;
class ItemCell;
class Label;
class PriceButton;
class QelWrapContent;
class SceneObject;
struct SkinPiecesReultDataClass;

namespace ConfProto {
class LotteryOutputData;
}

// Parts of the lucky wheel's windows.

/// Returns a text that says that the wheel is closed, when it opens, or how long it stays open.
std::string WheelTimeText();
/// Shows this text on the label, and refreshes it until the wheel opens or closes.
void CountDownToChange(CountdownLabel& label, std::function<std::string()> text);

/// One slot of the wheel.
class SkinPiecesLotteryItem : public Component {
public:
    void Init(const ConfProto::LotteryOutputData& prize);

    Ref<Image> icon, rarityImage;
    Ref<Label> countText;

    BOOST_DESCRIBE_CLASS(SkinPiecesLotteryItem, (Component), (icon, rarityImage, countText), (), ())
};

/// One line in the history of prizes.
class SkinPiecesLotteryResultItem : public Component {
public:
    void Init(const SkinPiecesReultDataClass& line);

    Ref<Label> resultText, timeText;

    BOOST_DESCRIBE_CLASS(SkinPiecesLotteryResultItem, (Component), (resultText, timeText), (), ())
};

/// One prize with its probability.
class SkinPiecesRuleItem : public Component {
public:
    struct Prize {
        int id = 0, count = 0;
        float percent = 0;
    };
    void Show(const Prize& prize);

    Ref<ItemCell> prizeCell;
    Ref<Label> itemCountText, probabilityText;

    BOOST_DESCRIBE_CLASS(SkinPiecesRuleItem, (Component), (prizeCell, itemCountText, probabilityText), (), ())
};

/// The rules of the wheel, and the probabilities of its prizes.
class SkinPiecesRuleDetailUICtrl : public Component {
public:
    void Created() override;
    void Show();

    Ref<SceneObject> panel;
    Ref<Button> closeButton;
    Ref<QelWrapContent> prizeList;

private:
    ListOf<SkinPiecesRuleItem, SkinPiecesRuleItem::Prize> dataList;

    BOOST_DESCRIBE_CLASS(SkinPiecesRuleDetailUICtrl, (Component), (panel, closeButton, prizeList), (), ())
};

/// Asks whether to pay gems for the missing coins. Open this window with the parameter true for a single draw, and
/// false for ten. Then pass the function that draws to `SetConfirmButton`.
class SkinPiecesCoinsNotEnoughUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void RefreshUI(bool isSingle);
    void SetConfirmButton(std::function<void()> action) { confirmButtonCallBack = std::move(action); }

    Ref<Label> countText;
    Ref<PriceButton> confirmButton;

private:
    void Confirm();

    int cost = 0;
    std::function<void()> confirmButtonCallBack;

    BOOST_DESCRIBE_CLASS(SkinPiecesCoinsNotEnoughUICtrl, (UIBase), (countText, confirmButton), (), ())
};
