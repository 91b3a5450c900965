#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "core/scene/show_object_data.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Camera;
class Canvas;
class GetObjectItem;
class Image;
class Label;
enum class DMDataID : int;
struct MonsterSkinData;

/// Base of the two reward popups. `CommonObjectMgr` manages them, not `UIMgr`.
class RewardPopup : public Component {
public:
    static bool IsAnyShown();

    /// Raised for each currency in a reward that the player has confirmed, with the icon in the popup. A screen that
    /// counts the currency lets icons fly from there.
    static constinit Event<void(DMDataID currency, const Image& icon, int count)> Event_CurrencyReceived;

    /// Called each time the popup has closed, even if it has already opened again for the next reward.
    Event<void()> Event_OnGetObjectUIHide;
    /// Runs `action` after `popup`, which must be open, has shown all waiting rewards and closed. Runs it immediately
    /// if `popup` is null.
    static void AfterClosing(RewardPopup* popup, std::function<void()> action);

    /// Hides the popup without any callbacks, and drops the rewards and actions that are waiting.
    void Clear();
    void SetUICamera(Camera* camera, std::string_view sortingLayerName, int sortingOrder, std::string_view objectLayer);

    void Created() override;

    Ref<Canvas> uiCanvas;
    Ref<SceneObject> animationTrans;
    Ref<Button> confirmButton;
    Ref<Label> confirmText;
    std::vector<Ref<GetObjectItem>> itemList;  ///< all slots

protected:
    using Entries = std::vector<ShowObjectData>;

    /// Returns true if the popup is free. Otherwise returns false, and calls `showLater` when the popup has closed.
    bool TakeTurn(std::function<void()> showLater);
    void Open(Entries& dataList, std::function<void()> callback, float pulse);
    /// Lets the currencies in the reward fly to the currency bars.
    void SendCurrencies() const;
    virtual void OnConfirmButtonClick();
    void OnHide();
    virtual void Response_Appeared() = 0;
    int ShownCount() const { return shownCount; }

private:
    void CollectSkins(Entries& dataList);

    std::function<void()> Event_CallBack;
    std::deque<std::function<void()>> afterClosing;
    std::vector<RowPtr<MonsterSkinData>> showSkinList;  ///< new skins in the current reward
    int shownCount = 0;

    BOOST_DESCRIBE_CLASS(RewardPopup, (Component), (uiCanvas, animationTrans, confirmButton, confirmText), (), ())
};
