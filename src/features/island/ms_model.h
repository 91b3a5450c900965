#pragma once

struct GameSceneData;

/// The island.
class MSModel {
public:
    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    static constinit int SeallockId;  ///< the lowest sealed area; 0: none

    static constinit int strengthCount;  ///< stamina

    static void ChangeStrength(int count, bool limit);
};
