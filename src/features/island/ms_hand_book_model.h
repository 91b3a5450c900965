#pragma once

#include <vector>

class MapObject;
struct MapObjectData;

/// The island's handbook.
class MSHandBookModel {
public:
    /// Once, when the application starts.
    static void Initialize();

    static void UnlockOneHandBook(const MapObjectData& data);
    static bool IsExitPlayer(int id);                           ///< it is an islander
    static bool IsSecondaryPlayer(int id);                      ///< the last stage before an islander is complete
    static void GetWillChangeLingShiPlayerList();               ///< fills the list below
    static constinit std::vector<int> changeNpcList;            ///< stages of islanders who are complete
    static std::vector<MapObject*> ChangeAllPlayerToLingShi();  ///< turns those into spirit stones
};
