#pragma once

#include "config/rows/loot_rows.h"
#include "core/time/owned_timer.h"
#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"

class Button;
class Image;
class IslandPiece;
class MapObject;

/// The bubble over an island object that has products in store. It is red while the board has no free cell.
class RewardIconItem : public Component {
public:
    /// Shows the first article in the object's store, and then others.
    void Init(IslandPiece& piece);

    void Created() override;
    void TurnedOn() override;
    void TurnedOff() override;

    Ref<Image> iconImage, rewardImage;
    Ref<Button> button;

private:
    void RefreshBackground(MapObject& changed);
    void Show(const Article& article);
    void ShowAnother();
    void OnButtonClick();

    PooledRef<IslandPiece> piece;
    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(RewardIconItem, (Component), (iconImage, rewardImage, button), (), ())
};
