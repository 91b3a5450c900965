#pragma once

/// The seasons of the arena.
class PlunderArenaUIModel {
public:
    static void InitDataFormServer();
};
