#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/scene/component.h"

class Sprite;
struct BaseData;

/// Shows the slots of a miracle's seat: filled, ready to be filled from the board, or empty. A seat without any filled
/// or ready slot shows the miracle that it will become.
class SeatSpriteItem : public Component {
public:
    void SeatInit(const RowPtr<BaseData>& data, int hasCount);
    /// Moves all parts to a layer. Their order relative to each other stays, starting at `order`.
    void SetLayer(std::string_view layerName, int order);
    void Created() override;

    Ref<Sprite> seatSprite;
    std::vector<Ref<Sprite>> seatSpriteList, iconSpriteList;  ///< the slots, and the icons on them

private:
    void ShowFilled(std::size_t place);
    void ShowOpen(std::size_t place, bool isReady);
    void OnFoxCountChange();

    std::vector<int> orderList;  ///< original drawing order of the slots, then that of the miracle
    RowPtr<BaseData> data;
    int hasCount = 0;

    BOOST_DESCRIBE_CLASS(SeatSpriteItem, (Component), (seatSprite, seatSpriteList, iconSpriteList), (), ())
};
