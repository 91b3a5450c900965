#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/scene/component.h"

class Sprite;
struct BaseData;

/// Shows the slots of a miracle's seat, and the secondary miracles in them. While no slot is filled or ready to be
/// filled, shows a picture of the miracle instead.
class SeatSpriteItem : public Component {
public:
    void SeatInit(const RowPtr<BaseData>& data, int hasCount);
    /// Draws all parts in this layer, and adds `order` to the original drawing order of each.
    void SetLayer(std::string_view layerName, int order);
    void Created() override;

    Ref<Sprite> seatSprite;
    std::vector<Ref<Sprite>> seatSpriteList, iconSpriteList;  ///< the slots, and the icons on them

private:
    void ShowFilled(std::size_t place);
    void ShowOpen(std::size_t place, bool isReady);
    void OnFoxCountChange();

    std::vector<int> orderList;  ///< original sorting orders of `seatSpriteList`, then of `seatSprite`
    RowPtr<BaseData> data;
    int hasCount = 0;

    BOOST_DESCRIBE_CLASS(SeatSpriteItem, (Component), (seatSprite, seatSpriteList, iconSpriteList), (), ())
};
