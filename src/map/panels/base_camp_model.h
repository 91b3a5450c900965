#pragma once

struct GameSceneData;

/// The saved picture of the home map, from the login to the board and back.
class BaseCampModel {
public:
    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
};
