#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/scene/component.h"

class Sprite;
struct BaseData;

/// The places on the seat of a miracle: filled, ready to be filled from the board, or empty. An untouched seat shows
/// the miracle that it will become.
class SeatSpriteItem : public Component {
public:
    void SeatInit(const RowPtr<BaseData>& data, int hasCount);
    /// The seat's parts keep their order among each other, from this one on.
    void SetLayer(std::string_view layerName, int order);
    void Created() override;

    Ref<Sprite> seatSprite;
    std::vector<Ref<Sprite>> seatSpriteList, iconSpriteList;  ///< the places, and what stands on each

private:
    void ShowFilled(std::size_t place);
    void ShowOpen(std::size_t place, bool isReady);
    void OnFoxCountChange();

    std::vector<int> orderList;  ///< of the layout: the places, then the miracle
    RowPtr<BaseData> data;
    int hasCount = 0;

    BOOST_DESCRIBE_CLASS(SeatSpriteItem, (Component), (seatSprite, seatSpriteList, iconSpriteList), (), ())
};
