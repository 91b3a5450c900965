#pragma once

/// What the player's finger does to the objects of the board.
class SceneObjectGestureMgr {
public:
    static void RecycleInstanceAllOutLine();  ///< nothing is marked as selected any more
};
