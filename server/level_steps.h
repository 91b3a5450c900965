#pragma once

#include <string>
#include <vector>

namespace GameProto {
class Essential_data;
}

/// How much experience each level takes.
class LevelSteps {
public:
    explicit LevelSteps(const std::string& content);
    /// Raises the level as far as the experience reaches.
    void Raise(GameProto::Essential_data& essential) const;

private:
    std::vector<unsigned> needed;  ///< the first is that of level 1
};
