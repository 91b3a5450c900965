#pragma once

#include <memory>

class Picture;

/// Guards the game against items that came with a newer server.
class UnknownIDHandlerModel {
public:
    static bool CheckIDExit(int id);
    static std::shared_ptr<Picture> GetUnknownIDSprite();
};
