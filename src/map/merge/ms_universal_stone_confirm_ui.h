#pragma once

#include "config/rows/loot_rows.h"
#include "engine/base/event.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Asks the player to confirm a merge that includes a universal stone.
class MSUniversalStoneConfirmUI : public UIBase {
public:
    /// Shows the merged objects (`mergeData`) and the result (`tagertData`). `last` is true if the universal stone is
    /// left over after the merge.
    void SetData(Article mergeData, Article tagertData, bool last);
    void OnCreate() override;

    Event<void(bool)> Event_ResultCallBack;  ///< raised with the player's answer; then all listeners are removed

    Ref<Image> mergeIcon, tagertIcon;
    Ref<Label> mergeCount, tagertCount;
    Ref<SceneObject> leftOver;  ///< shown if the universal stone is left over after the merge
    Ref<Button> okButton, cancelButton, closeButton;

private:
    void Answer(bool agrees);

    BOOST_DESCRIBE_CLASS(MSUniversalStoneConfirmUI, (UIBase),
                         (mergeIcon, tagertIcon, mergeCount, tagertCount, leftOver, okButton, cancelButton,
                          closeButton),
                         (), ())
};
