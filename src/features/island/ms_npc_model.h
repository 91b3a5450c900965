#pragma once

#include <memory>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

class MapObject;
struct CharacterDate;
struct NPCOrderData;

/// An islander.
struct MSNpcData {
    int npcType = 0, level = 0;
    int npcId = 0;  ///< of his present level
    RowPtr<CharacterDate> date;

    std::shared_ptr<NPCOrderData> GetShowOrder() const { return nullptr; }  // STUB
};

/// The islanders and their orders.
class MSNpcModel {
public:
    static void Initialize();

    static void ClearNpcOrder();
    static void BuildMSNpc(const std::vector<int>& /*types*/, const GameProto::Role_data*) {}  // STUB
    static void AddNewNpc(MapObject&) {}                                                       // STUB
    static std::shared_ptr<MSNpcData> GetPlayerData(int /*type*/) { return nullptr; }          // STUB
    static void RefreshNpcIcon() {}                                                            // STUB

    static constinit inline Event<void(const MSNpcData&)> Event_NPCLevelUp, Event_NewNPCAppearUp;
};
