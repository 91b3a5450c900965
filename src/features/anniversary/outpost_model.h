#pragma once

class MapObject;

/// The line-up that works on the anniversary map.
class OutpostModel {
public:
    /// Takes back a change of the line-up that the server has not confirmed.
    static void RevertUpDataToMapObject();
    /// Nobody waits for the confirmation any more.
    static void ResetSaveTimeout();
    static int GetLineUpMount() { return 0; }  // STUB: filled slots

    static void SetOutpostMapObject(MapObject* outpost);  ///< the one whose line-up is edited
};
