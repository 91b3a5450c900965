#pragma once

#include <cstdint>

#include "engine/base/event.h"
#include "protocol/forward.h"

class Handbook_IdData;
enum class HandbookStatus : int;

struct MapObjectData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

/// The collection handbook.
class HandbookModel {
public:
    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Sign_data>& signs,
                                       const GameProto::Login_data& loginData);

    /// The bonus of all collected creatures, as the server counts it.
    static std::uint32_t SeverBonus();

    static float HandbookBonus();  ///< the share by which collected creatures strengthen the player's own
    static void UnlockOneHandBook(const MapObjectData& data);

    static int CanClickCount() { return 0; }                            // STUB
    static HandbookStatus GetHandbookStatus(int /*id*/) { return {}; }  // STUB
    static constinit inline Event<void()> Event_CanClickCountChanged;
    static constinit inline Event<void(const Handbook_IdData&)> Event_UnlockOneHandbook;
};
