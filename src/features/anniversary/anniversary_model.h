#pragma once

struct GameSceneData;

/// The anniversary map.
class AnniversaryModel {
public:
    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();

    static constinit int SeallockId;  ///< the lowest sealed area; 0: none
};
