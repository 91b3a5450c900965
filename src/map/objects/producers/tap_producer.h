#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/object.h"
#include "map/objects/producers/producer_books.h"

class MapObject;
struct TapEventData;

namespace GameProto {
enum DATA_TYPE : int;
}

/// The producer's position when it was tapped, stored because the tap may remove the producer.
struct TapPlace {
    UseRef use;  ///< null after the producer has left the board
    Point cell;
    Vec3 position, body, tip;
};

/// Yields objects or a currency when it is tapped. Each tap uses up one charge. Without charges, the object disappears
/// or waits until its cooldown has refilled all of them.
class TapProducer {
public:
    void ClickOutPutInit();
    void ClickOutPutInit(int currentMount, int maxMount, float coolDownTime, bool sendToServer);
    void ClearClickOutPutTime();
    void PutAway();

    void StartClickOutPutTurnOnTheTimer(const TapEventData& data, float coolDownTime);
    void StopClickOutPutTimer();
    void ClickOutPutTimeOver();

    /// Carries out one tap. The object may have left the board when this returns.
    void ClickOutPut();
    /// True if the object's products need free cells.
    bool ClickOutPutInTheGrid() const;
    /// Adds the amount to the player's gold or stone, up to the limit. Leaves the rest on the board as a pile, and adds
    /// the pile to the pending report of `DataConvert`.
    void ChangePlayerGoldData(int allAddMount);
    void ChangePlayerStoneData(int allAddMount);
    static void ChapterAddPlayData(GameProto::DATA_TYPE type, int value);

    void ShowClickableVFX();
    void InitClickOutObjectDisplay();
    /// If the row has `scaleSmall`, shrinks the picture as charges are used up. Returns the scale.
    float InitClickZoomOutNest();

    int ClickOutPutCurrentMount() const { return charges.left; }
    int ClickOutPutMaxMount() const { return charges.full; }
    bool ClickOutPutCanDestroy() const { return charges.destroys; }
    RowPtr<TapEventData> TapRow() const;
    TapPlace PlaceOfTap() const;
    /// Uses up one charge, and adds this to the pending report of `DataConvert`. May remove the object.
    void CheckDestroy();
    bool IsChest() const;
    bool IsBatterBall() const;

    Event<void()> Event_MapObjectBeClick;      ///< raised by a tap on an easter egg that still has dialogue to show
    Event<void(MapObject&)> Event_ValidClick;  ///< raised by a tap that has an effect

    Ref<SceneObject> clickEffect;  ///< shown while the object has charges

private:
    friend class ProducerBooks;
    struct Hoard;
    void FillCharges(const TapEventData& row);
    void RecordTap() const;
    void TapWithCharge(const TapEventData& row);
    void ClickOutPutData(const TapEventData& row, const TapPlace& place);
    void ClickOutMode(const TapEventData& row, const TapPlace& place);
    /// Picks the products at random. Returns how many of each to create, by object id.
    static OrderedMap<int, int> ClickOutList(const TapEventData& row);
    static void OutPutDrawnObjects(const TapEventData& row, const TapPlace& place);
    void WrapInBubble(const TapPlace& place);

    void CollectPile();
    void GiveCurrency(const TapEventData& row, int amount, const TapPlace& place, bool spendCharge);
    void GiveToHoard(const Hoard& hoard, int amount, const TapPlace& place, bool spendCharge);
    void Credit(const Hoard& hoard, int amount, const TapPlace& place);
    void GiveDiamonds(int amount, const TapPlace& place);
    /// If the object gives experience, but none can be earned on this map, tells the player so and returns true.
    bool KeepsExperience(const TapEventData& row) const;
    void GiveExperience(int amount, const TapPlace& place);
    void RecordEvolutionMaterial(int amount) const;

    bool IsDragonNest() const;
    void InitDragonNest();
    void PlayClickOutObjectAnimation();

    struct Charges {
        int left = 0;
        int full = 0;           ///< charges that the last refill gave
        bool destroys = false;  ///< true if the object disappears with its last charge
    };
    Charges charges;
    ProducerTimer chargeTimer;                    ///< runs until the next refill
    std::vector<Ref<SceneObject>> dragonEggList;  ///< the eggs in a nest: first their common parent, then each egg

    BOOST_DESCRIBE_CLASS(TapProducer, (), (clickEffect), (), ())
};
