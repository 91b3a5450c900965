#pragma once

/// Implemented by components of a cell's object that choose their look by the index of the cell's tile.
class ITileIndexSetter {
public:
    virtual void SetTileIndex(int tileIndex) = 0;

protected:
    ~ITileIndexSetter() = default;
};
