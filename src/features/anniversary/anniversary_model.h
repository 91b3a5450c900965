#pragma once

struct GameSceneData;

/// The anniversary map.
class AnniversaryModel {
public:
    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    static constinit int SeallockId;  ///< the lowest sealed area; 0: none

    /// Player level from which the map is open.
    static int ENTRANCE_UNLOCK_LEVEL();
};
