#pragma once

/// Guards the game against items that came with a newer server.
class UnknownIDHandlerModel {
public:
    static bool CheckIDExit(int id);
};
