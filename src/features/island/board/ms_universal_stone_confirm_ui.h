#pragma once

#include "config/rows/loot_rows.h"
#include "engine/base/event.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Asks whether a merge may use up the universal stone.
class MSUniversalStoneConfirmUI : public UIBase {
public:
    /// Sets the merged objects and the result. With `last`, one universal stone remains after the merge.
    void SetData(Article mergeData, Article tagertData, bool last);
    void OnCreate() override;

    Event<void(bool)> Event_ResultCallBack;  ///< raised with the player's answer; then all listeners are removed

    Ref<Image> mergeIcon, tagertIcon;
    Ref<Label> mergeCount, tagertCount;
    Ref<SceneObject> leftOver;  ///< shown if one stone remains
    Ref<Button> okButton, cancelButton, closeButton;

private:
    void Answer(bool agrees);

    BOOST_DESCRIBE_CLASS(MSUniversalStoneConfirmUI, (UIBase),
                         (mergeIcon, tagertIcon, mergeCount, tagertCount, leftOver, okButton, cancelButton,
                          closeButton),
                         (), ())
};
