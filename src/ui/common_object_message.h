#pragma once

#include <memory>
#include <string>

class Picture;

/// How an item of any kind is shown: currency, skin piece or board object.
class CommonObjectMessage {
public:
    explicit CommonObjectMessage(int id) : id(id) {}
    static CommonObjectMessage GetCommonObjectMessage(int id) { return CommonObjectMessage(id); }

    int ID() const { return id; }
    std::shared_ptr<Picture> Sprite() const;

private:
    int id;
};
