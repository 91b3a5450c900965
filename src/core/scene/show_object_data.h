#pragma once

#include <string>
#include <utility>
#include <vector>

struct CommonRewardData;

namespace GameProto {
class Common_item;
}

/// One entry of a reward popup: an item with its count, or a picture (`name`) with a text (`describe`).
struct ShowObjectData {
    std::string name;
    std::string describe;
    int id = -1;
    int count = -1;
    int rarityLevel = 0;

    ShowObjectData(int id, int count, int rarityLevel = 0) : id(id), count(count), rarityLevel(rarityLevel) {}
    explicit ShowObjectData(const GameProto::Common_item& item);
    ShowObjectData(std::string name, std::string describe) : name(std::move(name)), describe(std::move(describe)) {}

    static ShowObjectData ConverFromCommonRewardData(const CommonRewardData& data);
    static std::vector<ShowObjectData> ConverFromCommonRewardData(const std::vector<CommonRewardData>& dataList);
};
