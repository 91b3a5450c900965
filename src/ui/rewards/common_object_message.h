#pragma once

#include <memory>
#include <string>

class Picture;

/// Name, description, rarity and picture of any item: a currency, a creature skin, a skin piece or a board object.
class CommonObjectMessage {
public:
    explicit CommonObjectMessage(int id);
    static CommonObjectMessage GetCommonObjectMessage(int id) { return CommonObjectMessage(id); }

    int ID() const { return id; }
    const std::string& Name() const { return name; }
    const std::string& Describe() const { return describe; }
    int Rarity() const { return rarity; }  ///< 1 to 7
    std::shared_ptr<Picture> Sprite() const;

private:
    int id;
    std::string name, describe;
    int rarity;
};
